/*
 * Supplies the first step's template with the shared state of `YieldTests` and passes the user's
 * requests up as outputs. It loads, reopens and deletes nothing itself, so the parent can put that
 * work in its queue.
 */
import { Component, computed, inject, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline, trashOutline } from 'ionicons/icons';
import { formatDate, formatDateTime } from '@app/common/dates/display';
import { ToggleController } from '@app/common/toggle-controller';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { TaskParameters } from '@app/components/production/task-parameters';
import type { YieldRecord } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { YieldTests } from './yield-tests';

/** The first step: department, species and subprimal of a test, and the store's unfinished tests. */
@Component({
  selector: 'app-yield-start',
  imports: [ChoiceField, IonIcon, ListState, TaskParameters, ToggleHead, TranslatePipe],
  templateUrl: './yield-start.html',
  styles: `
    :host > * + * {
      margin-top: 12px;
    }
    .row > button.row {
      flex: 1;
      min-height: 44px;
      padding: 0;
      border: 0;
    }
  `,
})
export class YieldStart {
  protected readonly tests = inject(YieldTests);

  readonly storeChanged = output();
  readonly retry = output();
  readonly reopen = output<YieldRecord>();
  readonly delete = output<YieldRecord>();

  /**
   * The same object that `YieldTests` reads, so a choice made here is the one it checks and sends
   * with a save.
   */
  protected readonly choices = this.tests.choices;
  /**
   * Gives the first failed load, that of the tests before that of the choices, in the order in
   * which `YieldTests.retry` goes about it; undefined if neither failed.
   */
  protected readonly failed = computed(() =>
    [this.tests.load, this.choices.load].find((load) => load.state() === 'failed'),
  );
  protected readonly pending = new ToggleController(undefined, true);
  protected readonly formatDateTime = formatDateTime;
  /**
   * Formatted once, when the component is created.
   */
  protected readonly today = formatDate(new Date());

  constructor() {
    // Registers the icons so that `ion-icon` finds them by name.
    addIcons({ barcodeOutline, trashOutline });
  }
}
