const BUSY = 'Our system is busy right now, please try again later.';

/**
 * One warning for the whole app: the newest request owns it. A reply that comes after its warning, or after a newer
 * request has armed it, is to be dropped.
 */
export class SlowServerWarning {
  private timer?: ReturnType<typeof setTimeout>;
  private awaited: number[] = [];
  private lastId = 0;

  constructor(private readonly warn: (text: string) => void) {}

  arm(seconds: number): number {
    // Two requests in one millisecond are still two requests.
    const id = (this.lastId = Math.max(Date.now(), this.lastId + 1));
    this.clear();
    this.awaited.push(id);
    if (seconds > 0) {
      this.timer = setTimeout(() => {
        this.timer = undefined;
        this.forget(id);
        this.warn(BUSY);
      }, seconds * 1000);
    }
    return id;
  }

  clear(id?: number): boolean {
    const isPending = this.timer !== undefined;
    clearTimeout(this.timer);
    this.timer = undefined;
    if (id !== undefined) return this.forget(id);
    if (isPending) this.awaited.pop();
    return false;
  }

  private forget(id: number): boolean {
    const isAwaited = this.awaited.includes(id);
    this.awaited = this.awaited.filter((other) => other !== id);
    return isAwaited;
  }
}
