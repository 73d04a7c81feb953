/*
 * Draws the photo or video of one chat message in a box of fixed size. The address comes from the
 * local copy kept in PendingMessages while there is one, otherwise from the message itself, and
 * the rest of the view follows from it. A picture that fails to load is replaced by a button with
 * its file name, until the address changes and the picture is tried again.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import { ChatContentType, type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { PendingMessages } from './pending-messages';
import { VideoPosters } from './video-posters';

/** A message's photo or video. Its size is fixed, so that nothing moves when it has loaded. */
@Component({
  selector: 'app-message-media',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[class.pending]': 'isPending()' },
  template: `
    @if (isVideo()) {
      <video
        playsinline
        [attr.aria-label]="'community.chat.video' | translate"
        [attr.poster]="poster() || null"
        [preload]="poster() === '' ? 'metadata' : 'none'"
        [controls]="!isPending()"
        [src]="source()"
      ></video>
    } @else if (isBroken()) {
      <button class="file" (click)="viewer.show(source())">{{ fileName() }}</button>
    } @else {
      <button [disabled]="isPending()" (click)="enlarge()">
        <img
          decoding="async"
          draggable="false"
          [alt]="'community.chat.photo' | translate"
          [src]="source()"
          (error)="isBroken.set(true)"
        />
      </button>
    }
    @if (isPending()) {
      <progress [attr.aria-label]="'community.chat.sending' | translate"></progress>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      width: 220px;
      max-width: 100%;
      height: 165px;
      margin: 2px 0 4px;
      overflow: hidden;
      border-radius: 6px;
      background: rgb(0 0 0 / 12%);
    }
    button,
    img,
    video {
      display: block;
      width: 100%;
      height: 100%;
      padding: 0;
    }
    img {
      object-fit: cover;
    }
    video {
      background: #000;
    }
    :host(.pending) video {
      opacity: 0.45;
    }
    .file {
      padding: 12px;
      text-align: center;
      text-decoration: underline;
    }
    progress {
      position: absolute;
      inset: 0;
      width: 60%;
      margin: auto;
    }
  `,
})
export class MessageMedia {
  readonly message = input.required<ChatMessage>();

  private readonly pending = inject(PendingMessages);
  private readonly posters = inject(VideoPosters);
  protected readonly viewer = inject(AttachmentViewer);

  /**
   * Also false for a failed message, so its photo can be enlarged and its video played while it
   * waits for a retry.
   */
  protected readonly isPending = computed(() => this.message().status === 'pending');
  /**
   * Number lets a numeric string match too. A missing type becomes NaN, which equals nothing, so
   * the message is drawn as a picture.
   */
  protected readonly isVideo = computed(
    () => Number(this.message().contentType) === ChatContentType.Video,
  );
  /**
   * After the portal's copy has arrived, the local file stays in use until the uploaded one is
   * preloaded. Then the entry is removed and this switches to the content, which also resets
   * isBroken. A row still being sent has no entry, as its content is already the local file.
   */
  protected readonly source = computed(
    () => this.pending.localData().get(idOf(this.message())) ?? this.message().content,
  );
  /**
   * Looked up by the content and not by the source, so the key stays the same when the local copy
   * is dropped.
   */
  protected readonly poster = computed(() => this.posters.of(this.message().content)());
  /**
   * Set if the picture can't be loaded. Attachments shared from a task are always sent as pictures, even if they are
   * other files.
   */
  protected readonly isBroken = linkedSignal({ source: this.source, computation: () => false });
  protected readonly fileName = computed(() => fileNameOf(this.source()));

  protected enlarge(): void {
    // The viewer recognizes a photo by its file name, which the address may lack.
    void this.viewer.showAttachment({ url: this.source(), attachmentFile: 'photo.jpg' });
  }
}
