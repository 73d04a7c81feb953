// npm run lint: the rules over the whole code; with --fix, mends what it can.
import { run } from './programs';

process.exit(await run('eslint', ['.', ...process.argv.slice(2)]));
