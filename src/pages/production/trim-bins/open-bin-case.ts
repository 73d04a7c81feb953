import { computed, inject, signal } from '@angular/core';
import { text } from '@app/common/text';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import type { CaseField } from '@app/domain/production/case-labels/case-fields';
import { isReadTwice } from '@app/domain/production/case-labels/case-identity';
import { ITF, PRIMARY_SCAN } from '@app/domain/production/case-labels/label-data';
import { ImsSurveyType, nextTimestamp } from '@app/domain/production/envelope';
import { withRecord } from '@app/domain/production/record-list';
import {
  caseFromLabel,
  isBlank,
  manualCase,
  normalized,
  type ReadLabel,
  type TrimBinItem,
  twinOf,
  withTyped,
  withTypedOf,
} from '@app/domain/production/trim-bins/bin-item';
import {
  type FirstLabel,
  judgeBinLabel,
  waitingLabelOf,
} from '@app/domain/production/trim-bins/label-verdict';
import { Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { ProductionDraft } from '@app/providers/production/production-draft';
import { UiTool } from '@app/providers/ui/ui-tool';
import { PendingFirstLabel } from '../first-label';

/** The case on the form, from its first label or letter until it is filed in the draft. */
export class OpenBinCase {
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly wait = new PendingFirstLabel<FirstLabel>();

  /** The label that gave the last case, and when. The case itself has the time of its first label. */
  private lastRead: { text: string; timestamp: number }[] = [];

  readonly item = signal<TrimBinItem | undefined>(undefined);
  /** The open case, unless it is still a blank form. */
  readonly begun = computed(() => {
    const item = this.item();
    return item && !isBlank(item) ? item : undefined;
  });
  readonly needsSecondLabel = computed(() => !!this.wait.first());

  constructor(private readonly draft: ProductionDraft<TrimBinItem>) {}

  beginManual(): void {
    this.file();
    this.show(manualCase(nextTimestamp(this.draft.records())));
  }

  /** The case stays in the list until it is filed again. */
  edit(item: TrimBinItem): void {
    this.show(item, waitingLabelOf(item));
    if (item.ifModifyLot) this.wait.type('lot', item.lot);
  }

  type(field: CaseField, value: string): void {
    this.item.update((item) => item && withTyped(item, field, value));
    this.wait.type(field, value);
  }

  drop(): void {
    this.show(undefined);
  }

  /** Files the case unchecked: the summary checks all of them. */
  file(): void {
    const item = this.begun();
    if (item) this.draft.update((items) => withRecord(items, normalized(item), 'timestamp'));
    this.drop();
  }

  /** True if the label has opened or completed a case. */
  async read(code: BarcodeEvent): Promise<boolean> {
    if (!this.needsSecondLabel()) {
      if (isReadTwice(code, this.lastRead)) {
        this.uiTool.toast('ImsTask.Case.ReadTwice');
        return false;
      }
      this.file();
    } else if (code.format === ITF) return this.refuse('ImsTask.Case.Mismatch');
    const first = this.wait.first();
    const { ok, reply } = await this.portal.call(() =>
      this.labels.readLabel({
        codeText: code.text,
        codeType: code.format,
        orgId: Number(this.draft.orgId()),
        surveyType: ImsSurveyType.trimBins,
        action: PRIMARY_SCAN,
      }),
    );
    return ok && this.take({ code, ...reply }, first);
  }

  private take(label: ReadLabel, first?: FirstLabel): boolean {
    let verdict = judgeBinLabel(label, first);
    if (this.wait.losesTyped(verdict)) {
      // The first label again: the case would be listed twice.
      if (label.code.text === this.item()?.text) return this.refuse('ImsTask.Case.SecondLabel');
      this.file();
      verdict = judgeBinLabel(label);
    }
    if (verdict.kind === 'refused') return this.refuse(verdict.message);
    if (verdict.kind === 'mismatch') return this.refuse('ImsTask.Case.Mismatch');
    if (verdict.kind === 'conflict') {
      this.drop();
      return this.refuse(text('ImsTask.Case.Conflict', { field: verdict.field }));
    }
    // A second label completes the waiting case, which may be in the list already.
    const waiting = verdict.isJoined && this.item();
    const timestamp = waiting?.timestamp ?? nextTimestamp(this.draft.records());
    const read = caseFromLabel(label, verdict.extra, timestamp);
    const item = waiting ? withTypedOf(waiting, read) : read;
    const listed = twinOf(this.draft.records(), item);
    if (listed) {
      this.uiTool.toast('ImsTask.Case.Listed', { serial: listed.lot });
      this.show(listed);
    } else if (waiting) {
      this.item.set(item);
      this.wait.join(verdict.waits);
    } else this.show(item, verdict.waits);
    this.lastRead = [{ text: item.text, timestamp: Date.now() }];
    return true;
  }

  private refuse(message: string): false {
    this.uiTool.warn(message);
    return false;
  }

  private show(item: TrimBinItem | undefined, firstLabel?: FirstLabel): void {
    this.item.set(item);
    this.wait.begin(firstLabel);
  }
}
