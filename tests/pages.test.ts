import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { useApp } from './app';

describe('the page stack', () => {
  const app = useApp({ device: 'android' });
  const press = (page: Page, name: string) =>
    page.locator('app-stack:not(.ion-page-hidden)').last().getByRole('button', { name }).click();
  const see = (page: Page, heading: string) =>
    page.getByRole('heading', { name: heading }).waitFor();

  it('keeps the same page on top of itself apart, and answers the newest opener', async () => {
    const page = await app.open('developer-stack');
    await see(page, 'Page 1');
    await press(page, 'Open the next');
    await see(page, 'Page 2');
    await press(page, 'Open the next');
    await see(page, 'Page 3');
    expect(page.url()).not.toContain('depth');

    await press(page, 'Answer');
    await see(page, 'Page 2');
    await page.getByText('Answer: from page 3').waitFor();
    await page.evaluate(() => window.kerovaDevice?.back());
    await see(page, 'Page 1');
    expect(await page.getByText('Answer: none').count()).toBe(1);
  });

  it('leads an address whose page is closed to the start', async () => {
    const page = await app.open('developer-stack');
    await press(page, 'Open the next');
    await see(page, 'Page 2');
    await page.goBack();
    await see(page, 'Page 1');
    await page.goForward();
    await page.getByRole('heading', { name: 'Settings' }).waitFor();
  });

  it('leaves nothing behind when a page is opened and closed again and again', async () => {
    const page = await app.open('developer-stack');
    await see(page, 'Page 1');
    const nodes = () =>
      page.evaluate(() => document.querySelectorAll('ion-router-outlet *').length);
    const before = await nodes();
    for (let times = 0; times < 20; times++) {
      await press(page, 'Open the next');
      await see(page, 'Page 2');
      await page.evaluate(() => history.back());
      await page.locator('app-stack').nth(1).waitFor({ state: 'detached' });
    }
    expect(await nodes()).toBe(before);
  });
});
