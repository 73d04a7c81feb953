/*
 * Whole requests go through shownTypeOf and requestRows, and the resulting rows are compared by
 * their short labels. Each expected object is complete, so a surplus row fails a case just as a
 * wrong one does.
 */
import { expect, it } from 'vitest';
import { useLocale } from '@app/common/locale.fixture';
import type { EasRequest, RequestDetail } from './request-detail';
import { shownTypeOf, wholeRequest } from './request-detail';
import { requestRows } from './request-rows';

// The expected times, such as 9:00a, are written in the style of this locale.
beforeEach(() => useLocale('en-US'));

const monday = { dayOfWeekOfDayOfWeek: 'Monday' };

/** The rows with short labels instead of the long keys. */
function rowsOf(request: EasRequest, detail: RequestDetail = {}) {
  const rows = requestRows(request, detail, shownTypeOf(request));
  // Only the part after the last dot is kept. Rows whose labels end alike would overwrite each
  // other here, so a case should not contain two of them.
  return Object.fromEntries(rows.map(({ label, lines }) => [label.split('.').at(-1), lines]));
}

// The first case has a total but expects no row for it, because totals belong to paid time off. In
// the availability case Tuesday has no ranges and must disappear, and in the last case the eight
// hours of Monday must stay hidden.
it.each<[string, EasRequest, object]>([
  [
    'unpaid time off by its times',
    {
      requestTypeId: 1,
      totalRequestHoursShowStr: '8 h',
      mTransientRequestTimeOffList: [
        { ...monday, transientFromTimeStr: '9:00 AM', transientToTimeStr: '5:30 PM' },
      ],
    },
    { RequestDays: ['Monday 9:00a - 5:30p'] },
  ],
  [
    'paid time off by its hours, with their minutes',
    {
      requestTypeId: '1',
      timeOffWithPto: true,
      totalRequestHoursShowStr: '7.5 h',
      payTypeName: 'Vacation',
      mTransientRequestTimeOffList: [{ ...monday, ptoHours: 7.5 }],
    },
    {
      RequestType: ['Vacation'],
      RequestDays: ['Monday 7h 30m'],
      TotalHours: ['7.5 h'],
      PayType: ['Vacation'],
    },
  ],
  [
    'a new availability by its weekdays',
    {
      requestTypeId: 2,
      requestTimeDetailList: [
        { ...monday, detailList: ['6:00 AM-10:00 AM', '4:00 PM-8:00 PM'] },
        { dayName: 'Tue', detailList: [] },
      ],
    },
    { AvailableTime: ['Monday 6:00a - 10:00a, 4:00p - 8:00p'] },
  ],
  [
    'a preferred availability with its duration, where there is one',
    {
      requestTypeId: 2,
      mTransientRequestPreferList: [
        { ...monday, transientFromTimeStr: '9:00 AM', transientToTimeStr: '1:00 PM' },
        { dayName: 'Tue', transientDurationStr: '4h' },
      ],
    },
    {
      PreferredAvailability: ['Monday 9:00a - 1:00p', 'Tue supervisor.supRequestView.Duration: 4h'],
    },
  ],
  [
    'the removal of earlier time off without days',
    { requestTypeId: 13, clearData: true, requestDayList: [{ ...monday, ptoHours: 8 }] },
    { RemovePrevTimeOff: ['common.yes'] },
  ],
])('tells %s', (_, request, expected) => {
  expect(rowsOf(request)).toEqual(expected);
});

it('prefers what the detail knows, and keeps what only the list entry has', () => {
  const entry = { requestTypeId: 18, displayName: 'Ortiz, Maya', benefitBlanance: '12 h' };
  // The empty name must not erase the one from the list entry, while the filled balance replaces
  // 12 h. Its blank second item is dropped and the first one trimmed.
  const detail = { associateName: '', benefitBlanance: [' 8 h', ''], reasonDesc: 'School' };
  expect(rowsOf(wholeRequest(entry, detail))).toEqual({
    Employee: ['Ortiz, Maya'],
    BenefitBalance: ['8 h'],
    ReasonCode: ['School'],
  });
});
