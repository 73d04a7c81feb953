import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { writePictures } from './pictures';
import { run } from './programs';
import { writeTexts } from './texts';

/** `production` is what ships; in `development` the address option `?device=android` plays a phone. */
export type Flavour = 'production' | 'development';

export const FOLDERS: Record<Flavour, string> = { production: 'dist/app', development: 'dist/dev' };

const SOURCES = ['src', 'public', 'tools', 'angular.json', 'tsconfig.json', 'package-lock.json'];

/** Settings of the app that the environment of the build gives: KEROVA_NAME becomes BUILD_SETTINGS.NAME. */
const SETTING = 'KEROVA_';

/** Builds the app; false when that failed. */
export async function build(flavour: Flavour): Promise<boolean> {
  const sources = fingerprint();
  writeAssets();
  // Joins the small pieces of the start into a few files, which also pack better.
  process.env['NG_BUILD_OPTIMIZE_CHUNKS'] = '1';
  if (await run('ng', buildOptions(flavour))) return false;
  writeFileSync(markFile(flavour), sources);
  return true;
}

/** Whether the last build was made of just these sources and settings. */
export function isBuilt(flavour: Flavour): boolean {
  try {
    return readFileSync(markFile(flavour), 'utf8') === fingerprint();
  } catch {
    return false;
  }
}

/** What the build takes from generated/. */
export function writeAssets(): void {
  writeTexts();
  writePictures();
}

export function buildOptions(flavour: Flavour): string[] {
  return ['build', '--configuration', flavour, '--define', `BUILD_SETTINGS=${buildSettings()}`];
}

function buildSettings(): string {
  const settings = Object.entries(process.env)
    .filter(([name]) => name.startsWith(SETTING))
    .map(([name, value]) => [name.slice(SETTING.length), value]);
  return JSON.stringify(Object.fromEntries(settings));
}

const markFile = (flavour: Flavour) => `${FOLDERS[flavour]}.built`;

function fingerprint(): string {
  const files = SOURCES.flatMap((source) =>
    statSync(source).isDirectory()
      ? readdirSync(source, { recursive: true, encoding: 'utf8' }).map((name) => join(source, name))
      : source,
  );
  const newest = Math.max(...files.map((file) => statSync(file).mtimeMs));
  return JSON.stringify([files.length, newest, buildSettings()]);
}
