import { computed, effect, inject, signal, untracked } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { SupRequestSetup } from '@app/domain/requests/request-form';
import { offeredKinds, type RequestSegment } from '@app/domain/requests/request-kinds';
import { ManagementService } from '@app/providers/management/management.service';
import { Portal } from '@app/providers/portal/portal';
import { RequestTabSheet } from '@app/providers/requests/request-tab.sheet';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import type { SupervisedList } from './supervised-list';

/** The requests that a supervisor can make for an employee. Create it in a field initializer of a list. */
export class NewEmployeeRequest {
  private readonly appData = inject(AppDataService);
  private readonly management = inject(ManagementService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly setup = signal<SupRequestSetup | undefined>(undefined);

  readonly kinds = computed(() =>
    offeredKinds(this.setup()?.newTypeItems, (setting) => this.appData.getBoolean(setting, true)),
  );

  /** Each load of the list asks for the kinds of request again, until the portal has sent them. */
  constructor(list: SupervisedList) {
    effect(() => {
      if (list.load.state() === 'loaded' && !untracked(this.setup))
        untracked(() => void this.load());
    });
  }

  /** Resolves with the chosen kind, as parameters for the pages that follow. */
  async choose(): Promise<
    { scRequestData: SupRequestSetup; requestSegment: RequestSegment } | undefined
  > {
    const kind = await this.sheets.open(RequestTabSheet, { kinds: this.kinds() });
    if (!kind) return undefined;
    const scRequestData = { ...this.setup(), requestTypeId: kind.type };
    return { scRequestData, requestSegment: kind.segment };
  }

  /** Fails silently: only the button for new requests is missing then. */
  private async load(): Promise<void> {
    const { ok, reply } = await this.portal.call(
      () => this.management.initializeSupReqeust(requestCredential()),
      { overlay: false, silent: true },
    );
    if (ok) this.setup.set(reply);
  }
}
