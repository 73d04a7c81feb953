import { onPhone } from './plug-ins';

/** Has the app store ask for a review; the store decides whether it does. */
export function askForReview(): Promise<void> {
  return onPhone(async () => {
    const { InAppReview } = await import('@capacitor-community/in-app-review');
    await InAppReview.requestReview();
  });
}
