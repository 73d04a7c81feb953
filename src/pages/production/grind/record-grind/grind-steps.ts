import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { CASE_FIELDS, type CaseField } from '@app/domain/production/case-labels/case-fields';
import type { GrindLogEntry } from '@app/domain/production/grind/entry';
import { ScanSession } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GrindLog } from './grind-log';
import { OpenCase } from './open-case';
import { TrimBins } from './trim-bins';

export type GrindStep = 'parameters' | 'case' | 'review' | 'manual';

/** Leaves time for the next scan, which needs no keyboard. */
const FOCUS_AFTER_SCAN_MS = 800;
const FOCUS_MS = 400;

/**
 * Leads from scan to scan and from step to step. Whatever changes the log or the open case waits in the scanner's
 * queue, so that no case overtakes or replaces another. Provided by the page.
 */
@Injectable()
export class GrindSteps {
  private readonly log = inject(GrindLog);
  private readonly open = inject(OpenCase);
  private readonly trim = inject(TrimBins);
  private readonly uiTool = inject(UiTool);
  /** Closes the open alert when the next scan comes. */
  private prompt = new AbortController();
  /** The last step that was not a form: closing a form returns there. */
  private origin: GrindStep = 'parameters';
  private isGoingBack = false;
  private readonly restore = this.log.draft.keepInput(
    () => `grind_${this.log.profile.type}_${this.log.draft.orgId()}`,
    () => this.log.unsent(this.open.isUnsaved() ? this.open.entry() : undefined),
  );

  readonly scans = new ScanSession((code) => this.take(code));
  readonly step = signal<GrindStep>('parameters');
  readonly focus = signal<{ field: CaseField; delayMs: number } | undefined>(undefined);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.prompt.abort());
  }

  run<T>(action: () => T | Promise<T>): Promise<T | undefined> {
    return this.scans.enqueue(action);
  }

  async loadStore(): Promise<void> {
    this.open.drop();
    const isPending = await this.run(() => this.load());
    // A user who has scanned meanwhile continues the pending grind anyway.
    if (!isPending || this.scans.hasBacklog) return;
    const { isAnswered } = await this.tell('ImsTask.Grind.Pending', 'common.review');
    if (isAnswered) this.show('review');
  }

  show(step: GrindStep): void {
    if (step === 'parameters' || step === 'review') this.origin = step;
    this.focus.set(undefined);
    this.step.set(step);
  }

  addManually(): Promise<void> {
    return this.run(async () => {
      if (!(await this.isLoaded())) return;
      this.open.beginManual();
      this.showForm('manual', CASE_FIELDS, FOCUS_MS);
    });
  }

  edit(entry: GrindLogEntry): Promise<void> {
    return this.run(async () => {
      if (!(await this.saveOpenCase())) return;
      this.open.edit(entry);
      this.showForm(
        'case',
        entry.manual ? CASE_FIELDS : ['establishmentNumber', 'prodName', 'date', 'weight'],
        FOCUS_MS,
      );
    });
  }

  saveAndReview(): Promise<void> {
    return this.run(async () => {
      if (await this.open.save()) this.show('review');
    });
  }

  /** Brings the form back when its case cannot be saved. */
  async saveOpenCase(): Promise<boolean> {
    if (!this.open.isUnsaved()) this.open.drop();
    if (await this.open.save()) return true;
    if (this.step() !== 'manual') this.show('case');
    return false;
  }

  async rescan(): Promise<void> {
    if (await this.discard('ImsTask.Case.Overwrite')) await this.scans.scan();
  }

  /** Closes the form without saving its case. Asks first if something would be lost. */
  async discard(question: string): Promise<boolean> {
    if (
      this.open.isUnsaved() &&
      !(await this.uiTool.confirm(question, { yes: 'common.ok', no: 'common.cancel' }))
    )
      return false;
    this.closeForm();
    return true;
  }

  hasUnsent(): boolean {
    return this.open.isUnsaved() || this.log.hasUnsent() || this.trim.chosen().length > 0;
  }

  /** True if Back returns to an earlier step or has to ask about unsent cases. */
  needsBack(): boolean {
    return this.step() !== 'parameters' || this.hasUnsent();
  }

  /** Waits for the scans and steps under way. Another tap meanwhile does nothing. */
  async goBack(): Promise<void> {
    if (this.isGoingBack) return;
    this.isGoingBack = true;
    const isOpen = await this.run(() => true).finally(() => (this.isGoingBack = false));
    if (!isOpen) return;
    if (this.step() === 'review') return this.show('parameters');
    if (this.open.isUnsaved()) return this.askToSave();
    if (this.step() !== 'parameters') return this.closeForm();
    await this.log.draft.leave('goBack');
  }

  private async askToSave(): Promise<void> {
    const answers = { save: 'ImsTask.Button.Save', discard: 'ImsTask.Case.Discard' };
    const answer = await this.uiTool.ask({
      title: 'common.confirm',
      message: 'ImsTask.Case.SaveQuestion',
      answers,
      danger: 'discard',
    });
    if (answer === 'discard') this.closeForm();
    if (answer === 'save')
      await this.run(async () => (await this.saveOpenCase()) && this.closeForm());
  }

  private closeForm(): void {
    this.open.discard();
    this.show(this.origin);
  }

  private async take(code: BarcodeEvent): Promise<void> {
    this.prompt.abort();
    // A scan that had to wait was made before the alert that is shown now, and must not close it unread.
    if (!this.scans.hasBacklog) await this.uiTool.dismissOpenOverlays('physical-scan');
    if (!(await this.isLoaded())) return;
    if (this.open.isRepeated(code)) {
      // A case that was saved at once has no form any more.
      if (this.open.entry()) this.show('case');
      return;
    }
    if (!this.open.needsSecondLabel() && !(await this.saveOpenCase())) return;
    const outcome = await this.open.read(code);
    if (outcome === 'refused') return this.show('parameters');
    if (!this.open.needsSecondLabel())
      return this.showForm('case', CASE_FIELDS, FOCUS_AFTER_SCAN_MS);
    this.show('case');
    if (outcome === 'opened' && this.scans.pending() === 1)
      void this.tell('ImsTask.Case.SecondLabel', CommonLabel.OK);
  }

  /** The pending cases of the store have to be loaded first, or a submission would leave them out. */
  private async isLoaded(): Promise<boolean> {
    if (this.log.state() !== 'loaded') await this.load();
    return this.log.state() === 'loaded';
  }

  /** True when the store has a pending grind. */
  private async load(): Promise<boolean> {
    const isPending = await this.log.load();
    if (this.log.state() !== 'loaded') return false;
    const kept = await this.restore();
    if (kept) await this.log.resume(kept);
    return isPending || !!kept?.made.length;
  }

  private showForm(step: GrindStep, order: readonly CaseField[], delayMs: number): void {
    this.show(step);
    this.focus.set({
      field: order.find((field) => this.open.form()?.[field]?.isEditable) ?? 'weight',
      delayMs,
    });
  }

  /** An alert that the next scan closes without an answer. */
  private async tell(message: string, ok: string): Promise<{ isAnswered: boolean }> {
    const { signal } = (this.prompt = new AbortController());
    await this.uiTool.ask({
      title: this.log.profile.title,
      message,
      answers: { ok },
      cancel: null,
      signal,
    });
    return { isAnswered: !signal.aborted };
  }
}
