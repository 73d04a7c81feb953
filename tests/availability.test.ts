/*
 * Drives the availability editors of a demo page in a browser and checks what they hand back. The
 * outcome is read in two places: the paragraphs of the demo, polled because they change some time
 * after a button is pressed, and the requests counted per operation. The tests start from
 * openDemo, set times with setTime and leave an editor with closeWith, which waits until it is
 * gone.
 */
import type { Locator, Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { useApp } from './app';
import { nextFrame } from './screen-steps';
import { openDeveloperPage, readAlert } from './steps';

describe('the editors of availability', () => {
  const app = useApp({ device: 'android' });
  const sent = (operation: string) => app.requestsTo<ScheduleRequestData>(`/${operation}`);
  // The exact match keeps a short name from also hitting a longer one that contains it, which
  // would make the click ambiguous.
  const press = (within: Page | Locator, name: string) =>
    within.getByRole('button', { name, exact: true }).click();
  const ranges = (page: Page) => page.locator('app-availability-demo > p').allInnerTexts();

  /** Opens the developer page, whose demo starts with a range on Monday from nine to five. */
  async function openDemo(): Promise<Page> {
    const page = await app.openAs('maya.ortiz');
    await openDeveloperPage(page);
    return page;
  }

  async function setTime(editor: Locator, end: 'Start' | 'End', time: string): Promise<void> {
    // "10:45 AM" splits at the colon and the space into "10", "45" and "AM".
    const [hour, minute, half] = time.split(/[: ]/);
    // The end is chosen first because the controls below carry no mark of the end that they
    // change.
    await editor.getByRole('radio', { name: `${end} Time` }).check();
    await nextFrame(editor);
    await editor.getByRole('radio', { name: half, exact: true }).check();
    await editor.getByRole('combobox').first().selectOption({ label: hour });
    await editor.getByRole('combobox').last().selectOption({ label: minute });
  }

  async function closeWith(sheet: Locator, button: string): Promise<void> {
    await press(sheet, button);
    await sheet.waitFor({ state: 'detached' });
  }

  it('refuse a range that ends before it starts, and take one that ends at midnight', async () => {
    const page = await openDemo();
    const sheet = page.locator('ion-modal.sheet');
    await press(page, 'Add to Tuesday');
    await setTime(sheet, 'Start', '10:45 AM');
    await setTime(sheet, 'End', '10:15 AM');
    // A plain press, since a refused range leaves the sheet open and closeWith would wait in vain.
    await press(sheet, 'Apply');
    await readAlert(page, 'Start time must be less than end time');
    expect(sent('addTimeRangeNew')).toEqual([]);

    // Midnight is accepted as an end although 12:00 AM is earlier on the clock than 10:45 AM.
    await setTime(sheet, 'End', '12:00 AM');
    await closeWith(sheet, 'Apply');
    await expect
      .poll(() => ranges(page))
      .toEqual(['Monday 9:00a - 5:00p', 'Tuesday 10:45a - 12:00a']);
  });

  it('copy a day without changing it, also after a refusal', async () => {
    const page = await openDemo();
    const sheet = page.locator('ion-modal.sheet');
    await press(page, 'Add to Tuesday');
    await closeWith(sheet, 'Apply');
    await press(page, 'Copy Monday');
    await expect.poll(() => sheet.getByRole('button', { name: 'Monday' }).isDisabled()).toBe(true);
    await press(sheet, 'Tuesday');
    // Counted here, so that the check at the end sees only what the two presses of "Done" add.
    const before = sent('saveTimeRangeNew').length;

    // The refusal is given in the browser and only once, so the second "Done" goes through to the
    // portal.
    await page.route(
      '**/saveTimeRangeNew',
      (route) => route.fulfill({ json: { message: 'The week is locked.' } }),
      { times: 1 },
    );
    await press(sheet, 'Done');
    await readAlert(page, 'The week is locked.');
    // Tuesday still starts at seven: the copy must not show before it is saved.
    await expect
      .poll(() => ranges(page))
      .toEqual(['Monday 9:00a - 5:00p', 'Tuesday 7:00a - 5:00p']);

    await closeWith(sheet, 'Done');
    await expect
      .poll(() => ranges(page))
      .toEqual(['Monday 9:00a - 5:00p', 'Tuesday 9:00a - 5:00p']);
    // Two presses add one request, because the first was answered before it reached the portal.
    expect(sent('saveTimeRangeNew')).toHaveLength(before + 1);
  });

  it('hand back what the portal saves after Back has closed the sheet', async () => {
    const page = await openDemo();
    const sheet = page.locator('ion-modal.sheet');
    // The delay leaves time for Back to close the sheet while the save is still under way.
    const mend = app.portal.fail('/mobileSchedulingServer/addTimeRangeNew', { delay: 1000 });
    await press(page, 'Add to Tuesday');
    await press(sheet, 'Apply');
    await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
    await sheet.waitFor({ state: 'detached' });
    await expect
      .poll(() => ranges(page))
      .toEqual(['Monday 9:00a - 5:00p', 'Tuesday 7:00a - 5:00p']);
    mend();
  });

  it('hand back the changed days with Save, and nothing with Cancel', async () => {
    const page = await openDemo();
    const days = page.locator('app-day-modifier');
    const editor = page.locator('app-time-range');
    await press(page, 'Ranges by day');
    await days.getByRole('button', { name: /^Delete Monday/ }).click();
    await days.getByText('Monday').waitFor({ state: 'detached' });
    await press(days, 'Cancel');
    await closeWith(page.locator('ion-alert'), 'Yes');
    await days.waitFor({ state: 'detached' });

    await press(page, 'Ranges by day');
    // Finding the range again shows that the deletion was dropped with "Cancel".
    await days.getByText('9:00a - 5:00p').click();
    await setTime(editor, 'End', '11:30 PM');
    // Two saves are needed: the inner one ends the edit of the range, the outer one hands the days
    // to the demo.
    await closeWith(editor, 'Save');
    await closeWith(days, 'Save');
    await expect.poll(() => ranges(page)).toEqual(['Monday 9:00a - 11:30p']);
  });
});
