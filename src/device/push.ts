import { platform } from './platform';
import { ifNative } from './plug-ins';

export interface DeliveredNotification {
  wasTapped?: boolean;
  /** The text to show. */
  tesu?: string;
}

export interface PushHandlers {
  onToken(token: string): void;
  onError(error: unknown): void;
  /** A notification came while the app was open. */
  onReceived(notification: unknown): void;
  /** The user acted on a notification. */
  onAction(action: unknown): void;
}

/** Asks the user for permission and registers this device; answers whether push messages are allowed. */
export async function register(handlers: PushHandlers): Promise<boolean> {
  if (!platform.isNative) return false;
  const { PushNotifications } = await import('@capacitor/push-notifications');
  if ((await PushNotifications.requestPermissions()).receive !== 'granted') return false;
  await Promise.all([
    PushNotifications.addListener('registration', ({ value }) => handlers.onToken(value)),
    PushNotifications.addListener('registrationError', handlers.onError),
    PushNotifications.addListener('pushNotificationReceived', handlers.onReceived),
    PushNotifications.addListener('pushNotificationActionPerformed', handlers.onAction),
  ]);
  await PushNotifications.register();
  return true;
}

/** The delivered notification that has a text to show, or any other; nothing when there is none. */
export async function deliveredNotifications(): Promise<DeliveredNotification | null> {
  if (!platform.isNative) return null;
  const { PushNotifications } = await import('@capacitor/push-notifications');
  const { notifications } = await PushNotifications.getDeliveredNotifications();
  // Android has the text in the body.
  const records = notifications.map(({ data, body }): DeliveredNotification => {
    const record = data as DeliveredNotification | undefined;
    return { ...record, tesu: record?.tesu || body };
  });
  return records.find(({ tesu }) => tesu) ?? records[0] ?? null;
}

export function clearDelivered(): Promise<void> {
  return ifNative(async () => {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    await PushNotifications.removeAllDeliveredNotifications();
  });
}
