import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

export const SensorStatus = {
  Active: 1,
  /** The readings are out of range. */
  Excursion: 2,
  Offline: 3,
  Inactive: 4,
  Deleted: 5,
} as const;

export interface SensorRecord {
  deviceId: number;
  label?: string;
  serialNumber?: string;
  orgName?: string;
  /** Sent as a number or as text. */
  status: number | string;
  /** Muting is only available if this is set. */
  isMute?: boolean;
  isTestMode?: boolean;
  latestTemperature?: number | null;
  tempRangeMin?: number | null;
  tempRangeMax?: number | null;
  lastReading?: string;
  latestBattery?: number | string;
  showPhoto?: boolean;
  name?: string;
  sensorName?: string;
}

export interface SensorAlert {
  readingAlertId: number;
  alertNumber: number | string;
  /** 1 and 2 temperature, 3 battery, 4 others. */
  alertType: number;
  deviceId: number;
  label?: string;
  orgType?: string;
  startTime: string;
  endTime?: string | null;
  resolutionTime?: string | null;
  /** Degrees, or percent for the battery. */
  maxDeviation?: number;
  alertCause?: string;
  /** 1 or 2 where a task was created for the alert. */
  statusAssign?: number;
}

/** The sensors with the filter for them. The record is sent back as the next request. */
export interface SensorListData extends PortalReply {
  credential?: Credential;
  sensorList?: SensorRecord[];
  statusList?: Choice[];
  storeList?: Choice[];
  deptList?: Choice[];
  selectedStoreId?: number | string | null;
  selectedDeptId?: number | string | null;
  selectedStatusId?: (number | string)[];
  useCelsius?: boolean;
  readingAlertListForView?: SensorAlert[];
}

export interface SensorReading {
  savedTime: string;
  temperature: number | null;
}

/** A photo or document of a sensor. */
export interface SensorAttachment {
  fileName: string;
  /** Set only for files that are stored on the portal. */
  fileUrl?: string;
  /** The content of a new one, as a data URL. */
  base64Image?: string;
  isPrimary?: boolean;
}

/** One sensor with its readings and alerts of a period. */
export interface SensorDetail extends PortalReply {
  curSensor?: SensorRecord;
  historyTitle?: string;
  startTimeForViewReadingHistory?: string;
  endTimeForViewReadingHistory?: string;
  readingListForView?: SensorReading[];
  lowTemp?: number | null;
  highTemp?: number | null;
  /** The start and end of times without monitoring. */
  unscheduleRangeList?: [string, string][];
  readingAlertListForView?: SensorAlert[];
  attachmentList?: SensorAttachment[];
  tamRisMapSrc?: string | null;
  tamRisPhotoSrc?: string | null;
  useCelsius?: boolean;
}

/** The form of a new or existing sensor. It is sent back whole with every request. */
export interface SensorEditData extends PortalReply {
  credential?: Credential;
  curSensor?: Partial<SensorRecord>;
  /** Whether the serial number is that of a device that can be added; null before a lookup. */
  serialNumberRight?: boolean | null;
  storeList?: Choice[];
  selectedStoreId?: ChoiceId;
  deptList?: Choice[];
  selectedDeptId?: ChoiceId;
  tamrisMapList?: Choice[];
  selectedMapId?: ChoiceId;
  tamrisTempThresholdList?: Choice[];
  selectedThresholdId?: ChoiceId;
  tamrisAlertProfileItemList?: Choice[];
  selectedAlertProfileId?: ChoiceId;
  tamrisAlertScheduleItemList?: Choice[];
  selectedAlertScheduleId?: ChoiceId;
  /** Arrives as a boolean, a number or a text. */
  activeSelected?: boolean | number | string | null;
  attachmentList?: SensorAttachment[];
  /** The photo, for portals that don't accept documents. */
  base64Image?: string;
  canEdit?: boolean;
}

export type ChoiceId = Choice['value'] | null;
