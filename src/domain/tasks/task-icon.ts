import { shippedPicture } from '@app/common/shipped-picture';
import type { TaskListItem } from './task-list-item';

const DEFAULT_COLOR = 'bd9721';

/** The icon of the task's type, if the portal has sent one. */
export function taskIcon({ questionTypeIcon, questionTypeIconColor }: TaskListItem) {
  const src = questionTypeIcon && shippedPicture(`assets/svg/v15/${questionTypeIcon}.svg`);
  return src ? { src, color: `#${questionTypeIconColor || DEFAULT_COLOR}` } : undefined;
}
