import { ifNative } from './plug-ins';

/** Sets the number on the app's icon; 0 removes it. */
export function setBadge(count: number): Promise<void> {
  return ifNative(async () => {
    const { Badge } = await import('@capawesome/capacitor-badge');
    await Badge.set({ count });
  });
}
