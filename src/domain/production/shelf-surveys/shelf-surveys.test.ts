/*
 * Checks the path of a surveyed item from a lookup reply through edits, pausing and resuming to
 * the texts of the paused list. The helpers build an item with a fixed lookup and send its pause
 * envelope through JSON, as the server returns it. Expected days come from the current date where
 * an item falls back to today, and from fixed local times elsewhere.
 */
import { appState } from '@app/common/app-state';
import { getCurrentDateFormatString } from '@app/common/dates/display';
import { pausedItems, pauseEnvelope } from './envelopes';
import { pauseFacts, startedOn, withoutBrackets } from './paused-rows';
import {
  type ImsShelfLocation,
  isReadOnly,
  type ShelfLocationItem,
  surveyedItem,
  surveyTime,
  withShelfValue,
} from './shelf-item';

const INFO = { itemId: 1, itemName: 'Milk', upc: '1', unitOfSize: 'Ea', extra: { weight: 2 } };
const item = (shelfLocation?: ImsShelfLocation) =>
  surveyedItem({ ...INFO, shelfLocation }, { upc: '001', timestamp: 5 });
const entry = (extra: object) => ({ extra: { value: JSON.stringify(extra) } });
const pausedAndResumed = (paused: ShelfLocationItem) =>
  pausedItems([entry(pauseEnvelope(118, paused).recordList[0].extra)])[0];

describe('shelf survey', () => {
  it('begins with the location that the server knows, or with today', () => {
    const today = getCurrentDateFormatString('MM/dd/yyyy');
    expect(item()).toMatchObject({ upc: '001', startDate: today, endDate: today });
    // A zero from the server becomes an empty text, whereas an unreadable day stays empty instead
    // of turning into today. The end date is read although it has no time.
    const known = item({
      shelfLocationId: 9,
      aisle: 4,
      facings: 0,
      effStartDate: 'soon',
      effEndDate: '3/7/2027',
    });
    expect(known).toMatchObject({
      locationId: 9,
      aisle: 4,
      facings: '',
      startDate: '',
      endDate: '03/07/2027',
      sourceEndDate: '2027-03-07',
    });
    // The field text falls back to the current moment, so only its day can be compared.
    expect(known.sourceStartDate).toContain(getCurrentDateFormatString('yyyy-MM-dd'));
  });

  it('is read-only only where there is a location', () => {
    const locked = { ...INFO, isEditShelfLocation: false };
    // An empty location object still counts as a location.
    expect([locked, { ...locked, shelfLocation: {} }].map(isReadOnly)).toEqual([false, true]);
  });

  // Missing factors are skipped: depth 4 and facings "3" give 12. A typed "0" counts as filled in
  // and gives 0, while "x" gives no finite product and so -1. The aisle is no factor, so the
  // server's 30 stays.
  it.each([
    [{ depth: 4 }, 'facings', '3', 12],
    [{}, 'height', '5', 5],
    [{ depth: 4 }, 'height', '0', 0],
    [{}, 'depth', '', -1],
    [{ depth: 4 }, 'height', 'x', -1],
    [{ depth: 4, shelfCapacity: 30 }, 'aisle', '3', 30],
  ] as const)('%o with %s "%s" has the capacity %d', (location, field, value, capacity) => {
    expect(withShelfValue(item(location), field, value).shelfCapacity).toBe(capacity);
  });

  it('does not grow with every pause, also where an entry holds earlier versions', () => {
    expect(pausedAndResumed(pausedAndResumed(item()))).toEqual(pausedAndResumed(item()));
    const nested = { ...item(), extra: { data: JSON.stringify(item()) } };
    // The first two entries hold no item and yield none, so a single item is expected.
    expect(pausedItems([{}, entry({}), entry({ data: JSON.stringify(nested) })])).toMatchObject([
      { extra: INFO.extra },
    ]);
  });

  it('files a paused item under the local day on which it began', () => {
    // One minute after local midnight, where a day taken from UTC could differ.
    const begun = { ...item(), timestamp: new Date(2026, 11, 19, 0, 1).getTime() };
    expect(['2026-12-18', '2026-12-19T08:00'].map((day) => startedOn([begun], day).length)).toEqual(
      [0, 1],
    );
    const pauseTime = surveyTime(new Date(2026, 11, 19, 15, 5));
    expect(pauseTime).toBe('12/19/2026 03:05PM');
    const shown = () => pauseFacts({ ...begun, pauseTime }).at(-1)?.[1];
    expect(shown()).toBe('12/19/26,3:05pm');
    appState.language = 'es';
    // The language is shared state, so it is restored even if the expectation below fails.
    onTestFinished(() => void (appState.language = 'en'));
    expect(shown()).toBe('19/12/26,3:05pm');
  });

  // Brackets are removed at either end, also full-width ones, but kept inside a name.
  it.each([
    ['(0123) Main Store', 'Main Store'],
    ['Crew, Night \uff084711\uff09', 'Crew, Night'],
    ['Main (East) Store', 'Main (East) Store'],
    ['(4711)', ''],
    [undefined, ''],
  ])('shows the name %s as "%s"', (name, shown) => {
    expect(withoutBrackets(name)).toBe(shown);
  });
});
