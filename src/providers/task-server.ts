import { firstValueFrom } from 'rxjs';
import type { Call, OperationName, PortalServices, ServicePath } from '@app/common/portal-paths';
import { PortalClient } from './portal-client';

type Operation<Service extends ServicePath, Name extends OperationName<Service>> =
  PortalServices[Service][Name] extends Call<infer Request, infer Reply>
    ? (request: Request) => Promise<Reply>
    : never;

/** One of the portal's services that deal with tasks. `PortalServices` says what an operation takes and answers. */
export class TaskServer<Service extends ServicePath> extends PortalClient<Service> {
  constructor(protected readonly path: Service) {
    super();
  }

  operation<Name extends OperationName<Service>>(name: Name): Operation<Service, Name> {
    return ((request: never) => this.post(name, request)) as Operation<Service, Name>;
  }

  /** Asks with a bare id, which has no record around it. */
  ask<Reply>(name: OperationName<Service>, id: number): Promise<Reply> {
    const options = this.appData.getJsonRequestOptions2();
    return firstValueFrom(this.http.post<Reply>(this.address(name), id, options));
  }

  address(name: OperationName<Service>): string {
    return `${this.serviceUrl()}/${name}`;
  }
}
