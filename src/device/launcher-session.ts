import { hasPlugIn } from './platform';

type Session = Record<string, unknown> | null;

/** The session of the user who is signed in to the device's launcher; undefined on a device without such a launcher. */
export function launcherSession(): Promise<Session> | undefined {
  return hasPlugIn('LauncherSession') ? askLauncher() : undefined;
}

async function askLauncher(): Promise<Session> {
  const { LauncherSession } = await import('./shell-plug-ins');
  return (await LauncherSession.getSession()).session ?? null;
}
