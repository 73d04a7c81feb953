// npm start: the app and the local portal on one address, built first where something changed.
import { build, isBuilt } from './builds';

if (!isBuilt('production') && !(await build('production'))) process.exit(1);
await import('./serve');
