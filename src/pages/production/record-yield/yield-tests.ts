import { computed, inject, Injectable, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import {
  checkSelection,
  checkYield,
  type YieldSelection,
} from '@app/domain/production/yield/checks';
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
import { keepUnsentOnTimeOut } from '@app/providers/production/time-out';
import { UiTool } from '@app/providers/ui/ui-tool';
import { YieldChoices } from './yield-choices';

/** The store's unfinished tests, the open one with its step, and their copies on the server. */
@Injectable()
export class YieldTests {
  private readonly client = inject(YieldService);
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /** The listed records that the server has in this version. */
  private readonly saved = signal<readonly YieldRecord[]>([]);

  readonly draft = beginDraft<YieldRecord>(currentPage('record-yield').parameters);
  readonly load = new ListLoad();
  readonly choices = new YieldChoices();
  readonly step = signal<YieldStep>(YieldStep.FIRST);
  /** The open test; not used on the first step. */
  readonly record = signal(emptyPrimal());
  readonly unsent = computed(() =>
    this.draft.records().filter((record) => !this.saved().includes(record)),
  );
  private readonly kept = keepUnsentOnTimeOut(
    () => `yield_${this.draft.orgId()}`,
    () => this.unsent(),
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
    this.saved.set(readPending(reply.datas ?? []));
    const kept = await this.kept();
    this.draft.load([...kept.reduce(without, this.saved()), ...kept]);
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

  /** Changes the open test, and lists it once its GTIN is known. */
  put(record: YieldRecord): void {
    this.record.set(record);
    if (record.ifModifyGtin) return;
    const records = [...this.draft.records()];
    const place = records.findIndex(({ timestamp }) => timestamp === record.timestamp);
    records[place < 0 ? records.length : place] = record;
    this.draft.load(records);
  }

  /** After a failure the change stays, and is sent with the next one. */
  async save(record: YieldRecord, options?: CallOptions): Promise<void> {
    this.put(record);
    const body = pendingEnvelope(record, this.selection());
    const { ok } = await this.portal.call(
      () => this.client.submitHYieldEphemeralData(body),
      options,
    );
    if (!ok) return;
    this.saved.update((saved) => [...without(saved, record), record]);
  }

  async delete(record: YieldRecord): Promise<void> {
    const label = [record.itemName, record.upc].filter(Boolean).join(' - ');
    const question = label ? 'record.yield.deleteNamed' : 'record.yield.deleteUnnamed';
    if (!(await this.uiTool.confirm(question, { params: { label }, danger: true }))) return;
    const body = pendingEnvelope(record, this.selection());
    if ((await this.portal.call(() => this.client.DelYieldEphemeralData(body))).ok)
      this.end(record);
  }

  async submit(record: YieldRecord): Promise<void> {
    if (!this.hasSelection() || !this.passes(checkYield(record))) return;
    const body = finalEnvelope(record, this.selection());
    if (!(await this.portal.call(() => this.client.submitItemRecord(body))).ok) return;
    this.end(record);
    await this.draft.goHome();
  }

  private end(record: YieldRecord): void {
    this.uiTool.toast('ImsTask.Submitted');
    this.draft.load(without(this.draft.records(), record));
    this.record.set(emptyPrimal());
    this.step.set(YieldStep.FIRST);
  }

  private selection(): YieldSelection {
    return this.choices.selection(this.draft.orgId());
  }
}

function without(records: readonly YieldRecord[], record: YieldRecord): readonly YieldRecord[] {
  return records.filter(({ timestamp }) => timestamp !== record.timestamp);
}
