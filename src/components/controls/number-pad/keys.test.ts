/*
 * Sends strings through `keyOf` and `typeKey` one character at a time, as a keyboard would.
 */
import { keyOf, NumberPadKey, typeKey } from './keys';

it.each([
  ['007', '007'],
  ['1..', '1..'],
  ['3,5', '3.5'],
  ['5e-', '-5'],
  ['-5-', '5'],
])('types %s as %s', (typed, text) => {
  // The "e" has no key and drops out: '5e-' gives '5', then '-5'.
  const keys = [...typed].map(keyOf).filter((key): key is NumberPadKey => !!key);
  expect(keys.reduce(typeKey, '')).toBe(text);
});

it('takes back one character at a time, and nothing from an empty text', () => {
  expect(typeKey('38', { number: 'delete' })).toBe('3');
  expect(typeKey('', { number: 'delete' })).toBe('');
});
