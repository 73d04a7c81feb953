/*
 * Sends the requests of the cutting test through one shared client. Most are plain fields that
 * callers use like methods. Two lookups need more than one request definition and are methods over
 * private fields: `findItems` has a second address to fall back on, and `findCut` judges its reply
 * itself, because one error code still comes with a usable item.
 */
import { Injectable } from '@angular/core';
import { checkedReply, isRecord } from '@app/domain/portal/reply-check';
import type { LabelLookup } from '@app/domain/production/case-labels/operations';
import { ImsSurveyType } from '@app/domain/production/envelope';
import { NO_PRICE } from '@app/domain/production/yield/operations';
import type { YieldItemInfo } from '@app/domain/production/yield/record';
import { fallBack, FORM, imsService, isTransportFailure } from './ims-service';

const LIST = { ...FORM, lists: ['list'] } as const;
const ITEMS = { ...FORM, lists: ['subPrimalList'] } as const;

/** The client of the cutting test. */
@Injectable({ providedIn: 'root' })
export class YieldService {
  private readonly service = imsService();
  private readonly getItemByOrgTypeId = this.service.read('yield/items', ITEMS);
  private readonly getItemByOrgTypeIdV2 = this.service.read('yield/items/v2', ITEMS);
  /**
   * No error field is named here, because `findCut` has to look at the code before a message may
   * count as an error.
   */
  private readonly getCutInfo = this.service.read('item/info', { ...FORM, errorField: null });

  readonly getYieldDepartment = this.service.read('yield/departments', LIST);
  readonly getspeciesByDept = this.service.read('yield/species', LIST);
  readonly getSubprimalBySpecies = this.service.read('yield/subprimals', LIST);
  readonly getYieldEphemeralData = this.service.read('yield/record/pending', {
    ...FORM,
    lists: ['datas'],
  });
  readonly submitHYieldEphemeralData = this.service.set('yield/record/submit-auto-10');
  readonly DelYieldEphemeralData = this.service.set('yield/record/del-cloud-10');
  readonly submitItemRecord = this.service.change('item/record/submit-10');

  findItems(orgTypeId: string) {
    // A function, so that the second request goes out only when the fallback calls it.
    const older = () => this.getItemByOrgTypeId({ orgTypeId });
    return this.getItemByOrgTypeIdV2({ orgTypeId }).catch(fallBack(isTransportFailure, older));
  }

  /** `noPrice` is the server's message about an item whose weight has to be typed. */
  async findCut(
    lookup: Omit<LabelLookup, 'surveyType'>,
  ): Promise<{ info: YieldItemInfo; noPrice?: string }> {
    const reply = await this.getCutInfo({ ...lookup, surveyType: ImsSurveyType.production });
    const { info, code, msg } = reply;
    // This comes before the check below, which would treat the message as an error. A missing
    // message becomes an empty string, so callers should compare `noPrice` with undefined instead
    // of testing its truth.
    if (Number(code) === NO_PRICE && info)
      return { info: { ...info, extra: null }, noPrice: msg ?? '' };
    // Makes up for the check that `getCutInfo` leaves out. It throws on a bad reply, so the return
    // below is reached only with a record in `info`.
    checkedReply(reply, {
      errorField: 'msg',
      successText: 'success',
      isValid: () => isRecord(info),
    });
    return { info };
  }
}
