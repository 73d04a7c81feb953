import type { AnyOperation, Services } from '../operations';
import { messages } from './messages';
import { profile } from './profile';
import { security } from './session';
import { timeAndAttendance } from './ta';
import { tasks } from './tasks';

/**
 * Every service of the portal. An area brings a folder with its operations, which `portal-paths.ts` lists, and with
 * its sample data, which it reaches through `store.records`; several areas can share one service.
 */
const services: Services = {
  '/mobileMessageServer': messages,
  '/mobileSecurityServer': { ...security, ...profile },
  '/mobileSupTaskServer': tasks,
  '/mobileTaServer': timeAndAttendance,
};

const byPath = new Map<string, AnyOperation>(
  Object.entries(services).flatMap(([service, operations]) =>
    Object.entries(operations).map(
      ([name, operation]) => [`${service}/${name}`, operation] as const,
    ),
  ),
);

export function findOperation(path: string): AnyOperation | undefined {
  return byPath.get(path);
}
