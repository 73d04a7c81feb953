import { Component, computed, input, linkedSignal } from '@angular/core';
import { type Attachment, attachmentName } from '@app/domain/attachments/attachment';
import { extensionOf, fileKind, fileNameOf } from '@app/domain/attachments/file-kinds';

/** A photo, or the kind and name of any other file. It fills its parent element. */
@Component({
  selector: 'app-file-picture',
  template: `
    @if (isPicture()) {
      <img alt="" loading="lazy" [src]="file().url" (error)="isPicture.set(false)" />
    } @else {
      <b class="figure">{{ extension() }}</b>
      <small>{{ name() }}</small>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template: 100% / 100%;
      overflow: hidden;
      aspect-ratio: 4 / 3;
      border-radius: 8px;
      background: var(--surface);
      text-align: center;
      overflow-wrap: anywhere;
    }
    :host:has(small) {
      grid-template-rows: none;
      align-content: center;
      padding: 8px;
    }
    img {
      width: 100%;
      height: 100%;
      object-fit: var(--fit, cover);
    }
  `,
})
export class FilePicture {
  readonly file = input.required<Attachment>();

  protected readonly name = computed(() => fileNameOf(attachmentName(this.file())));
  protected readonly extension = computed(() => extensionOf(this.name()).toUpperCase());
  /** A file without an extension is taken for a photo: their addresses can lack one. */
  protected readonly isPicture = linkedSignal({
    source: this.file,
    computation: () => (fileKind(this.name()) ?? 'picture') === 'picture',
  });
}
