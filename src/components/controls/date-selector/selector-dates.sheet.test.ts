/*
 * Drives the date sheet as a user does: sets its inputs, clicks buttons found by their label,
 * confirms, and reads the answer that reaches a stubbed dismiss. That one mock serves all tests
 * and keeps its calls, so it is cleared before each test, and also between two answers where the
 * second must be missing.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { useLocale } from '@app/common/locale.fixture';
import { SelectorDatesSheet } from './selector-dates.sheet';

const dismiss = vi.fn((..._answer: unknown[]) => Promise.resolve(true));

beforeEach(() => {
  useLocale('en-US');
  dismiss.mockClear();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
  });
});

/** Opens the sheet, taps the days and confirms; the answer, or nothing when the sheet stays open. */
async function answer(inputs: Record<string, unknown>, ...days: string[]): Promise<unknown> {
  const fixture = TestBed.createComponent(SelectorDatesSheet);
  // Set before the first rendering, since the starting selection is computed from these inputs.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const sheet = fixture.nativeElement as HTMLElement;
  for (const day of days) {
    // Queried anew for each tap, because the previous one may have changed which buttons are
    // there. Where no button bears the label, the tap is skipped and the selection stays.
    const buttons = [...sheet.querySelectorAll('button')];
    buttons
      .find((button) => (button.getAttribute('aria-label') ?? button.textContent.trim()) === day)
      ?.click();
    await fixture.whenStable();
  }
  sheet.querySelector<HTMLElement>('.choices > .primary')?.click();
  return dismiss.mock.lastCall?.[0];
}

// March 5, 2024 is a Tuesday, so its week offers Sunday the 3rd and Saturday the 9th. A limit that
// rules such a day out moves the choice by a week: to the 10th with a minimum of March 5, to the
// 2nd with a maximum of March 8.
it.each([
  [{ initialDate: '2024-04-01', minDate: '2024-03-15' }, '2024-04-01'],
  [{ initialDate: '2024-03-01', minDate: '2024-03-15' }, '2024-03-15'],
  [{ initialDate: null, minDate: '2024-03-15' }, '2024-03-15'],
  [{ initialDate: '2024-03-05T14:30' }, '2024-03-05'],
  [{ initialDate: '2024-03-05', isWeekStartOnly: true }, '2024-03-03'],
  [{ initialDate: '2024-03-05', isWeekEndOnly: true }, '2024-03-09'],
  [{ initialDate: '', isWeekStartOnly: true, minDate: '2024-03-05' }, '2024-03-10'],
  [{ initialDate: '2024-03-05', isWeekEndOnly: true, maxDate: '2024-03-08' }, '2024-03-02'],
  [{ initialDate: '2024-03-05T14:30', withTime: true }, '2024-03-05T14:30'],
  [
    { initialDate: '2024-03-05T08:00', withTime: true, minDate: '2024-03-05T09:30' },
    '2024-03-05T09:30',
  ],
])('%o is confirmed as %s', async (inputs, selectedDateStr) => {
  expect(await answer(inputs)).toMatchObject({ selectedDateStr });
});

it.each([
  ['an allowed day', 'Sunday, March 10, 2024', '2024-03-10'],
  ['no other day', 'Monday, March 11, 2024', '2024-03-03'],
])('takes %s', async (_, day, selectedDateStr) => {
  const inputs = { initialDate: '2024-03-03', isWeekStartOnly: true, name: 'start' };
  expect(await answer(inputs, day)).toEqual({ name: 'start', selectedDateStr, startEndDates: [] });
});

it('answers a range in the order of its days, and stays open without one', async () => {
  const range = { mode: 'Muti', initialDate: ['2024-03-10'] };
  expect(await answer(range, 'Sunday, March 3, 2024')).toMatchObject({
    startEndDates: ['2024-03-03', '2024-03-10'],
  });
  // Otherwise the answer of the range above would be read again as the last call.
  dismiss.mockClear();
  expect(await answer({ mode: 'Muti', initialDate: ['', 'soon'] })).toBeUndefined();
});

// Nothing is picked any more, but the sheet started with two days, and that is enough to allow
// confirming.
it('answers a range that was emptied', async () => {
  const range = { mode: 'Muti', initialDate: ['2024-03-03', '2024-03-10'] };
  expect(await answer(range, 'common.Clear')).toMatchObject({ startEndDates: [] });
});

it('answers a day that was taken away where it may be missing', async () => {
  const day = { initialDate: '2024-03-05', minDate: '2024-03-01' };
  expect(await answer({ ...day, clearable: true }, 'common.Clear')).toMatchObject({
    selectedDateStr: '',
  });
  expect(await answer(day, 'common.Clear')).toMatchObject({ selectedDateStr: '2024-03-05' });
});

it('leads the keyboard back to the days when a month was chosen', async () => {
  const fixture = TestBed.createComponent(SelectorDatesSheet);
  fixture.componentRef.setInput('initialDate', '2024-03-05');
  await fixture.whenStable();
  // The first tap opens the list of months, the second chooses from it. A chosen month is shown
  // from its first day, so the focus lands on April 1 and not on April 5.
  for (const text of ['March', 'Apr']) {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.trim() === text)?.click();
    await fixture.whenStable();
  }
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Monday, April 1, 2024');
});
