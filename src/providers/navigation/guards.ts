import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { appState } from '@app/common/app-state';
import { StartupRoutingService } from '@app/providers/session/startup-routing.service';

/** Every address leads through the start first: after a reload the app has to find its portal and its user again. */
export const started: CanActivateFn = () =>
  inject(StartupRoutingService).hasStarted || inject(Router).parseUrl('/');

/** Pages that need a user are closed to everybody else, whatever the browser's history holds. */
export const loggedIn: CanActivateFn = () => !!appState.userInfo || inject(Router).parseUrl('/');
