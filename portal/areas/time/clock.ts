import type { ClockOperations } from '@app/domain/time/clock-operations';
import type { Operations } from '../../operations';

export const clock: Operations<ClockOperations> = {
  initClockForSollant: (_credential, { session }) => ({
    message: '',
    clockId: 1,
    deviceId: 1,
    token: session.token,
    configurations: [{ code: 'FENCE_ENABLED', value: 'false' }],
  }),
};
