import { Component, computed, input } from '@angular/core';
import { type RequestRecord, statusColor } from '@app/domain/requests/request-list';

/** The portal's word for a request's status, behind the color of its code. */
@Component({
  selector: '[appRequestStatus]',
  host: { class: 'chip', '[style.--state]': 'color()' },
  template: '{{ request()?.requestStatusShowName ?? request()?.requestStatusDesc }}',
})
export class RequestStatus {
  readonly request = input.required<RequestRecord | null | undefined>({
    alias: 'appRequestStatus',
  });
  /** The color of a code that is neither pending, approved nor denied. */
  readonly otherwise = input<string>();

  protected readonly color = computed(() =>
    statusColor(this.request()?.requestStatusCode, this.otherwise()),
  );
}
