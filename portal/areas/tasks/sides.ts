import type { TaskOperations } from '@app/domain/tasks/operations';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaskFeedbackData, TaskReceiver } from '@app/domain/tasks/feedback';
import type { TaskReviewData } from '@app/domain/tasks/review';
import type { TaskRequest } from '@app/domain/tasks/task-request';
import { dateTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { DEPARTMENT_LEAD, DEPARTMENT_LEVEL, type Person, STORE_LEVEL } from '../../store';
import { findTask, GONE } from './records';
import { taskReviews } from './reviews';

type Sides = Pick<
  TaskOperations,
  | 'initFeedback'
  | 'sendFeedbackMessage'
  | 'initTaskReview'
  | 'saveTaskReview'
  | 'findTaskReview'
  | 'initTaskRequest'
  | 'sendTaskRequest'
  | 'initEscalate'
  | 'escalate'
  | 'getAssociateSelection'
  | 'misassignTask'
>;

const LEVELS = [
  { id: 3, name: 'District' },
  { id: STORE_LEVEL, name: 'Store' },
  { id: DEPARTMENT_LEVEL, name: 'Department' },
];

/** The feedback about tasks, oldest first. */
export const taskFeedback = (): { from: Person; at: Date; message: TaskFeedbackData }[] => [];
export const taskRequests = (): TaskRequest[] => [];

export const sides: Operations<Sides> = {
  initFeedback: (_credential, context) => ({
    message: '',
    messageType: '',
    messageTypeList: [
      { id: 1, name: 'Question' },
      { id: 2, name: 'Suggestion' },
      { id: 3, name: 'Something is wrong' },
    ],
    receiverList: leadsOf(context),
    subject: '',
    body: '',
    historys: context.store.records(taskFeedback).map(({ from, at, message }) => ({
      subject: message.subject ?? '',
      body: message.body ?? '',
      from: from.name,
      sendTime: dateTimeText(at, context.session.person),
    })),
  }),
  sendFeedbackMessage: (message, { store, session }) => {
    if (!message.receiverList?.some(({ checked }) => checked)) return error('Choose a receiver.');
    store.records(taskFeedback).push({ from: session.person, at: new Date(), message });
    return null;
  },

  initTaskReview: (_credential, context) => {
    const totalReview = context.store.records(taskReviews).length;
    const items = [{ idString: 'Item # 1', name: '' }];
    const receiverList = leadsOf(context);
    return { message: '', title: '', dueInHours: '', receiverList, items, totalReview, index: 0 };
  },
  saveTaskReview: (review, { store }) => {
    if (!review.title?.trim()) return error('The review has no title.');
    store.records(taskReviews).push(review);
    return DONE;
  },
  findTaskReview: ({ index }, { store }) => {
    const reviews = store.records(taskReviews);
    const found = reviews[Number(index)] as TaskReviewData | undefined;
    if (!found) return error('There is no such review.');
    const receiverList = found.receiverList?.filter(({ checked }) => checked);
    const pageTitle = `Review ${Number(index) + 1} of ${reviews.length}`;
    return { ...found, receiverList, index, totalReview: reviews.length, pageTitle };
  },

  initTaskRequest: ({ paramLong1, paramInt1 }, context) => {
    const task = findTask(context, paramLong1);
    if (!task) return refuse(GONE);
    const reciever = leadsOf(context)[0]?.name ?? null;
    const texts = { subject: task.name, body: '', reason: '', misassignee: '' };
    return { message: '', requestType: Number(paramInt1), ...texts, reciever };
  },
  sendTaskRequest: (request, { store }) => {
    if (!request.reason?.trim()) return error('Please give a reason.');
    store.records(taskRequests).push(request);
    return null;
  },

  initEscalate: (_credential, { store, session }) => {
    const { orgs, departments, positions } = store.company;
    const types = `,${DEPARTMENT_LEVEL},`;
    return {
      message: '',
      currentOrgLevel: session.focus.org.level,
      unitOrgLevel: STORE_LEVEL,
      orgLevels: LEVELS,
      orgs: orgs.map(({ id, name, level }) => ({ orgId: id, orgName: name, orgLevelId: level })),
      orgTypes: departments.map(({ id, name }) => ({ id, name, idString: types })),
      positions: positions.flatMap(({ id, name }) =>
        LEVELS.map((level) => ({ id, name, idString: String(level.id) })),
      ),
      orgTypesId: [],
      positionsId: [],
      associateSelection: [],
    };
  },
  getAssociateSelection: ({ selectedOrgs, selectedOrgTypes, selectedPositions }, { store }) => {
    const isChosen = (person: Person) =>
      selectedOrgs.includes(store.homeOrg(person).id) &&
      selectedPositions.includes(String(person.position)) &&
      (!selectedOrgTypes.length || selectedOrgTypes.includes(String(person.department)));
    const found = store.company.people.filter(isChosen).map(({ name }) => ({
      lastName: name.split(',')[0],
      displayName: name,
      selected: false,
    }));
    return { message: '', associateSelection: found.length ? found : null };
  },
  escalate: ({ taskId, orgIds, positions, orgTypes }, context) => {
    const task = findTask(context, taskId);
    if (!task) return error(GONE);
    const { people } = context.store.company;
    const next = people.find(
      ({ store, position, department }) =>
        orgIds.includes(Number(store)) &&
        positions.includes(position) &&
        (!orgTypes.length || orgTypes.includes(Number(department))),
    );
    if (!next?.store) return error('Nobody there has this position.');
    Object.assign(task, { owner: next.id, store: next.store });
    return { errorMessage: '' };
  },
  misassignTask: ({ paramLong1, paramString1 }, context) => {
    const task = findTask(context, paramLong1);
    if (!task) return refuse(GONE);
    if (!paramString1?.trim()) return refuse('Please give a reason.');
    task.owner = null;
    return DONE;
  },
};

/** The leads who are responsible for a store's tasks. */
function leadsOf({ store, session }: LoggedInContext): TaskReceiver[] {
  return store.company.people
    .filter(
      ({ position, store: home }) => position >= DEPARTMENT_LEAD && home === session.person.store,
    )
    .map(({ id, name }) => ({ idString: String(id), name, checked: false }));
}

/** These operations report errors in `errorMessage` instead of `message`. */
function error(errorMessage: string): PortalReply {
  return { errorMessage };
}
