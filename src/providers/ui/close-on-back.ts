import { NavigationStart, type Router } from '@angular/router';
import { filter, take } from 'rxjs';

type Overlay = Pick<HTMLIonModalElement, 'dismiss' | 'onDidDismiss'>;

/** The browser's Back leaves the page that a sheet or a question belongs to. */
export function closeOnBack(overlay: Overlay, router: Router): void {
  const isBack = (event: unknown) =>
    event instanceof NavigationStart && event.navigationTrigger === 'popstate';
  const leaving = router.events
    .pipe(filter(isBack), take(1))
    .subscribe(() => void overlay.dismiss());
  void overlay.onDidDismiss().then(() => leaving.unsubscribe());
}
