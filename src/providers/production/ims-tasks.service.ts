import { Injectable } from '@angular/core';
import { FORM, imsService, LOOKUP } from './ims-service';

/** The inventory lookup gathers stock and orders from other systems, which may not answer. */
const INVENTORY_TIMEOUT_MS = 30_000;

/** The client of the production records. */
@Injectable({ providedIn: 'root' })
export class ImsTasksService {
  private readonly service = imsService();

  readonly getStoreList = this.service.post('store/list', { lists: ['list'] });
  readonly getProperties = this.service.post('properties', { errorField: null });
  readonly getUpcData = this.service.post('item/upc', LOOKUP);
  readonly getUpcDataForProductionTask = this.service.post('item/upc/production', LOOKUP);
  readonly getUpcDataForShrinkTask = this.service.post('item/upc/shrink', LOOKUP);
  readonly getUpcDataForInventoryTask = this.service.post('item/upc/inventory', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
    timeoutMs: INVENTORY_TIMEOUT_MS,
  });
  readonly addToPickList = this.service.post('item/pick-list/add', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
  });
  readonly removeFromPickList = this.service.post('item/pick-list/remove', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
  });
  readonly getSavedRecords = this.service.post('item/record/saved', { ...FORM, lists: ['list'] });
  readonly submitData = this.service.post('item/record/submit');
  readonly getShrinkReasonFromPI = this.service.post('shrink/store-reasons', { lists: ['list'] });
  readonly getShrinkReason = this.service.post('shrink/reasons', { lists: ['list'] });
}
