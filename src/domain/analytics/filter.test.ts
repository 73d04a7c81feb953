/*
 * Checks how the filters of both dashboards take over a portal reply and which choices they then
 * offer. The KPI and pulse functions run on the same cases where they share a rule, so a change to
 * one side alone shows up here.
 */
import { adoptKpiChoices, defaultKpiFilter, kpiChips, kpiChoices } from './kpi-filter';
import {
  adoptPulseScope,
  defaultPulseFilter,
  pulseChoices,
  pulseDepartmentChip,
} from './pulse-filter';

const kpi = () => defaultKpiFilter(new Date());
const pulse = () => defaultPulseFilter(new Date());
const options = (...ids: string[]) => ids.map((id) => ({ id, label: id }));

// An empty department means the whole store. The first load cannot tell it from a choice not yet
// made, so the portal's D7 wins; later the empty choice is kept.
it.each([
  ['', true, 'D7'],
  ['', false, ''],
  ['D1', false, 'D7'],
])(
  'with the department "%s" chosen (first load: %s) takes "%s" from a reply',
  (chosen, isFirst, taken) => {
    const reply = { selectedOrgType: 'D7', selectedSubOrgType: 'D7' };
    expect(adoptKpiChoices({ ...kpi(), orgType: chosen }, reply, isFirst).orgType).toBe(taken);
    expect(adoptPulseScope({ ...pulse(), subOrgType: chosen }, reply, isFirst).subOrgType).toBe(
      taken,
    );
  },
);

it("offers the app's own lists until the portal names some, and never one series on both sides", () => {
  // The only period id is empty and gets filtered out, so the app's own list stands in.
  const { period, left, store } = kpiChoices(kpi(), {
    periodIds: [''],
    compareSeriesIds: ['forecast', 'goal'],
  });
  expect(period.options.map(({ value }) => value)).toContain('custom');
  // Forecast is the default right-hand series, hence disabled on the left.
  expect(left.options).toMatchObject([{ disabled: true }, { label: 'goal', disabled: false }]);
  // With neither a store code nor a store name there is not even the own store to offer.
  expect(store.options).toEqual([]);
});

// Undefined stands for no chip at all, 0 for a chip that only shows its value, and 2 for the whole
// store plus D1.
it.each([
  [{}, '', undefined],
  [{}, 'D1', 0],
  [{ orgTypeOptions: options('D1') }, '', 2],
  [{ orgTypeOptions: options('D1'), showOrgTypeSelector: false }, 'D1', 0],
])(
  'for %j and the department "%s", both dashboards have a chip with %s options',
  (reply, orgType, count) => {
    // The department chip comes before the two series chips, so it is third from the end; with
    // only those two, this gives undefined.
    const chip = kpiChips({ ...kpi(), orgType }, reply).at(-3);
    expect(chip?.options.length).toBe(count);
    expect(pulseDepartmentChip({ ...pulse(), orgType }, reply)?.options.length).toBe(count);
  },
);

// A single organisation leaves nothing to choose, so its list is empty; two give two options.
it.each([
  [undefined, [4, 0]],
  [{ orgOptions: options('1'), showStoreLevelSelector: false }, [0, 0]],
  [{ orgOptions: options('1', '2'), storeLevelOptions: options('store') }, [1, 2]],
])('opens store level and organisation by the reply %j', (reply, counts) => {
  const { level, org } = pulseChoices(pulse(), reply);
  expect([level.options.length, org.options.length]).toEqual(counts);
});
