/*
 * Checks the three-way merge, first for lists of items and then for the grouped fields of one
 * record. In both, a stub for the decision shows whether the user would be asked. The optional
 * `sent` version stands for a save whose answer never arrived.
 */
import { fieldRules, type ItemRules, mergeLists, type Versions } from './merge';

interface Item {
  id: number;
  qty?: unknown;
}

const RULES: ItemRules<Item> = {
  isSame: (one, other) => one.id === other.id,
  content: ({ qty }) => qty,
};
/**
 * The position becomes the id, and '-' leaves the item out, so `list('-')` is an empty list: the
 * item was deleted or not yet added.
 */
const list = (...quantities: unknown[]) =>
  quantities.flatMap((qty, id) => (qty === '-' ? [] : [{ id, qty }]));

describe('the merge with what others have changed meanwhile', () => {
  // After the name come the quantities as opened, mine, present and expected, then the list sent
  // earlier, if there was one.
  it.each<[string, unknown, unknown, unknown, unknown, unknown[]?]>([
    ['keeps what only others have changed', 25, 25, 40, 40],
    ['puts in what only the user has changed', 25, 30, 25, 30],
    ['takes the same change of both', 25, 30, '30', '30'],
    ['does not see a change in another empty value', '', null, 40, 40],
    ['asks where both have changed it', 25, 30, 40, 'asked'],
    ['keeps what others have added', '-', '-', 40, 40],
    ['keeps what the user has added', '-', 30, '-', 30],
    ['leaves deleted what others have deleted', 25, 25, '-', '-'],
    ['deletes what the user has deleted', 25, '-', 25, '-'],
    ['asks where the other one has deleted it', 25, 30, '-', 'asked'],
    ['asks where the user has deleted it', 25, '-', 40, 'asked'],
    ["knows the user's own save whose answer got lost", 25, 30, 40, 30, [40]],
    ['takes back what such a save has changed', 25, 25, 40, 25, [40]],
    ['keeps what others have changed beside such a save', 25, 25, 40, 40, [25]],
  ])('%s', (_case, opened, mine, present, expected, sent) => {
    const versions: Versions<Item[]> = {
      opened: list(opened),
      mine: list(mine),
      present: list(present),
      ...(sent && { sent: list(...sent) }),
    };
    // The decision returns a recognisable item, so 'asked' in the result proves that the merge
    // could not settle it alone.
    expect(mergeLists(RULES, versions, () => ({ id: 0, qty: 'asked' }))).toEqual(list(expected));
  });

  it('changes fields that belong together as one, and no others', () => {
    const rules = fieldRules<Record<string, unknown>>([
      { label: 'amount', fields: ['type', 'amount'], words: ({ type }) => String(type) },
      { label: 'store', fields: ['store'], along: ['depts'], words: ({ store }) => String(store) },
    ]);
    const opened = { type: 1, amount: 25, store: 1, depts: ['a'], rest: 0 };
    const mine = { ...opened, store: 2, depts: ['b'] };
    // Others changed the amount and a field outside the groups, the user only the store. No group
    // was changed by both, so nothing is asked; `depts` follows `store`, and `rest` stays as
    // present.
    const present = { ...opened, amount: 40, rest: 1 };
    const ask = vi.fn();
    expect(rules.merge({ opened, mine, present }, ask)).toEqual({ ...mine, amount: 40, rest: 1 });
    expect(ask).not.toHaveBeenCalled();
    // Now both have changed the first group: the user its type, the others its amount. That is a
    // conflict although no single field was changed twice.
    rules.merge({ opened, mine: { ...mine, type: 2 }, present }, ask);
    expect(rules.shown(ask.mock.calls[0][0])).toEqual({ label: 'amount', mine: '2', present: '1' });
  });
});
