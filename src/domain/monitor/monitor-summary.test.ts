import {
  isMonitorCorporateView,
  monitorPercentNumber,
  slotProgressBackground,
} from './monitor-summary';

it.each([
  [2, 3, true],
  [3, 3, true],
  [4, 3, false],
  [null, 3, false],
  [5, 0, false],
])('a user of level %j, with summaries up to %j, sees all stores: %j', (level, summary, sees) =>
  expect(isMonitorCorporateView(level, summary)).toBe(sees),
);

it.each([
  [1, 8, '13'],
  ['1', '3', '33'],
  [5, 0, '0'],
  [undefined, 5, '-'],
  [5, undefined, '-'],
])('%j of %j are %s percent', (value, total, percent) =>
  expect(monitorPercentNumber(value, total)).toBe(percent),
);

it('fills the part of the day as far as its tasks are over', () => {
  expect(slotProgressBackground(2, 1, 4)).toBe(
    'linear-gradient(to right, #CCEBCC 0%, #CCEBCC 50%, #FFE3E1 50%, #FFE3E1 75%, #FFF 75%, #FFF 100%)',
  );
  expect(slotProgressBackground(0, 0, 5)).toBeUndefined();
  expect(slotProgressBackground(1, 1, 0)).toBeUndefined();
});
