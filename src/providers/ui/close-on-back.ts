import { take } from 'rxjs';
import type { Pages } from '@app/providers/navigation/pages';

type Overlay = Pick<HTMLIonModalElement, 'dismiss' | 'onDidDismiss'>;

/** Over another page, what a sheet or a question confirms would do nothing, or close that page too. */
export function closeOnBack(overlay: Overlay, pages: Pages): void {
  const leaving = pages.leftByBrowser.pipe(take(1)).subscribe(() => void overlay.dismiss());
  void overlay.onDidDismiss().then(() => leaving.unsubscribe());
}
