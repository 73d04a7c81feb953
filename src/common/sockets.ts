import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client';
import { appState } from './app-state';
import { BACKGROUND_DELAY_MS } from './background-delay';
import { pause } from './pause';

/** Opens a connection that reconnects by itself for as long as the app runs. */
export async function openSocket(
  host: string,
  options: Partial<ManagerOptions & SocketOptions>,
): Promise<Socket> {
  const { io } = await import('socket.io-client');
  return io(host, {
    // With a shared manager, closing one channel would close the others.
    forceNew: true,
    // Browsers limit open requests, and each polling channel holds one: two tabs would block each other.
    transports: appState.isIOS ? ['polling'] : ['polling', 'websocket'],
    ...options,
  });
}

/** For background channels: waits until the home screen has had time to appear after a login. */
export async function openSocketLater(...socket: Parameters<typeof openSocket>): Promise<Socket> {
  await pause(BACKGROUND_DELAY_MS);
  return openSocket(...socket);
}

/** Closes a connection for good: removes its listeners and keeps it from reconnecting. */
export function teardownSocket(socket: Socket | null | undefined): void {
  if (!socket) return;
  try {
    socket.removeAllListeners();
    socket.io.reconnection(false);
    socket.disconnect();
    socket.io.engine?.close();
  } catch (error) {
    console.log('teardownSocket', error);
  }
}
