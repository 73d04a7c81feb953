/*
 * Looks at the app as a user would meet it: accessibility on the main pages, scrolling, and layout
 * on small or notched screens. The accessibility tests walk from page to page and wait for
 * something typical of a page before they check it, since a check made too early would judge a
 * half-built page. The layout tests set a viewport whose size gives the expected numbers, and
 * compare those with the boxes of real elements.
 */
import { describe, expect, it } from 'vitest';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { tap } from './screen-steps';
import { findPortal, logIn, openFromMenu, seeHome } from './steps';

describe('the look', () => {
  const app = useApp();

  it('is accessible before the login', async () => {
    const page = await app.open();
    await page.getByLabel('Company').waitFor();
    await expectAccessible(page);
    await findPortal(page);
    await expectAccessible(page);
  });

  it('is accessible at home, under the bell and in the settings, also without a photo', async () => {
    const page = await app.openAs('maya.ortiz');
    const photo = page.locator('app-widget-main .avatar img');
    // A natural width other than 0 means that the photo has loaded. Only then is the error event
    // sent by hand, so that the late loading cannot undo the state without a photo.
    await expect
      .poll(() => photo.evaluate((img: HTMLImageElement) => img.naturalWidth))
      .not.toBe(0);
    await photo.dispatchEvent('error');
    await expectAccessible(page);

    await page.getByRole('button', { name: /^Inbox/ }).click();
    await page.getByRole('button', { name: 'Help' }).waitFor();
    await expectAccessible(page);
    await page.keyboard.press('Escape');
    // The popover has to be gone before the profile menu is opened, or it could still cover the
    // button.
    await page.locator('ion-popover').waitFor({ state: 'detached' });

    await openFromMenu(page, 'Settings');
    await page.getByRole('heading', { name: 'Settings' }).waitFor();
    await expectAccessible(page);
  });

  it('is accessible on the way to a task', async () => {
    const page = await app.openAs('grace.lindt');
    await page.locator('.places').getByText('Tasks').click();
    await page.locator('app-task-manage .row').first().waitFor();
    await expectAccessible(page);

    await page.locator('app-task-manage .places').getByText('On Demand').click();
    const task = page.getByRole('button', { name: /label 1001/ });
    await task.waitFor();
    await expectAccessible(page);

    await task.click();
    await page.getByLabel('Price on the old tag').waitFor();
    await expectAccessible(page);
  });

  it('moves the cards of the home exactly as far as it is scrolled', async () => {
    // The viewport is low so that the home is taller than the screen and has something to scroll.
    const page = await app.openAs('maya.ortiz', { viewport: { width: 360, height: 480 } });
    const cards = page.locator('app-widget-main .cards');
    await cards.locator('.card').first().waitFor();
    const top = async () => (await cards.boundingBox())?.y ?? NaN;
    const start = await top();
    await page.mouse.move(180, 300);
    await page.mouse.wheel(0, 100);
    // The poll waits until the wheel has taken effect: cards that began at 250 must reach 150. The
    // second look, 200 ms later, catches cards that pass through the right place and move on.
    await expect.poll(top).toBe(start - 100);
    await page.waitForTimeout(200);
    expect(await top()).toBe(start - 100);
  });

  it("keeps clear of an iPhone's notch and home indicator", async () => {
    const page = await app.openAs('maya.ortiz', { viewport: { width: 844, height: 390 } });
    const device = await page.context().newCDPSession(page);
    // Insets for a phone held sideways, with the notch at one side. The Cancel button must begin
    // exactly where the left inset ends, at 47.
    const insets = { top: 0, bottom: 21, left: 47, right: 47 };
    await device.send('Emulation.setSafeAreaInsetsOverride', { insets });
    await page.getByRole('button', { name: 'At Work' }).click();
    const sheet = page.locator('ion-modal');
    const cancel = sheet.getByRole('button', { name: 'Cancel' });
    expect((await cancel.boundingBox())?.x).toBe(47);
    await cancel.click();
    await sheet.waitFor({ state: 'detached' });

    // Now upright, and only 300 high, so that the last row has to be scrolled into view.
    await page.setViewportSize({ width: 390, height: 300 });
    await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } });
    await openFromMenu(page, 'Personal Contact');
    const lastRow = page.locator('app-personal-contact .row').last();
    await lastRow.hover();
    await page.mouse.wheel(0, 500);
    // Gives the lower edge of the row, or null while it has no box, in which case the poll tries
    // again.
    const bottom = async () => {
      const box = await lastRow.boundingBox();
      return box && box.y + box.height;
    };
    // Scrolled to the end, the row must stop above the bottom inset, at 300 - 34 = 266.
    await expect.poll(bottom).toBe(300 - 34);
  });

  it('keeps the buttons together and in sight on a phone held sideways', async () => {
    const page = await app.open('', { viewport: { width: 740, height: 360 } });
    // Gives the lower edge of the last button with exactly this name. If it has no box, the result
    // is NaN, which fails both comparisons below.
    const bottom = async (name: string) => {
      const button = page.getByRole('button', { name, exact: true }).last();
      const box = await button.boundingBox();
      return box ? box.y + box.height : NaN;
    };
    await findPortal(page);
    // Lower edges less than 10 pixels apart mean that the two buttons stand side by side and not
    // one below the other.
    expect(Math.abs((await bottom('Login')) - (await bottom('Register')))).toBeLessThan(10);
    await logIn(page, { user: 'grace.lindt' });
    await seeHome(page);

    await page.getByRole('button', { name: 'Open profile menu' }).click();
    await page.locator('ion-menu').getByTitle('Change Role').click();
    await tap(page, 'Reduce Role');
    await tap(page, /^Org/);
    await page.locator('ion-modal').getByRole('searchbox').waitFor();
    // The viewport is 360 high, so a larger value would put Cancel below the screen. Polling gives
    // the sheet time to settle.
    await expect.poll(() => bottom('Cancel')).toBeLessThanOrEqual(360);
  });
});
