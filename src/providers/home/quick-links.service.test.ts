/*
 * Checks which quick links a user is offered and where a tap on one leads. QuickLinks and Modules
 * are real, so the permission rules themselves are exercised; only the two ends are replaced, and
 * both write to the list `opened`. The user is put straight into the global `appState`, which
 * outlives a test and is therefore reset after each one.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { QuickLinkData } from '@app/domain/home/quick-links';
import type { UserInfo } from '@app/domain/session/user-info';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Modules } from '@app/providers/navigation/modules.service';
import { QuickLinks } from './quick-links.service';

const link = (quickLinkPath: string, groupName = ''): QuickLinkData => ({
  name: '',
  icon: '',
  quickLinkPath,
  groupName,
});

describe('QuickLinks', () => {
  let opened: string[];
  let quickLinks: QuickLinks;

  const logIn = (user: Partial<UserInfo>) => (appState.userInfo = user as UserInfo);
  // Starts a new list for each tap, so one test can tap many times. The user is a manager by
  // default, so when a tap opens nothing, a missing permission is the reason and not the role.
  const tap = async (tapped: QuickLinkData, permissionList: string[], isManager = true) => {
    opened = [];
    logIn({ permissionList, isManager });
    await quickLinks.open(tapped);
    return opened;
  };

  beforeEach(() => {
    const show = (address: string) => opened.push(`outside ${address}`);
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: AttachmentViewer, useValue: { show } }],
    });
    const modules = TestBed.inject(Modules);
    // Only `open` is replaced. `isOffered` stays real, and it is what decides these tests.
    vi.spyOn(modules, 'open').mockImplementation(async (key) => void opened.push(key));
    quickLinks = TestBed.inject(QuickLinks);
  });
  afterEach(() => (appState.userInfo = null));

  it.each<[string, string[], boolean]>([
    ['schedule', ['MODULE_LS'], false],
    ['available-shifts', ['MODULE_LS', 'DDS_REQUESTS_APP_REQ'], false],
    ['shared-schedule', ['MODULE_LS'], false],
    ['review-requests', ['MODULE_LS', 'DDS_REQUESTS_VIEW_REQ_LIST'], false],
    ['hours-and-pay', ['DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'], false],
    ['message-list', ['MODULE_MESSAGE'], false],
    ['channel-list', ['MOBILE_COMMUNITY'], false],
    ['news-list', [], false],
    ['report-card-list', [], false],
    ['manage-news-list', [], false],
    ['sup-request-list', ['MODULE_LS', 'DDS_REQUESTS_APP_REQ'], true],
    ['virtual-schedule-list', ['MODULE_LS', 'MOBILE_SUPERVISOR_VIR_SCH'], true],
    ['schedule-edit-filter', ['MODULE_LS', 'DDS_OP_MGMT_WALL_SCHEDULE'], true],
    ['create-new-ticket', ['EEM_TICKET_CREATE'], false],
  ])('opens "%s" only with all of %j (managers only: %s)', async (path, needed, forManagers) => {
    expect(await tap(link(path), needed)).toEqual([path]);
    expect(await tap(link(path), needed, false)).toEqual(forManagers ? [] : [path]);
    // Leaves out one permission at a time, to prove that each is needed. Rows without permissions
    // skip this loop.
    for (const missing of needed) {
      expect(
        await tap(
          link(path),
          needed.filter((code) => code !== missing),
        ),
      ).toEqual([]);
    }
  });

  // The name "constructor" is inherited by every plain object, so a careless lookup by path would
  // find it. The web address has no group here, and without one it does not count as external.
  it.each([
    'Logout',
    'Setting',
    'my-task-todo',
    'communication',
    'constructor',
    'https://example.com',
    '',
  ])('opens nothing for "%s"', async (path) =>
    expect(await tap(link(path), ['MODULE_MESSAGE'])).toEqual([]),
  );

  it('opens an external link outside, unless its path is a target of the app', async () => {
    const external = (path: string) => tap(link(path, 'external-link'), []);
    expect(await external('https://example.com')).toEqual(['outside https://example.com']);
    expect(await external('news-list')).toEqual(['news-list']);
    // The external group does not get round the permissions: this path is a target of the app, and
    // the user lacks MODULE_MESSAGE.
    expect(await external('message-list')).toEqual([]);
  });

  it('shows the links of whoever is logged in', () => {
    const addedQuickLinkDataList = ['message-list', 'Logout', 'news-list'].map((path) =>
      link(path),
    );
    const shown = () => quickLinks.offered().map(({ quickLinkPath }) => quickLinkPath);
    // Reading before anyone has logged in makes the computed list keep an empty result, so the
    // later reads also prove that it follows a change of user.
    expect(shown()).toEqual([]);
    logIn({ addedQuickLinkDataList, permissionList: ['MODULE_MESSAGE'] });
    expect(shown()).toEqual(['message-list', 'news-list']);
    logIn({ addedQuickLinkDataList, permissionList: [] });
    expect(shown()).toEqual(['news-list']);
  });
});
