/*
 * Opens the attachment sheet in three ways and prints the list once the sheet has closed. The
 * component owns the list and hands over the same array each time, so what one opening adds or
 * removes is there in the next.
 */
import { Component, inject, signal } from '@angular/core';
import type { Attachment, AttachmentTag } from '@app/domain/attachments/attachment';
import { Sheets } from '@app/providers/ui/sheets';
import { TaskAttachmentSheet } from '@app/components/controls/attachment-manager/task-attachment.sheet';

const TAGS: AttachmentTag[] = [
  { value: 'before', label: 'Before' },
  { value: 'after', label: 'After' },
  { value: 'damage', label: 'Damage' },
];

/** Shows the attachment list after each change, as the opener would send it. */
@Component({
  selector: 'app-task-attachment-demo',
  template: `
    <button class="btn" (click)="open({ attachmentTagList: tags })">Photos with tags</button>
    <button class="btn" (click)="open({ anyFile: true })">Files of any kind</button>
    <button class="btn" (click)="open({ readonly: true })">To look at only</button>
    <pre>{{ shown() }}</pre>
  `,
  styles: 'pre { overflow-x: auto; }',
})
export class TaskAttachmentDemo {
  private readonly sheets = inject(Sheets);
  /**
   * The array is never replaced here, only passed on. Changes show up only if they are made in
   * this very array.
   */
  private readonly list: Attachment[] = [
    {
      id: 1,
      url: new URL('assets/img/login_icon.png', document.baseURI).href,
      attachmentFile: '1.png',
    },
  ];

  protected readonly tags = TAGS;
  protected readonly shown = signal('');

  protected async open(inputs: object): Promise<void> {
    // The result of the sheet is ignored. `inputs` holds just what sets a button apart, such as
    // the tags.
    await this.sheets.open(TaskAttachmentSheet, { attachmentlist: this.list, ...inputs });
    // Runs for each value while the JSON is written and cuts strings over 60 characters, for
    // instance long data addresses. The list itself stays whole.
    const shorten = (_: string, value: unknown) =>
      typeof value === 'string' && value.length > 60 ? `${value.slice(0, 60)}…` : value;
    this.shown.set(JSON.stringify(this.list, shorten, 1));
  }
}
