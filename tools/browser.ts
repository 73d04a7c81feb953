import { spawn } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { ended } from './programs';

/** The headless shell comes first: it draws no browser window around each page. */
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
  'msedge',
];

/** Where macOS and Windows install browsers, which is not in the PATH. */
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ...['ProgramFiles', 'ProgramFiles(x86)', 'LocalAppData'].flatMap((folder) =>
    ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].map((file) =>
      join(process.env[folder] ?? '', file),
    ),
  ),
];

/** The browser that the setting CHROME names, or the first one found. */
export function findBrowser(): string | undefined {
  const setting = process.env['CHROME'];
  if (setting) return setting;
  const endings = process.platform === 'win32' ? ['.exe'] : [''];
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return NAMES.flatMap((name) => endings.map((ending) => name + ending))
    .flatMap((file) => folders.map((folder) => join(folder, file)))
    .concat(USUAL_PLACES)
    .find(isProgram);
}

/** Installs Debian's Chromium, where this machine allows it. */
export async function installBrowser(): Promise<string | undefined> {
  if (process.platform !== 'linux' || process.getuid?.() !== 0) return undefined;
  for (const parameters of [['update'], ['install', '-y', 'chromium-headless-shell']]) {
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
