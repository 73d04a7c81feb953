import { ApplicationRef, booleanAttribute, Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onEvent } from '@app/providers/navigation/events.service';

/**
 * Loads again what could not be loaded: `<button appTryAgain class="btn" (retry)="reload()"></button>`. It does so by
 * itself once the user has logged in again after the portal had ended the session.
 */
@Component({
  selector: 'button[appTryAgain]',
  imports: [TranslatePipe],
  host: { type: 'button', '(click)': 'retry.emit()' },
  template: `
    {{ 'task.temperatureSetting.tryagin' | translate }}
  `,
})
export class TryAgain {
  /** For a request that changes data on the portal: only a tap repeats it. */
  readonly manual = input(false, { transform: booleanAttribute });
  readonly retry = output();

  constructor() {
    const app = inject(ApplicationRef);
    onEvent('sessionRenewed', () => {
      if (this.manual()) return;
      this.retry.emit();
      // Removes the other buttons that wait for the same data, so that it is asked for once.
      app.tick();
    });
  }
}
