/*
 * Checks how the alert list is reduced, filtered and sorted, which organisation types it offers,
 * and how a duration is split into units. The list cases share four alerts whose number is also
 * their start hour, so the newest first means the highest number first.
 */
import type { SensorAlert } from './sensor';
import { alertDuration, ALL_ORG_TYPES, listedAlerts, orgTypesOf } from './sensor-alerts';

const alert = (alertNumber: number, deviceId: number, alertType: number, orgType?: string) =>
  ({
    alertNumber,
    deviceId,
    alertType,
    orgType,
    startTime: `01/05/2024 0${alertNumber}:00 AM`,
  }) as SensorAlert;
/**
 * Alerts 1 and 2 share sensor and type, so the first list keeps 1, which comes first in the input,
 * although 2 is newer.
 */
const alerts = [alert(1, 7, 1, 'Dairy'), alert(2, 7, 1, 'Dairy'), alert(3, 7, 3), alert(4, 8, 1)];

it.each([
  ['one of each sensor and type at first', undefined, [4, 3, 1]],
  ['all that there are', ALL_ORG_TYPES, [4, 3, 2, 1]],
  ['all of an organisation type', 'Dairy', [2, 1]],
])('lists %s, the newest first', (_, orgType, numbers) =>
  expect(listedAlerts(alerts, orgType).map(({ alertNumber }) => alertNumber)).toEqual(numbers),
);

it('offers each organisation type once', () => expect(orgTypesOf(alerts)).toEqual(['Dairy']));

// Until 09:05 the next day it is 86,700 seconds: 1 day, 0 hours, 5 minutes, 0 seconds. Only
// leading zeros are dropped.
it.each([
  ['01/06/2024 09:05 AM', [1, 0, 5, 0]],
  ['01/05/2024 10:00 AM', [1, 0, 0]],
  ['01/05/2024 09:00:59 AM', [59]],
  ['01/05/2024 09:00 AM', []],
  ['01/05/2024 08:00 AM', []],
  [null, []],
])('an excursion from nine until %s lasts %j', (endTime, values) => {
  const parts = alertDuration({ startTime: '01/05/2024 09:00 AM', endTime } as SensorAlert);
  expect(parts.map(({ value }) => value)).toEqual(values);
});
