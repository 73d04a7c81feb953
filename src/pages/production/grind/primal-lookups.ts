/*
 * Asks the label service, through the portal, about a scanned label or a typed GTIN and turns the
 * reply into a primal or product data. The list of primals stays with the caller, who passes it in
 * for the checks on repeated cases. Undefined means that there is nothing to add or fill in.
 */
import { inject, Injectable } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { isReadTwice } from '@app/domain/production/case-labels/case-identity';
import {
  gs1Value,
  type ImsGs1ItemInfo,
  PRIMARY_SCAN,
} from '@app/domain/production/case-labels/label-data';
import { ImsSurveyType } from '@app/domain/production/envelope';
import {
  type GrindPrimalItem,
  isListed,
  scannedPrimal,
} from '@app/domain/production/grind/requests';
import { Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { MANUAL_INPUT } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';

const surveyType = ImsSurveyType.grindRequestPrimal;

/** Finds the primal of a label, or the product of a typed GTIN. If there is none, the user is told why. */
@Injectable({ providedIn: 'root' })
export class PrimalLookups {
  private readonly labels = inject(CaseLabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  async findByLabel(orgId: number, code: BarcodeEvent): Promise<GrindPrimalItem | undefined> {
    const lookup = {
      codeText: code.text,
      codeType: code.format,
      orgId,
      surveyType,
      action: PRIMARY_SCAN,
    };
    const { ok, reply } = await this.portal.call(() => this.labels.getRecordItemInfo(lookup));
    const primal = reply && scannedPrimal(code, reply.info);
    // Only a successful call without a usable primal is reported here; a failed call adds no
    // warning of its own.
    if (ok && !primal) this.uiTool.warn('ImsTask.Primal.ParsingError');
    return primal;
  }

  /** Like `findByLabel`, but refuses a case that is already listed, and a double pull of the trigger. */
  async findUnlistedByLabel(
    orgId: number,
    code: BarcodeEvent,
    listed: readonly GrindPrimalItem[],
  ): Promise<GrindPrimalItem | undefined> {
    // Needs only the code and the list, so a repeated read costs no request.
    if (isReadTwice(code, listed)) {
      this.uiTool.toast('ImsTask.Case.ReadTwice');
      return undefined;
    }
    const primal = await this.findByLabel(orgId, code);
    // This check needs the primal from the reply and so comes after the request. An undefined
    // primal is passed on without a second message.
    if (!primal || !isListed(listed, primal)) return primal;
    this.uiTool.toast('ImsTask.Case.Listed', { serial: primal.serialNo });
    return undefined;
  }

  async findByGtin(orgId: number, gtin: string): Promise<ImsGs1ItemInfo | undefined> {
    const lookup = { codeText: gtin, codeType: MANUAL_INPUT, orgId, surveyType };
    const { ok, reply } = await this.portal.call(() => this.labels.getRecordItemInfoByGtin(lookup));
    // A failed call leaves here too, with the info of its reply if there is one. The warning below
    // is for a successful reply that has no GTIN.
    if (!ok || gs1Value(reply.info.extra?.gtin)) return reply?.info;
    this.uiTool.warn('ImsTask.Primal.UnknownGtin');
    return undefined;
  }
}
