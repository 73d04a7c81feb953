import { provideHttpClient } from '@angular/common/http';
import { ApplicationConfig, ErrorHandler } from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withRouterConfig } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideTranslateLoader } from '@ngx-translate/core';
import { DOCUMENT_SCREEN } from '@app/providers/devices/document-screen';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { TextsLoader } from '@app/i18n/texts-loader';
import { routes } from './app.routes';
import { GlobalErrorHandler } from './global-error-handler';
import { pageTransition } from './page-transition';
import { provideIonic } from './provide-ionic';

export const appConfig: ApplicationConfig = {
  providers: [
    { provide: ErrorHandler, useClass: GlobalErrorHandler },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    // Adding a page's styles anew at each opening makes the browser match the whole document again.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    provideIonic({
      // Without it, the inputs given to a sheet overwrite its signal inputs.
      useSetInputAPI: true,
      // Alerts show "<br>": text from outside is escaped before it goes into one.
      innerHTMLTemplatesEnabled: true,
      rippleEffect: false,
      // Left to itself, Ionic imports the animation at each page change, which costs a frame.
      navAnimation: pageTransition,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    {
      provide: DOCUMENT_SCREEN,
      useValue: () =>
        import('@app/components/controls/document-viewer/document-viewer').then(
          (m) => m.DocumentViewer,
        ),
    },
    // A page that stays open after the browser's Back keeps its place in the history.
    provideRouter(routes, withRouterConfig({ canceledNavigationResolution: 'computed' })),
    provideHttpClient(),
    provideTexts({ loader: provideTranslateLoader(TextsLoader) }),
  ],
};
