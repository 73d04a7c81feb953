import { Component, inject, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ListLoad } from '@app/components/controls/list-state/list-load';
import { DrawingFailures, failedToDraw, keepLastDrawn } from './drawing-failures';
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
  await expect(home.whenStable()).rejects.toThrow(TypeError);
  expect(home.componentInstance.failures.handleFailedParts()).toBe(true);
  await home.whenStable();
  expect(shown()).toBe('Not loaded Tasks');
});

interface Week {
  day: string;
  shifts: string[];
}
const MISSING = null as unknown as string[];

@Component({
  template: `
    {{ week().day }} {{ week().shifts.join() }} {{ load.state() }}
  `,
})
class WeekPage {
  readonly week = signal<Week>({ day: 'Mon', shifts: ['9-5'] });
  readonly load: Pick<ListLoad, 'state'> = { state: signal('loaded') };

  constructor() {
    keepLastDrawn([this.week], this.load);
  }
}

it('takes back each reply with which a page cannot be drawn, and says so', () => {
  const showError = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: UiTool, useValue: { showError } }] });
  const page = TestBed.createComponent(WeekPage);
  const { week } = page.componentInstance;
  const shown = () => page.nativeElement.textContent.trim();
  page.detectChanges();
  week.set({ day: 'Tue', shifts: ['10-6'] });
  page.detectChanges();
  for (const _ of [1, 2]) {
    week.set({ day: 'Wed', shifts: MISSING });
    expect(() => page.detectChanges()).toThrow(TypeError);
    expect(TestBed.inject(DrawingFailures).handleFailedParts()).toBe(true);
    page.detectChanges();
    expect(shown()).toBe('Tue 10-6 failed');
  }
  expect(showError).toHaveBeenCalledTimes(2);
  week.set({ day: 'Thu', shifts: [] });
  page.detectChanges();
  expect(shown()).toBe('Thu  failed');
});
