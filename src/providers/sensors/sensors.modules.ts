import { maySeeSensors } from '@app/domain/sensors/sensor-access';
import type { ModuleRows } from '@app/providers/navigation/module-row';

export const sensorModules: ModuleRows = {
  'temperature-sensors': { access: ({ user }) => maySeeSensors(user), page: 'temperature-sensors' },
};
