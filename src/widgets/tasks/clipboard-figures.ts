/*
 * Turns the three clipboard counts into figures for a card, always in the order overdue, ending,
 * open. The caller supplies the opening function, so navigation stays outside.
 */
import { text } from '@app/common/text';
import type { ClipboardCounts } from '@app/domain/tasks/task-lists';
import { taskState, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import type { Figure } from '@app/widgets/shared/figure-rows';

const { OVERDUE, ENDING, OPEN } = TaskStatusIdV20;

/** What is still to be done, each figure leading to the tasks of its status. Both shells have their own words. */
export function clipboardFigures(
  { overdue, ending, open }: ClipboardCounts,
  isNewShell: boolean,
  opening: (status: number) => Figure['open'],
): Figure[] {
  const figure = (status: number, count: number, key: string): Figure => {
    // A status lends its color only when it is urgent and something is counted: with zero overdue
    // tasks the figure stays plain, with two it takes the state's color.
    const state = taskState({ newTaskStatusIdV20: status });
    return {
      figure: count,
      name: text(key, { count }),
      color: count && state?.isUrgent ? state.color : undefined,
      open: opening(status),
    };
  };
  const [endingKey, openKey] = isNewShell
    ? ['sollant.clipboard30.dueSoon', 'sollant.clipboard30.open']
    : ['additionalTranslation.Endingsoon', 'additionalTranslation.OpenTasks'];
  return [
    figure(OVERDUE, overdue, 'additionalTranslation.Overdue'),
    figure(ENDING, ending, endingKey),
    figure(OPEN, open, openKey),
  ];
}
