/*
 * Lets a supervisor change the schedule of next week in a browser, and checks on the associates'
 * own pages that the changes arrive. Shifts are picked from the portal's store by what a test
 * needs, such as a day without a certain colleague or a pair that can be swapped, so no test
 * relies on fixed dates. A change goes through the shift's page, a question, and a list of broken
 * rules that must be allowed before it is submitted. An associate's page shows the change only
 * after readAgain.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { WeekSchedule } from '@app/domain/master-schedule/week-schedule';
import type { Credential } from '@app/domain/session/credential';
import { giveShift } from '../portal/areas/schedule/changes';
import { clock, type Shift, shiftsOf, shiftsOn } from '../portal/areas/schedule/shifts';
import { violationsOf } from '../portal/areas/schedule/violations';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  allowAll,
  answer,
  canWork,
  done,
  nextWeek,
  openFilter,
  openOwnWeek,
  openShift,
  openWeek,
  person,
  readAgain,
  rowOf,
  shiftsNextWeek,
  timesOf,
} from './schedule-steps';
import { chooseInSheet, idle, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const ANA = 'ana.ruiz';
const LUIS = 'luis.herrera';
const MAYA = 'maya.ortiz';
const TOM = 'tom.wagner';

describe('what a supervisor does to a shift', () => {
  const app = useApp();
  // A function, so the store is read while a test runs and not while the tests are being
  // collected.
  const store = () => app.portal.store;

  it('is seen by the associate: deleted, locked, unassigned', async () => {
    const [ana, grace] = await Promise.all([openOwnWeek(app, ANA), openWeek(app, 'Ruiz, Ana')]);
    await expectAccessible(grace);
    // Tom's absence decides whether Ana is the last one in her department that day. Deleting such
    // a shift breaks a rule, and the other shifts are kept for the steps without one.
    const isAlone = ({ date }: Shift) => !shiftsOf(store(), person(app, TOM), date).length;
    const shifts = shiftsNextWeek(app, ANA);
    const [alone] = shifts.filter(isAlone);
    // Needs two more shifts of Ana on days when Tom works: one to lock, one to unassign.
    const [first, second] = shifts.filter((shift) => !isAlone(shift));

    await openShift(grace, alone);
    await expectAccessible(grace);
    await tap(grace, 'Delete');
    await answer(grace, 'Delete');
    await see(grace, 'Nobody else in the department that day');
    await expectAccessible(grace);
    // A broken rule blocks Submit until it has been allowed.
    await expect
      .poll(() => screen(grace).getByRole('button', { name: 'Submit' }).isDisabled())
      .toBe(true);
    await allowAll(grace);
    await tap(grace, 'Submit');
    await done(grace, 'Successfully Deleted');
    // The first request brought back the broken rule, and the second, after Submit, deleted the
    // shift.
    expect(app.requestsTo('/deleteMasterSchedule')).toHaveLength(2);
    expect(app.requestsTo('/unassignMasterSchedule')).toHaveLength(0);
    expect(await readAgain(ana)).not.toMatch(rowOf(alone));

    await openShift(grace, first);
    await tap(grace, 'Lock');
    await done(grace, 'Successfully Locked');
    // Other days can have a shift with the same times, so the test expects one button less and not
    // zero.
    const request = screen(ana).getByRole('button', { name: `New request, ${timesOf(first)}` });
    // Must be read before readAgain, while Ana's page still shows the week as it was before the
    // lock.
    const before = await request.count();
    expect(await readAgain(ana)).toMatch(rowOf(first));
    await expect.poll(() => request.count()).toBe(before - 1);
    await openShift(grace, first);
    // Waits for the shift to be loaded as locked; counting at once could find no "Replace" just
    // because the page was still empty.
    await screen(grace).getByRole('button', { name: 'Unlock' }).waitFor();
    expect(await screen(grace).getByRole('button', { name: 'Replace' }).count()).toBe(0);
    await tap(grace, 'Unlock');
    await screen(grace).getByRole('button', { name: 'Replace' }).waitFor();
    await tap(grace, 'Back');

    await openShift(grace, second);
    await tap(grace, 'Unassign');
    await answer(grace, 'Yes');
    await done(grace, 'Successfully Unassigned');
    expect(await readAgain(ana)).not.toMatch(rowOf(second));
  });

  it('of several parts goes only in the one that is chosen and named', async () => {
    const [shift] = shiftsOf(store(), person(app, LUIS), store().day(1));
    const { start, end, move } = shift;
    // The later part runs from the move to the end of the shift. Both questions must name these
    // times and not those of the whole shift. The test needs a shift with a move, or the part
    // would begin at 0.
    const later = timesOf({ start: move?.at ?? 0, end });
    const where = { department: 'Dairy & Frozen', day: shift.date };
    const grace = await openWeek(app, 'Herrera, Luis', where);
    await openShift(grace, shift);
    await screen(grace).getByRole('radio').last().check();
    await idle(grace);
    await tap(grace, 'Unassign');
    await grace.locator('ion-alert').getByText(later).waitFor();
    // Cancelling the first question must keep the chosen part, as Delete is tapped next without
    // choosing again.
    await answer(grace, 'Cancel');
    await tap(grace, 'Delete');
    await grace.locator('ion-alert').getByText(later).waitFor();
    await answer(grace, 'Delete');
    await see(grace, 'Nobody else in the department that day');
    await allowAll(grace);
    await tap(grace, 'Submit');
    await done(grace, 'Successfully Deleted');
    // The part before the move is still there, so only the chosen one was deleted.
    await see(grace, timesOf({ start, end: move?.at ?? 0 }));
  });

  it('does not happen once a colleague has given the shift to somebody else', async () => {
    const [shift] = shiftsNextWeek(app, ANA);
    const grace = await openWeek(app, 'Ruiz, Ana');
    await openShift(grace, shift);
    // Changes the owner behind the supervisor's back: her page is already open and still names
    // Ana.
    giveShift(shift, person(app, MAYA));
    await tap(grace, 'Delete');
    await answer(grace, 'Delete');
    await readAlert(grace, 'no longer in the schedule of Ruiz, Ana');
    await grace.waitForURL('**/schedule-edit;*');
    await expect
      .poll(() =>
        screen(grace)
          .getByRole('button', { name: rowOf(shift) })
          .count(),
      )
      .toBe(0);
    // The app noticed the new owner before it asked for a deletion, so Maya's shift was not
    // touched.
    expect(app.requestsTo('/deleteMasterSchedule')).toHaveLength(0);
    // Gives the shift back, so Ana ends with the shifts that she had at the start.
    giveShift(shift, person(app, ANA));
  });

  it('is seen by both associates: replaced, swapped, moved', async () => {
    const [ana, maya, grace] = await Promise.all([
      openOwnWeek(app, ANA),
      openOwnWeek(app, MAYA),
      openWeek(app, 'Ruiz, Ana'),
    ]);
    // Looks for a shift that Maya can work. The cast hides an empty result from the compiler, so a
    // store without such a shift makes a later step fail.
    const given = shiftsNextWeek(app, ANA).find((shift) => canWork(app, MAYA, shift)) as Shift;
    await openShift(grace, given);
    await tap(grace, 'Replace');
    await screen(grace).getByLabel('Ortiz, Maya').check();
    await expectAccessible(grace);
    await allowAll(grace);
    await tap(grace, 'Submit');
    await answer(grace, 'Yes');
    await done(grace, 'Successfully Replaced');
    expect(await readAgain(ana)).not.toMatch(rowOf(given));
    expect(await readAgain(maya)).toMatch(rowOf(given));

    // Reads both weeks again, since the replacement has just moved a shift from one to the other.
    // Each shift of Ana is paired with each of Maya, and the first pair that both can work in
    // exchange is taken.
    const [one, other] = shiftsNextWeek(app, ANA)
      .flatMap((own) => shiftsNextWeek(app, MAYA).map((theirs) => [own, theirs]))
      .find(
        ([own, theirs]) => canWork(app, MAYA, own, theirs) && canWork(app, ANA, theirs, own),
      ) as Shift[];
    await openShift(grace, one);
    await tap(grace, 'Swap');
    const owner = screen(grace).getByRole('radiogroup', { name: 'Ortiz, Maya' });
    // Starts to listen before the tap, because a fast reply could otherwise be missed and the wait
    // would time out.
    const checked = grace.waitForResponse('**/getMasterSwapViolation');
    // Times alone can fit several days, so the day of the month is added. The space before it and
    // the word boundary after it keep day 2 from matching 12 or 20.
    await owner.getByLabel(new RegExp(`${timesOf(other)}.* ${other.date.getDate()}\\b`)).check();
    await checked;
    await idle(grace);
    await allowAll(grace);
    await tap(grace, 'Swap');
    await answer(grace, 'Yes');
    await done(grace, 'Successfully Swapped');
    expect(await readAgain(ana)).toMatch(rowOf(other));
    expect(await readAgain(maya)).toMatch(rowOf(one));

    // Moves both ends by half an hour: 9 to 17 becomes 9.5 to 17.5, shown as 9:30 to 17:30.
    const later = (shift: Shift) => ({ ...shift, start: shift.start + 0.5, end: shift.end + 0.5 });
    // Takes a shift that breaks no rule at its new times, because nothing is allowed before Submit
    // here.
    const moved = shiftsNextWeek(app, ANA).find(
      (shift) => !violationsOf(store(), shift.person, later(shift), shift).length,
    ) as Shift;
    const target = later(moved);
    await openShift(grace, moved);
    await tap(grace, 'Edit Shift');
    await screen(grace).getByRole('radio').first().check();
    const times = `${clock(target.start)} - ${clock(target.end)}`;
    await screen(grace).getByLabel('Start/End Time').fill(times);
    await tap(grace, 'Submit');
    await answer(grace, 'OK');
    await done(grace, 'Successfully Submitted');
    expect(await readAgain(ana)).toMatch(rowOf(target));
  });
});

/** Adds a shift between two afternoon hours. Weekday 0 is the first day of the user's week. */
async function addShift(page: Page, weekday: number, hours: [number, number]): Promise<void> {
  await tap(page, /Add shift|Agregar turno/);
  await page.waitForURL('**/add-empty-shift;*');
  // Field 0 is the start and field 1 the end; both are set through the same kind of sheet.
  for (const [field, hour] of hours.entries()) {
    await screen(page).locator('app-week-time-field button').nth(field).click();
    const sheet = page.locator('ion-modal');
    await sheet.locator('select').first().selectOption({ index: weekday });
    await sheet.locator('select').nth(1).selectOption(String(hour));
    // The last radio is the second half of the day, so the hours 9 and 10 stand for 21:00 and
    // 22:00.
    await sheet.getByRole('radio').last().check();
    await sheet.locator('.primary').last().click();
    // The locator fits the sheet of either field, so the first must be gone before the second is
    // opened.
    await sheet.waitFor({ state: 'detached' });
  }
  // This first try may only bring up broken rules. Callers then allow them and call add again to
  // save.
  await add(page);
}

async function add(page: Page): Promise<void> {
  // Listens before the tap, so that the reply cannot slip by. It resolves on any reply to the
  // save, also on one that reports broken rules.
  const saved = page.waitForResponse('**/saveEmptySchedule');
  await tap(page, /^(Add|Agregar)$/);
  await saved;
  await idle(page);
}

describe('the week that a supervisor changes', () => {
  const app = useApp();

  it('stays with its person and department when another one is refused', async () => {
    const page = await openWeek(app, 'Ruiz, Ana');
    // Every load of a week is refused until mend is called, so the choices up to there must leave
    // person and department as they were.
    const mend = app.portal.fail('/mobileSchedulingServer/findWeeklySchedules', {
      reply: { message: 'Being planned.' },
    });
    await chooseInSheet(page, /^Employee/, 'Wagner, Tom');
    await readAlert(page, 'Being planned.');
    await chooseInSheet(page, /^Department/, 'Bakery');
    await readAlert(page, 'Being planned.');
    const [shift] = shiftsNextWeek(app, ANA);
    await openShift(page, shift);
    await see(page, 'Ruiz, Ana');
    // The request for the shift must name the department of the week on the screen, not the Bakery
    // that was refused.
    const [{ paramLong2 }] = app.requestsTo<Credential>('/viewMasterScheduleForEdit');
    expect(paramLong2).toBe(shift.department);

    await tap(page, 'Back');
    await readAlert(page, 'Being planned.');
    await tap(page, 'Filter');
    await page.waitForURL('**/schedule-edit-filter;*');
    await chooseInSheet(page, /^Department/, 'Bakery');
    await readAlert(page, 'Being planned.');
    // On the filter page too, the refused department must not clear the person who was chosen.
    await expect.poll(() => screen(page).getByLabel('Ruiz, Ana').isChecked()).toBe(true);
    mend();
    await chooseInSheet(page, /^Department/, 'Bakery');
    await screen(page).getByLabel('Nair, Priya').waitFor();
    // With the refusal over, the new department brings its own people, and Ana is not among them.
    await expect.poll(() => screen(page).getByLabel('Ruiz, Ana').count()).toBe(0);
  });

  it('shows together with a message, which is not sent back', async () => {
    const page = await openWeek(app, 'Ruiz, Ana');
    const { id, name } = person(app, TOM);
    // The reply has a message and a usable week at once. The alert must be shown, and the week
    // taken over as well.
    const mend = app.portal.fail('/mobileSchedulingServer/findWeeklySchedules', {
      reply: {
        message: 'Being planned.',
        selectHrId: id,
        associateSelectItemList: [{ value: id, label: name }],
        weeklyScheduleInfo: [[{ masterScheduleGroupId: 1, timeDistance: '6:00 AM-6:30 AM' }]],
      },
    });
    await chooseInSheet(page, /^Employee/, name);
    await readAlert(page, 'Being planned.');
    await see(page, '6:00a - 6:30a');
    // Now the message comes with no week at all. The page must keep the week and the name that it
    // has instead of showing an empty one.
    app.portal.fail('/mobileSchedulingServer/findWeeklySchedules', {
      reply: { message: 'Not yours.', weeklyScheduleInfo: [] },
    });
    await chooseInSheet(page, /^Employee/, name);
    await readAlert(page, 'Not yours.');
    await see(page, '6:00a - 6:30a');
    await see(page, name);
    // The portal answers by itself again, also in place of the second reply, so the made-up shift
    // has to go.
    mend();
    await chooseInSheet(page, /^Employee/, name);
    await screen(page).getByText('6:00a - 6:30a').waitFor({ state: 'detached' });
    expect(app.requestsTo<WeekSchedule>('/findWeeklySchedules').at(-1)).toMatchObject({
      selectHrId: id,
      message: '',
    });
  });

  it('loses a shift that somebody has deleted, once a tap shows it', async () => {
    const page = await openWeek(app, 'Ruiz, Ana');
    const [shift] = shiftsNextWeek(app, ANA);
    const day = shiftsOn(app.portal.store, shift.date);
    // Removes the shift from the portal's own list for that day, while the page still shows it.
    // The search goes by identity, so it needs the very object from the store: a copy would give
    // -1, and splice would take the last shift instead.
    day.splice(day.indexOf(shift), 1);
    await tap(page, rowOf(shift));
    await readAlert(page, 'This shift no longer exists.');
    await screen(page)
      .getByRole('button', { name: rowOf(shift) })
      .waitFor({ state: 'detached' });
  });

  it('belongs to the department that is named, also where sub-departments are planned', async () => {
    const page = await openFilter(app, 'henry.doyle');
    await chooseInSheet(page, /^Store/, 'Maple Street');
    await chooseInSheet(page, /^Department/, 'Front end');
    await chooseInSheet(page, /^Sub-Department/, 'Checkout');
    await tap(page, 'View');
    await page.waitForURL('**/schedule-edit;*');
    // Chosen on the week's page while a sub-department is set. The new department must replace
    // both, and the filter page must then list its people.
    await chooseInSheet(page, /^Department/, 'Bakery');
    await see(page, 'Maple Street Bakery');
    await tap(page, 'Filter');
    await page.waitForURL('**/schedule-edit-filter;*');
    await screen(page).getByLabel('Nair, Priya').waitFor();
  });

  it('takes a new shift once it has its weekdays, and breaks no rule that cannot be allowed', async () => {
    const page = await openWeek(app, 'Ruiz, Ana');
    await tap(page, 'Add shift');
    await tap(page, 'Add');
    // One message for each of the two time fields, and nothing is sent while they stand.
    await expect.poll(() => screen(page).getByText('Please select a weekday.').count()).toBe(2);
    expect(app.requestsTo('/saveEmptySchedule')).toHaveLength(0);
    await tap(page, 'Cancel');
    await page.waitForURL('**/schedule-edit;*');

    // The new shift runs from 14:00 to 15:00, so it needs a day on which Ana works beyond 15:00 to
    // overlap.
    const shift = shiftsNextWeek(app, ANA).find(({ end }) => end > 15) as Shift;
    // getDay() begins with Sunday, the list with Monday: a Wednesday, 3, becomes 2, and a Sunday,
    // 0, becomes 6.
    await addShift(page, (shift.date.getDay() + 6) % 7, [2, 3]);
    await allowAll(page);
    await add(page);
    // Allowing what can be allowed is not enough here. An overlap stays refused, and the store
    // must still hold a single shift for the day.
    await see(page, 'Overlaps another shift');
    await expectAccessible(page);
    expect(shiftsOf(app.portal.store, shift.person, shift.date)).toHaveLength(1);
  });
});

describe('on a 24-hour clock, in weeks that the portal calls by their Sunday', () => {
  const app = useApp({ configuration: { DISPLAY_WEEK_OPTION: '6' } });

  it('a shift that is added on each weekday lands on that day', async () => {
    // Set before her page is opened, so that it comes up in Spanish and with the 24-hour clock.
    person(app, 'grace.lindt').language = 'Spanish(MX)';
    const [ana, grace] = await Promise.all([openOwnWeek(app, ANA), openWeek(app, 'Ruiz, Ana')]);
    for (const [weekday, date] of nextWeek(app).entries()) {
      await addShift(grace, weekday, [9, 10]);
      // addShift has already tried once; this allows the rules it broke, and the next add saves
      // the shift and leads back to the week.
      await allowAll(grace);
      await add(grace);
      await grace.waitForURL('**/schedule-edit;*');
      // The word boundary keeps day 1 from matching the row of day 11 or 21.
      const row = new RegExp(`\\b${date.getDate()} 21:00 - 22:00`);
      await screen(grace).getByRole('button', { name: row }).waitFor();
    }
    const week = await readAgain(ana);
    // Ana's page is read once, after the whole week was filled, and must show the added shift on
    // each day.
    for (const date of nextWeek(app)) expect(week).toMatch(rowOf({ date, start: 21, end: 22 }));
  });
});
