/*
 * Checks which calendar a request type gets from its id and name.
 */
import { calendarKind } from './calendar-kind';

// Availability is tested first, so its name outranks id 1.
it.each([
  [1, 'Time Off', 'timeOff'],
  [13, 'Time Off', 'paid'],
  [1, 'Availability', 'availability'],
  [99, 'Unpaid time off', 'timeOff'],
  [18, 'Personal Day', 'none'],
])('type %i, "%s", has the calendar "%s"', (id, name, expected) => {
  expect(calendarKind({ id, name })).toBe(expected);
});
