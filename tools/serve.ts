// Starts the local portal with the app and prints its address. PORT chooses the port.
import { startPortal } from '../portal/server';
import { FOLDERS } from './builds';

const MESSAGE_EVERY_MS = 60_000;
const MAPLE_STREET = 118;
const CHATTER = [
  ['ana.ruiz', 'Lines are building up front. Can somebody open lane 5?'],
  ['tom.wagner', 'Spill in aisle 7, I have put the sign out.'],
  ['priya.nair', 'Fresh baguettes are out.'],
  ['sam.okafor', 'The delivery is at the back door.'],
];

const app = process.argv.includes('--development') ? FOLDERS.development : FOLDERS.production;

const portal = await startPortal({ app, port: Number(process.env['PORT'] ?? 8100) }).catch(
  (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    return startPortal({ app });
  },
);
console.log(['', `  ${portal.url}`, '', ...portal.hints.map((hint) => `  ${hint}`), ''].join('\n'));

// Keeps the app's counters changing: alternately, somebody writes in the store chat, and everybody gets a message.
const { people } = portal.store.company;
let turn = 0;
setInterval(() => {
  const [login, line] = CHATTER[Math.floor(turn / 2) % CHATTER.length];
  if (turn++ % 2 === 0) portal.chat.say(login, MAPLE_STREET, line);
  else portal.notify({ notifyType: '2', receiverAssociateIdList: people.map(({ id }) => id) });
}, MESSAGE_EVERY_MS);
