import { isImage } from '@app/domain/attachments/file-kinds';
import type { SensorAttachment, SensorDetail } from './sensor';

export interface SensorResources {
  map?: string;
  /** Addresses, the sensor's own photo first. */
  pictures: string[];
  documents: SensorAttachment[];
}

/**
 * The map and pictures of a sensor. Its own photo is the primary attachment, which the portal sends in a separate
 * field.
 */
export function sensorResources(detail: SensorDetail): SensorResources {
  const attachments = detail.attachmentList ?? [];
  const images = attachments.filter(({ fileName, isPrimary }) => isImage(fileName) && !isPrimary);
  const addresses = [detail.tamRisPhotoSrc, ...images.map(({ fileUrl }) => fileUrl)];
  return {
    map: detail.tamRisMapSrc || undefined,
    pictures: addresses.flatMap((address) => address || []),
    documents: attachments.filter(({ fileName }) => !isImage(fileName)),
  };
}

export function hasResources(detail: SensorDetail): boolean {
  const { map, pictures, documents } = sensorResources(detail);
  return !!map || pictures.length + documents.length > 0;
}
