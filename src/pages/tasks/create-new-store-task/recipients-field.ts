/*
 * Shows the selected recipients as buttons that remove them, and opens a list for choosing several
 * at once. The selection is part of the task record: recipients and their ids are derived from it,
 * and both ways of changing it pass a full list of ids to chooseRecipients. If the record offers
 * nobody to choose from, the parent's search runs before the list opens.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline, close } from 'ionicons/icons';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { MAX_OPTIONS_WITHOUT_SEARCH } from '@app/components/controls/form-field/choice-field';
import { chooseRecipients, recipientsOf, StoreTaskData } from '@app/domain/tasks/store-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The recipients of the task, which goes to all people shown here and to nobody else. */
@Component({
  selector: 'app-recipients-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  template: `
    <span>{{ 'supervisor.createNewStoreTask.AddRecipients' | translate }}</span>
    <!-- A tap anywhere in the field opens the list; who cannot see it has the button. -->
    <div role="presentation" class="entry" (click)="choose()">
      <div class="chosen">
        @for (recipient of recipients(); track recipient.associateId) {
          <button
            type="button"
            [attr.aria-label]="('task.myTask.Remove' | translate) + ' ' + recipient.displayName"
            (click)="remove(recipient.associateId); $event.stopPropagation()"
          >
            {{ recipient.displayName }}
            <ion-icon name="close" />
          </button>
        } @empty {
          <em>{{ 'supervisor.createNewStoreTask.SelectRecipients' | translate }}</em>
        }
      </div>
      <button
        type="button"
        class="icon"
        [attr.aria-label]="'supervisor.createNewStoreTask.AddRecipients' | translate"
      >
        <ion-icon name="chevron-down-outline" />
      </button>
    </div>
  `,
  styles: `
    .chosen {
      display: flex;
      flex: 1;
      flex-wrap: wrap;
      gap: 4px;
      min-width: 0;
      padding: 4px;
    }
    .chosen > em {
      padding-inline: 10px;
    }
    .chosen > button {
      display: flex;
      max-width: 100%;
      gap: 4px;
      align-items: center;
      min-height: 44px;
      padding: 4px 8px 4px 12px;
      border-radius: 8px;
      background: var(--surface);
    }
  `,
})
export class RecipientsField {
  private readonly choices = inject(Choices);

  readonly task = model.required<StoreTaskData>();
  /** Loads the possible recipients again, if that has failed before. */
  readonly find = input.required<() => Promise<StoreTaskData | undefined>>();

  protected readonly recipients = computed(() => recipientsOf(this.task()));
  /**
   * The list of choices works with ids, so these serve as its initial selection and as the basis
   * for removing one person.
   */
  private readonly chosen = computed(() => this.recipients().map(({ associateId }) => associateId));

  constructor() {
    addIcons({ chevronDownOutline, close });
  }

  protected async choose(): Promise<void> {
    // A missing selection and an empty one are treated alike, so a search that found nobody is
    // repeated at the next tap.
    const isFound = !!this.task().associateSelection?.length;
    // The first pair of parentheses reads the input, the second calls the function in it. The
    // reply is used directly because a new record in the parent reaches this component's model
    // only with change detection.
    const task = isFound ? this.task() : await this.find()();
    // Without a record there is nothing to offer, so the list does not open.
    if (!task) return;
    const items = (task.associateSelection ?? []).map(({ associateId, displayName }) => ({
      value: associateId,
      label: displayName,
    }));
    const title = text('supervisor.createNewStoreTask.AddRecipients');
    const search = items.length > MAX_OPTIONS_WITHOUT_SEARCH;
    const chosen = await this.choices.chooseSeveral(items, this.chosen(), { title, search });
    // An empty array is truthy, so deselecting everybody is applied, while a missing result
    // changes nothing. The update starts from the current record, which may have been replaced
    // while the list was open.
    if (chosen) this.task.update((current) => chooseRecipients(current, chosen));
  }

  /**
   * With 3, 5 and 8 selected, removing 5 passes on 3 and 8. The button stops its click from
   * travelling further, since the surrounding field would otherwise open the list as well.
   */
  protected remove(id: number): void {
    const rest = this.chosen().filter((one) => one !== id);
    this.task.update((task) => chooseRecipients(task, rest));
  }
}
