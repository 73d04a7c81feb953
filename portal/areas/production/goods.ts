import type { Product, Store } from '../../store';

/** A product with the id that production records know it by. */
export interface Item extends Product {
  itemId: number;
}

const RANGES = [
  {
    department: 5,
    price: 3.49,
    things: ['bagels', 'muffins', 'scones', 'rolls', 'loaf cake'],
    kinds: ['Blueberry', 'Cinnamon', 'Cranberry', 'Poppy seed', 'Raisin', 'Walnut'],
  },
  {
    department: 2,
    price: 2.29,
    things: ['yogurt 6 oz', 'kefir 32 oz', 'ice cream 1 pt', 'smoothie 12 oz', 'sorbet 1 pt'],
    kinds: ['Cherry', 'Lemon', 'Mango', 'Peach', 'Raspberry', 'Strawberry'],
  },
];

/** The digits with their GS1 check digit. */
export function withCheckDigit(digits: string): string {
  const sum = [...digits]
    .reverse()
    .reduce((total, digit, place) => total + +digit * (place % 2 ? 1 : 3), 0);
  return digits + ((10 - (sum % 10)) % 10);
}

/** The company's products, and enough others to fill a long count. For `store.records`. */
export function goods({ company }: Store): Item[] {
  const others = RANGES.flatMap(({ department, price, things, kinds }) =>
    things.flatMap((thing, step) =>
      kinds.map((kind) => ({
        name: `${kind} ${thing}`,
        department,
        price: (price * 100 + step * 50) / 100,
      })),
    ),
  ).map((product, index) => ({
    ...product,
    unit: 'Ea',
    upc: withCheckDigit(`41180007${100 + index}`),
  }));
  return [...company.products, ...others].map((product, index) => ({
    ...product,
    itemId: 9001 + index,
  }));
}

/** A scale label: "2", the item in five digits, a filler, the price in cents in four, the check digit. */
const SCALE_LABEL = /^(2\d{5})\d(\d{4})\d$/;

/** The item of a shelf code or a scale label, and the price that such a label carries. */
export function findItem(
  store: Store,
  code: string,
): { item: Item; labelPrice: number } | undefined {
  const upc = code.trim();
  const [, prefix, cents = '0'] = SCALE_LABEL.exec(upc) ?? [];
  const item = store
    .records(goods)
    .find((one) => (prefix ? one.upc.startsWith(prefix) : one.upc === upc));
  return item && { item, labelPrice: Number(cents) / 100 };
}
