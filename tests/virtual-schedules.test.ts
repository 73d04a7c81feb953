/*
 * Drives the portal in a browser through the life of a shift that nobody holds yet: making,
 * posting, bidding, assigning, filtering and deleting it. Each test opens the list through a quick
 * link, fills in the form with the shared helpers, and waits for a toast and the return to the
 * list before it goes on. Results are read partly from the page and partly from the portal's
 * store, which the tests also change directly to set up a language or to remove a shift behind the
 * page's back. Rows are found by their printed hours, so each scenario works with hours of its
 * own.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { VirtualShift } from '@app/domain/master-schedule/virtual-schedule';
import { unpostedShifts } from '../portal/areas/master-schedule/open-shifts';
import { requests } from '../portal/areas/requests/requests';
import { type Shift, shiftsOf } from '../portal/areas/schedule/shifts';
import { chosenLinks } from '../portal/areas/session/profile/menus';
import type { Person } from '../portal/store';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openThisWeek } from './schedule-steps';
import { chooseInSheet, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const LINK = {
  name: 'supervisor.supervisor.AssignShift',
  quickLinkPath: 'virtual-schedule-list',
  icon: 'person-add-outline',
  groupName: '',
};
/**
 * The weekday's first three letters, such as "Wed". toDateString gives English names whatever the
 * locale, and the same text is tapped in the Spanish run too.
 */
const TODAY = new Date().toDateString().slice(0, 3);

describe('an open shift', () => {
  const app = useApp();
  const person = (login: string) => app.portal.store.person(login) as Person;
  // Reads the store and not the page, as start and end pairs on a 24-hour clock: a shift from 9 PM
  // to 11 PM comes back as [21, 23].
  const hoursToday = (login: string) =>
    shiftsOf(app.portal.store, person(login), app.portal.store.day(0)).map(
      ({ start, end }: Shift) => [start, end],
    );
  // The text is matched as a substring, and a click on a locator that matches two rows throws, so
  // the hours must single out one row.
  const row = (page: Page, times: string) =>
    screen(page).locator('button.row').filter({ hasText: times });

  // The link goes into the store before the person's page opens, and it replaces whatever links
  // that person had. Button names are matched in English and Spanish because one test switches the
  // language first.
  async function openList(user = 'grace.lindt'): Promise<Page> {
    app.portal.store.records(chosenLinks).set(person(user).id, [LINK]);
    const page = await app.openAs(user);
    await tap(page, /Quick Links|Accesos rápidos/);
    await page.getByRole('button', { name: /^(Assign Shift|Asignar turno)$/ }).click();
    await page.waitForURL('**/virtual-schedule-list;*');
    return page;
  }

  // Takes a time such as '9 PM' and splits it into the hour '9' and the half 'PM'. Only the first
  // combobox, the hour, is set. Waiting until the sheet is detached keeps the next call from
  // finding this one still open.
  async function setTime(page: Page, field: RegExp, time: string): Promise<void> {
    const [hour, half] = time.split(' ');
    const sheet = page.locator('ion-modal');
    await tap(page, field);
    await sheet.getByText(half, { exact: true }).click();
    await sheet.getByRole('combobox').first().selectOption({ label: hour });
    await sheet.getByRole('button', { name: /Done|Listo/ }).click();
    await sheet.waitFor({ state: 'detached' });
  }

  /** Fills in the form of a shift today, at the checkout. */
  async function describeShift(page: Page, start: string, end: string): Promise<void> {
    await tap(page, /^(Virtual Shift|Turno virtual)$/);
    await page.waitForURL('**/virtual-schedule-detail;*');
    await tap(page, TODAY);
    await setTime(page, /^(Start Time|Hora de inicio)/, start);
    await setTime(page, /^(End Time|Hora de fin)/, end);
    await chooseInSheet(page, /^(Department|Departamento)/, 'Front end');
    await chooseInSheet(page, /^(Labor Task|Función)/, 'Checkout');
    await chooseInSheet(page, /^(Job Code|Código de puesto)/, 'Clerk');
  }

  // Every save or assignment that succeeds ends here. Several toasts can be in the page at once,
  // so the last match is the one awaited.
  async function back(page: Page, toast: string | RegExp): Promise<void> {
    await page.locator('ion-toast').getByText(toast).last().waitFor();
    await page.waitForURL('**/virtual-schedule-list;*');
    await idle(page);
  }

  // Works only after the shift from 9 to 11 PM has been posted, since those hours are fixed in the
  // patterns. It returns once the row says that the bid is in, which keeps two successive bids in
  // a known order.
  async function bid(user: string): Promise<void> {
    const page = await app.openAs(user);
    await openThisWeek(page);
    await screen(page).getByRole('button', { name: 'available' }).click();
    await screen(page)
      .getByRole('button', { name: /9:00p - 11:00p/ })
      .click();
    await tap(page, 'Submit');
    await page.getByRole('button', { name: 'Yes' }).click();
    await screen(page)
      .getByRole('button', { name: /9:00p - 11:00p .*You have bid/ })
      .waitFor();
  }

  it('is made, posted, bid for by two and given to one of them', async () => {
    const grace = await openList();
    await expectAccessible(grace);
    await describeShift(grace, '9 PM', '11 PM');
    await expectAccessible(grace);
    await tap(grace, 'Post');
    await grace.waitForURL('**/virtual-save-and-post;*');
    await expectAccessible(grace);
    // With this box cleared the post is refused, and the form stays open so that the same shift
    // can be posted after ticking it again.
    await screen(grace).getByLabel('Primary').uncheck();
    await tap(grace, 'Post');
    await readAlert(grace, 'Please select an employee type.');
    await screen(grace).getByLabel('Primary').check();
    await tap(grace, 'Post');
    await back(grace, 'Successfully Posted');
    await row(grace, '9:00p - 11:00p').getByText('0 bids').waitFor();

    await bid('priya.nair');
    await bid('ana.ruiz');
    await row(grace, '9:00p - 11:00p').click();
    await grace.waitForURL('**/virtual-bid-approval;*');
    await see(grace, '2 Bidders');
    // isDisabled answers at once without waiting, so the poll repeats it until the page has
    // settled. Nobody is chosen yet at this point.
    await expect
      .poll(() => screen(grace).getByRole('button', { name: 'Assign' }).isDisabled())
      .toBe(true);
    await screen(grace).getByLabel('Ruiz, Ana').check();
    await expectAccessible(grace);
    await tap(grace, 'Assign');
    await grace.getByRole('button', { name: 'Yes' }).click();
    await readAlert(grace, /not allowed/);
    // The first attempt is refused until the listed violations are ticked. all() doesn't wait for
    // elements to appear, so the alert has to be read before the boxes are collected.
    const boxes = screen(grace).locator('app-violation-list input');
    for (const box of await boxes.all()) await box.check();
    await tap(grace, 'Assign');
    await grace.getByRole('button', { name: 'Yes' }).click();
    await back(grace, 'Successfully Approved');
    await row(grace, '9:00p - 11:00p').waitFor({ state: 'detached' });

    expect(hoursToday('ana.ruiz')).toContainEqual([21, 23]);
    expect(hoursToday('priya.nair')).not.toContainEqual([21, 23]);
    // Requests without a shift drop out through the optional access. The order counts in the
    // comparison: Priya bid first and ends with 'D', while Ana, who was chosen, ends with 'A'.
    const bids = app.portal.store.records(requests).filter(({ shift }) => shift?.start === 21);
    expect(bids.map(({ from, status }) => [from, status])).toEqual([
      ['priya.nair', 'D'],
      ['ana.ruiz', 'A'],
    ]);
  });

  it('keeps AM and PM on a 24-hour clock, and goes only to somebody who can work then', async () => {
    person('grace.lindt').language = 'Spanish(MX)';
    const page = await openList();
    await describeShift(page, '8 AM', '12 PM');
    await tap(page, 'Crear');
    await back(page, 'Se guardó');
    const [sent] = app.requestsTo<VirtualShift>('/saveVirtualScheduleForSubNew');
    // Twelve o'clock is sent as hour 0 with the half in offsetAP, so 12 PM becomes 0 and 1, while
    // 8 AM stays 8 and 0. Sending 12 together with 1 would break this rule.
    expect([sent.startOffsetTool, sent.endOffsetTool]).toMatchObject([
      { offsetDay: 0, offsetHour: 8, offsetAP: 0 },
      { offsetDay: 0, offsetHour: 0, offsetAP: 1 },
    ]);
    await screen(page)
      .getByRole('radio', { name: /Turnos virtuales/ })
      .check();
    await screen(page)
      .getByRole('button', { name: /^Acci.n, 8:00 - 12:00/ })
      .click();
    await page.locator('ion-modal').getByRole('button', { name: 'Asignar' }).click();
    await page.waitForURL('**/virtual-schedule-assign;*');
    await expectAccessible(page);

    // Everybody works today: some in the morning, and some from noon on.
    const staff = ['luis.herrera', 'priya.nair', 'tom.wagner'];
    // The first shift of the day decides. The new one runs from 8 to 12, so it collides with a
    // morning shift, but merely touches one that starts at exactly 12.
    const early = staff.find((login) => hoursToday(login)[0][0] < 12) as string;
    const late = staff.find((login) => hoursToday(login)[0][0] === 12) as string;
    // The early person has to come first: the refusal leaves the shift unassigned, so it can still
    // go to the late one. Ticking the listed violations doesn't lift an overlap.
    for (const login of [early, late]) {
      await screen(page).getByLabel(person(login).name).check();
      for (const box of await screen(page).locator('app-violation-list input').all())
        await box.check();
      await tap(page, 'Asignar');
      await page.locator('ion-modal').getByRole('button', { name: 'Sí' }).click();
      if (login === early) await readAlert(page, /not allowed: Overlaps/);
    }
    await back(page, 'Se asignó el turno.');
    expect(hoursToday(late)).toContainEqual([8, 12]);
    expect(hoursToday(early)).not.toContainEqual([8, 12]);
    person('grace.lindt').language = 'English(US)';
  });

  it('stands under its own store, and is deleted with others', async () => {
    const page = await openList('henry.doyle');
    await describeShift(page, '1 PM', '2 PM');
    await stayOnBack(page);
    await tap(page, 'Create');
    await back(page, 'Successfully Saved');
    await screen(page)
      .getByRole('radio', { name: /Virtual/ })
      .check();
    await row(page, '1:00p - 2:00p').click();
    await page.waitForURL('**/virtual-schedule-detail;*');
    // This change is meant to be lost. Leaving through Back and confirming with Yes discards it,
    // which is why the row is still looked up as 1:00p - 2:00p afterwards.
    await setTime(page, /^End Time/, '3 PM');
    await stayOnBack(page, () => tap(page, 'Assign'));
    await tap(page, 'Back');
    // The wait is set up before the click that triggers the reload; started later, it could miss a
    // quick response.
    const loaded = page.waitForResponse('**/findVirtualScheduleListForSubNew');
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
    await loaded;
    await idle(page);

    // While this failure is in force, choosing another store brings up the alert, and the list
    // must stay with Maple Street and its row. Calling mend ends the failure, so the filter below
    // can load Dunvale.
    const mend = app.portal.fail('/mobileSchedulingServer/findVirtualScheduleListForSubNew', {
      reply: { message: 'Locked.' },
    });
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await readAlert(page, 'Locked.');
    mend();
    await screen(page).getByRole('button', { name: 'Store Maple Street' }).waitFor();
    await row(page, '1:00p - 2:00p').waitFor();

    await tap(page, 'Filter');
    await page.waitForURL('**/virtual-list-filter;*');
    await expectAccessible(page);
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await tap(page, 'View');
    await page.waitForURL('**/virtual-schedule-list;*');
    await see(page, 'No shifts');
    await chooseInSheet(page, /^Store/, 'Maple Street');

    // A right click switches the list to selecting, with a checkbox for the row and a Delete
    // button that stays disabled until something is ticked. After the deletion, the missing Cancel
    // button shows that selecting has ended.
    await row(page, '1:00p - 2:00p').click({ button: 'right' });
    const remove = screen(page).getByRole('button', { name: /^Delete/ });
    await expect.poll(() => remove.isDisabled()).toBe(true);
    await screen(page)
      .getByRole('checkbox', { name: /1:00p - 2:00p/ })
      .check();
    await expectAccessible(page);
    await remove.click();
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
    await row(page, '1:00p - 2:00p').waitFor({ state: 'detached' });
    await expect.poll(() => screen(page).getByRole('button', { name: 'Cancel' }).count()).toBe(0);
  });

  it('leaves the list when somebody else has removed it', async () => {
    const page = await openList();
    await describeShift(page, '3 PM', '4 PM');
    await tap(page, 'Create');
    await back(page, 'Successfully Saved');
    await screen(page)
      .getByRole('radio', { name: /Virtual/ })
      .check();
    // Takes away the last record, which is the shift just saved, without telling the page. The row
    // is therefore still there to be clicked, and opening it is what reveals the loss.
    app.portal.store.records(unpostedShifts).pop();
    await row(page, '3:00p - 4:00p').click();
    await readAlert(page, /no longer/);
    await row(page, '3:00p - 4:00p').waitFor({ state: 'detached' });

    await describeShift(page, '4 PM', '5 PM');
    await tap(page, 'Create');
    await back(page, 'Successfully Saved');
    await row(page, '4:00p - 5:00p').click();
    await page.waitForURL('**/virtual-schedule-detail;*');
    // Here the shift vanishes while its form is already open, so it is Save that fails, and the
    // row goes only after the return to the list.
    app.portal.store.records(unpostedShifts).pop();
    await tap(page, 'Save');
    await readAlert(page, /no longer/);
    await tap(page, 'Back');
    await row(page, '4:00p - 5:00p').waitFor({ state: 'detached' });
  });
});
