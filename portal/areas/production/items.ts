/*
 * Looks up goods by scanned code and holds the stock of each item in each store. `lookup` does the
 * shared work of finding the item, describing it and getting its stock, and each exported lookup
 * adds the fields that its kind of record needs. Stock is created on first use and then changed in
 * place by other modules, so a booked count or a surveyed capacity shows up in the next lookup.
 */
import type {
  ConversionTarget,
  ImsUpcInfo,
  ProductionBatch,
  UpcLookupRecord,
} from '@app/domain/production/item';
import type { ImsReply, ItemReply } from '@app/domain/production/operations';
import { SUCCESS } from '../../operations';
import type { Store } from '../../store';
import { readMarkdownCode } from '../labels/markdown-codes';
import { findItem, goods, type Item } from './goods';

/** The stock of one item in one store. */
interface Stock {
  /**
   * Can hold a fraction after a booking; the replies round it.
   */
  onHand: number;
  /** Today's production, and its share of each batch. */
  produced: number;
  /**
   * In the order of `BATCH_TIMES`, and empty until a production record is booked.
   */
  batches: number[];
  inPickList: boolean;
  /** Set once a survey has measured it. */
  shelfCapacity?: number;
}

/**
 * What `lookup` hands to the function that adds the extra fields.
 */
interface Found {
  info: ImsUpcInfo;
  item: Item;
  stock: Stock;
  orgId: number;
  labelPrice: number;
}

const BAKED_IN_BATCHES = 'Sourdough loaf';
const BATCH_TIMES = ['6:00 AM', '11:00 AM', '3:00 PM'];
/**
 * From the name of an item to the name of the item it can be turned into.
 */
const CONVERSIONS: Partial<Record<string, string>> = { 'Chuck roast': 'Ground beef 80/20' };

const stocks = () => new Map<string, Stock>();

/**
 * Returns the stored object itself, so callers change the stock by writing to it. The key is the
 * same whether the store number comes as text or as a number.
 */
export function stockOf(store: Store, orgId: number, { itemId }: Pick<Item, 'itemId'>): Stock {
  const all = store.records(stocks);
  const key = `${orgId}/${itemId}`;
  // A repeatable starting count from 6 to 36: item 9001 in store 118 gives 63125 % 31 = 9, so 15.
  // The conversions keep a store number in text from being joined on instead of added. It counts
  // only when the stock is first created.
  const onHand = 6 + ((Number(itemId) * 7 + Number(orgId)) % 31);
  const stock = all.get(key) ?? { onHand, produced: 0, batches: [], inPickList: false };
  all.set(key, stock);
  return stock;
}

export function describe(
  store: Store,
  { itemId, name, upc, unit, price, department }: Item,
): ImsUpcInfo {
  const departName = store.company.departments.find(({ id }) => id === department)?.name;
  return {
    itemId,
    itemName: name,
    upc,
    unitOfSize: unit,
    retail: price,
    retailUom: unit === 'Lb' ? 'b' : 'e',
    orgType: departName,
    departName,
    orgTypeId: department,
  };
}

/** A UPC lookup that adds to the item what one kind of record needs. */
export function lookup(more: (found: Found, store: Store) => Partial<ImsUpcInfo>) {
  return ({ upc, orgId }: UpcLookupRecord, { store }: { store: Store }): ItemReply | ImsReply => {
    // A markdown code leads to the item's own UPC, and its price takes the place of the label
    // price further down.
    const markdown = readMarkdownCode(store, upc);
    const { item, labelPrice = 0 } = findItem(store, markdown?.upc ?? upc) ?? {};
    if (!item) return { msg: `No item has the UPC ${upc}.` };
    // Gets the weight back from the price on a scale label: 12.98 at 6.49 a pound is 2. A plain
    // shelf code has no price, so its weight is 0.
    const weight = Number((labelPrice / item.price).toFixed(2));
    const info = { ...describe(store, item), qty: 0, extra: { weight } };
    const found = {
      info,
      item,
      labelPrice: markdown?.price ?? labelPrice,
      orgId: Number(orgId),
      stock: stockOf(store, orgId, item),
    };
    // The added fields come last and replace those of the same name, such as `qty`. `extra` is
    // replaced whole, which is why `shrinkLookup` spreads the old one into its own.
    return { ...SUCCESS, retail: item.price, info: { ...info, ...more(found, store) } };
  };
}

export const generalLookup = lookup(({ item }, store) => ({
  convertionTo: targetsOf(store, item),
}));

export const productionLookup = lookup((found) => ({
  qty: found.stock.produced,
  batchProdList: batchesOf(found),
}));

/**
 * A label price of 0 means that the code carried no price, so the total is null. Items not sold by
 * the pound count as 1 in `weightByRetail`.
 */
export const shrinkLookup = lookup((found) => {
  const { info, item, labelPrice } = found;
  return {
    batchProdList: batchesOf(found),
    extra: { ...info.extra, weightByRetail: item.unit === 'Lb' ? info.extra?.weight : 1 },
    totalPrice: labelPrice || null,
    totalPriceFromBarcode: labelPrice > 0,
  };
});

export const inventoryLookup = lookup(({ item, stock }) => ({
  qty: Math.round(stock.onHand),
  inPickList: stock.inPickList,
  ...stockDetails(item, stock),
}));

/**
 * Derives steady figures from the item id. Item 9001 has 6 in a case, 12 on order, 4.5 as average
 * and its regular price; an id divisible by 3 has none on order and costs 0.50 less. Capacity is
 * 36 until a survey sets it.
 */
export function stockDetails({ itemId, price }: Item, stock: Stock) {
  return {
    casePack: itemId % 2 ? 6 : 12,
    regularPrice: price,
    currentPrice: itemId % 3 ? price : Number((price - 0.5).toFixed(2)),
    stockOnHand: Math.round(stock.onHand),
    stockOnOrder: (itemId % 3) * 12,
    '4WkAvgSold': 3.5 + (itemId % 9),
    shelfCapacity: stock.shelfCapacity ?? 36,
  };
}

/**
 * Items other than the one baked in batches get an empty list. A batch with nothing booked shows
 * 0.
 */
function batchesOf({ item, stock, orgId }: Found): ProductionBatch[] {
  if (item.name !== BAKED_IN_BATCHES) return [];
  return BATCH_TIMES.map((offsetIdDesc, index) => ({
    offsetId: index + 1,
    offsetIdDesc,
    ifShowTime: true,
    actualProduction: stock.batches[index] ?? 0,
    storeId: orgId,
    calendarId: 1,
    itemId: item.itemId,
  }));
}

/**
 * An item without a conversion looks for the name undefined, which matches nothing, so its list is
 * empty.
 */
function targetsOf(store: Store, { name }: Item): ConversionTarget[] {
  return store
    .records(goods)
    .filter((target) => target.name === CONVERSIONS[name])
    .map((target) => {
      const { itemId, itemName, upc, orgType, orgTypeId } = describe(store, target);
      return { targetId: itemId, conversionName: itemName, upc, department: orgType, orgTypeId };
    });
}
