import { DestroyRef, ElementRef, inject } from '@angular/core';
import { onDeviceBack } from './page-lifecycle';
import { Pages } from './pages';
import { holdsUnsaved } from './unsaved';

/**
 * For a page with its own way back: the device's Back key and the browser's Back take it too. Call it where the page is
 * constructed. While `isNeeded` is false, the browser's Back just closes the page.
 */
export function handleBack(goBack: () => Promise<void> | void, isNeeded = () => true): void {
  const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  onDeviceBack(goBack);
  inject(DestroyRef).onDestroy(inject(Pages).onBrowserBack({ host, goBack, isNeeded }));
}

/**
 * `holdsUnsaved` for a page with a Cancel button, which takes the returned function. The header's Back needs none:
 *
 *     protected readonly goBack = askBeforeBack(() => this.isChanged());
 *     <button class="btn" (click)="goBack()">
 */
export function askBeforeBack(isUnsent: () => boolean): () => Promise<void> {
  const pages = inject(Pages);
  holdsUnsaved(isUnsent);
  return () => pages.leave();
}
