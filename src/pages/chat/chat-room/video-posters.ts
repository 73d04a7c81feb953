import { DestroyRef, inject, Injectable, signal, type Signal } from '@angular/core';
import { extractVideoFirstFrame } from '@app/device/video-frames';

/** A device has few video decoders. */
const AT_ONCE = 2;

/** Undefined while it is being made, empty where the video gave none. */
type Poster = Signal<string | undefined>;

/** Creates the posters of the room's videos from their first frame, when they are first needed. */
@Injectable()
export class VideoPosters {
  private readonly posters = new Map<string, Poster>();
  private readonly waiting: (() => Promise<void>)[] = [];
  private workers = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.waiting.length = 0));
  }

  of(source: string): Poster {
    const known = this.posters.get(source);
    if (known) return known;
    const poster = signal<string | undefined>(undefined);
    this.posters.set(source, poster);
    this.waiting.push(async () => poster.set(await extractVideoFirstFrame(source).catch(() => '')));
    if (this.workers < AT_ONCE) void this.work();
    return poster;
  }

  /** Uses the poster of a local video for its uploaded version too. */
  carryOver(localData: string, address: string): void {
    this.posters.set(address, this.of(localData));
  }

  /** Removes the poster of a local video. Its key contains the whole video, which would otherwise stay in memory. */
  forget(localData: string): void {
    this.posters.delete(localData);
  }

  /** Creates the queued posters, newest first, since those are visible. */
  private async work(): Promise<void> {
    this.workers++;
    while (this.waiting.length) await this.waiting.pop()?.();
    this.workers--;
  }
}
