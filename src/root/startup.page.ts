import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { StartupRoutingService } from '@app/providers/session/startup-routing.service';
import { loadHomeCode } from './code-ahead';

/** Nothing to see: it stands at the bottom until the cold start has chosen the first real screen. */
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
    // Most starts end on the login: its page is fetched while the device still answers.
    void import('@app/pages/session/login/login.page');
    void started.then(loadHomeCode);
  }
}
