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

/**
 * A few consecutive messages. Far outside the visible area they are replaced by an empty element of the same height, so
 * that long conversations stay fast.
 */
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
  /** Keeps the rows even outside the visible area, so that the list can scroll to one of them. */
  readonly isKept = input(false);

  protected readonly room = inject(ChatRoom);
  protected readonly idOf = idOf;
  /**
   * The height that replaces the rows, or 0 while they are drawn. Reset when the messages change, since they have to be
   * measured again.
   */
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
