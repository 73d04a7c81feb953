/*
 * Binds the survey's requests to callable fields that share one client.
 */
import { Injectable } from '@angular/core';
import { imsService } from './ims-service';

/** The client of the shelf location survey. */
@Injectable({ providedIn: 'root' })
export class ShelfSurveysService {
  /**
   * Must stay the first field: initializers run in order, and the others already call it while the
   * instance is built.
   */
  private readonly service = imsService();

  readonly submitShelfEphemeralData = this.service.set('SShelfLo/record/submit-auto-4');
  readonly getShelfEphemeralData = this.service.read('SShelfLo/record/pending-4', {
    lists: ['datas'],
  });
  readonly submitShelfData = this.service.change('SShelfLo/record/submit-4');
}
