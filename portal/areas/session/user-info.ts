/*
 * Builds the large record from which the app learns who is logged in, what that person may do and
 * which menus to show. It joins two people of the session: the person whose role is active and the
 * user who logged in. After a role switch these differ, so each field has to take its value from
 * the right one.
 */
import type { UserInfo } from '@app/domain/session/user-info';
import { isDayFirstAccount } from '../../dates';
import type { RequestContext } from '../../operations';
import type { Session } from '../../sessions';
import { DEPARTMENT_LEVEL, STORE_LEVEL, STORE_MANAGER } from '../../store';
import { channelIds } from '../chat/channels';
import { footerMenu, quickLinks } from './profile/menus';
import { focusList } from './focus';
import { permissionsOf } from './permissions';

/** The user record with which every login and role switch answers. */
export function userInfo({ store, address }: RequestContext, session: Session): UserInfo {
  // Permissions, menus, channels and credentials follow the person, while the focus list and the
  // classic settings follow the user.
  const { person, user, focus, token } = session;
  const { org, allRoles } = focus;
  // An unknown position is not an error; its name is then sent as an empty text.
  const position = store.company.positions.find(({ id }) => id === person.position);
  // The fields of quickLinks are spread in the middle, so a field written after them wins over one
  // of the same name.
  return {
    successful: true,
    message: '',
    token,
    offset: 0,
    credential: {
      associateId: person.id,
      focusId: org.id,
      orgId: org.id,
      positionId: person.position,
      allRole: allRoles,
      language: person.language,
    },
    permissionList: permissionsOf(person),
    focusList: focusList(store, user),
    currentOrg: { id: org.id, name: org.name },
    currentPosition: { id: person.position, name: position?.name ?? '' },
    associateName: person.name,
    isManager: person.position >= STORE_MANAGER,
    currentOrgLevel: org.level,
    unitOrgLevel: STORE_LEVEL,
    deptOrgLevel: DEPARTMENT_LEVEL,
    showDateFormatAsddMMyyyy: isDayFirstAccount(person),
    timeZone: org.timeZone ?? null,
    weekStartDay: 1,
    showAppReview: false,
    taServer: address,
    schedulingServer: address,
    gh4Server: address,
    footerMenuOrderList: footerMenu(store, person),
    ...quickLinks(store, person),
    channelIdList: channelIds(store, person),
    overrideConfigMap: user.isClassic ? { USE_SOLLANT30_DASHBOARD: 'false' } : null,
    currentMobileMsgDftScreen: 1,
    showTargetMessage: !!user.isClassic,
  };
}
