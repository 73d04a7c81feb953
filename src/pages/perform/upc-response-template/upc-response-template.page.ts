/*
 * Offers the response templates that the opener passed as parameters, and answers the page with
 * the chosen one. The list is read once, when the page is created: it gives the options, and on
 * submitting the chosen id is looked up in it again, so the opener receives the whole template and
 * not just an id.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Lets the user choose which question to add, if several match a scanned code or an answer. */
@Component({
  selector: 'app-upc-response-template',
  imports: [ChoiceField, CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  templateUrl: './upc-response-template.page.html',
})
export class UpcResponseTemplatePage {
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('upc-response-template');
  protected readonly parameters = this.page.parameters;
  private readonly templates = this.parameters.templateList;
  protected readonly options = this.templates.map((template) => ({
    value: template.responseTemplateId,
    label: template.responseTemplateName ?? '',
  }));
  protected chosenId: QuestionLog['responseTemplateId'];

  protected selectTemplate(): void {
    // The chosen id may be a text, such as '5' for the template 5, which `===` would miss. If an
    // id is listed twice, the later entry wins.
    const newQuestion = this.templates.findLast(({ responseTemplateId }) =>
      isSameValue(responseTemplateId, this.chosenId),
    );
    if (!newQuestion) {
      // The page stays open and unanswered, so the user can still choose and submit again.
      void this.uiTool.showAlert('', 'task.taskList.templateNotSelected');
      return;
    }
    void this.page.answer(newQuestion);
  }
}
