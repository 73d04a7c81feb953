import { Directive, ElementRef, inject } from '@angular/core';
import { whileShown } from '@app/providers/navigation/page-lifecycle';

/** Pauses an audio or video element when its page is covered, where nobody could reach its controls. */
@Directive({ selector: '[appNewsPlayer]' })
export class NewsPlayer {
  constructor() {
    const player = inject<ElementRef<HTMLMediaElement>>(ElementRef).nativeElement;
    whileShown(() => () => player.pause());
  }
}
