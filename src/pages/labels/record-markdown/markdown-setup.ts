import { inject, Injectable, signal } from '@angular/core';
import {
  API_VERSION_PROPERTY,
  supportsAdvancedLabels,
} from '@app/domain/labels/markdown/api-version';
import { normalizePrintConfig } from '@app/domain/labels/markdown/normalize-config';
import { defaultPrintConfig } from '@app/domain/labels/markdown/print-config';
import { LabelsService } from '@app/providers/labels/labels.service';
import { getMarkdownLayout, saveMarkdownLayout } from '@app/providers/labels/stored-layouts';
import { Portal } from '@app/providers/portal/portal';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';

/** What the server can do, and the label's layout: the device's own, else the server's, else the default. */
@Injectable()
export class MarkdownSetup {
  private readonly ims = inject(ImsTasksService);
  private readonly labels = inject(LabelsService);
  private readonly portal = inject(Portal);

  /** True once the server was asked for its version, even if it did not answer. */
  readonly isChecked = signal(false);
  /** Whether the server supports QR, PDF417, the ordered data format and the configurable layout. */
  readonly isAdvanced = signal(false);
  readonly config = signal(defaultPrintConfig());

  async loadCapabilities(): Promise<void> {
    const { reply } = await this.portal.call(() => this.ims.getProperties(), { silent: true });
    this.isAdvanced.set(supportsAdvancedLabels(reply?.properties?.[API_VERSION_PROPERTY]));
    this.isChecked.set(true);
  }

  /** Call this after `loadCapabilities`. */
  async loadLayout(): Promise<void> {
    const stored = await getMarkdownLayout();
    if (stored) await this.adopt(stored);
    else if (this.isAdvanced()) await this.loadServerPrintConfig();
  }

  /** Tells the preview that the editor has changed the layout in place. */
  refresh(): void {
    this.config.update((config) => ({ ...config }));
  }

  save(): Promise<boolean> {
    return saveMarkdownLayout(this.config());
  }

  private async loadServerPrintConfig(): Promise<void> {
    const { ok, reply } = await this.portal.call(
      () => this.labels.getMarkdownPrintInitialConfig(),
      {
        overlay: false,
        silent: true,
      },
    );
    if (!ok) console.log('Unable to load markdown print initialization configuration.');
    // The user may have stored a layout while the server was answering.
    if (reply?.data && !(await getMarkdownLayout())) await this.adopt(reply.data);
  }

  private async adopt(record: object): Promise<void> {
    this.config.set(normalizePrintConfig(record));
    await this.save();
  }
}
