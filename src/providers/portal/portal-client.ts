import { HttpClient } from '@angular/common/http';
import { inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { requestBody } from '@app/common/credential';
import type { Call, OperationName, PortalServices, ServicePath } from '@app/domain/portal/services';
import type { RequestOptions } from '@app/common/request-options';
import { AppDataService } from '@app/providers/storage/app-data.service';

type CallOf<Service extends ServicePath, Name extends OperationName<Service>> =
  PortalServices[Service][Name] extends Call<infer Request, infer Reply>
    ? Call<Request, Reply>
    : never;

/**
 * The base of every portal client: the family of operations under one service path. An operation is one line that
 * hands its name and its body to `post`; `PortalServices` says what goes out and what comes back.
 */
export abstract class PortalClient<Service extends ServicePath> {
  protected readonly http = inject(HttpClient);
  protected readonly appData = inject(AppDataService);

  protected abstract readonly path: Service;

  /** The address of the service; clients of other servers build it from theirs. */
  protected serviceUrl(): string {
    return this.appData.getWsUrl(this.path);
  }

  protected post<Name extends OperationName<Service>>(
    name: Name,
    body: CallOf<Service, Name>['request'],
    options: RequestOptions = this.appData.getJsonRequestOptions2(),
  ): Promise<CallOf<Service, Name>['reply']> {
    const url = `${this.serviceUrl()}/${name}`;
    return firstValueFrom(
      this.http.post<CallOf<Service, Name>['reply']>(url, requestBody(body as object), options),
    );
  }
}
