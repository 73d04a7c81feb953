import { inject } from '@angular/core';
import { UiTool } from '@app/providers/ui/ui-tool';
import { onDeviceBack, whileShown } from './page-lifecycle';
import { Pages } from './pages';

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
 * Back for a page that holds what the user has entered: it asks before that is lost, whichever Back is used. Call it in
 * a field initializer, and bind the header to the returned function:
 *
 *     protected readonly goBack = askBeforeBack(() => this.isChanged());
 *     <app-common-header customBack (backEvent)="goBack()" />
 */
export function askBeforeBack(
  isUnsent: () => boolean,
  question = 'common.leaveUnsent',
): () => Promise<void> {
  const pages = inject(Pages);
  const uiTool = inject(UiTool);
  let isAsking = false;
  let hasLeft = false;
  const mayLeave = async (): Promise<boolean> => {
    if (!isUnsent()) return true;
    // The browser's Back still works while the question is open, or while the portal takes what was entered.
    if (isAsking || uiTool.hasOpenOverlay()) return false;
    isAsking = true;
    return uiTool.confirm(question, { danger: true }).finally(() => (isAsking = false));
  };
  const goBack = async (): Promise<void> => {
    // A late reply may have closed the page under the question.
    if ((await mayLeave()) && !hasLeft) await pages.back();
  };
  whileShown(() => {
    hasLeft = false;
    return () => (hasLeft = true);
  });
  ownBack(goBack, isUnsent);
  return goBack;
}
