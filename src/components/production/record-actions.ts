import { createOutline, trashOutline } from 'ionicons/icons';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';

/** What a tap on a row of a summary offers. */
export function recordActions(edit: MenuAction['run'], remove: MenuAction['run']): MenuAction[] {
  return [
    { label: 'ImsTask.Button.Edit', icon: createOutline, run: edit },
    { label: 'ImsTask.Button.Delete', icon: trashOutline, danger: true, run: remove },
  ];
}
