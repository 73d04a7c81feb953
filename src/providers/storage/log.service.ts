import { Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';

export type LogLevel = 'info' | 'error';

/** The local log of the user's steps: the console of a browser; a device keeps none. */
@Injectable({ providedIn: 'root' })
export class LogService {
  logToLocal(message: string, _level: LogLevel = 'info'): void {
    if (!appState.isNative) console.log(message);
  }
}
