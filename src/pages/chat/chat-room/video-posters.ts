import { DestroyRef, inject, Injectable, signal, type Signal } from '@angular/core';
import { extractVideoFirstFrame } from '@app/device/video-frames';

/** A device has few video decoders. */
const AT_ONCE = 2;

/** Undefined while it is being made, empty where the video gave none. */
type Poster = Signal<string | undefined>;

/** The first frames of the room's videos, made when they are first asked for. */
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

  /** An uploaded video keeps the poster of its local data. */
  carryOver(localData: string, address: string): void {
    this.posters.set(address, this.of(localData));
  }

  /** The key is the whole video, which would otherwise stay in memory. */
  forget(localData: string): void {
    this.posters.delete(localData);
  }

  /** The newest first: they are the ones in sight. */
  private async work(): Promise<void> {
    this.workers++;
    while (this.waiting.length) await this.waiting.pop()?.();
    this.workers--;
  }
}
