import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { StartupRoutingService } from '@app/providers/session/startup-routing.service';
import { loadHomeCode } from './preload';

/** Shows nothing until the cold start has chosen the first screen. */
@Component({
  selector: 'app-startup',
  imports: [IonContent],
  template: `
    <ion-content class="startup-hidden" />
  `,
})
export class StartupPage {
  constructor() {
    const started = inject(StartupRoutingService).runColdStart();
    // Most starts lead to the login page, so it is loaded meanwhile.
    void import('@app/pages/session/login/login.page');
    void started.then(loadHomeCode);
  }
}
