/*
 * Submits order reviews one after another over a fake HTTP backend and compares the name each one
 * goes out with. One service instance takes them all, so every expectation depends on the
 * submissions before it.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { OrderReviewRecord } from '@app/domain/production/orders/review';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { OrdersService } from './orders.service';

it('a submitted review keeps its name until an answer comes', async () => {
  const appData = { getWsUrl: (path: string) => location.origin + path };
  const http = [provideHttpClient(), provideHttpClientTesting()];
  TestBed.configureTestingModule({
    providers: [...http, { provide: AppDataService, useValue: appData }],
  });
  const orders = TestBed.inject(OrdersService);
  // Gives the name in the request body, not the one passed in. Without a reply the connection
  // fails, and the rejection is swallowed.
  const submit = async (name: string, orgId: number, reply?: object) => {
    const outcome = orders.submitOrderItems({ name, orgId } as OrderReviewRecord).catch(() => {});
    const request = TestBed.inject(HttpTestingController).expectOne(() => true);
    if (reply) request.flush(reply);
    else request.error(new ProgressEvent('error'));
    await outcome;
    return (request.request.body as OrderReviewRecord).name;
  };
  expect(await submit('9:00', 118)).toBe('9:00');
  // Equal but for its name, so it repeats the unanswered 9:00.
  expect(await submit('9:01', 118)).toBe('9:00');
  expect(await submit('9:02', 121)).toBe('9:02');
  // This refusal is an answer too, so 9:04 then keeps its own name.
  expect(await submit('9:03', 121, { msg: 'Closed' })).toBe('9:02');
  expect(await submit('9:04', 121, { msg: 'success' })).toBe('9:04');
  expect(await submit('9:05', 121, { msg: 'success' })).toBe('9:05');
});
