/*
 * Builds the part of the dashboard's data that belongs to the classic containers. It collects the
 * ids of the requested containers by kind, and a kind nobody asked for adds no key to the result.
 * Solutions get one entry per container id, filtered to their kinds of task, while the approved
 * starts and the message lists appear once.
 */
import type { DashboardSectionContainer, MessageRow, Sow2Data } from '@app/domain/home/dashboard';
import type { StartApprovalCounts } from '@app/domain/monitor/start-approvals';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { count, monitoredTasks } from '../monitor/figures';
import { newsPosts, type StoredPost } from '../news/posts';
import { byState, taskLists } from '../tasks';
import { STATUS } from '../tasks/replies';
import { groupsOfSolution, showsKind } from './solutions';

/** What only the classic home shows: solutions, approved starts and the messages of the news board. */
export function classicDataSet(
  containers: readonly DashboardSectionContainer[],
  context: LoggedInContext,
): Sow2Data {
  // An id of -1 marks a container that the request leaves out.
  const idsOf = (kind: string) =>
    containers
      .filter(({ xhtml, containerId }) => xhtml === kind && containerId !== -1)
      .map(({ containerId }) => containerId);
  // Ids 7 and 8 give an object with the keys "7" and "8", each with its own value.
  const byId = <Value>(ids: unknown[], valueOf: (id: unknown) => Value) =>
    Object.fromEntries(ids.map((id) => [id, valueOf(id)]));
  const [clipboards, approvals] = ['MyTaskRegularSolution', 'ApproveStartSopSolution'].map(idsOf);
  // The task lists are built only if a clipboard of a solution is requested; otherwise the empty
  // object leaves the array undefined and its key is omitted below.
  const { regularTaskArray } = clipboards.length ? taskLists(context, byState) : {};
  return {
    ...(regularTaskArray && {
      regularTasksSolutionArray: byId(clipboards, (id) => groupsOfSolution(regularTaskArray, id)),
    }),
    ...(idsOf('ApproveStartSop').length && {
      approveStartSopChartData: startsOf(undefined, context),
    }),
    ...(approvals.length && {
      approveStartSopSolutionChartData: byId(approvals, (id) => startsOf(id, context)),
    }),
    ...(idsOf('ApproveMessages').length && { approveMessageList: messages('Pending', context) }),
    ...(idsOf('MonitorMessages').length && { monitorMessageList: messages('Approved', context) }),
  };
}

function startsOf(containerId: unknown, context: LoggedInContext): StartApprovalCounts {
  // Without a container id, tasks of every kind pass; with 20, only those of the cold chain do.
  const tasks = monitoredTasks(context).filter(({ kind }) => showsKind(containerId, kind.id));
  return {
    value1: count(tasks, STATUS.open, STATUS.ending, STATUS.overdue),
    value2: count(tasks, STATUS.expired),
    value3: count(tasks, STATUS.completed),
    value4: count(tasks, STATUS.future, STATUS.abandoned),
  };
}

/** The news posts with this status, the newest first. */
function messages(status: StoredPost['status'], { store, session }: LoggedInContext): MessageRow[] {
  // The filter makes a new array, so reversing it does not disturb the stored order, which is
  // oldest first.
  return store
    .records(newsPosts)
    .filter((post) => post.status === status)
    .reverse()
    .map(({ subject, author, sent }) => ({
      name: subject,
      desc: store.person(author)?.name,
      desc2: dateText(sent, session.person),
      desc7: status,
    }));
}
