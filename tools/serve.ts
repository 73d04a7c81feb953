// Starts the local portal with the app and tells where it is. PORT chooses the port.
import { startPortal } from '../portal/server';
import { FOLDERS } from './builds';

const MESSAGE_EVERY_MS = 60_000;

const app = process.argv.includes('--development') ? FOLDERS.development : FOLDERS.production;

const portal = await startPortal({ app, port: Number(process.env['PORT'] ?? 8100) }).catch(
  (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    return startPortal({ app });
  },
);
console.log(['', `  ${portal.url}`, '', ...portal.hints.map((hint) => `  ${hint}`), ''].join('\n'));

// Whoever tries the app sees its counters change: somebody writes in their store's chat, then a message to everybody.
const { people } = portal.store.company;
let turn = 0;
setInterval(() => {
  const { id: associateId, store } = people[turn++ % people.length];
  if (store && turn % 2) portal.notify({ notifyType: '1', associateId, channelId: store });
  else portal.notify({ notifyType: '2', receiverAssociateIdList: people.map(({ id }) => id) });
}, MESSAGE_EVERY_MS);
