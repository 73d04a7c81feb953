import { ApplicationRef } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { acceptEmptyReplies } from './device/native-http';
import { AppComponent } from './root/app.component';
import { appConfig } from './root/app.config';
import { hideIconsFromScreenReaders } from './root/decorative-icons';

declare const ngDevMode: unknown;

acceptEmptyReplies();
hideIconsFromScreenReaders();
bootstrapApplication(AppComponent, appConfig)
  .then(playDevices)
  .catch((error: unknown) => console.error(error));

/** Around a played phone a panel plays the devices that it reaches. A production build drops it. */
async function playDevices(app: ApplicationRef): Promise<void> {
  if (ngDevMode && window.kerovaDevice) {
    const { openSimulatorPanel } =
      await import('./pages/developer/simulator-panel/simulator-panel');
    openSimulatorPanel(app);
  }
}
