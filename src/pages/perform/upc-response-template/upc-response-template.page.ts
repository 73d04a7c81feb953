import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { isSameValue } from '@app/common/records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';

interface Parameters {
  /** Each is the question that it would add. */
  templateList: QuestionLog[];
  /** The scanned code, where there was one. */
  upcId: number | string | null;
  upcItem: string | null;
  question: QuestionLog;
  /** The new question follows this one, which stands below `question`. */
  subQuestion: QuestionLog;
}

/** A scan or an answer brings a further question to a task. Where several fit, the user picks one here. */
@Component({
  selector: 'app-upc-response-template',
  imports: [ChoiceField, CommonHeader, IonContent, IonFooter, IonHeader, TranslatePipe],
  templateUrl: './upc-response-template.page.html',
})
export class UpcResponseTemplatePage {
  private readonly pages = inject(Pages);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

  protected readonly parameters = pageParameters<Parameters>();
  private readonly templates = this.parameters.templateList ?? [];
  protected readonly options = this.templates.map((template) => ({
    value: template.responseTemplateId,
    label: template.responseTemplateName ?? '',
  }));
  protected chosenId: QuestionLog['responseTemplateId'];

  protected selectTemplate(): void {
    const newQuestion = this.templates.findLast(({ responseTemplateId }) =>
      isSameValue(responseTemplateId, this.chosenId),
    );
    if (!newQuestion) {
      void this.uiTool.showAlert('', 'task.taskList.templateNotSelected', '', this.translate);
      return;
    }
    const { question, subQuestion } = this.parameters;
    void (subQuestion
      ? this.pages.answer('addNewQuestionForSub', { question, subQuestion, newQuestion })
      : this.pages.answer('addNewQuestionForQuestion', { question, newQuestion }));
  }
}
