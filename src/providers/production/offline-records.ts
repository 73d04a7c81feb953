import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { NobodyLoggedIn, reasonOf } from '@app/common/error-text';
import { text } from '@app/common/text';
import { withLock } from '@app/device/storage/locks';
import { changeList, readList } from '@app/device/storage/stored-list';
import { isRefusal } from '@app/domain/portal/reply-check';
import { isRejected, timeoutFor } from '@app/domain/portal/sending';
import type { ImsTaskRecord } from '@app/domain/production/envelope';
import { conversion } from '@app/domain/production/kinds/conversion';
import { cycleCounts } from '@app/domain/production/kinds/cycle-counts';
import { inventory } from '@app/domain/production/kinds/inventory';
import { production } from '@app/domain/production/kinds/production';
import { shrink } from '@app/domain/production/kinds/shrink';
import { type MadeRecords, mergedRecords } from '@app/domain/production/merged-records';
import { hasSameCounts, listEnvelope, type SummaryProfile } from '@app/domain/production/summary';
import { type Delivery, Outbox, type OutboxEntry, ownerOf } from '@app/providers/portal/outbox';
import { Portal } from '@app/providers/portal/portal';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { waitingElsewhere } from '@app/providers/session/waiting-elsewhere';
import { LogService } from '@app/providers/storage/log.service';
import type { ProductionDraft } from './production-draft';
import { ImsTasksService } from './ims-tasks.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The fields beside the envelope are missing in records that earlier versions have stored. */
interface KeptRecord extends ImsTaskRecord, Partial<MadeRecords<object>> {
  /** Its user, in the store and role in which it was made. */
  owner?: string;
  sendingId?: string;
  /** What the server has said against it, once the user has read that. */
  refusal?: string;
}

const read = readList<KeptRecord>;
const change = changeList<KeptRecord>;

const PROFILES: readonly SummaryProfile<object>[] = [
  production,
  shrink,
  inventory,
  cycleCounts,
  conversion,
];
/** The lock for sending a list. A save from the screen waits for a running one: the older list must not arrive last. */
const SEND_LOCK = 'production records';
const READ_TIMEOUT_MS = 30_000;

/** What is kept of a draft. */
interface ListDraft<R> {
  profile: SummaryProfile<R>;
  orgId(): number | undefined;
  records(): readonly R[];
  saved?: readonly R[];
}

/**
 * Lists of production records that wait on the device until the server has them. The server keeps one open list for
 * each store and kind, which others change too, so what waits is merged into it.
 */
@Injectable({ providedIn: 'root' })
export class OfflineRecords {
  private readonly ims = inject(ImsTasksService);
  private readonly log = inject(LogService);
  private readonly outbox = inject(Outbox);
  private readonly portal = inject(Portal);

  constructor() {
    this.outbox.add((owner) => this.entries(owner));
  }

  /** Merges the open records of the draft's store into it. Tells the user if the server's cannot be loaded. */
  async load<R extends object>(draft: ProductionDraft<R>): Promise<void> {
    const orgId = draft.orgId();
    if (orgId === undefined) return;
    // The device is read first: what the outbox sends meanwhile is then in both lists, which merge without harm.
    const waiting = await waitingFor(draft).catch((error: unknown) => this.logFailure(error));
    const { reply } = await this.portal.call(() => this.savedFor(draft));
    if (orgId === draft.orgId()) draft.join(waiting ?? [], reply);
  }

  /**
   * Before a list from the screen replaces the server's: merges what colleagues have saved since into the draft. True
   * when that brought changes which the user has not seen.
   */
  async catchUp<R extends object>(draft: ProductionDraft<R>): Promise<boolean> {
    await draft.settle();
    const seen = draft.records();
    draft.catchUp(await this.savedFor(draft));
    return !hasSameCounts(draft.profile, seen, draft.records());
  }

  async countWaiting<R extends object>(draft: ProductionDraft<R>): Promise<void> {
    const lists = await waitingFor(draft);
    draft.waiting.set(lists.reduce((sum, { made }) => sum + made.length, 0));
  }

  /**
   * Keeps a list until it can be sent: as saved, never as finalized, since the user has yet to see what the server makes
   * of it. It takes the place of what waited for this store, which the draft contains. Rejects when that fails.
   */
  async keep<R extends object>(draft: ListDraft<R>): Promise<void> {
    const { key, owner } = present();
    const orgId = Number(draft.orgId());
    const made = draft.records();
    const record = listEnvelope(draft.profile, orgId, 'submit', made);
    await change(key, (all) => {
      const earlier = all.filter((one) => isOf(one, record, owner));
      const known = draft.saved ?? earlier.at(0)?.known ?? [];
      const kept = {
        ...record,
        owner,
        sendingId: newSendingId(),
        made: [...made],
        known: [...known],
      };
      return [...all.filter((one) => !earlier.includes(one)), kept];
    });
  }

  /** Stores and sends the list when the session is about to end. */
  async keepAndSend<R extends object>(draft: ListDraft<R>): Promise<void> {
    await this.keep(draft);
    await this.outbox.send();
  }

  /** Sends a list from the screen, which contains what waited for this store. */
  async submit(record: ImsTaskRecord): Promise<void> {
    const { key, owner } = present();
    await withLock(SEND_LOCK, async () => {
      await this.ims.submitData(record);
      const forget = change(key, (all) => all.filter((one) => !isOf(one, record, owner)));
      await forget.catch((error: unknown) => this.logFailure(error));
    });
  }

  private async savedFor<R extends object>(draft: ProductionDraft<R>): Promise<R[]> {
    const request = { orgId: Number(draft.orgId()), surveyType: draft.profile.type };
    return ((await this.ims.getSavedRecords(request)).list ?? []).map(draft.restore);
  }

  private logFailure(error: unknown): void {
    this.log.logToLocal(`The kept production records: ${reasonOf(error)}`, 'error');
  }

  private async entries(owner: string): Promise<OutboxEntry[]> {
    if (!UiTool.isWIFI) return [];
    const { key } = present();
    if ((await read(key)).some(({ sendingId }) => !sendingId))
      await change(key, (all) => all.map((one) => ({ sendingId: newSendingId(), ...one })));
    const waiting = (await read(key)).flatMap((record) => {
      const profile = PROFILES.find(({ type }) => type === record.type);
      return profile ? { record, profile, owner: record.owner, name: text(profile.title) } : [];
    });
    const own = waiting.filter(({ record }) => isOwn(record, owner));
    return [
      ...own.map(({ name, record, profile }) => ({
        name,
        send: () => this.send(key, record, profile),
      })),
      ...waitingElsewhere(waiting),
    ];
  }

  private async send(
    key: string,
    { sendingId }: KeptRecord,
    profile: SummaryProfile<object>,
  ): Promise<Delivery> {
    const find = async () => (await read(key)).find((one) => one.sendingId === sendingId);
    const replace = (by: KeptRecord[]) =>
      change(key, (all) => all.flatMap((one) => (one.sendingId === sendingId ? by : one)));
    const kept = await find();
    try {
      const record = kept && (await this.merged(kept, profile));
      return await withLock(SEND_LOCK, async () => {
        // A save from the screen has sent it already.
        if (!record || !(await find())) return 'waits';
        const timeoutMs = timeoutFor(JSON.stringify(record));
        await this.ims.submitData(record, { sendingId, timeoutMs });
        await replace([]);
        return 'arrived';
      });
    } catch (error) {
      const refusal = isRefusal(error) && error.message;
      if (kept && isRejected(error)) await replace([{ ...kept, sendingId: newSendingId() }]);
      if (!kept || !refusal) throw error;
      if (refusal === kept.refusal) return 'waits';
      const isKept = (one: KeptRecord) => isOf(one, kept, present().owner);
      const remember = () =>
        change(key, (all) => all.map((one) => (isKept(one) ? { ...one, refusal } : one)));
      return { problem: refusal, whenRead: remember };
    }
  }

  /** The server's present list, with the records that waited merged in. */
  private async merged(kept: KeptRecord, profile: SummaryProfile<object>): Promise<ImsTaskRecord> {
    const { name, type, orgId, extra } = kept;
    const { list } = await this.ims.getSavedRecords(
      { orgId, surveyType: type },
      { timeoutMs: READ_TIMEOUT_MS },
    );
    const current = (list ?? []).map((record) => profile.restore(record));
    const recordList = mergedRecords(profile, madeOf(kept, profile), current).map((record) =>
      profile.entry(record),
    );
    return { name, type, orgId, action: 'submit', ...(extra && { extra }), recordList };
  }
}

/** The user's lists for the draft's store, oldest first. */
async function waitingFor<R extends object>(draft: ListDraft<R>): Promise<MadeRecords<R>[]> {
  const { key, owner } = present();
  const { profile } = draft;
  const list = { type: profile.type, orgId: Number(draft.orgId()) };
  return (await read(key))
    .filter((kept) => isOf(kept, list, owner))
    .map((kept) => madeOf(kept, profile));
}

function madeOf<R extends object>(
  { made, known = [], recordList = [] }: KeptRecord,
  profile: SummaryProfile<R>,
): MadeRecords<R> {
  return {
    made: (made as R[] | undefined) ?? recordList.map((entry) => profile.restore(entry)),
    known: known as R[],
  };
}

function isOwn(kept: KeptRecord, owner: string): boolean {
  return (kept.owner ?? owner) === owner;
}

function isOf(
  kept: KeptRecord,
  { type, orgId }: Pick<ImsTaskRecord, 'type' | 'orgId'>,
  owner: string,
): boolean {
  return kept.type === type && Number(kept.orgId) === Number(orgId) && isOwn(kept, owner);
}

function present(): { key: string; owner: string } {
  const { credential } = appState.userInfo ?? {};
  if (!credential) throw new NobodyLoggedIn();
  return { key: `all_task_data_${credential.associateId}`, owner: ownerOf(credential) };
}
