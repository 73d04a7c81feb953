/** An option that the portal offers with a list reply; filter screens send the list back with their choice. */
interface FilterItem {
  itemId: number;
  itemName: string;
  isSelected: boolean;
}

/**
 * The envelope of every portal request: who asks, and the generic slots in which an operation finds its arguments.
 * The portal may add members of its own; they travel along unchanged.
 */
export interface Credential extends Partial<CredentialSlots> {
  associateId: number;
  focusId: number;
  orgId?: number;
  positionId?: number;
  allRole?: boolean;
  language?: string;
  version?: string | number;
  /** Present only when true. */
  applyMonitorBySummaryOrgLevel?: boolean;
  dashboardLayoutVariant?: string;
  booleanItems?: FilterItem[];
}

export interface CredentialSlots {
  paramLong1: number | string | null;
  paramLong2: number | string | null;
  paramLong3: number | string | null;
  paramLongs: number[] | null;
  paramInt1: number | string | null;
  paramInt2: number | string | null;
  paramString1: string | null;
  paramString2: string | null;
  paramString3: string | null;
  paramString4: string | null;
  paramString5: string | null;
  paramString6: string | null;
  paramString7: string | null;
  paramBool1: boolean | null;
  paramBool2: boolean | null;
  paramBool3: boolean | null;
}

/** Changes with the user, their store and their role. */
export function roleKey(credential: Credential | undefined): string {
  if (!credential) return '';
  const { focusId, associateId, orgId, positionId, allRole } = credential;
  return [focusId, associateId, orgId, positionId, allRole ? 1 : 0].join(':');
}
