import { ifNative } from './plug-ins';

/** Asks the app store for its review dialog; the store decides whether to show it. */
export function askForReview(): Promise<void> {
  return ifNative(async () => {
    const { InAppReview } = await import('@capacitor-community/in-app-review');
    await InAppReview.requestReview();
  });
}
