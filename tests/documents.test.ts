/*
 * Opens the sample files of the developer page in the document viewer, in a real browser, and
 * checks what is drawn there. A test starts the app, goes through the portal to that page, clicks
 * a file's button and waits for an area with aria-busy=false before it measures or changes
 * anything. Back ends a visit, and the test then waits until the viewer has left the DOM, so that
 * the next file cannot be mistaken for the one before.
 */
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { findPortal, openDeveloperPage } from './steps';

describe('the screen for files', () => {
  const app = useApp({ device: 'android', configuration: { MOBILE_REPORT_VIEW_OPTION: '1' } });

  it('enlarges pictures, PDF and Word files, without an error', async () => {
    const page = await app.open('', { size: 'tablet' });
    const errors: string[] = [];
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    await findPortal(page);
    await openDeveloperPage(page);

    const viewer = page.locator('app-document-viewer');
    const area = viewer.locator('[aria-busy=false]');
    const width = () => area.evaluate(({ scrollWidth }) => scrollWidth);
    // Empties the array in place, since the console listener pushes into this same one. Errors
    // from before the first file thus do not count.
    errors.length = 0;
    for (const name of ['cooler.jpg', 'cleaning-plan.pdf', 'opening-list.docx']) {
      await page.getByRole('button', { name }).click();
      await area.waitFor();
      // A file fills the whole screen, also on a tablet.
      expect(await width(), name).toBe(820);
      await viewer.getByRole('button', { name: 'Zoom in' }).click();
      expect(await width(), name).toBe(820 * 1.5);
      await viewer.getByRole('button', { name: 'Back' }).click();
      await viewer.waitFor({ state: 'detached' });
    }
    expect(errors).toEqual([]);
  });

  it('shows a Word file that is loaded before the screen is there', async () => {
    const page = await app.open();
    await findPortal(page);
    await openDeveloperPage(page);
    const viewer = page.locator('app-document-viewer');
    // The second time, the browser loads everything from its cache.
    for (const time of ['first', 'second']) {
      await page.getByRole('button', { name: 'opening-list.docx' }).click();
      await viewer.locator('[aria-busy=false]').waitFor();
      const width = async () => (await viewer.locator('table').boundingBox())?.width;
      // While the table has no box, width gives undefined and the poll tries again. A precision of
      // -1 accepts a difference below 5: 262 passes, 270 does not.
      await expect.poll(width, { message: time }).toBeCloseTo(264, -1);
      await viewer.getByRole('button', { name: 'Back' }).click();
      await viewer.waitFor({ state: 'detached' });
    }
  });

  it('keeps a Word file in its place, whatever its own styles say', async () => {
    const page = await app.open();
    await findPortal(page);
    await openDeveloperPage(page);
    await page.getByRole('button', { name: 'opening-list.docx' }).click();
    const viewer = page.locator('app-document-viewer');
    await viewer.locator('[aria-busy=false]').waitFor();
    await viewer.locator('table').evaluate((table) => {
      const style = ':host { position: fixed; inset: 0; z-index: 99999; background: red }';
      const sheet = Object.assign(document.createElement('style'), { textContent: style });
      // The sheet has to go into the shadow root that holds the table, because :host selects the
      // host element from there.
      (table.getRootNode() as ShadowRoot).append(sheet);
    });
    // This click also checks that nothing covers the button: Playwright waits for that.
    await viewer.getByRole('button', { name: 'Back' }).click();
    await viewer.waitFor({ state: 'detached' });
  });
});
