/*
 * Drives the sensor pages from the home card to the list, the details, and the sheets for muting,
 * adding and replacing. Several tests first make a service fail, check that the alert appears and
 * the input or state survives, then restore the service and repeat the step. What the app sent is
 * read back from the recorded requests. Each describe block has its own app, since the second one
 * runs against a portal of a lower level, where filtering and muting work differently.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type { SensorEditData, SensorListData } from '@app/domain/sensors/sensor';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { chooseInSheet, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const SERVICE = '/mobileSensorServer';
const REFUSAL = { reply: { message: 'Not today.' } };

const card = (page: Page) => page.locator('app-widget-sollant-sensors');
const rows = (page: Page) => page.locator('app-temperature-sensors .with-button');
/**
 * Sheets can be stacked, as when the time picker opens over the mute sheet. The last one in the
 * document is taken as the top one, and press acts inside it.
 */
const sheet = (page: Page) => page.locator('ion-modal').last();
const press = (page: Page, name: string | RegExp) =>
  sheet(page).getByRole('button', { name, exact: true }).click();
/**
 * As long as one sheet is left, first() finds it, so this waits for the last of them to go.
 */
const sheetsGone = (page: Page) => page.locator('ion-modal').first().waitFor({ state: 'detached' });

/**
 * Works for users whose home card lists this cooler. It returns the page it was given, so that a
 * call can wrap openAs.
 */
async function openList(page: Page): Promise<Page> {
  await card(page).getByText('Cold room 2').click();
  await rows(page).first().waitFor();
  return page;
}

async function act(page: Page, sensor: string, action: string): Promise<void> {
  await tap(page, `Actions for ${sensor}`);
  await press(page, action);
}

/** A photo gets a name of its own, since phones give many the same one. */
const PHOTO_NAME = /\d+\.jpeg/;

async function attach(page: Page, source: string, ...names: string[]): Promise<void> {
  await tap(page, /Take Photo|Add attachment/);
  // The listener must be in place before the press that opens the file chooser, or the event could
  // be missed.
  const chooser = page.waitForEvent('filechooser');
  await press(page, source);
  await (await chooser).setFiles(names.map((name) => `portal/data/documents/${name}`));
  // A photo from the gallery appears under a new name, so a pattern stands in for it. With several
  // files, just the first is waited for.
  await see(page, source === 'Gallery' ? PHOTO_NAME : names[0]);
  await sheetsGone(page);
}

describe('sensors', () => {
  const app = useApp();

  it('leads from the home card to the warm cooler, its chart, its alert and its task', async () => {
    const page = await app.openAs('grace.lindt');
    await card(page).getByText('46.0°F').waitFor();
    await openList(page);
    await expectAccessible(page);
    // The hyphen belongs to the row's label, as in "Egg case-(KS-801)". Without it, the pattern
    // would also match the button "Actions for Cold room 2".
    await tap(page, /Cold room 2-/);
    await screen(page).locator('app-reading-chart canvas').waitFor();
    await see(page, '45mins 0sec');
    await expectAccessible(page);

    // An empty answer must lead to a message instead of the task page. After mend, the same tap
    // opens the task.
    const mend = app.portal.fail('/mobileTaskListServer/findTaskByReadingAlertId', { reply: null });
    await tap(page, /Alert ID/);
    await readAlert(page, /task/i);
    mend();
    await tap(page, /Alert ID/);
    await page.locator('app-perform').getByRole('radio', { name: 'History' }).waitFor();
  });

  it('mutes until a time ahead, and unmutes from the list', async () => {
    const page = await openList(await app.openAs('grace.lindt'));
    await tap(page, /Meat case-/);
    await tap(page, 'Mute');
    // The first Mute is on the page, this one in the sheet. No time is chosen yet, so the sheet
    // has to refuse.
    await press(page, 'Mute');
    await sheet(page).getByText('Choose a time in the future.').waitFor();
    await press(page, '24 hours');
    await press(page, /Select Date/);
    await page
      .locator('ion-modal')
      .nth(1)
      .getByRole('button', { name: /OK|Done|Apply/ })
      .click();
    await page.locator('ion-modal').nth(1).waitFor({ state: 'detached' });
    // Confirming a time in the picker releases the "24 hours" button, though the time itself is
    // still the one it set.
    await expect.poll(() => sheet(page).locator('[aria-pressed=true]').count()).toBe(0);
    await expectAccessible(page);
    const refuse = app.portal.fail(`${SERVICE}/muteSelectedSensor`, { reply: { errorMsg: 'No.' } });
    await press(page, 'Mute');
    await readAlert(page, 'No.');
    refuse();
    await press(page, 'Mute');
    await see(page, 'This sensor is muted');
    const ends = app.requestsTo<{ paramString3: string }>('/muteSelectedSensor');
    // The refused attempt was recorded too, so there are two ends. Dividing milliseconds by
    // 3,600,000 gives hours, and closeTo(24, 0) accepts less than half an hour of difference,
    // which covers the time the test itself takes.
    const hours = ends.map(({ paramString3: end }) => (Date.parse(end) - Date.now()) / 3_600_000);
    expect(hours).toEqual([expect.closeTo(24, 0), expect.closeTo(24, 0)]);

    await tap(page, 'Back');
    const mark = screen(page).getByRole('img', { name: 'Muted' });
    await mark.waitFor();
    const mend = app.portal.fail(`${SERVICE}/unmuteSelectedSensor`, { reply: { errorMsg: 'No.' } });
    await act(page, 'Meat case', 'Unmute');
    // The confirmation has a button of the same name as the action, so it is sought inside its own
    // element.
    await page.locator('app-un-mute-confirm-pop').getByRole('button', { name: 'Unmute' }).click();
    await readAlert(page, 'No.');
    mend();
    await act(page, 'Meat case', 'Unmute');
    await page.locator('app-un-mute-confirm-pop').getByRole('button', { name: 'Unmute' }).click();
    await mark.waitFor({ state: 'detached' });
  });

  it('adds a sensor with its files, then gives it another device', async () => {
    const page = await openList(await app.openAs('grace.lindt'));
    await tap(page, 'Add Sensor');
    await page.getByLabel('Serial Number').fill('KS-701');
    await stayOnBack(page);
    // Back and Cancel must both ask before input is lost. Each time the answer is No, so the form
    // stays open for the next lines.
    await stayOnBack(page, () => tap(page, 'Cancel'));
    await page.getByLabel('Description').fill('Egg case');
    await see(page, 'Sensor not found');
    await page.getByLabel('Serial Number').fill('KS-801');
    await chooseInSheet(page, /^Department/, 'Grocery');
    await see(page, 'Sensor ready to add');
    await attach(page, 'Documents', 'cleaning-plan.pdf', 'citrus.png');
    await attach(page, 'Gallery', 'cooler.jpg');
    // The photo was attached last but is made the primary file, and the saved list below must have
    // it first.
    await page.getByRole('radio', { name: PHOTO_NAME }).check();
    await expectAccessible(page);
    await tap(page, 'Add');
    // The first Add is refused for want of thresholds. What was entered has to survive, because
    // the second Add fills in nothing else.
    await readAlert(page, 'Choose the temperature thresholds.');
    await chooseInSheet(page, /^Temperature/, 'Cooler, 33 to 41 °F');
    await tap(page, 'Add');
    await tap(page, /Egg case-\(KS-801\)/);
    const saved = app.requestsTo<SensorEditData>('/saveSensor').at(-1);
    expect(saved).toMatchObject({ canEdit: true, serialNumberRight: true, activeSelected: true });
    expect(saved?.attachmentList?.map(({ fileName, isPrimary }) => [fileName, isPrimary])).toEqual([
      [expect.stringMatching(PHOTO_NAME), true],
      ['cleaning-plan.pdf', false],
      ['citrus.png', false],
    ]);

    await tap(page, 'Edit');
    await tap(page, 'Replace');
    const serial = sheet(page).getByLabel('Serial Number');
    await serial.fill('KS-802');
    await serial.blur();
    await sheet(page).getByText('Sensor available').waitFor();
    // Replaces a serial number that was just found available, and presses Yes without leaving the
    // field first. The sheet must check the new text and not rely on the earlier result, so it
    // stays open with "Sensor not found".
    await serial.fill('XX-1');
    await press(page, 'Yes');
    await sheet(page).getByText('Sensor not found').waitFor();
    await serial.fill('KS-803');
    await press(page, 'Yes');
    await see(page, 'KS-803');
    await page.getByLabel('Description').fill('Eggs');
    await tap(page, 'Remove citrus.png');
    await tap(page, 'Save');
    await screen(page).getByRole('heading', { name: 'Eggs', level: 1 }).waitFor();
    await screen(page).getByRole('radio', { name: 'Resources' }).check();
    await see(page, 'cleaning-plan.pdf');
    // Two images were attached, the photo and citrus.png. With the latter removed, one is left,
    // and the PDF does not count as a photo.
    await expect.poll(() => screen(page).locator('.photos img').count()).toBe(1);
    await tap(page, 'Back');
    await see(page, 'Eggs-(KS-803)');
  });

  it('narrows the sensors of a district, and keeps the filter when that fails', async () => {
    const page = await app.openAs('henry.doyle');
    await card(page)
      .getByRole('radio', { name: /Offline/ })
      .check();
    await card(page).getByText('No more sensors').waitFor();
    await card(page).getByText('Meat case').click();
    await see(page, 'Choose a store');
    await chooseInSheet(page, /^Department/, 'Meat');
    await expect.poll(() => rows(page).count()).toBe(2);

    const mend = app.portal.fail(`${SERVICE}/getSensorList`, REFUSAL);
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await readAlert(page, 'Not today.');
    mend();
    // The refused store must not stick: the department still reads Meat, and the next pattern
    // needs the store to read All.
    await screen(page).getByRole('button', { name: 'Department Meat' }).waitFor();
    await chooseInSheet(page, /^Store All/, 'Dunvale');
    await see(page, 'Milk wall');
    await chooseInSheet(page, /^Status/, 'Offline');
    await see(page, 'No sensors to show');
    // Choosing the store has cleared the department: Meat was set before, yet the last request
    // carries null for it.
    expect(app.requestsTo<SensorListData>('/getSensorList').at(-1)).toMatchObject({
      selectedStoreId: 121,
      selectedDeptId: null,
      selectedStatusId: [3],
    });
  });
});

describe('sensors on an old portal', () => {
  const app = useApp({ level: 8 });

  it('opens from the menu, filters by itself and mutes without an end', async () => {
    const page = await app.openAs('grace.lindt');
    await tap(page, 'More');
    await page.getByRole('button', { name: 'Sensors', exact: true }).last().click();
    await see(page, 'Freezer door 4-');
    // Remembers how many loads there were. The number must not grow when the status is chosen, as
    // the app narrows the list it already has at this level.
    const loads = app.requestsTo('/getSensorList').length;
    await chooseInSheet(page, /^Status 4 Status/, 'Active');
    await expect.poll(() => rows(page).count()).toBe(3);
    expect(app.requestsTo('/getSensorList')).toHaveLength(loads);
    await tap(page, /Cold room 2-/);
    // Until the details are on top, a tap on Back could still go to the list under them.
    await page.locator('app-temperature-sensor-detail').waitFor();
    await tap(page, 'Back');
    await act(page, 'Cold room 2', 'Mute');
    await screen(page).getByRole('img', { name: 'Muted' }).waitFor();
    await idle(page);
    // No sheet asks for a time here: the action mutes at once, and the end is sent as null.
    expect(app.requestsTo('/muteSelectedSensor')).toMatchObject([
      { paramLong1: 701, paramString3: null },
    ]);
    // The status filter must outlast both the visit to the details and the muting, so there are
    // still three rows.
    expect(await rows(page).count()).toBe(3);
  });
});
