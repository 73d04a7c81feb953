/*
 * Tests the chat sheet of the assistant, with typed and spoken questions, on a simulated phone and
 * in a plain browser. The helpers at the top find the sheet, its input field and its bubbles, and
 * each test checks the field and the bubbles together. A question that was accepted leaves the
 * field and becomes a bubble, while one that was refused or lost must be found in the field again.
 * The last test breaks the connection underneath the app to provoke such a loss.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { useApp } from './app';
import { breakableSocket } from './chat-steps';
import { seeHome } from './steps';

const sheet = (page: Page) => page.locator('app-ilvo-voice-chat');
const question = (page: Page) => sheet(page).getByLabel('Ask Kerova');
/**
 * Questions and answers are both direct paragraphs of the content, in the order of the talk, so
 * one complete exchange adds two.
 */
const bubbles = (page: Page) => sheet(page).locator('ion-content > p');

const openSheet = async (page: Page): Promise<void> => {
  await page.getByRole('button', { name: 'Quick Links' }).click();
  await page.getByRole('button', { name: 'Ilvo' }).click();
  await question(page).waitFor();
};

describe('the assistant', () => {
  const app = useApp({ device: 'ios' });

  const openAssistant = async (): Promise<Page> => {
    const page = await app.openAs('maya.ortiz');
    await openSheet(page);
    return page;
  };
  const say = async (page: Page, words: string): Promise<void> => {
    await sheet(page).getByRole('button', { name: 'Speak' }).click();
    // The words are spoken only once the app listens, since nothing would take them up earlier.
    await sheet(page).getByText('Listening... Please speak').waitFor();
    await page.evaluate((text) => window.kerovaDevice?.speech.say(text), words);
    await sheet(page).getByText('Listening').waitFor({ state: 'detached' });
  };

  it('answers what is typed and what is said, but for a blocked word', async () => {
    const page = await openAssistant();
    await question(page).fill('How much\nis the <b>milk</b>?');
    await question(page).press('Enter');
    await bubbles(page).getByText('Whole milk 1 gal: $3.89').waitFor();
    // The line break and the tags must come back as the text that was typed, not as markup.
    await expect
      .poll(() => bubbles(page).allInnerTexts())
      .toEqual(['How much\nis the <b>milk</b>?', 'Whole milk 1 gal: $3.89']);
    await expect.poll(() => question(page).inputValue()).toBe('');

    await say(page, 'when is my next shift');
    await bubbles(page).getByText('Your next shift starts').waitFor();

    await say(page, 'who is the slacker');
    await page.getByText('it contains a word that is not allowed').waitFor();
    await expect.poll(() => question(page).inputValue()).toBe('who is the slacker');
    // Capitals and punctuation must not get a blocked word through, nor must the Send button in
    // place of speech.
    await question(page).fill('Who is the slacker?');
    await sheet(page).getByRole('button', { name: 'Send' }).click();
    await expect.poll(() => question(page).inputValue()).toBe('Who is the slacker?');
    // Two exchanges make four bubbles, so neither of the blocked questions has added one.
    await expect.poll(() => bubbles(page).count()).toBe(4);

    await sheet(page).getByRole('button', { name: 'Close' }).click();
    await sheet(page).waitFor({ state: 'detached' });
    await openSheet(page);
    // The index starts at zero: a fourth bubble shows that the whole talk has survived the closing
    // of the sheet.
    await bubbles(page).nth(3).waitFor();
    await sheet(page).getByRole('button', { name: 'New chat' }).click();
    await page.getByRole('button', { name: 'OK' }).click();
    await sheet(page).getByText('Hi Maya').waitFor();
  });

  it('keeps the question while the network is gone', async () => {
    const page = await openAssistant();
    await page.context().setOffline(true);
    await question(page).fill('How much is the milk?');
    await question(page).press('Enter');
    await page.getByText('Cannot connect to Vudad Adir server!').waitFor();
    await page.context().setOffline(false);
    // It is not known when the connection is back, so each round of the poll presses Enter again
    // until the field has been emptied.
    const send = () => question(page).press('Enter');
    await expect.poll(() => send().then(() => question(page).inputValue())).toBe('');
    await bubbles(page).getByText('$3.89').waitFor();
  });
});

describe('the assistant in a browser', () => {
  const app = useApp();

  it('gives back a question that a dead connection has lost, also after the sheet was closed', async () => {
    const page = await app.openAs('maya.ortiz', { remember: true });
    // The page is reloaded after this, so that the connection under test is opened with the hook
    // in place.
    const socket = await breakableSocket(page);
    await page.reload();
    await seeHome(page);
    await openSheet(page);
    await question(page).fill('How much is the milk?');
    await question(page).press('Enter');
    await bubbles(page).getByText('$3.89').waitFor();
    // A question sent before the upgrade might take a way that `isDead` does not cut.
    await expect.poll(() => socket.isUpgraded).toBe(true);
    socket.isDead = true;
    await question(page).fill('And the bread?');
    await question(page).press('Enter');
    await bubbles(page).getByText('And the bread?').waitFor();
    // This draft is there to show that the returning question is added behind it and does not
    // replace it.
    await question(page).fill('Half');
    await sheet(page).getByRole('button', { name: 'Close' }).click();
    await sheet(page).waitFor({ state: 'detached' });
    socket.isDead = false;
    // The dead connection is ended while the sheet is closed, so the loss must be noticed without
    // it and shown when it opens again.
    app.portal.hangUp();
    await openSheet(page);
    // Reconnecting takes a while, hence the longer timeout.
    await expect
      .poll(() => question(page).inputValue(), { timeout: 15_000 })
      .toBe('Half And the bread?');
    // The question went back into the field, so its bubble must be gone, or it would stand there
    // twice.
    await expect.poll(() => bubbles(page).getByText('And the bread?').count()).toBe(0);
  });
});
