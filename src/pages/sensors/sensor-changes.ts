import { DestroyRef, inject } from '@angular/core';
import { EventsService } from '@app/providers/navigation/events.service';

declare module '@app/providers/navigation/events.service' {
  interface AppEvents {
    /** A sensor was saved, muted or unmuted. */
    sensorChanged: void;
  }
}

/** Also runs while the page is covered: a change on the detail page concerns the list below it. */
export function onSensorChange(run: () => unknown): void {
  const changes = inject(EventsService).subscribe('sensorChanged', run);
  inject(DestroyRef).onDestroy(() => changes.unsubscribe());
}
