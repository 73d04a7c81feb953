/*
 * Runs reports and moves the scheduled ones between open, claimed and completed. A report with a
 * form passes through `perform` twice: the first call returns the form, the second arrives with
 * `paramFilled`, is checked and gets the address of a PDF. `taskId` and `queryCaseId` travel along
 * in the reply so that the second call finds the same report. `moveTo` changes the shared task
 * records, from which `perform` derives what the user may do next.
 */
import type { ReportOperations } from '@app/domain/reports/operations';
import type { ReportPerformReply } from '@app/domain/reports/report';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { keepUpload } from '../../uploads';
import { chosenValues, departmentsOf, faultOf, queryForm, timeForm } from './forms';
import { getReportsTaskList } from './lists';
import { onePagePdf } from './pdf';
import { Kind, type ReportTask, reportTasks, UNSCHEDULED } from './records';
import { getCategorySelection, getReportCardList } from './report-cards';

export { reportLists } from './lists';

/** The app sends a reply back whole, so it can carry fields that only this portal knows. */
interface ShownReport extends ReportPerformReply {
  taskId?: number | null;
  queryCaseId?: number | null;
}

export const reports: Operations<ReportOperations> = {
  getReportsTaskList,
  performTAReport: perform,
  performQueryReport: perform,
  performSow1Report: perform,
  findDeptsForStoreTemp: ({ tempstoreOrgId }, context) => ({
    ...DONE,
    ...departmentsOf(tempstoreOrgId, context),
  }),
  claimReportTask: moveTo('claimed'),
  doneReportTask: moveTo('completed'),
  releaseReportTask: moveTo('open'),
  claimTask: moveTo('claimed'),
  saveTask: moveTo('completed'),
  releaseTask: moveTo('open'),
  getReportCardList,
  getCategorySelection,
};

function perform(request: ShownReport, context: LoggedInContext): ShownReport {
  const { taskId, queryCaseId, paramFilled } = request;
  const task = context.store.records(reportTasks).find(({ id }) => id === taskId);
  const unscheduled = UNSCHEDULED.find(({ id }) => id === queryCaseId);
  // A scheduled task takes precedence. For an unscheduled report `task` is undefined, so it can be
  // neither claimed, completed nor released.
  const report = task ?? unscheduled;
  if (!report) return refuse('This report is no longer due.');
  const isMine = task?.state === 'claimed' && task.claimedBy === context.session.person.id;
  const reply = {
    ...DONE,
    taskId,
    queryCaseId,
    queryName: report.name,
    canClaim: task?.state === 'open',
    canComplete: isMine,
    canRelease: isMine,
  };
  if (report.hasForm && !paramFilled) {
    // Only unscheduled reports have a `kind` here, so a scheduled task with a form gets the query
    // form.
    const form = unscheduled?.kind === Kind.TIME ? timeForm : queryForm;
    return { ...reply, reportUrl: '', ...form(context) };
  }
  // A report without a form comes here on its first call; with no parameters and no `isRelative`
  // there is nothing to refuse.
  const fault = faultOf(request, context);
  return fault ? refuse(fault) : { ...reply, reportUrl: print(report.name, request, context) };
}

function print(name: string, form: ShownReport, { store, session, address }: LoggedInContext) {
  // The figures depend only on department id and length of the report name, so they repeat from
  // run to run: id 3 and a name of 10 characters give 210 % 97 = 16.
  const figures = store.company.departments.map(
    (department) => `${department.name}: ${(department.id * name.length * 7) % 97}`,
  );
  const pdf = onePagePdf(name, [session.focus.org.name, ...chosenValues(form), '', ...figures]);
  // Each run of other characters becomes one hyphen, as in 'Cold-chain-last-24-hours.pdf'.
  return address + keepUpload(store, pdf, `${name.replace(/\W+/g, '-')}.pdf`);
}

/**
 * Makes the handler for one target state. Completed is final, and a claimed task moves only for
 * the person who claimed it.
 */
function moveTo(state: ReportTask['state']) {
  return ({ taskId }: ShownReport, { store, session }: LoggedInContext) => {
    const task = store.records(reportTasks).find(({ id }) => id === taskId);
    if (!task) return null;
    if (task.state === 'completed') return refuse('Task has been completed');
    if (task.state === 'claimed' && task.claimedBy !== session.person.id)
      return refuse('Somebody else has claimed this report.');
    // Releasing sets `claimedBy` too, so that field means something only together with the state.
    Object.assign(task, { state, claimedBy: session.person.id });
    return DONE;
  };
}
