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
  readonly alertInfo = this.service.post('alertInfo', RECEIPT);

  /** The associate's own week. */
  readonly findTAHoursAndPay = this.service.post('findTAHoursAndPay', {
    lists: ['weeklyList', 'dataList'],
  });
  readonly findWeeklyTimeSheetInformation = this.service.post('findWeeklyTimeSheetInformation', {
    lists: ['benefitsInfoList', 'totalHoursList'],
  });

  /** The departments and job codes to which the hours of a shift can be charged. */
  readonly baseQueryDeptItemsByStoreId = this.service.post('baseQueryDeptItemsByStoreId', {
    lists: ['deptItems'],
  });
  readonly baseQueryJobCodeItemsByOrgId = this.service.post('baseQueryJobCodeItemsByOrgId', {
    lists: ['jobCodeItems'],
  });
  readonly enterChargeandWorkOrgChange = this.service.post('enterChargeandWorkOrgChange', {
    lists: ['storeList', 'depList', 'jobCodeList', 'workDepList', 'payTypeList'],
  });
  readonly saveChargeandWorkOrgChange = this.service.post('saveChargeandWorkOrgChange', RECEIPT);

  /** The employees whose timesheets a supervisor can choose, and the portal's own choice. */
  readonly enterSuperTimeSheets = this.service.post('enterSuperTimeSheets', {
    lists: ['storeItems', 'deptItems', 'selectedDeptIds', 'viewItems', 'employeeItems'],
  });
  readonly findChildOrgsByParentOrg = this.service.post('findChildOrgsByParentOrg', {
    lists: ['deptItems'],
  });
  readonly getAssociateSelection = this.service.post('getAssociateSelection', {
    lists: ['associateItems'],
  });

  readonly findWeeklyTimeSheet = this.service.post('findWeeklyTimeSheet', {
    lists: ['weekDayList', 'dailyList'],
  });
  readonly findDailyTimeSheetDetail = this.service.post('findDailyTimeSheetDetail', {
    lists: ['shiftList', 'adjustmentList', 'adjustmentListIncludeDeleted', 'auditReasonList'],
    // Every change to the day is sent with these two ids.
    isValid: ({ associateId, dayId }) => !isNullOrEmpty(associateId) && !isNullOrEmpty(dayId),
  });
  readonly getTaAlert = this.service.post('getTaAlert', { reply: 'receipt', lists: ['rootItems'] });

  readonly submitDailyShiftsPunchChange = this.service.post(
    'submitDailyShiftsPunchChange',
    RECEIPT,
  );
  readonly baseQueryPayTypeItems = this.service.post('baseQueryPayTypeItems', {
    lists: ['payTypeList'],
  });
  readonly enterAddPunch = this.service.post('enterAddPunch', {
    lists: ['punchPairItems', 'storeItems', 'deptItems', 'workStoreItems', 'payTypeItems'],
  });
  readonly submitAddPunch = this.service.post('submitAddPunch', RECEIPT);

  readonly initAdjustment = this.service.post('initAdjustment', ADJUSTMENT);
  /** The amount that the portal proposes for a pay type and a day. */
  readonly initAdjustmentHourByPayType = this.service.post('initAdjustmentHourByPayType', RECEIPT);
  readonly saveNewAdjustment = this.service.post('saveNewAdjustment', RECEIPT);
  readonly enterAdjustmentEdit = this.service.post('enterAdjustmentEdit', ADJUSTMENT);
  readonly saveAdjustmentEdit = this.service.post('saveAdjustmentEdit', RECEIPT);
  readonly deletAdjustmentEdit = this.service.post('deletAdjustmentEdit', RECEIPT);

  readonly enterShiftExceptionsApprove = this.service.post('enterShiftExceptionsApprove', {
    lists: ['approveShiftExceptionList'],
  });
  readonly saveShiftExceptionsApprove = this.service.post('saveShiftExceptionsApprove', RECEIPT);
  readonly enterExceptionApprove = this.service.post('enterExceptionApprove', {
    lists: ['approveReasonList'],
  });
  readonly saveExceptionApprove = this.service.post('saveExceptionApprove', RECEIPT);

  /** The exceptions of the filter's week. */
  readonly findTaExceptions = this.service.post('findTaExceptions', { lists: ['taExceptions'] });

  /** How many exceptions are pending in each week. */
  readonly findTaExceptionsForDashboard = this.service.post('findTaExceptionsForDashboard', {
    lists: ['taExceptionsByWeek'],
  });
}
