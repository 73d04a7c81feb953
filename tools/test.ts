// npm test: all that must hold before a change lands. Steps that need nothing from each other run side by side;
// `npm test -- lint unit` runs only those two.
import { findBrowser, installBrowser } from './browser';
import { type BuildMode, FOLDERS, isBuilt, writeAssets } from './builds';
import { usedLiterals } from './literals';
import { checkPictures } from './pictures';
import { ended, type Program, start } from './programs';
import { firstDownload } from './size';
import { checkTexts } from './texts';

interface Outcome {
  ok: boolean;
  /** Shown where the step failed. */
  output: string;
  /** Shown in any case. */
  note?: string;
}

/** In bytes, compressed. */
const FIRST_DOWNLOAD_LIMIT = 200_000;

const chosen = process.argv.slice(2);
const total = { passed: 0, failed: 0 };

writeAssets();
await Promise.all([
  runInBrowser(),
  step('format', () => program('prettier', '--check', '--log-level', 'warn', '.')),
  step('lint', () => program('eslint', '.')),
  step('types', () => program('ngc', '-p', 'tsconfig.spec.json', '--noEmit')),
  step('types-node', () => program('tsc', '-p', 'tsconfig.node.json')),
  step('texts', checkLiterals),
  step('unused', () => program('knip', '--no-progress')),
  step('unit', () => program('ng', 'test', '--watch=false')),
  step('node', () => program('vitest', 'run', '--project', 'node')),
]);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;

/** The steps that need the built app. */
async function runInBrowser(): Promise<void> {
  if (chosen.length && !chosen.includes('size') && !chosen.includes('browser')) return;
  const [browser, ...builds] = await Promise.all([
    findBrowser() ?? installBrowser(),
    buildApp('production'),
    buildApp('development'),
  ]);
  if (!builds.every((built) => built)) return;
  await step('size', checkSize);
  if (browser) await step('browser', () => program('vitest', 'run', '--project', 'browser'));
  else if (process.env['CI']) await step('browser', () => complain(['no browser was found']));
  else console.log('- browser: not run, no Chromium, Chrome or Edge was found (setting: CHROME)');
}

async function buildApp(mode: BuildMode): Promise<boolean> {
  if (isBuilt(mode)) return true;
  return report(`build ${mode}`, () => program('tsx', 'tools/build.ts', `--${mode}`));
}

function checkSize(): Outcome {
  const size = firstDownload(FOLDERS.production);
  const note = `first download ${size / 1000} KB of ${FIRST_DOWNLOAD_LIMIT / 1000} KB`;
  return { ok: size <= FIRST_DOWNLOAD_LIMIT, output: '', note };
}

/** Checks that all texts and pictures that code names exist. */
function checkLiterals(): Outcome {
  const literals = usedLiterals('src');
  return complain([...checkTexts(literals), ...checkPictures(literals)]);
}

function complain(complaints: string[]): Outcome {
  return { ok: complaints.length === 0, output: complaints.join('\n') };
}

async function step(name: string, work: () => Outcome | Promise<Outcome>): Promise<void> {
  if (!chosen.length || chosen.includes(name)) await report(name, work);
}

/** Runs a step and prints its result, with the output only where it failed. */
async function report(name: string, work: () => Outcome | Promise<Outcome>): Promise<boolean> {
  const began = performance.now();
  const { ok, output, note } = await work();
  const seconds = ((performance.now() - began) / 1000).toFixed(1);
  const passed = countTests(output, 'passed');
  total.passed += passed;
  total.failed += countTests(output, 'failed') || (ok ? 0 : 1);
  const facts = [note, passed && `${passed} passed`, `${seconds} s`].filter(Boolean).join(', ');
  console.log(`${ok ? '✓' : '✗'} ${name} (${facts})`);
  if (!ok) console.log(output);
  return ok;
}

async function program(name: Program, ...parameters: string[]): Promise<Outcome> {
  const child = start(name, parameters, { env: { ...process.env, NO_COLOR: '1' } });
  let output = '';
  for (const stream of [child.stdout, child.stderr])
    stream?.setEncoding('utf8').on('data', (text: string) => (output += text));
  return { ok: (await ended(child)) === 0, output };
}

/** Reads the closing line of Vitest: "Tests  1 failed | 12 passed (13)". */
function countTests(output: string, kind: 'passed' | 'failed'): number {
  const line = /^\s*Tests\s.*$/m.exec(output)?.[0] ?? '';
  return Number(new RegExp(`(\\d+) ${kind}`).exec(line)?.[1] ?? 0);
}
