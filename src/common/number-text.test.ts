/*
 * Checks which texts count as a number, and what `keepTyped` leaves in a real input element,
 * including where the cursor ends up.
 */
import { expect, it } from 'vitest';
import { weightInput } from '@app/domain/production/case-labels/case-fields';
import { isNumberText, keepTyped } from './number-text';

it.each([
  ['2.5', true],
  [' -20 ', true],
  ['1.', true],
  ['.5', true],
  ['12-5', false],
  ['7kg', false],
  ['1.2.3', false],
  ['-', false],
  ['', false],
])('%j is a number: %s', (text, isNumber) => expect(isNumberText(text)).toBe(isNumber));

// In "1-|2.50" the minus adds nothing to what is kept, so it alone is dropped and the rest
// survives. In "2.9|34" the 9 is fine, so the surplus is cut from the end and the cursor stays at
// 3.
it.each([
  ['2,', '5', '2.', '5'],
  ['', '.5', '0', '.5'],
  ['2', '02.4', '2', '02.4'],
  ['', '02.4', '', '02.4'],
  ['2.9', '34', '2.9', '3'],
  ['1-', '2.50', '1', '2.50'],
  [' ', '12.5', '', '12.5'],
  [' 12.5', '', '12.5', ''],
])('"%s|%s" becomes "%s|%s", with the cursor at the line', (before, after, ...kept) => {
  const field = document.createElement('input');
  field.value = before + after;
  field.setSelectionRange(before.length, before.length);
  keepTyped(field, weightInput);
  const cursor = Number(field.selectionStart);
  expect([field.value.slice(0, cursor), field.value.slice(cursor)]).toEqual(kept);
});
