import type { ClockOperations } from '@app/domain/time/clock-operations';
import type { Operations } from '../../operations';
import { validateAdmin, validatePin } from './clock-admins';
import { clockSettings } from './clock-settings';
import { processPunch } from './punching';
import { enterTransition } from './transitions';

export const clock: Operations<ClockOperations> = {
  initClockForSollant: (_credential, context) => ({
    message: '',
    clockId: 1,
    deviceId: 1,
    token: context.session.token,
    configurations: Object.entries(clockSettings(context)).map(([code, value]) => ({
      code,
      value,
    })),
  }),
  enterTrans: enterTransition,
  processPunch,
  validateAssociateAdmin: validateAdmin,
  validateAssociatePin: validatePin,
};
