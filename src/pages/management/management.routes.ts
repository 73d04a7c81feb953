/*
 * Ties each management page name to two things: the type of its parameters and answer, and the
 * module that is imported when the page is needed. The types exist only at compile time, and the
 * route table is what runs. The names in both must agree, so a new page needs an entry in each.
 * Parameters pass through the contracts, as when the calendar opens the filter page and gets a
 * week back.
 */
import type { BidRequestDetail } from '@app/domain/management/bid-request';
import type { OrgFilter } from '@app/domain/management/org-filter';
import type { RequestCard } from '@app/domain/management/request-card';
import type { RequestDetail, ShownType } from '@app/domain/management/request-detail';
import type { TimeOffFilter, TimeOffKind, TimeOffWeek } from '@app/domain/management/time-off';
import type { RequestSlots } from '@app/domain/requests/request-details';
import type { SupRequestSetup } from '@app/domain/requests/request-form';
import type { RequestSegment } from '@app/domain/requests/request-kinds';
import type { RequestListData } from '@app/domain/requests/request-list';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** A request as the portal sent it, with the slots that name it. */
interface Opened {
  /**
   * Shown by the page; the slots beside it are what name the request to the portal.
   */
  requestDetailData: RequestDetail;
  /**
   * Kept with the data so that a page can act on the request without working its ids out again.
   */
  slots: RequestSlots;
}

/**
 * The second type is the answer to the opener. Approving and denying share it because one page
 * module serves both names, so the type alone does not tie a name to its outcome.
 */
type Decision = Contract<Opened, 'Approved' | 'Denied'>;

/** The requests behind one card of the board. */
type CardPage = Contract<{ requestListData: RequestListData; selectedRequestList: RequestCard }>;

/**
 * Adds to the existing interface and does not replace it, since this file has imports and is
 * therefore a module itself. The path must be the one under which the contracts are imported, or
 * the entries would not merge. A contract without a second type names no answer.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    /** The list is missing if the user has no right to see requests. */
    'associate-management': Contract<{ requestListData?: RequestListData }>;
    'sup-request-list': Contract<{ requestListData: RequestListData }>;
    'sup-request-board': Contract<{ requestListData: RequestListData }>;
    'sup-request-list-filter': Contract<{ requestListData: RequestListData }, RequestListData>;
    'sup-request-view': Contract<Opened & { shownType: ShownType }>;
    'request-approve': Decision;
    'request-deny': Decision;
    /** Answers once the shift is posted. */
    'request-surrender-post': Contract<Opened, true>;
    'new-schedule-request-view': CardPage;
    'new-sup-request-cards': CardPage;
    'new-sup-calendar-view': Contract<{ requestDetailData: RequestDetail; shownType: ShownType }>;
    'new-sup-bid-view': Contract<{ requestListData: RequestListData }>;
    /** Answers once a bid is decided. */
    'sup-bid-request-view': Contract<
      { requestDatail: BidRequestDetail; slots: RequestSlots },
      true
    >;
    'sup-create-request': Contract<{
      /**
       * `NewEmployeeRequest.choose` returns exactly these two fields, with the type of the chosen
       * kind already set in the setup. Renaming one here means renaming it there.
       */
      scRequestData: SupRequestSetup;
      requestSegment: RequestSegment;
    }>;
    'manage-tor-by-calendar': Contract<{ mobileTorRequestsData: TimeOffWeek }>;
    'manage-tor-filter': Contract<
      { requestListData: OrgFilter; mobileTorRequestsData: TimeOffFilter },
      TimeOffWeek
    >;
    'tor-request-list': Contract<{ torWeeklyDetailData: TimeOffWeek; itemData: TimeOffKind }>;
    'tor-day-requests': Contract<
      { torDailyDetailData: TimeOffWeek; itemData: TimeOffKind },
      'Approved' | 'Denied'
    >;
  }
}

/**
 * Each entry is a function, so a page's code is fetched when the function is called and not when
 * this table is built. A plain import at the top would pull all the pages into the first load. Two
 * names may point to the same module, as the approve and deny pages do.
 */
export const managementRoutes = pageRoutes({
  'sup-request-list': () => import('./sup-request-list/sup-request-list.page'),
  'sup-request-list-filter': () => import('./sup-request-list-filter/sup-request-list-filter.page'),
  'sup-request-view': () => import('./sup-request-view/sup-request-view.page'),
  'request-approve': () => import('./request-decision/request-decision.page'),
  'request-deny': () => import('./request-decision/request-decision.page'),
  'request-surrender-post': () => import('./request-surrender-post/request-surrender-post.page'),
  'associate-management': () => import('./associate-management/associate-management.page'),
  'sup-create-request': () => import('./sup-create-request/sup-create-request.page'),
  'manage-tor-by-calendar': () => import('./manage-tor-by-calendar/manage-tor-by-calendar.page'),
  'manage-tor-filter': () => import('./manage-tor-filter/manage-tor-filter.page'),
  'tor-request-list': () => import('./tor-request-list/tor-request-list.page'),
  'tor-day-requests': () => import('./tor-day-requests/tor-day-requests.page'),
  'sup-request-board': () => import('./sup-request-board/sup-request-board.page'),
  'new-schedule-request-view': () =>
    import('./new-schedule-request-view/new-schedule-request-view.page'),
  'new-sup-request-cards': () => import('./new-sup-request-cards/new-sup-request-cards.page'),
  'new-sup-calendar-view': () => import('./new-sup-calendar-view/new-sup-calendar-view.page'),
  'new-sup-bid-view': () => import('./new-sup-bid-view/new-sup-bid-view.page'),
  'sup-bid-request-view': () => import('./sup-bid-request-view/sup-bid-request-view.page'),
});
