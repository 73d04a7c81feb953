import type { EventEmitter } from 'node:events';
import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';

/** A chat photo travels inside its message. */
const MAX_EVENT_BYTES = 16 * 1024 * 1024;

type Handler = (...parameters: unknown[]) => unknown;

/** A socket server that survives a handler that throws or rejects: only its event is lost. */
export function socketServer(server: HttpServer, path: string): Server {
  return new Server(server, {
    path,
    destroyUpgrade: false,
    maxHttpBufferSize: MAX_EVENT_BYTES,
  }).use((socket, next) => {
    guardHandlers(socket);
    next();
  });
}

/** Socket.IO calls handlers outside any `try`, so one malformed event would end the process. */
function guardHandlers(socket: EventEmitter): void {
  const on = socket.on.bind(socket);
  socket.on = (event: string, handler: Handler) => {
    const guarded = async (...parameters: unknown[]) => {
      try {
        await handler(...parameters);
      } catch (error) {
        console.error(`The socket event "${event}" failed:`, error);
      }
    };
    // `off` finds a wrapped handler by its `listener`.
    return on(event, Object.assign(guarded, { listener: handler }));
  };
}
