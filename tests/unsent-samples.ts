import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';
import { BaseQuestionType } from '@app/domain/tasks/task-data';
import { unpostedShifts } from '../portal/areas/master-schedule/open-shifts';
import { addRequest } from '../portal/areas/requests/requests';
import { openShifts } from '../portal/areas/schedule/posted-shifts';
import { shiftsOf } from '../portal/areas/schedule/shifts';
import { violationsWithout } from '../portal/areas/schedule/violations';
import { check, choice } from '../portal/areas/tasks/questions';
import { addTask, storeTasks } from '../portal/areas/tasks/records';
import type { Person } from '../portal/store';
import type { useApp } from './app';
import { sampleTask } from './perform-steps';

const SAM = 'sam.okafor';
const EXPLAINED = {
  questionAddlInfo: 'Lower|Tags',
  addlinfoType: '1#1',
  addlinfovalidation: '#1|5|200',
};
/** Its answers ask for additional information, and it can be signed and saved with a percentage. */
const EXPLAIN = {
  id: 190,
  name: 'Explain',
  description: '',
  department: 1,
  questions: () => [
    check('Is it clean?', { critical: false }),
    choice(Format.DROPDOWN, 'Which shelf?', ['Upper', 'Lower'], EXPLAINED),
    choice(Format.MULTIPLE_CHOICE, 'What is missing?', ['Goods', 'Tags'], EXPLAINED),
  ],
  more: { signatureType: '0', baseQuestionTypeId: BaseQuestionType.WITHOUT_TOTAL_SCORE },
};
/** Wednesdays from 6 to 10 in the morning. */
const RANGE = {
  id: 1,
  dayIndex: 2,
  startHour: 6,
  startMinutes: 0,
  startAP: 0,
  endHour: 10,
  endMinutes: 0,
  endAP: 0,
};

/** What the sample store lacks, so that each form can be opened. */
export function addSamples(app: ReturnType<typeof useApp>): void {
  const { store } = app.portal;
  const tasks = store.records(storeTasks);
  const task = Object.assign(sampleTask(app, 'label 1001'), { onDemand: true });
  addTask(tasks, { kind: EXPLAIN, store: 118, owner: null, onDemand: true });
  // The list draws only its first rows.
  tasks.unshift(...tasks.splice(tasks.indexOf(task), 1), ...tasks.splice(-1));

  // On a Sunday, tomorrow lies in another week than the one that is shown.
  for (const shifts of [store.records(openShifts), store.records(unpostedShifts)])
    shifts[0].date = store.day(0);
  addRequest(store, {
    type: 'TimeOff',
    from: SAM,
    start: store.day(20),
    end: store.day(26),
    entered: { dayTimeRanges: [RANGE] },
  });
  const needed = Array.from({ length: 14 }, (_, day) => store.day(day + 1))
    .flatMap((date) => shiftsOf(store, store.person(SAM) as Person, date))
    .find((shift) => violationsWithout(store, shift).length);
  if (!needed) throw new Error('Somebody else is always there when Sam works.');
  addRequest(store, {
    type: 'Relinquish',
    from: SAM,
    start: needed.date,
    end: needed.date,
    shift: { ...needed },
    otherShift: { ...needed },
  });
}
