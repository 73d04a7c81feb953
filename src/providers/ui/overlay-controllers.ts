import { Injector } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ToastController } from '@ionic/angular/toast-controller';

/** Only `UiTool` loads this file, beside the first screen: together they are a tenth of the first download. */
export function overlayControllers(injector: Injector) {
  return {
    alerts: injector.get(AlertController),
    loadings: injector.get(LoadingController),
    toasts: injector.get(ToastController),
  };
}
