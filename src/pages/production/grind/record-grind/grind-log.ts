import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { isAlike } from '@app/common/records';
import { wifiName } from '@app/device/wifi';
import { ImsSurveyType, nextTimestamp } from '@app/domain/production/envelope';
import {
  type EntryContext,
  type GrindLogAttribute,
  type GrindLogEntry,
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
  renewed,
  resumed,
  stamped,
} from '@app/domain/production/grind/grind-time';
import {
  asDeleted,
  isSameVersion,
  liveEntries,
  mergedLog,
  restoreLog,
  reverted,
  shownCase,
  sumTotalWeight,
  withEntry,
} from '@app/domain/production/grind/log';
import type { FollowUp, Grinder } from '@app/domain/production/grind/operations';
import type { MadeRecords } from '@app/domain/production/merged-records';
import { currentPage } from '@app/providers/navigation/pages';
import { Meanwhile } from '@app/providers/portal/meanwhile';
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
  private readonly meanwhile = inject(Meanwhile);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly loads = new Load();
  /** The cases as the server has them, or last had them. */
  private readonly serverEntries = signal<readonly GrindLogEntry[]>([]);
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
  /** The time for a case or a catch-up that begins now. An empty log begins with it. */
  readonly beginTime = () => {
    if (!this.live().length) this.time.update(renewed);
    return this.time();
  };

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
      time: this.beginTime(),
      timestamp: nextTimestamp(this.draft.records()),
      ssid: this.ssid,
    };
  }

  /** Whether the listed version of this case did not reach the server. */
  isUnsent({ timestamp }: GrindLogEntry): boolean {
    const listed = this.draft.records().find((entry) => entry.timestamp === timestamp);
    return !!listed && !this.serverEntries().some((entry) => isSameVersion(entry, listed));
  }

  /** True if the server has this case with these values. */
  isSaved(entry: GrindLogEntry): boolean {
    return !this.isUnsent(entry) && this.live().some((listed) => isSameVersion(listed, entry));
  }

  /** Lists the case even if the server does not take it, so that the submission includes it. */
  async save(open: GrindLogEntry): Promise<boolean> {
    const target = this.target();
    if (!target) return false;
    const entry = stamped(open, this.time());
    if (this.time().ifActivateCatch)
      this.time.update((time) => ({ ...time, ifModifyGrindTime: false }));
    this.draft.load(withEntry(this.draft.records(), entry));
    // Once the server has a submitted case, a save would list it as pending again.
    if (this.draft.isUnanswered(entry)) return true;
    if (this.serverEntries().some(({ timestamp }) => timestamp === entry.timestamp)) {
      if (!(await this.takeNews())) return false;
      // The user may have kept a colleague's version.
      if (!this.isUnsent(entry)) return true;
    }
    const { ok } = await this.portal.call(() =>
      this.grind.submitGrindLogEphemeralData(pendingEnvelope(target, entry)),
    );
    if (ok) this.serverEntries.update((entries) => withEntry(entries, entry));
    return ok;
  }

  /** Undoes a save that failed: the user gave the case up, and may scan it again. */
  revert(entry: GrindLogEntry): void {
    if (!this.isUnsent(entry)) return;
    this.draft.load(reverted(this.draft.records(), entry.timestamp, this.serverEntries()));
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
    const isKept = ({ timestamp }: GrindLogEntry) =>
      !deleted.some((entry) => entry.timestamp === timestamp);
    const log = this.draft.records();
    // After a submission without a reply, a case that is scanned again has to replace the deleted one.
    this.draft.load(this.draft.unanswered() ? log.filter(isKept) : deleted.reduce(withEntry, log));
    this.serverEntries.update((entries) => entries.filter(isKept));
    this.uiTool.toast('ImsTask.Submitted');
    return true;
  }

  /** What to keep on the device: the cases that the server does not have, and the open one. */
  unsent(open: GrindLogEntry | undefined): MadeRecords<GrindLogEntry> | undefined {
    const unanswered = this.draft.unanswered();
    const cases = unanswered
      ? this.draft.records()
      : this.live().filter((entry) => this.isUnsent(entry));
    const made = open ? withEntry(cases, open) : cases;
    return made.length || unanswered
      ? { made, known: this.serverEntries(), unanswered }
      : undefined;
  }

  /** Continues with what `unsent` gave before the app was ended. */
  async resume({ made, known, unanswered }: MadeRecords<GrindLogEntry>): Promise<void> {
    const pending = this.serverEntries();
    this.draft.unanswered.set(unanswered);
    this.draft.load(made.reduce(withEntry, this.draft.records()));
    this.serverEntries.set(known.reduce(withEntry, pending));
    if (!unanswered) await this.merge(pending);
  }

  /**
   * Takes over what colleagues have corrected, submitted or deleted meanwhile: the log would have old weights, or cases
   * that are recorded already. With "same", the log can be submitted as it is shown; undefined after a failure, or if
   * the user cancels the question about conflicts.
   */
  async takeNews(): Promise<'news' | 'same' | undefined> {
    // After a submission without a reply, the server may have ended them for this device.
    if (this.draft.unanswered()) return 'same';
    const { ok, reply } = await this.portal.call(() => this.fetch());
    const found = ok ? await this.merge(restoreLog(reply).log) : undefined;
    if (found === 'news') this.uiTool.warn('ImsTask.Error.ChangedMeanwhile');
    return found;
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

  /** Merges the server's cases into the log. Undefined if the user cancels the question about conflicts. */
  private async merge(pending: readonly GrindLogEntry[]): Promise<'news' | 'same' | undefined> {
    const changes = { made: this.draft.records(), known: this.serverEntries() };
    const log = await this.meanwhile.settle<GrindLogEntry, GrindLogEntry[]>(
      (decide) => mergedLog(changes, pending, decide),
      shownCase,
    );
    if (!log) return undefined;
    this.draft.load(log);
    this.serverEntries.set(pending);
    // What the user has just decided is no news.
    const withMine = mergedLog(changes, pending, ({ mine }) => mine);
    return isAlike(changes.made, withMine) ? 'same' : 'news';
  }

  private begin(log: readonly GrindLogEntry[]): void {
    this.draft.load(log);
    this.serverEntries.set(log);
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
