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
    // Keeps the styles of closed pages: adding them again makes the browser restyle the whole document.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    provideIonic({
      // Without it, the inputs given to a sheet overwrite its signal inputs.
      useSetInputAPI: true,
      // Alerts may contain "<br>", so text from outside must be escaped before it goes into one.
      innerHTMLTemplatesEnabled: true,
      rippleEffect: false,
      // By default, Ionic imports the animation at each page change, which costs a frame.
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
    // Keeps the browser's history right when a page refuses to close on Back.
    provideRouter(routes, withRouterConfig({ canceledNavigationResolution: 'computed' })),
    provideHttpClient(),
    provideTexts({ loader: provideTranslateLoader(TextsLoader) }),
  ],
};
