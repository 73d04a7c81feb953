/*
 * Checks `scaleDown`: for 8000 × 2 the factor is 0.2, and the height of 0.4 is held at 1.
 */
import { scaleDown } from './pictures';

it.each([
  [4000, 3000, 1600, 1200],
  [3000, 4000, 1200, 1600],
  [1600, 1600, 1600, 1600],
  [640, 480, 640, 480],
  [8000, 2, 1600, 1],
])('fits %s × %s into 1600 as %s × %s', (width, height, wide, high) => {
  expect(scaleDown({ width, height }, 1600)).toEqual({ width: wide, height: high });
});
