import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of the time-and-attendance server. */
@Injectable({ providedIn: 'root' })
export class TaService {
  private readonly service = new PortalService('/mobileTaServer', { server: 'ta' });

  /** Has the server issue the scheduling shift alert for this associate. */
  readonly alertInfo = this.service.post('alertInfo', { reply: 'receipt' });

  /** The associate's own week. */
  readonly findTAHoursAndPay = this.service.post('findTAHoursAndPay', {
    lists: ['weeklyList', 'dataList'],
  });
  readonly findWeeklyTimeSheetInformation = this.service.post('findWeeklyTimeSheetInformation', {
    lists: ['benefitsInfoList', 'totalHoursList'],
  });

  /** Whose timesheets a supervisor can choose, and the portal's own choice. */
  readonly enterSuperTimeSheets = this.service.post('enterSuperTimeSheets', {
    lists: ['storeItems', 'deptItems', 'selectedDeptIds', 'viewItems', 'employeeItems'],
  });
  readonly getAssociateSelection = this.service.post('getAssociateSelection', {
    lists: ['associateItems'],
  });

  /** The exceptions of the filter's week. */
  readonly findTaExceptions = this.service.post('findTaExceptions', { lists: ['taExceptions'] });

  /** How many exceptions are pending in each week. */
  readonly findTaExceptionsForDashboard = this.service.post('findTaExceptionsForDashboard', {
    lists: ['taExceptionsByWeek'],
  });
}
