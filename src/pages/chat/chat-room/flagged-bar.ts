/*
 * Lets a moderator step through the room's flagged ids and shows the position among them. The ids
 * come from the room, while the bar remembers just the id it reached last; flagCursor derives the
 * position and both neighbours from the two. A step first has the room load the message, then
 * moves the cursor and tells the parent through an output.
 */
import { Component, computed, inject, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { flagCursor } from '@app/domain/chat/moderation';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatRoom } from './chat-room';

/** The buttons with which a moderator moves through the flagged messages. */
@Component({
  selector: 'app-flagged-bar',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'alarm' },
  template: `
    <b class="figure">{{ count() }}</b>
    <span>{{ 'additionalTranslation.FlaggedMessages' | translate: { count: count() } }}</span>
    @if (cursor().position) {
      <small>{{ cursor().position }}/{{ count() }}</small>
    }
    <button
      class="icon"
      [attr.aria-label]="'community.chat.olderFlagged' | translate"
      [attr.aria-disabled]="!cursor().older"
      (click)="goTo(cursor().older)"
    >
      <ion-icon name="chevron-up" />
    </button>
    <button
      class="icon"
      [attr.aria-label]="'community.chat.newerFlagged' | translate"
      [attr.aria-disabled]="!cursor().newer"
      (click)="goTo(cursor().newer)"
    >
      <ion-icon name="chevron-down" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      gap: 0 8px;
      align-items: center;
      padding: 0 calc(var(--gutter) - 12px) 0 var(--gutter);
      color: var(--ion-text-color);
    }
    span {
      flex: 1;
    }
    .icon + .icon {
      margin-inline-start: -8px;
    }
    [aria-disabled='true'] {
      opacity: 0.45;
    }
  `,
})
export class FlaggedBar {
  /** Emits the id of a flagged message once the room has loaded it. */
  readonly reached = output<number>();

  private readonly room = inject(ChatRoom);
  /**
   * Undefined until the first successful step. It holds an id instead of an index, so the cursor
   * is worked out anew when flags are added or removed.
   */
  private readonly currentId = signal<number | undefined>(undefined);
  protected readonly count = computed(() => this.room.flaggedIds().length);
  protected readonly cursor = computed(() => flagCursor(this.room.flaggedIds(), this.currentId()));

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }

  /** Goes to a flagged message. At the first and last one it scrolls to the current message again. */
  protected async goTo(id = this.currentId()): Promise<void> {
    // A missing neighbour arrives as undefined, so the default parameter puts in the current id.
    // Before the first step that can be undefined as well, and nothing happens. If loading fails,
    // the cursor stays where it was.
    if (!id || !(await this.room.loadFlagged(id))) return;
    this.currentId.set(id);
    // Emits for an unchanged id too, which a signal would not report as a change.
    this.reached.emit(id);
  }
}
