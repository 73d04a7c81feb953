/*
 * Tests when the retry button acts by itself: after a new login or the user's return, but not if
 * it is manual. The first test goes through the session renewal and records which buttons emitted.
 * The second publishes the return directly and counts loads where several parts of a page wait for
 * the same data.
 */
import { ApplicationRef, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EventsService } from '@app/providers/navigation/events.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { TryAgain } from './try-again';

@Component({
  imports: [TryAgain],
  template: `
    <button appTryAgain (retry)="loads.push('list')"></button>
    <button appTryAgain manual (retry)="loads.push('new bin')"></button>
  `,
})
class FailedPage {
  readonly loads: string[] = [];
}

const TWO_BUTTONS = `
  @if (hasFailed()) {
    <button appTryAgain (retry)="load()"></button>
    <button appTryAgain (retry)="load()"></button>
  }
`;

@Component({ imports: [TryAgain], template: TWO_BUTTONS })
class TwoCards {
  readonly hasFailed = signal(true);
  loads = 0;

  load(): void {
    this.loads++;
    // Takes both buttons off the page at the next drawing, as a real card does once it is loading.
    // The second button must be gone before its turn comes, or the count would reach 2.
    this.hasFailed.set(false);
  }
}

@Component({ imports: [TryAgain], template: TWO_BUTTONS })
class ReturningPage extends TwoCards {
  readonly returns = onReturn(() => this.load());
}

// In the second case the answer is false, but the renewal was noted before it, and that alone has
// to trigger the load.
it.each<[string, (renewal: SessionRenewal) => boolean, string[]]>([
  ['has logged in again', () => true, ['list']],
  ['has done so in another tab', (renewal) => (renewal.noteRenewal(), false), ['list']],
  ['gives up', () => false, []],
])('loads a failed list once the user %s, but makes no entry', async (_, answer, loads) => {
  TestBed.configureTestingModule({ providers: [provideTexts()] });
  const page = TestBed.createComponent(FailedPage);
  const renewal = TestBed.inject(SessionRenewal);
  renewal.askToLogIn = async () => answer(renewal);
  // Two requests that ask at the same time must still lead to a single 'list'.
  await Promise.all([renewal.ask(), renewal.ask()]);
  expect(page.componentInstance.loads).toEqual(loads);
  // A tap works on both buttons, whatever happened before, so each adds its entry.
  for (const button of (page.nativeElement as HTMLElement).querySelectorAll('button'))
    button.click();
  expect(page.componentInstance.loads).toEqual([...loads, 'list', 'new bin']);
});

it.each([
  ['several cards share', TwoCards],
  ['its page loads again too', ReturningPage],
])('loads data that %s once', async (_, page) => {
  TestBed.configureTestingModule({ providers: [provideTexts()] });
  const cards = TestBed.createComponent(page);
  // The button calls `app.tick()`, which draws only views attached to the application. Without
  // this line the second button could stay.
  TestBed.inject(ApplicationRef).attachView(cards.componentRef.hostView);
  // The buttons listen from their constructor on, so they have to be drawn before the event is
  // published.
  await cards.whenStable();
  TestBed.inject(EventsService).publish('userReturned');
  expect(cards.componentInstance.loads).toBe(1);
});
