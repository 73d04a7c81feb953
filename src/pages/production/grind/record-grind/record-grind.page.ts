/*
 * Runs the screen on which a grind is recorded, tying the log, the open case, the steps and the
 * trim bins to one template. Their state lives in services provided by the component, so it begins
 * and ends with the page. Finishing goes through a check, a totals sheet for the user to confirm,
 * a second check and then the submission. A follow-up named in the reply is opened last.
 */
import { Component, computed, effect, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { alertCircleOutline, barcodeOutline, cloudOfflineOutline } from 'ionicons/icons';
import { TryAgain } from '@app/components/controls/list-state/try-again';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CaseFormFields } from '@app/components/production/case-form';
import { TaskParameters } from '@app/components/production/task-parameters';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { entryProblems, invalidText, WEIGHT_UNIT } from '@app/domain/production/grind/entry';
import { sumTotalWeight } from '@app/domain/production/grind/log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CatchUpRow } from '../catch-up-row';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { GrindLog } from './grind-log';
import { GrindReview } from './grind-review';
import { GrindSteps } from './grind-steps';
import { OpenCase } from './open-case';
import { TrimBins } from './trim-bins';
import { TrimFields } from './trim-fields';

/** Records the cases that went into a grinder, or the bins of trim. */
@Component({
  selector: 'app-record-grind',
  imports: [
    CaseFormFields,
    CatchUpRow,
    ChoiceField,
    CommonHeader,
    FixedParameters,
    GrindReview,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    TaskParameters,
    TranslatePipe,
    TryAgain,
    TrimFields,
  ],
  providers: [GrindLog, GrindSteps, OpenCase, TrimBins],
  templateUrl: './record-grind.page.html',
})
export class RecordGrindPage {
  private readonly taskExit = inject(ProductionTaskExit);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  /**
   * Undefined while the template does not render the case form, hence the optional calls in the
   * effect.
   */
  private readonly fields = viewChild(CaseFormFields);

  /**
   * This and the next three come from the component's own providers, so child components such as
   * the trim fields share these instances.
   */
  protected readonly log = inject(GrindLog);
  protected readonly open = inject(OpenCase);
  protected readonly steps = inject(GrindSteps);
  protected readonly trim = inject(TrimBins);
  protected readonly unit = WEIGHT_UNIT.unitName;
  protected readonly grinders = computed(() =>
    this.log.grinders().map(({ id, name }) => ({ value: id, label: name })),
  );
  /**
   * Shows "-" while no grinder is chosen, or when the chosen id is not in the loaded list.
   */
  protected readonly grinderName = computed(
    () => this.log.grinders().find(({ id }) => id === this.log.grinderId())?.name ?? '-',
  );
  protected readonly savedWeight = computed(() => sumTotalWeight(this.log.saved()));
  protected readonly storeName = computed(() => this.log.draft.store()?.orgName ?? '-');

  constructor() {
    // Standalone Ionic icons must be registered before a template can show them by name.
    addIcons({ alertCircleOutline, barcodeOutline, cloudOfflineOutline });
    handleBack(
      () => this.steps.goBack(),
      () => this.steps.needsBack(),
    );
    // Both branches read `fields()`, so the effect depends on the form as well as on the requested
    // focus. A focus requested before the form is rendered is therefore applied once the form
    // appears.
    effect(() => {
      const focus = this.steps.focus();
      if (focus) this.fields()?.focusLater(focus.field, focus.delayMs);
      else this.fields()?.cancelFocus();
    });
    holdsUnsaved(() => this.steps.hasUnsent());
    // A constructor cannot await, so the page renders while the store is still loading.
    void this.steps.loadStore();
  }

  protected async finish(): Promise<void> {
    // The check comes first because it also saves the open case; the count and weight read below
    // then include it.
    if (!(await this.steps.run(() => this.check()))) return;
    const figures = [
      ['ImsTask.Grind.CaseScanned', this.log.live().length],
      ['ImsTask.Grind.TotalWeight', `${this.log.weight()} ${this.unit}`],
    ] as const;
    const facts = [
      ['supervisor.ta.Store', this.storeName()],
      ['sensor.createSensor.Grind', this.grinderName()],
    ] as const;
    // Closing the sheet without confirming ends here: nothing is submitted, though a case saved by
    // the check stays saved.
    if (!(await this.sheets.open(TotalsSheet, { figures, facts }))) return;
    const sent = await this.steps.run(() => this.submit());
    // `sent` is undefined when the second check or the news stopped the submission, so no
    // follow-up opens then.
    if (sent?.followUp) await this.taskExit.openFollowUp(sent.followUp);
  }

  private async submit() {
    // Checked again: a case may have been scanned before the totals were shown.
    const isReady = (await this.check()) && (await this.log.takeNews()) === 'same';
    // Submits only if the check passed and `takeNews` answered "same". Any other answer means the
    // totals just confirmed may no longer match the log, so the user has to finish again.
    const sent = isReady ? await this.log.submit() : undefined;
    // The page returns to the parameters only after a reply; without one the current step stays in
    // view.
    if (sent) this.steps.show('parameters');
    return sent;
  }

  private async check(): Promise<boolean> {
    // An open case that cannot be saved stops the check before the list is judged, as `live()`
    // might lack it.
    if (!(await this.steps.saveOpenCase())) return false;
    const cases = this.log.live();
    // Problems of all the cases are gathered into one message. With three cases that have 0, 2 and
    // 1 problems, the list holds 3 and the check fails.
    const problems = cases.flatMap((entry) => entryProblems(entry, this.log.layout()));
    if (!cases.length) this.uiTool.warn('ImsTask.Grind.NoCases');
    else if (problems.length) this.uiTool.warn(invalidText(problems));
    // An empty log has no problems either, so the count must be tested as well.
    return cases.length > 0 && !problems.length;
  }
}
