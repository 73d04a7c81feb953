/*
 * Checks coveredHeight on a 740 px window, where each case overrides only the heights that differ.
 * The 50 px toolbar case stays under the 80 px threshold.
 */
import { expect, it } from 'vitest';
import { coveredHeight } from './keyboard-inset';

it.each([
  ['the viewport shrinks', { viewportBottom: 440, keyboard: 300 }, 300],
  ['the layout shrinks', { window: 440, viewportBottom: 440, keyboard: 300 }, 0],
  ['nothing shrinks', { keyboard: 300 }, 300],
  ['a toolbar of the browser appears', { viewportBottom: 690 }, 0],
])('knows what the keyboard covers when %s', (_, heights, covered) => {
  expect(
    coveredHeight({ window: 740, viewportBottom: 740, full: 740, keyboard: 0, ...heights }),
  ).toBe(covered);
});
