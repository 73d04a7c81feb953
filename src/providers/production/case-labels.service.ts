import { Injectable } from '@angular/core';
import { networkAddress } from '@app/device/network-address';
import type { ImsGs1ItemInfo } from '@app/domain/production/case-labels/label-data';
import type { LabelLookup } from '@app/domain/production/case-labels/operations';
import type { ImsStore } from '@app/domain/production/store-list';
import { fallBack, imsService, isNotFound, LOOKUP } from './ims-service';

/** The client of the tasks that read case labels. */
@Injectable({ providedIn: 'root' })
export class CaseLabelsService {
  private readonly service = imsService();

  readonly getStoreSelectAndAll = this.service.read('store/select-and-all', {
    lists: ['list', 'allList'],
  });
  readonly getRecordItemInfo = this.service.read('item/info', LOOKUP);
  readonly getRecordItemInfoForDualBarcode = this.service.read('item/info/dual-barcode', LOOKUP);
  readonly getRecordItemInfoByGtin = this.service.read('item/info/gtin', LOOKUP);

  /** Every store, and the one to begin with: where the device is, else the user's first. */
  async findStores(): Promise<{ stores: ImsStore[]; orgId?: number }> {
    const ipAddress = await networkAddress().catch(() => undefined);
    const { allList, list, matchedOrgId } = await this.getStoreSelectAndAll({ ipAddress });
    return {
      stores: (allList?.length ? allList : list) ?? [],
      orgId: matchedOrgId || list?.at(0)?.orgId,
    };
  }

  /** An older server does not know second labels: its reply is a legacy one. */
  readLabel(lookup: LabelLookup): Promise<{ info: ImsGs1ItemInfo; isLegacy: boolean }> {
    const older = async () => ({
      info: (await this.getRecordItemInfo(lookup)).info,
      isLegacy: true,
    });
    return this.getRecordItemInfoForDualBarcode(lookup)
      .then(({ info }) => ({ info, isLegacy: false }))
      .catch(fallBack(isNotFound, older));
  }
}
