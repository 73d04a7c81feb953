import { expect, it } from 'vitest';
import { isNumberText, replaceDecimalComma } from './number-text';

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

it('writes a comma as a point and leaves the cursor behind it', () => {
  const field = document.createElement('input');
  field.value = '2,5';
  field.setSelectionRange(2, 2);
  replaceDecimalComma(field);
  expect([field.value, field.selectionStart]).toEqual(['2.5', 2]);
});
