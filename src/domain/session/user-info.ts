import type { QuickLinkData } from '@app/domain/home/quick-links';
import type { Credential } from './credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** A store or role in which the user can work. "ALL" as `idString` means all roles at once. */
export interface FocusEntry {
  id: number | null;
  idString: string | null;
  name: string;
}

interface NamedRecord {
  id?: number;
  name: string;
}

/** An entry of the footer. The whole entry is sent back when the user saves a new order. */
export interface FooterMenuEntry {
  menuId?: string | number | null;
  icon?: string | null;
  name?: string | null;
  footerMenuPath?: string | null;
  displayOrder?: number | null;
  badge?: string | number | boolean | null;
}

/** The logged-in user, as the login reply describes them. Unknown fields are kept. */
export interface UserInfo extends PortalReply {
  successful: boolean;
  /** A text that the user must accept before entering. */
  agreement?: string | null;
  token?: string | null;
  offset?: string | number | null;
  credential: Credential;
  permissionList?: string[] | null;
  focusList?: FocusEntry[] | null;
  currentOrg?: NamedRecord | null;
  currentPosition?: NamedRecord | null;
  associateName?: string | null;
  isManager?: boolean;
  /** Levels grow from the top of the hierarchy down. */
  currentOrgLevel?: number | null;
  unitOrgLevel?: number | null;
  deptOrgLevel?: number | null;
  showDateFormatAsddMMyyyy?: boolean;
  /** The store's time zone by its IANA name, such as "America/Chicago"; without one the device's own counts. */
  timeZone?: string | null;
  /** The first day of the user's week: 0 Sunday to 6 Saturday. */
  weekStartDay?: number | null;
  showAppReview?: boolean | string;
  taServer?: string | null;
  schedulingServer?: string | null;
  gh4Server?: string | null;
  /** Proves the user to the server of the production records. */
  imsToken?: string | null;
  overrideConfigMap?: Record<string, string | number | boolean | null> | null;
  /** Names with commas; some portals send a list of them. */
  disabledModulesOnShared?: string | readonly string[] | null;
  disabledModulesOnPersonal?: string | readonly string[] | null;
  footerMenuOrderList?: FooterMenuEntry[] | null;
  addedQuickLinkDataList?: QuickLinkData[] | null;
  unAddedQuickLinkDataList?: QuickLinkData[] | null;
  channelIdList?: number[] | null;
  currentMobileMsgDftScreen?: number | null;
  showTargetMessage?: boolean;
}
