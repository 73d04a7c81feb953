/*
 * Shows a single mail and reports taps, stars and moves to its parent as outputs; it changes no
 * mail itself. What the row displays is derived by signals from the mail and box inputs. Pointer
 * events pass through a small state machine: a press records its starting point, movement beyond a
 * threshold opens or closes the row's actions, and the click that follows is swallowed so that a
 * swipe does not also open the mail.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import {
  alertCircleOutline,
  cartOutline,
  documentTextOutline,
  megaphoneOutline,
  star,
  starOutline,
} from 'ionicons/icons';
import { formatElapsedShort } from '@app/common/dates/age';
import { plainText } from '@app/common/plain-text';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { fileBadge } from '@app/domain/attachments/message-files';
import type { MailBox, MailMessage } from '@app/domain/messages/mail';
import { recipientNames, senderName } from '@app/domain/messages/mail-detail';
import { isUnread } from '@app/domain/messages/mail-list';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import type { Destination } from './mail-boxes';

const SWIPE_PX = 32;

const KIND_ICONS: Partial<Record<string, string>> = {
  blue: cartOutline,
  green: megaphoneOutline,
  red: alertCircleOutline,
};
const OTHER_KIND = documentTextOutline;
const STARS = { on: star, off: starOutline };

/** One mail of a box. A swipe to the left shows what can be done with it. */
@Component({
  selector: 'app-mail-row',
  imports: [Glyph, IonIcon, NameAbbreviationsPipe, TranslatePipe],
  host: { '[id]': "'msg-' + mail().easMessageId", '[class.unread]': 'isUnread()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './mail-row.html',
  styleUrl: './mail-row.css',
})
export class MailRow {
  readonly mail = input.required<MailMessage>();
  readonly box = input.required<MailBox>();
  /** Undefined unless the user is selecting mails. */
  readonly selected = input<boolean>();
  readonly tapped = output();
  readonly starred = output();
  readonly moved = output<Destination>();

  protected readonly viewer = inject(AttachmentViewer);

  protected readonly stars = STARS;
  protected readonly badge = fileBadge;
  protected readonly isUnread = computed(() => isUnread(this.mail()));
  /**
   * In the sent box the sender is the user, so the recipients are named instead. The single sender
   * is wrapped in an array to give both cases the same shape.
   */
  protected readonly names = computed(() =>
    this.box() === 'sent' ? recipientNames(this.mail()) : [senderName(this.mail())],
  );
  protected readonly preview = computed(() => plainText(this.mail().body));
  protected readonly age = computed(() => formatElapsedShort(this.mail().sendTime));
  /**
   * A colour without an entry in KIND_ICONS gets the document icon.
   */
  protected readonly kindIcon = computed(() => KIND_ICONS[this.mail().color ?? ''] ?? OTHER_KIND);
  private readonly canSwipe = computed(
    () => this.box() !== 'deleted' && this.selected() === undefined,
  );
  /**
   * Falls back to closed when the source changes, which happens if the row receives a mail with
   * another id or swiping stops being allowed, as when selecting begins. A new object for the same
   * mail keeps the id, so open actions stay open when only its star changes.
   */
  protected readonly showsActions = linkedSignal({
    source: computed(() => this.canSwipe() && this.mail().easMessageId),
    computation: () => false,
  });
  private swipe?: { fromX: number; hasMoved: boolean };

  protected beginSwipe({ clientX }: PointerEvent): void {
    this.swipe = { fromX: clientX, hasMoved: false };
  }

  protected followSwipe({ clientX, buttons }: PointerEvent): void {
    // Movement without a pressed button is mere hovering. From a start at 200, a pointer at 169 is
    // ignored and one at 168 counts.
    if (!buttons || !this.swipe || Math.abs(clientX - this.swipe.fromX) < SWIPE_PX) return;
    this.swipe.hasMoved = true;
    // Moving back to the right of the start closes the actions again within the same swipe.
    this.showsActions.set(this.canSwipe() && clientX < this.swipe.fromX);
  }

  /** A swipe with a mouse ends in a click. */
  protected tap(): void {
    // Read before the swipe is cleared, so that the flag suppresses one click and the next tap
    // works normally.
    const wasSwipe = this.swipe?.hasMoved;
    this.swipe = undefined;
    if (wasSwipe) return;
    // With the actions open, a tap only closes them and does not open the mail.
    if (this.showsActions()) this.showsActions.set(false);
    else this.tapped.emit();
  }

  protected move(destination: Destination): void {
    // Closed first, because the row stays in the list if the move is refused.
    this.showsActions.set(false);
    this.moved.emit(destination);
  }
}
