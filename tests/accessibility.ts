import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';

const OVERLAYS = ':is(ion-modal, ion-popover, ion-alert, ion-action-sheet):not(.overlay-hidden)';

/** Fails if axe-core finds serious or critical faults on the screen, or in the topmost overlay if one is open. */
export async function expectAccessible(page: Page): Promise<void> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(`${axe.source};0`);
  const faults = () =>
    page.evaluate(async (overlays) => {
      const scope = [...document.querySelectorAll(overlays)].at(-1) ?? document;
      const { violations } = await (window as unknown as { axe: typeof axe }).axe.run(scope, {
        resultTypes: ['violations'],
      });
      return violations
        .filter(({ impact }) => impact === 'serious' || impact === 'critical')
        .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
    }, OVERLAYS);
  // A screen that is still fading in has too little contrast.
  await expect.poll(faults, { timeout: 10_000 }).toEqual([]);
}
