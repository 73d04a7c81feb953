import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { NobodyLoggedIn, reasonOf } from '@app/common/error-text';
import { text } from '@app/common/text';
import { withLock } from '@app/device/storage/locks';
import { changeList, readList } from '@app/device/storage/stored-list';
import { isRefusal } from '@app/domain/portal/reply-check';
import { isRejected, timeoutFor } from '@app/domain/portal/sending';
import type { ImsAction, ImsTaskRecord } from '@app/domain/production/envelope';
import { conversion } from '@app/domain/production/kinds/conversion';
import { cycleCounts } from '@app/domain/production/kinds/cycle-counts';
import { inventory } from '@app/domain/production/kinds/inventory';
import { production } from '@app/domain/production/kinds/production';
import { shrink } from '@app/domain/production/kinds/shrink';
import { type MadeRecords, mergedRecords, parted } from '@app/domain/production/merged-records';
import { listEnvelope, type SummaryProfile } from '@app/domain/production/summary';
import { roleKey } from '@app/domain/session/credential';
import { type Delivery, Outbox, type OutboxEntry } from '@app/providers/portal/outbox';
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

/** Tells to which of the lists something belongs. */
interface ListOwner<R> {
  profile: SummaryProfile<R>;
  orgId(): number | undefined;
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
    if (orgId === draft.orgId()) await draft.join(waiting ?? [], reply);
  }

  /** Merges what colleagues have saved meanwhile into a draft that is about to replace it, see `ProductionDraft`. */
  async catchUp<R extends object>(draft: ProductionDraft<R>): Promise<'news' | 'same' | undefined> {
    const { ok, reply } = await this.portal.call(() => this.savedFor(draft));
    return ok ? draft.catchUp(reply) : undefined;
  }

  async countWaiting<R extends object>(draft: ProductionDraft<R>): Promise<void> {
    const lists = await waitingFor(draft);
    draft.waiting.set(lists.reduce((sum, { made }) => sum + made.length, 0));
  }

  /**
   * Keeps a list until it can be sent: as saved, not as finalized, since the user has yet to see what the server makes
   * of it. Only a finalization that got no answer is repeated, under its id. The list takes the place of what waited for
   * this store, which the draft contains. Rejects when that fails.
   */
  async keep<R extends object>(draft: ListOwner<R>, changes: MadeRecords<R>): Promise<void> {
    const { key, owner } = present();
    const orgId = Number(draft.orgId());
    const record = listEnvelope(draft.profile, orgId, 'submit', changes.made);
    const kept = { ...record, ...changes, owner, sendingId: newSendingId() };
    await change(key, (all) => [...all.filter((one) => !isOf(one, record, owner)), kept]);
  }

  /** For a time-out, when nobody can be asked: the list goes out before the session ends, and the next user continues it. */
  async handOver<R extends object>(draft: ProductionDraft<R>): Promise<void> {
    const changes = draft.unsent();
    if (!changes) return;
    await this.keep(draft, changes);
    draft.unanswered.set(undefined);
    draft.load(changes.made);
  }

  /** Sends a list from the screen, which contains what waited for this store. */
  async submit(record: ImsTaskRecord, transport: { sendingId: string }): Promise<void> {
    const { key, owner } = present();
    await withLock(SEND_LOCK, async () => {
      await this.ims.submitData(record, transport);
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

  /** Sends the server's present list with the records that waited merged in. */
  private async send(
    key: string,
    { sendingId = '' }: KeptRecord,
    profile: SummaryProfile<object>,
  ): Promise<Delivery> {
    const find = async () => (await read(key)).find((one) => one.sendingId === sendingId);
    const replace = (by: (one: KeptRecord) => KeptRecord[]) =>
      change(key, (all) => all.flatMap((one) => (one.sendingId === sendingId ? by(one) : one)));
    const kept = await find();
    if (!kept) return 'waits';
    const { name, type, orgId, extra, unanswered } = kept;
    /** False if a save from the screen has sent the list already. */
    const submit = async (action: ImsAction, id: string, records: readonly object[]) => {
      const recordList = records.map((record) => profile.entry(record));
      const record = { name, type, orgId, action, ...(extra && { extra }), recordList };
      const timeoutMs = timeoutFor(JSON.stringify(record));
      return withLock(SEND_LOCK, async () => {
        if (!(await find())) return false;
        try {
          await this.ims.submitData(record, { sendingId: id, timeoutMs });
          return true;
        } catch (error) {
          // A refused finalization waits as a saved list from now on.
          const asSaved = { sendingId: newSendingId(), unanswered: undefined };
          if (isRejected(error)) await replace((one) => [{ ...one, ...asSaved }]);
          throw error;
        }
      });
    };
    try {
      const { list } = await this.ims.getSavedRecords(
        { orgId, surveyType: type },
        { timeoutMs: READ_TIMEOUT_MS },
      );
      const current = (list ?? []).map((record) => profile.restore(record));
      const merged = mergedRecords(profile, madeOf(kept, profile), current);
      const [finalized, made] = parted(profile, merged, unanswered);
      const isSent = unanswered
        ? !finalized.length || (await submit('finalize', unanswered.sendingId, finalized))
        : await submit('submit', sendingId, made);
      if (!isSent) return 'waits';
      const hasRest = !!unanswered && (made.length > 0 || !finalized.length);
      // A finalization closes the server's list, so what is left was made on an empty one.
      const onEmpty = finalized.length && { made, known: [], sent: undefined };
      await replace((one) => (hasRest ? [{ ...one, ...onEmpty, unanswered: undefined }] : []));
      return hasRest ? this.send(key, kept, profile) : 'arrived';
    } catch (error) {
      const refusal = isRefusal(error) && error.message;
      if (!refusal) throw error;
      if (refusal === kept.refusal) return 'waits';
      const isKept = (one: KeptRecord) => isOf(one, kept, present().owner);
      const remember = () =>
        change(key, (all) => all.map((one) => (isKept(one) ? { ...one, refusal } : one)));
      return { problem: refusal, whenRead: remember };
    }
  }
}

/** The user's lists for the draft's store, oldest first. */
async function waitingFor<R extends object>(draft: ListOwner<R>): Promise<MadeRecords<R>[]> {
  const { key, owner } = present();
  const { profile } = draft;
  const list = { type: profile.type, orgId: Number(draft.orgId()) };
  return (await read(key))
    .filter((kept) => isOf(kept, list, owner))
    .map((kept) => madeOf(kept, profile));
}

function madeOf<R extends object>(
  { made, known = [], sent, unanswered, recordList = [] }: KeptRecord,
  profile: SummaryProfile<R>,
): MadeRecords<R> {
  const list = made ?? recordList.map((entry) => profile.restore(entry));
  return { made: list, known, sent, unanswered } as MadeRecords<R>;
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
  return { key: `all_task_data_${credential.associateId}`, owner: roleKey(credential) };
}
