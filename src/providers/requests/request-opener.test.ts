/*
 * Runs `RequestOpener` against fakes that write every operation, its argument and every opened
 * page into one `steps` array. A test can so compare in one go what was called and in which order.
 * `setUp` builds a fresh opener and array for each case, while the user's credential is shared app
 * state, set before and cleared after each test.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { RequestListItem } from '@app/domain/requests/request-list';
import type { UserInfo } from '@app/domain/session/user-info';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { RequestOpener } from './request-opener';
import { RequestsService } from './requests.service';

/**
 * An opener that calls an operation not named here fails, because the fake client has no such
 * function.
 */
const OPERATIONS = [
  'viewOrEditRequest',
  'viewAddRoleRequest',
  'viewRequestForTeammate',
  'enterShowBidPostDetailFromMyRequestOnDashboard',
];

function setUp() {
  const steps: unknown[] = [];
  // One fake stands in for both services, so the steps do not tell on which of them an operation
  // was called. Its reply is what `push` returns: 2 after the first call.
  const client = Object.fromEntries(
    OPERATIONS.map((name) => [name, async (sent: unknown) => steps.push(name, sent)]),
  );
  const pages = {
    open: async (page: string) => steps.push(page),
    // Records no page, so a page among the steps was really opened and not just loaded for.
    loadFor: async (_page: string, load: () => Promise<unknown>) => ({
      ok: true,
      reply: await load(),
    }),
    loadAndOpen: async (page: string, load: () => Promise<unknown>) => {
      await load();
      steps.push(page);
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Pages, useValue: pages },
      ...[RequestsService, SchedulingService].map((provide) => ({ provide, useValue: client })),
    ],
  });
  return { opener: TestBed.inject(RequestOpener), steps };
}

/**
 * The source is text here, and the types come as text or number, so the cases also cover the
 * conversions in the opener.
 */
const entry = (requestTypeId: number | string): RequestListItem => ({
  requestSource: '1',
  mrequest: { requestId: 77, requestTypeId, requestStatusCode: 'PA', canApprove: 1, canDeny: 1 },
});

beforeEach(() => (appState.userInfo = { credential: {} } as UserInfo));
afterEach(() => (appState.userInfo = null));

it.each([
  ['13', 'viewOrEditRequest', 'add-requests'],
  [4, 'viewRequestForTeammate', 'view-surrender-request'],
  [12, 'viewRequestForTeammate', 'new-punch-request'],
  ['17', 'viewRequestForTeammate', 'view-schedule-request'],
  [6, 'enterShowBidPostDetailFromMyRequestOnDashboard', 'schedule-bid-request'],
])('opens a request of type %s through %s', async (type, operation, page) => {
  const { opener, steps } = setUp();
  await opener.open(entry(type));
  // The array must match in length too, so an additional step would fail; the objects may have
  // more fields than those named.
  expect(steps).toMatchObject([operation, { paramLong1: 77, paramLong2: type }, page]);
  // The slots of the request must not end up in the shared credential.
  expect(appState.userInfo?.credential).toEqual({});
});

it('opens no form when its opener is told not to', async () => {
  const { opener, steps } = setUp();
  await opener.open(entry(1), async () => false);
  expect(steps).toMatchObject(['viewOrEditRequest', { paramLong1: 77 }]);
});

it('sends the id of a request for a role in the field of the type', async () => {
  const { opener, steps } = setUp();
  await opener.open(entry(10));
  const sent = { requestTypeId: 77, fromSup: false, credential: { paramLong2: 10 } };
  expect(steps).toMatchObject(['viewAddRoleRequest', sent, 'add-requests']);
});

it.each([
  [17, 'deny', 'request-deny'],
  [1, 'approve', 'add-requests'],
] as const)('to answer type %i with %s opens %s', async (type, action, page) => {
  const { opener, steps } = setUp();
  await opener.decide(entry(type), action);
  expect(steps.at(-1)).toBe(page);
});
