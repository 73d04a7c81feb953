import { inject } from '@angular/core';
import { onDeviceBack, whileShown } from './page-lifecycle';
import { Pages } from './pages';
import { holdsUnsaved } from './unsaved';

/**
 * For a page with its own way back: the device's Back key and the browser's Back take it too. Call it where the page is
 * constructed. While `isNeeded` is false, the browser's Back just closes the page.
 */
export function ownBack(goBack: () => Promise<void> | void, isNeeded = () => true): void {
  const pages = inject(Pages);
  onDeviceBack(goBack);
  whileShown(() => pages.onBrowserBack({ goBack, isNeeded }));
}

/**
 * Back for a page that holds what the user has entered: it asks before that is lost. Call it in a field initializer,
 * and bind the header to the returned function:
 *
 *     protected readonly goBack = askBeforeBack(() => this.isChanged());
 *     <app-common-header customBack (backEvent)="goBack()" />
 */
export function askBeforeBack(isUnsent: () => boolean, question?: string): () => Promise<void> {
  const pages = inject(Pages);
  holdsUnsaved(isUnsent, question);
  return () => pages.leave();
}
