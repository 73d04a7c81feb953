/*
 * Walks through the request screens in a real browser and checks both what the page shows and what
 * the portal has stored or been sent. The first group works as a supervisor on the flat list,
 * which `openRequestList` reaches only because that app runs with `CLASSIC`. The second starts
 * from the home page and lets an associate and a supervisor work on the same portal in two open
 * pages. Some steps read or change the portal's records directly, so their place between the taps
 * matters.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { requests, type RequestType } from '../portal/areas/requests/requests';
import type { RequestDetail } from '@app/domain/management/request-detail';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { CLASSIC, openRequestList } from './management-steps';
import { arrive, chooseInSheet, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

type App = ReturnType<typeof useApp>;

/**
 * A plain string matches any part of a button's name, so a pattern with `^` is used where the name
 * has to begin with the employee or the count.
 */
const rows = (page: Page, name: string | RegExp) => screen(page).getByRole('button', { name });
/**
 * Returns the first pending request that fits. The tests need the portal's live record, because
 * one reads the decision from it and another writes one into it. It throws at once when nothing
 * fits, which names the absent sample instead of failing later on an undefined value.
 */
const sampleOf = (app: App, from: string, type: RequestType) => {
  const found = app.portal.store
    .records(requests)
    .find((one) => one.from === from && one.type === type && one.status === 'P');
  if (!found) throw new Error(`${from} waits for nothing of the type ${type}.`);
  return found;
};

describe('the list of the classic shell', () => {
  const app = useApp(CLASSIC);

  async function openList(): Promise<Page> {
    const page = await openRequestList(app);
    await rows(page, /^Nair, Priya/).waitFor();
    return page;
  }

  it('approves the request that is open, whichever was looked at before, and cancels it', async () => {
    const page = await openList();
    await expectAccessible(page);
    // Looked up before the approval, since `sampleOf` finds only requests whose status is still
    // `P`.
    const asked = sampleOf(app, 'maya.ortiz', 'PTO');
    // Nair's request is the last one looked at here, so an approval that used a remembered request
    // would hit the wrong one below.
    for (const name of [/^Ortiz, Maya.*Vacation/, /^Nair, Priya/]) {
      await rows(page, name).click();
      await arrive(page, 'app-sup-request-view');
      await tap(page, 'Back');
    }
    await rows(page, /^Ortiz, Maya.*Vacation/).click();
    await see(page, 'My sister is getting married.');
    await expectAccessible(page);
    // This first tap only leads to the message field. The request is decided by the second tap,
    // after the message is filled in.
    await tap(page, 'Approve');
    await expectAccessible(page);
    await screen(page).getByLabel('Enter Message').fill('Enjoy the day.');
    await tap(page, 'Approve');
    await page.getByText('Successfully Approved').waitFor();
    await rows(page, /^Ortiz, Maya.*Vacation.*Approved/).waitFor();
    expect(asked).toMatchObject({ status: 'A', decision: { by: 'grace.lindt' } });
    // Matching against an array also checks its length, so exactly one approval may have been
    // sent, and it has to carry the id of Maya's request.
    expect(app.requestsTo<RequestDetail>('/approveOrAcknowledged')).toMatchObject([
      { approveReasonId: 1, credential: { paramLong1: asked.id, paramLong2: 13 } },
    ]);

    await rows(page, /^Ortiz, Maya.*Vacation.*Approved/).click();
    await tap(page, 'Cancel Request');
    await page.getByText('Successfully Canceled').waitFor();
    await rows(page, /^Ortiz, Maya.*Vacation.*Cancelled/).waitFor();
  });

  it('is told that somebody else has decided, and shows it', async () => {
    const page = await openList();
    const request = sampleOf(app, 'luis.herrera', 'TimeOff');
    await rows(page, /^Herrera, Luis/).click();
    await tap(page, 'Deny');
    await chooseInSheet(page, /^Reason Code/, 'No cover');
    // The decision is written into the portal while the page stands on the form to deny. It has to
    // come after the first Deny and before the second, so that the page sends its answer for a
    // request that is no longer pending.
    request.status = 'A';
    request.decision = { by: 'henry.doyle', at: new Date() };
    await tap(page, 'Deny');
    await readAlert(page, 'decided already by Doyle, Henry');
    await tap(page, 'Cancel');
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
    await tap(page, 'Back');
    // The list was loaded while the request was pending, so this row appears only if the list
    // takes over the other decision.
    await rows(page, /^Herrera, Luis.*Approved/).waitFor();
  });

  it('narrows by status, sorts, and takes the list of its filter', async () => {
    const page = await openList();
    await chooseInSheet(page, /^Request Status/, 'Approved');
    await rows(page, /^Nair, Priya/).waitFor({ state: 'detached' });
    await tap(page, 'Filter, active');
    await expectAccessible(page);
    await chooseInSheet(page, /^Request Status/, 'Approved', 'Pending');
    await tap(page, 'View');
    await rows(page, /^Nair, Priya/).waitFor();
    // Several queries have been sent by now, and only the last one belongs to the filter that was
    // just applied.
    expect(app.requestsTo('/querySubRequestList').at(-1)).toMatchObject({
      statusIds: [3],
      endDate: '',
      credential: { paramLong1: 1 },
    });
    // The refusal lasts until `mend` is called. After it the button has to read `Sort By -` again,
    // as the refused order must not look chosen.
    const mend = app.portal.fail('/mobileSchedulingServer/subRequestListSortBy', {
      reply: { message: 'Busy.' },
    });
    await chooseInSheet(page, /^Sort By/, 'By employee');
    await readAlert(page, 'Busy.');
    mend();
    await rows(page, 'Sort By -').waitFor();
    await chooseInSheet(page, /^Sort By/, 'By employee');
    // Polled because the rows change only after the answer arrives. The first name is left out of
    // the comparison, and each `slice` makes its own copy, so sorting the right side does not
    // reorder the left.
    await expect
      .poll(async () => {
        const names = await screen(page).locator('.rows > button > span > b').allInnerTexts();
        return names.slice(1).join() === names.slice(1).sort().join();
      })
      .toBe(true);
    expect(app.requestsTo('/subRequestListSortBy').at(-1)).toMatchObject({ sortById: 3 });
  });
});

describe('the home card', () => {
  const app = useApp();

  it('leads to a new request for time off, and its associate reads why it is denied', async () => {
    const maya = await app.openAs('maya.ortiz');
    await maya.getByRole('button', { name: /Switch focus/ }).click();
    await maya.locator('ion-modal').getByRole('radio', { name: 'Away' }).check();
    await maya.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
    await maya.locator('app-widget-sollant-requests .head').click();
    await arrive(maya, 'app-review-requests');
    await tap(maya, 'New request');
    await maya.locator('ion-modal').getByRole('button', { name: 'Time Off', exact: true }).click();
    await arrive(maya, 'app-add-requests');
    await chooseInSheet(maya, /^Reason/, 'School');
    await tap(maya, 'Submit');
    await arrive(maya, 'app-review-requests');

    const grace = await app.openAs('grace.lindt');
    const card = grace.locator('app-widget-sollant-manage-requests');
    // The card counts 2 while Maya's request is open and has to fall to 1 at the end, once it is
    // denied.
    await card.getByRole('button', { name: '2 Unpaid Time Off' }).click();
    await arrive(grace, 'app-sup-request-board');
    await rows(grace, /^2 Time Off/).click();
    await screen(grace).getByRole('radio', { name: /Ortiz/ }).check();
    await see(grace, 'School');
    await tap(grace, 'Deny');
    await arrive(grace, 'app-request-decision');
    await chooseInSheet(grace, /^Reason Code/, 'Too many are off');
    await tap(grace, 'Deny');
    await rows(grace, 'Back').click();
    await tap(grace, 'Back');
    await card.getByRole('button', { name: '1 Unpaid Time Off' }).waitFor();

    // Maya's page has stayed open since she submitted, so its row still says Pending. The reason
    // for the denial has to arrive when she opens it.
    await rows(maya, /^Time Off.*Pending/).click();
    await see(maya, 'Too many are off');
  });
});
