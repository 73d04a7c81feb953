/** An option in the portal's reply to a list. Filter pages send the options back with the user's selection. */
interface FilterItem {
  itemId: number;
  itemName: string;
  isSelected: boolean;
}

/**
 * Sent with every request to the portal. It identifies the user, and has the generic slots for an operation's
 * arguments. Fields that the portal has added are sent back unchanged.
 */
export interface Credential extends Partial<CredentialSlots> {
  associateId: number;
  focusId: number;
  orgId?: number;
  positionId?: number;
  allRole?: boolean;
  language?: string;
  version?: string | number;
  /** Included only if true. */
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

/** The user, store and role that such a key names. */
export function credentialOfRole(key: string): Credential {
  const [focusId, associateId, orgId, positionId, allRole] = key.split(':').map(Number);
  return { focusId, associateId, orgId, positionId, allRole: !!allRole };
}
