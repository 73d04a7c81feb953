/*
 * Makes templates throw on null data and then calls `handleFailedParts` by hand. The first test
 * covers `failedToDraw`, where a part swaps its own content; the second covers
 * `keepEachLastDrawn`, where a page puts back the signals of a bad reply. In both, the failing
 * draw comes first, then the handling, then another draw whose text is checked.
 */
import { Component, inject, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DrawingFailures, failedToDraw, keepEachLastDrawn } from './drawing-failures';
import { UiTool } from './ui-tool';

@Component({
  selector: 'app-part',
  template: `
    {{ hasFailed() ? 'Not loaded' : name().trim() }}
  `,
})
class Part {
  readonly name = input.required<string>();
  protected readonly hasFailed = failedToDraw();
}

@Component({
  imports: [Part],
  template: `
    @for (name of names(); track $index) {
      <app-part [name]="name" />
    }
  `,
})
class Host {
  readonly names = signal<string[]>(['Sales', 'Hours']);
  readonly failures = inject(DrawingFailures);
}

it('puts something else in the place of a part that cannot be drawn, and draws the others', async () => {
  const home = TestBed.createComponent(Host);
  const shown = () => home.nativeElement.textContent.replace(/\s+/g, ' ').trim();
  await home.whenStable();
  expect(shown()).toBe('Sales Hours');
  home.componentInstance.names.set([null as never, 'Tasks']);
  // The error ends the draw at the first part, so the second still holds "Hours" and gets "Tasks"
  // only in the next draw.
  await expect(home.whenStable()).rejects.toThrow(TypeError);
  expect(home.componentInstance.failures.handleFailedParts()).toBe(true);
  await home.whenStable();
  expect(shown()).toBe('Not loaded Tasks');
});

interface Week {
  day: string;
  shifts: string[];
}
/**
 * Passes the type check as a list, but `join()` on it throws the TypeError that `fail` expects.
 */
const MISSING = null as unknown as string[];

@Component({
  template: `
    {{ week().day }} {{ week().shifts.join() }}, {{ pay().join() }}, {{ refused().join() }}
  `,
})
class WeekPage {
  readonly week = signal<Week>({ day: 'Mon', shifts: ['9-5'] });
  readonly pay = signal(['$80']);
  readonly refused = signal<string[]>([]);

  constructor() {
    keepEachLastDrawn(
      { shown: () => [this.week], load: { refuse: () => this.refuse('week') } },
      { shown: () => [this.pay], load: { refuse: () => this.refuse('pay') } },
    );
  }

  private refuse(load: string): void {
    this.refused.update((refused) => [...refused, load]);
  }
}

it('takes back each reply with which a page cannot be drawn, keeps the others, and says so once', () => {
  const showError = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: UiTool, useValue: { showError } }] });
  const page = TestBed.createComponent(WeekPage);
  const { week, pay, refused } = page.componentInstance;
  const shown = () => page.nativeElement.textContent.trim();
  const fail = () => {
    // Emptied each time, so the text ends with the loads refused in this round only.
    refused.set([]);
    expect(() => page.detectChanges()).toThrow(TypeError);
    expect(TestBed.inject(DrawingFailures).handleFailedParts()).toBe(true);
    page.detectChanges();
  };
  page.detectChanges();
  // A successful draw records the values to fall back on, so Tuesday replaces Monday here.
  week.set({ day: 'Tue', shifts: ['10-6'] });
  page.detectChanges();
  // The second round shows that a failure can be handled again after the page has recovered.
  for (const _ of [1, 2]) {
    week.set({ day: 'Wed', shifts: MISSING });
    fail();
    expect(shown()).toBe('Tue 10-6, $80, week');
  }
  expect(showError).toHaveBeenCalledTimes(2);
  // An empty list can be drawn, so Thursday stays while only the pay goes back to $80.
  week.set({ day: 'Thu', shifts: [] });
  pay.set(MISSING);
  fail();
  expect(shown()).toBe('Thu , $80, pay');
  week.set({ day: 'Fri', shifts: MISSING });
  pay.set(MISSING);
  fail();
  expect(shown()).toBe('Thu , $80, week,pay');
  // Two from the loop and one from each later round: two replies refused together give one error.
  expect(showError).toHaveBeenCalledTimes(4);
});
