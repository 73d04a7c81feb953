import { Injectable } from '@angular/core';
import { FORM, imsService } from './ims-service';

/** The client of grind logs and grind requests. */
@Injectable({ providedIn: 'root' })
export class GrindService {
  private readonly service = imsService();

  readonly getGrindList = this.service.post('grind/grinders', { lists: ['list'] });
  readonly getGrindLogAttribute = this.service.post('grind/attributes', {
    ...FORM,
    lists: ['attributes'],
  });
  readonly getEphemeralData = this.service.post('item/record/pending-11', { lists: ['datas'] });
  readonly getTrimGrindEphemeralData = this.service.post('item/record/pending-15', {
    lists: ['datas'],
  });
  readonly submitGrindLogEphemeralData = this.service.post('item/record/submit-auto-11');
  readonly delCloudGrindLog = this.service.post('item/record/del-cloud-11');
  readonly saveDatataskData = this.service.post('item/record/savemf');
  readonly submitGrindLog = this.service.post('item/record/submit-11');
  readonly getTrimBins = this.service.post('trim-bin/list', { ...FORM, lists: ['data'] });
  readonly getAvailableBinsWithItem = this.service.post('trim-bin/with-items', {
    ...FORM,
    lists: ['data'],
  });
  readonly submitGrindBin = this.service.post('item/record/submit-16');
  readonly getGrindPrimal = this.service.post('grind/primals', { lists: ['data'] });
  readonly submitGrindRequestPrimal = this.service.post('item/record/submit-18');
  readonly submitGrindCustomerData = this.service.post('item/record/submit-19');
}
