/*
 * Answers a load of the home screen with the cards for both places, the place in force and the
 * landing data. loadHome settles the place from the request, the session's kept value or the
 * default, and picks a layout by the person's position. cards then turns each layout text into
 * widget settings, without the cards whose permission the person lacks.
 */
import type { DashboardData } from '@app/domain/home/dashboard';
import {
  type HomeContext,
  isHomeContext,
  type SollantWidgetConfig,
} from '@app/domain/home/widgets';
import type { Credential } from '@app/domain/session/credential';
import type { LoggedInContext } from '../../operations';
import type { Session } from '../../sessions';
import type { Person } from '../../store';
import { landingOf } from '../classic-home/landing';
import { permissionsOf } from '../session/permissions';

type Layout = Record<HomeContext, string>;

/** Codes without their "SOLLANT_", each with its size where that is not 1x1. */
const ASSOCIATE: Layout = {
  AT_WORK:
    'CLIPBOARD:2x2 TIME_PUNCH:2x1 MESSAGES:2x1 NEXT_SHIFTS:2x1 REQUESTS:2x1 ACTUAL_HOURS STORE_TALK NEWS:2x1',
  AWAY: 'NEXT_SHIFTS:2x1 AVAILABLE_SHIFTS:2x2 ACTUAL_HOURS MESSAGES REQUESTS:2x2 NEWS:2x1',
};
/**
 * replace does nothing when its text is not found, so rewording ASSOCIATE can drop these changes
 * without an error. SENSORS and MESSAGES, both 1x1, fill the space of the one 2x1 card.
 */
const DEPARTMENT_LEAD: Layout = {
  ...ASSOCIATE,
  AT_WORK: ASSOCIATE.AT_WORK.replace('MESSAGES:2x1', 'SENSORS MESSAGES'),
  AWAY: ASSOCIATE.AWAY.replace('NEWS', 'TIME_OFF:2x1 NEWS'),
};
const SUPERVISOR: Layout = {
  AT_WORK:
    'MONITOR_TASKS:2x2 MANAGE_REQUESTS:2x1 SENSORS MESSAGES TEAM:2x2 TA_EXCEPTIONS:2x2 REPORTS:2x1 ANALYTICS:2x1 CLIPBOARD:2x1',
  AWAY: 'MANAGE_REQUESTS:2x1 TA_EXCEPTIONS:2x1 NEXT_SHIFTS:2x1 ANALYTICS:2x1 NEWS:2x1',
};
const DISTRICT_MANAGER: Layout = {
  AT_WORK:
    'ANALYTICS:2x1 MONITOR_TASKS:2x2 SENSORS:2x2 REPORTS:2x2 MANAGE_REQUESTS:2x1 MESSAGES:2x2 NEWS:2x1',
  AWAY: 'ANALYTICS:2x1 MESSAGES:2x1 REPORTS NEWS:2x1',
};

/** By position: associate, department lead, store manager, district manager. */
const BY_POSITION = [ASSOCIATE, ASSOCIATE, DEPARTMENT_LEAD, SUPERVISOR, DISTRICT_MANAGER];

/** The permissions without which a card would stay empty. */
const REQUIRED_PERMISSIONS: Partial<Record<string, string>> = {
  ACTUAL_HOURS: 'DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY',
  STORE_TALK: 'MOBILE_COMMUNITY',
};

/** Where each session's user is: at work when it begins, then as the user chooses. */
const places = () => new WeakMap<Session, HomeContext>();

export function loadHome(
  { paramString4 }: Credential,
  { store, session }: LoggedInContext,
): DashboardData {
  const kept = store.records(places);
  // The flag is read here before it is set below. A place sent while it is unset is ignored, so a
  // session with nothing kept starts AT_WORK; later a valid place wins, and other input leaves the
  // kept one.
  const named = session.isHomeLoaded && isHomeContext(paramString4) ? paramString4 : undefined;
  const place = named ?? kept.get(session) ?? 'AT_WORK';
  kept.set(session, place);
  session.isHomeLoaded = true;
  const layout = BY_POSITION[session.person.position] ?? ASSOCIATE;
  return {
    message: '',
    sollant30Widgets: [],
    sollant30WidgetsAway: cards(layout.AWAY, session.person),
    sollant30WidgetsAtWork: cards(layout.AT_WORK, session.person),
    sollant30LayoutMode: place,
    landing: landingOf(session.person),
  };
}

function cards(layout: string, person: Person): SollantWidgetConfig[] {
  const permissions = permissionsOf(person);
  const shown = layout.split(' ').filter((card) => {
    // The lookup uses the whole entry, size included. ACTUAL_HOURS matches because the layouts
    // list it without a size; as ACTUAL_HOURS:2x1 it would pass unchecked.
    const needed = REQUIRED_PERMISSIONS[card];
    return !needed || permissions.includes(needed);
  });
  // Numbering after the filter keeps displayOrder running from 1 without gaps when cards are
  // dropped.
  return shown.map((card, index) => {
    const [code, size = '1x1'] = card.split(':');
    return { widgetCode: `SOLLANT_${code}`, size, displayOrder: index + 1 };
  });
}
