/*
 * Merges three versions of a sensor form: as it was opened, as the user changed it, and as it is
 * at present. Each version is first flattened, so that the sensor's own entries follow the same
 * field rules as the selections; afterwards they return to curSensor. Attachments are merged
 * separately by file name, and the primary mark is settled last because the list merge does not
 * look at it.
 */
import { labelOf } from '@app/common/records';
import { text } from '@app/common/text';
import {
  fieldRules,
  type GroupVersion,
  mapVersions,
  mergeLists,
  type RecordRules,
} from '@app/domain/portal/merge';
import type { SensorAttachment, SensorEditData } from './sensor';
import { isActive, primaryPhoto } from './sensor-form';

/** The form with the sensor's own entries beside the others. */
type FlatForm = SensorEditData & { label?: unknown; serialNumber?: unknown; isTestMode?: unknown };

const onOff = (value: unknown) => text(value ? 'common.yes' : 'common.no');

/**
 * Each entry holds a label key, the field with the chosen id and the list that has the name for
 * that id. The literal types from "as const" let the form be indexed with these names.
 */
const CHOICES = [
  ['additionalTranslation.Map', 'selectedMapId', 'tamrisMapList'],
  ['sensor.createSensor.temperatureThresholds', 'selectedThresholdId', 'tamrisTempThresholdList'],
  ['sensor.createSensor.alertProfile', 'selectedAlertProfileId', 'tamrisAlertProfileItemList'],
  ['schedule.Schedule', 'selectedAlertScheduleId', 'tamrisAlertScheduleItemList'],
] as const;

const FIELDS = fieldRules<FlatForm>([
  {
    label: 'sensor.createSensor.serialNumber',
    fields: ['serialNumber'],
    words: ({ serialNumber }) => String(serialNumber ?? ''),
  },
  {
    label: 'supervisor.createNewStoreTask.Description',
    fields: ['label'],
    words: ({ label }) => String(label ?? ''),
  },
  {
    label: 'supervisor.ta.Store',
    fields: ['selectedStoreId', 'selectedDeptId'],
    along: ['deptList'],
    // Empty names are dropped, so a store without a department gets no trailing comma.
    words: (form) =>
      [labelOf(form.storeList, form.selectedStoreId), labelOf(form.deptList, form.selectedDeptId)]
        .filter(Boolean)
        .join(', '),
  },
  ...CHOICES.map(([label, field, list]) => ({
    label,
    fields: [field],
    words: (form: FlatForm) => labelOf(form[list], form[field]),
  })),
  {
    label: 'additionalTranslation.Active',
    fields: ['activeSelected'],
    // The flag is already a boolean here, thanks to flat. The raw text '0' would be truthy and
    // read as yes.
    words: ({ activeSelected }) => onOff(activeSelected),
  },
  {
    label: 'sensor.TestMode',
    fields: ['isTestMode'],
    words: ({ isTestMode }) => onOff(isTestMode),
  },
  {
    label: 'additionalTranslation.Attachments',
    fields: ['base64Image'],
    // Image data can't be shown as words, so the heading stands in for it.
    words: () => text('additionalTranslation.Attachments'),
  },
]);

/** Stored files come back with another address each time, so their names tell whether one was added or removed. */
const ATTACHMENTS = {
  isSame: (one: SensorAttachment, other: SensorAttachment) => one.fileName === other.fileName,
  // With the name as the content too, two entries of the same name never differ, whatever their
  // address or primary mark.
  content: ({ fileName }: SensorAttachment) => fileName,
};

export const SENSOR_RULES: RecordRules<SensorEditData, GroupVersion<FlatForm>> = {
  merge(versions, decide) {
    // These three are taken out so that they don't remain at the top level of the returned form.
    const { label, serialNumber, isTestMode, ...form } = FIELDS.merge(
      mapVersions(versions, flat),
      decide,
    );
    const files = mapVersions(versions, ({ attachmentList }) => attachmentList ?? []);
    const merged = mergeLists(ATTACHMENTS, files, ({ mine }) => mine);
    // Compares the photos that count as primary, which can also be the first one if none is
    // marked. If the user went from a to b, all marks are rewritten and only files named like b
    // get one. If the user kept the photo, the merged marks stay as they are.
    const [opened, mine] = [files.opened, files.mine].map((list) => primaryPhoto(list)?.fileName);
    const isPrimary = ({ fileName }: SensorAttachment) => fileName === mine;
    return {
      ...form,
      curSensor: {
        ...form.curSensor,
        label,
        serialNumber,
        isTestMode,
      } as SensorEditData['curSensor'],
      attachmentList:
        mine === opened ? merged : merged.map((file) => ({ ...file, isPrimary: isPrimary(file) })),
    };
  },
  shown: FIELDS.shown,
};

/**
 * Lifts the sensor's own entries to the top level, as undefined if there is no sensor. The active
 * flag becomes a boolean, so that 1, '1' and true don't look like different values in the merge.
 */
function flat(form: SensorEditData): FlatForm {
  const { label, serialNumber, isTestMode } = form.curSensor ?? {};
  return { ...form, label, serialNumber, isTestMode, activeSelected: isActive(form) };
}
