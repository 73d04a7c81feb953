/*
 * Answers the app's sensor requests: listing and filtering devices, showing history and open
 * alerts, opening and saving the sensor form, and muting. The operations find devices through
 * devicesInReach or findDevice, check the caller's permission before a change, and leave the
 * details to the device, form and history modules. Viewing and editing operations turn a request
 * down through refuse, while muting reports its outcome in errorMsg. The one value this code
 * writes itself is mutedUntil, directly on the device.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { SensorOperations } from '@app/domain/sensors/operations';
import { type SensorAlert, SensorStatus } from '@app/domain/sensors/sensor';
import { MIN_LEVEL_FOR_CHOSEN_STATUSES } from '@app/domain/sensors/sensor-status';
import { choices } from '../../choices';
import { readDateTimeText } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { permissionsOf } from '../session/permissions';
import {
  type Device,
  devicesInReach,
  findDevice,
  sensorRecord,
  statusOf,
  UNKNOWN_SENSOR,
} from './devices';
import { departmentsOf, formOf, isSpare, saveDevice } from './form';
import { alertsOf, historyOf } from './history';

/** Sensors that need attention come first. */
const STATUSES = [
  { value: SensorStatus.Excursion, label: 'Excursion' },
  { value: SensorStatus.Offline, label: 'Offline' },
  { value: SensorStatus.Active, label: 'Active' },
  { value: SensorStatus.Inactive, label: 'Inactive' },
  { value: SensorStatus.Deleted, label: 'Deleted' },
];
const MAY_NOT_MANAGE = 'You may not change sensors.';

export const sensors: Operations<SensorOperations> = {
  getSensorList: ({ selectedStoreId, selectedDeptId, selectedStatusId }, context) => {
    const { store, session, configuration } = context;
    // A missing setting becomes NaN, which fails the comparison, so the chosen statuses are then
    // ignored.
    const filtersStatus =
      Number(configuration['NEED_SEVER_CODE_VERSION']) >= MIN_LEVEL_FOR_CHOSEN_STATUSES;
    // The ids become numbers because includes compares strictly. An empty list switches the status
    // filter below off.
    const statuses = (filtersStatus && selectedStatusId?.map(Number)) || [];
    // The position in STATUSES is the sort key: Excursion gets 0 and Deleted gets 4. A status
    // missing from that table would get -1 and land at the front.
    const rank = (device: Device) => STATUSES.findIndex(({ value }) => value === statusOf(device));
    // The filters produce new arrays, so sorting does not reorder the list that devicesInReach
    // returned. Devices with the same status keep their relative order.
    const found = devicesInReach(context)
      .filter((device) => !selectedStoreId || device.store === Number(selectedStoreId))
      .filter((device) => !selectedDeptId || device.department === Number(selectedDeptId))
      .filter((device) => !statuses.length || statuses.includes(statusOf(device)))
      .sort((one, other) => rank(one) - rank(other));
    return {
      message: '',
      sensorList: found.map((device) => sensorRecord(device, context)),
      statusList: STATUSES,
      storeList: choices(store.storesOf(session.focus.org)),
      deptList: choices(store.company.departments),
      selectedStoreId: selectedStoreId ?? null,
      selectedDeptId: selectedDeptId ?? null,
      selectedStatusId: statuses,
      useCelsius: false,
      readingAlertListForView: openAlerts(found, context),
    };
  },
  getSensorDataForAboveStore: (_list, context) => ({
    message: '',
    useCelsius: false,
    readingAlertListForView: openAlerts(devicesInReach(context), context),
  }),
  getSelectedSensorHistory: ({ paramLong1 }, context) => {
    const device = findDevice(paramLong1, context);
    return device ? historyOf(device, context) : refuse(UNKNOWN_SENSOR);
  },
  enterCreateSensor: (_credential, context) =>
    mayManage(context) ? formOf(undefined, context) : refuse(MAY_NOT_MANAGE),
  enterEditSensor: ({ paramLong1 }, context) => {
    const device = findDevice(paramLong1, context);
    // The permission is tested before the result of the lookup, so a person without it gets the
    // same refusal whether or not the device exists.
    if (!mayManage(context)) return refuse(MAY_NOT_MANAGE);
    return device ? formOf(device, context) : refuse(UNKNOWN_SENSOR);
  },
  // Clears the chosen department along with the new list, since the old choice belonged to the
  // previous store.
  getDeptToListByStore: ({ selectedStoreId }, { store }) => ({
    deptList: departmentsOf(selectedStoreId, store),
    selectedDeptId: null,
  }),
  checkSerialNumber: ({ curSensor }, { store }) => ({
    serialNumberRight: isSpare(curSensor?.serialNumber ?? '', store),
  }),
  saveSensor: (form, context) =>
    mayManage(context) ? saveDevice(form, context) : refuse(MAY_NOT_MANAGE),
  muteSelectedSensor: ({ paramLong1, paramString3 }, context) => {
    // The end is in the device's time zone, which is this machine's and not always the store's.
    const end = paramString3 && readDateTimeText(paramString3, context.session.person);
    // Without an end the mute is endless: Infinity passes the NaN check in muteUntil, while an
    // invalid date yields NaN and is refused there.
    return muteUntil(end ? end.getTime() : Infinity, paramLong1, context);
  },
  // Zero, the start of 1970 in milliseconds, replaces a timed or an endless mute alike.
  unmuteSelectedSensor: ({ paramLong1 }, context) => muteUntil(0, paramLong1, context),
};

function mayManage({ session }: LoggedInContext): boolean {
  return permissionsOf(session.person).includes('SENSOR_MANAGEMENT_MANGE');
}

/**
 * An alert counts as open as long as it has no endTime.
 */
function openAlerts(devices: Device[], context: LoggedInContext): SensorAlert[] {
  return devices.flatMap((device) => alertsOf(device, context)).filter(({ endTime }) => !endTime);
}

/**
 * Shared by muting and unmuting; end is in milliseconds. The device changes only after the
 * permission, the device and the time have passed their checks, and an empty errorMsg means
 * success.
 */
function muteUntil(end: number, id: unknown, context: LoggedInContext): PortalReply {
  const device = findDevice(id, context);
  if (!permissionsOf(context.session.person).includes('ALLOW_MANUAL_MUTE'))
    return { errorMsg: 'You may not mute sensors.' };
  if (!device) return { errorMsg: UNKNOWN_SENSOR };
  if (Number.isNaN(end)) return { errorMsg: 'The end of the mute is not a time.' };
  device.mutedUntil = end;
  return { errorMsg: '' };
}
