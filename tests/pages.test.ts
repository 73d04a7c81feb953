/*
 * Checks how pages and sheets open, cover each other and close, above all when taps and steps back
 * come faster than the transitions. The first group walks a demo stack in which a page can open
 * the next one, answer its opener or be replaced, and it lets a transition settle before it goes
 * on, unless the overlap is the point. The other groups catch a record or a sheet halfway, with a
 * delayed reply or with Ionic's modal events.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { useApp } from './app';

describe('the page stack', () => {
  const app = useApp({ device: 'android' });
  // While one page slides over another, both match; see waits until one is left.
  const top = (page: Page) => page.locator('app-stack:not(.ion-page-hidden)');
  const press = (page: Page, name: string) => top(page).getByRole('button', { name }).click();
  /** Waits until the covered page is hidden: the new page is in the document before its transition starts. */
  async function see(page: Page, heading: string): Promise<void> {
    await top(page).getByRole('heading', { name: heading }).waitFor();
    await top(page).nth(1).waitFor({ state: 'detached' });
  }
  async function openUpTo(depth: number): Promise<Page> {
    const page = await app.open('developer-stack');
    await see(page, 'Page 1');
    for (let next = 2; next <= depth; next++) {
      await press(page, 'Open the next');
      await see(page, `Page ${next}`);
    }
    return page;
  }

  it('keeps the same page on top of itself apart, and gives each opener its own answer', async () => {
    const page = await openUpTo(4);
    expect(page.url()).not.toContain('depth');
    // Page 4 answers page 3, page 3 answers page 2, and so on. 'Returns: 1' shows that no opener
    // has got a second answer.
    for (const depth of [3, 2, 1]) {
      await press(page, 'Answer');
      await see(page, `Page ${depth}`);
      await top(page)
        .getByText(`Answer: from page ${depth + 1}`)
        .waitFor();
      await top(page).getByText('Returns: 1').waitFor();
    }
  });

  it("gives no answer after the device's or the browser's Back", async () => {
    const page = await openUpTo(3);
    await page.evaluate(() => window.kerovaDevice?.back());
    await see(page, 'Page 2');
    await top(page).getByText('Answer: none').waitFor();
    await page.goBack();
    await see(page, 'Page 1');
    await top(page).getByText('Answer: none').waitFor();
  });

  it('closes one page for a double tap on Back', async () => {
    const page = await openUpTo(3);
    // Both clicks run in the page without a pause, so the second comes while the first is still
    // closing page 3.
    await top(page)
      .getByRole('button', { name: 'Back' })
      .evaluate((back: HTMLElement) => [1, 2].forEach(() => back.click()));
    await see(page, 'Page 2');
    await press(page, 'Open the next');
    await see(page, 'Page 3');
  });

  it('skips a replaced page on the way back', async () => {
    const page = await openUpTo(2);
    await press(page, 'Replace by the next');
    await see(page, 'Page 3');
    await press(page, 'Answer');
    await see(page, 'Page 1');
    await top(page).getByText('Answer: none').waitFor();
    // No second stack may be left, not even a hidden one: the replaced page and its successor are
    // both gone.
    await page.locator('app-stack').nth(1).waitFor({ state: 'detached' });
  });

  it('asks about the page that the router shows, also while another one still slides in or out', async () => {
    const page = await openUpTo(3);
    await page.goBack();
    await see(page, 'Page 2');
    const note = top(page).getByLabel('Note');
    // The unsaved note makes page 2 ask before it closes.
    await note.fill('Ask Luis');
    const question = page.locator('ion-alert');
    /** Goes back in the frame after the address has changed, when the transition has just begun. */
    const backOnArrival = () =>
      page.evaluate(async () => {
        const { href } = location;
        while (location.href === href) await new Promise(requestAnimationFrame);
        history.back();
      });

    // Not awaited yet, as it has to read the address before the press changes it.
    const closed = backOnArrival();
    await press(page, 'Open the next');
    await closed;
    await see(page, 'Page 2');
    // The step back left page 3, which has no note. Page 2 was still sliding away, but must not be
    // the one that asks.
    expect(await question.count()).toBe(0);

    await press(page, 'Open the next');
    await see(page, 'Page 3');
    // Now the address changes to page 2 while page 3 still slides out, and the second step back
    // must ask about the note.
    const asked = backOnArrival();
    await page.goBack();
    await asked;
    await question.getByRole('button', { name: 'No' }).click();
    await see(page, 'Page 2');
    expect(await note.inputValue()).toBe('Ask Luis');
  });

  it('leads an address whose page is closed to the start', async () => {
    const page = await openUpTo(2);
    await page.goBack();
    await see(page, 'Page 1');
    // The browser still has the address of page 2 in its history, but the page itself was closed.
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
    // Twenty rounds make a small leak plain: one element left per round would give 20 more.
    expect(await nodes()).toBe(before);
  });
});

describe('a page that is asked for', () => {
  const app = useApp();

  it('stays closed when the user has gone back before its record came', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.locator('app-common-footer').getByRole('button', { name: 'On Demand' }).click();
    // The reply takes 800 ms, which leaves time to go back before the record is there.
    app.portal.fail('/mobileTaskListServer/findTask', { delay: 800 });
    const replied = page.waitForResponse('**/findTask');
    await page.locator('app-my-task-todo').getByText('label 1007').click();
    await page.locator('.busy p').waitFor();
    await page.goBack();
    await replied;
    // Gives the app half a second after the reply, in which it could still open the task by
    // mistake.
    await page.waitForTimeout(500);
    expect(page.url()).toMatch(/widget-main$/);
  });
});

describe('a sheet on a slow device', () => {
  const app = useApp();

  async function openHours(): Promise<Page> {
    const page = await app.openAs('maya.ortiz', { reducedMotion: 'no-preference' });
    await page.getByRole('button', { name: 'Actual Hours' }).click();
    await page.locator('app-pay-week-summary').waitFor();
    return page;
  }

  it('closes with its page when the user goes back while it opens', async () => {
    const page = await openHours();
    await page.locator('app-week-field button').evaluate(async (field: HTMLElement) => {
      // This event comes before the sheet's animation, so the step back falls into the opening.
      const opening = new Promise((seen) => addEventListener('ionModalWillPresent', seen));
      field.click();
      await opening;
      history.back();
    });
    await page.waitForURL(/widget-main$/);
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  });

  it('is the only one when two fields are tapped at once', async () => {
    const page = await openHours();
    await page.locator('app-hours-and-pay').evaluate(async (hours: HTMLElement) => {
      const opened = new Promise((seen) => addEventListener('ionModalDidPresent', seen));
      const names = ['app-week-field button', '[aria-label=Filter]'];
      // The loop taps both fields before either sheet can show; the count is taken once a sheet is
      // fully open.
      for (const name of names) hours.querySelector<HTMLElement>(name)?.click();
      await opened;
    });
    expect(await page.locator('ion-modal').count()).toBe(1);
  });
});
