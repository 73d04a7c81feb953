// npm run format: writes every file in the project's format.
import { run } from './programs';

process.exit(await run('prettier', ['--write', '--log-level', 'warn', '.']));
