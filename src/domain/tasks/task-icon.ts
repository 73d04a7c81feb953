import { shippedPicture } from '@app/common/shipped-picture';
import type { TaskListItem } from './task-list-item';

const DEFAULT_COLOR = 'bd9721';

/** The icon of the task's type, if the portal has sent one. */
export function taskIcon({ questionTypeIcon, questionTypeIconColor }: TaskListItem) {
  if (!questionTypeIcon) return undefined;
  return {
    src: shippedPicture(`assets/svg/v15/${questionTypeIcon}.svg`),
    color: `#${questionTypeIconColor || DEFAULT_COLOR}`,
  };
}
