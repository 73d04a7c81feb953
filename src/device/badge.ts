import { onPhone } from './plug-ins';

/** The number on the app's icon; 0 takes it away. */
export function setBadge(count: number): Promise<void> {
  return onPhone(async () => {
    const { Badge } = await import('@capawesome/capacitor-badge');
    await Badge.set({ count });
  });
}
