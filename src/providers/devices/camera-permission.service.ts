import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { cameraPermission } from '@app/device/camera/camera-permission';
import { platform } from '@app/device/platform';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Makes sure that the app may use the camera before a screen opens it. */
@Injectable({ providedIn: 'root' })
export class CameraPermissionService {
  private readonly uiTool = inject(UiTool);

  /** Whether the camera may be used; Android's user is asked for it. */
  async ensureCameraPermission(showError = true): Promise<boolean> {
    // iOS and browsers ask when the camera opens.
    if (platform.name !== 'android') return true;
    // Android pauses the app during its question, and answers before it resumes.
    const isGranted = await UiTool.fromOtherApp(this.isPermitted().catch(() => false));
    if (!isGranted && showError) this.showPermissionError();
    return isGranted;
  }

  showPermissionError(): void {
    const appName = appState.limitedPackagesMap.get(appState.app_package_name);
    const key = 'task.TaskAttachment.Camera.Permission.Message';
    this.uiTool.warn(key, { appName });
  }

  private async isPermitted(): Promise<boolean> {
    const isGranted = async () => (await cameraPermission.state()) === 'granted';
    // After a final refusal, Android answers without a question.
    return (
      (await isGranted()) || (await cameraPermission.request()) === 'granted' || (await isGranted())
    );
  }
}
