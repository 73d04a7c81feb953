import { makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize, type IonicConfig } from '@ionic/core/components';

/**
 * What `provideIonicAngular` does, without the controllers of modals and popovers: they would add 19 KB to the first
 * download. `Modals` and the bell bring their own.
 */
export function provideIonic(config: IonicConfig & { useSetInputAPI: boolean }) {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideAppInitializer(() => {
      // Ionic's styles tell custom elements from its lazy build by this class.
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
}
