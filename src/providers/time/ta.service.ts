import { Injectable } from '@angular/core';
import type {
  AssociateSelection,
  TaExceptions,
  TaExceptionsByWeek,
} from '@app/domain/time/operations';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaFilterData } from '@app/domain/time/exceptions';
import type { HoursAndPayData } from '@app/domain/time/hours-and-pay';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the time-and-attendance server. */
@Injectable({ providedIn: 'root' })
export class TaService extends PortalClient<'/mobileTaServer'> {
  protected readonly path = '/mobileTaServer';

  protected override serviceUrl(): string {
    return this.appData.getTaWsUrl(this.path);
  }

  /** Has the server issue the scheduling shift alert for this associate. */
  alertInfo(credential: Credential): Promise<PortalReply> {
    return this.post('alertInfo', credential);
  }

  /** The associate's own week. */
  findTAHoursAndPay(credential: Credential): Promise<HoursAndPayData> {
    return this.post('findTAHoursAndPay', credential);
  }

  /** Whose timesheets a supervisor can choose, and the portal's own choice. */
  enterSuperTimeSheets(credential: Credential): Promise<TaFilterData> {
    return this.post('enterSuperTimeSheets', credential);
  }

  getAssociateSelection(credential: Credential): Promise<AssociateSelection> {
    return this.post('getAssociateSelection', credential);
  }

  /** The exceptions of the filter's week. */
  findTaExceptions(filter: TaFilterData): Promise<TaExceptions> {
    return this.post('findTaExceptions', filter);
  }

  /** How many exceptions are pending in each week. */
  findTaExceptionsForDashboard(filter: TaFilterData): Promise<TaExceptionsByWeek> {
    return this.post('findTaExceptionsForDashboard', filter);
  }
}
