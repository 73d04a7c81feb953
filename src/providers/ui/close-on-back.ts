import { exhaustMap, type Observable } from 'rxjs';

type Overlay = Pick<HTMLIonModalElement, 'dismiss' | 'onDidDismiss'>;

/** Closes an overlay with its page: over another page, confirming it would do nothing, or close that page too. */
export function closeOnBack(overlay: Overlay, back: Observable<unknown>): void {
  // A sheet with unsent input asks first, and can stay.
  const leaving = back.pipe(exhaustMap(() => overlay.dismiss())).subscribe();
  void overlay.onDidDismiss().then(() => leaving.unsubscribe());
}
