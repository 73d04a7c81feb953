// Starts the local portal with the app and tells where it is. PORT chooses the port.
import { startPortal } from '../portal/server';
import { FOLDERS } from './builds';

const app = process.argv.includes('--development') ? FOLDERS.development : FOLDERS.production;

const portal = await startPortal({ app, port: Number(process.env['PORT'] ?? 8100) }).catch(
  (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    return startPortal({ app });
  },
);
console.log(['', `  ${portal.url}`, '', ...portal.hints.map((hint) => `  ${hint}`), ''].join('\n'));
