/*
 * Keeps two versions of one barcode data format: the one being edited and a snapshot of the one
 * the server has. Comparing them tells whether there is something to save, and copying the
 * snapshot back discards the edits. `load` fetches the format of a barcode type and moves the
 * state from loading to loaded or missing, while `save` checks the fields, sends the format and
 * then adopts the reply.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import {
  appliedFormat,
  type BarcodeType,
  defaultFormat,
  hasFields,
  hasValidStructure,
  isSameFormat,
  type MarkdownBarcodeFormat,
  sentFormat,
} from '@app/domain/labels/markdown/barcode-format';
import type { BarcodeFormatReply } from '@app/domain/labels/operations';
import { LabelsService } from '@app/providers/labels/labels.service';
import { Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The company's barcode data format: loaded, edited, and saved or restored. */
@Injectable()
export class FormatStore {
  private readonly labels = inject(LabelsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly loads = new Load();
  /** The format that the server has. */
  private readonly snapshot = signal<MarkdownBarcodeFormat | undefined>(undefined);

  readonly format = signal(defaultFormat());
  readonly state = signal<'loading' | 'loaded' | 'missing'>('missing');
  /** The format to print labels with; undefined until it is loaded. */
  readonly loaded = computed(() => (this.state() === 'loaded' ? this.format() : undefined));
  /**
   * There is no snapshot while a load is under way or after one that failed, and then no edit
   * counts as something to save.
   */
  readonly canSave = computed(() => {
    const snapshot = this.snapshot();
    return !!snapshot && !isSameFormat(snapshot, this.format());
  });

  async load(barcodeType: BarcodeType): Promise<void> {
    // Must run before the snapshot is cleared below. The reply is applied on top of the current
    // format, so unsaved edits would otherwise be carried into the load.
    this.restore();
    this.format.update((format) => ({ ...format, barcodeType }));
    this.snapshot.set(undefined);
    this.state.set('loading');
    const call = this.portal.call(() => this.labels.getMarkdownBarcodeFormat({ barcodeType }), {
      overlay: false,
      load: this.loads,
    });
    // Taken before the wait, so that it stands for this load. If a newer load has begun by the
    // time this one ends, the state is left to the newer one.
    const isNewest = this.loads.current();
    const { reply } = await call;
    if (reply) this.apply(reply);
    if (isNewest()) this.state.set(reply ? 'loaded' : 'missing');
  }

  async save(): Promise<boolean> {
    const format = this.format();
    if (!hasValidStructure(format.fields)) {
      this.uiTool.warn('ImsTask.Markdown.PrintValidation.formatInvalid');
      return false;
    }
    const { reply } = await this.portal.call(() =>
      this.labels.saveMarkdownBarcodeFormat(sentFormat(format)),
    );
    if (!reply) return false;
    if (reply.msg !== 'success') {
      this.uiTool.warn(reply.msg || reply.message || 'ImsTask.Markdown.PrintConfig.saveFailed');
      return false;
    }
    // Set before the reply is applied: if the reply carries no fields, `apply` leaves the snapshot
    // alone, and the format just sent has to count as the server's.
    this.snapshot.set(format);
    this.apply(reply);
    return true;
  }

  /** Discards what was not saved. */
  restore(): void {
    this.format.update((format) => this.snapshot() ?? format);
  }

  private apply({ data }: BarcodeFormatReply): void {
    this.format.update((format) => appliedFormat(format, data));
    // Snapshot and format are now the same object, so `canSave` is false until the next edit.
    if (hasFields(data)) this.snapshot.set(this.format());
  }
}
