/*
 * Follows an associate's requests through the card on the home page, the list with its filter and
 * the page of a single request, in a browser. Tests enter through showCard, directly or by way of
 * openList, because the card is on the home page only after the place is set to "Away". They then
 * answer, withdraw or change requests and check both the screen and the queries that reached the
 * portal. Refused and delayed replies come from fail, and the function that it returns lets the
 * portal answer again. The last group repeats the basics on an older portal level.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { SurrenderRequestDetail } from '@app/domain/requests/surrender';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openThisWeek } from './schedule-steps';
import { idle, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const SERVER = '/mobileSchedulingServer';

/**
 * Gives all the matching buttons, so callers can count them. An action on it needs a single match,
 * or first() or last().
 */
const rows = (page: Page, name: RegExp) => screen(page).getByRole('button', { name });
const sheet = (page: Page) => page.locator('ion-modal');

/**
 * Waits until the sheet has left the document. The locator takes whatever modal is there, so the
 * next step could otherwise meet the old one.
 */
async function closeSheet(page: Page, button: string | RegExp): Promise<void> {
  await sheet(page).getByRole('button', { name: button }).click();
  await sheet(page).waitFor({ state: 'detached' });
}

async function choose(page: Page, field: RegExp, option: string): Promise<void> {
  await rows(page, field).first().click();
  await sheet(page).getByLabel(option, { exact: true }).check();
  await closeSheet(page, /OK|Aceptar/);
}

/** Sets the user's place to "Away": that home has the large card, which lists the requests. */
async function showCard(page: Page) {
  await page.getByRole('button', { name: /Switch focus|Cambiar/ }).click();
  await sheet(page)
    .getByRole('radio', { name: /Away|Fuera|Ausente/ })
    .check();
  await closeSheet(page, /OK|Aceptar/);
  return page.locator('app-widget-sollant-requests');
}

async function openList(page: Page): Promise<void> {
  await (await showCard(page)).locator('.head').click();
  await page.locator('app-review-requests .rows > button').first().waitFor();
}

/**
 * Looks for the toast first, as it disappears by itself after a while.
 */
async function backInList(page: Page, toast: string | RegExp): Promise<void> {
  await page.getByText(toast).waitFor();
  await page.waitForURL('**/review-requests;*');
}

describe('the requests of an associate', () => {
  const app = useApp();

  it('takes a swap from the colleague who accepts it to the asker who withdraws it', async () => {
    const maya = await app.openAs('maya.ortiz');
    const card = await showCard(maya);
    await card.getByRole('radio', { name: /Received/ }).check();
    await card.getByText(/with Ruiz, Ana/).waitFor();
    await expectAccessible(maya);
    await card.getByRole('button', { name: 'Approve' }).first().click();
    await see(maya, 'Front end - Associate');
    await expectAccessible(maya);
    // The refusal must leave the page usable, so that a second tap on Accept works without opening
    // the swap again.
    const mend = app.portal.fail(`${SERVER}/acceptScheduleRequest`, {
      reply: { message: 'Locked.' },
    });
    await tap(maya, 'Accept');
    await readAlert(maya, 'Locked.');
    mend();
    await tap(maya, 'Accept');
    await card.getByRole('button', { name: /^Swap.*Accepted/ }).waitFor();

    const ana = await app.openAs('ana.ruiz');
    await openList(ana);
    await rows(ana, /^Replace/).click();
    await see(ana, 'I have an exam that day.');
    await tap(ana, 'Back');
    // The colleague's acceptance does not settle the swap: for Ana it is still pending, and so she
    // can delete it.
    await rows(ana, /^Swap.*Pending/).click();
    await see(ana, 'Ortiz, Maya');
    await tap(ana, 'Delete');
    await backInList(ana, 'Request has been deleted successfully.');
    await rows(ana, /^Swap/).waitFor({ state: 'detached' });
    // Only the swap may go; the request to be replaced must stay in the list.
    await expect.poll(() => rows(ana, /^Replace/).count()).toBe(1);
  });

  it('opens a request for another role, which has a title but no form', async () => {
    const page = await app.openAs('ana.ruiz');
    await openList(page);
    await rows(page, /^Add Role/).click();
    await see(page, 'Add Role Request');
    expect(app.requestsTo('/viewAddRoleRequest')).toHaveLength(1);
  });

  it('keeps its filter, and loads again after an answer', async () => {
    const page = await app.openAs('maya.ortiz');
    await openList(page);
    await expectAccessible(page);
    await tap(page, 'Filter');
    await choose(page, /^Request Status/, 'Pending');
    await expectAccessible(page);
    await tap(page, 'View');
    await rows(page, /^Vacation/).waitFor();
    await expect.poll(() => rows(page, /Approved|Denied/).count()).toBe(0);
    const queries = app.requestsTo<RequestListData>('/queryMobileRequestList');
    // Exactly one query carried a status, so choosing it on the filter page sent nothing until
    // View was tapped.
    expect(queries.filter(({ statusIds }) => statusIds?.length)).toHaveLength(1);

    const mend = app.portal.fail(`${SERVER}/queryMobileRequestList`, {
      reply: { message: 'Busy.' },
    });
    await rows(page, /^Request Type/).click();
    await sheet(page).getByLabel('Swap').check();
    await sheet(page).getByRole('button', { name: 'OK' }).click();
    await readAlert(page, 'Busy.');
    mend();
    // A refused type is taken back, so the filter names what the list really shows.
    await rows(page, /^Request Type All/).waitFor();

    await screen(page)
      .getByRole('radio', { name: /Received/ })
      .check();
    await rows(page, /^Schedule Edit/).click();
    await see(page, 'The delivery comes an hour late.');
    await tap(page, 'Deny');
    await backInList(page, 'Request has been denied.');
    await rows(page, /^Share Schedule/).click();
    await tap(page, 'Accept');
    // Both received requests have been answered, and with the filter still on "Pending" neither
    // may remain.
    await see(page, 'No requests');
    // The last query was sent after the answers. It still carries the chosen status, and starts
    // from the first page.
    expect(app.requestsTo('/queryMobileRequestList').at(-1)).toMatchObject({
      statusIds: [3],
      page: 0,
      credential: { paramLong1: 10 },
    });
  });

  it('gives up a part of a shift, then moves its start on the 24-hour clock and deletes it', async () => {
    const page = await app.openAs('luis.herrera');
    // The home page comes first, because goBack() has to lead to this card after the surrender was
    // saved.
    const card = await showCard(page);
    await openThisWeek(page);
    await tap(page, 'Semana siguiente');
    await idle(page);
    await rows(page, /Nueva solicitud, 9:00/)
      .last()
      .click();
    await sheet(page).getByRole('button', { name: 'Ceder' }).click();
    const refuse = app.portal.fail(`${SERVER}/afterSurrenderRequestChangedSelectedPayType`, {
      reply: { message: 'Busy.' },
    });
    await choose(page, /tipo de pago/i, 'Vacaciones');
    await readAlert(page, 'Busy.');
    refuse();
    // The refused pay type must disappear from its field, otherwise choosing it again would prove
    // nothing.
    await rows(page, /tipo de pago.*Vacaciones/i).waitFor({ state: 'detached' });
    await choose(page, /tipo de pago/i, 'Vacaciones');
    // Chooses the hour by its position in the list, which begins at midnight, so index 11 is 11:00
    // and index 15 is 15:00.
    const setStart = async (hour: number) => {
      await screen(page).locator('app-week-time-field button').first().click();
      await sheet(page).getByRole('combobox').nth(1).selectOption({ index: hour });
      await closeSheet(page, /Listo|Hecho/);
    };
    await screen(page).getByLabel('Cesión parcial').check();
    // 7:00 lies before the shift, which begins at 9:00, and no reason has been chosen yet. Submit
    // must be held back with messages in the form; the single save checked below shows that
    // nothing was sent.
    await setStart(7);
    await screen(page).locator('.submit').click();
    await expect.poll(() => screen(page).getByRole('alert').count()).toBe(3);
    await setStart(11);
    await choose(page, /^Motivo/, 'Escuela');
    const acknowledged = screen(page).locator('.card').getByRole('checkbox');
    await acknowledged.check();
    await choose(page, /tipo de pago/i, 'Incapacidad');
    // Another pay type takes back the acknowledgement, so the user has to give it again.
    await expect.poll(() => acknowledged.isChecked()).toBe(false);
    await acknowledged.check();
    await expectAccessible(page);
    await screen(page).locator('.submit').click();
    await sheet(page).getByText('11:00 - 17:30').waitFor();
    await closeSheet(page, 'Sí');
    await page.waitForURL('**/schedule;*');
    // The portal gets twelve-hour parts: 11:00 is hour 11 with offsetAP 0, and 17:30 is hour 5
    // with offsetAP 1, its half hour written as offsetMin 2.
    expect(app.requestsTo('/saveCreateNewSurrenderRequest')).toMatchObject([
      {
        checkBenefitBalance: true,
        startOffsetTool: { offsetHour: 11, offsetAP: 0 },
        endOffsetTool: { offsetHour: 5, offsetMin: 2, offsetAP: 1 },
      },
    ]);

    await idle(page);
    await page.goBack();
    const surrender = card.getByRole('button', { name: /^Cesión de turno/ });
    const saveWithStart = async (hour: number) => {
      await setStart(hour);
      await tap(page, 'Guardar');
    };
    await surrender.click();
    await saveWithStart(7);
    await readAlert(page, 'The times must lie within the shift.');
    await saveWithStart(15);
    await page.waitForURL('**/widget-main');
    // Unlike the new surrender, the saved one is sent even with a start outside the shift, and the
    // refusal comes as an alert. So there are two entries: 7:00 as hour 7 with 0, and 15:00 as
    // hour 3 with 1.
    const sent = app.requestsTo<SurrenderRequestDetail>('/saveViewSurrenderRequest');
    expect(sent.map(({ startOffsetTool }) => startOffsetTool)).toMatchObject([
      { offsetHour: 7, offsetAP: 0 },
      { offsetHour: 3, offsetAP: 1 },
    ]);

    await surrender.click();
    await see(page, /15:00/);
    await tap(page, 'Eliminar');
    await page.waitForURL('**/widget-main');
    await surrender.waitFor({ state: 'detached' });
    await card.getByRole('button', { name: /^Permiso/ }).waitFor();
  });

  it('shows at home what the portal took only after Back', async () => {
    const page = await app.openAs('ana.ruiz');
    const replacement = (await showCard(page)).getByRole('button', { name: /^Replace/ });
    await replacement.click();
    await see(page, 'I have an exam that day.');
    // The delay makes sure that the page is left before the deletion is answered. The card at home
    // must drop the request once the answer is there.
    app.portal.fail(`${SERVER}/deleteScheduleRequest`, { delay: 1500 });
    await tap(page, 'Delete');
    await page.goBack();
    await replacement.waitFor({ state: 'detached' });
  });
});

describe('on an older portal', () => {
  const app = useApp({ level: 19 });

  it('lists both sides together and filters by one type', async () => {
    const page = await app.openAs('maya.ortiz');
    await openList(page);
    await rows(page, /^Vacation/).waitFor();
    // This level has no choice between sent and received, so the list shows both without those
    // radios.
    await expect.poll(() => screen(page).getByRole('radio').count()).toBe(0);
    await choose(page, /^Request Type/, 'Swap');
    // The row was there before the filter was set, so its removal is the filter's doing.
    await rows(page, /^Vacation/).waitFor({ state: 'detached' });
    await rows(page, /^Swap/).waitFor();
  });
});
