/*
 * Tries the overlap on a screen of 2400 device pixels at ratio 3, which is 800 CSS pixels: a web
 * view of 752 has already given up 48, so nothing is left to cover.
 */
import { androidNavOverlap } from './safe-areas';

const viewport = (innerHeight: number, screenHeight = 2400) => ({
  screenHeight,
  innerHeight,
  pixelRatio: 3,
});

it.each([
  ['the system took its share', 48, 24, true, viewport(752), 0],
  ['the web view reaches the bottom', 48, 24, true, viewport(800), 48],
  ['the status bar took a share too', 48, 24, false, viewport(728), 0],
  ['nothing is known of the screen', 48, 24, true, viewport(0), 48],
  ['there is no inset', 0, 24, true, viewport(800), 0],
])('when %s, the navigation bar covers what is left', (_, bottom, top, isOverlaid, view, overlap) =>
  expect(androidNavOverlap(bottom, top, isOverlaid, view)).toBe(overlap),
);
