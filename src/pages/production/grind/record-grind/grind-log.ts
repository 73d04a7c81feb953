import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { wifiName } from '@app/device/wifi';
import { ImsSurveyType, nextTimestamp } from '@app/domain/production/envelope';
import {
  type EntryContext,
  type GrindLogAttribute,
  type GrindLogEntry,
  hasSameValues,
} from '@app/domain/production/grind/entry';
import {
  deletionEnvelope,
  type GrindTarget,
  logEnvelope,
  pendingEnvelope,
} from '@app/domain/production/grind/envelopes';
import {
  caughtUp,
  type GrindDateTime,
  newGrindTime,
  resumed,
  stamped,
} from '@app/domain/production/grind/grind-time';
import {
  asDeleted,
  liveEntries,
  restoreLog,
  reverted,
  sumTotalWeight,
  withEntry,
} from '@app/domain/production/grind/log';
import type { FollowUp, Grinder } from '@app/domain/production/grind/operations';
import { currentPage } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { beginDraft } from '@app/providers/production/production-draft';
import { GrindService } from '@app/providers/production/grind.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const PROFILES = {
  grind: {
    type: ImsSurveyType.grindLog,
    title: 'additionalTranslation.RecordGrind',
    pending: 'getEphemeralData',
    offersTrim: false,
    namesNetwork: true,
  },
  trim: {
    type: ImsSurveyType.grindTrimEntries,
    title: 'additionalTranslation.RecordGrindTrim',
    pending: 'getTrimGrindEphemeralData',
    offersTrim: true,
    namesNetwork: false,
  },
} as const;

/** The grind of one store, and what the server holds of it. Provided by the page. */
@Injectable()
export class GrindLog {
  private readonly grind = inject(GrindService);
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly loads = new Load();
  /** The timestamps of listed cases whose last version did not reach the server. */
  private readonly unsent = signal<readonly number[]>([]);
  /** The listed cases as the server has them. */
  private serverEntries: readonly GrindLogEntry[] = [];
  private ssid: string | null = null;
  /** The catch-up time of this grind. It stays when another store is chosen. */
  private catchUpTime?: GrindDateTime;

  readonly profile =
    inject(ActivatedRoute).snapshot.url[0].path === 'record-grind-trim'
      ? PROFILES.trim
      : PROFILES.grind;
  readonly draft = beginDraft<GrindLogEntry>(currentPage('record-grind').parameters);
  readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  readonly grinders = signal<readonly Grinder[]>([]);
  readonly grinderId = signal<number | undefined>(undefined);
  readonly layout = signal<readonly GrindLogAttribute[]>([]);
  readonly time = signal(newGrindTime());
  readonly live = computed(() => liveEntries(this.draft.records()));
  readonly weight = computed(() => sumTotalWeight(this.draft.records()));
  /** The listed cases that the server has. */
  readonly saved = computed(() => this.live().filter((entry) => !this.isUnsent(entry)));
  readonly hasUnsent = computed(() => this.live().some((entry) => this.isUnsent(entry)));

  constructor() {
    inject(DestroyRef).onDestroy(() => this.loads.cancel());
    if (this.profile.namesNetwork)
      wifiName().then(
        (name) => (this.ssid = name ?? null),
        () => undefined,
      );
  }

  /** True when the store has a pending grind. */
  async load(): Promise<boolean> {
    this.state.set('loading');
    const { ok, reply } = await this.portal.call(() => this.fetch(), { load: this.loads });
    this.state.set(ok ? 'loaded' : 'failed');
    if (!ok) return false;
    const { log, unreadable } = restoreLog(reply);
    this.begin(log);
    if (unreadable) this.uiTool.warn('ImsTask.Grind.Unreadable', { count: unreadable });
    return reply.length > 0;
  }

  catchUp(dateTime: GrindDateTime): void {
    this.catchUpTime = dateTime;
    this.time.update((time) => caughtUp(time, dateTime));
  }

  /** The type, store and grinder for a request. Undefined without a store, of which the user is told. */
  target(): GrindTarget | undefined {
    const orgId = this.draft.orgId();
    if (orgId !== undefined)
      return { type: this.profile.type, orgId, grinderId: this.grinderId() ?? '' };
    this.uiTool.warn('ImsTask.Store.Invalid');
    return undefined;
  }

  entryContext(): EntryContext {
    return {
      layout: this.layout(),
      time: this.time(),
      timestamp: nextTimestamp(this.draft.records()),
      ssid: this.ssid,
    };
  }

  isUnsent({ timestamp }: GrindLogEntry): boolean {
    return this.unsent().includes(timestamp);
  }

  has({ timestamp }: GrindLogEntry): boolean {
    return this.live().some((listed) => listed.timestamp === timestamp);
  }

  /** True if the server has this case with these values. */
  isSaved(entry: GrindLogEntry): boolean {
    return (
      !this.isUnsent(entry) &&
      this.live().some(
        (listed) => listed.timestamp === entry.timestamp && hasSameValues(listed, entry),
      )
    );
  }

  /** Lists the case even if the server does not take it, so that the submission includes it. */
  async save(open: GrindLogEntry): Promise<boolean> {
    const target = this.target();
    if (!target) return false;
    const entry = stamped(open, this.time());
    if (this.time().ifActivateCatch)
      this.time.update((time) => ({ ...time, ifModifyGrindTime: false }));
    this.list(entry);
    const { ok } = await this.portal.call(() =>
      this.grind.submitGrindLogEphemeralData(pendingEnvelope(target, entry)),
    );
    if (!ok) return false;
    this.serverEntries = withEntry(this.serverEntries, entry);
    this.unsent.update((unsent) => unsent.filter((timestamp) => timestamp !== entry.timestamp));
    return true;
  }

  /** Puts a case into the log that the server does not have. */
  list(entry: GrindLogEntry): void {
    this.draft.load(withEntry(this.draft.records(), entry));
    this.unsent.update((unsent) => [...new Set([...unsent, entry.timestamp])]);
  }

  /** Undoes a save that failed: the user gave the case up, and may scan it again. */
  revert(entry: GrindLogEntry): void {
    if (!this.isUnsent(entry)) return;
    this.draft.load(reverted(this.draft.records(), entry.timestamp, this.serverEntries));
    this.unsent.update((unsent) => unsent.filter((timestamp) => timestamp !== entry.timestamp));
  }

  async delete(entries: readonly GrindLogEntry[]): Promise<boolean> {
    const target = this.target();
    const deleted = entries.map(asDeleted);
    if (
      !target ||
      !(
        await this.portal.call(() => this.grind.delCloudGrindLog(deletionEnvelope(target, deleted)))
      ).ok
    )
      return false;
    this.draft.load(deleted.reduce(withEntry, this.draft.records()));
    this.uiTool.toast('ImsTask.Submitted');
    return true;
  }

  /**
   * Drops the cases that a colleague has submitted or deleted meanwhile: they would be recorded a second time. True if
   * there are none.
   */
  async dropEnded(): Promise<boolean> {
    // After a submission without a reply, the server may have ended them for this device.
    if (this.draft.unanswered()) return true;
    const { ok, reply } = await this.portal.call(() => this.fetch());
    if (!ok) return false;
    const pending = restoreLog(reply).log;
    const isEnded = (entry: GrindLogEntry) =>
      this.saved().includes(entry) &&
      !pending.some(({ timestamp }) => timestamp === entry.timestamp);
    const left = this.draft.records().filter((entry) => !isEnded(entry));
    if (left.length === this.draft.records().length) return true;
    this.draft.load(left);
    this.uiTool.warn('ImsTask.Error.ChangedMeanwhile');
    return false;
  }

  /** Ends the grind and begins the next one. Undefined if the server did not take it. */
  async submit(): Promise<{ followUp?: FollowUp } | undefined> {
    const target = this.target();
    if (!target) return undefined;
    const { ok, reply } = await this.portal.call(() =>
      this.draft.submit(
        (log) => logEnvelope(target, log, this.time().startTime),
        this.grind.submitGrindLog,
      ),
    );
    if (!ok) return undefined;
    this.uiTool.toast('ImsTask.Submitted');
    this.catchUpTime = undefined;
    this.begin([]);
    return reply.data && reply.data.isJumpCleaning !== false ? { followUp: reply.data } : {};
  }

  private begin(log: readonly GrindLogEntry[]): void {
    this.draft.load(log);
    this.serverEntries = log;
    this.unsent.set([]);
    const time = newGrindTime();
    if (log.length) this.time.set(resumed(time, log[0]));
    else this.time.set(this.catchUpTime ? caughtUp(time, this.catchUpTime) : time);
  }

  /** Stores, grinders and layout are fetched once, the pending cases for each store. */
  private async fetch() {
    if (!this.draft.stores().length) {
      const { stores, orgId } = await this.labels.findStores();
      this.draft.stores.set(stores);
      this.draft.orgId.set(orgId);
    }
    if (!this.layout().length) {
      this.grinders.set((await this.grind.getGrindList()).list ?? []);
      this.grinderId.set(this.grinders().at(0)?.id);
      this.layout.set((await this.grind.getGrindLogAttribute()).attributes ?? []);
    }
    const orgId = this.draft.orgId();
    return orgId === undefined
      ? []
      : ((await this.grind[this.profile.pending]({ orgId })).datas ?? []);
  }
}
