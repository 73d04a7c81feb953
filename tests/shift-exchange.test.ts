/*
 * Plays changes to the schedule through with the people they need: an associate asks, a colleague
 * accepts, a supervisor decides, each on a page of their own. The shifts are picked from the store
 * of the portal by conditions instead of fixed dates, because the weekday of the run changes what
 * is allowed. Labels and patterns are then built from the chosen shift. What comes out is checked
 * on the screen, in the store, or in the requests that the app has sent.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { MasterShiftDetail } from '@app/domain/master-schedule/master-shift';
import { requests } from '../portal/areas/requests/requests';
import { type Shift, shiftsOf } from '../portal/areas/schedule/shifts';
import { violationsOf } from '../portal/areas/schedule/violations';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  allowAll,
  answer,
  askFor,
  canWork,
  openOwnWeek,
  openWeek,
  person,
  readAgain,
  rowOf,
  shiftsNextWeek,
  timesOf,
  openThisWeek,
} from './schedule-steps';
import { chooseInSheet, idle, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const ANA = 'ana.ruiz';
const MAYA = 'maya.ortiz';
const LUIS = 'luis.herrera';

describe('an exchange that associates ask for', () => {
  const app = useApp();
  const sheet = (page: Page) => page.locator('ion-modal');
  // The IDs of shifts that a request already names. A request without a shift adds undefined,
  // which matches no ID.
  const asked = () => app.portal.store.records(requests).map(({ shift }) => shift?.id);

  it('swaps two shifts once the colleague and the supervisor agree', async () => {
    const ana = await openOwnWeek(app, ANA);
    // Pairs each of Ana's shifts that no request names yet with each of Maya's, and takes the
    // first pair that canWork accepts in both directions. If there were none, the destructuring
    // would throw, and the test would stop here instead of on a screen.
    const [own, theirs] = shiftsNextWeek(app, ANA)
      .filter(({ id }) => !asked().includes(id))
      .flatMap((one) => shiftsNextWeek(app, MAYA).map((other) => [one, other]))
      .find(
        ([one, other]) => canWork(app, MAYA, one, other) && canWork(app, ANA, other, one),
      ) as Shift[];
    await askFor(ana, own, 'Swap');
    await ana.waitForURL('**/master-swap;*');
    await see(ana, '8h · Maple Street Front end');
    await tap(ana, 'Next');
    await answer(ana, 'OK');
    await screen(ana).getByPlaceholder('Search Employee').fill('ortiz');
    // toDateString begins with the English weekday in three letters, such as "Wed", which is how
    // the day is labelled here.
    await tap(ana, theirs.date.toDateString().slice(0, 3));
    // The space before the day and the boundary after it keep 2 from matching 12 or 21.
    const name = new RegExp(`${timesOf(theirs)}.* ${theirs.date.getDate()}\\b`);
    await screen(ana).getByLabel(name).check();
    await expectAccessible(ana);
    await tap(ana, 'Next');
    await answer(ana, 'Yes');
    await ana.getByText('Your shift swap request has been submitted.').waitFor();

    const maya = await app.openAs(MAYA);
    await maya.getByRole('button', { name: /Switch focus/ }).click();
    await sheet(maya).getByRole('radio', { name: /Away/ }).check();
    await sheet(maya).getByRole('button', { name: 'OK' }).click();
    const card = maya.locator('app-widget-sollant-requests');
    await card.getByRole('radio', { name: /Received/ }).check();
    await card.getByRole('button', { name: 'Approve' }).first().click();
    await see(maya, 'Ruiz, Ana');
    await tap(maya, 'Accept');
    await card.getByRole('button', { name: /^Swap.*Accepted/ }).waitFor();

    // Grace's page is opened only after Maya's acceptance has shown, so her list starts out with a
    // swap she can decide.
    const grace = await app.openAs('grace.lindt');
    await grace.locator('app-widget-sollant-manage-requests .head').click();
    await screen(grace).getByRole('button', { name: /Swap/ }).first().click();
    await screen(grace).getByRole('radio', { name: /Ruiz/ }).first().check();
    await idle(grace);
    await tap(grace, 'Approve');
    await grace.locator('app-request-decision').waitFor();
    // On some weekdays, the swap gives Maya more than 40 hours.
    await allowAll(grace);
    await screen(grace).locator('.submit').click();
    await grace.getByText('Successfully Approved').waitFor();

    // Both halves count: Maya's shift must be in Ana's week, and her own must have left it.
    const week = await readAgain(ana);
    expect(week).toMatch(rowOf(theirs));
    expect(week).not.toMatch(rowOf(own));
  });

  it('tells why the supervisor has denied a swap', async () => {
    const swap = app.portal.store
      .records(requests)
      .find(({ from, type, status }) => from === ANA && type === 'Swap' && status === 'PA');
    // A new request has the status PA, as the one for a replacement below does. Writing the yes
    // into the record itself spares the colleague's screens and puts the swap before the
    // supervisor.
    Object.assign(swap ?? {}, { status: 'P', answer: { isYes: true, at: new Date() } });
    const grace = await app.openAs('grace.lindt');
    await grace.locator('app-widget-sollant-manage-requests .head').click();
    await screen(grace).getByRole('button', { name: /Swap/ }).click();
    await idle(grace);
    await tap(grace, 'Deny');
    await grace.locator('app-request-decision').waitFor();
    await chooseInSheet(grace, /^Reason Code/, 'No cover');
    await screen(grace).getByLabel('Enter Message').fill('Ask again in March.');
    await screen(grace).locator('.submit').click();
    await grace.getByText('Successfully Denied').waitFor();

    const ana = await app.openAs(ANA);
    await ana.getByRole('button', { name: /Switch focus/ }).click();
    await sheet(ana).getByRole('radio', { name: /Away/ }).check();
    await sheet(ana).getByRole('button', { name: 'OK' }).click();
    const card = ana.locator('app-widget-sollant-requests');
    // Ana has to find both things Grace gave, the reason code from the list and the free message.
    await card.getByRole('button', { name: /^Swap.*Denied/ }).click();
    await see(ana, 'No cover');
    await see(ana, 'Ask again in March.');
  });

  it('gives a part of a shift away, on the 24-hour clock', async () => {
    const { store } = app.portal;
    const page = await app.openAs(LUIS);
    await openThisWeek(page);
    const [shift] = shiftsOf(store, person(app, LUIS), store.day(1));
    // The first shift from store.day(1) on can already lie in the next week, and does so when it
    // falls on a Monday. The page shows this week, so it has to move on first.
    if (shift.date.getDay() === 1) await tap(page, 'Semana siguiente');
    await tap(page, new RegExp(`\\b${shift.date.getDate()}\\s+12:00 - 20:30`));
    await page.waitForURL('**/schedule-detail;*');
    // Picks the last part of the shift from 12:00 to 20:30, which is 16:30 to 20:30. The store
    // counts hours as decimals, so the request must hold 16.5 and 20.5.
    await screen(page).getByLabel('Esta parte').last().check();
    await idle(page);
    await tap(page, 'Reemplazar');
    await page.waitForURL('**/master-replace;*');
    await see(page, '16:30 - 20:30');
    await expectAccessible(page);
    await screen(page).getByRole('radio').first().check();
    await tap(page, 'Siguiente');
    await expectAccessible(page);
    await answer(page, 'Sí');
    await page.getByText('Se envió su solicitud de reemplazo de turno.').waitFor();
    // The newest request is the last in the list.
    expect(store.records(requests).at(-1)).toMatchObject({
      from: LUIS,
      type: 'Replace',
      status: 'PA',
      shift: { start: 16.5, end: 20.5 },
    });
  });
});

describe('a shift that a supervisor moves, on the 24-hour clock', () => {
  const app = useApp({ level: 24 });

  it('keeps its half of the day, and stays in the form until what it breaks is allowed', async () => {
    // Set before openWeek opens the app, since the labels below are Spanish.
    person(app, 'grace.lindt').language = 'Spanish(MX)';
    const { store } = app.portal;
    // A copy, so that the new times can be tried against the rules without moving the shift in the
    // store.
    const evening = (shift: Shift) => ({ ...shift, start: 17, end: 21.5 });
    // Looks for a shift whose move breaks at least one rule, and only rules with needAction. The
    // check of the length is needed because every() is true for an empty list.
    const shift = shiftsNextWeek(app, ANA).find((one) => {
      const broken = violationsOf(store, one.person, evening(one), one);
      return broken.length && broken.every(({ needAction }) => needAction);
    }) as Shift;
    // The patterns expect a start on the full hour and an end on the half: an end of 16.5 becomes
    // "16:30".
    const ends = `${Math.floor(shift.end)}:30`;
    const page = await openWeek(app, 'Ruiz, Ana');
    await tap(page, new RegExp(`\\b${shift.date.getDate()}\\s+${shift.start}:00 - ${ends}`));
    await page.waitForURL('**/master-schedule-details;*');
    await tap(page, 'Editar turno');
    await page.waitForURL('**/master-schedule-edit;*');
    // With the end moved first, the times stay in order at each step, even for a shift that ends
    // before 17:00. Only the hour turns, so the end becomes 21:30.
    await tap(page, new RegExp(`^Hora de fin .*${ends}$`));
    await turnHours(page, '21');
    await tap(page, /^Hora de inicio/);
    await turnHours(page, '17');
    await expectAccessible(page);

    await tap(page, 'Enviar');
    await answer(page, 'Aceptar');
    // The first attempt is refused. The form must stay open with 17:00 still in it, so that the
    // violations can be ticked and the same change sent again.
    await readAlert(page, 'Marque las infracciones que permite.');
    await see(page, /17:00$/);
    await allowAll(page);
    await tap(page, 'Enviar');
    await answer(page, 'Aceptar');
    await page.waitForURL('**/schedule-edit;*');
    // Two equal requests, the refused one and the allowed one. Hours go out on the 12-hour clock:
    // 17:00 is hour 5 and 21:30 is hour 9, both with offsetAP 1, and the half hour is offsetMin 2.
    // The day counts from 1, so a Sunday, 0 for getDay, is sent as 1.
    expect(app.requestsTo<MasterShiftDetail>('/saveEditMasterSchedule')).toMatchObject([
      ...Array(2).fill({
        startOffsetTool: { offsetDay: shift.date.getDay() + 1, offsetHour: 5, offsetAP: 1 },
        endOffsetTool: { offsetHour: 9, offsetMin: 2, offsetAP: 1 },
      }),
    ]);
    // The shift is the very object found in the store before, so it shows the change that the
    // portal has made.
    expect(shift).toMatchObject({ start: 17, end: 21.5 });
  });
});

/**
 * Turns only the wheel for the hours, so the minutes stay as they were. It returns once the wheels
 * are gone, because until then they would cover the form for the next tap.
 */
async function turnHours(page: Page, hour: string): Promise<void> {
  const wheels = page.locator('ion-modal');
  await wheels.getByLabel(/^Horas$/i).selectOption(hour);
  await wheels.getByRole('button', { name: 'Listo' }).click();
  await wheels.waitFor({ state: 'detached' });
}
