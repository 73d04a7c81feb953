/*
 * Answers the journal's requests: listing runs by a view, opening and reviewing one run, editing
 * views and exporting the listed rows as text. The handlers are wrapped in forSupervisors, which
 * checks the permission, and those about one entry also in forRun, which finds the run first. The
 * selection and layout of the data come from the views and rows modules, while the reviews
 * themselves are kept in the store.
 */
import type { JournalData, JournalItem } from '@app/domain/journal/journal';
import type { JournalFile, JournalOperations } from '@app/domain/journal/operations';
import type { JournalViewFilter } from '@app/domain/journal/views';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { choices } from '../../choices';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { keepUpload } from '../../uploads';
import { permissionsOf } from '../session/permissions';
import { detailOf, rowOf, SUB_TYPES } from './rows';
import { reviews, type Run, runsInReach } from './runs';
import {
  associatesOf,
  filterData,
  findView,
  NEW_VIEW,
  runsOfView,
  saveView,
  viewList,
  viewsOf,
} from './views';

const REVIEWED = 'This entry has been reviewed already.';

type Answer<Request, Reply> = (request: Request, context: LoggedInContext) => Reply | PortalReply;

/**
 * The wrappers are called while this object is being built, so they must stay hoisted function
 * declarations. As const arrows further down they would throw when the module loads.
 */
export const journal: Operations<JournalOperations> = {
  enterJournalLog: forSupervisors(({ paramLong2 }, context) => {
    // An unknown or missing id falls back to the person's first view, which exists because viewsOf
    // starts the list with two.
    const { id, settings } = findView(paramLong2, context) ?? viewsOf(context)[0];
    return listOf(id, settings, context);
  }),
  viewWithViewTemp: forSupervisors(({ mobileJournalFilter }, context) =>
    listOf(null, mobileJournalFilter ?? NEW_VIEW, context),
  ),
  getFilePathForJournal: forSupervisors(writeFile),

  reviewForSelectedItem: forRun((run, _request, context) => selected(detailOf(run, context))),
  reviewManyRowsForSelectedItem: forRun((run, _request, context) => {
    const item = detailOf(run, context);
    if (item.reviewed) return refuse(REVIEWED);
    // This step stores nothing. It swaps the button for the input in the reply, and the review is
    // saved by reviewForSelectedItemReal.
    return selected({ ...item, showReviewButton: false, showReviewInput: true });
  }),
  reviewForSelectedItemReal: forRun((run, { inputValueForReviewJournalItem }, context) => {
    const kept = context.store.records(reviews);
    const note = inputValueForReviewJournalItem?.trim();
    // The check is repeated because somebody else may have reviewed the run since the input was
    // opened. It keeps the first review from being overwritten.
    if (kept.has(run.nodeDetailId)) return refuse(REVIEWED);
    if (!note) return refuse('Please write your review.');
    kept.set(run.nodeDetailId, { by: context.session.person.name, at: new Date(), note });
    // detailOf reads the review back from the store, so it has to run after the set for the reply
    // to show the note and hide the button.
    return selected(detailOf(run, context));
  }),

  getJournalFilterDataById: forSupervisors(({ selectedLogJournalViewId }, context) => {
    const view = findView(selectedLogJournalViewId, context);
    return view ? filterData(view, context) : refuse('There is no such view.');
  }),
  initBeforeAddNewView: forSupervisors((_request, context) => ({
    ...viewList(null, context),
    mobileJournalFilter: {
      ...NEW_VIEW,
      allSubTypeList: SUB_TYPES,
      allAssociateList: associatesOf(NEW_VIEW, context),
    },
  })),
  findAllDeptList: forSupervisors((_request, { store }) => ({
    mobileJournalFilter: { allDeptListForCurrStore: choices(store.company.departments) },
  })),
  findallAssociateListBySelectedOrgs: forSupervisors(({ mobileJournalFilter }, context) => ({
    mobileJournalFilter: { allAssociateList: associatesOf(mobileJournalFilter ?? {}, context) },
  })),
  saveNewView: forSupervisors(saveView),
};

function forSupervisors<Request, Reply>(answer: Answer<Request, Reply>): Answer<Request, Reply> {
  return (request, context) =>
    permissionsOf(context.session.person).includes('SHOW_JOURNAL')
      ? answer(request, context)
      : refuse('You may not read the journal.');
}

function forRun(
  answer: (run: Run, request: JournalData, context: LoggedInContext) => JournalData,
): Answer<JournalData, JournalData> {
  return forSupervisors((request, context) => {
    // A missing id becomes NaN, which equals nothing, so it ends in the same refusal as an unknown
    // one.
    const id = Number(request.selectedJournalItemForReviewManyRowsLogId);
    // Searching the runs in reach, not all runs, is what stops a supervisor from opening or
    // reviewing an entry of a store outside the current focus.
    const run = runsInReach(context).find(({ nodeDetailId }) => nodeDetailId === id);
    return run ? answer(run, request, context) : refuse('This entry is not in your store.');
  });
}

function selected(selectedMobileJournalItem: JournalItem): JournalData {
  return { message: '', selectedMobileJournalItem };
}

function listOf(
  id: number | null,
  settings: JournalViewFilter,
  context: LoggedInContext,
): JournalData {
  const mobileJournalItemList = runsOfView(settings, context).map((run) => rowOf(run, context));
  return { ...viewList(id, context), mobileJournalItemList };
}

/** One line for each entry of the listed rows. */
function writeFile({ mobileJournalItemList }: JournalData, context: LoggedInContext): JournalFile {
  // The rows are those sent with the request, so the export follows the list on screen and runs no
  // new query. A row with three entries gives three lines that repeat its id, start and name. join
  // writes a missing value as empty text, which keeps the seven columns aligned.
  const lines = (mobileJournalItemList ?? []).flatMap((row) =>
    (row.eemQuestionListLogList ?? []).map(({ activity, result, temp, employee }) =>
      [row.detailId, row.startTime, row.name, activity, result, temp, employee].join('\t'),
    ),
  );
  const content = `data:text/plain;base64,${Buffer.from(lines.join('\n')).toString('base64')}`;
  return {
    message: '',
    filePath: context.address + keepUpload(context.store, content, 'journal.txt'),
  };
}
