import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * A task may have been done while the clipboard was covered. Without a network its list stays as it is. Call it in a
 * field initialiser; `skipNext` is for a page that changes no task, such as the filter.
 */
export function reloadOnReturn(reload: () => unknown): { skipNext(): void } {
  let isSkipped = false;
  onReturn(() => {
    if (!isSkipped && UiTool.connected) reload();
    isSkipped = false;
  });
  return { skipNext: () => void (isSkipped = true) };
}
