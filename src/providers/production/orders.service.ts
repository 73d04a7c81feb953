import { Injectable } from '@angular/core';
import { isRecord } from '@app/domain/portal/reply-check';
import { FORM, imsService } from './ims-service';

/** The client of the order review. */
@Injectable({ providedIn: 'root' })
export class OrdersService {
  private readonly service = imsService();

  readonly getOrdersByStore = this.service.read('order/list', { ...FORM, lists: ['data'] });
  readonly getSavedOrderItems = this.service.read('order/saved', { ...FORM, lists: ['data'] });
  readonly getItemInfoFromOrder = this.service.read('order/item', {
    ...FORM,
    isValid: ({ orderInfo }) => isRecord(orderInfo),
  });
  readonly saveOrderItems = this.service.set('order/save');
  readonly submitOrderItems = this.service.change('order/submit');
}
