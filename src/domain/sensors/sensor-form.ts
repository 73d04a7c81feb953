import { isNoId } from '@app/common/records';
import { isImage } from '@app/domain/attachments/file-kinds';
import type { SensorAttachment, SensorEditData } from './sensor';

export const MIN_LEVEL_FOR_DOCUMENTS = 15;
export const MIN_LEVEL_FOR_TEST_MODE = 25;

export function isActive({ activeSelected }: SensorEditData): boolean {
  return ['true', '1'].includes(String(activeSelected));
}

/** Whether the store can't be changed. The first entry of the store list means no store. */
export function isStoreFixed({ storeList, selectedStoreId }: SensorEditData): boolean {
  return storeList?.length === 2 && !isNoId(selectedStoreId);
}

export function isDepartmentFixed({ deptList, selectedDeptId }: SensorEditData): boolean {
  return deptList?.length === 1 && !isNoId(selectedDeptId);
}

/** The marked photo, else the first one. */
export function primaryPhoto(list: readonly SensorAttachment[]): SensorAttachment | undefined {
  const photos = list.filter(({ fileName }) => isImage(fileName));
  return photos.find(({ isPrimary }) => isPrimary) ?? photos.at(0);
}

/** A copy for the portal, in which exactly one photo is primary. */
export function withOnePrimary(list: readonly SensorAttachment[]): SensorAttachment[] {
  const primary = primaryPhoto(list);
  return list.map((attachment) => ({ ...attachment, isPrimary: attachment === primary }));
}
