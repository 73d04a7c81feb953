/*
 * Lays out the entries as a responsive grid of buttons. An entry whose attachment has a URL shows
 * its picture; any other shows its status text in a 4:3 box, and both carry the organization's
 * name in the status color. The grid opens nothing itself: a click emits the whole entry, and the
 * parent decides where it leads.
 */
import { Component, input, output } from '@angular/core';
import type { MonitorAttachmentEntry } from '@app/domain/monitor/monitored-task';
import { attachmentStatusColor } from '@app/domain/monitor/org-trees';
import { FilePicture } from '../file-picture';

/** A card for each entry: its file, or the status of a task that has none. */
@Component({
  selector: 'app-attachment-grid',
  imports: [FilePicture],
  template: `
    @for (entry of entries(); track entry) {
      <button (click)="opened.emit(entry)">
        @if (entry.attachment?.url && entry.attachment; as file) {
          <app-file-picture [file]="file" />
        } @else {
          <span class="card">{{ entry.nodeStatusString }}</span>
        }
        <small class="chip" [style.--state]="colorOf(entry)">{{ entry.orgName }}</small>
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(13rem, 1fr));
      gap: 12px;
      margin: 12px 0;
    }
    button {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 4px;
      align-content: start;
      padding: 0;
    }
    .card {
      display: grid;
      place-items: center;
      aspect-ratio: 4 / 3;
      border-radius: 8px;
    }
  `,
})
export class AttachmentGrid {
  readonly entries = input.required<readonly MonitorAttachmentEntry[]>();
  readonly opened = output<MonitorAttachmentEntry>();

  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly colorOf = attachmentStatusColor;
}
