import type { Store } from '../../store';
import { type Hours, timeOf } from './shifts';

export const GONE = 'This shift is no longer open.';

export interface OpenShift extends Hours {
  id: number;
  /** One of the department's labor tasks. */
  task?: number;
  /** Whether people of the other stores in the district can bid too, or only they. */
  reach?: 'district' | 'others';
  premium?: boolean;
  /** What a bidder must accept first. */
  condition?: string;
  /** It was assigned or withdrawn. Those who have bid can still open it. */
  isClosed?: boolean;
}

/** The shifts that were posted for bids. */
export function openShifts(store: Store): OpenShift[] {
  const late = { start: 12, meal: 16, end: 20.5 };
  const posts = [
    { day: 1, department: 6, start: 17.75, end: 22 },
    { day: 3, department: 2, ...late },
    {
      day: 3,
      department: 5,
      start: 4,
      end: 10,
      premium: true,
      condition: 'The bakery starts before the store opens.\\n\\nUse the side entrance.',
    },
    { day: 5, department: 6, ...late },
    { day: 11, department: 1, start: 0, end: 6 },
  ];
  return posts.map(({ day, ...post }, index) => ({
    ...post,
    id: 3001 + index,
    store: 118,
    date: store.day(day),
  }));
}

export function postShift(store: Store, hours: Hours): OpenShift {
  const posts = store.records(openShifts);
  const { date, start, end, meal, store: place, department } = hours;
  const id = Math.max(...posts.map((post) => post.id)) + 1;
  const post = { id, date, start, end, meal, store: place, department };
  posts.push(post);
  return post;
}

export function bidDeadline(shift: Hours): Date {
  return timeOf(shift, shift.start - 2);
}
