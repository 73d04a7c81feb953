/*
 * Checks the pure functions behind the ticket list: filtering by status, flagging tickets for a
 * request, recognizing tickets in a newer list, and keeping category, type and template
 * consistent. Ids appear both as numbers and as text on purpose, because the functions have to
 * treat 1 and '1' as the same value.
 */
import type { Ticket, TicketListData } from './ticket';
import {
  findAgain,
  statusSummary,
  templateOptions,
  ticketsOf,
  withSelection,
  withType,
  withTypes,
} from './ticket-list';

/**
 * The value of a status is its position: Pending is 0, Delayed is 3.
 */
const statusList = ['Pending', 'Completed', 'In Progress', 'Delayed'].map((label, value) => ({
  label,
  value,
}));
/**
 * Status 10 is not in the status list, so that ticket stays hidden even when no status is chosen.
 */
const ticketList = [{ status: 0, selected: true }, { status: '1' }, { status: 10 }];

describe('the status filter', () => {
  it.each([
    [[1], ['1'], 'Completed'],
    [[], [0, '1'], ''],
    [[0, 1, 2, 3], [0, '1'], ''],
    [[0, 1, 2], [0, '1'], 'Pending,Completed,...'],
  ])('with %j shows %j and reads "%s"', (statuses, shown, summary) => {
    const data = { statusList, ticketList };
    expect(ticketsOf(data, statuses).map(({ status }) => status)).toEqual(shown);
    expect(statusSummary(data, statuses)).toBe(summary);
  });

  it('hides nothing where the portal offers no statuses', () => {
    expect(ticketsOf({ ticketList }, [])).toEqual(ticketList);
  });
});

it('flags the tickets of a request on a copy', () => {
  // Tickets are matched by identity, so the very object from the list has to be passed, not a
  // copy.
  const sent = withSelection({ ticketList }, [ticketList[1]]).ticketList;
  expect(sent?.map(({ selected }) => selected)).toEqual([false, true, false]);
  expect(ticketList[0].selected).toBe(true);
});

it('finds a ticket again after work on it, but not another one of the same name', () => {
  const ticket = (no: number, more: Ticket = {}) => ({
    no,
    ticketName: 'Door',
    status: 0,
    ...more,
  });
  // Differs from the first ticket only in fields that work may change, so both have the same
  // identity. Ticket 2 shares the name, but its number sets it apart.
  const worked = ticket(1, { status: 2, assignedTo: 'Luis', selectable: false });
  expect(findAgain([ticket(1), ticket(3)], [ticket(2), worked])).toEqual([worked]);
});

describe('category, type and template', () => {
  const aType = (ticketTypeId: number, ...templates: string[]) => ({
    ticketTypeId,
    ticketTypeName: `Type ${ticketTypeId}`,
    categoryQuestionOptionItems: templates.map((value) => ({ value, label: value })),
  });
  const data: TicketListData = {
    ticketTypeList: [aType(1, 'a'), aType(2, 'b', 'c'), aType(3)],
    selectedTicketTypeId: '2',
    selectedCategory: 'c',
  };

  it('offers the templates of the chosen type', () => {
    expect(templateOptions(data).map(({ value }) => value)).toEqual(['b', 'c']);
  });

  // Choosing the type that is already selected must not reset the template: 2 equals '2', so 'c'
  // stays instead of the first template, 'b'.
  it.each([
    ['a category with types', withTypes(data, [aType(7, 'x', 'y'), aType(8)]), 7, 'x'],
    ['a category without types', withTypes(data, []), null, null],
    ['a type with templates', withType(data, 1), 1, 'a'],
    ['a type without templates', withType(data, 3), 3, null],
    ['the type that is chosen already', withType(data, 2), '2', 'c'],
  ])('%s leaves only choices that go together', (_case, changed, type, template) => {
    expect([changed.selectedTicketTypeId, changed.selectedCategory]).toEqual([type, template]);
  });
});
