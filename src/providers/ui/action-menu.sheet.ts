import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { text } from '@app/common/text';
import { Sheet } from './sheets';

export interface MenuAction {
  /** A text key, or a finished text. */
  label: string;
  /** An icon imported from `ionicons/icons`. */
  icon?: string;
  /** Marks an action that destroys something. */
  danger?: boolean;
  run: () => unknown;
}

/** The sheet of `UiTool.menu`: the first tap chooses. */
@Component({
  selector: 'app-action-menu',
  imports: [IonIcon],
  template: `
    <section class="actions">
      <h2>{{ text(heading()) }}</h2>
      @for (action of actions(); track action) {
        <button class="row" [class.error]="action.danger" (click)="confirm(action)">
          @if (action.icon) {
            <ion-icon [icon]="action.icon" />
          }
          <span>
            <b>{{ text(action.label) }}</b>
          </span>
        </button>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ text('common.cancel') }}</button>
      </div>
    </section>
  `,
})
export class ActionMenuSheet extends Sheet<MenuAction> {
  readonly heading = input.required<string>();
  readonly actions = input.required<readonly MenuAction[]>();

  protected readonly text = text;
}
