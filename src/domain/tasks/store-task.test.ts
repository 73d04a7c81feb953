/*
 * Checks the times, recipients and questions of a store task. The times go through three steps, as
 * in the tests: `proposedTimes` fills the form, `settle` computes what is sent, and
 * `endsBeforeStart` judges the outcome. The functions for recipients and questions return a new
 * state that the next call takes.
 */
import { useLocale } from '@app/common/locale.fixture';
import {
  addQuestion,
  chooseRecipients,
  defaultQuestions,
  employeeOptions,
  lacksTemplate,
  recipientsOf,
  removeQuestion,
  StoreTaskQuestion,
} from './store-task';
import { endsBeforeStart, proposedTimes, settle } from './store-task-times';

describe('the times of a store task', () => {
  beforeEach(() => {
    // Only `Date` is faked, so real timers go on working. The time is 30 March 2024, 16:07.
    vi.useFakeTimers({ now: new Date(2024, 2, 30, 16, 7), toFake: ['Date'] });
    // The month comes first in this locale, so "04/02/2024" below is 2 April.
    useLocale('en-US');
  });
  afterEach(() => vi.useRealTimers());

  // Three more days cross the end of the month, from 30 March to 2 April. A negative number counts
  // as 0, and a start that can't be read gives way to the current time.
  it.each([
    [undefined, 0, '2024-03-30T16:07', '2024-03-30T23:59'],
    ['04/02/2024 09:30 PM', 0, '2024-04-02T21:30', '2024-04-02T23:59'],
    [null, 3, '2024-03-30T16:07', '2024-04-02T23:59'],
    ['', -1, '2024-03-30T16:07', '2024-03-30T23:59'],
    ['tomorrow', 0, '2024-03-30T16:07', '2024-03-30T23:59'],
  ])('proposed by "%s" and %i more days are %s to %s', (startDate, days, start, end) =>
    expect(proposedTimes(startDate, days)).toMatchObject({ start, end }),
  );

  // Negative or unreadable parts count as 0: 2 hours and -5 minutes make 120 minutes, from 16:07
  // to 18:07. If the sum is 0, the proposed end stays.
  it.each([
    [true, '2', '-5', '2024-03-30T18:07'],
    [true, '', '90', '2024-03-30T17:37'],
    [true, '0', '0', '2024-03-30T23:59'],
    [true, 'x', '', '2024-03-30T23:59'],
    [false, '2', '0', '2024-03-30T23:59'],
  ])(
    'with "Start +" %s, %s hours and %s minutes end at %s',
    (endsAfterStart, hours, minutes, end) =>
      expect(settle({ ...proposedTimes(''), endsAfterStart, hours, minutes }).end).toBe(end),
  );

  it('that start now do so when they are sent', () => {
    // Proposed at 16:07 but settled at 16:20, so the proposed duration of one hour ends at 17:20.
    const times = { ...proposedTimes(''), startsNow: true, endsAfterStart: true };
    vi.setSystemTime(new Date(2024, 2, 30, 16, 20));
    expect(settle(times)).toMatchObject({ start: '2024-03-30T16:20', end: '2024-03-30T17:20' });
  });

  it.each([
    ['2024-03-30T10:00', '2024-03-30T10:00', false],
    ['2024-03-30T10:01', '2024-03-30T10:00', true],
  ])('from %s to %s are refused: %s', (start, end, isRefused) =>
    expect(endsBeforeStart({ ...proposedTimes(''), start, end })).toBe(isRefused),
  );

  it('that end after all dates are refused', () => {
    // So many hours exceed the range of `Date`. The end becomes invalid, and no comparison with it
    // holds.
    const times = { ...proposedTimes(''), endsAfterStart: true, hours: '4011200296908' };
    expect(endsBeforeStart(settle(times))).toBe(true);
  });
});

it('offers who is clocked in only for a task that starts now', () => {
  const employeeOptionList = ['all', 'ta'].map((value) => ({ value, label: '', disabled: false }));
  const isOff = (startsNow: boolean) =>
    employeeOptions({ employeeOptionList }, startsNow).map(({ disabled }) => disabled);
  expect([isOff(false), isOff(true)]).toEqual([
    [false, true],
    [false, false],
  ]);
});

it('goes to those who are chosen now, and to nobody who was chosen before', () => {
  const associateSelection = [1, 2, 3].map((associateId) => ({
    associateId,
    displayName: '',
    selected: associateId === 1,
  }));
  // Associate 1 is selected at first and chosen again in the first call, yet the second call drops
  // it.
  const task = chooseRecipients(chooseRecipients({ associateSelection }, [1, 2]), [2, 3]);
  expect(recipientsOf(task).map(({ associateId }) => associateId)).toEqual([2, 3]);
});

describe('the questions of a store task', () => {
  it('are numbered by their places, the default one too', () => {
    const asked = addQuestion(addQuestion(defaultQuestions('Done?', '4')));
    expect(asked.map(({ questionNum }) => questionNum)).toEqual([1, 2, 3]);
    // The third question moves up to number 2, and the template "4" has become a number.
    const rest = removeQuestion(asked, asked[1]);
    expect(rest).toMatchObject([
      { questionNum: 1, questionText: 'Done?', responseTemplate: 4 },
      { questionNum: 2, questionText: '' },
    ]);
  });

  it.each([
    ['', '4', 0],
    ['Done?', '', 0],
    ['Done?', 'none', 0],
    ['Done?', '4', 1],
  ])('are by default, with "%s" and the template "%s", %i', (text, template, count) =>
    expect(defaultQuestions(text, template)).toHaveLength(count),
  );

  // Zero means no template, both as a number and as text.
  it.each<[StoreTaskQuestion['responseTemplate'], boolean]>([
    [undefined, true],
    [null, true],
    ['', true],
    [0, true],
    ['0', true],
    [4, false],
    ['4', false],
  ])('answered with the template %j lack one: %s', (responseTemplate, isLacking) =>
    expect(lacksTemplate({ questionNum: 1, questionText: '', responseTemplate })).toBe(isLacking),
  );
});
