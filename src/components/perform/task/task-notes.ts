/*
 * Shows up to three notes above a task: its audit item, the comment on its node and a message.
 * Each is read from the task signal of OpenTask and left out when it is empty. Two or more audit
 * items give a button that opens the choice through TaskChain, while a single one gives just a
 * heading, and only if it has a name.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline, chevronDown, informationCircleOutline } from 'ionicons/icons';
import { plainText } from '@app/common/plain-text';
import { isSameValue } from '@app/common/records';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenTask } from '@app/providers/perform/open-task';
import { TaskChain } from '@app/providers/perform/task-chain';

/** The notes above a task: which item of an audit it is, and what somebody has written about it. */
@Component({
  selector: 'app-task-notes',
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let auditItems = task().auditItems?.length ?? 0;
    @if (auditItems > 1) {
      <div class="field">
        <button (click)="chain.openAuditItems()">
          {{ auditName() || ('task.taskQuestionList.Chooseitem' | translate) }}
          <ion-icon name="chevron-down" />
        </button>
      </div>
    } @else if (auditItems && auditName()) {
      <h2>{{ auditName() }}</h2>
    }
    @if (task().nodeComment; as comment) {
      <p class="banner alarm">
        <ion-icon name="alert-circle-outline" />
        <span>{{ 'task.taskQuestionList.Misassign' | translate }} {{ comment }}</span>
      </p>
    }
    @if (postMessage(); as message) {
      <p class="banner">
        <ion-icon name="information-circle-outline" />
        <span>{{ message }}</span>
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
      grid-template-columns: minmax(0, 1fr);
    }
    p {
      margin: 0;
    }
  `,
})
export class TaskNotes {
  protected readonly chain = inject(TaskChain);
  protected readonly task = inject(OpenTask).task;
  /**
   * Turned into plain text first, so the banner is left out when nothing remains of the message.
   */
  protected readonly postMessage = computed(() => plainText(this.task().postMessage));
  protected readonly auditName = computed(() => {
    const { auditAssociateName, auditItems, nodeDetailId } = this.task();
    // The name on the task itself wins. Only without it is the item looked up whose id matches
    // nodeDetailId, and if none matches the name is undefined: the button then asks to choose an
    // item, and the heading is left out.
    return auditAssociateName || auditItems?.find(({ id }) => isSameValue(id, nodeDetailId))?.name;
  });

  constructor() {
    addIcons({ alertCircleOutline, chevronDown, informationCircleOutline });
  }
}
