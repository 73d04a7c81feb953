import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client';
import { appState } from './app-state';
import { HOME_FIRST_MS } from './home-first';
import { pause } from './pause';

/** Opens a connection that comes back by itself for as long as the app runs. */
export async function openSocket(
  host: string,
  options: Partial<ManagerOptions & SocketOptions>,
): Promise<Socket> {
  const { io } = await import('socket.io-client');
  return io(host, {
    // Each channel has a life of its own; a shared manager would close them together.
    forceNew: true,
    // A browser lets only a few requests wait at a time, and each polling channel keeps one: two tabs would block.
    transports: appState.isIOS ? ['polling'] : ['polling', 'websocket'],
    ...options,
  });
}

/** For what nobody waits for: a login asks for it while the device has the home screen to draw. */
export async function openSocketLater(...socket: Parameters<typeof openSocket>): Promise<Socket> {
  await pause(HOME_FIRST_MS);
  return openSocket(...socket);
}

/** Stops a connection for good: nobody listens any more and it does not come back. */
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
