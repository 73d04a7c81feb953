/*
 * Turns runs into the rows and the detail tree that the journal shows. rowOf makes the flat entry
 * with its questions and display flags, and detailOf extends that row with the review and a tree
 * that nodesBelow builds from the nested questions. Both rely on the same helpers for answers,
 * temperatures and employees, so the list and the detail agree. The review state is read from the
 * store on each call.
 */
import { getItemsByIds } from '@app/common/records';
import { isImage } from '@app/domain/attachments/file-kinds';
import type { JournalDetailNode } from '@app/domain/journal/detail-tree';
import type { JournalItem, JournalQuestionLogEntry } from '@app/domain/journal/journal';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { dateTimeText, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { everyQuestion } from '../tasks/questions';
import { reviews, type Run } from './runs';

const COMPLETED = 1;
/**
 * These formats hold no answer of their own. The flat list leaves them out, but the tree keeps
 * them as parents with a blank result. The unknown[] type lets includes take an undefined format.
 */
const WITHOUT_ANSWER: unknown[] = [Format.GROUP, Format.INFORMATION, Format.BARCODE_GROUP];

/**
 * subTypeOf picks from this list by position, and saved views hold the values, so neither the
 * order nor the numbers can change alone.
 */
export const SUB_TYPES = [
  { value: 1, label: 'Food safety' },
  { value: 2, label: 'Store routine' },
];

export function subTypeOf(run: Run): (typeof SUB_TYPES)[number] {
  // One shown question that asks for a temperature is enough to make the whole run food safety.
  const measures = askedIn(run).some(({ hasTemperatureByTypeValue }) => hasTemperatureByTypeValue);
  return SUB_TYPES[measures ? 0 : 1];
}

function askedIn({ task }: Run): QuestionLog[] {
  // A question counts as shown unless the flag is exactly false, so one without the flag is kept.
  return everyQuestion(task.rootQuestionLog ?? {}).filter(
    ({ formatType, shown }) => shown !== false && !WITHOUT_ANSWER.includes(formatType),
  );
}

function employeeOf(store: Store, { completedBy }: Run): string {
  return store.company.people.find(({ id }) => id === completedBy)?.name ?? '';
}

function answerOf(question: QuestionLog): string {
  // ?? is needed here because 0 is a real choice: the past runs answer with selectedValueInt 0,
  // which || would treat as missing.
  const ids = question.selectedValueArray ?? question.selectedValueInt;
  const options = (question.optionList ?? []).map(({ value, label }) => ({ value, label }));
  const labels = getItemsByIds(options, ids).map(({ label }) => label);
  // || skips empty text as well as missing values. An input without options has no labels, so its
  // logValue, such as 'Nothing.', is used; then comes the date, and at last a dash.
  return labels.join(', ') || question.logValue || question.dateForInputType || '–';
}

function temperatureOf({ temperature }: QuestionLog): string {
  return temperature ? `${temperature} °F` : '';
}

export function rowOf(run: Run, { store, session }: LoggedInContext): JournalItem {
  // run.start is already in the store's local time and must not be converted again. answerDateTime
  // below is not, so it goes through toZonedTime first; a question without it takes the run's
  // start.
  const startTime = dateTimeText(run.start, session.person);
  const { name: orgName, timeZone } = store.org(run.store);
  const entries = askedIn(run).map((question): JournalQuestionLogEntry => ({
    isExclamation: question.compliance === false,
    activity: question.questionContent,
    upc: question.upc,
    itemName: question.upcItem,
    result: answerOf(question),
    temp: temperatureOf(question),
    employee: employeeOf(store, run),
    time: question.answerDateTime
      ? dateTimeText(toZonedTime(timeZone, new Date(question.answerDateTime)), session.person)
      : startTime,
  }));
  const reviewed = store.records(reviews).has(run.nodeDetailId);
  // One entry with a UPC turns on both item columns for the whole row.
  const hasItems = entries.some(({ upc }) => upc);
  return {
    detailId: run.nodeDetailId,
    name: run.name,
    subType: subTypeOf(run).label,
    orgName,
    startTime,
    onDemandFlag: !!run.onDemand,
    curCountForOnDemand: 1,
    reviewed,
    showReviewButton: !reviewed,
    isShowReviewButton: !reviewed,
    showReviewInput: false,
    inputValueForReviewJournalItem: '',
    flagDisplayActivity: true,
    flagDisplayUPC: hasItems,
    flagDisplayItemName: hasItems,
    flagDisplayData: true,
    flagDisplayTemp: entries.some(({ temp }) => temp),
    flagDisplayEmployee: true,
    flagDisplayTime: true,
    eemQuestionListLogList: entries,
  };
}

export function detailOf(run: Run, context: LoggedInContext): JournalItem {
  const { store, session } = context;
  const row = rowOf(run, context);
  const review = store.records(reviews).get(run.nodeDetailId);
  // The tree has a single root that stands for the run. It counts as compliant unless an asked
  // question is exactly false, so questions without a verdict do not count against it.
  const section: JournalDetailNode = {
    detailTreeNode: {
      object3: true,
      object5: run.name,
      object8: employeeOf(store, run),
      object23: 'Completed',
      object24: COMPLETED,
      object28: !askedIn(run).some(({ compliance }) => compliance === false),
      object29: row.startTime,
    },
    childMobileJournalDetailDataList: nodesBelow(run.task.rootQuestionLog ?? {}, context),
  };
  return {
    ...row,
    journalDetailName: `${run.name}, ${row.orgName}`,
    journalDetailReviewInfo:
      review && `Reviewed by ${review.by}, ${dateTimeText(review.at, session.person)}`,
    journalDetailNote: review?.note,
    journalDetailDataList: [section],
  };
}

function nodesBelow(parent: QuestionLog, context: LoggedInContext): JournalDetailNode[] {
  // Dropping a hidden question here also drops everything below it, since the recursion never
  // reaches its children.
  const shown = (parent.subQuestionLogList ?? []).filter(({ shown }) => shown !== false);
  return shown.map((question) => {
    // A relative url is resolved under documents/ at the portal's address, so 'cooler.jpg' ends as
    // documents/cooler.jpg there, while an absolute one keeps its own host. Attachments without a
    // url are left out.
    const files = (question.attachmentList ?? []).flatMap(({ url }) =>
      url ? [new URL(url, `${context.address}documents/`).href] : [],
    );
    // A node has room for one image and one other file, so the first of each kind is taken.
    return {
      detailTreeNode: {
        object3: false,
        object5: question.questionContent,
        object7: WITHOUT_ANSWER.includes(question.formatType) ? '' : answerOf(question),
        object10: temperatureOf(question),
        object12: question.upc,
        object14: question.upcItem,
        object22: question.logAddlInfo,
        object26: files.find(isImage) ?? null,
        object27: files.find((url) => !isImage(url)) ?? null,
        object28: question.compliance,
      },
      childMobileJournalDetailDataList: nodesBelow(question, context),
    };
  });
}
