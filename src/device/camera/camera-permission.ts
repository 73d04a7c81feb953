import type { CameraPermissionState } from '@capacitor/camera';
import { hasPlugIn } from '@app/device/platform';

/**
 * Whether the app may use the phone's camera. Android says "denied" also after a question that was only dismissed, so
 * that alone is no reason not to ask again.
 */
export const cameraPermission = {
  async state(): Promise<CameraPermissionState> {
    if (!hasPlugIn('Camera')) return 'granted';
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.checkPermissions()).camera;
  },

  async request(): Promise<CameraPermissionState> {
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.requestPermissions({ permissions: ['camera'] })).camera;
  },
};
