import { Location } from '@angular/common';
import { ElementRef, inject, Injectable } from '@angular/core';
import {
  ActivatedRoute,
  CanActivateFn,
  CanDeactivateFn,
  ChildrenOutletContexts,
  EventType,
  NavigationStart,
  PRIMARY_OUTLET,
  Router,
} from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, merge, timer } from 'rxjs';
import { afterNextFrame } from '@app/common/after-next-frame';
import { isScriptError } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { routeName } from '@app/common/route-name';
import { CallOptions, CallResult, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { findRoute } from './find-route';
import type { PageName, ParametersOf, PlainPageName, ResultOf } from './page-contracts';
import { Unsaved } from './unsaved';

/** The pages that can lie at the bottom of the stack. They have a plain address. */
const ROOT_PAGES = ['login', 'settings', 'widget-main', 'dashboard-main'] as const;
export type RootPageName = (typeof ROOT_PAGES)[number];

export interface CurrentPage<Name extends PageName> {
  /** The page's own copy: changing it changes nothing for the opener. Only a frozen parameter is shared. */
  readonly parameters: ParametersOf<Name>;
  /** Closes the page and gives the value to its opener. */
  answer(value: ResultOf<Name>): Promise<void>;
  /** Closes the page, and any on top of it, without an answer. Does nothing once the page is closed. */
  close(): Promise<void>;
}

export interface LoadOptions extends CallOptions {
  /** Runs after a refusal: the list that the user has tapped in may be out of date. */
  refused?: () => unknown;
}

/** One visit of a page, from `open` until it is closed. */
interface Opening {
  readonly n: number;
  readonly name: string;
  readonly parameters: object;
  /** Resolves the opener's promise. */
  resolve: (answer: unknown) => void;
  answer?: unknown;
}

/** What a page does in place of closing at once. */
interface BackHandler {
  host: Element;
  goBack: () => unknown;
  isNeeded: () => boolean;
}

const NAVIGATION_END_EVENTS = [
  EventType.NavigationEnd,
  EventType.NavigationCancel,
  EventType.NavigationError,
];
/** The browser reports nothing when there is no history to go back in. */
const BACK_TIMEOUT_MS = 3000;
/** Longer than a page takes to appear once the router has arrived. */
const ENTER_TIMEOUT_MS = 1000;

/**
 * Opens pages, hands them their parameters and brings their answers back.
 *
 * The outlet tells pages apart by their path, so every opening carries a number of its own. The parameters
 * wait in memory under that number: an address holds no record, no photo and no token.
 */
@Injectable({ providedIn: 'root' })
export class Pages {
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);
  private readonly outlets = inject(ChildrenOutletContexts);
  private readonly portal = inject(Portal);
  private readonly router = inject(Router);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);

  /** The pages on top of the root page, lowest first. Each has one entry in the browser's history. */
  private stack: Opening[] = [];
  private rootName = '';
  /** The opening that the router is navigating to. */
  private arriving?: Opening;
  /** The names of the pages that were asked for and are not shown yet. */
  private readonly requested = new Set<string>();
  /** Starts at the current time: no number may repeat after a reload, when old addresses are still in the history. */
  private lastNumber = Date.now();
  private queue: Promise<unknown> = Promise.resolve();
  private goingBack?: Promise<void>;
  /** The app itself is going back through the browser's history. */
  private isClosing = false;

  /** The browser's own Back or Forward, but not the step back of a page that closes. */
  readonly browserBack = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart && event.navigationTrigger === 'popstate'),
    filter(() => !this.isClosing),
  );
  /** Like `browserBack`, but only where the page is really left. */
  readonly leftByBrowser = this.browserBack.pipe(filter(() => !this.staysOpen()));
  private readonly backHandlers = new Set<BackHandler>();

  constructor() {
    this.router.events
      .pipe(filter((event) => event.type === EventType.NavigationEnd))
      .subscribe(() => this.followRouter());
  }

  /**
   * Opens a page on top of the current one. Resolves when that page has closed: with its answer, or with undefined
   * (Back, a new root page, logout). A second tap while the page is on its way opens nothing and gets no answer.
   */
  open<Name extends PlainPageName>(name: Name): Promise<ResultOf<Name> | undefined>;
  open<Name extends PageName>(
    name: Name,
    parameters: ParametersOf<Name>,
  ): Promise<ResultOf<Name> | undefined>;
  open(name: string, parameters: object = {}): Promise<unknown> {
    return this.show(name, parameters, { replaceUrl: false });
  }

  /**
   * Asks the portal, then opens the page with the reply. Nothing opens after a refusal, which is shown, or when the
   * user has gone to another page meanwhile.
   */
  async loadAndOpen<Name extends PageName, Reply>(
    name: Name,
    request: () => Promise<Reply>,
    parameters: (reply: Reply) => ParametersOf<Name>,
    options?: LoadOptions,
  ): Promise<ResultOf<Name> | undefined> {
    // A reply from which no page can be opened counts as malformed.
    const result = await this.loadFor(name, async () => parameters(await request()), options);
    return result.ok ? this.open(name, result.reply) : undefined;
  }

  /**
   * The first half of `loadAndOpen`, for an opener that looks at the reply before it opens the page. The page's code
   * is fetched while the request runs, and the reply is dropped when the user has gone to another page meanwhile.
   */
  async loadFor<Reply>(
    name: PageName,
    request: () => Promise<Reply>,
    options?: LoadOptions,
  ): Promise<CallResult<Reply>> {
    // On a slow device, the second tap can come after the reply but before the page is shown.
    if (this.requested.has(name)) return { ok: false };
    const origin = this.settledUrl();
    this.preload(name);
    const result = await this.portal.call(request, options);
    if ((await origin) !== (await this.settledUrl())) return { ok: false };
    if (typeof result.error === 'string') options?.refused?.();
    return result;
  }

  /** The address of the page to which the user is on the way, or else of the shown one. */
  private settledUrl(): Promise<string> {
    return this.queue.then(() => this.router.url);
  }

  /** Fetches a page's code ahead of its opening. */
  preload(name: PageName): void {
    // A failure is reported when the page is opened.
    Promise.resolve(findRoute(this.router, name)?.loadComponent?.()).catch(() => undefined);
  }

  /** Only for names that come from the portal: the compiler checks neither name nor parameters. */
  openUnchecked(name: string, parameters: object = {}): Promise<unknown> {
    return this.show(name, parameters, { replaceUrl: false });
  }

  /**
   * Like `open`, but the current page closes, so Back skips it. Its opener resumes, without an answer, when the new
   * page has closed. A root page is never replaced: the new page opens on top of it.
   */
  replace<Name extends PlainPageName>(name: Name): Promise<ResultOf<Name> | undefined>;
  replace<Name extends PageName>(
    name: Name,
    parameters: ParametersOf<Name>,
  ): Promise<ResultOf<Name> | undefined>;
  replace(name: string, parameters: object = {}): Promise<unknown> {
    return this.show(name, parameters, { replaceUrl: true });
  }

  /** Puts a page in the place of all others; false when a guard refused it. */
  root(name: RootPageName): Promise<boolean> {
    const reached = this.enqueue(async () => {
      const isReached = await this.nav.navigateRoot([name], { replaceUrl: true });
      // The router also answers false if the page is shown already.
      return isReached || this.current() === name;
    });
    return inertWhile(this.shownPage(), reached);
  }

  /** Goes back at the user's request, and asks first if the page holds unsent input. */
  async leave(): Promise<void> {
    const { url } = this.router;
    // The page is closing already: what it held was sent.
    if (this.shownPage()?.hasAttribute('inert')) return;
    if (this.holdsUnsent()) {
      // The browser's Back still works while a question is open, or while the portal takes what was entered.
      if (this.uiTool.hasOpenOverlay() || !(await this.unsaved.confirmDiscard(this.shownPage())))
        return;
      // A late reply may have closed the page under the question.
      if (url !== this.router.url) return;
    }
    await this.back();
  }

  /** Closes whichever page is on top, without a question. A page closes itself through `currentPage`. */
  back(): Promise<void> {
    // A second tap, while the page is still there, would close the one below it too.
    this.goingBack ??= this.enqueue(async () => {
      if (this.stack.length) await this.goBack(1);
      else await this.nav.navigateRoot(['/'], { replaceUrl: true });
    }).finally(() => (this.goingBack = undefined));
    return inertWhile(this.shownPage(), this.goingBack);
  }

  /** Closes all pages on top of the nearest one of this name, without answers; false where there is none. */
  backTo(name: PageName): Promise<boolean> {
    return this.enqueue(async () => {
      const names = [this.rootName, ...this.stack.map((opening) => opening.name)];
      const steps = names.reverse().indexOf(name);
      if (steps > 0) await this.goBack(steps);
      return steps >= 0;
    });
  }

  /** Nothing that the app opened lies under the current page: Back leads out of the app, or to its start. */
  isRoot(): boolean {
    return !openingNumber(this.router.url);
  }

  /** The name of the page now shown. */
  current(): string {
    return routeName(this.router.url);
  }

  /** For the `stillOpen` guard. The developer's pages are reached by typing their address. */
  admits(url: string): boolean {
    const name = routeName(url);
    const n = openingNumber(url);
    if (n) return this.find(n)?.name === name;
    return ROOT_PAGES.some((root) => root === name) || name.startsWith('developer');
  }

  /** Gives the browser's Back to a page while that is shown. The page ends this with the returned function. */
  onBrowserBack(backHandler: BackHandler): () => void {
    this.backHandlers.add(backHandler);
    return () => this.backHandlers.delete(backHandler);
  }

  /** For the `mayClose` guard. */
  mayClose(): boolean {
    const isBrowsers = this.router.currentNavigation()?.trigger === 'popstate' && !this.isClosing;
    if (!isBrowsers || !this.staysOpen()) return true;
    // The sheet asks about its own input, and only it closes.
    if (this.hasUnsentSheet()) return false;
    const goBack = this.neededBackHandler()?.goBack ?? (() => this.leave());
    void this.navigated(EventType.NavigationSkipped).then(goBack);
    return false;
  }

  private staysOpen(): boolean {
    return !!this.neededBackHandler() || this.holdsUnsent() || this.hasUnsentSheet();
  }

  private neededBackHandler(): BackHandler | undefined {
    const page = this.shownPage();
    return [...this.backHandlers].find(({ host, isNeeded }) => page?.contains(host) && isNeeded());
  }

  /** The page at the router's address. While it slides in, the page that it covers or replaces is visible too. */
  private shownPage(): Element | undefined {
    const outlet = this.outlets.getContext(PRIMARY_OUTLET)?.outlet as IonRouterOutlet | undefined;
    return outlet?.activatedView?.element;
  }

  private hasUnsentSheet(): boolean {
    return [...document.querySelectorAll('ion-modal')].some((sheet) => this.unsaved.isHeld(sheet));
  }

  private holdsUnsent(): boolean {
    return this.unsaved.isHeld(this.shownPage());
  }

  /** For `currentPage`. A root page has no opening, and so neither parameters nor an opener. */
  pageOf(n: number): { parameters: object; close: (answer?: unknown) => Promise<void> } {
    const opening = this.find(n);
    if (!opening) return { parameters: {}, close: () => this.back() };
    return { parameters: opening.parameters, close: (answer) => this.close(opening, answer) };
  }

  private show(name: string, parameters: object, how: { replaceUrl: boolean }): Promise<unknown> {
    if (this.requested.has(name)) return Promise.resolve(undefined);
    const copy = copyOf(parameters);
    this.requested.add(name);
    return new Promise((resolve, fail) => {
      const opening = { n: ++this.lastNumber, name, parameters: copy, resolve };
      this.enqueue(async () => {
        this.arriving = opening;
        const entered = hasEntered();
        try {
          const replaceUrl = how.replaceUrl && this.stack.length > 0;
          await this.nav.navigateForward([name, { n: opening.n }], { replaceUrl });
        } catch (error) {
          await this.historyRestored();
          throw error;
        } finally {
          this.arriving = undefined;
          const late = pause(this.stack.includes(opening) ? ENTER_TIMEOUT_MS : 0);
          void Promise.race([entered, late]).then(() => this.requested.delete(name));
        }
        if (!this.stack.includes(opening)) resolve(undefined);
        else if (how.replaceUrl) this.dropReplaced(opening);
      }).catch((error: unknown) => {
        if (!isScriptError(error)) return fail(error);
        // The reply is of no use to the page. The user reads the unknown-error text, so the cause goes to the console.
        console.warn(`${name} could not be opened:`, error);
        this.uiTool.showError(error);
        resolve(undefined);
      });
    });
  }

  private dropReplaced(successor: Opening): void {
    if (this.stack.length < 2) return;
    const [replaced] = this.stack.splice(-2, 1);
    const { resolve } = successor;
    successor.resolve = (answer) => {
      resolve(answer);
      replaced.resolve(undefined);
    };
  }

  private close(opening: Opening, answer: unknown): Promise<void> {
    return this.enqueue(async () => {
      const index = this.stack.indexOf(opening);
      if (index < 0) return;
      opening.answer = answer;
      await this.goBack(this.stack.length - index);
    });
  }

  /** Goes through the browser's history: a pop would leave the closed pages in it. */
  private async goBack(steps: number): Promise<void> {
    const gone = this.navigated(...NAVIGATION_END_EVENTS);
    this.nav.setDirection('back', true, 'back');
    this.isClosing = true;
    this.location.historyGo(-steps);
    await gone;
    this.isClosing = false;
  }

  /** After a page that could not be opened, the router goes back by itself. That must not count as the user's Back. */
  private async historyRestored(): Promise<void> {
    this.isClosing = true;
    await Promise.race([this.navigated(EventType.NavigationSkipped), pause(ENTER_TIMEOUT_MS)]);
    this.isClosing = false;
  }

  private navigated(...outcomes: EventType[]): Promise<unknown> {
    const settled = this.router.events.pipe(filter((event) => outcomes.includes(event.type)));
    return firstValueFrom(merge(settled, timer(BACK_TIMEOUT_MS)));
  }

  /** Settles every opening that lay on top of the page now shown, whoever closed it. */
  private followRouter(): void {
    const n = openingNumber(this.router.url);
    if (!n) this.rootName = this.current();
    if (this.arriving?.n === n) this.stack.push(this.arriving);
    const closed = this.stack.filter((opening) => opening.n > n);
    this.stack = this.stack.filter((opening) => opening.n <= n);
    for (const { resolve, answer } of closed.reverse()) resolve(answer);
  }

  private find(n: number): Opening | undefined {
    return [...this.stack, this.arriving].find((opening) => opening?.n === n);
  }

  /** The router drops the earlier of two navigations, so they go one after the other. */
  private enqueue<T>(navigate: () => Promise<T>): Promise<T> {
    const next = this.queue.then(navigate);
    this.queue = next.catch(() => undefined);
    return next;
  }
}

/** Copying a large reply takes longer than drawing its page, so an opener can freeze what no page changes. */
function copyOf(parameters: object): object {
  const changeable = Object.entries(parameters).filter(([, value]) => !Object.isFrozen(value));
  return { ...parameters, ...structuredClone(Object.fromEntries(changeable)) };
}

/**
 * Resolves when the next page begins to appear. On a slow device that is well after the router's arrival, and until
 * then the page below still takes taps.
 */
function hasEntered(): Promise<unknown> {
  return new Promise((resolve) =>
    document.addEventListener('ionViewWillEnter', resolve, { capture: true, once: true }),
  );
}

/** Zero for a root page. */
function openingNumber(url: string): number {
  return Number(/^[^?#]*;n=(\d+)/.exec(url)?.[1] ?? 0);
}

/**
 * Guards every route: leads to the start page if the address was not opened by `Pages` in this session, for example
 * after a reload, on the browser's Forward, or if it was typed.
 */
export const stillOpen: CanActivateFn = (_route, { url }) =>
  inject(Pages).admits(url) || inject(Router).parseUrl('/');

/** Guards every route: the browser's Back must not lose what the page holds. */
export const mayClose: CanDeactivateFn<unknown> = () => inject(Pages).mayClose();

/**
 * The page's side of its contract. Call it in a field initializer of the page, or of a service that the page provides.
 * The name only selects the contract: a page that serves several routes with one contract gives any of them.
 */
export function currentPage<Name extends PageName>(_name: Name): CurrentPage<Name> {
  const n = Number(inject(ActivatedRoute).snapshot.paramMap.get('n'));
  const host = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const page = inject(Pages).pageOf(n);
  const close = (answer?: unknown) => inertWhile(host?.closest('.ion-page'), page.close(answer));
  return { parameters: page.parameters as ParametersOf<Name>, answer: close, close: () => close() };
}

/** A page stays on the screen until the router has left it, and a second tap would send its form again. */
async function inertWhile<T>(page: Element | null | undefined, closing: Promise<T>): Promise<T> {
  page?.setAttribute('inert', '');
  try {
    return await closing;
  } finally {
    if (page) void afterNextFrame().then(() => page.removeAttribute('inert'));
  }
}
