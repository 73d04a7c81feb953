/*
 * Gives the production tasks their operations for stores, items, pick lists, saved records and
 * shrink reasons, all made by one `imsService` object, with options stated only where an operation
 * departs from its defaults.
 */
import { Injectable } from '@angular/core';
import { FORM, imsService, LOOKUP } from './ims-service';

/** The inventory lookup gathers stock and orders from other systems, which may not answer. */
const INVENTORY_TIMEOUT_MS = 30_000;

/** The client of the production records. */
@Injectable({ providedIn: 'root' })
export class ImsTasksService {
  /**
   * The operations below are created from this field during construction, so it cannot move
   * beneath them.
   */
  private readonly service = imsService();

  readonly getStoreList = this.service.read('store/list', { lists: ['list'] });
  /**
   * `null` departs from the `msg` that `imsService` names as the error field.
   */
  readonly getProperties = this.service.read('properties', { errorField: null });
  readonly getUpcData = this.service.read('item/upc', LOOKUP);
  readonly getUpcDataForProductionTask = this.service.read('item/upc/production', LOOKUP);
  readonly getUpcDataForShrinkTask = this.service.read('item/upc/shrink', LOOKUP);
  /**
   * Spreads `FORM` and not `LOOKUP`, so the check that `info` is a record is not asked for, unlike
   * in the three lookups above.
   */
  readonly getUpcDataForInventoryTask = this.service.read('item/upc/inventory', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
    timeoutMs: INVENTORY_TIMEOUT_MS,
  });
  readonly addToPickList = this.service.set('item/pick-list/add', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
  });
  readonly removeFromPickList = this.service.set('item/pick-list/remove', {
    ...FORM,
    reply: 'receipt',
    errorField: null,
  });
  readonly getSavedRecords = this.service.read('item/record/saved', { ...FORM, lists: ['list'] });
  readonly submitData = this.service.change('item/record/submit');
  readonly getShrinkReasonFromPI = this.service.read('shrink/store-reasons', { lists: ['list'] });
  readonly getShrinkReason = this.service.read('shrink/reasons', { lists: ['list'] });
}
