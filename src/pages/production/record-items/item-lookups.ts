/*
 * Turns a code into the item to show, with one lookup per kind of record. The task lookups ask
 * their own service first and turn to the general one when it fails in the way they accept; cycle
 * counts use the general one directly. The lookups are arrow functions in fields, so a caller can
 * take one out and call it on its own without losing this service.
 */
import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import { Refusal } from '@app/domain/portal/reply-check';
import type { ImsUpcInfo, UpcLookupRecord } from '@app/domain/production/item';
import { offlineItem } from '@app/domain/production/kinds/production';
import { soldByRetail, soldBySize } from '@app/domain/production/kinds/shrink';
import { fallBack, isNotFound, isTransportFailure } from '@app/providers/production/ims-service';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { UiTool } from '@app/providers/ui/ui-tool';

type Lookup = (request: UpcLookupRecord) => Promise<ImsUpcInfo>;

/** How each kind of record finds the item of a code. A lookup rejects with what the user is to read. */
@Injectable({ providedIn: 'root' })
export class ItemLookups {
  private readonly ims = inject(ImsTasksService);

  readonly cycleCounts: Lookup = (request) => this.general(request);

  readonly production: Lookup = async (request) => {
    // Without Wi-Fi no request is tried at all: the item is built from the code alone.
    if (!UiTool.isWIFI) return offlineItem(request.upc);
    return this.ims.getUpcDataForProductionTask(request).then(
      ({ info }) => info,
      fallBack(isTransportFailure, () => this.general(request)),
    );
  };

  readonly shrink: Lookup = (request) =>
    this.ims.getUpcDataForShrinkTask(request).then(
      ({ info }) => soldByRetail(info),
      fallBack(isTransportFailure, async () => soldBySize(await this.general(request))),
    );

  readonly inventory: Lookup = (request) =>
    this.ims.getUpcDataForInventoryTask(request).then(
      ({ msg, message, info }) => {
        // Both handlers belong to one then, so a Refusal thrown here does not reach the second one
        // and starts no general lookup.
        if (msg === 'success' && info) return { ...info, inventoryTaskDetailsAvailable: true };
        // The word 'success' is no text for the user, so a success without info or message ends in
        // the NotFound text.
        throw new Refusal(
          message || (msg !== 'success' && msg) || text('ImsTask.Inventory.NotFound'),
        );
      },
      async (error: unknown) => {
        if (!isNotFound(error)) throw inventoryFailure(error);
        return { ...(await this.general(request)), inventoryTaskDetailsAvailable: false };
      },
    );

  private async general(request: UpcLookupRecord): Promise<ImsUpcInfo> {
    return (await this.ims.getUpcData(request)).info;
  }
}

/**
 * Timeouts get a text of their own. Another error passes unchanged, and an empty one is replaced,
 * so that the rejection has a reason.
 */
function inventoryFailure(error: unknown): unknown {
  const { name, status } = (error ?? {}) as { name?: string; status?: number };
  if (name === 'TimeoutError' || status === 408 || status === 504)
    return text('ImsTask.Inventory.TimedOut');
  return error || text('ImsTask.Inventory.NotRetrieved');
}
