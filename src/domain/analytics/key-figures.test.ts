/*
 * Checks the writing of key figures by their patterns, the choice of a tile's value by period and
 * the choice of its picture.
 */
import { kpiPicture, kpiValue } from './key-figures';
import { formatNumber } from './number-pattern';

// A percent pattern multiplies by 100, a negative sign goes before the dollar, and a rounded zero
// loses its sign. Text that is no number, or a blank pattern, leaves the input as it is.
it.each([
  ['1234.5', '$#,##0.00', '$1,234.50'],
  ['0.125', '0.0%', '12.5%'],
  ['0.5', '#,##0.0%', '50.0%'],
  ['-3', '#,##0', '-3'],
  ['-1234.5', '$#,##0', '-$1,235'],
  ['-0.00', '#,##0.00', '0.00'],
  ['.00', '0', '0'],
  ['', '0.0', '0.0'],
  ['$1,234', '0', '1234'],
  ['1.2.3', '#,##0', '1.2.3'],
  ['12 h', ' ', '12 h'],
])('writes %j as %j wants it', (text, pattern, shown) => {
  expect(formatNumber(text, pattern)).toBe(shown);
});

it('shows the value of the chosen period, and nothing where there is none', () => {
  // There is no `desc2`, so the week to date is empty rather than the "0.0" that the pattern makes
  // of an empty text.
  const tile = { desc: '1', desc3: '3', desc8: '0.0' };
  expect(kpiValue(tile, 'Yesterday')).toBe('1.0');
  expect(kpiValue(tile, 'LastWeek')).toBe('3.0');
  expect(kpiValue(tile, 'WeektoDate')).toBe('');
});

// Names in Spanish match too, and an unknown or absent name falls through to the last picture.
it.each([
  ['Store Sales', 'new-sales'],
  ['Horas Reales', 'new-actul-hours'],
  ['Margin', 'new-splh'],
  [undefined, 'new-splh'],
])('gives %j its picture', (name, picture) => {
  expect(kpiPicture(name)).toContain(`/${picture}.svg`);
});
