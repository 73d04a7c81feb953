import { inject, Injectable } from '@angular/core';
import { ActivatedRoute, CanActivateFn, EventType, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, merge, Subscription, timer } from 'rxjs';
import { routeName } from '@app/common/route-name';
import { EventsService } from './events.service';

/** What an opener does with the answers of the page that it opens, by channel. */
export type Answers = Record<string, (value: never) => void>;

const SETTLED = [EventType.NavigationEnd, EventType.NavigationCancel, EventType.NavigationError];

/**
 * Opens pages, hands them their parameters and brings their answers back.
 *
 * The outlet tells pages apart by their path, so every opening carries a number of its own. The parameters
 * wait in memory under that number: an address holds no record, no photo and no token. Only the root pages
 * (home, login, settings, start) have a plain path; a link in a template calls `open` too.
 */
@Injectable({ providedIn: 'root' })
export class Pages {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly events = inject(EventsService);
  private readonly parameters = new Map<number, object>();
  private readonly waiting = new Map<string, { n: number; wait: Subscription }>();
  /** Starts at the clock: the browser's history outlives a reload, and an old address must not meet new parameters. */
  private opened = Date.now();
  private moving: Promise<unknown> = Promise.resolve();
  private coming = '';

  constructor() {
    this.router.events
      .pipe(filter((event) => event.type === EventType.NavigationEnd))
      .subscribe(() => this.forget());
  }

  /** Opens a page on top of the current one. A second tap while it is on its way opens nothing. */
  open(page: string, parameters: object = {}, answers: Answers = {}): Promise<unknown> {
    if (this.coming === page) return this.moving;
    const n = ++this.opened;
    const copy = structuredClone(parameters);
    this.coming = page;
    return this.move(() => {
      this.parameters.set(n, copy);
      for (const [channel, take] of Object.entries(answers)) this.awaitAnswer(n, channel, take);
      return this.nav.navigateForward([page, { n }]);
    }).finally(() => (this.coming = ''));
  }

  /** Puts a page in the place of all others: home, login, settings. It has a plain path and no parameters. */
  root(page: string): Promise<unknown> {
    return this.move(() => this.nav.navigateRoot([page], { replaceUrl: true }));
  }

  /**
   * Closes the current page. It goes through the browser's history: a pop would leave the closed page in it.
   * A page that nobody opened has nothing of ours before it, so it gives way to the start page.
   */
  back(): Promise<unknown> {
    return this.move(() => {
      if (!this.shown()) return this.nav.navigateRoot(['/'], { replaceUrl: true });
      const settled = this.router.events.pipe(filter((event) => SETTLED.includes(event.type)));
      const gone = firstValueFrom(merge(settled, timer(1000)));
      this.nav.back();
      return gone;
    });
  }

  /** Gives the opener its answer and goes back to it. */
  answer(channel: string, value: unknown): Promise<unknown> {
    const gone = this.back();
    this.events.publish(channel, value);
    return gone;
  }

  /** Nothing that the app opened lies under the current page: Back leads out of the app, or to its start. */
  isRoot(): boolean {
    return !this.shown();
  }

  /** The name of the page now shown. */
  current(): string {
    return routeName(this.router.url);
  }

  /** The parameters of the opening with this number; a page reads them through `pageParameters`. */
  handed(n: string | null): object | undefined {
    return this.parameters.get(Number(n));
  }

  /** The newest opener gets the answer, once. */
  private awaitAnswer(n: number, channel: string, take: (value: never) => void): void {
    this.waiting.get(channel)?.wait.unsubscribe();
    const wait = this.events.subscribe<never>(channel, (value) => {
      wait.unsubscribe();
      take(value);
    });
    this.waiting.set(channel, { n, wait });
  }

  /** Numbers rise along the stack, so whatever has a higher one than the page now shown is closed. */
  private forget(): void {
    const shown = this.shown();
    for (const n of this.parameters.keys()) if (n > shown) this.parameters.delete(n);
    for (const [channel, { n, wait }] of this.waiting) {
      if (n <= shown) continue;
      wait.unsubscribe();
      this.waiting.delete(channel);
    }
  }

  private shown(): number {
    return Number(/;n=(\d+)/.exec(this.router.url)?.[1] ?? 0);
  }

  /** The router drops the earlier of two navigations, so they go one after the other. */
  private move(navigate: () => Promise<unknown>): Promise<unknown> {
    const next = this.moving.then(navigate, navigate);
    this.moving = next;
    return next;
  }
}

/** Guards every route: an address whose page is closed (Forward, a reload, the user before) leads to the start. */
export const stillOpen: CanActivateFn = (route) => {
  const n = route.paramMap.get('n');
  return n === null || !!inject(Pages).handed(n) || inject(Router).parseUrl('/');
};

/** The parameters with which the page was opened. Call it once, where the page's fields are set. */
export function pageParameters<T extends object>(): Partial<T> {
  const route = inject(ActivatedRoute).snapshot;
  const linked = Object.entries(route.queryParams).map(([name, text]) => [name, fromJson(text)]);
  return { ...Object.fromEntries(linked), ...inject(Pages).handed(route.paramMap.get('n')) };
}

function fromJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
