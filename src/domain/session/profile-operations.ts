/*
 * Maps each profile operation to the request it takes and the reply it gives, and declares the
 * shapes used by these calls. It holds types alone, so nothing here checks at run time what the
 * portal sends. Most reply fields are optional, and callers have to cope with their absence.
 */
import type { QuickLinkData } from '@app/domain/home/quick-links';
import type { Choice } from './choice';
import type { ContactData, ContactUsRequest } from './contact';
import type { Credential } from './credential';
import type { MessageFilterSettings } from './message-filter';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { FooterMenuEntry, UserInfo } from './user-info';
import type { Call } from '@app/domain/portal/services';

/** The operations for the user's own settings, and small services that several screens use. */
export interface ProfileOperations {
  findContact: Call<Credential, ContactData>;
  submitContactUs: Call<ContactUsRequest, PortalReply>;
  enterMessageFilter: Call<Credential, MessageFilterSettings>;
  saveMessageFilter: Call<MessageFilterSettings, PortalReply>;
  /**
   * Takes the whole user info and answers with both lists, the added links and those still
   * available.
   */
  saveQuickLink: Call<UserInfo, QuickLinkLists>;
  /**
   * The reply can be null, and even a reply that is there may lack userInfo, so both need a check
   * before use.
   */
  saveFooterMenuOrder: Call<FooterMenuOrder, FooterMenuReply | null>;
  initOrgSelector: Call<Credential, OrgSelector>;
  /**
   * Request and reply have the same shape, so the selector from initOrgSelector can be passed on
   * here and replaced by the answer.
   */
  changeOrgLevelForOrg: Call<OrgSelector, OrgSelector>;
  getWeather: Call<{ latitude: number; longitude: number }, Weather>;
}

export interface QuickLinkLists extends PortalReply {
  addedQuickLinkDataList?: QuickLinkData[];
  unAddedQuickLinkDataList?: QuickLinkData[];
}

interface FooterMenuOrder {
  credential: Credential;
  footerMenuOrderList: FooterMenuEntry[];
}

export interface FooterMenuReply extends PortalReply {
  userInfo?: UserInfo;
}

/** The organizations that a supervisor's lists include. */
export interface OrgSelector extends PortalReply {
  credential?: Credential;
  orgLevelList?: Choice[];
  selectedOrgLevel?: number | string | null;
  orgList?: Choice[];
  selectedOrgsList?: (number | string)[];
  deptOrgTypeList?: Choice[];
  selectedDeptOrgTypeList?: (number | string)[];
  subDeptOrgTypeList?: Choice[];
  selectedSubDeptOrgTypeList?: (number | string)[];
}

interface Weather extends PortalReply {
  name?: string;
  /**
   * The temperatures are required within main, but main itself can be missing.
   */
  main?: { temp_min: number; temp: number };
  /** The icon is a code such as "01d" by day and "01n" by night. */
  weather?: { main: string; icon: string }[];
}
