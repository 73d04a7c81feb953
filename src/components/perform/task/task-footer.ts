import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  output,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline } from 'ionicons/icons';
import { PageFooter } from '@app/components/controls/page-bars';
import { Answering } from '@app/components/perform/answering/answering';
import { InputToolbar } from '@app/components/perform/answering/input-toolbar';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { TaskActions } from '@app/providers/perform/task-actions';
import { TaskSaver } from '@app/providers/perform/task-saver';
import { TaskMenus } from './task-menus';
import { TaskScreen } from './task-screen';

/** The buttons that save and complete a task. While an answer is typed, Cancel and Done take their place. */
@Component({
  selector: 'app-task-footer',
  imports: [InputToolbar, PageFooter, IonIcon, TaskMenus, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './task-footer.html',
  styles: `
    :host {
      display: contents;
    }
    ion-footer {
      box-shadow: none;
    }
    app-task-menus {
      margin-inline-start: -12px;
    }
  `,
})
export class TaskFooter {
  protected readonly actions = inject(TaskActions);
  protected readonly answering = inject(Answering);
  protected readonly saver = inject(TaskSaver);
  protected readonly screen = inject(TaskScreen);

  /** For a layout whose header has no room for documents and actions. */
  readonly menus = input(false, { transform: booleanAttribute });
  readonly scan = output();

  constructor() {
    addIcons({ barcodeOutline });
  }
}
