// npm run dev: like npm start, but rebuilt at each change, and ?device=android simulates a phone.
import { watch } from 'node:fs';
import { build, buildOptions } from './builds';
import { start } from './programs';
import { writeTexts } from './texts';

await build('development');
const children = [
  start('ng', [...buildOptions('development'), '--watch']),
  start('tsx', ['watch', '--clear-screen=false', 'tools/serve.ts', '--development']),
];
process.once('SIGTERM', () => {
  for (const child of children) child.kill();
  process.exit();
});
watch('src/i18n', () => {
  try {
    writeTexts();
  } catch (error) {
    console.error(String(error)); // half-written: the rest of the change is on its way
  }
});
