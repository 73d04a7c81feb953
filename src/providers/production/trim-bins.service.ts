import { Injectable } from '@angular/core';
import { isRecord } from '@app/domain/portal/reply-check';
import { FORM, imsService } from './ims-service';

/** The client that makes, fills and deletes trim bins. */
@Injectable({ providedIn: 'root' })
export class TrimBinsService {
  private readonly service = imsService();

  readonly getNewBin = this.service.post('trim-bin/new', {
    ...FORM,
    isValid: ({ data }) => isRecord(data),
  });
  readonly updateBinName = this.service.post('trim-bin/rename', FORM);
  readonly delOpenBin = this.service.post('trim-bin/delete', FORM);
  readonly submitTrimBinsData = this.service.post('item/record/submit-14');
}
