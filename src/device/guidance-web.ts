/*
 * Every operation ignores its arguments, logs a console warning with its own name and resolves, so
 * code that awaits the guidance carries on without it.
 */
import type { WalkMePlugIn } from './shell-plug-ins';

/** Replaces the guidance service in browsers, which lack its plug-in. */
export const WalkMeWeb: WalkMePlugIn = {
  start: () => warn('start'),
  stop: () => warn('stop'),
  restart: () => warn('restart'),
  setUserId: () => warn('setUserId'),
  setLanguage: () => warn('setLanguage'),
  setVariable: () => warn('setVariable'),
  setEventUserVars: () => warn('setEventUserVars'),
  setTenantId: () => warn('setTenantId'),
  startItemByID: () => warn('startItemByID'),
  dismissItem: () => warn('dismissItem'),
  sendEvent: () => warn('sendEvent'),
  // Callers read a variant from the reply, so a fixed one follows the warning.
  async getVariant() {
    await warn('getVariant');
    return { variant: 'standard' };
  },
};

async function warn(operation: string): Promise<void> {
  console.warn(
    `[WalkMe] "${operation}" has no web implementation - running on a real device is required.`,
  );
}
