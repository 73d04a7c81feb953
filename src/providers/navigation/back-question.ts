import { inject } from '@angular/core';
import { UiTool } from '@app/providers/ui/ui-tool';
import { onDeviceBack } from './page-lifecycle';
import { Pages } from './pages';

/**
 * Back for a page that holds what the user has entered: it asks before that is lost, and so does the device's Back key.
 * Call it in a field initializer, and bind the header to the returned function:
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
  const goBack = async (): Promise<void> => {
    if (!isUnsent() || (await uiTool.confirm(question, { danger: true }))) await pages.back();
  };
  // The key also works while the form is being sent. The question would outlive the page, and its Yes close the next.
  const onKey = () => (uiTool.hasOpenOverlay() ? undefined : goBack());
  onDeviceBack(onKey);
  return goBack;
}
