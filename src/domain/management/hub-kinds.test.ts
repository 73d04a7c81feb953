/*
 * Checks that requests are grouped into the counted kinds, in their fixed order.
 */
import { expect, it } from 'vitest';
import { hubKinds } from './hub-kinds';

it('counts bids, time off, benefits and vacation, also those that the portal does not name', () => {
  const requestTypeItems = [13, 6, 1, 2].map((value) => ({ value, label: `Type ${value}` }));
  // The bid flag outranks type 1, so this counts under 6 and not as time off.
  const bid = { isBidRequest: true, mrequest: { requestTypeId: 1 } };
  // The text '13' must match the number 13, and type 2 belongs to no counted kind.
  const [vacation, timeOff, availability, benefit] = ['13', 1, 2, 15].map((requestTypeId) => ({
    mrequest: { requestTypeId },
  }));
  const mSpecificPageDataList = [vacation, timeOff, bid, availability, benefit];
  expect(hubKinds({ requestTypeItems, mSpecificPageDataList })).toEqual([
    { value: 6, label: 'Type 6', items: [bid] },
    { value: 1, label: 'Type 1', items: [timeOff] },
    { value: 15, label: '', items: [benefit] },
    { value: 13, label: 'Type 13', items: [vacation] },
  ]);
});
