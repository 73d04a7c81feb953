/*
 * Starts an Ionic app with two routes in one router outlet: the empty path shows the page with the
 * button, and `other` shows the page it leads to. Both are loaded lazily, through their own
 * dynamic imports.
 */
import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';

/** The smallest app with the same libraries, to compare the app with. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
})
class AppComponent {}

// With this strategy the outlet keeps the first page in its stack, so going back reveals it
// instead of building it again.
bootstrapApplication(AppComponent, {
  providers: [
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideIonicAngular(),
    provideRouter([
      { path: '', loadComponent: () => import('./bare.page').then((file) => file.BarePage) },
      { path: 'other', loadComponent: () => import('./other.page').then((file) => file.OtherPage) },
    ]),
  ],
}).catch((error: unknown) => console.error(error));
