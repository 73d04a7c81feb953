/*
 * Runs the app on a simulated phone, which the tests steer from inside the page through
 * window.kerovaDevice: they pause and resume the app, switch its network, open links or end the
 * app during a photo. Each group starts an app of its own with the device and portal configuration
 * it needs, and the tests of a group share it. A test usually logs in, lets something happen on
 * the phone or directly in the portal's store, and checks how the screen reacts. Waits for
 * requests and file choosers are created before the step that sets them off, as they would
 * otherwise miss it.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { type ClockPunch, PunchType } from '@app/domain/time/punch';
import { everyQuestion } from '../portal/areas/tasks/questions';
import { usualCharge } from '../portal/areas/time/charges';
import { dayOf, pressedAt } from '../portal/areas/time/clock-state';
import { addPunch, addWorked } from '../portal/areas/time/punches';
import type { Person, Store } from '../portal/store';
import { useApp } from './app';
import { chooseAnswer, openTask, press, sampleTask } from './perform-steps';
import { arrive, chooseInSheet, go, idle, screen, see, tap } from './screen-steps';
import { findPortal, logIn, openFromMenu, readAlert, seeHome } from './steps';

/**
 * A link in the app's own scheme. Both tests that use it expect to end up on app-record-items.
 */
const CYCLE_COUNTS = 'kerova-zorvi://ims/task/9';

/** A punch at the clock on the store's wall. */
function startShift(store: Store, login: string): void {
  // The cast hides a missing person, so the login has to exist in the store.
  const person = store.person(login) as Person;
  // One moment serves both the date of the shift and the punch, so the two cannot fall on
  // different days around midnight.
  const at = pressedAt(store, person, {} as ClockPunch);
  const shift = addWorked(store, { person, date: dayOf(at), charge: usualCharge(person) });
  addPunch(store, shift, { type: PunchType.IN, at });
}

describe('a phone that is too old for its portal', () => {
  // The required version is set so high that the app counts as too old. The package name turns up
  // again in the market link at the end of the test.
  const app = useApp({
    device: 'android',
    configuration: { SOLLANT_PACKAGE_NAME: 'com.kerova.zorvi', SOLLANT_MIN_VERSION: '99.0' },
  });

  it('gets no further than the store', async () => {
    const page = await app.open();
    await page.getByLabel('Company').fill('kerova');
    await page.getByRole('button', { name: 'Kerova Markets' }).click();
    await page.getByRole('button', { name: 'Save' }).click();
    // Update leads out of the app but must not get rid of the notice: it is awaited before each of
    // two presses and once more after them.
    for (let times = 0; times < 2; times++) {
      await page.getByText('you are using an old version').waitFor();
      await page.getByRole('button', { name: 'Update' }).click();
    }
    await page.getByText('you are using an old version').waitFor();
    const calls = await page.evaluate(() => window.kerovaDevice?.calls);
    expect(calls).toContain('InAppBrowser.open market://details?id=com.kerova.zorvi _system');
  });
});

describe('a phone on which a task is performed', () => {
  const app = useApp({ device: 'android' });

  it('completes it after an answer that triggers nothing', async () => {
    const task = sampleTask(app, 'Bakery opening checklist');
    // Keeps compliance alerts out of the way, so that Complete depends on nothing but the trigger
    // request.
    for (const question of everyQuestion(task.task.rootQuestionLog ?? {}))
      Object.assign(question, { critical: false, complianceCriteria: null });
    // The portal answers the trigger request with null, so "Damaged" yields no task to go into.
    // The parent must then stay open and be able to complete.
    app.portal.fail('/mobileSupTaskServer/triggerTask', { reply: null });
    const page = await openTask(app, task.name);
    await chooseAnswer(page, 'Trays', 'Damaged');
    await press(page, 'Complete');
    await expect.poll(() => task.state).toBe('completed');
  });
});

describe('a managed phone', () => {
  const app = useApp({ device: 'android' });

  it('is not asked for the portal that its management names', async () => {
    const page = await app.open();
    await page.getByLabel('Company').waitFor();
    await page.evaluate(
      (portal_url) => window.kerovaDevice?.set({ managed: { portal_url } }),
      new URL(app.portal.url).host,
    );
    // The setting has to be in place when the app starts. logIn follows directly, without the step
    // that finds a portal, so the test fails if the app still asks for the company.
    await page.reload();
    await logIn(page);
    await seeHome(page);
  });
});

/** Plays five minutes in the background. */
function comeBack(page: Page): Promise<void> {
  // Only Date.now is moved, between pause and resume, so the app measures five minutes away while
  // no real time passes and no timer runs early. Each call wraps the clock it finds, so a second
  // call on the same page puts it ten minutes ahead.
  return page.evaluate(() => {
    const { now } = Date;
    window.kerovaDevice?.pause();
    Date.now = () => now() + 5 * 60_000;
    window.kerovaDevice?.resume();
  });
}

describe('a phone in a pocket', () => {
  const app = useApp({ device: 'android' });

  it('shows what has happened meanwhile, once it comes out', async () => {
    const page = await app.openAs('maya.ortiz');
    const clock = page.locator('app-widget-sollant-time-punch');
    await clock.getByRole('button', { name: 'Punch In' }).waitFor();

    // The app is paused first, so the shift begins while it is in the background. The punch goes
    // straight into the store and not through the page, which can learn of it only by asking the
    // portal.
    await page.evaluate(() => window.kerovaDevice?.pause());
    startShift(app.portal.store, 'maya.ortiz');
    await page.evaluate(() => {
      // Playwright's clock starts in 1970, which a page that is just being drawn can notice.
      const { now } = Date;
      Date.now = () => now() + 5 * 60_000;
      // The network is gone before the app resumes, so the refresh that five minutes away call for
      // cannot succeed yet.
      window.kerovaDevice?.network('none');
      window.kerovaDevice?.resume();
    });
    // A short look at another app, before the network is back.
    await page.evaluate(() => {
      // This second absence takes practically no time and would not call for a refresh by itself.
      // It must not wipe out the one still owed from the first, which can go ahead once the wifi
      // is there.
      window.kerovaDevice?.pause();
      window.kerovaDevice?.resume();
      window.kerovaDevice?.network('wifi');
    });
    await clock.getByText('Clocked in').waitFor();
  });

  async function openTimesheets(): Promise<Page> {
    const page = await app.openAs('grace.lindt');
    await page.locator('app-common-footer').getByRole('button', { name: 'More' }).click();
    // More than one button may carry this name, so the last match is taken.
    await page.getByRole('button', { name: 'Timesheet', exact: true }).last().click();
    await arrive(page, 'app-ta');
    return page;
  }

  it('is free to use where the portal is out of reach, and loads again once there is a network', async () => {
    const page = await openTimesheets();
    // The exclamation mark is needed because the compiler cannot see that a promise runs its
    // function at once, which sets drop before anything calls it.
    let drop!: () => void;
    const dropped = new Promise<void>((resolve) => (drop = resolve));
    const path = '**/findWeeklyTimeSheet';
    // Holds back one request until drop is called and then breaks it off. With times at 1, the
    // next request to the same path gets through to the portal.
    await page.route(path, (route) => dropped.then(() => route.abort()), { times: 1 });
    const sent = page.waitForRequest(path);
    await comeBack(page);
    await sent;
    // The request is still hanging here, so this shows that a refresh on return does not block the
    // screen.
    expect(await page.locator('.busy').count()).toBe(0);
    const failed = page.waitForEvent('requestfailed');
    drop();
    await failed;
    await idle(page);
    // A refresh that nobody asked for has to fail quietly, without an alert.
    expect(await page.locator('ion-alert').count()).toBe(0);
    const loaded = page.waitForResponse(path);
    // Nothing on the screen is touched; the network's return alone must set off the new load.
    await page.evaluate(() => window.kerovaDevice?.network('wifi'));
    await loaded;
  });

  it('shows the employee who was chosen in a filter that was open meanwhile', async () => {
    const page = await openTimesheets();
    await go(page, 'Filter', 'app-ta-filter');
    // Shows that the app has noticed its return and begun to reload behind the open filter, before
    // another employee is chosen. View must then show that choice and not the employee from
    // before.
    const returned = page.waitForRequest('**/loadingDashboard');
    await comeBack(page);
    await returned;
    await tap(page, 'Next employee');
    await go(page, 'View', 'app-ta');
    await see(page, 'Lang, Nora');
  });

  it('leaves a supervisor the reason they have chosen, and the punch whose time they were choosing', async () => {
    const page = await openTimesheets();
    await tap(page, 'Previous week');
    await idle(page);
    // Picks a shift that ends at half past in the afternoon or evening, such as "Time Entry 8:00a
    // - 5:30p". The minutes matter, because the test later changes only the hour.
    await screen(page)
      .getByRole('button', { name: /Time Entry \d+:\d+[ap] - \d+:30p/ })
      .first()
      .click();
    await arrive(page, 'app-daily-timesheet');
    // A function, because one wait is used up by one response and each return needs a new one.
    const reloaded = () => page.waitForResponse('**/findDailyTimeSheetDetail');
    await tap(page, 'Edit');
    await chooseInSheet(page, /^Audit Reason/, 'Forgot to punch');
    let loaded = reloaded();
    await comeBack(page);
    await loaded;
    await idle(page);
    // The detail has been loaded afresh by now, and the reason, which was never saved, must still
    // stand in the form.
    await see(page, 'Forgot to punch');

    // Drops the first edit, so the second half starts without the reason chosen above.
    await tap(page, 'Cancel');
    await tap(page, 'Edit');
    await tap(page, /^Out /);
    const sheet = page.locator('ion-modal');
    // The sheet must be open before the reload begins, or the test would not cover a choice in
    // progress.
    await sheet.getByRole('combobox').first().waitFor();

    loaded = reloaded();
    await comeBack(page);
    await loaded;
    await idle(page);
    // Sets the hour only. The 30 minutes must come from the punch that was being edited, which
    // gives 4:30p; had the reload detached the sheet from its punch, the time would not appear.
    await sheet.getByRole('combobox').first().selectOption({ label: '4' });
    await sheet.getByRole('button', { name: 'Done' }).click();
    await see(page, '4:30p');
  });
});

describe('a phone of a portal with single sign-on', () => {
  const app = useApp({ device: 'ios', signOn: true });

  it('logs in whom the sign-on page lets in, and ends the session of that page', async () => {
    const page = await app.open();
    await page.getByLabel('Company').fill('kerova');
    await page.getByRole('button', { name: 'Kerova Markets' }).click();
    await page.getByRole('button', { name: 'Save' }).click();
    // The sign-on page lies in a frame of its own, and locators of the page do not look inside
    // frames.
    const signOn = page.frameLocator('iframe');
    await signOn.locator('input').first().fill('maya.ortiz');
    await signOn.locator('input[type=password]').fill('store');
    await signOn.locator('button, input[type=submit]').first().click();
    await seeHome(page);
    // Being attached is enough, since the frame need not be visible while its session is ended
    // behind the home screen.
    await signOn.getByText('Signed off').waitFor({ state: 'attached' });
  });
});

describe('a phone that ends the app while its camera is open', () => {
  const app = useApp({ device: 'android' });

  // Maya always starts the photo; the table says who logs in afterwards. She gets her photo
  // offered, while another user must get an empty camera and not see that a photo was left.
  it.each([
    ['maya.ortiz', 'the photo'],
    ['grace.lindt', 'the camera'],
  ])('gives %s %s', async (user, offer) => {
    const page = await app.openAs('maya.ortiz');
    const takePhoto = async (): Promise<void> => {
      await openFromMenu(page, 'Contact Us');
      await page.getByRole('button', { name: 'Camera' }).click();
    };
    const camera = page.waitForEvent('filechooser');
    await takePhoto();
    await camera;
    // Ends the app while the chooser is open and leaves a finished photo behind, which is why a
    // new login follows.
    await page.evaluate(() => window.kerovaDevice?.camera.endApp('/documents/cooler.jpg'));
    await logIn(page, { user });
    await seeHome(page);

    // For grace.lindt the first press on Camera has to open the chooser. For maya.ortiz that press
    // offers the photo instead, and only the press after she has used it opens the chooser, so the
    // offer is made once.
    const next = page.waitForEvent('filechooser');
    await takePhoto();
    if (offer === 'the photo') {
      await page.getByRole('button', { name: 'Use Photo' }).click();
      await page.getByRole('button', { name: 'upload1.jpeg', exact: true }).waitFor();
      await page.getByRole('button', { name: 'Camera' }).click();
    }
    await next;
  });
});

describe('a phone of someone who has refused the camera', () => {
  const app = useApp({ device: 'android' });

  it('says so when they tap its button', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.evaluate(() => window.kerovaDevice?.set({ cameraAllowed: false }));
    await openFromMenu(page, 'Contact Us');
    // The second round shows that the refusal is explained again and not just at the first tap.
    for (let times = 0; times < 2; times++) {
      await page.getByRole('button', { name: 'Camera' }).click();
      await readAlert(page, /camera/i);
    }
  });
});

describe('a phone that a link has brought to the app', () => {
  const app = useApp({ device: 'android' });

  it('opens that link once, however often the page is loaded again', async () => {
    // Remembering the user lets the reloads below pass without a login.
    const page = await app.openAs('sam.okafor', { remember: true });
    // The phone goes on reporting this link after every reload, so the app itself has to know that
    // it has already opened it.
    await page.evaluate((launchUrl) => window.kerovaDevice?.set({ launchUrl }), CYCLE_COUNTS);
    await page.reload();
    await arrive(page, 'app-record-items');
    await page.reload();
    await page.locator('app-widget-main').waitFor();
    await idle(page);
    // A count of zero proves little while the page is still loading, so everything has to come to
    // rest first.
    await expect.poll(() => page.locator('[aria-busy=true]').count()).toBe(0);
    expect(await page.locator('app-record-items').count()).toBe(0);
  });
});

describe('a shared phone', () => {
  // With a time-out of 0 any absence is too long, so the 50 milliseconds in leaveAlone are enough.
  const app = useApp({ device: 'android', configuration: { SOLLANT_SHARED_DEVICE_TIMEOUT: '0' } });

  /** Somebody logs in, and leaves the phone alone for longer than its time-out. */
  async function leaveAlone(): Promise<Page> {
    const page = await app.open();
    await page.getByLabel('Shared Device').check();
    await findPortal(page);
    // A shared phone must not offer to remember anybody.
    await expect.poll(() => page.getByLabel('Remember me').count()).toBe(0);
    await logIn(page);
    await seeHome(page);
    await page.evaluate(() => window.kerovaDevice?.pause());
    await page.waitForTimeout(50);
    return page;
  }

  it('forgets its user when it was left alone', async () => {
    const page = await leaveAlone();
    await page.evaluate(() => window.kerovaDevice?.resume());
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    // Session storage lives as long as the tab and survives a change of user, so this entry has to
    // be removed explicitly.
    expect(await page.evaluate(() => sessionStorage.getItem('focusId'))).toBeNull();
  });

  it('opens a link that has brought it back after its time-out for the next user', async () => {
    const page = await leaveAlone();
    // The link comes in before the app resumes and notices that its time is up. It has to outlast
    // the logout that follows and open for whoever logs in next.
    await page.evaluate((link) => {
      window.kerovaDevice?.open(link);
      window.kerovaDevice?.resume();
    }, CYCLE_COUNTS);
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    await logIn(page, { user: 'sam.okafor' });
    await arrive(page, 'app-record-items');
  });

  it('asks before Back on the home screen closes the app', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.evaluate(() => window.kerovaDevice?.back());
    await page.getByRole('button', { name: 'Exit' }).click();
    // Reads the list anew at each poll, because the call is recorded some time after Exit is
    // pressed.
    const calls = () => page.evaluate(() => window.kerovaDevice?.calls);
    await expect.poll(calls).toContain('App.exitApp');
  });
});
