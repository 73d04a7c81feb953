/*
 * Checks how a status is read from text, regardless of case and outer spaces, and when a code
 * takes precedence over that text.
 */
import { itemStatusIdV20, itemStatusLabel, statusCodeFromText } from './task-status';

it.each([
  [' Completed ', 1],
  ['Work In Progress', 3],
  ['pending', 3],
  ['Ending soon', 5],
  ['Not Started', 0],
  ['abandoned by store', 6],
  ['done', null],
  ['', null],
])('reads %j as the status %j', (text, code) => expect(statusCodeFromText(text)).toBe(code));

it('trusts a code over a text, and shows the text of a code that it does not know', () => {
  // '0' is a valid code, while an empty one counts as missing and lets the text decide.
  expect(itemStatusIdV20({ newTaskStatusIdV20: '0', statusLabel: 'Overdue' })).toBe(0);
  expect(itemStatusIdV20({ newTaskStatusIdV20: '', statusLabel: 'Overdue' })).toBe(2);
  expect(itemStatusLabel({ newTaskStatusIdV20: 9, statusLabel: 'Paused' })).toBe('Paused');
});
