/*
 * Gives the chat tests their steps: opening rooms, writing, holding a message for its actions,
 * attaching files and breaking the connection. The steps build on one another, as openRoom goes
 * through openChannelList and act through hold. Most wait for the result on the screen before they
 * return, but say does not, so its caller has to wait for the row.
 */
import type { Locator, Page } from 'playwright-core';
import { screen, tap } from './screen-steps';

/** Starts on the home screen. */
export async function openChannelList(page: Page): Promise<void> {
  await tap(page, /^(Inbox|Bandeja)/);
  await page
    .locator('ion-popover')
    .getByRole('button', { name: /Vudad Adir/ })
    .click();
  await page.locator('app-channel-list').waitFor();
  // While the popover is closing it can still cover the list and catch the next click.
  await page.locator('ion-popover').waitFor({ state: 'detached' });
}

export const channel = (page: Page, name: string) =>
  page.locator('app-channel-list .row', { hasText: name }).first();

export async function openRoom(page: Page, name: string): Promise<void> {
  await openChannelList(page);
  await channel(page, name).click();
  // Needs a room that has at least one message; in an empty one this wait runs out.
  await page.locator('app-message-row').first().waitFor();
}

export const composer = (page: Page) => page.locator('app-chat-composer textarea');

/** The rows with this text of their own; quotes in other rows do not count. */
export const message = (page: Page, text: string | RegExp) =>
  page.locator('app-message-row', { has: page.locator('.text', { hasText: text }) });

export async function say(page: Page, text: string): Promise<void> {
  await composer(page).fill(text);
  await screen(page)
    .getByRole('button', { name: /^(Send|Enviar)$/ })
    .click();
}

/** Holds a finger on a message until its actions are offered. */
export async function hold(row: Locator): Promise<Locator> {
  const page = row.page();
  const bubble = row.locator('.bubble');
  // Hovering scrolls the bubble into view, so that the box measured next lies within the window.
  await bubble.hover();
  const { x = 0, y = 0 } = (await bubble.boundingBox()) ?? {};
  // Playwright's own touchscreen can only tap, so the long touch is sent through the DevTools
  // protocol, which needs Chromium.
  const input = await page.context().newCDPSession(page);
  // Eight pixels in from the corner: a bubble at 20, 300 is touched at 28, 308.
  const touchPoints = [{ x: x + 8, y: y + 8 }];
  await input.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  const sheet = page.locator('app-message-actions');
  await sheet.waitFor();
  // The finger is lifted only once the actions are shown, as an earlier end would make it a tap.
  await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  return sheet;
}

export async function act(row: Locator, action: string): Promise<void> {
  const sheet = await hold(row);
  await sheet.getByRole('button', { name: action, exact: true }).click();
  await sheet.waitFor({ state: 'detached' });
}

export async function attach(
  page: Page,
  source: 'Gallery' | 'Video',
  files: Parameters<Locator['setInputFiles']>[0],
): Promise<void> {
  await tap(page, 'Add photo or video');
  // Listening starts before the click, or the event could pass unnoticed.
  const choosing = page.waitForEvent('filechooser');
  await page.locator('app-action-menu').getByRole('button', { name: source }).click();
  await (await choosing).setFiles(files);
  await page.locator('app-chosen-media').waitFor();
}

/** A connection that can die unnoticed, as on the edge of a Wi-Fi network. Works from the next load of the page on. */
export async function breakableSocket(page: Page) {
  // The caller shares this object: it reads isUpgraded, and sets isDead to cut the line.
  const socket = { isUpgraded: false, isDead: false };
  await page.routeWebSocket(/associateId=/, (route) => {
    const portal = route.connectToServer();
    route.onMessage((packet) => {
      // Once set, the flag survives later packets until the caller clears it.
      socket.isUpgraded ||= packet === '5';
      // Only what the page sends is dropped. The socket stays open and the portal's packets still
      // arrive, so the page gets no sign of the loss.
      if (!socket.isDead) portal.send(packet);
    });
  });
  return socket;
}
