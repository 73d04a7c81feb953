import { randomBytes, randomInt } from 'node:crypto';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ClockOperations } from '@app/domain/time/clock-operations';
import { type LoggedInContext, NOT_LOGGED_IN, type Operations } from '../../operations';
import { validateAdmin, validatePin } from './clock-admins';
import { clockSettings } from './clock-settings';
import { processPunch } from './punching';
import { enterTransition } from './transitions';

/** For each session's cookie, the token of the clock that was opened last with it. */
const tokens = () => new Map<string, string>();

export const clock: Operations<ClockOperations> = {
  initClockForSollant: (_credential, context) => {
    const token = randomBytes(24).toString('hex');
    context.store.records(tokens).set(context.session.cookie, token);
    const configurations = Object.entries(clockSettings(context));
    return {
      message: '',
      clockId: randomInt(1, 1_000_000),
      deviceId: 1,
      token,
      configurations: configurations.map(([code, value]) => ({ code, value })),
    };
  },
  enterTrans: onOpenClock(enterTransition),
  processPunch: onOpenClock(processPunch),
  validateAssociateAdmin: onOpenClock(validateAdmin),
  validateAssociatePin: onOpenClock(validatePin),
};

/** The clock is a server of its own: besides its opening, it takes only requests with the newest token. */
function onOpenClock<Request, Reply>(
  operation: (request: Request, context: LoggedInContext) => Reply,
): (request: Request, context: LoggedInContext) => Reply | PortalReply {
  return (request, context) => {
    const token = context.store.records(tokens).get(context.session.cookie);
    const isOpen = token && context.authorization === `Bearer ${token}`;
    return isOpen ? operation(request, context) : NOT_LOGGED_IN;
  };
}
