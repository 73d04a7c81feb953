import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { writePictures } from './pictures';
import { run } from './programs';
import { writeTexts } from './texts';

/** `production` is what ships; in `development` the address option `?device=android` simulates a phone. */
export type BuildMode = 'production' | 'development';

export const FOLDERS: Record<BuildMode, string> = {
  production: 'dist/app',
  development: 'dist/dev',
};

const SOURCES = ['src', 'public', 'tools', 'angular.json', 'tsconfig.json', 'package-lock.json'];

/** Settings of the app that the environment of the build gives: KEROVA_NAME becomes BUILD_SETTINGS.NAME. */
const SETTING = 'KEROVA_';

/**
 * Tells browsers to compile all functions of a script while they load it. Otherwise each is compiled when it is first
 * called, which took a fifth of the time from the login to the home screen.
 */
const COMPILE_HINT = '//# allFunctionsCalledOnLoad\n';

/** Builds the app; false when that failed. */
export async function build(mode: BuildMode): Promise<boolean> {
  const sources = fingerprint();
  writeAssets();
  // Joins the small chunks of the start into a few files, which also compress better.
  process.env['NG_BUILD_OPTIMIZE_CHUNKS'] = '1';
  if (await run('ng', buildOptions(mode))) return false;
  if (mode === 'production') addCompileHints(FOLDERS[mode]);
  writeFileSync(markFile(mode), sources);
  return true;
}

/** Whether the last build was made from the present sources and settings. */
export function isBuilt(mode: BuildMode): boolean {
  try {
    return readFileSync(markFile(mode), 'utf8') === fingerprint();
  } catch {
    return false;
  }
}

/** For the lazy chunks only; the main script stays as it is. */
function addCompileHints(folder: string): void {
  for (const name of readdirSync(folder)) {
    if (!/^chunk-.*\.js$/.test(name)) continue;
    const file = join(folder, name);
    writeFileSync(file, COMPILE_HINT + readFileSync(file, 'utf8'));
  }
}

/** Writes the assets that the build takes from generated/. */
export function writeAssets(): void {
  writeTexts();
  writePictures();
}

export function buildOptions(mode: BuildMode): string[] {
  return ['build', '--configuration', mode, '--define', `BUILD_SETTINGS=${buildSettings()}`];
}

function buildSettings(): string {
  const settings = Object.entries(process.env)
    .filter(([name]) => name.startsWith(SETTING))
    .map(([name, value]) => [name.slice(SETTING.length), value]);
  return JSON.stringify(Object.fromEntries(settings));
}

const markFile = (mode: BuildMode) => `${FOLDERS[mode]}.built`;

function fingerprint(): string {
  const files = SOURCES.flatMap((source) =>
    statSync(source).isDirectory()
      ? readdirSync(source, { recursive: true, encoding: 'utf8' }).map((name) => join(source, name))
      : source,
  );
  const newest = Math.max(...files.map((file) => statSync(file).mtimeMs));
  return JSON.stringify([files.length, newest, buildSettings()]);
}
