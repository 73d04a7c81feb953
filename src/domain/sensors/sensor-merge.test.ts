/*
 * Merges a sensor form that two people changed at the same time, and expects the changes of both
 * in the result without a question to the user.
 */
import type { SensorEditData } from './sensor';
import { SENSOR_RULES } from './sensor-merge';

it('keeps what a colleague has changed on the sensor, and both their photos', () => {
  const photo = (name: string, address: string, isPrimary = false) => ({
    fileName: `${name}.jpg`,
    fileUrl: address,
    isPrimary,
  });
  const opened: SensorEditData = {
    curSensor: { deviceId: 1, label: 'Dairy' },
    selectedStoreId: 1,
    selectedDeptId: 2,
    activeSelected: 1,
    attachmentList: [photo('a', 'x', true), photo('b', 'x')],
  };
  // The user renames the sensor, removes photo a, makes b primary and adds a file. The flag true
  // means the same as the opened 1, so it is no change, and the colleague's 0 wins.
  const mine: SensorEditData = {
    ...opened,
    curSensor: { deviceId: 1, label: 'Dairy left' },
    activeSelected: true,
    attachmentList: [photo('b', 'x', true), { fileName: 'mine.jpg', base64Image: 'data:' }],
  };
  // The new address y alone is no change to a photo, so a stays removed and b takes the new
  // address.
  const present: SensorEditData = {
    ...opened,
    selectedDeptId: 3,
    activeSelected: 0,
    attachmentList: [photo('a', 'y', true), photo('b', 'y'), photo('theirs', 'y')],
  };
  const decide = vi.fn();
  const merged = SENSOR_RULES.merge({ opened, mine, present }, decide);
  expect(decide).not.toHaveBeenCalled();
  expect(merged).toMatchObject({
    curSensor: { deviceId: 1, label: 'Dairy left' },
    selectedDeptId: 3,
    activeSelected: false,
    attachmentList: [
      photo('b', 'y', true),
      photo('theirs', 'y'),
      { fileName: 'mine.jpg', isPrimary: false },
    ],
  });
});
