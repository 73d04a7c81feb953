import { inject } from '@angular/core';
import { EventsService } from '@app/providers/navigation/events.service';
import { onReturn, whileShown } from '@app/providers/navigation/page-lifecycle';

declare module '@app/providers/navigation/events.service' {
  interface AppEvents {
    /** A sensor was muted or unmuted. */
    sensorChanged: void;
  }
}

/** Runs when the user returns to the page, and after a mute, which does not leave it. */
export function onSensorChange(run: () => unknown): void {
  const events = inject(EventsService);
  onReturn(run);
  whileShown(() => events.subscribe('sensorChanged', run));
}
