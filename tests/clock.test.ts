/*
 * Drives the time clock in a browser and checks each punch on two sides: `sent` lists what reached
 * the portal, `recorded` what the portal has kept for the day. Time is set by the steps `setHour`
 * and `punchAt`, so a message such as "Shift started at 9:12 AM." can be checked to the minute.
 * Much of the work is about a punch that is refused, repeated or left without a reply, where the
 * app must neither lose it nor make it twice. The second group adds a simulated phone with a
 * position and a Wi-Fi network.
 */
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import type { SimulatedDevice } from '@app/device/simulated/simulated-phone';
import { type ClockPunch, PunchType } from '@app/domain/time/punch';
import { workedOn } from '../portal/areas/time/punches';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openClock, punchAt, setHour } from './clock-steps';
import { idle, screen, see, tap } from './screen-steps';
import { logIn, readAlert, seeHome } from './steps';

/**
 * Sheets can lie on top of each other, as when the choice of a department opens over the
 * transition, so the last one is meant.
 */
const inSheet = (page: Page, name: string | RegExp) =>
  page.locator('ion-modal').last().getByRole('button', { name }).click();

async function answer(page: Page, name: string): Promise<void> {
  // Holds on to this very alert before the click. A locator would look again afterwards, and could
  // find another alert that opened in its place.
  const alert = await page.locator('ion-alert').elementHandle();
  await page.locator('ion-alert').getByRole('button', { name }).click();
  await alert?.waitForElementState('hidden');
}

describe('the clock', () => {
  const app = useApp();
  const today = () => workedOn(app.portal.store, app.portal.store.day(0));
  // Joins the punches of the day's entries in one list. A transition starts a new entry, so one
  // shift can be spread over two.
  const recorded = () => today().flatMap(({ punches }) => punches);
  const sent = () => app.requestsTo<Required<ClockPunch>>('/processPunch');

  // The tests of this group share one portal. Both lists are emptied in place, since replacing the
  // array that `today` returns would leave the portal's own untouched, and the later checks count
  // from zero.
  beforeEach(() => {
    today().length = 0;
    app.portal.requests.length = 0;
  });

  async function mayasClock(): Promise<Page> {
    const page = await app.openAs('maya.ortiz');
    await openClock(page);
    return page;
  }

  it('takes a day of punches, with a transition and an attestation', async () => {
    const page = await mayasClock();
    // 9.2 hours are 552 minutes, which is 9:12. Without a shift to move, the portal refuses the
    // transition.
    await punchAt(page, 9.2, 'Transition', 'You have not started a shift.');
    await punchAt(page, 9.2, 'Start Shift', 'Shift started at 9:12 AM.');
    await expectAccessible(page);
    await punchAt(page, 11, 'Start Break', 'Break started');
    await punchAt(page, 11.25, 'End Break', 'Break ended');

    await setHour(page, 14);
    await tap(page, 'Transition');
    // Submitting without a choice must give a message and leave the sheet open for the steps that
    // follow.
    await inSheet(page, 'Submit');
    await page.getByText('Please select one org to transition.').waitFor();
    await expectAccessible(page);
    await inSheet(page, /Department/);
    await page.getByText('118 Front end').click();
    await inSheet(page, 'OK');
    await page.locator('app-transition').getByText('Start Time').waitFor();
    await page.locator('app-transition').getByRole('button', { name: 'Submit' }).click();
    await readAlert(page, 'Moved to Front end at 2:00 PM.');

    await setHour(page, 17.5);
    await tap(page, 'End Shift');
    await see(page, 'Before you go');
    await expectAccessible(page);
    // Leaving the questions unanswered drops the attempt to end the shift, and the clock says so.
    await tap(page, 'Back');
    await see(page, 'Not recorded.');
    // 17.55 is 17:33, but the answer below says 5:30 PM: the time of the first attempt stands,
    // although the user went back in between.
    await setHour(page, 17.55);
    await tap(page, 'End Shift');
    await tap(page, 'OK');
    await see(page, 'Please answer the first question.');
    await screen(page).getByRole('radio', { name: 'No' }).check();
    // Typed key by key, so the field passes through "1." and "1.0" and must not lose the zero on
    // the way to 1.05.
    await screen(page).getByLabel('Minutes worked').pressSequentially('1.05');
    // Cancel asks first. With No the questions stay open with their answers, and OK can still send
    // them.
    await tap(page, 'Cancel');
    await answer(page, 'No');
    await tap(page, 'OK');
    await readAlert(page, 'Shift ended at 5:30 PM.');
    // The transition has split the day into two entries, one for each department, in the order in
    // which they were worked.
    expect(today().map(({ charge }) => charge.department)).toEqual([2, 6]);
    // Answers arrive in the order of the questions: the radio as the text "false", the minutes as
    // a number, and null for the one left open, which isn't required.
    expect(
      recorded()
        .at(-1)
        ?.attests?.map((one) => one.answer),
    ).toEqual(['false', 1.05, null]);
  });

  it('sends a double tap once, and an early start only after a yes', async () => {
    const page = await mayasClock();
    await setHour(page, 8);
    // Both taps fall on the button before the portal's question appears. One request must come of
    // them.
    await screen(page).getByRole('button', { name: 'Start Shift' }).dblclick({ delay: 60 });
    await page.getByText('Your shift begins at 9:00 AM.').waitFor();
    // A click beside the alert must not close it, since the next line still has to answer No.
    await page.mouse.click(5, 5);
    await answer(page, 'No');
    await see(page, 'Not recorded.');
    expect([sent().length, recorded()]).toEqual([1, []]);

    await tap(page, 'Start Shift');
    await answer(page, 'Yes');
    await page.getByRole('button', { name: 'OK' }).dblclick({ delay: 60 });
    await see(page, 'Shift started');
    // Waits until the clock takes punches again, so that the requests are counted after this one
    // has been dealt with.
    await screen(page).getByRole('button', { name: 'End Shift', disabled: false }).waitFor();
    // One request from the attempt that was declined, one that brought the question again, and one
    // that confirms it. The confirmation repeats the time of the request before it.
    expect(sent()).toHaveLength(3);
    const [, first, second] = sent();
    expect(second).toMatchObject({ confirmed: true, punchTime: first.punchTime });
    expect(recorded()).toHaveLength(1);
  });

  it('takes no punch from the second half of the double tap that opens it', async () => {
    const page = await app.openAs('maya.ortiz');
    // Plays the second half of a double tap: the first punch button is clicked the moment it is
    // drawn. The observer has to be in place before the clock opens, and stops before the click so
    // that it fires once.
    await page.evaluate(() => {
      const watch = new MutationObserver(() => {
        const button = document.querySelector<HTMLElement>('app-clock .punches button');
        if (!button) return;
        watch.disconnect();
        button.click();
      });
      watch.observe(document.body, { childList: true, subtree: true });
    });
    await openClock(page);
    await punchAt(page, 9, 'End Break', 'You have not started a shift.');
    // A punch from the early click would stand in this list before End Break, the one that was
    // meant.
    expect(sent().map(({ punchType }) => punchType)).toEqual([PunchType.END_BREAK]);
  });

  it('tells of a reply without a punch, and of questions that were left with the clock', async () => {
    const page = await mayasClock();
    // A message that isn't text can't be shown, so the general words take its place. A text is
    // shown as it came.
    for (const [message, shown] of [
      [{ code: 7 }, 'No answer came back'],
      ['Please log in again.', 'Please log in again.'],
    ] as const) {
      const reply = { json: { message } };
      // Answers one request in the portal's place and then steps aside, so the punch after the
      // loop reaches the portal.
      await page.route('**/processPunch', (route) => route.fulfill(reply), { times: 1 });
      await punchAt(page, 9, 'Start Shift', shown);
      await see(page, 'The clock did not confirm this punch.');
    }
    await punchAt(page, 9, 'Start Shift', 'Shift started');
    await tap(page, 'End Shift');
    await see(page, 'Before you go');
    // Goes back past the questions and the clock in one step, without a tap on either screen. The
    // user still has to learn that the punch was not made.
    await page.evaluate(() => history.go(-2));
    await readAlert(page, 'Your punch was not recorded.');
  });

  it('says so when the reply is lost, and leaves the next try to the associate', async () => {
    const page = await mayasClock();
    let authorization = '';
    await page.route('**/processPunch', async (route) => {
      authorization = route.request().headers()['authorization'];
      // The portal receives and records the punch, and only then is the reply thrown away. The app
      // can't tell this from a punch that never arrived.
      await route.fetch();
      await route.abort();
    });
    await punchAt(page, 9, 'Start Shift', 'No answer came back');
    await see(page, 'The clock did not confirm this punch.');
    expect(authorization).toMatch(/^Bearer \w+$/);
    // A single request shows that the app doesn't repeat the punch by itself.
    expect(sent()).toHaveLength(1);
    await page.unroute('**/processPunch');
    await tap(page, 'Back');
    await openClock(page);
    // 9.05 is 9:03, yet the portal answers 9:00: the new try sends the first request again, equal
    // in every field, so the portal can recognise it and keeps one punch.
    await punchAt(page, 9.05, 'Start Shift', 'Shift started at 9:00 AM.');
    expect(sent()[1]).toEqual(sent()[0]);
    // Once an answer has come, the kept attempt is over. This tap is a new punch, and the portal
    // refuses it as one.
    await punchAt(page, 9.2, 'Start Shift', 'You are already clocked in since 9:00 AM.');
    expect(recorded()).toHaveLength(1);
  });

  it('offers to log in when the session has ended, and makes no punch by itself', async () => {
    const page = await mayasClock();
    await setHour(page, 9);
    // Ends the sessions on the portal's side, so the page learns of it only from the reply to its
    // next request.
    app.portal.sessions.endAll();
    await tap(page, 'Start Shift');
    await see(page, 'Not recorded.');
    const alert = page.locator('ion-alert');
    await alert.getByRole('textbox').fill('store');
    await alert.getByRole('button', { name: 'Login' }).click();
    await alert.waitFor({ state: 'detached' });
    // Logging in must not send the refused punch. The next tap makes its own, at 9:06 and not at
    // the 9:00 of the first attempt.
    expect(recorded()).toEqual([]);
    await punchAt(page, 9.1, 'Start Shift', 'Shift started at 9:06 AM.');
    expect(recorded()).toHaveLength(1);
  });

  it("goes on by itself when the clock's own token has ended", async () => {
    const page = await mayasClock();
    // The portal takes only the token of the clock that was opened last.
    const opening = new URL('/tqbws/mobileClockServer/initClockForSollant', app.portal.url);
    // Opens the clock once more behind the page's back, which makes the token that the page holds
    // out of date.
    await page.request.post(opening.href, { data: {} });
    // Passes on the refusal of the old token, so the app can renew it and try again by itself. The
    // reply to the try that succeeds is lost instead.
    await page.route('**/processPunch', async (route) => {
      const response = await route.fetch();
      if ((await response.text()).includes('Shift started')) await route.abort();
      else await route.fulfill({ response });
    });
    await punchAt(page, 9, 'Start Shift', 'No answer came back');
    await page.unroute('**/processPunch');
    // The kept attempt has survived the change of token: at 9:03 it is still the punch of 9:00,
    // and the portal has recorded it once.
    await punchAt(page, 9.05, 'Start Shift', 'Shift started at 9:00 AM.');
    expect(recorded()).toHaveLength(1);
  });

  it('lets an administrator override one punch, with the right PIN', async () => {
    const page = await mayasClock();
    // Enters the digits with the sheet's buttons, then waits for the expected words and for the
    // screen to come to rest before more is typed.
    const type = async (digits: string, then: string) => {
      for (const digit of digits) await inSheet(page, digit);
      await inSheet(page, 'OK');
      await page.getByText(then).waitFor();
      await idle(page);
    };
    await punchAt(page, 9, 'Start Shift', 'Shift started');
    await punchAt(page, 13, 'Start Lunch', 'Lunch started');
    await tap(page, 'Override');
    await type('5002', 'This ID is not an administrator.');
    await inSheet(page, 'Close');
    await page.locator('ion-modal').waitFor({ state: 'detached' });
    // 13.05 is 13:03, three minutes after lunch began, and the portal wants a manager for so early
    // an end.
    await punchAt(page, 13.05, 'End Lunch', 'A manager can override.');
    // The ID that was turned down has left no trace in the punch.
    expect(sent().at(-1)).toMatchObject({ overrideTime: 0, overrideAdminId: null });

    await tap(page, 'Override');
    await type('5007', 'Please enter your PIN');
    await type('1111', 'The PIN is not correct.');
    await expectAccessible(page);
    // The keyboard has to work as well as the buttons. The four stars show that all digits have
    // arrived before Enter is pressed.
    await page.keyboard.type('2468');
    await page.getByText('****').waitFor();
    await page.keyboard.press('Enter');
    await see(page, 'Clock(Override Mode)');
    await punchAt(page, 13.1, 'End Lunch', 'Lunch ended');
    expect(recorded().at(-1)).toMatchObject({ type: PunchType.END_MEAL, overrideAdminId: 5007 });
    expect(sent().at(-1)?.overrideTime).toBeGreaterThan(0);
    // The plain Override button is back, so the mode has ended with the one punch it was meant
    // for.
    await screen(page).getByRole('button', { name: 'Override' }).waitFor();
  });

  it('sends nothing of an unfinished punch for the next user of the device', async () => {
    const page = await mayasClock();
    await punchAt(page, 9, 'Start Shift', 'Shift started');
    // This tap already sends a request, and the portal's reply brings the questions. The answer
    // given next stays unsent when the user logs out.
    await tap(page, 'End Shift');
    await screen(page).getByRole('radio', { name: 'Yes' }).check();
    await tap(page, 'Open profile menu');
    await page.locator('ion-menu').getByRole('button', { name: 'Log Out' }).click();
    await answer(page, 'Yes');
    await logIn(page, { user: 'ana.ruiz' });
    await seeHome(page);
    await openClock(page);
    await see(page, 'Ruiz, Ana');
    await punchAt(page, 13, 'Start Shift', 'Shift started');
    // Two requests of Maya, for the start and for the attempt to end, then one of Ana. A leftover
    // of Maya's shift would add another.
    expect(sent().map(({ associateId }) => associateId)).toEqual([5001, 5001, 5005]);
  });
});

describe('a phone in a store with a fence', () => {
  // The second switch takes the lunch buttons away, which the test checks once the clock is open.
  const configuration = { FENCE_ENABLED: 'true', mealsEnabled: 'false' };
  const app = useApp({ device: 'android', configuration });

  it('punches only in the store and on its Wi-Fi, and tells of a failure in the background', async () => {
    const page = await app.openAs('maya.ortiz');
    // Changes the simulated phone inside the page, and leaves what isn't named as it was.
    const set = (changes: Partial<SimulatedDevice>) =>
      page.evaluate((device) => window.kerovaDevice?.set(device), changes);
    const clock = page.locator('app-widget-main ion-header').getByRole('button', { name: 'Clock' });
    await set({ place: 'away' });
    await clock.click();
    await readAlert(page, 'Please get to store and try again.');
    await set({ place: 'store' });
    await clock.click();
    // Waits for a button that must be there, so that the missing lunch button isn't read from a
    // clock still being drawn.
    await see(page, 'Start Break');
    await expect.poll(() => page.getByText('Start Lunch').count()).toBe(0);

    const offWifi = 'connect store WIFI: Kerova-Floor,Kerova-Backroom';
    // The order counts: the last case names only the Wi-Fi and relies on the place set by the one
    // before. An empty name is refused like that of a foreign network.
    const refusals: [Partial<SimulatedDevice>, string][] = [
      [{ place: 'unknown' }, 'Failed to get current location.'],
      [{ place: 'store', wifiName: 'Cafe' }, offWifi],
      [{ wifiName: '' }, offWifi],
    ];
    for (const [device, refusal] of refusals) {
      await set(device);
      await punchAt(page, 9, 'Start Shift', refusal);
    }
    // The refusals come from the phone itself, before anything is sent to the portal.
    expect(app.requestsTo('/processPunch')).toEqual([]);

    await set({ wifiName: 'Kerova-Backroom' });
    // The delay leaves time to pause the app while the punch is under way, so the failure arrives
    // in the background.
    const mend = app.portal.fail('/mobileClockServer/processPunch', { status: 503, delay: 300 });
    await tap(page, 'Start Shift');
    await page.evaluate(() => window.kerovaDevice?.pause());
    await readAlert(page, 'down for maintenance');
    mend();
    await page.evaluate(() => window.kerovaDevice?.resume());
    await punchAt(page, 9, 'Start Shift', 'Shift started');
  });
});
