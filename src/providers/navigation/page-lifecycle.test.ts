/*
 * Checks that what a page starts runs only while that page is shown, and when a page loads again.
 * The test page, its service and its card write to one shared `log`, which `after` empties each
 * time it sends an event, so an expectation sees only what that event caused. The tests send
 * Ionic's page events and set its classes by hand, on an element that they put into an outlet of
 * their own.
 */
import { Component, inject, Injectable, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EventsService } from './events.service';
import { onReturn, whileShown } from './page-lifecycle';
import { holdsUnsaved } from './unsaved';

const log: string[] = [];

function logWhileShown(name: string): void {
  whileShown(() => {
    log.push(`start ${name}`);
    return () => log.push(`stop ${name}`);
  });
}

@Injectable()
class Scanner {
  constructor() {
    logWhileShown('scanner');
  }
}

@Component({ selector: 'app-test-card', template: '' })
class Card {
  constructor() {
    logWhileShown('card');
  }
}

@Component({
  imports: [Card],
  providers: [Scanner],
  host: { class: 'ion-page' },
  template: '@if (hasCard()) { <app-test-card /> }',
})
class TestPage {
  readonly scanner = inject(Scanner);
  readonly hasCard = signal(false);
  readonly returns = onReturn(() => log.push('return'));
  typed = '';

  constructor() {
    holdsUnsaved(() => !!this.typed);
  }
}

/**
 * The page goes into the outlet only after its first render. It does not count as shown until
 * then, so nothing starts before the first `ionViewWillEnter`.
 */
async function openPage() {
  const fixture = TestBed.createComponent(TestPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const outlet = document.body.appendChild(document.createElement('ion-router-outlet'));
  outlet.append(page);
  const after = (event: string, target = page) => {
    target.dispatchEvent(new Event(event));
    return log.splice(0);
  };
  return { fixture, page, outlet, after };
}

it('runs what a page, its services and its components start only while the page is shown', async () => {
  const { fixture, page, outlet, after } = await openPage();
  const otherPage = outlet.appendChild(document.createElement('div'));

  expect(after('ionViewWillEnter', otherPage)).toEqual([]);
  expect(after('ionViewWillEnter')).toEqual(['start scanner']);
  // The card is created after its page has entered and has missed that event, so its first render
  // starts it.
  fixture.componentInstance.hasCard.set(true);
  await fixture.whenStable();
  expect(log.splice(0)).toEqual(['start card']);

  expect(after('ionViewWillLeave')).toEqual(['stop scanner', 'stop card']);
  // Listeners on the document run in the order they were added: the scanner's, that of `onReturn`,
  // then the later card's.
  expect(after('ionViewWillEnter')).toEqual(['start scanner', 'return', 'start card']);

  fixture.destroy();
  expect(log.splice(0).sort()).toEqual(['stop card', 'stop scanner']);
  // An event on a detached element never reaches the document, so without this the empty log would
  // prove nothing.
  outlet.append(page);
  expect(after('ionViewWillEnter')).toEqual([]);
  outlet.remove();
});

it('skips the return from one page, unless that page has failed to open', async () => {
  const { fixture, outlet, after } = await openPage();
  const { returns } = fixture.componentInstance;
  const comeBack = () => {
    after('ionViewWillLeave');
    return after('ionViewWillEnter').includes('return');
  };
  await returns.withoutReload(Promise.resolve());
  // The first entry uses up the skip, so the second one loads again.
  expect([comeBack(), comeBack()]).toEqual([false, true]);
  await returns.withoutReload(Promise.reject(new Error('offline'))).catch(() => undefined);
  expect(comeBack()).toBe(true);
  outlet.remove();
});

it('does not load a page again over what the user has typed there', async () => {
  const { fixture, outlet, after } = await openPage();
  fixture.componentInstance.typed = 'Milk';
  after('ionViewWillLeave');
  expect(after('ionViewWillEnter')).not.toContain('return');
  fixture.componentInstance.typed = '';
  after('ionViewWillLeave');
  expect(after('ionViewWillEnter')).toContain('return');
  outlet.remove();
});

it.each(['userReturned', 'outboxArrived'] as const)(
  'loads only the shown page at %s, and a covered one once it is shown again',
  async (event) => {
    const { fixture, page, outlet, after } = await openPage();
    const reloads = () => {
      TestBed.inject(EventsService).publish(event);
      return log.splice(0).includes('return');
    };
    expect(reloads()).toBe(true);
    // This sets the skip, and the event below clears it because it arrives while the page is
    // covered. Otherwise the next entry would load nothing.
    await fixture.componentInstance.returns.withoutReload(Promise.resolve());
    after('ionViewWillLeave');
    page.classList.add('ion-page-hidden');
    expect(reloads()).toBe(false);
    expect(after('ionViewWillEnter')).toContain('return');
    outlet.remove();
  },
);
