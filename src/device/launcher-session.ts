import { hasPlugIn } from './platform';

type Session = Record<string, unknown> | null;

/** Whom the device's launcher has signed in; undefined on a device without such a launcher. */
export function launcherSession(): Promise<Session> | undefined {
  return hasPlugIn('LauncherSession') ? askLauncher() : undefined;
}

async function askLauncher(): Promise<Session> {
  const { LauncherSession } = await import('./shell-plug-ins');
  return (await LauncherSession.getSession()).session ?? null;
}
