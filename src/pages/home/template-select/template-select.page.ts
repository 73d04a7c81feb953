/*
 * Lists the templates the page was opened with below its `upcId`, and hands the tapped one back as
 * the page's answer. Nothing is loaded here: both values are read once from the page's parameters,
 * when the component is created.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { TaskTemplate } from '@app/domain/tasks/templates';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The tasks that a scanned code can start, for the user to choose one. */
@Component({
  selector: 'app-template-select',
  imports: [CommonHeader, IonContent, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'task.taskList.SelectTemplate' | translate" />
    </ion-header>
    <ion-content>
      <p>{{ upcId }}</p>
      @for (template of templateList; track template.value) {
        <button class="row" (click)="choose(template)">
          <span>
            <b>{{ template.description }}</b>
          </span>
        </button>
      }
    </ion-content>
  `,
})
export class TemplateSelectPage {
  /**
   * Field initializers run from top to bottom, so this one has to stay above the fields that read
   * from it.
   */
  private readonly page = currentPage('template-select');
  private readonly parameters = this.page.parameters;
  protected readonly templateList = this.parameters.templateList;
  protected readonly upcId = this.parameters.upcId;

  protected choose(template: TaskTemplate): void {
    // Not awaited: the click handler returns at once, and nothing here waits for the answer to
    // settle.
    void this.page.answer(template);
  }
}
