import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatRoom } from './chat-room';
import { MessageRow } from './message-row';
import { VisibilityObserver } from './visibility-observer';

/** A few rows. Far out of sight only their height is left, so a long conversation costs no more than a short one. */
@Component({
  selector: 'app-message-block',
  imports: [MessageRow, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[class.empty]': 'isEmpty()' },
  template: `
    @if (isEmpty()) {
      <div [style.height.px]="emptyHeight()"></div>
    } @else {
      @for (message of messages(); track idOf(message)) {
        @if (room.gaps().get(idOf(message)); as count) {
          <button class="link" (click)="room.loadGap(idOf(message))">
            {{ 'community.chat.folded' | translate: { count } }}
          </button>
        }
        <app-message-row [message]="message" />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    :host(:not(.empty)) {
      contain: content;
    }
    .link {
      margin: auto;
    }
  `,
})
export class MessageBlock {
  readonly messages = input.required<readonly ChatMessage[]>();
  /** The rows are drawn wherever the block is, so that one of them can be scrolled to. */
  readonly isKept = input(false);

  protected readonly room = inject(ChatRoom);
  protected readonly idOf = idOf;
  /** Zero while the rows are drawn. Changed rows are drawn and measured anew. */
  protected readonly emptyHeight = linkedSignal({ source: this.messages, computation: () => 0 });
  protected readonly isEmpty = computed(() => this.emptyHeight() > 0 && !this.isKept());

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const visibility = inject(VisibilityObserver);
    afterRenderEffect((onCleanup) => {
      this.messages();
      const stop = visibility.watch(host, ({ isIntersecting, boundingClientRect: { height } }) =>
        this.emptyHeight.set(isIntersecting ? 0 : height),
      );
      onCleanup(stop);
    });
  }
}
