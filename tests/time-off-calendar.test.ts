/*
 * Walks a supervisor through the time-off calendar, its filter and the list of requests in a real
 * browser page, with the portal's records and failures under the test's control. The calendar
 * tests share one app and enter through openCalendar, while the last test has its own app with the
 * CLASSIC options and starts from the list. Steps that lead elsewhere name the page expected next,
 * so the order of the calls mirrors the user's path. Failures are switched on before the step that
 * runs into them and mended before the retry.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { requests } from '../portal/areas/requests/requests';
import type { TimeOffWeek } from '@app/domain/management/time-off';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { CLASSIC, openRequestList } from './management-steps';
import { arrive, chooseInSheet, go, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const CALENDAR = 'app-manage-tor-by-calendar';
const FILTER = 'app-manage-tor-filter';

describe('the time-off calendar', () => {
  const app = useApp();

  // Signs the user in and goes by way of the footer to the calendar, checking the accessibility of
  // the page in between. It returns with the calendar on top, which the tests rely on for their
  // first step.
  async function openCalendar(user: string): Promise<Page> {
    const page = await app.openAs(user);
    await page.locator('app-common-footer').getByRole('button', { name: 'More' }).click();
    // The name has to match in full, and the last match is taken in case the page below has a
    // button of the same name.
    await page.getByRole('button', { name: 'Associates', exact: true }).last().click();
    await arrive(page, 'app-associate-management');
    await see(page, 'Request Management');
    await expectAccessible(page);
    await go(page, 'Manage Time Off Requests', CALENDAR);
    return page;
  }

  it('leads a supervisor through all that waits, and the associate sees the decision', async () => {
    const page = await openCalendar('grace.lindt');
    await expectAccessible(page);
    await go(page, 'Approve Nair, Priya', 'app-request-decision');
    await go(page, 'Approve', CALENDAR);
    await go(page, 'Deny Herrera, Luis', 'app-request-decision');
    // A denial is given a reason code before it is sent, whereas the approval above goes through
    // without one.
    await chooseInSheet(page, /^Reason Code/, 'No cover');
    await go(page, 'Deny', CALENDAR);
    await see(page, 'Ortiz, Maya');

    await go(page, /^Pending, /, 'app-tor-request-list');
    await expectAccessible(page);
    await go(page, 'Details', 'app-tor-day-requests');
    await see(page, 'My sister is getting married.');
    await screen(page)
      .getByRole('radio', { name: /Ortiz, Maya/ })
      .check();
    await expectAccessible(page);
    await go(page, 'Approve', 'app-request-decision');
    await go(page, 'Approve', 'app-tor-request-list');
    // With first() the wait tolerates several places that show the name, and it ends only when
    // none of them is left.
    await screen(page).getByText('Ortiz, Maya').first().waitFor({ state: 'detached' });
    await go(page, 'Back', CALENDAR);
    // Three requests have been decided by now, two here and one in the list, so the calendar must
    // have nothing left to approve.
    await screen(page)
      .getByRole('button', { name: /^Approve / })
      .waitFor({ state: 'detached' });

    const maya = await app.openAs('maya.ortiz');
    await maya.getByRole('button', { name: /Switch focus/ }).click();
    await maya.locator('ion-modal').getByRole('radio', { name: 'Away' }).check();
    await maya.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
    await maya
      .locator('app-widget-sollant-requests')
      .getByRole('button', { name: /^Vacation.*Approved/ })
      .waitFor();
  });

  it('no longer offers on the page of a day what somebody else has decided', async () => {
    const request = app.portal.store.records(requests).find(({ from }) => from === 'priya.nair');
    if (!request) throw new Error('Priya has asked for nothing.');
    // The request is made pending by hand, so that the test does not depend on the state in which
    // it finds the record.
    request.status = 'P';
    const page = await openCalendar('grace.lindt');
    await go(page, /^Pending, /, 'app-tor-request-list');
    await go(page, 'Details', 'app-tor-day-requests');
    await screen(page)
      .getByRole('radio', { name: /Nair, Priya/ })
      .check();
    await go(page, 'Approve', 'app-request-decision');
    // Changing the record directly stands for a decision by another person while this page is
    // open. Cancel must then bring up fresh data and not the day as it was.
    request.status = 'A';
    await go(page, 'Cancel', 'app-tor-day-requests');
    await see(page, 'No requests found.');
  });

  it('is narrowed to a store, whose departments follow, and keeps the filter after a refusal', async () => {
    const page = await openCalendar('henry.doyle');
    await go(page, 'Filter', FILTER);
    await expectAccessible(page);
    // Both stores are tapped in one visit to the sheet. The request checked below carries a single
    // store id, so just one of them stays chosen.
    await chooseInSheet(page, /^Store /, 'Maple Street', 'Dunvale');
    await screen(page)
      .getByRole('button', { name: /^Dept Produce/ })
      .waitFor();
    // The refusal has to be in place before View is tapped, and stays until mend is called.
    const mend = app.portal.fail('/mobileSchedulingServer/refreshManageTORCalendar', {
      reply: { message: 'Schedules are locked.' },
    });
    await tap(page, 'View');
    await readAlert(page, 'Schedules are locked.');
    mend();
    // The second View follows without a new choice, which shows that the filter survived the
    // refusal.
    await go(page, 'View', CALENDAR);
    await screen(page)
      .getByRole('button', { name: /^Employee Haddad, Noor/ })
      .waitFor();
    // The calendar is asked for more than once, so the latest request is taken: the one sent by
    // the View that succeeded.
    expect(app.requestsTo<TimeOffWeek>('/refreshManageTORCalendar').at(-1)).toMatchObject({
      selectedStoreIdList: [121],
      selectedDeptIdList: [3],
      autoMoveToNextPendingWeek: true,
    });
    await go(page, 'Filter, active', FILTER);
    await screen(page)
      .getByRole('button', { name: /^Store Dunvale/ })
      .waitFor();
  });
});

describe('a request for an employee', () => {
  const app = useApp(CLASSIC);

  it('is made from the list, after a lookup that failed, and belongs to the employee', async () => {
    const page = await openRequestList(app);
    await tap(page, 'New request');
    await page.locator('ion-modal').getByRole('button', { name: 'Time Off', exact: true }).click();
    await arrive(page, 'app-sup-create-request');
    // Choosing a department is what starts this lookup, so the failure is set up first.
    const mend = app.portal.fail('/mobileSchedulingServer/getSubDeptOrPersonListByDept', {
      reply: { message: 'Busy.' },
    });
    await chooseInSheet(page, /^Department /, 'Bakery');
    await readAlert(page, 'Busy.');
    mend();
    // After the failed lookup the field is back at its prompt and does not name Bakery, whose
    // people never arrived.
    await screen(page).getByRole('button', { name: 'Department Choose an item' }).waitFor();
    await chooseInSheet(page, /^Department /, 'Dairy & Frozen');
    await expectAccessible(page);
    // Capitals in the search must still find "Ortiz, Maya".
    await screen(page).getByRole('searchbox').fill('MAYA');
    await go(page, 'Ortiz, Maya', 'app-add-requests');
    await chooseInSheet(page, /^Reason/, 'Family');
    await go(page, 'Submit', 'app-sup-create-request');
    await go(page, 'Back', 'app-sup-request-list');
    await screen(page)
      .getByRole('button', { name: /^Ortiz, Maya.*Time Off.*Pending/ })
      .first()
      .waitFor();
  });
});
