/*
 * Answers shelf surveys and tells a UPC lookup where an item stands. A survey can be paused item
 * by item, and submitting it stores the locations, clears the paused records and sets each item's
 * shelf capacity in the shared stock. From then on `shelfLookup` gives the surveyed location;
 * before that it gives a planned one worked out from the item.
 */
import type { ShelfRecord } from '@app/domain/production/shelf-surveys/envelopes';
import type { ShelfSurveyOperations } from '@app/domain/production/shelf-surveys/operations';
import type {
  ImsShelfLocation,
  ShelfUpcInfo,
} from '@app/domain/production/shelf-surveys/shelf-item';
import { type Operations, SUCCESS } from '../../../operations';
import { MEAT_DEPARTMENT, type Store } from '../../../store';
import type { Item } from '../goods';
import { dayText } from '../grind/records';
import { lookup, stockOf } from '../items';
import { foreignStore } from '../stores';

/** The goods of this department have no place on the shelves yet. */
const BAKERY = 5;

/** For `store.records`. */
export const shelfSurveys = () => ({
  /** Records of one item each, by its timestamp. */
  paused: new Map<number, ShelfRecord>(),
  finalized: [] as ShelfRecord[],
  /** The surveyed locations, by store and item. */
  locations: new Map<string, ImsShelfLocation>(),
});

export const shelfLookup = lookup(({ item, orgId }, store) => {
  // The key must be built as in `finalize`, or a surveyed location would not be found.
  const surveyed = store.records(shelfSurveys).locations.get(`${orgId}/${item.itemId}`);
  const info: Partial<Omit<ShelfUpcInfo, 'extra'>> = {
    shelfLocation: surveyed ?? plannedLocation(store, item),
    // Head office plans the meat case.
    isEditShelfLocation: item.department !== MEAT_DEPARTMENT,
  };
  return info;
});

export const shelfSurveying: Operations<ShelfSurveyOperations> = {
  'SShelfLo/record/submit-auto-4': (record, context) => {
    const refusal = foreignStore(record.orgId, context);
    // Pausing again with the same timestamp replaces the earlier record.
    if (!refusal) context.store.records(shelfSurveys).paused.set(Number(record.timestamp), record);
    return refusal ?? SUCCESS;
  },
  'SShelfLo/record/pending-4': ({ orgId }, context) =>
    foreignStore(orgId, context) ?? {
      ...SUCCESS,
      datas: [...context.store.records(shelfSurveys).paused.values()]
        .filter((record) => record.orgId === orgId)
        .map(({ recordList }) => ({ extra: { value: JSON.stringify(recordList[0].extra) } })),
    },
  'SShelfLo/record/submit-4': (record, context) => {
    const refusal = foreignStore(record.orgId, context);
    if (refusal) return refusal;
    // Refused before `finalize`, so an empty survey is not added to the finalized ones.
    if (!record.recordList.length) return { msg: 'The survey has no items.' };
    finalize(context.store, record);
    return SUCCESS;
  },
};

/**
 * Stores the survey and then updates each of its items; a later survey of the same item replaces
 * its location.
 */
function finalize(store: Store, record: ShelfRecord): void {
  const { paused, finalized, locations } = store.records(shelfSurveys);
  finalized.push(record);
  for (const item of record.recordList) {
    const { aisle, side, shelf, position, section, restockingLimit, facings, depth, height } = item;
    // Text such as "24" becomes 24; a blank or unreadable value becomes 0, and so does a negative
    // one.
    const shelfCapacity = Math.max(0, Number(item.shelfCapacity) || 0);
    // Paused records are keyed by timestamp, so the item must carry the one it was paused with.
    paused.delete(item.timestamp);
    // The inventory lookup and the orders read this capacity too, in place of their default of 36.
    stockOf(store, record.orgId, item).shelfCapacity = shelfCapacity;
    // Without a location id, one is made from the item: 9001 gives 69001. A missing start or end
    // date stays missing and gets no time added.
    locations.set(`${record.orgId}/${item.itemId}`, {
      aisle,
      side,
      shelf,
      position,
      section,
      restockingLimit,
      facings,
      depth,
      height,
      shelfCapacity,
      shelfLocationId: item.locationId ?? 60_000 + item.itemId,
      sourceType: 'Survey',
      effStartDate: item.startDate && `${item.startDate} 00:00:00`,
      effEndDate: item.endDate && `${item.endDate} 00:00:00`,
    });
  }
}

/**
 * Gives an item the same place each time. Item 9001 in department 4 stands in aisle 12 on side L,
 * at section 2, shelf 2 and position 2. Bakery goods get undefined, so they have no location until
 * they are surveyed.
 */
function plannedLocation(store: Store, { itemId, department }: Item): ImsShelfLocation | undefined {
  if (department === BAKERY) return undefined;
  return {
    shelfLocationId: 50_000 + itemId,
    sourceType: 'Planogram',
    planogramId: 880 + department,
    aisle: department * 3,
    side: itemId % 2 ? 'L' : 'R',
    section: 1 + (itemId % 3),
    shelf: 1 + (itemId % 5),
    position: 1 + (itemId % 8),
    restockingLimit: 12,
    facings: 3,
    depth: 6,
    height: 2,
    shelfCapacity: 36,
    effStartDate: `${dayText(store.day(-45))} 00:00:00`,
    effEndDate: `${dayText(store.day(135))} 00:00:00`,
  };
}
