import { Injectable } from '@angular/core';
import { isNullOrEmpty } from '@app/common/records';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const ADJUSTMENT = {
  lists: [
    'adjustmentCodeList',
    'chargeStoreList',
    'chargeDeptList',
    'jobCodeItems',
    'payTypeList',
    'auditReasonCodeList',
  ],
} as const;

/** The client of the time-and-attendance server. */
@Injectable({ providedIn: 'root' })
export class TaService {
  private readonly service = new PortalService('/mobileTaServer', { server: 'ta' });

  /** Has the server issue the scheduling shift alert for this associate. */
  readonly alertInfo = this.service.change('alertInfo', RECEIPT);

  /** The associate's own week. */
  readonly findTAHoursAndPay = this.service.read('findTAHoursAndPay', {
    lists: ['weeklyList', 'dataList'],
  });
  readonly findWeeklyTimeSheetInformation = this.service.read('findWeeklyTimeSheetInformation', {
    lists: ['benefitsInfoList', 'totalHoursList'],
  });

  /** The departments and job codes to which the hours of a shift can be charged. */
  readonly baseQueryDeptItemsByStoreId = this.service.read('baseQueryDeptItemsByStoreId', {
    lists: ['deptItems'],
  });
  readonly baseQueryJobCodeItemsByOrgId = this.service.read('baseQueryJobCodeItemsByOrgId', {
    lists: ['jobCodeItems'],
  });
  readonly enterChargeandWorkOrgChange = this.service.read('enterChargeandWorkOrgChange', {
    lists: ['storeList', 'depList', 'jobCodeList', 'workDepList', 'payTypeList'],
  });
  readonly saveChargeandWorkOrgChange = this.service.set('saveChargeandWorkOrgChange', RECEIPT);

  /** The employees whose timesheets a supervisor can choose, and the portal's own choice. */
  readonly enterSuperTimeSheets = this.service.read('enterSuperTimeSheets', {
    lists: ['storeItems', 'deptItems', 'selectedDeptIds', 'viewItems', 'employeeItems'],
  });
  readonly findChildOrgsByParentOrg = this.service.read('findChildOrgsByParentOrg', {
    lists: ['deptItems'],
  });
  readonly getAssociateSelection = this.service.read('getAssociateSelection', {
    lists: ['associateItems'],
  });

  readonly findWeeklyTimeSheet = this.service.read('findWeeklyTimeSheet', {
    lists: ['weekDayList', 'dailyList'],
  });
  readonly findDailyTimeSheetDetail = this.service.read('findDailyTimeSheetDetail', {
    lists: ['shiftList', 'adjustmentList', 'adjustmentListIncludeDeleted', 'auditReasonList'],
    // Every change to the day is sent with these two ids.
    isValid: ({ associateId, dayId }) => !isNullOrEmpty(associateId) && !isNullOrEmpty(dayId),
  });
  readonly getTaAlert = this.service.read('getTaAlert', { reply: 'receipt', lists: ['rootItems'] });

  readonly submitDailyShiftsPunchChange = this.service.change(
    'submitDailyShiftsPunchChange',
    RECEIPT,
  );
  readonly baseQueryPayTypeItems = this.service.read('baseQueryPayTypeItems', {
    lists: ['payTypeList'],
  });
  readonly enterAddPunch = this.service.read('enterAddPunch', {
    lists: ['punchPairItems', 'storeItems', 'deptItems', 'workStoreItems', 'payTypeItems'],
  });
  readonly submitAddPunch = this.service.change('submitAddPunch', RECEIPT);

  readonly initAdjustment = this.service.read('initAdjustment', ADJUSTMENT);
  /** The amount that the portal proposes for a pay type and a day. */
  readonly initAdjustmentHourByPayType = this.service.read('initAdjustmentHourByPayType', RECEIPT);
  readonly saveNewAdjustment = this.service.change('saveNewAdjustment', RECEIPT);
  readonly enterAdjustmentEdit = this.service.read('enterAdjustmentEdit', ADJUSTMENT);
  readonly saveAdjustmentEdit = this.service.set('saveAdjustmentEdit', RECEIPT);
  readonly deletAdjustmentEdit = this.service.takeBack('deletAdjustmentEdit', RECEIPT);

  readonly enterShiftExceptionsApprove = this.service.read('enterShiftExceptionsApprove', {
    lists: ['approveShiftExceptionList'],
  });
  readonly saveShiftExceptionsApprove = this.service.set('saveShiftExceptionsApprove', RECEIPT);
  readonly enterExceptionApprove = this.service.read('enterExceptionApprove', {
    lists: ['approveReasonList'],
  });
  readonly saveExceptionApprove = this.service.set('saveExceptionApprove', RECEIPT);

  /** The exceptions of the filter's week. */
  readonly findTaExceptions = this.service.read('findTaExceptions', { lists: ['taExceptions'] });

  /** How many exceptions are pending in each week. */
  readonly findTaExceptionsForDashboard = this.service.read('findTaExceptionsForDashboard', {
    lists: ['taExceptionsByWeek'],
  });
}
