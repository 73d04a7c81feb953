import { text } from '@app/common/text';
import type { UiTool } from '@app/providers/ui/ui-tool';

/** Asks before an item is deleted from a grind request. */
export function confirmDeletion(uiTool: UiTool, itemName?: string): Promise<boolean> {
  return uiTool.confirm(`${text('ImsTask.Grind.Request.modal.del.msg')} ${itemName ?? ''}?`, {
    title: 'ImsTask.Grind.Request.modal.del.title',
    yes: 'common.delete',
    danger: true,
  });
}
