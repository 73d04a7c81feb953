import { provideHttpClient } from '@angular/common/http';
import { ApplicationConfig, ErrorHandler } from '@angular/core';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTranslateLoader } from '@ngx-translate/core';
import { DOCUMENT_SCREEN } from '@app/providers/devices/document-screen';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { TextsLoader } from '@app/i18n/texts-loader';
import { routes } from './app.routes';
import { GlobalErrorHandler } from './global-error-handler';

export const appConfig: ApplicationConfig = {
  providers: [
    { provide: ErrorHandler, useClass: GlobalErrorHandler },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideIonicAngular({
      // Without it, the inputs given to a sheet overwrite its signal inputs.
      useSetInputAPI: true,
      // Alerts show "<br>": text from outside is escaped before it goes into one.
      innerHTMLTemplatesEnabled: true,
      rippleEffect: false,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    {
      provide: DOCUMENT_SCREEN,
      useValue: () =>
        import('@app/components/controls/document-viewer/document-viewer').then(
          (m) => m.DocumentViewer,
        ),
    },
    provideRouter(routes),
    provideHttpClient(),
    provideTexts({ loader: provideTranslateLoader(TextsLoader) }),
  ],
};
