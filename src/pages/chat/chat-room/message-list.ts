import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowDown } from 'ionicons/icons';
import { ListState } from '@app/components/controls/list-state/list-state';
import { LongPress } from '@app/components/controls/long-press';
import { ChatContentType, type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import { messageBlocks, type MessageGroup } from '@app/domain/chat/message-blocks';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { ChatRoom } from './chat-room';
import { MessageActions } from './message-actions';
import { MessageBlock } from './message-block';
import { MessageRow } from './message-row';
import { VisibilityObserver } from './visibility-observer';
import { PendingMessages } from './pending-messages';
import { keepScrollPosition } from './scroll-position';

const FIRST_ROWS = 10;
/** The number of rows to add at a time, which a slow device can draw within one frame. */
const STEP = 2;
/** Older messages are loaded when only this many loaded ones remain to be drawn. */
const RESERVE = 10;
/** Within this distance from the end, the list scrolls to new messages. */
const END_PX = 60;

const isDrawable = ({ contentType, deleted }: ChatMessage) =>
  deleted || Number(contentType ?? 0) <= ChatContentType.Video;

/**
 * The conversation. It scrolls from its end (`column-reverse`), so that older rows and the keyboard don't move the
 * visible messages. Rows are drawn, and older pages loaded, when the user scrolls up.
 */
@Component({
  selector: 'app-message-list',
  imports: [IonIcon, ListState, LongPress, MessageBlock, MessageRow, TranslatePipe],
  providers: [VisibilityObserver],
  templateUrl: './message-list.html',
  styleUrl: './message-list.css',
})
export class MessageList {
  private readonly actions = inject(MessageActions);
  private readonly injector = inject(Injector);
  protected readonly pending = inject(PendingMessages).shown;
  protected readonly room = inject(ChatRoom);
  private readonly scroller = viewChild.required<ElementRef<HTMLElement>>('scroller');
  private readonly top = viewChild.required<ElementRef<HTMLElement>>('top');

  private readonly messages = computed(() => this.room.msgList().filter(isDrawable));
  /** The id of the oldest drawn message. Reset when that message is no longer in the list. */
  private readonly drawnFrom = linkedSignal<readonly ChatMessage[], number>({
    source: this.messages,
    computation: (messages, previous) =>
      previous && previous.value >= idOf(messages[0])
        ? previous.value
        : idOf(messages.at(-FIRST_ROWS) ?? messages[0]),
  });
  private readonly from = computed(() => Math.max(0, this.indexOf(this.drawnFrom())));
  /** Blocks are counted from the first message that was ever drawn. */
  private originId = NaN;
  protected readonly blocks = linkedSignal<unknown, MessageGroup[]>({
    source: () => [this.messages(), this.from()],
    computation: (_source, previous) => {
      this.originId ||= this.drawnFrom();
      const place = { from: this.from(), origin: this.indexOf(this.originId) };
      return messageBlocks(this.messages(), place, previous?.value);
    },
  });
  private readonly revealedId = signal(0);
  protected readonly revealedKey = computed(() => {
    const id = this.revealedId();
    return id ? this.blocks().find(({ messages }) => idOf(messages.at(-1)) >= id)?.key : undefined;
  });

  protected readonly isAtEnd = signal(true);
  /** The newest message that the user has seen. */
  private readonly seenId = linkedSignal<unknown, number>({
    source: () => this.isAtEnd() && this.messages(),
    computation: () => untracked(() => idOf(this.messages().at(-1))),
  });
  protected readonly unseen = computed(() => {
    const next = this.indexOf(this.seenId() + 1);
    return next < 0 ? 0 : this.messages().length - next;
  });

  constructor() {
    addIcons({ arrowDown });
    this.growNearTop();
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // A covered page stays alive, and its videos would play on.
    whileShown(() => () => host.querySelectorAll('video').forEach((video) => video.pause()));
    // Runs before the changed rows are drawn.
    effect(() => {
      this.messages();
      this.pending();
      if (untracked(this.isAtEnd)) return;
      afterNextRender(keepScrollPosition(this.scroller().nativeElement), {
        injector: this.injector,
      });
    });
    afterNextRender(() => {
      const area = this.scroller().nativeElement;
      const follow = () => this.isAtEnd.set(area.scrollTop > -END_PX);
      area.addEventListener('scroll', follow, { passive: true });
    });
  }

  scrollToEnd(): void {
    this.scroller().nativeElement.scrollTop = 0;
    this.isAtEnd.set(true);
  }

  /** Scrolls to a loaded message and focuses it. */
  reveal(id: number): void {
    this.revealedId.set(id);
    const above = this.messages()[Math.max(0, this.indexOf(id) - FIRST_ROWS)];
    this.drawnFrom.update((from) => Math.min(from, idOf(above)));
    const show = () => {
      const row = this.scroller().nativeElement.querySelector<HTMLElement>(`[data-id="${id}"]`);
      row?.setAttribute('tabindex', '-1');
      row?.focus({ preventScroll: true });
      row?.scrollIntoView({ block: 'center' });
    };
    afterNextRender({ read: show }, { injector: this.injector });
  }

  protected offerActions(held: Element): void {
    const id = Number(held.closest('app-message-row')?.getAttribute('data-id'));
    const message = this.messages().find((one) => idOf(one) === id);
    if (message && !message.deleted) void this.actions.offer(message);
  }

  /** The index of the first message with this id or a higher one. */
  private indexOf(id: number): number {
    return this.messages().findIndex((message) => idOf(message) >= id);
  }

  private growNearTop(): void {
    const observer = new IntersectionObserver((changes) => {
      if (changes.some(({ isIntersecting }) => isIntersecting)) this.grow();
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    // The observer only reports changes. If the top is still visible after new rows were drawn, it has to be started
    // again.
    afterRenderEffect(() => {
      this.blocks();
      this.room.hasOlder();
      observer.disconnect();
      observer.observe(this.top().nativeElement);
    });
  }

  private grow(): void {
    const from = this.from();
    if (from > 0) this.drawnFrom.set(idOf(this.messages()[Math.max(0, from - STEP)]));
    // After a failure only the user asks again.
    if (from <= RESERVE && this.room.olderLoad.state() !== 'failed') void this.room.loadOlder();
  }
}
