/*
 * Checks how chipLines packs task names into lines of limited width, with numbered names so that
 * each chip can be recognized by its leading number.
 */
import { chipLines } from './chip-lines';

const names = (count: number, length: number) =>
  Array.from({ length: count }, (_, index) => ({ name: `${index + 1}`.padEnd(length, '.') }));

/** The lines by the numbers with which the names begin. */
function packed(tasks: { name?: string | null }[], room: number) {
  const { lines, hiddenCount } = chipLines(tasks, room);
  return [lines.map((line) => line.map(({ label }) => parseInt(label)).join(' ')), hiddenCount];
}

// A 20-character name takes 24 with its edges, so two take 48. The marker "+2" adds 6, which fits
// into 54 but not into 52, where the last line then keeps only its last chip.
it.each([
  ['nothing', [], 52, [], 0],
  ['what fits', names(6, 20), 52, ['1 2', '3 4', '5 6'], 0],
  ['the last chip and the others as a number', names(8, 20), 52, ['1 2', '3 4', '6'], 3],
  ['a whole line where the number fits behind it', names(8, 20), 54, ['1 2', '3 4', '5 6'], 2],
  ['no names that are missing', [{ name: '' }, {}, ...names(1, 5)], 52, ['1'], 0],
  ['everything in one line where there is room', names(9, 20), 500, ['1 2 3 4 5 6 7 8 9'], 0],
])('shows %s', (_, tasks, room, lines, hiddenCount) =>
  expect(packed(tasks, room)).toEqual([lines, hiddenCount]),
);

it('leaves room for icons', () => {
  const hasIcon = ({ name }: { name?: string | null }) => !!name?.startsWith('2');
  const labels = (room: number) =>
    chipLines(names(2, 20), room, hasIcon).lines.map((line) => line.length);
  // The icon adds 3, so the two chips need 24 + 27 = 51.
  expect([labels(51), labels(50)]).toEqual([[2], [1, 1]]);
});

it('shortens a name for its chip only', () => {
  const task = { name: 'x'.repeat(60) };
  const { lines } = chipLines([task], 52);
  // The edges leave 48 of the 52 characters: 45 and the ellipsis.
  expect(lines).toMatchObject([[{ task, label: `${'x'.repeat(45)}...` }]]);
  expect(task.name).toHaveLength(60);
});
