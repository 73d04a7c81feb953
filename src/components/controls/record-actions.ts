import { createOutline, trashOutline } from 'ionicons/icons';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';

/** The keys that most lists use. */
const LABELS = { edit: 'common.edit', remove: 'supervisor.ta.dailyTimesheet.Del' };

/** The menu of a row whose record can be edited and deleted. */
export function recordActions(
  edit: MenuAction['run'],
  remove: MenuAction['run'],
  ownLabels?: Partial<typeof LABELS>,
): MenuAction[] {
  const labels = { ...LABELS, ...ownLabels };
  return [
    { label: labels.edit, icon: createOutline, run: edit },
    { label: labels.remove, icon: trashOutline, danger: true, run: remove },
  ];
}
