/*
 * Ties each page name of the master schedule area to two things: the parameters its opener must
 * pass, with the answer it may get back, and a function that imports the page's code. The
 * contracts are merged into the shared `PageContracts` interface, so they exist for the compiler
 * only, while `masterScheduleRoutes` is the value left at run time. Both places use the same names
 * as keys, so a renamed or added page needs both entries. Apart from `pageRoutes` the imports are
 * types only and the pages sit behind a dynamic `import()`, so loading this table does not load
 * them.
 */
import type { EmptyShiftData, EmptyShiftSlots } from '@app/domain/master-schedule/empty-shift';
import type { MasterShiftDetail, ShiftSlots } from '@app/domain/master-schedule/master-shift';
import type { ReplacerData } from '@app/domain/master-schedule/replacement';
import type {
  OwnShiftDetail,
  ReplaceRequestData,
  SwapRequestData,
} from '@app/domain/master-schedule/shift-requests';
import type { SwapData } from '@app/domain/master-schedule/shift-swap';
import type {
  VirtualAssignment,
  VirtualBids,
  VirtualPost,
  VirtualPosts,
  VirtualSlots,
} from '@app/domain/master-schedule/virtual-offers';
import type { VirtualShift, VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import type { WeekSchedule } from '@app/domain/master-schedule/week-schedule';
import type { MergedShift } from '@app/domain/schedule/merged-shifts';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** `virtualDate` and `endDate` are a day of the week, as a control text. */
interface ShownVirtualWeek {
  requestListData: VirtualWeek;
  virtualDate: string;
}

/** Pages that save answer true once they have saved: the opener then loads again, or closes too. */
type Saved = true;

/**
 * Adds to the interface that the named module already declares. This works only because the file
 * has imports of its own and is therefore a module; in a plain script the same block would declare
 * the module instead of extending it. A key declared twice with different types is a compile
 * error.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    // A supervisor changes the master schedule
    'schedule-edit-filter': Contract<{ mobileScheduleData: WeekSchedule }>;
    /** Answers with the edited week when the user goes back to the filter. */
    'schedule-edit': Contract<{ mobileScheduleData: WeekSchedule }, WeekSchedule>;
    'add-empty-shift': Contract<{ requestData: EmptyShiftData; slots: EmptyShiftSlots }>;
    /** `week` is where the shift was found. */
    'master-schedule-details': Contract<{
      /**
       * The edit page fills this with the reply to `viewMasterScheduleForEdit`, and `slots` with
       * the same object that the credential of that request was made from.
       */
      mtScheduleDetail: MasterShiftDetail;
      slots: ShiftSlots;
      employeeName: string;
      week: WeekSchedule;
    }>;
    /** Answers with the record once all of its violations are allowed. */
    'unassign-violation-list': Contract<{ requestData: MasterShiftDetail }, MasterShiftDetail>;
    /** Without `isWhole` a part of the shift goes to somebody else. */
    'master-schedule-replacer': Contract<
      { msRequestData: ReplacerData; slots: ShiftSlots; employeeName: string; isWhole: boolean },
      Saved
    >;
    'master-schedule-edit': Contract<
      { mtScheduleDetail: MasterShiftDetail; slots: ShiftSlots; employeeName: string },
      Saved
    >;
    'master-schedule-swap': Contract<{ msRequestData: SwapData; slots: ShiftSlots }, Saved>;

    // An associate asks for changes
    'schedule-detail': Contract<{
      /**
       * Only the starting record: the page keeps it in a signal and replaces it with the reply
       * each time a part is chosen.
       */
      msRequestData: OwnShiftDetail;
      /**
       * Shown as the duration while the display level is below `MIN_LEVEL_FOR_NET_DURATION`; from
       * that level on the page takes the duration from the shift itself.
       */
      costHourStr: string;
      /**
       * The page passes it on only if the display settings show dollars and the shift is not a
       * shared one.
       */
      costDollar: number;
      scheduleDetail: MergedShift;
    }>;
    'master-swap': Contract<{
      /**
       * Brings the colleagues and their shifts in `mEasSwapRequestList`, and the day of the own
       * shift in `startEndStr`.
       */
      msRequestData: SwapRequestData;
      /**
       * The own shift. Its name gives the times for the confirmation sheet, its duration goes into
       * the header.
       */
      scheduleData: OwnShiftDetail;
      scheduleDetail: MergedShift;
      /**
       * Turned into the credential of the request that saves the swap.
       */
      slots: ShiftSlots;
    }>;
    'master-replace': Contract<{
      msRequestData: ReplaceRequestData;
      isMaster: boolean;
      slots: ShiftSlots;
    }>;

    // Open shifts
    'virtual-schedule-list': Contract<ShownVirtualWeek>;
    'virtual-list-filter': Contract<ShownVirtualWeek, ShownVirtualWeek>;
    'virtual-schedule-list-filter': Contract<ShownVirtualWeek, ShownVirtualWeek>;
    'virtual-schedule-detail': Contract<{ requestData: VirtualShift; endDate: string }, Saved>;
    'virtual-schedule-assign': Contract<
      { requestData: VirtualAssignment; slots: VirtualSlots },
      Saved
    >;
    'virtual-save-and-post': Contract<
      { post: VirtualPost; slots: VirtualSlots } | { posts: VirtualPosts },
      Saved
    >;
    'virtual-bid-approval': Contract<{ requestDatail: VirtualBids; slots: VirtualSlots }, Saved>;
  }
}

/**
 * An import runs only when its function is called, and gives a module, not a component: a page
 * such as `MasterSwapPage` is a named export without a default one, so picking the class is left
 * to the code that calls these functions. `virtual-list-filter` and `virtual-schedule-list-filter`
 * load the same module and have equal contracts, so a change to that page shows under both names.
 */
export const masterScheduleRoutes = pageRoutes({
  'schedule-edit-filter': () => import('./schedule-edit-filter/schedule-edit-filter.page'),
  'schedule-edit': () => import('./schedule-edit/schedule-edit.page'),
  'add-empty-shift': () => import('./add-empty-shift/add-empty-shift.page'),
  'unassign-violation-list': () => import('./unassign-violation-list/unassign-violation-list.page'),
  'master-schedule-details': () => import('./master-schedule-details/master-schedule-details.page'),
  'master-schedule-replacer': () =>
    import('./master-schedule-replacer/master-schedule-replacer.page'),
  'master-schedule-edit': () => import('./master-schedule-edit/master-schedule-edit.page'),
  'master-schedule-swap': () => import('./master-schedule-swap/master-schedule-swap.page'),
  'schedule-detail': () => import('./schedule-detail/schedule-detail.page'),
  'master-swap': () => import('./master-swap/master-swap.page'),
  'master-replace': () => import('./master-replace/master-replace.page'),
  'virtual-schedule-list': () => import('./virtual-schedule-list/virtual-schedule-list.page'),
  'virtual-list-filter': () => import('./virtual-list-filter/virtual-list-filter.page'),
  'virtual-schedule-list-filter': () => import('./virtual-list-filter/virtual-list-filter.page'),
  'virtual-schedule-detail': () => import('./virtual-schedule-detail/virtual-schedule-detail.page'),
  'virtual-schedule-assign': () => import('./virtual-schedule-assign/virtual-schedule-assign.page'),
  'virtual-save-and-post': () => import('./virtual-save-and-post/virtual-save-and-post.page'),
  'virtual-bid-approval': () => import('./virtual-bid-approval/virtual-bid-approval.page'),
});
