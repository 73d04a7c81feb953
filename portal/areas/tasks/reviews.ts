import type { TaskReceiver } from '@app/domain/tasks/feedback';
import type { TaskReviewData, TaskReviewItem } from '@app/domain/tasks/review';
import { DEPARTMENT_LEAD, type Store } from '../../store';

const REVIEWS = [
  {
    title: 'Cooler door left open',
    dueInHours: 24,
    answers: [
      ['Why did the alarm stay on for an hour?', 'The delivery blocked the door.'],
      ['Which products were thrown away?', 'Two crates of milk.'],
    ],
  },
  {
    title: 'Readings without a probe',
    dueInHours: 8,
    answers: [['Where was the probe?', 'Its battery was empty. We have a spare one now.']],
  },
  {
    title: 'Photos of the shelves',
    dueInHours: 48,
    answers: [['Please add a photo of the top shelf.', '']],
  },
];

/** The reviews of tasks, oldest first. Some are from before the portal's start. */
export function taskReviews({ company }: Store): TaskReviewData[] {
  const receivers = company.people.filter(
    ({ store, position }) => store === 118 && position === DEPARTMENT_LEAD,
  );
  const receiverList = receivers.map(({ id, name }): TaskReceiver => ({
    idString: String(id),
    name,
    checked: true,
  }));
  return REVIEWS.map(({ answers, ...review }) => ({
    ...review,
    receiverList,
    items: answers.map(([name, description], index): TaskReviewItem => ({
      idString: `Item # ${index + 1}`,
      name,
      description,
    })),
  }));
}
