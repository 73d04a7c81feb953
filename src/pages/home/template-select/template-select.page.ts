import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { TaskTemplate } from '@app/domain/tasks/templates';
import { pageParameters, Pages } from '@app/providers/navigation/pages';

interface Parameters {
  templateList: TaskTemplate[];
  /** The scanned code. */
  upcId: string;
}

/** The tasks that a scanned code can start, for the user to choose one. */
@Component({
  selector: 'app-template-select',
  imports: [CommonHeader, IonContent, IonHeader, TranslatePipe],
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
  private readonly pages = inject(Pages);
  private readonly parameters = pageParameters<Parameters>();
  protected readonly templateList = this.parameters.templateList ?? [];
  protected readonly upcId = this.parameters.upcId;

  protected choose(template: TaskTemplate): void {
    void this.pages.answer('callbackFromTemplateSelect', template);
  }
}
