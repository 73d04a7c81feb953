// npm run build: the app as it ships, in dist/app; with --development the other one, in dist/dev.
import { build } from './builds';

const mode = process.argv.includes('--development') ? 'development' : 'production';
if (!(await build(mode))) process.exit(1);
