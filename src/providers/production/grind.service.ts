/*
 * Binds the grind, trim-bin and item-record operations to their paths on the production record
 * server, so that a caller only invokes a field, under the success rule that `imsService` sets for
 * the whole client.
 */
import { Injectable } from '@angular/core';
import { FORM, imsService } from './ims-service';

/** The client of grind logs and grind requests. */
@Injectable({ providedIn: 'root' })
export class GrindService {
  /**
   * Has to stay the first field: initializers run from top to bottom, and those below call methods
   * of this object while the instance is being built.
   */
  private readonly service = imsService();

  readonly getGrindList = this.service.read('grind/grinders', { lists: ['list'] });
  readonly getGrindLogAttribute = this.service.read('grind/attributes', {
    ...FORM,
    lists: ['attributes'],
  });
  /**
   * The list is named `datas` here, but `list`, `attributes` or `data` in other operations, so the
   * name cannot be shared.
   */
  readonly getEphemeralData = this.service.read('item/record/pending-11', { lists: ['datas'] });
  readonly getTrimGrindEphemeralData = this.service.read('item/record/pending-15', {
    lists: ['datas'],
  });
  readonly submitGrindLogEphemeralData = this.service.set('item/record/submit-auto-11');
  readonly delCloudGrindLog = this.service.set('item/record/del-cloud-11');
  readonly saveDatataskData = this.service.set('item/record/savemf');
  readonly submitGrindLog = this.service.change('item/record/submit-11');
  readonly getTrimBins = this.service.read('trim-bin/list', { ...FORM, lists: ['data'] });
  readonly getAvailableBinsWithItem = this.service.read('trim-bin/with-items', {
    ...FORM,
    lists: ['data'],
  });
  readonly submitGrindBin = this.service.change('item/record/submit-16');
  readonly getGrindPrimal = this.service.read('grind/primals', { lists: ['data'] });
  readonly submitGrindRequestPrimal = this.service.change('item/record/submit-18');
  readonly submitGrindCustomerData = this.service.change('item/record/submit-19');
}
