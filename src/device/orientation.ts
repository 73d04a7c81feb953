import { onPhone } from './plug-ins';

export function lockPortrait(): Promise<void> {
  return onPhone(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation: 'portrait' });
  });
}
