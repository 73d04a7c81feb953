/*
 * Checks that replies merged into one dashboard record don't wipe data with their empty fields.
 * Each test starts from a filled layout and passes it through the merge functions, alone or
 * chained in both orders. The last test covers the exception, a change of place, where empty lists
 * do count.
 */
import type { DashboardData } from './dashboard';
import {
  mergeLayoutForContext,
  mergeMonitorSummaryReply,
  mergeSow1Reply,
  mergeSow2Reply,
} from './dashboard-merges';

const card = { widgetCode: 'SOLLANT_NEWS' };
const landing = { sectionContainerList: [[{ xhtml: 'MyTaskRegular', containerId: 1 }]] };
const layout: DashboardData = {
  sollant30Widgets: [],
  sollant30WidgetsAway: [card],
  sollant30WidgetsAtWork: [card],
  sollant30LayoutMode: 'AWAY',
  landing,
};
/**
 * Has several kinds of empty: an empty list, null, an empty string and a landing that is present
 * but has no sections.
 */
const emptyLayout: DashboardData = {
  sollant30WidgetsAway: [],
  sollant30WidgetsAtWork: null,
  sollant30LayoutMode: '',
  landing: { sectionContainerList: [] },
};

describe('the replies of the dashboard', () => {
  it('leave the layout as it is where they have an empty one', () => {
    expect(mergeSow1Reply(layout, { ...emptyLayout })).toEqual(layout);
    expect(mergeSow2Reply(layout, emptyLayout)).toEqual(layout);
    expect(mergeMonitorSummaryReply(layout, emptyLayout)).toEqual(layout);
    const other = [{ widgetCode: 'SOLLANT_PWK' }];
    const filled = mergeSow1Reply(layout, { sollant30WidgetsAway: other });
    expect(filled.sollant30WidgetsAway).toEqual(other);
  });

  it('add up to the same in either order, whatever one has empty of the other', () => {
    // The nulls must not erase what the other reply filled. `sales` comes through only with this
    // reply, since the other merge copies a fixed list of fields.
    const sow1 = { sales: 5, reportStaticArray: null, statusPending: null, message: '' };
    const sow2 = { reportStaticArray: { 1: ['Waste'] }, statusPending: 'Open', message: '' };
    const both = { ...layout, ...sow1, ...sow2 };
    expect(mergeSow2Reply(mergeSow1Reply(layout, sow1), sow2)).toMatchObject(both);
    expect(mergeSow1Reply(mergeSow2Reply(layout, sow2), sow1)).toMatchObject(both);
  });

  it('keep tasks that an empty list would take away', () => {
    const known = { ...layout, regularTaskArray: { 1: ['Cooler'] }, toDoTasksArray: { 1: [] } };
    // Groups without items count as empty, so Cooler stays. A list with an item replaces the old
    // one whole, so group 1 of the second list disappears instead of being merged.
    const reply = { regularTaskArray: { 1: [], 2: null }, toDoTasksArray: { 2: ['Shelf'] } };
    const { regularTaskArray, toDoTasksArray } = mergeSow2Reply(known, reply);
    expect([regularTaskArray, toDoTasksArray]).toEqual([{ 1: ['Cooler'] }, { 2: ['Shelf'] }]);
  });
});

it('the layout of another place may be empty', () => {
  // The empty array and the landing are taken over. The null list and the blank mode are not, so
  // those keep their old values.
  expect(mergeLayoutForContext(layout, emptyLayout)).toEqual({
    ...layout,
    sollant30WidgetsAway: [],
    landing: { sectionContainerList: [] },
  });
});
