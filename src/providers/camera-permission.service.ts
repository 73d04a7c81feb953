import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { askForCamera, cameraPermission } from '@app/device/camera-permission';
import { platform } from '@app/device/platform';
import { UiTool } from './ui-tool';

/** Makes sure that the app may use the camera before a screen opens it. */
@Injectable({ providedIn: 'root' })
export class CameraPermissionService {
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

  /** Whether the camera may be used; Android's user is asked for it. */
  async ensureCameraPermission(showError = true): Promise<boolean> {
    // iOS and browsers ask when the camera opens.
    if (platform.name !== 'android') return true;
    const isGranted = await this.isGranted().catch(() => false);
    if (!isGranted && showError) this.showPermissionError();
    return isGranted;
  }

  showPermissionError(): void {
    const appName = appState.limitedPackagesMap.get(appState.app_package_name);
    const key = 'task.TaskAttachment.Camera.Permission.Message';
    this.uiTool.showError(this.translate.instant(key, { appName }), false);
  }

  private async isGranted(): Promise<boolean> {
    const state = await cameraPermission();
    if (state === 'granted' || state === 'denied') return state === 'granted';
    return (await askForCamera()) === 'granted' || (await cameraPermission()) === 'granted';
  }
}
