import { type Observable, take } from 'rxjs';

type Overlay = Pick<HTMLIonModalElement, 'dismiss' | 'onDidDismiss'>;

/** Closes an overlay with its page: over another page, confirming it would do nothing, or close that page too. */
export function closeOnBack(overlay: Overlay, back: Observable<unknown>): void {
  const leaving = back.pipe(take(1)).subscribe(() => void overlay.dismiss());
  void overlay.onDidDismiss().then(() => leaving.unsubscribe());
}
