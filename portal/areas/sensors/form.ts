/*
 * Fills the form for a sensor and saves what comes back. The form carries ids from the fixed lists
 * below, which saveDevice turns into device settings, while formOf does the reverse. Saving runs
 * its checks first, then stores uploads, and last changes the shared list of devices, so a refused
 * form changes neither.
 */
import { documentType, isImage } from '@app/domain/attachments/file-kinds';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { SensorEditData } from '@app/domain/sensors/sensor';
import { choices } from '../../choices';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { keepUpload } from '../../uploads';
import {
  ALWAYS,
  attachmentsOf,
  type Device,
  devices,
  findDevice,
  sensorRecord,
  STORE_HOURS,
  UNKNOWN_SENSOR,
} from './devices';

/**
 * A device keeps the range and not the id, so formOf finds the choice by comparing ranges as text,
 * such as "33,41"; ranges must differ between entries. A range that is not listed selects nothing.
 */
const THRESHOLDS = [
  { id: 1, name: 'Cooler, 33 to 41 °F', range: [33, 41] },
  { id: 2, name: 'Freezer, -10 to 5 °F', range: [-10, 5] },
  { id: 3, name: 'Fresh meat, 30 to 38 °F', range: [30, 38] },
  { id: 4, name: 'Produce, 36 to 45 °F', range: [36, 45] },
];
const MAPS = [{ id: 1, name: 'Floor plan' }];
const PROFILES = [
  { id: 1, name: 'Department lead, then store manager' },
  { id: 2, name: 'Store manager at once' },
];
const SCHEDULES = [
  { id: ALWAYS, name: 'Around the clock' },
  { id: STORE_HOURS, name: 'Store hours' },
];
/** The path of a file on this portal, in whatever address the app has for it. */
const OWN_FILE = /documents\/.+$/;
/** The devices that the company has bought. */
const SERIAL_NUMBERS = /^KS-[78]\d\d$/;

export function formOf(device: Device | undefined, context: LoggedInContext): SensorEditData {
  const stores = context.store.storesOf(context.session.focus.org);
  // A new sensor gets the user's store if there is just one; without a store the department list
  // stays empty.
  const selectedStoreId = device?.store ?? (stores.length === 1 ? stores[0].id : null);
  return {
    message: '',
    curSensor: device
      ? sensorRecord(device, context)
      : { serialNumber: '', label: '', isTestMode: false },
    serialNumberRight: null,
    storeList: [{ value: '', label: 'No store' }, ...choices(stores)],
    selectedStoreId,
    deptList: departmentsOf(selectedStoreId, context.store),
    selectedDeptId: device?.department ?? null,
    tamrisMapList: choices(MAPS),
    selectedMapId: device?.map ?? null,
    tamrisTempThresholdList: choices(THRESHOLDS),
    selectedThresholdId:
      THRESHOLDS.find(({ range }) => String(range) === String(device?.range))?.id ?? null,
    tamrisAlertProfileItemList: choices(PROFILES),
    selectedAlertProfileId: device?.alertProfile ?? PROFILES[0].id,
    tamrisAlertScheduleItemList: choices(SCHEDULES),
    selectedAlertScheduleId: device?.alertSchedule ?? ALWAYS,
    activeSelected: device?.isActive ?? true,
    attachmentList: device ? attachmentsOf(device, context) : [],
  };
}

export function departmentsOf(storeId: unknown, { company }: Store) {
  return storeId ? choices(company.departments) : [];
}

/**
 * KS-812 is spare until a device has it, KS-912 never is. The search covers the devices of every
 * store, so a number used outside the user's reach also counts as taken.
 */
export function isSpare(serialNumber: string, store: Store): boolean {
  const isInUse = store.records(devices).some((device) => device.serialNumber === serialNumber);
  return SERIAL_NUMBERS.test(serialNumber) && !isInUse;
}

export function saveDevice(form: SensorEditData, context: LoggedInContext): PortalReply {
  const { store, session } = context;
  const { deviceId, serialNumber = '', label = '', isTestMode = false } = form.curSensor ?? {};
  // Looks only in the user's stores, so an id from elsewhere is refused as unknown.
  const known = deviceId ? findDevice(deviceId, context) : undefined;
  // A sensor that keeps its number must skip isSpare, which would find the sensor itself and call
  // the number taken. For a new sensor known is undefined, so the number is checked.
  const isOtherDevice = serialNumber !== known?.serialNumber;
  const home = store
    .storesOf(session.focus.org)
    .find(({ id }) => id === Number(form.selectedStoreId));
  const range = THRESHOLDS.find(({ id }) => id === Number(form.selectedThresholdId))?.range;
  if (deviceId && !known) return refuse(UNKNOWN_SENSOR);
  if (!serialNumber) return refuse('Enter the serial number.');
  if (isOtherDevice && !isSpare(serialNumber, store))
    return refuse(`No free sensor has the serial number ${serialNumber}.`);
  if (!label.trim()) return refuse('Enter a description.');
  if (!home || !form.selectedDeptId) return refuse('Choose a store and a department.');
  if (!range) return refuse('Choose the temperature thresholds.');

  const all = store.records(devices);
  const settings = {
    serialNumber,
    name: label.trim(),
    store: home.id,
    department: Number(form.selectedDeptId),
    range,
    isActive: form.activeSelected === true,
    isTestMode,
    map: Number(form.selectedMapId) || null,
    alertProfile: Number(form.selectedAlertProfileId) || null,
    alertSchedule: Number(form.selectedAlertScheduleId) || null,
    files: filesOf(form, context),
  };
  // Values for a new or exchanged sensor: a known reading is kept, otherwise it is the middle of
  // the range, 37 for 33 to 41.
  const fresh = { battery: 100, reading: known?.reading ?? (range[0] + range[1]) / 2 };
  if (known) {
    // With an unchanged number the last argument is false, which Object.assign ignores, so battery
    // and reading stay.
    Object.assign(known, settings, isOtherDevice && fresh);
    return DONE;
  }
  const id = Math.max(...all.map((device) => device.id)) + 1;
  const now = Date.now();
  all.push({ ...settings, ...fresh, id, installed: now, troubleSince: now, mutedUntil: 0 });
  return DONE;
}

/** The single photo of older apps becomes the primary one. */
function filesOf(form: SensorEditData, { store }: LoggedInContext): Device['files'] {
  const single = form.base64Image && {
    fileName: 'Photo.jpeg',
    base64Image: form.base64Image,
    isPrimary: true,
  };
  const listed = form.attachmentList ?? [];
  // Listed files lose their mark, so that the single photo is the one primary file.
  const sent: typeof listed = single
    ? [single, ...listed.map((file) => ({ ...file, isPrimary: false }))]
    : listed;
  // New content is stored and gets its path from keepUpload; a file without content keeps the path
  // cut from its address. A file with neither is dropped, and one that is not an image cannot be
  // primary.
  return sent.flatMap(({ fileName, fileUrl, base64Image, isPrimary = false }) => {
    const path = base64Image
      ? keepUpload(store, withTypeOf(fileName, base64Image), fileName)
      : OWN_FILE.exec(fileUrl ?? '')?.[0];
    return path ? { fileName, path, isPrimary: isPrimary && isImage(fileName) } : [];
  });
}

/** Every upload claims to be a JPEG picture. */
function withTypeOf(fileName: string, dataUrl: string): string {
  return isImage(fileName) ? dataUrl : dataUrl.replace('image/jpeg', documentType(fileName));
}
