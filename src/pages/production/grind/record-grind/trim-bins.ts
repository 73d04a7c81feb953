/*
 * Keeps the choice of trim bins and their weight, and submits them as a single record. The bins
 * are loaded again when the store changes, which also clears the earlier choice. The chosen ids
 * and the weight text feed the computed values, and `submit` turns these into a record, has it
 * confirmed on the totals sheet and sends it through the draft.
 */
import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { keepTyped } from '@app/common/number-text';
import { isAlike } from '@app/common/records';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { finishedText, weightInput } from '@app/domain/production/case-labels/case-fields';
import {
  binEnvelope,
  binRecord,
  type GrindTrimBinRecord,
  type TrimBin,
} from '@app/domain/production/grind/envelopes';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { GrindService } from '@app/providers/production/grind.service';
import { fallBack, isTransportFailure } from '@app/providers/production/ims-service';
import { ProductionDraft } from '@app/providers/production/production-draft';
import { Sheets } from '@app/providers/ui/sheets';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { GrindLog } from './grind-log';

/** A grind of trim, which names bins and a weight in place of cases. Provided by the page. */
@Injectable()
export class TrimBins {
  private readonly taskExit = inject(ProductionTaskExit);
  private readonly grind = inject(GrindService);
  private readonly log = inject(GrindLog);
  private readonly sheets = inject(Sheets);
  private readonly bins = signal<readonly TrimBin[]>([]);
  /** A bin is ground once: after a lost answer, another weight is a correction. */
  private readonly draft = new ProductionDraft<GrindTrimBinRecord>(
    { isDeepLink: false },
    {
      isSame: (one, other) => isAlike(one.bins, other.bins),
      content: (trim) => trim,
      lines: () => [],
    },
  );

  readonly load = new ListLoad();
  readonly isTrim = signal(false);
  readonly options = computed(() =>
    this.bins().map(({ id, name }) => ({ value: id, label: name })),
  );
  readonly selected = signal<number[] | undefined>([]);
  readonly weight = signal('');
  /**
   * Follows the order of selection and drops ids that are not in the loaded list. With bins 3 and
   * 5 loaded, a selection of [5, 9] gives just bin 5. An undefined selection gives an empty list.
   */
  readonly chosen = computed(() =>
    (this.selected() ?? []).flatMap((id) => this.bins().filter((bin) => bin.id === id)),
  );
  /**
   * Text that is not a number fails too: "" becomes 0 and "." becomes NaN, and neither is above 0,
   * while "12.5" passes.
   */
  readonly isComplete = computed(() => this.chosen().length > 0 && Number(this.weight()) > 0);

  constructor() {
    effect(() => {
      if (this.log.profile.offersTrim && this.log.draft.orgId() !== undefined)
        untracked(() => void this.loadBins());
    });
  }

  /**
   * Needs a store, since `Number(undefined)` would be NaN; the effect tests for one before
   * calling.
   */
  async loadBins(): Promise<void> {
    const request = { orgId: Number(this.log.draft.orgId()) };
    // Everything tied to the previous store is cleared before the request, so a failed load leaves
    // no old bins to submit.
    this.draft.unanswered.set(undefined);
    this.bins.set([]);
    this.selected.set([]);
    this.weight.set('');
    const { ok, reply } = await this.load.call(() =>
      this.grind
        .getAvailableBinsWithItem(request)
        .catch(fallBack(isTransportFailure, () => this.grind.getTrimBins(request))),
    );
    if (ok) this.bins.set(reply.data ?? []);
  }

  typeWeight(field: HTMLInputElement): void {
    this.weight.set(keepTyped(field, weightInput));
  }

  leaveWeight(): void {
    // Runs when the field loses focus, so a half-typed number is tidied only after typing ends.
    this.weight.update((weight) => finishedText('weight', weight));
  }

  exit(): Promise<void> {
    // The weight alone does not prompt the question; its field is shown only while bins are
    // chosen.
    return this.chosen().length || this.log.hasUnsent()
      ? this.taskExit.askAndExit()
      : this.taskExit.exit();
  }

  async submit(): Promise<void> {
    const target = this.log.target();
    const record = binRecord(this.chosen(), this.weight());
    const figures = [['record.grind.trim.bin.weight.label', `${record.weight}Lb`]] as const;
    const facts = [['record.grind.trim.bin.select.label', record.showBinsName]] as const;
    // The target is tested first, so without one the sheet does not open. Cancelling the sheet
    // leaves the draft untouched.
    if (!target || !(await this.sheets.open(TotalsSheet, { figures, facts }))) return;
    // Replaces the whole list, so the draft holds exactly one record, which the callback below
    // takes out by destructuring.
    this.draft.update(() => [record]);
    const reply = await this.taskExit.submitAndExit(() =>
      this.draft.submit(([trim]) => binEnvelope(target.orgId, trim), this.grind.submitGrindBin),
    );
    if (reply?.data) await this.taskExit.openFollowUp(reply.data);
  }
}
