import type { ShiftEntry } from '@app/domain/master-schedule/master-shift';
import type { Store } from '../../store';
import { numbered } from '../requests/catalogue';
import type { Shift } from '../schedule/shifts';
import { JOB_CODES, tasksOf } from './open-shifts';

export const PAY_TYPES = numbered('Regular', 'Training');

/** What supervisors have chosen for the work of a shift, by its id. */
const changedWork = () => new Map<number, ShiftEntry>();

export function changeWork(store: Store, { id }: Shift, work: ShiftEntry): void {
  store.records(changedWork).set(id, work);
}

/** What is worked in a shift, and how it is paid. */
export function workOf(store: Store, { id, department }: Shift) {
  const changed = store.records(changedWork).get(id);
  return {
    payType: changed?.selectedPayTypeIdOnGUI ?? PAY_TYPES[0].value,
    jobCode: changed?.selectedJobCodeIdOnGUI ?? JOB_CODES[0].value,
    task: changed?.selectedEjcIdOnGUI ?? tasksOf(store, department).at(0)?.value,
  };
}
