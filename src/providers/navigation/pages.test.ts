/*
 * Runs `Pages` against a real router with a mocked browser location, to check how openings,
 * answers and steps back follow each other. The routes have no components, so what counts is the
 * address, the stack and the promises that openers get. Each test starts on the root page
 * `widget-main`. The function at the end is checked by the compiler alone.
 */
import { provideLocationMocks } from '@angular/common/testing';
import { TestBed } from '@angular/core/testing';
import {
  ChildrenOutletContexts,
  provideRouter,
  Router,
  RouterOutletContract,
} from '@angular/router';
import type { PerformRoute } from '@app/common/task-routes';
import type { TaskData } from '@app/domain/tasks/task-data';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { currentPage, Pages, stillOpen } from './pages';

const NAMES = ['login', 'widget-main', 'task-manage', 'task-lite', 'task-signature', 'focus-list'];
const taskData: TaskData = { nodeId: 7 };

describe('Pages', () => {
  let pages: Pages;
  let router: Router;
  // `open` resolves only when the page has closed, so a test cannot await it to learn that the
  // page is there.
  const shown = (name: string) => vi.waitFor(() => expect(pages.current()).toBe(name));
  // An opened page has an address such as `/task-manage;n=123`, and the part after `=` is the
  // number that `pageOf` takes.
  const topPage = () => pages.pageOf(Number(router.url.split('=')[1]));

  beforeEach(async () => {
    // A rejected request becomes a plain `ok: false`, so `loadAndOpen` sees a refusal and not an
    // exception.
    const call = (request: () => Promise<unknown>) =>
      request().then(
        (reply) => ({ ok: true, reply }),
        () => ({ ok: false }),
      );
    TestBed.configureTestingModule({
      providers: [
        provideRouter([
          { path: '', pathMatch: 'full', children: [] },
          ...NAMES.map((path) => ({ path, canActivate: [stillOpen], children: [] })),
        ]),
        provideLocationMocks(),
        { provide: Portal, useValue: { call } },
      ],
    });
    router = TestBed.inject(Router);
    // Makes the router follow steps through the history. Without it, `back` would change the
    // location but not the shown page.
    router.setUpLocationChangeListener();
    pages = TestBed.inject(Pages);
    await pages.root('widget-main');
  });

  it('opens once for two taps, answers once, and closes once', async () => {
    void pages.open('task-manage');
    // The first tap reserves the name at once, so the second resolves to undefined without
    // navigating.
    const taps = [1, 2].map(() => pages.open('task-signature', { taskData }));
    await shown('task-signature');
    const page = topPage();
    // Both closes are queued. When the second runs, its opening has left the stack, so 9 is
    // dropped and `task-manage` stays open.
    await Promise.all([page.close({ nodeId: 8 }), page.close({ nodeId: 9 })]);
    expect(await Promise.all(taps)).toEqual([{ nodeId: 8 }, undefined]);
    expect(pages.current()).toBe('task-manage');
  });

  it('copies what a page is given, but not what is frozen', async () => {
    const task = Object.freeze({ nodeId: 8 });
    // `taskData` is cloned. The frozen `task` is passed on as it is, and so is 0, since a
    // primitive counts as frozen.
    void pages.openUnchecked('task-manage', { taskData, task, filter: 0 });
    await shown('task-manage');
    const { parameters } = topPage();
    expect(parameters).toEqual({ taskData, task, filter: 0 });
    expect(parameters).not.toHaveProperty(
      'taskData',
      expect.toSatisfy((one) => one === taskData),
    );
    expect(parameters).toHaveProperty(
      'task',
      expect.toSatisfy((one) => one === task),
    );
  });

  it('keeps taps off the shown page while it goes back', async () => {
    void pages.open('task-manage');
    await shown('task-manage');
    const element = document.createElement('div');
    // The least that is needed here: `Pages` reads the element of the view, and the router calls
    // `deactivate` when it leaves the route.
    const outlet = { activatedView: { element }, deactivate: () => undefined };
    const contexts = TestBed.inject(ChildrenOutletContexts);
    contexts.onChildOutletCreated('primary', outlet as unknown as RouterOutletContract);
    void pages.back();
    // The attribute must be there before anything is awaited, or a second tap could still get in.
    expect(element.hasAttribute('inert')).toBe(true);
    await vi.waitFor(() => expect(element.hasAttribute('inert')).toBe(false));
  });

  it('says so when a page cannot be built from its parameters', async () => {
    const failure = new TypeError('list is not iterable');
    const build = () => {
      throw failure;
    };
    // The router takes the first route that matches, so this one hides the working `focus-list`.
    // Its guard throws where a page's constructor would.
    router.resetConfig([
      { path: 'focus-list', canActivate: [build], children: [] },
      ...router.config,
    ]);
    vi.spyOn(console, 'warn').mockReturnValue();
    const showError = vi.spyOn(TestBed.inject(UiTool), 'showError').mockReturnValue();
    expect(await pages.open('focus-list')).toBeUndefined();
    expect(showError).toHaveBeenCalledExactlyOnceWith(failure);
    expect(pages.current()).toBe('widget-main');
  });

  it('lets every opener go on when a root page takes over', async () => {
    // Neither page is awaited. The root page queues behind both, and its address has no number,
    // which counts as 0, so every opening above it is settled.
    const openings = [pages.open('task-manage'), pages.open('task-signature', { taskData })];
    await pages.root('login');
    expect(await Promise.all(openings)).toEqual([undefined, undefined]);
  });

  it('goes back to a named page, past one that was replaced', async () => {
    void pages.open('task-manage');
    // `task-lite` takes the place of `focus-list`, which leaves `widget-main`, `task-manage`,
    // `task-lite` and `task-signature`. So `focus-list` is not found and nothing moves, while
    // `task-manage` is two steps back. The opener of `focus-list` resumes once `task-lite` has
    // closed.
    const openings = [
      pages.open('focus-list'),
      pages.replace('task-lite', { taskData }),
      pages.open('task-signature', { taskData }),
    ];
    expect(await pages.backTo('focus-list')).toBe(false);
    expect(pages.current()).toBe('task-signature');
    expect(await pages.backTo('task-manage')).toBe(true);
    expect(pages.current()).toBe('task-manage');
    expect(await Promise.all(openings)).toEqual([undefined, undefined, undefined]);
    await pages.backTo('widget-main');
    expect(pages.current()).toBe('widget-main');
  });

  it('opens a page with the reply, but not after a refusal or once the user has left', async () => {
    const load = (request: () => Promise<TaskData>) =>
      pages.loadAndOpen('task-lite', request, (reply) => ({ taskData: reply }));
    await load(() => Promise.reject(new Error('Refused')));
    // The user reaches `login` while the request runs. The address then differs from the one at
    // the tap, and the reply is dropped.
    await load(() => pages.root('login').then(() => taskData));
    expect(pages.current()).toBe('login');

    void load(() => Promise.resolve(taskData));
    await shown('task-lite');
    expect(topPage().parameters).toEqual({ taskData });
  });

  it('asks the portal nothing for a second tap until the page appears', async () => {
    const request = vi.fn(() => Promise.resolve(taskData));
    const tap = () => pages.loadAndOpen('task-lite', request, (reply) => ({ taskData: reply }));
    void pages.open('task-lite', { taskData });
    await tap();
    await shown('task-lite');
    await tap();
    expect(request).not.toHaveBeenCalled();
    // No outlet sends this event here. Until it comes, or a second has passed, the name stays
    // reserved although the router has arrived.
    document.dispatchEvent(new Event('ionViewWillEnter'));
    await vi.waitFor(() => {
      // The name is released a little after the event, so the tap is repeated. The first one that
      // gets through calls `request` at once, which ends the wait with one call.
      void tap();
      expect(request).toHaveBeenCalledOnce();
    });
  });

  it.each(['/task-signature?taskData={}', '/task-signature;n=1', '/task-signature;n=OPEN'])(
    'leads %s to the start',
    async (address) => {
      void pages.open('task-manage');
      await shown('task-manage');
      // The first address has no number and the second an unknown one. The third borrows the
      // number of the open `task-manage`, which is refused because the name differs.
      await router.navigateByUrl(address.replace('OPEN', router.url.split('=')[1]));
      expect(router.url).toBe('/');
    },
  );
});

/** Never called: the type check is the test. */
export async function contractsAreChecked(pages: Pages, route: PerformRoute): Promise<unknown[]> {
  // An expected error that does not occur is itself a compile error, so a contract that becomes
  // too loose fails the type check too.
  const signed: TaskData | undefined = await pages.open('task-signature', { taskData });
  await pages.open(route, { taskData });
  // @ts-expect-error There is no such route.
  await pages.open('task-signatur', { taskData });
  // @ts-expect-error The page requires parameters.
  await pages.open('task-signature');
  // @ts-expect-error The contract has no such key.
  await pages.open('task-signature', { taskData, task: taskData });
  // @ts-expect-error The parameters must suit every route of a union.
  await pages.open(route as PerformRoute | 'task-request', { taskData });
  const request = () => Promise.resolve(taskData);
  // @ts-expect-error The reply goes under the wrong key.
  await pages.loadAndOpen('task-signature', request, (task) => ({ task }));
  // @ts-expect-error The page answers a task.
  await currentPage('task-signature').answer('signed');
  // @ts-expect-error The page has no answer.
  await currentPage('task-history').answer(taskData);
  // @ts-expect-error The page may close without an answer.
  const certain: TaskData = await pages.open('task-signature', { taskData });
  return [signed, certain];
}
