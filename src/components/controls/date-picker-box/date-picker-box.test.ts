/*
 * Runs the date field against a stubbed sheet service, so that a case decides what the user
 * answers, if anything. `show` creates the field, sets its inputs and plays the page by feeding
 * `dateChanged` back into `selectedDate`; `tap` clicks the value and waits until the field has
 * settled. The cases share the `open` mock and `fixture`, which holds the field created last. The
 * tables check the text for given inputs, the later cases which sheets open and in which order the
 * outputs fire.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { useLocale } from '@app/common/locale.fixture';
import { Sheets } from '@app/providers/ui/sheets';
import { SelectorDatesSheet } from '@app/components/controls/date-selector/selector-dates.sheet';
import { PickedDate } from '../time-selector/picked-date';
import { SelectorTimeSheet } from '@app/components/controls/time-selector/selector-time.sheet';
import { DatePickerBox } from './date-picker-box';

const asked = { label: 'Start', required: true };
const open = vi.fn<(sheet: unknown, inputs: object) => Promise<PickedDate | undefined>>();
const picked = (text: Partial<PickedDate>): PickedDate => ({
  name: '',
  selectedDateStr: '',
  startEndDates: [],
  ...text,
});

let fixture: ComponentFixture<DatePickerBox>;
const field = () => fixture.nativeElement as HTMLElement;
const shownText = () => field().textContent?.replace(/\s+/g, ' ').trim();

beforeEach(() => {
  // A Sunday, and the value of a field that gets no `selectedDate`. Only Date is faked, so real
  // timers still run while a test waits for the fixture.
  vi.useFakeTimers({ now: new Date(2024, 2, 10, 16, 7), toFake: ['Date'] });
  useLocale('en-US');
  // Drops the calls and queued answers of the case before, or the call counts below would add up.
  open.mockReset();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Sheets, useValue: { open } }],
  });
});
afterEach(() => {
  vi.useRealTimers();
});

async function show(inputs: Partial<Record<keyof DatePickerBox, unknown>>): Promise<DatePickerBox> {
  fixture = TestBed.createComponent(DatePickerBox);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  // The field shows its input, not the pick itself: without this a confirmed date would never
  // appear.
  fixture.componentInstance.dateChanged.subscribe((date) => {
    fixture.componentRef.setInput('selectedDate', date);
  });
  await fixture.whenStable();
  return fixture.componentInstance;
}

async function tap(): Promise<void> {
  field().querySelector<HTMLElement>('.value')?.click();
  await fixture.whenStable();
}

// The week that begins on 2024-02-25 adds six days and, in a leap year, ends on March 2. With
// `addPunchBlueBox` the star needs both the mode "Time" and a value, so an empty time and a plain
// date go without it. Hints appear as their keys.
it.each([
  [{}, 'Sun, Mar 10'],
  [{ label: 'Date', required: true }, 'Date * Sun, Mar 10'],
  [{ selectedDate: null, label: 'Date' }, 'Date'],
  [{ selectedDate: '2024-01-05T10:00', datePipe: [{ name: 'DATEONLY' }] }, '01/05/2024'],
  [{ selectedDate: '2024-02-25', displayWeekStartToEnd: true }, 'Sun, Feb 25 - Sat, Mar 2'],
  [{ selectedDate: '2024-01-05T10:00', singleStyle: 'blueTimeBox' }, 'Fri, Jan 5 10a'],
  [{ selectedDate: '2024-01-05T12:05', singleStyle: 'blueTimeBox' }, 'Fri, Jan 5 12:05p'],
  [{ selectedDate: '2024-01-05', singleStyle: 'blueBox', required: true }, 'Fri, Jan 5 *'],
  [{ selectedDate: '', singleStyle: 's30Perform', emptyLabel: 'Set a date' }, 'Set a date'],
  [{ selectedDate: '', addPunchBlueBox: true }, 'common.dateSelector'],
  [{ mode: 'Time', selectedDate: '', addPunchBlueBox: true }, 'common.timeSelector'],
  [{ mode: 'Time', selectedDate: '2024-01-05T14:05' }, '02:05p'],
  [{ mode: 'Time', selectedDate: '2024-01-05T14:05', timeOpacity: true, ...asked }, '02:05p'],
  [{ mode: 'Time', selectedDate: '2024-01-05T14:05', addPunchBlueBox: true, ...asked }, '02:05p *'],
  [{ mode: 'Time', selectedDate: '', addPunchBlueBox: true, ...asked }, 'common.timeSelector'],
  [{ selectedDate: '2024-01-05', addPunchBlueBox: true, ...asked }, 'Fri, Jan 5'],
  [{ mode: 'Muti' }, '-'],
  [{ mode: 'Muti', activePreNext: true }, ''],
  [{ mode: 'Muti', startEndDates: ['2024-01-05'] }, 'Jan 05 -'],
  [{ mode: 'Muti', startEndDates: ['2024-01-05', '2024-02-10'] }, 'Jan 05 - Feb 10'],
])('%o shows "%s"', async (inputs, text) => {
  await show(inputs);
  expect(shownText()).toBe(text);
});

// A list with one empty text reads like an empty list, although its length is 1.
it.each([
  [['2024-01-05', '2024-02-10'], '1/5/24 - 2/10/24'],
  [['2024-01-05'], '1/5/24 -'],
  [[''], 'Any day'],
  [[], 'Any day'],
])('as a filter, the range %o shows "%s"', async (startEndDates, text) => {
  await show({
    mode: 'Muti',
    multiStyle: 'pulseFilter',
    emptyRangeLabel: 'Any day',
    startEndDates,
  });
  expect(shownText()).toBe(text);
});

it('writes a date with its time in the language of the user', async () => {
  useLocale('es-MX');
  await show({ selectedDate: '2024-01-05T10:00', singleStyle: 'blueTimeBox' });
  expect(shownText()).toBe('vie, 5 ene 10:00');
});

// The outputs push into one list, which also pins their order: here `dateSelected` fires before
// `dateChanged`. The expected `initialDate` comes from the frozen clock.
it('shows the confirmed date and tells the page', async () => {
  const box = await show({ name: 'start', minDate: '2024-03-01' });
  const answer = picked({ name: 'start', selectedDateStr: '2024-03-12' });
  const answers: unknown[] = [];
  box.dateSelected.subscribe((record) => answers.push(record));
  box.dateChanged.subscribe((text) => answers.push(text));
  open.mockResolvedValueOnce(answer);
  await tap();
  const inputs = { initialDate: '2024-03-10', weekStartDay: 0, minDate: '2024-03-01' };
  expect(open).toHaveBeenCalledExactlyOnceWith(SelectorDatesSheet, expect.objectContaining(inputs));
  expect(answers).toEqual([answer, '2024-03-12']);
  expect(shownText()).toBe('Tue, Mar 12');
});

describe('asked for a date and then its time', () => {
  const inputs = { singleStyle: 's30Perform', withTime: true, selectedDate: '2024-03-01T14:30' };
  const pipes = { datePipe: [{ name: 'datetime' }] };

  // Closing the time sheet discards the day picked before it, and no output fires. When both are
  // confirmed, the value comes before the answer, the reverse of a single sheet.
  it.each([
    ['takes both', picked({ selectedDateStr: '2024-03-05T09:15' }), '03/05/2024 09:15 AM'],
    ['keeps the former value when the time is not confirmed', undefined, '03/01/2024 02:30 PM'],
  ])('%s', async (_, time, text) => {
    const box = await show({ ...inputs, ...pipes });
    const told: string[] = [];
    box.dateChanged.subscribe(() => told.push('value'));
    box.dateSelected.subscribe(() => told.push('answer'));
    open.mockResolvedValueOnce(picked({ selectedDateStr: '2024-03-05' }));
    open.mockResolvedValueOnce(time);
    await tap();
    // The picked day, March 5, is joined with the 14:30 of the former value.
    expect(open).toHaveBeenLastCalledWith(
      SelectorTimeSheet,
      expect.objectContaining({ initialDate: '2024-03-05T14:30' }),
    );
    expect(shownText()).toBe(text);
    expect(told).toEqual(time ? ['value', 'answer'] : []);
  });
});

it('opens one sheet at a time, and none while it is readonly', async () => {
  await show({});
  // A promise that never settles keeps the first sheet open, so the second tap must be ignored.
  open.mockReturnValue(new Promise(() => undefined));
  await tap();
  await tap();
  expect(open).toHaveBeenCalledOnce();
  // A new field has no sheet pending, so only `readonly` can stop this tap; the count stays at the
  // earlier call.
  await show({ readonly: true });
  await tap();
  expect(open).toHaveBeenCalledOnce();
});
