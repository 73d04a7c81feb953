import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client';
import { appState } from './app-state';
import { pause } from './pause';

/** A connection is for later. When it is asked for, the device has a screen to draw, mostly the home after a login. */
const FIRST_SCREEN_MS = 1000;

/** Opens a connection that comes back by itself for as long as the app runs. */
export async function openSocket(
  host: string,
  options: Partial<ManagerOptions & SocketOptions>,
): Promise<Socket> {
  await pause(FIRST_SCREEN_MS);
  const { io } = await import('socket.io-client');
  return io(host, {
    // Each channel has a life of its own; a shared manager would close them together.
    forceNew: true,
    // A browser lets only a few requests wait at a time, and each polling channel keeps one: two tabs would block.
    transports: appState.isIOS ? ['polling'] : ['polling', 'websocket'],
    ...options,
  });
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
