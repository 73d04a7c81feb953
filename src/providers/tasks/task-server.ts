import type { Call, OperationName, PortalServices, ServicePath } from '@app/domain/portal/services';
import { PortalClient } from '@app/providers/portal/portal-client';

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

  address(name: OperationName<Service>): string {
    return `${this.serviceUrl()}/${name}`;
  }
}
