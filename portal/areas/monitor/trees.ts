import type {
  AttachmentOrgNode,
  MonitorAttachmentEntry,
  MonitorAttachmentsData,
  MonitorOneTaskData,
  MonitorScoreData,
  ScoreOrgNode,
} from '@app/domain/monitor/monitored-task';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { LoggedInContext } from '../../operations';
import { STORE_LEVEL } from '../../store';
import { everyQuestion } from '../tasks/questions';
import type { StoreTask } from '../tasks/records';
import { STATUS_TEXTS, statusOf, withAddress } from '../tasks/replies';
import { complianceOf, groupBy, instancesOf, scoreOf, statusCounts } from './figures';
import { roleOf } from './summary';

/** The status codes that each page has of its own, by the status code of the task lists. */
const SCORE_CODES = [5, 1, 2, 3, 4, 3, 4];
const ATTACHMENT_CODES = [0, 1, 2, 2, 7, 2, 6];

export function scoresOfTask(data: MonitorOneTaskData, context: LoggedInContext): MonitorScoreData {
  const { org, tasks } = instancesOf(data, context);
  const children = tasks.map((task): ScoreOrgNode => ({
    name: context.store.org(task.store).name,
    score: scoreText([task]),
    compliance: complianceOf(task),
    nodeNewStatusId: SCORE_CODES[statusOf(task)],
    nodeId: task.nodeId,
    nodeDetailId: task.nodeDetailId,
  }));
  return {
    message: '',
    scoreOrgTree: { name: org.name, score: scoreText(tasks), ...statusCounts(tasks), children },
    scoreOrgTreeScope: org.level >= STORE_LEVEL ? 'STORE' : 'DISTRICT',
  };
}

/** The tree has the stores, and below each the role that has answered there. */
export function attachmentsOfTask(
  data: MonitorOneTaskData,
  context: LoggedInContext,
): MonitorAttachmentsData {
  const { org, tasks } = instancesOf(data, context);
  const entries = (list: StoreTask[]) => list.flatMap((task) => entriesOf(task, context));
  const node = (name: string, list: StoreTask[]): AttachmentOrgNode => ({
    name,
    attachmentCount: entries(list).length,
    ...statusCounts(list),
  });
  const children = groupBy(tasks, ({ store }) => store).map(([id, list]) => ({
    ...node(context.store.org(id).name, list),
    children: [{ ...node(roleOf(list[0], context), list), attachments: entries(list) }],
  }));
  return {
    message: '',
    attachments: entries(tasks),
    attachmentOrgTree: { ...node(org.name, tasks), children },
  };
}

/** One entry for each file, or an entry without a file where a task has none. */
function entriesOf(task: StoreTask, context: LoggedInContext): MonitorAttachmentEntry[] {
  const status = statusOf(task);
  const questions = everyQuestion(task.task.rootQuestionLog ?? {});
  const entry = (question: QuestionLog = {}): MonitorAttachmentEntry => ({
    orgName: context.store.org(task.store).name,
    roleName: roleOf(task, context),
    nodeId: task.nodeId,
    nodeStatusId: ATTACHMENT_CODES[status],
    nodeStatusString: STATUS_TEXTS[status],
    questionId: question.questionId,
    questionContent: question.questionContent,
    questionValue: answerText(question),
  });
  const files = questions.flatMap((question) =>
    (question.attachmentList ?? []).map((file) => ({
      ...entry(question),
      attachment: withAddress(file, context.address),
    })),
  );
  return files.length ? files : [entry(questions.find(({ attachmentType }) => attachmentType))];
}

function answerText({ optionList, selectedValueInt, logValue }: QuestionLog): string {
  const chosen = optionList?.find(({ value }) => String(value) === String(selectedValueInt));
  return chosen?.label || logValue || '';
}

function scoreText(tasks: StoreTask[]): string {
  const score = scoreOf(tasks);
  return score === null ? '' : `${score}%`;
}
