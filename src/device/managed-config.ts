import { platform } from './platform';

/** A value that the enterprise's device management has set for the app, or an empty text. */
export async function managedValue(key: string): Promise<string> {
  if (!platform.isNative) return '';
  const { ManagedConfigurations } = await import('@capawesome/capacitor-managed-configurations');
  return (await ManagedConfigurations.getString({ key })).value ?? '';
}
