import { computed, inject, Injectable, signal } from '@angular/core';
import { text } from '@app/common/text';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { Refusal } from '@app/domain/portal/reply-check';
import { withoutRecord, withRecord } from '@app/domain/production/record-list';
import {
  checkSelection,
  checkYield,
  type YieldSelection,
} from '@app/domain/production/yield/checks';
import { withTheirCuts } from '@app/domain/production/yield/cuts';
import {
  finalEnvelope,
  pendingEnvelope,
  readPending,
} from '@app/domain/production/yield/envelopes';
import { emptyPrimal } from '@app/domain/production/yield/primal';
import { type YieldRecord, YieldStep } from '@app/domain/production/yield/record';
import { currentPage } from '@app/providers/navigation/pages';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { beginDraft } from '@app/providers/production/production-draft';
import { YieldService } from '@app/providers/production/yield.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { YieldChoices } from './yield-choices';

/** The store's unfinished tests, the open one with its step, and their copies on the server. */
@Injectable()
export class YieldTests {
  private readonly client = inject(YieldService);
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /** The tests as the server has them, or had them when the user began to change them. */
  private readonly saved = signal<readonly YieldRecord[]>([]);
  /** Each test at its last save, whose answer may have got lost. */
  private readonly sent = new Map<number, YieldRecord>();
  /** The choices with which each test was submitted. */
  private readonly selections = new Map<number, YieldSelection>();

  readonly draft = beginDraft<YieldRecord>(currentPage('record-yield').parameters);
  readonly load = new ListLoad();
  readonly choices = new YieldChoices();
  readonly step = signal<YieldStep>(YieldStep.FIRST);
  /** The open test; not used on the first step. */
  readonly record = signal(emptyPrimal());
  readonly unsent = computed(() =>
    this.draft.records().filter((record) => !this.saved().includes(record)),
  );
  private readonly restore = this.draft.keepInput(
    () => `yield_${this.draft.orgId()}`,
    () => {
      const unanswered = this.draft.unanswered();
      const made = this.draft
        .records()
        .filter((test) => this.unsent().includes(test) || this.draft.isUnanswered(test));
      return made.length || unanswered ? { made, known: this.saved(), unanswered } : undefined;
    },
  );

  async loadStores(): Promise<void> {
    const { reply } = await this.load.call(() => this.labels.findStores(), { overlay: true });
    if (!reply) return;
    this.draft.stores.set(reply.stores);
    this.draft.orgId.set(reply.orgId);
    await this.loadStore();
  }

  async loadStore(): Promise<void> {
    const orgId = this.draft.orgId();
    if (!orgId) return;
    const { reply } = await this.load.call(() => this.client.getYieldEphemeralData({ orgId }), {
      overlay: true,
    });
    if (!reply) return;
    const pending = readPending(reply.datas ?? []);
    const kept = await this.restore();
    const { made, known, unanswered } = kept ?? { made: [], known: [] };
    const own = [...this.unsent(), ...made];
    this.draft.unanswered.set(unanswered);
    this.draft.load(own.reduce(withTest, pending));
    const changed = [...this.saved(), ...known].filter((test) => own.some(isTest(test)));
    this.saved.set(changed.reduce(withTest, pending));
    await this.choices.loadDepartments();
  }

  /** Loads what is missing after a failure. */
  retry(): Promise<void> {
    if (this.load.state() !== 'failed') return this.choices.retry();
    return this.draft.stores().length ? this.loadStore() : this.loadStores();
  }

  /** Shows the problem that a check has found. True if there is none. */
  passes(problem: string | undefined): boolean {
    if (problem) this.uiTool.warn(problem);
    return !problem;
  }

  hasSelection(): boolean {
    return this.passes(checkSelection(this.selection()));
  }

  open(record: YieldRecord): void {
    this.record.set(record);
    this.step.set(record.sourcePage);
  }

  /** Opens a listed test as the server has it now, unless the user has changed it. */
  async reopen(test: YieldRecord): Promise<void> {
    const { reply: present } = await this.portal.call(() => this.findPresent(test));
    this.open(test);
    if (present && !this.unsent().includes(test)) this.putSaved(present);
  }

  /** The open test with the cuts that colleagues have changed meanwhile; nothing if it can't be loaded. */
  async catchUp(): Promise<YieldRecord | undefined> {
    const mine = this.record();
    const { reply } = await this.portal.call(() => this.withPresent(mine));
    if (reply && this.unsent().includes(mine)) this.put(reply);
    else if (reply) this.putSaved(reply);
    return reply;
  }

  /** Changes the open test, and lists it once its GTIN is known. */
  put(record: YieldRecord): void {
    this.record.set(record);
    if (record.ifModifyGtin) return;
    this.draft.load(withTest(this.draft.records(), record));
  }

  /** After a failure the change stays, and is sent with the next one. */
  async save(record: YieldRecord, options?: CallOptions): Promise<void> {
    this.put(record);
    // Once the server has a submitted test, a save would list it as pending again.
    if (this.draft.isUnanswered(record)) return;
    const { reply } = await this.portal.call(async () => {
      const merged = await this.withPresent(record);
      this.sent.set(record.timestamp, merged);
      await this.client.submitHYieldEphemeralData(pendingEnvelope(merged, this.selection()));
      return merged;
    }, options);
    if (reply) this.putSaved(reply);
  }

  async delete(record: YieldRecord): Promise<void> {
    const label = [record.itemName, record.upc].filter(Boolean).join(' - ');
    const question = label ? 'record.yield.deleteNamed' : 'record.yield.deleteUnnamed';
    if (!(await this.uiTool.confirm(question, { params: { label }, danger: true }))) return;
    const body = pendingEnvelope(record, this.selection());
    if ((await this.portal.call(() => this.client.DelYieldEphemeralData(body))).ok)
      this.end(record);
  }

  /** Call `catchUp` before it. */
  async submit(record: YieldRecord): Promise<void> {
    if (!this.hasSelection() || !this.passes(checkYield(record))) return;
    this.selections.set(record.timestamp, this.selection());
    const { ok } = await this.portal.call(() =>
      this.draft.submit(
        ([test]) => finalEnvelope(test, this.selections.get(test.timestamp) ?? this.selection()),
        this.client.submitItemRecord,
        [record],
      ),
    );
    if (!ok) return;
    this.end(record);
    await this.draft.goHome();
  }

  private putSaved(record: YieldRecord): void {
    this.saved.update((saved) => withTest(saved, record));
    this.put(record);
  }

  private end(record: YieldRecord): void {
    this.uiTool.toast('ImsTask.Submitted');
    this.draft.load(withoutRecord(this.draft.records(), record, 'timestamp'));
    this.record.set(emptyPrimal());
    this.step.set(YieldStep.FIRST);
  }

  /**
   * The test as the server has it now. Rejects if a colleague has finished or deleted it: to save or submit it would
   * record it a second time. If it was submitted without an answer, that may have ended it.
   */
  private async findPresent(test: YieldRecord): Promise<YieldRecord> {
    if (!this.saved().some(isTest(test))) return test;
    const orgId = Number(this.draft.orgId());
    const { datas } = await this.client.getYieldEphemeralData({ orgId });
    const present = readPending(datas ?? []).find(isTest(test));
    if (!present && !this.draft.isUnanswered(test)) throw new Refusal(text('record.yield.ended'));
    return present ?? test;
  }

  private async withPresent(mine: YieldRecord): Promise<YieldRecord> {
    const present = await this.findPresent(mine);
    const opened = this.saved().find(isTest(mine)) ?? present;
    const sent = this.sent.get(mine.timestamp) ?? opened;
    return withTheirCuts({ opened, mine, present, sent });
  }

  private selection(): YieldSelection {
    return this.choices.selection(this.draft.orgId());
  }
}

function withTest(tests: readonly YieldRecord[], test: YieldRecord): readonly YieldRecord[] {
  return withRecord(tests, test, 'timestamp');
}

function isTest({ timestamp }: YieldRecord): (test: YieldRecord) => boolean {
  return (test) => test.timestamp === timestamp;
}
