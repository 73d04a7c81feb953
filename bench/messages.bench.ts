// An inbox of 1,000 mails.
import { postMail } from '../portal/areas/messages/mails';
import { HOUR_MS } from '../portal/dates';
import type { Bench } from './bench';
import { longestFrameWhile, longestFrameWhileScrolling, report } from './measure';

const MAILS = 1000;
/** A fast typist. */
const LETTER_MS = 120;
const SUBJECTS = ['Delivery', 'Price change', 'Cooler check', 'Schedule'];

export default async function measureInbox(bench: Bench): Promise<void> {
  const { store } = bench.portal;
  // The first person of the company reads, and the others take turns as senders, so no mail comes
  // from its own reader.
  const [reader, ...senders] = store.company.people;
  // Mail 0 is the newest, and each further one is an hour older. Mail 90 gets subject 90 % 4 = 2,
  // "Cooler check 90", which begins with the text typed below except for its case.
  for (let number = 0; number < MAILS; number++)
    postMail(store, {
      sender: senders[number % senders.length],
      to: [reader],
      subject: `${SUBJECTS[number % SUBJECTS.length]} ${number}`,
      body: 'Please read the notice at the service desk before your shift.',
      sent: new Date(Date.now() - number * HOUR_MS),
    });

  const page = await bench.openAs(reader.login);
  await page.locator('app-widget-sollant-messages .head').tap();
  const content = page.locator('app-message-list ion-content');
  await content.getByRole('button', { name: 'Search mail' }).tap();
  await page.waitForTimeout(1500);

  await content.getByRole('searchbox').tap();
  // All 14 characters are typed and then deleted, so the search field is empty again before the
  // scrolling. In `type` the delay lies between letters; in `press` it lies between key down and
  // key up.
  const typing = await longestFrameWhile(page, async () => {
    await page.keyboard.type('cooler check 9', { delay: LETTER_MS });
    for (const _ of 'cooler check 9') await page.keyboard.press('Backspace', { delay: LETTER_MS });
  });
  report('1,000 mails, longest frame while searching', 'ms', typing);
  report(
    '1,000 mails, longest frame while scrolling',
    'ms',
    await longestFrameWhileScrolling(content),
  );
}
