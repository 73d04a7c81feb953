/*
 * Declares what each request page is opened with and answers with, and maps the same page names to
 * the modules that hold the pages. The contracts are merged into the shared PageContracts
 * interface, so a page that asks for its parameters by name gets them with the right type. The
 * routes load a page's code when it is needed. A new page needs an entry under the same name in
 * both places.
 */
import type { ShiftSlots } from '@app/domain/master-schedule/master-shift';
import type { FormOpening } from '@app/domain/requests/form-opening';
import type {
  PunchRequestDetail,
  ReplaceShiftRequestDetail,
  RequestSlots,
  ScheduleEditDetail,
  ScheduleRequestDetail,
  ShareRequestDetail,
} from '@app/domain/requests/request-details';
import type { MissingPunchEntry, ScheduleRequestData } from '@app/domain/requests/request-form';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { SurrenderRequestData, SurrenderRequestDetail } from '@app/domain/requests/surrender';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** A request as the portal sent it, with the slots that name it. */
interface Opened<Detail> {
  /**
   * The type differs from page to page, while the way of opening them stays the same.
   */
  requestData: Detail;
  /**
   * The detail pages build their credential from these slots when they send an answer or a
   * withdrawal.
   */
  slots: RequestSlots;
}

/**
 * This adds to the existing module and does not replace it. The path has to be the one that names
 * the real module, or the entries would not reach the interface that the navigation uses.
 */
declare module '@app/providers/navigation/page-contracts' {
  // The first type of a contract is what the page receives. The second, where there is one, is
  // what it answers with: the rotation page takes a request and gives a request back, while the
  // punch page has no answer.
  interface PageContracts {
    'review-requests': Contract<{ dsRequestData: RequestListData; tabName?: RequestTab }>;
    'add-requests': Contract<FormOpening>;
    'add-missing-punch': Contract<
      { missingRequest: ScheduleRequestData; punchData?: MissingPunchEntry },
      MissingPunchEntry
    >;
    'review-requests-filter': Contract<{ dsRequestData: RequestListData }, RequestListData>;
    'request-rotation': Contract<{ requestData: ScheduleRequestData }, ScheduleRequestData>;
    'new-surrender-request': Contract<{ mcsRequestData: SurrenderRequestData; slots: ShiftSlots }>;
    'view-surrender-request': Contract<Opened<SurrenderRequestDetail>>;
    'view-schedule-request': Contract<Opened<ReplaceShiftRequestDetail>>;
    'schedule-requests-details': Contract<Opened<ScheduleRequestDetail>>;
    'view-access-request': Contract<Opened<ShareRequestDetail>>;
    'schedule-edit-request': Contract<Opened<ScheduleEditDetail>>;
    /** The punches can be changed only without `reviewRequestId`. */
    'new-punch-request': Contract<Opened<PunchRequestDetail> & { reviewRequestId?: 1 }>;
  }
}

/**
 * Each import stands inside a function, so the module is fetched when that function is called and
 * not at startup. The import resolves to the whole module, not to the page class in it.
 */
export const requestRoutes = pageRoutes({
  'add-requests': () => import('./add-requests/add-requests.page'),
  'add-missing-punch': () => import('./add-missing-punch/add-missing-punch.page'),
  'review-requests': () => import('./review-requests/review-requests.page'),
  'review-requests-filter': () => import('./review-requests-filter/review-requests-filter.page'),
  'request-rotation': () => import('./request-rotation/request-rotation.page'),
  'new-surrender-request': () => import('./new-surrender-request/new-surrender-request.page'),
  'view-surrender-request': () => import('./view-surrender-request/view-surrender-request.page'),
  'view-schedule-request': () => import('./view-schedule-request/view-schedule-request.page'),
  'schedule-requests-details': () =>
    import('./schedule-requests-details/schedule-requests-details.page'),
  'view-access-request': () => import('./view-access-request/view-access-request.page'),
  'schedule-edit-request': () => import('./schedule-edit-request/schedule-edit-request.page'),
  'new-punch-request': () => import('./new-punch-request/new-punch-request.page'),
});
