/*
 * Checks what the app lets through of content that it did not write itself. showMarkup plants HTML
 * as a chat message in the portal's store and opens the chat, and a test then looks at which
 * styles, links and pictures are left. The first test does without the chat and puts scripts
 * straight into the page, where the content security policy has to stop them.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { ILVO_CHANNEL_ID } from '@app/domain/chat/assistant';
import { ChatMessageType, newChatMessage } from '@app/domain/chat/chat-message';
import { conversation } from '../portal/areas/chat/conversations';
import { useApp } from './app';

const app = useApp();

/** Opens the assistant's sheet, with this markup as the assistant's last message. */
async function showMarkup(content: string): Promise<Page> {
  const { store } = app.portal;
  const maya = store.person('maya.ortiz');
  if (!maya) throw new Error('The sample store has no Maya.');
  const sender = { associateId: ILVO_CHANNEL_ID, associateName: 'Ilvo' };
  const said = { messageType: ChatMessageType.New, toAssociateId: maya.id, content };
  // Replaces the whole conversation within the same array, before the app opens and reads it.
  conversation(store, maya).splice(0, Infinity, newChatMessage(ILVO_CHANNEL_ID, sender, said));
  const page = await app.openAs('maya.ortiz');
  await page.getByRole('button', { name: 'Quick Links' }).click();
  await page.getByRole('button', { name: 'Ilvo' }).click();
  return page;
}

it('runs no inline or foreign script that gets into the page', async () => {
  const page = await app.open();
  await page.getByLabel('Company').waitFor();
  const blocked = await page.evaluate(async () => {
    const directives: string[] = [];
    addEventListener('securitypolicyviolation', (event) =>
      directives.push(event.effectiveDirective),
    );
    const markup = `<script>document.title = 'ran'</script>
      <script src="https://elsewhere.example/a.js"></script>
      <img src="data:," onerror="document.title = 'ran'">`;
    // Scripts from such a fragment run when they are added, unlike those set through innerHTML, so
    // it is left to the policy to stop them.
    document.body.append(document.createRange().createContextualFragment(markup));
    // Also ends when a script has run, so that a failure shows as a wrong list and not as a
    // timeout.
    while (directives.length < 3 && document.title !== 'ran')
      await new Promise(requestAnimationFrame);
    return directives.toSorted();
  });
  // The image's handler counts as script-src-attr, the inline and the foreign script as
  // script-src-elem. The list is sorted so that the order of the events does not matter.
  expect(blocked).toEqual(['script-src-attr', 'script-src-elem', 'script-src-elem']);
});

it('keeps outside HTML in its box, with its styles', async () => {
  const cover = 'position: fixed; inset: 0; width: 100vw; height: 100vh; z-index: 99999';
  const page = await showMarkup(
    `Hello</outside-html></div><li><div><x-y><button><li></li></button></x-y></div></li>
     <div class="cover" style="${cover}; color: red">Log in again</div>`,
  );
  const shown = page.locator('.cover');
  await shown.waitFor({ state: 'attached' });
  expect(await shown.evaluate((element) => getComputedStyle(element).color)).toBe('rgb(255, 0, 0)');
  // This click also checks that nothing covers the button: Playwright waits for that.
  await page.getByRole('button', { name: 'Close' }).click();
  await shown.waitFor({ state: 'detached' });
});

it('opens a link beside the app, and only one that is safe', async () => {
  const plan = `${app.portal.url}documents/cooler.jpg`;
  // Two links below use this address: one writes its first letter as %74, which stands for the
  // same path, and the other puts it after a bare http:.
  const mute = 'tqbws/mobileSensorServer/muteSelectedSensor?id=1';
  // The browser ignores the control character, and reads an address without slashes as a relative one.
  const page = await showMarkup(
    `<a href="&#1;${plan}" target="_self">plan</a> <a href="sms:1">text</a> <a href="/login">in</a>
     <a href="${app.portal.url}%74${mute.slice(1)}">mute</a> <a href="http:${mute}">mute</a>`,
  );
  const address = page.url();
  // Listens before the click, as the new tab could otherwise open unnoticed.
  const tab = page.context().waitForEvent('page');
  await page.getByRole('link', { name: 'plan' }).click();
  await (await tab).waitForURL(plan);
  expect(page.url()).toBe(address);
  // Of the five links, just the plan keeps its href.
  await expect.poll(() => page.locator('.messageBodyLink[href]').count()).toBe(1);
});

it('loads no picture whose address is an operation of the portal', async () => {
  const mute = `${app.portal.url}tqbws/mobileSensorServer/muteSelectedSensor?id=1`;
  const page = await showMarkup(
    `<img src="${mute}"><video poster="${mute}"></video><p style="background: url(${mute})"></p>
     <p style="background: u\\72l(${mute.replace('tqbws', '\\74 qbws')})"></p>
     <img class="safe" src="${app.portal.url}documents/cooler.jpg">`,
  );
  // This picture must still be shown; waiting for it also makes sure that the message is drawn
  // before its HTML is searched.
  await page.locator('.safe').waitFor();
  // The four unwanted addresses all contain this word, even the one whose CSS is written with
  // escapes.
  expect(await page.locator('outside-html').innerHTML()).not.toContain('mute');
});
