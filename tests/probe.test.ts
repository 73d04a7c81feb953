/*
 * Takes temperatures on the developer page with a simulated Bluetooth probe, whose reading the
 * test sets from inside the page. The first test follows one capture through two settled readings
 * and then opens another; the second turns the location off on an older phone and has to find the
 * probe by way of the settings. Range and time for settling are configured as 1, which keeps the
 * waits short.
 */
import { describe, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { useApp } from './app';
import { findPortal, openDeveloperPage } from './steps';

describe('a temperature probe', () => {
  const app = useApp({
    device: 'android',
    configuration: { TEMPERATURE_STABILIZATION_RANGE: '1', TEMPERATURE_STABILIZATION_TIME: '1' },
  });

  it('gives a reading that has settled, jumped and settled again, and the next capture none of it', async () => {
    const page = await app.open();
    await findPortal(page);
    await openDeveloperPage(page);
    await page.evaluate(() =>
      Object.assign(window.kerovaDevice?.bluetooth ?? {}, { isLocationPrecise: false }),
    );

    // Sets the first probe in Celsius while the sheet shows Fahrenheit: 3.4 × 1.8 + 32 = 38.12,
    // and 8.4 gives 47.12.
    const measure = (celsius: number) =>
      page.evaluate((value) => {
        const [probe] = window.kerovaDevice?.bluetooth.probes ?? [];
        probe.celsius = value;
      }, celsius);
    const sheet = page.locator('app-temperature');
    // Waits for the reading and the state of Submit together, so a button enabled for an earlier
    // value does not count.
    const see = (reading: string, state: 'enabled' | 'disabled') =>
      sheet.filter({ hasText: reading }).locator(`.submit:${state}`).waitFor();

    await measure(3.4);
    await page.getByRole('button', { name: 'Take temperature' }).click();
    await page.getByRole('button', { name: 'Thermapen' }).click();
    await see('38.12 °F', 'disabled');
    await see('38.12 °F', 'enabled');
    // A jump of 5 degrees is well beyond the range of 1, so Submit must be locked again until the
    // new value has settled.
    await measure(8.4);
    await see('47.12 °F', 'disabled');
    await see('47.12 °F', 'enabled');
    await sheet.getByText('Non-Compliant').waitFor();
    await sheet.getByRole('button', { name: 'Submit' }).click();
    await page.getByText('47.12 °F, 17041234 Thermapen').waitFor();

    await page.getByRole('button', { name: 'Take temperature' }).click();
    // The probe still measures 8.4, but a new capture has to begin with a dash and a locked
    // button.
    await see('– °F', 'disabled');
  });

  it('is found by an older phone once its location is on', async () => {
    const page = await app.open();
    await findPortal(page);
    await openDeveloperPage(page);
    await page.evaluate(() => {
      // This version needs the location switched on to search for probes, so both settings are
      // made before the capture starts.
      window.kerovaDevice?.set({ osVersion: '11' });
      Object.assign(window.kerovaDevice?.bluetooth ?? {}, { isLocationOn: false });
    });
    await page.getByRole('button', { name: 'Take temperature' }).click();
    await page.getByText('no probes while its location is off').waitFor();
    await page.getByRole('button', { name: 'Location Settings' }).click();
    await page.getByRole('button', { name: 'Search Devices' }).click();
    await page.getByRole('button', { name: 'Thermapen' }).waitFor();
  });
});
