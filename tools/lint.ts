// npm run lint: checks the whole code; with --fix, corrects what it can.
import { run } from './programs';

process.exit(await run('eslint', ['.', ...process.argv.slice(2)]));
