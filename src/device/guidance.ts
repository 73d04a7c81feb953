import { platform } from './platform';
import { onPhone } from './plug-ins';

/** The in-app guidance service. */
export const WalkMe = {
  start(options: { systemGuid: string; userId: string }): Promise<void> {
    return guide('start', async () => (await import('./shell-plug-ins')).WalkMe.start(options));
  },
  /** Sets one user variable of the running service. */
  setVariable(options: { key: string; value: string }): Promise<void> {
    return guide('setVariable', async () => {
      const { WalkMe: service } = await import('./shell-plug-ins');
      await service.setVariable(options);
    });
  },
  stop(): Promise<void> {
    return guide('stop', async () => (await import('./shell-plug-ins')).WalkMe.stop());
  },
};

async function guide(operation: string, order: () => Promise<void>): Promise<void> {
  if (!platform.isNative) console.warn(`WalkMe.${operation} needs a real device.`);
  await onPhone(order);
}
