/*
 * Shows the history caption as a button where the host's profile can open earlier answers, and as
 * plain text elsewhere. A tap just emits `opened`; finding and showing the answers is left to the
 * parent.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';

/** Says that a question has earlier answers, and leads to them where the screen can show them. */
@Component({
  selector: 'app-history-link',
  imports: [IonIcon, TranslatePipe],
  template: `
    @if (canOpen) {
      <button type="button" class="link" (click)="opened.emit()">
        <ion-icon name="time-outline" />
        {{ 'task.taskQuestionList.History' | translate }}
      </button>
    } @else {
      <small>{{ 'task.taskQuestionList.History' | translate }}</small>
    }
  `,
  styles: `
    .link {
      gap: 8px;
    }
    small {
      display: block;
      margin-block: 8px 10px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HistoryLink {
  /**
   * Read once on creation, so the choice between button and text is fixed for the life of the
   * component.
   */
  protected readonly canOpen = inject(QuestionHost).profile.opensHistory;

  readonly opened = output();

  constructor() {
    // The key is registered in kebab case too, which is how the template's `time-outline` finds
    // it.
    addIcons({ timeOutline });
  }
}
