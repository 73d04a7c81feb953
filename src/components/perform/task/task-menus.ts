/*
 * Draws up to two icon buttons and leaves all decisions to others. TaskScreen says whether there
 * are documents or actions to offer, and a click goes to TaskActions, which presents them. With
 * neither, the element stays empty.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { documentTextOutline, ellipsisVertical } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { TaskActions } from '@app/providers/perform/task-actions';
import { TaskScreen } from './task-screen';

/** The buttons for a task's documents and for its further actions, each only if there are any. */
@Component({
  selector: 'app-task-menus',
  imports: [Glyph, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (screen.hasDocuments()) {
      <button
        class="icon"
        aria-haspopup="dialog"
        [attr.aria-label]="'task.taskQuestionList.Documentation' | translate"
        (click)="actions.presentDocActionSheet()"
      >
        <span [appGlyph]="icons.documentTextOutline"></span>
      </button>
    }
    @if (screen.hasActions()) {
      <button
        class="icon"
        aria-haspopup="dialog"
        [attr.aria-label]="'task.taskQuestionList.Action' | translate"
        (click)="actions.presentActions()"
      >
        <span [appGlyph]="icons.ellipsisVertical"></span>
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
    }
    .icon {
      width: 44px;
    }
  `,
})
export class TaskMenus {
  protected readonly actions = inject(TaskActions);
  protected readonly screen = inject(TaskScreen);
  /**
   * These icons are bound to appGlyph as values, so they need no addIcons, in contrast to an
   * ion-icon that is looked up by name. The template reaches them only through this field.
   */
  protected readonly icons = { documentTextOutline, ellipsisVertical };
}
