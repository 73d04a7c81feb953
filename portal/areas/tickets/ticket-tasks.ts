/*
 * Lets tickets answer three operations that belong to the task server. Triggers and history look
 * for a ticket by nodeDetailId, while response templates look for a question of the leak kind.
 * Whatever does not match goes on to the ordinary tasks through passOn. The handlers read tickets
 * but do not change them.
 */
import { isSameValue } from '@app/common/records';
import { findQuestionByQuestionId } from '@app/domain/perform/question-tree';
import type { TaskOperations } from '@app/domain/tasks/operations';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { dateTimeText } from '../../dates';
import { type LoggedInContext, type Operations, run } from '../../operations';
import { tasks } from '../tasks';
import { check, questionTree } from '../tasks/questions';
import { KINDS, LEAK_TEMPLATES, TECHNICIAN_TRIGGER, technicianQuestions } from './kinds';
import { creatorQuestions, type StoreTicket, ticketsInReach } from './records';

type Shared = Pick<
  TaskOperations,
  'triggerTask' | 'findHistory' | 'findResponseTemplateForDropdown'
>;

/** The operations of the task server that tickets use too. Requests about other tasks are passed on. */
export const ticketTasks: Operations<Shared> = {
  triggerTask: (request, context) => {
    const ticket = ticketOf(request.nodeDetailId, context);
    if (!ticket) return passOn('triggerTask', request, context);
    // Another trigger on a ticket gets null, the same reply as when the technician's questions are
    // already there.
    return request.triggerId === TECHNICIAN_TRIGGER ? withTechnician(request, ticket) : null;
  },

  findHistory: (credential, context) => {
    const { store, session } = context;
    const ticket = ticketOf(credential.paramLong1, context);
    if (!ticket) return passOn('findHistory', credential, context);
    // Two fixed answers: index 0 gives Yes with 10 points 30 days back, index 1 gives No with 0
    // points 60 days back.
    const historyData = ['Yes', 'No'].map((response, index) => ({
      startTime: dateTimeText(store.day(-30 * (index + 1)), session.person),
      response,
      score: response === 'Yes' ? 10 : 0,
      compliance: response,
      additionalInfo: response === 'Yes' ? '' : 'Two cases were thrown away.',
    }));
    return { message: '', auditOrgName: store.org(ticket.store).name, historyData };
  },

  findResponseTemplateForDropdown: (credential, context) => {
    // The leak questions are built anew just to look up the id, so this works without a ticket.
    const asked = findQuestionByQuestionId(creatorQuestions(KINDS.leak), credential.paramLong2);
    if (!asked) return passOn('findResponseTemplateForDropdown', credential, context);
    const option = Number(credential.paramLong1);
    // Option 2 at index 1 gets the offset 121. More than ten names for one option would run into
    // the ids of the next. An option without templates gives an empty list.
    const templates = (LEAK_TEMPLATES[option] ?? []).map((name, index) =>
      check(name, {
        questionId: KINDS.leak.id * 1000 + 100 + option * 10 + index,
        parentQuestionId: asked.questionId,
        responseTemplateId: index + 1,
        responseTemplateName: name,
        complianceCriteria: null,
        questionAddlInfo: null,
      }),
    );
    return { message: '', templates, ddsItem: asked.questionContent };
  },
};

/** The task with the technician's questions added at its end; null if it has them already. */
function withTechnician(task: TaskData, { kind }: StoreTicket): TaskData | null {
  // Starts from the task in the request, so that answers not saved yet are taken along. The stored
  // task gets the new questions only when performTicket saves the whole tree.
  const asked = task.rootQuestionLog?.subQuestionLogList ?? [];
  const added: QuestionLog[] = technicianQuestions();
  // The first of the technician's questions stands for the whole set and is recognised by its
  // text, so that text must be the same on every call.
  if (asked.some(({ questionContent }) => questionContent === added[0].questionContent))
    return null;
  // The base must be the one addTicket uses for the actor's questions, as this tree takes the
  // place of that one.
  const rootQuestionLog = questionTree(kind.id * 1000 + 500, [...asked, ...added]);
  return { ...task, message: '', credential: null, rootQuestionLog };
}

/**
 * Either of its two tasks identifies a ticket. One outside the visitor's reach counts as none, so
 * the request is passed on like that of an ordinary task.
 */
function ticketOf(nodeDetailId: unknown, context: LoggedInContext): StoreTicket | undefined {
  return ticketsInReach(context).find(({ creatorTask, actorTask }) =>
    [creatorTask, actorTask].some((task) => isSameValue(task.nodeDetailId, nodeDetailId)),
  );
}

/**
 * Name ties request and reply to the same operation for the callers, and the cast restores that
 * link for the result of run.
 */
function passOn<Name extends keyof Shared>(
  name: Name,
  request: Shared[Name]['request'],
  context: LoggedInContext,
): Shared[Name]['reply'] {
  return run(tasks[name], request, context) as Shared[Name]['reply'];
}
