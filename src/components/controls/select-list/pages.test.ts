/*
 * Checks which pages have buttons at first and after a tap, as plain functions without a rendered
 * component.
 */
import { firstGroup, groupAround } from './pages';

describe('the pages that have buttons', () => {
  it.each([
    [3, [1, 2, 3]],
    [10, [1, 2, 3, 4]],
  ])('of %i are %j at first', (pages, group) => {
    expect(firstGroup(pages)).toEqual(group);
  });

  // A tap on 9 in 6 to 9 moves the group by one only, as page 10 is the last. Inner buttons move
  // nothing.
  it.each([
    [4, [1, 2, 3, 4], 10, [3, 4, 5, 6]],
    [3, [3, 4, 5, 6], 10, [1, 2, 3, 4]],
    [2, [2, 3, 4, 5], 10, [1, 2, 3, 4]],
    [4, [3, 4, 5, 6], 10, [3, 4, 5, 6]],
    [9, [6, 7, 8, 9], 10, [7, 8, 9, 10]],
    [10, [7, 8, 9, 10], 10, [7, 8, 9, 10]],
    [1, [1, 2, 3, 4], 10, [1, 2, 3, 4]],
    [3, [1, 2, 3], 3, [1, 2, 3]],
  ])('after a tap on %i of %j are, of %i pages, %j', (page, group, pages, next) => {
    expect(groupAround(page, group, pages)).toEqual(next);
  });
});
