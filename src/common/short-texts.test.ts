/*
 * Covers the small helpers that shorten, label, group, search and translate texts for display.
 * Some cases install their own lookup for `text`, which is module-wide, so it is removed after
 * each case.
 */
import { getSelectLabels } from './choice-labels';
import { letterGroups } from './letter-groups';
import { plainText, subBody } from './plain-text';
import { searchTest } from './search';
import { setTextLookup, text } from './text';

afterEach(() => setTextLookup(undefined));

it('cuts a text only where that makes it shorter', () => {
  const texts = ['<b>12345678</b>', '123456789', null];
  // Without its tags the first text has 8 characters, as many as five plus "...", so it stays
  // whole; nine characters are cut.
  expect(texts.map((text) => subBody(text, 5))).toEqual(['12345678', '12345...', '']);
});

it.each([
  [null, ''],
  ['2', 'Announcements'],
  [[3, 1], 'Store Alerts,Policies'],
  [[1, 2, 3], 'Store Alerts,Announcemen...(3selected)'],
])('labels the choice %j', (current, label) => {
  // Ignores the key and shows only the count, so the last row proves that the number of chosen
  // items is passed.
  setTextLookup((_key, parameters) => `(${parameters?.['count']}selected)`);
  const labels = ['Store Alerts', 'Announcements', 'Policies'];
  const items = labels.map((label, index) => ({ value: index + 1, label }));
  expect(getSelectLabels(items, current)).toBe(label);
});

it('has a group for a name, whatever its first character', () => {
  // The accent does not split group A, items keep their given order, and "#" comes last.
  expect(letterGroups(['_bot', 'zed', 'Álvarez', '24h', 'Abel'], String)).toEqual([
    { letter: 'A', items: ['Álvarez', 'Abel'] },
    { letter: 'Z', items: ['zed'] },
    { letter: '#', items: ['_bot', '24h'] },
  ]);
});

// 'jose ' matches because the typed text is trimmed after folding.
it.each([
  ['munoz', true],
  ['MUÑOZ, J', true],
  ['jose ', true],
  ['', true],
  ['ana', false],
])('finds "Muñoz, José" by "%s": %s', (typed, isFound) => {
  expect(searchTest(typed)(null, 'Muñoz, José')).toBe(isFound);
  expect(searchTest(typed)(null, 'Munoz, Jose')).toBe(isFound);
});

it('keeps the lines of a text with markup apart', () => {
  expect(plainText('<p>Wipe &amp; <b>dry</b></p> <p>Front<br/>Back</p>')).toBe(
    'Wipe & dry\nFront\nBack',
  );
});

it('shows a label that came as a number, and nothing for one that is no text', () => {
  setTextLookup((key) => key.split('.')[0]);
  // The lookup calls `split`, so 7 must reach it as text; null and {} become empty before it and
  // skip it.
  expect([7, null, {}].map((label) => text(label as never))).toEqual(['7', '', '']);
});
