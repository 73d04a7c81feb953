/*
 * Turns one shared client into callable fields for the life of a trim bin, from making it through
 * renaming and deleting to submitting its contents.
 */
import { Injectable } from '@angular/core';
import { isRecord } from '@app/domain/portal/reply-check';
import { FORM, imsService } from './ims-service';

/** The client that makes, fills and deletes trim bins. */
@Injectable({ providedIn: 'root' })
export class TrimBinsService {
  private readonly service = imsService();

  readonly getNewBin = this.service.change('trim-bin/new', {
    ...FORM,
    // The new bin has to arrive as a record in `data`, so a reply that lacks one does not pass as
    // valid.
    isValid: ({ data }) => isRecord(data),
  });
  readonly updateBinName = this.service.set('trim-bin/rename', FORM);
  readonly delOpenBin = this.service.takeBack('trim-bin/delete', FORM);
  readonly submitTrimBinsData = this.service.change('item/record/submit-14');
}
