import type { CameraPermissionState } from '@capacitor/camera';
import { hasPlugIn } from './platform';

/** Whether the app may use the camera: "denied" is for good, after the other refusals the user can be asked again. */
export async function cameraPermission(): Promise<CameraPermissionState> {
  if (!hasPlugIn('Camera')) return 'granted';
  const { Camera } = await import('@capacitor/camera');
  return (await Camera.checkPermissions()).camera;
}

export async function askForCamera(): Promise<CameraPermissionState> {
  const { Camera } = await import('@capacitor/camera');
  return (await Camera.requestPermissions({ permissions: ['camera'] })).camera;
}
