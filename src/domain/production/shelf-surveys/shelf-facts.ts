/*
 * Pairs each fact of a surveyed shelf location with its label key and its display text. The keys
 * of the label table form the fact type, and each also has to be a field of the item, because the
 * formatter reads the item by that key.
 */
import { formatPackDate } from '../case-labels/pack-date';
import { NO_CAPACITY, type ShelfLocationItem } from './shelf-item';

export const SHELF_LABELS = {
  aisle: 'ImsTask.Survey.Shelf.Location.Label.Aisle',
  side: 'ImsTask.Survey.Shelf.Location.Label.Side',
  shelf: 'ImsTask.Survey.Shelf.Location.Label.Shelf',
  position: 'ImsTask.Survey.Shelf.Location.Label.Position',
  section: 'ImsTask.Survey.Shelf.Location.Label.Section',
  restockingLimit: 'ImsTask.Survey.Shelf.Location.Label.RLimit',
  facings: 'ImsTask.Survey.Shelf.Location.Label.Facings',
  depth: 'ImsTask.Survey.Shelf.Location.Label.Depth',
  height: 'ImsTask.Survey.Shelf.Location.Label.Height',
  shelfCapacity: 'ImsTask.Survey.Shelf.Location.Label.SCapacity',
  startDate: 'ImsTask.Survey.Shelf.Location.Label.SDate',
  endDate: 'ImsTask.Survey.Shelf.Location.Label.EDate',
} as const;
export type ShelfFact = keyof typeof SHELF_LABELS;

/** A dash for what is missing, empty or zero. */
export function shelfText(item: ShelfLocationItem, fact: ShelfFact): string {
  const value = item[fact];
  // The text "0" is truthy and -1 is a number that withShelfValue stores when it gets no finite
  // product, so neither is caught by the first test.
  if (!value || value === '0' || value === NO_CAPACITY) return '-';
  return fact === 'startDate' || fact === 'endDate' ? formatPackDate(value) : String(value);
}
