import type { WalkMePlugIn } from './shell-plug-ins';

/** What the app asks of the in-app guidance service. */
export const WalkMe: Pick<WalkMePlugIn, 'start' | 'setVariable' | 'stop'> = {
  async start(options) {
    await (await import('./shell-plug-ins')).WalkMe.start(options);
  },
  async setVariable(options) {
    await (await import('./shell-plug-ins')).WalkMe.setVariable(options);
  },
  async stop() {
    await (await import('./shell-plug-ins')).WalkMe.stop();
  },
};
