import { Injectable } from '@angular/core';
import { isAlike } from '@app/common/records';
import { isRecord } from '@app/domain/portal/reply-check';
import { isRejected, REPEATED_WITHIN_MS } from '@app/domain/portal/sending';
import type { OrderReviewRecord } from '@app/domain/production/orders/review';
import { onSessionEnd } from '@app/providers/session/session-end';
import { FORM, imsService } from './ims-service';

/** The client of the order review. */
@Injectable({ providedIn: 'root' })
export class OrdersService {
  private readonly service = imsService();
  private readonly submit = this.service.change('order/submit');
  /** The last submission, as long as no answer has come. */
  private unanswered?: { record: OrderReviewRecord; since: number };

  readonly getOrdersByStore = this.service.read('order/list', { ...FORM, lists: ['data'] });
  readonly getSavedOrderItems = this.service.read('order/saved', { ...FORM, lists: ['data'] });
  readonly getItemInfoFromOrder = this.service.read('order/item', {
    ...FORM,
    isValid: ({ orderInfo }) => isRecord(orderInfo),
  });
  readonly saveOrderItems = this.service.set('order/save');

  constructor() {
    onSessionEnd(() => (this.unanswered = undefined));
  }

  /** The server recognizes a repetition by its equal content: it keeps the name of the first try, which has a time. */
  async submitOrderItems(record: OrderReviewRecord): Promise<void> {
    const earlier = this.unanswered;
    const isRepeated =
      !!earlier &&
      Date.now() - earlier.since < REPEATED_WITHIN_MS &&
      isAlike({ ...earlier.record, name: record.name }, record);
    const attempt = isRepeated ? earlier : { record, since: Date.now() };
    this.unanswered = attempt;
    try {
      await this.submit(attempt.record);
      this.unanswered = undefined;
    } catch (error) {
      if (isRejected(error)) this.unanswered = undefined;
      throw error;
    }
  }
}
