import { createOutline, trashOutline } from 'ionicons/icons';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';

/** The menu of a row whose record can be edited and deleted. */
export function recordActions(
  edit: MenuAction['run'],
  remove: MenuAction['run'],
  removeLabel = 'common.delete',
): MenuAction[] {
  return [
    { label: 'common.edit', icon: createOutline, run: edit },
    { label: removeLabel, icon: trashOutline, danger: true, run: remove },
  ];
}
