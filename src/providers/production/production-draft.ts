import { computed, ElementRef, inject, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { isRefusal } from '@app/domain/portal/reply-check';
import { mayHaveArrived } from '@app/domain/portal/sending';
import {
  type MadeRecords,
  type MergeRules,
  mergedRecords,
  updatedRecords,
} from '@app/domain/production/merged-records';
import { type ImsStore, type LinkParameters, storesOf } from '@app/domain/production/store-list';
import type { SummaryProfile } from '@app/domain/production/summary';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { onDeviceBack } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsDeepLink } from './ims-deep-link';
import { ProductionTaskStack } from './production-task-stack';

const NONE: readonly never[] = [];

/** One production task, shared by its pages: the store, the records, and the way out. */
export class ProductionDraft<R extends object = never> {
  private readonly deepLink = inject(ImsDeepLink);
  private readonly home = inject(HomeNavigation);
  private readonly host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private readonly list = signal<readonly R[]>(NONE);
  /** The records as they are stored, on the server or on the device: nothing is lost when such a list is dropped. */
  private readonly stored = signal<readonly R[]>(NONE);
  /** The server's records as last loaded. A save replaces the whole list there, and would delete those missing here. */
  saved?: readonly R[] = NONE;
  /** The records of a save that may have arrived, until the server's list is read again. */
  private sent: readonly R[] = NONE;
  /** The last submission without a reply. The server may have its records. */
  private unanswered?: { records: readonly R[]; request: () => Promise<unknown> };

  /** Turns a record as the server has saved it into one of the draft. */
  restore = (saved: object): R => this.profile.restore(saved);

  readonly isDeepLink: boolean;
  readonly stores = signal<readonly ImsStore[]>([]);
  /** Undefined for a user without stores. */
  readonly orgId = signal<number | undefined>(undefined);
  readonly store = computed(() =>
    this.stores().find(({ orgId }) => isSameValue(orgId, this.orgId())),
  );
  readonly records = this.list.asReadonly();
  /** How many records of this store wait on the device. */
  readonly waiting = signal(0);

  constructor(
    parameters: LinkParameters,
    private readonly summary?: SummaryProfile<R>,
  ) {
    this.isDeepLink = parameters.isDeepLink;
    this.stores.set(storesOf(parameters));
    this.orgId.set(this.stores().at(0)?.orgId);
  }

  /** Only for a task that ends on the common summary page. */
  get profile(): SummaryProfile<R> {
    if (!this.summary) throw new Error('This task has no summary.');
    return this.summary;
  }

  load(records: readonly R[]): void {
    this.list.set(records);
    this.markStored(records, records);
  }

  /** These records are stored now; the user may have gone on since they were sent. */
  markStored(records: readonly R[], saved: readonly R[] | undefined): void {
    this.stored.set(records);
    this.saved = saved;
    this.sent = NONE;
  }

  /** Call it before a save, whose reply can get lost: `catchUp` then knows what was deleted after it. */
  markSent(): void {
    this.sent = this.list();
  }

  /** Merges the store's open records into the draft. `saved` is missing when the server's could not be loaded. */
  join(waiting: readonly MadeRecords<R>[], saved?: readonly R[]): void {
    const { profile } = this;
    const made = this.list();
    const known = this.stored();
    const stored = waiting.reduce<readonly R[]>(
      (records, list) => mergedRecords(profile, list, records),
      saved ?? waiting.at(0)?.known ?? NONE,
    );
    this.list.set(made === known ? stored : mergedRecords(profile, { made, known }, stored));
    this.markStored(stored, saved);
    this.waiting.set(waiting.reduce((sum, list) => sum + list.made.length, 0));
  }

  /** Merges the server's current list into the draft, which is about to replace it. */
  catchUp(current: readonly R[], rules: MergeRules<R> = this.profile): void {
    const made = this.list();
    const wasChanged = this.isChanged();
    const deleted = this.sent.filter((record) => !made.some((one) => rules.isSame(one, record)));
    const known = [...(this.saved ?? NONE), ...deleted];
    this.list.set(updatedRecords(rules, { made, known }, current));
    this.markStored(wasChanged ? this.stored() : this.list(), current);
  }

  update(change: (records: readonly R[]) => readonly R[]): void {
    this.list.update(change);
  }

  /** Submits all records, and rejects if that fails. */
  async submit<Envelope, Reply>(
    envelopeOf: (records: readonly R[]) => Envelope,
    send: (envelope: Envelope) => Promise<Reply>,
  ): Promise<Reply> {
    await this.settle();
    const records = this.list();
    const envelope = envelopeOf(records);
    return this.attempt(records, () => send(envelope));
  }

  /**
   * After a submission without a reply, a longer list would bring its records to the server a second time. So the same
   * submission is repeated, which the server recognizes, and only the records added since stay in the draft.
   */
  async settle(): Promise<void> {
    const lost = this.unanswered;
    const list = this.list();
    const hasOnlyGrown =
      lost &&
      lost.records.length < list.length &&
      lost.records.every((record) => list.includes(record));
    if (!hasOnlyGrown) return;
    await this.attempt(lost.records, lost.request);
    this.update((records) => records.filter((record) => !lost.records.includes(record)));
  }

  private async attempt<Reply>(
    records: readonly R[],
    request: () => Promise<Reply>,
  ): Promise<Reply> {
    try {
      const reply = await request();
      this.unanswered = undefined;
      return reply;
    } catch (error) {
      if (isRefusal(error)) this.unanswered = undefined;
      else if (mayHaveArrived(error)) this.unanswered = { records, request };
      throw error;
    }
  }

  /** True after a submission without a reply: the server may have its records. */
  hasUnanswered(): boolean {
    return !!this.unanswered;
  }

  /** Whether the records differ from the stored ones. */
  isChanged(): boolean {
    return this.list() !== this.stored();
  }

  /** Whether unstored changes would be lost. */
  isUnsent(): boolean {
    return this.isChanged() && this.list().length + this.stored().length > 0;
  }

  /** Whether all stored records were deleted, which has to be saved like any change. */
  isEmptied(): boolean {
    return !this.list().length && this.stored().length > 0;
  }

  /**
   * Records belong to their store, so another one starts empty, after a question if unsent input would be lost. True
   * when the store has changed.
   */
  async changeStore(orgId: number): Promise<boolean> {
    if (isSameValue(orgId, this.orgId())) return false;
    const wouldLose = this.isUnsent() || this.unsaved.isHeld(this.host);
    const question = 'ImsTask.Store.ChangeQuestion';
    if (wouldLose && !(await this.uiTool.confirm(question, { danger: true }))) return false;
    this.orgId.set(orgId);
    this.load([]);
    return true;
  }

  /** Leaves the task by Back on its first page. The other pages close like any page, and stay in the app. */
  async goBack(): Promise<void> {
    if (await this.endDeepLink()) await this.pages.back();
  }

  /** Leaves the task for the home page, from any of its pages: by Exit, or after it was sent. */
  async goHome(): Promise<void> {
    if (await this.endDeepLink()) await this.home.navigateToHomeDashboard();
  }

  /** Back and Exit on a page that holds unsent input: they ask first. */
  async leave(way: 'goBack' | 'goHome'): Promise<void> {
    const agrees = this.isUnsent()
      ? this.uiTool.confirm('common.leaveUnsent', { danger: true })
      : this.unsaved.confirmDiscard(this.host);
    if (await agrees) await this[way]();
  }

  private async endDeepLink(): Promise<boolean> {
    return !this.isDeepLink || this.deepLink.finishDeepLinkFlow();
  }
}

const drafts = new ProductionTaskStack<unknown>();

/** For a field initializer of the task's first page. The draft ends with that page, so open the others on top of it. */
export function beginDraft<R extends object = never>(
  parameters: LinkParameters,
  summary?: SummaryProfile<R>,
): ProductionDraft<R> {
  const draft = new ProductionDraft<R>(parameters, summary);
  drafts.begin(draft);
  // A page with steps of its own calls `onDeviceBack` later, and the last call counts.
  if (draft.isDeepLink) onDeviceBack(() => draft.goBack());
  return draft;
}

/** For a field initializer of the task's other pages. */
export function currentDraft<R extends object = never>(): ProductionDraft<R> {
  return drafts.current() as ProductionDraft<R>;
}
