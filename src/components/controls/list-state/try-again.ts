import { ApplicationRef, booleanAttribute, Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onEvent } from '@app/providers/navigation/events.service';
import { quietly } from '@app/providers/portal/portal';

/**
 * Loads again what could not be loaded: `<button appTryAgain class="btn" (retry)="reload()"></button>`. It does so by
 * itself when the user returns, for example with a new login after the portal had ended the session.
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
  /** Only a tap repeats it: for a request that changes data on the portal, or one that the page itself repeats. */
  readonly manual = input(false, { transform: booleanAttribute });
  readonly retry = output();

  constructor() {
    const app = inject(ApplicationRef);
    onEvent('userReturned', () => {
      if (this.manual()) return;
      quietly(() => this.retry.emit());
      // Removes the other buttons that wait for the same data, so that it is asked for once.
      app.tick();
    });
  }
}
