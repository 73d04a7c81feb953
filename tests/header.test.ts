/*
 * Drives the app in a browser page against a simulated portal and checks what the bar at the top
 * of a page shows and opens. The first group runs in a plain browser, the second on a simulated
 * phone whose native calls are recorded. Events are pushed in through the portal, and their effect
 * is awaited on the page. A `waitFor` is itself the assertion: when the state never comes, it
 * times out and the test fails.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { membership } from '../portal/areas/chat/channels';
import { useApp } from './app';
import { screen, stayOnBack } from './screen-steps';

const MAYA = 5001;
const GRACE = 5007;
const MAPLE_STREET = 118;
/**
 * Mail names its receivers, whereas a chat message names its channel and one associate. The totals
 * below show that this associate is the sender.
 */
const mail = { notifyType: '2', receiverAssociateIdList: [MAYA] };
const chat = (associateId: number) => ({ notifyType: '1', channelId: MAPLE_STREET, associateId });

/**
 * The match is exact because '99' would otherwise also accept '99+'.
 */
const bell = (page: Page, unread: string) =>
  page.getByRole('button', { name: `Inbox, ${unread}`, exact: true });

describe('the header', () => {
  const app = useApp();

  it("closes the menu and the bell's list with their page on the browser's Back", async () => {
    const page = await app.openAs('maya.ortiz', { reducedMotion: 'no-preference' });
    for (const [button, overlay] of [
      ['Open profile menu', 'ion-menu.show-menu'],
      [/^Inbox/, 'ion-popover'],
    ] as const) {
      await page.getByRole('button', { name: 'Actual Hours' }).click();
      await page.locator('app-pay-week-summary').waitFor();
      await screen(page).getByRole('button', { name: button }).click();
      await page.locator(overlay).waitFor();
      await page.goBack();
      // Both waits are needed: going back must remove the page, and also the overlay that was
      // opened over it.
      await page.locator('app-hours-and-pay').waitFor({ state: 'detached' });
      await page.locator(overlay).waitFor({ state: 'detached' });
    }
  });

  it('counts what is unread, also after the network was gone', async () => {
    const { portal } = app;
    // Set before the page opens, so that it is part of the first count: 93 in this channel and 3
    // others make 96.
    membership(portal.store, portal.store.company.people[0], MAPLE_STREET).unread = 93;
    const page = await app.openAs('maya.ortiz');
    await bell(page, '96').waitFor();
    // The user's own message must not count, the other one does: 96 becomes 97.
    portal.notify(chat(MAYA));
    portal.notify(chat(GRACE));
    await bell(page, '97').waitFor();

    // Both messages are sent while nothing can arrive, so the page has to catch up by itself: 97 +
    // 2 = 99. The mail after that makes 100, which is shown as 99+.
    await page.context().setOffline(true);
    portal.hangUp();
    portal.notify(mail);
    portal.notify(chat(GRACE));
    await page.context().setOffline(false);
    await bell(page, '99').waitFor();
    portal.notify(mail);
    await bell(page, '99+').waitFor();

    await bell(page, '99+').click();
    const popover = page.locator('ion-popover');
    // The list splits the total: 93 + 2 messages from the other user are 95 for the chat. The
    // mails are 3 + 2 = 5, and one more arriving while the list is open makes 6.
    await popover.getByText('95', { exact: true }).waitFor();
    portal.notify(mail);
    await popover.getByText('6', { exact: true }).waitFor();
  });

  it('has a dot in place of the count in the classic shell', async () => {
    const page = await app.openAs('maya.ortiz', { layout: 'classic' });
    await page
      .getByRole('button', { name: /^Inbox, / })
      .locator('.count')
      .waitFor();
  });

  it('leads to help and to what is about the user', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.getByRole('button', { name: /^Inbox/ }).click();
    await page.getByRole('button', { name: 'Help' }).click();
    await page.getByRole('heading', { name: 'Contact Us' }).waitFor();
    await page.locator('ion-popover').waitFor({ state: 'detached' });
    const contactUs = page.locator('app-contact-us');
    await contactUs.getByRole('button', { name: 'Open profile menu' }).click();
    await page.getByRole('button', { name: 'Message Filter' }).click();
    await page.getByRole('heading', { name: 'Message Filter' }).waitFor();
    await screen(page).getByRole('checkbox').first().click();
    await stayOnBack(page);
  });
});

describe('the header on a phone', () => {
  const app = useApp({ device: 'ios', configuration: { NOTIFICATION_BADGE_ENABLED: 'true' } });

  it("counts on the app's icon, and stands under a white status bar", async () => {
    const page = await app.openAs('maya.ortiz');
    // The empty list lets the poll go on while the simulated phone is not there yet.
    const calls = () => page.evaluate(() => window.kerovaDevice?.calls ?? []);
    await expect.poll(calls).toContain('Badge.set {"count":5}');
    // The style may be set several times during the start, and the last call is what stays. In
    // Capacitor, DARK means light text for a dark background.
    expect((await calls()).findLast((call) => call.startsWith('StatusBar.setStyle'))).toContain(
      'DARK',
    );
  });
});
