import { computed, ElementRef, inject, signal } from '@angular/core';
import { Unanswered } from '@app/common/error-text';
import { isSameValue } from '@app/common/records';
import { isRejected } from '@app/domain/portal/sending';
import {
  hasSameRecords,
  type MadeRecords,
  mergedRecords,
  parted,
  type UnansweredRecords,
} from '@app/domain/production/merged-records';
import { type ImsStore, type LinkParameters, storesOf } from '@app/domain/production/store-list';
import { type ListRules, shownConflict, type SummaryProfile } from '@app/domain/production/summary';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { onDeviceBack } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { Meanwhile } from '@app/providers/portal/meanwhile';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { type InputDraft, keepInput } from '@app/providers/storage/input-drafts';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsDeepLink } from './ims-deep-link';
import { ProductionTaskStack } from './production-task-stack';

const NONE: readonly never[] = [];

/** For a task whose list nobody else changes. */
const OWN_LIST: Omit<ListRules<object>, 'join'> = {
  isSame: (one, other) => timestampOf(one) === timestampOf(other),
  content: (record) => record,
  lines: () => [],
};

/** The transport has the id under which the server recognizes a repetition. */
type Send<Envelope, Reply> = (
  envelope: Envelope,
  transport: { sendingId: string },
) => Promise<Reply>;

/** One production task, shared by its pages: the store, the records, and the way out. */
export class ProductionDraft<R extends object = never> {
  private readonly deepLink = inject(ImsDeepLink);
  private readonly home = inject(HomeNavigation);
  private readonly host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly meanwhile = inject(Meanwhile);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private readonly list = signal<readonly R[]>(NONE);
  /** The records as they are stored, on the server or on the device: nothing is lost when such a list is dropped. */
  private readonly stored = signal<readonly R[]>(NONE);
  /** The server's list from which the records started. */
  private known: readonly R[] = NONE;
  /** The records of a save that may have arrived, until the server's list is read again. */
  private sent?: readonly R[];
  private kept?: Pick<InputDraft<unknown>, 'close' | 'sending'>;
  /** False when the server's list could not be loaded. A save replaces it, and would delete what is missing here. */
  isLoaded = true;
  /** The last finalization, as long as no answer has come. */
  readonly unanswered = signal<UnansweredRecords<R> | undefined>(undefined);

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
    private readonly rules: ListRules<R> | SummaryProfile<R> = OWN_LIST,
  ) {
    this.isDeepLink = parameters.isDeepLink;
    this.stores.set(storesOf(parameters));
    this.orgId.set(this.stores().at(0)?.orgId);
  }

  /** Only for a task that ends on the common summary page. */
  get profile(): SummaryProfile<R> {
    if (!('entry' in this.rules)) throw new Error('This task has no summary.');
    return this.rules;
  }

  load(records: readonly R[]): void {
    this.list.set(records);
    this.markStored(records);
  }

  /** These records are stored now; the user may have gone on since they were sent. */
  markStored(records: readonly R[], known = records): void {
    this.stored.set(records);
    this.known = known;
    this.sent = undefined;
  }

  /** Call it before a save, whose answer can get lost: the next merge then knows what was changed after it. */
  markSent(): void {
    this.sent = this.list();
  }

  /** What the user has made of the server's list, with what a later merge or finalization has to know. */
  changes(made = this.list()): MadeRecords<R> {
    const unanswered = this.unanswered();
    const { known, sent } = this;
    return { made, known, ...(sent && { sent }), ...(unanswered && { unanswered }) };
  }

  /** Keeps the unsent list on the device, see `keepInput` in input-drafts.ts. The returned function restores it. */
  keepInput(
    name: () => string,
    unsent: () => MadeRecords<R> | undefined,
  ): () => Promise<MadeRecords<R> | undefined> {
    const kept = this.keep<MadeRecords<R> | R[]>(name, unsent);
    return async () => {
      const list = await kept.restore({ silent: hasOnlyId });
      // Earlier versions have kept only the records.
      return Array.isArray(list) ? { made: list, known: NONE } : list;
    };
  }

  /**
   * `keepInput` for the unsent list together with what is on the screen and not in the list. The returned function gives
   * both back: the list to the draft, the rest to the caller.
   */
  keepList<Shown>(
    name: () => string,
    shown: () => Shown | undefined,
    handOver?: () => Promise<unknown>,
  ): () => Promise<Shown | undefined> {
    const input = () => {
      const open = shown();
      // With the list from which the open record started: a colleague may change that one before the user is back.
      const list = open ? this.changes() : this.unsent();
      return list && { list, shown: open };
    };
    const kept = this.keep(name, input, handOver);
    return async () => {
      const restored = await kept.restore({
        silent: ({ list, shown }) => !shown && hasOnlyId(list),
      });
      this.resume(restored?.list);
      return restored?.shown;
    };
  }

  /** The draft has to know what is kept, since the id of a finalization is stored before that goes out. */
  private keep<T>(
    name: () => string,
    input: () => T | undefined,
    handOver?: () => Promise<unknown>,
  ): InputDraft<T> {
    const kept = keepInput(name, input, handOver, () => !!this.unanswered());
    this.kept = kept;
    return kept;
  }

  /** Runs a request with the input, which the user can continue with if the app ends before the answer. */
  sending<Reply>(request: () => Promise<Reply>): Promise<Reply> {
    return this.kept ? this.kept.sending(request) : request();
  }

  /** The input to keep: the unsent records, which can include one that is not in the list yet. Nothing if all are stored. */
  unsent(records = this.list()): MadeRecords<R> | undefined {
    return this.isUnsent(records) || this.unanswered() ? this.changes(records) : undefined;
  }

  /** Continues with what `unsent` gave before the app was ended. */
  resume(kept: MadeRecords<R> | undefined): void {
    if (!kept) return;
    this.list.set(kept.made);
    this.markStored(kept.known);
    this.sent = kept.sent;
    this.unanswered.set(kept.unanswered);
  }

  /** Merges the store's open records into the draft. `saved` is missing when the server's could not be loaded. */
  async join(waiting: readonly MadeRecords<R>[], saved?: readonly R[]): Promise<void> {
    const known = saved ?? waiting.at(0)?.known ?? this.known;
    const stored = waiting.reduce<readonly R[]>(
      (records, list) => mergedRecords(this.rules, list, records),
      known,
    );
    const unanswered = waiting.find((list) => list.unanswered)?.unanswered;
    if (unanswered) this.unanswered.set(unanswered);
    const isMerged = await this.merge({ ...this.changes(), known: this.stored() }, stored);
    this.isLoaded = !!saved && isMerged;
    if (isMerged) this.markStored(stored, known);
    this.waiting.set(waiting.reduce((sum, list) => sum + list.made.length, 0));
  }

  /**
   * Merges the server's current list into the draft, which is about to replace it. Tells whether that brought changes
   * which the user has not seen; nothing if they cancel the question about a record that a colleague has changed too.
   */
  async catchUp(current: readonly R[]): Promise<'news' | 'same' | undefined> {
    const changes = this.changes();
    if (!(await this.merge(changes, current))) return undefined;
    this.markStored(this.list() === current ? current : this.stored(), current);
    // What the user has just decided is no news.
    const withMine = mergedRecords(this.rules, changes, current, ({ mine }) => mine);
    return hasSameRecords(this.rules, changes.made, withMine) ? 'same' : 'news';
  }

  update(change: (records: readonly R[]) => readonly R[]): void {
    this.list.update(change);
  }

  /**
   * Finalizes the records, by default all, and rejects if that fails. Each finalization has an id of its own until an
   * answer comes. After a lost answer the same records go first, as they now stand and under the same id, so that none
   * is booked twice; then the others.
   */
  async submit<Envelope, Reply>(
    envelopeOf: (records: readonly R[]) => Envelope,
    send: Send<Envelope, Reply>,
    records = this.list(),
  ): Promise<Reply> {
    const settled = await this.settle(envelopeOf, send);
    const rest = settled ? records.filter((record) => this.list().includes(record)) : records;
    return settled && !rest.length ? settled.reply : this.finalize(rest, envelopeOf, send);
  }

  /** Only the first step of `submit`, for a task that has to read the server's list before the second one. */
  async settle<Envelope, Reply>(
    envelopeOf: (records: readonly R[]) => Envelope,
    send: Send<Envelope, Reply>,
  ): Promise<{ reply: Reply } | undefined> {
    const unanswered = this.unanswered();
    if (!unanswered) return undefined;
    const [records, rest] = parted(this.rules, this.list(), unanswered);
    const settled = records.length
      ? { reply: await this.finalize(records, envelopeOf, send) }
      : undefined;
    this.unanswered.set(undefined);
    if (settled) {
      this.list.set(rest);
      // The server has closed its list.
      this.markStored(NONE);
    }
    if (!hasSameRecords(this.rules, records, unanswered.records))
      this.uiTool.warn('ImsTask.Unanswered.FirstCounts');
    return settled;
  }

  /** Whether the record was finalized without an answer, so that the server may have ended it. */
  isUnanswered(record: R): boolean {
    const unanswered = this.unanswered();
    const [anew] = parted(this.rules, this.list(), unanswered);
    return [...(unanswered?.records ?? []), ...anew].some((one) => this.rules.isSame(one, record));
  }

  /**
   * Call it before a save: the user may not want to finalize any more. True if the unanswered finalization goes first,
   * false if all is only saved; nothing if they cancel.
   */
  async askToSettle(): Promise<boolean | undefined> {
    if (!this.unanswered()) return false;
    const answer = await this.uiTool.ask({
      title: 'common.confirm',
      message: 'ImsTask.Unanswered.Question',
      answers: { finalize: 'ImsTask.Button.Finalize', save: 'ImsTask.Unanswered.OnlySave' },
    });
    return answer && answer === 'finalize';
  }

  private async finalize<Envelope, Reply>(
    records: readonly R[],
    envelopeOf: (records: readonly R[]) => Envelope,
    send: Send<Envelope, Reply>,
  ): Promise<Reply> {
    const earlier = this.unanswered();
    const attempt = earlier ?? { sendingId: newSendingId(), records };
    // Stored before the request: the app may end before the answer.
    this.unanswered.set(attempt);
    try {
      const { sendingId } = attempt;
      const reply = await this.sending(() => send(envelopeOf(records), { sendingId }));
      this.unanswered.set(undefined);
      return reply;
    } catch (error) {
      if (isRejected(error)) this.unanswered.set(undefined);
      else if (!(error instanceof Unanswered)) this.unanswered.set(earlier);
      throw error;
    }
  }

  /** Puts the user's changes into the server's list. False if they cancel the question about conflicts. */
  private async merge(changes: MadeRecords<R>, current: readonly R[]): Promise<boolean> {
    const merged = await this.meanwhile.settle<R, readonly R[]>(
      (decide) => mergedRecords(this.rules, changes, current, decide),
      (conflict) => shownConflict(this.rules, conflict),
    );
    // The same list again, where the user has changed nothing: `isChanged` compares the lists.
    if (merged) this.list.set(hasSameRecords(this.rules, merged, current) ? current : merged);
    return !!merged;
  }

  /** Whether the records differ from the stored ones. */
  isChanged(): boolean {
    return this.list() !== this.stored();
  }

  /** Whether unstored changes would be lost. */
  isUnsent(records = this.list()): boolean {
    return records !== this.stored() && records.length + this.stored().length > 0;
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
    // What was finalized without an answer outlives this choice, as it does `leave`.
    const wouldLose = !this.unanswered() && (this.isUnsent() || this.unsaved.isHeld(this.host));
    const question = 'ImsTask.Store.ChangeQuestion';
    if (wouldLose && !(await this.uiTool.confirm(question, { danger: true }))) return false;
    this.kept?.close();
    this.orgId.set(orgId);
    this.unanswered.set(undefined);
    this.load([]);
    return true;
  }

  /** Leaves the task by Back on its first page. The other pages close like any page, and stay in the app. */
  async goBack(): Promise<void> {
    if (await this.endDeepLink()) await this.pages.back();
  }

  /** Leaves the task for the home page, from any of its pages: by Exit, or after it was sent. */
  async goHome(): Promise<void> {
    if (await this.endDeepLink()) await this.stayInApp();
  }

  /** The Exit of some tasks: it never returns to another app that has linked here. */
  async stayInApp(): Promise<void> {
    await this.home.navigateToHomeDashboard();
  }

  /**
   * Back and Exit on the task's first page: they ask about what it has told `holdsUnsaved`. After a finalization without
   * an answer nothing of this task is lost, see `keepInput`.
   */
  async leave(way: 'goBack' | 'goHome' | 'stayInApp'): Promise<void> {
    // The way home closes the pages below too, over which a deep link can have opened this one.
    const closing = way === 'goBack' ? this.host : document.body;
    const kept = this.unanswered() && this.host;
    if (await this.unsaved.confirmDiscard(closing, kept)) await this[way]();
  }

  private async endDeepLink(): Promise<boolean> {
    return !this.isDeepLink || this.deepLink.finishDeepLinkFlow();
  }
}

const drafts = new ProductionTaskStack<unknown>();

/** For a field initializer of the task's first page. The draft ends with that page, so open the others on top of it. */
export function beginDraft<R extends object = never>(
  parameters: LinkParameters,
  rules?: ListRules<R>,
): ProductionDraft<R> {
  const draft = new ProductionDraft<R>(parameters, rules);
  drafts.begin(draft);
  // A page with steps of its own calls `onDeviceBack` later, and the last call counts.
  if (draft.isDeepLink) onDeviceBack(() => draft.goBack());
  return draft;
}

/** For a field initializer of the task's other pages. */
export function currentDraft<R extends object = never>(): ProductionDraft<R> {
  return drafts.current() as ProductionDraft<R>;
}

/** Whether the user has removed all that was finalized without an answer. Only its id has to be known then. */
function hasOnlyId(list: MadeRecords<object> | readonly object[] | undefined): boolean {
  return !!list && 'unanswered' in list && !list.made.length;
}

function timestampOf(record: object): unknown {
  return 'timestamp' in record ? record.timestamp : record;
}
