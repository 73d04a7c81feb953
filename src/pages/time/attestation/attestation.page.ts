/*
 * Collects the answers to a punch's questions and hands the punch back to the code that opened the
 * page. The answers are written straight into the attest objects of the punch, so submitting needs
 * no step that gathers them. Leaving with Cancel answers with null instead of the punch.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isNullOrEmpty } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { AnswerType, type ClockAttest } from '@app/domain/time/punch';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The questions that the clock asks before it takes a punch. The portal judges the answers. */
@Component({
  selector: 'app-attestation',
  imports: [
    AppForm,
    ChoiceBar,
    CommonHeader,
    CustomField,
    IonContent,
    PageFooter,
    PageHeader,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './attestation.page.html',
})
export class AttestationPage {
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('attestation');

  protected readonly punch = this.page.parameters.associate;
  protected readonly AnswerType = AnswerType;
  /**
   * `start` is taken once, when the page opens, and stays the measure for unsaved input. `type` is
   * made a number in case the reply holds it as a string.
   */
  protected readonly questions = (this.punch.attests ?? []).map((attest) => ({
    attest,
    type: Number(attest.answerType),
    // The typed text is stored separately: with a binding to the answer, "1.0" would be changed to "1" while typing.
    start: isNullOrEmpty(attest.answer) ? '' : String(attest.answer),
  }));
  protected readonly yesAndNo = [
    { value: 'true', label: text('common.yes') },
    { value: 'false', label: text('common.no') },
  ];

  constructor() {
    // Null counts as empty text, like in `start`. If a question opened with 5, typing "5.0" stores
    // 5 and nothing is unsaved, while clearing the field stores null, which differs from "5".
    holdsUnsaved(() =>
      this.questions.some(({ attest, start }) => String(attest.answer ?? '') !== start),
    );
  }

  /**
   * An empty field has to become null, because `Number('')` is 0 and would pass for an answer.
   */
  protected takeNumber(attest: ClockAttest, typed: string): void {
    attest.answer = typed === '' ? null : Number(typed);
  }

  protected submitPunch(): Promise<void> {
    return this.page.answer(this.punch);
  }

  /**
   * The null tells `Punching` to end the attempt. If the question is declined, the page stays open
   * with its answers.
   */
  protected async cancel(): Promise<void> {
    if (await this.uiTool.confirm('clock.cancelPunch')) await this.page.answer(null);
  }
}
