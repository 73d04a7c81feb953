import { spawn } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { ended } from './programs';

const NAMES = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
  'msedge',
];

/** The browser of the setting CHROME, or the first one found on PATH. */
export function findBrowser(): string | undefined {
  const setting = process.env['CHROME'];
  if (setting) return setting;
  const endings = process.platform === 'win32' ? ['.exe'] : [''];
  return (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => NAMES.flatMap((name) => endings.map((end) => join(folder, name + end))))
    .find(isProgram);
}

/** Debian's Chromium, where this machine lets us have it. */
export async function installBrowser(): Promise<string | undefined> {
  if (process.platform !== 'linux' || process.getuid?.() !== 0) return undefined;
  for (const parameters of [['update'], ['install', '-y', 'chromium']]) {
    const failed = await ended(spawn('apt-get', parameters, { stdio: 'ignore' })).catch(() => 1);
    if (failed) return undefined;
  }
  return findBrowser();
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
