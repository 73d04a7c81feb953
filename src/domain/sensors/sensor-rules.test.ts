/*
 * Checks the small rules for a single sensor, the home card and the edit form. Many cases mix
 * numbers, text and missing values, because the rules must give the same answer for a value in
 * each form in which it can arrive.
 */
import type { SensorAlert, SensorRecord } from './sensor';
import { muteAction } from './sensor-access';
import { filterSensorsByStatus, indexAlertsByDevice, sensorTitle } from './sensor-card';
import { isActive, isDepartmentFixed, isStoreFixed, withOnePrimary } from './sensor-form';
import { isBatteryLow, isOutOfRange } from './sensor-readings';

/**
 * Supplies the required id and status, so that a case names just the fields it is about. Given
 * fields replace these defaults.
 */
const sensor = (fields: Partial<SensorRecord>): SensorRecord => ({
  deviceId: 1,
  status: 1,
  ...fields,
});

describe('a sensor', () => {
  // The limits belong to the range: 41 is still inside and 41.1 is not. A null becomes NaN, with
  // which no comparison is true, so 90 without an upper limit is in range. The limit 0 is a real
  // one, and -1 is below it.
  it.each([
    [41, 33, 41, false],
    [41.1, 33, 41, true],
    [-1, 0, null, true],
    [90, 33, null, false],
    [null, 33, 41, false],
  ])(
    'at %s between %s and %s is out of range: %s',
    (latestTemperature, tempRangeMin, tempRangeMax, isOut) =>
      expect(isOutOfRange(sensor({ latestTemperature, tempRangeMin, tempRangeMax }))).toBe(isOut),
  );

  // An empty or missing level becomes NaN, which is not above 20 and therefore counts as low. The
  // text '80' is read as a number.
  it('has a low battery up to 20 percent, and when it reports none', () => {
    const levels = ['', undefined, 20, 20.5, '80'];
    expect(levels.map((latestBattery) => isBatteryLow(sensor({ latestBattery })))).toEqual([
      true,
      true,
      true,
      false,
      false,
    ]);
  });

  // Status 4 is not among the watched ones, and a sensor without isMute offers nothing to switch.
  // The permission must match as a whole, so a longer code that begins the same is not enough.
  it.each([
    [{ isMute: false, status: '2' }, 'ALLOW_MANUAL_MUTE', 'mute'],
    [{ isMute: true, status: 3 }, 'ALLOW_MANUAL_MUTE', 'unmute'],
    [{ isMute: true, status: 4 }, 'ALLOW_MANUAL_MUTE', undefined],
    [{}, 'ALLOW_MANUAL_MUTE', undefined],
    [{ isMute: false }, 'ALLOW_MANUAL_MUTE_ALL', undefined],
  ])('%j offers a user with %s: %s', (fields, permission, action) =>
    expect(muteAction(sensor(fields), { permissionList: [permission] })).toBe(action),
  );
});

describe('the home card', () => {
  it('names a sensor by its label, else its serial number', () => {
    const sensors = [{ label: ' Milk ' }, { label: ' ', serialNumber: 'A1' }, {}].map(sensor);
    expect(sensors.map(sensorTitle)).toEqual(['Milk', 'A1', '—']);
  });

  it('takes a status as number or text', () => {
    const sensors = [1, '2', 2, 5].map((status) => sensor({ status }));
    // The slice holds the sensors with '2' and 2, the text and the number of one status.
    expect(filterSensorsByStatus(sensors, 'exception')).toEqual(sensors.slice(1, 3));
    expect(filterSensorsByStatus(sensors, 'all')).toEqual(sensors);
  });

  // 17 and '17' are the same sensor. Its alert at 01:00 PM is the newest, although as text it
  // would sort before 11:00 AM. The last alert is later still, but has no sensor and gets no
  // entry.
  it('keeps the newest alert of each sensor', () => {
    const alerts = [
      { deviceId: 17, startTime: '01/05/2024 11:00 AM' },
      { deviceId: '17', startTime: '01/05/2024 01:00 PM' },
      { deviceId: 17, startTime: '01/04/2024 03:00 PM' },
      { startTime: '01/06/2024 03:00 PM' },
    ] as SensorAlert[];
    expect([...indexAlertsByDevice(alerts)]).toEqual([['17', alerts[1]]]);
  });
});

describe('the form', () => {
  // Each row has the file names, the marked ones and the names expected as primary. A marked
  // document is not a photo, so its mark is removed.
  it.each([
    ['the first photo', ['a.pdf', 'b.png', 'c.jpg'], [], ['b.png']],
    ['only the marked photo', ['b.png', 'c.jpg'], ['c.jpg'], ['c.jpg']],
    ['no document', ['a.pdf'], ['a.pdf'], []],
  ])('sends %s as primary', (_, names, marked: string[], primary) => {
    // Writing to a frozen entry would throw, so this also shows that the marks are set on copies.
    const list = names.map((fileName) =>
      Object.freeze({ fileName, isPrimary: marked.includes(fileName) }),
    );
    const sent = withOnePrimary(list).filter(({ isPrimary }) => isPrimary);
    expect(sent.map(({ fileName }) => fileName)).toEqual(primary);
  });

  it('reads the active flag in all its forms', () => {
    const flags = [true, 1, '1', 'true', false, 0, 'yes', null];
    expect(flags.filter((activeSelected) => isActive({ activeSelected }))).toEqual(
      flags.slice(0, 4),
    );
  });

  // The store list needs two entries, since its first one means no store, while the department
  // list needs one. An id of null or 0 is no choice, so the field stays open.
  it('offers no choice where the only store or department is chosen', () => {
    const list = (length: number) => Array.from({ length }, (_, value) => ({ value, label: '' }));
    expect(isStoreFixed({ storeList: list(2), selectedStoreId: 1 })).toBe(true);
    expect(isStoreFixed({ storeList: list(2), selectedStoreId: null })).toBe(false);
    expect(isStoreFixed({ storeList: list(2), selectedStoreId: 0 })).toBe(false);
    expect(isDepartmentFixed({ deptList: list(1), selectedDeptId: 3 })).toBe(true);
    expect(isDepartmentFixed({ deptList: list(1), selectedDeptId: 0 })).toBe(false);
    expect(isDepartmentFixed({ deptList: list(2), selectedDeptId: 1 })).toBe(false);
  });
});
