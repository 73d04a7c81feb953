/** Most replies come sooner, and a spinner would only flash. */
const REVEAL_AFTER_MS = 200;
/** A request that follows another one this closely continues its wait, so that the spinner does not blink. */
const SAME_WAIT_MS = 50;
const BLOCKED_EVENTS = ['click', 'keydown', 'keyup'];

type Timer = ReturnType<typeof setTimeout>;

/**
 * Blocks the screen while requests run, and shows a spinner if they take long.
 * A plain element: Ionic's overlay is created asynchronously, which leaves time for a second tap.
 */
export class LoadingOverlay {
  private readonly requests = new Map<number, { message: string; timeout?: Timer }>();
  private lastRequest = 0;
  private element?: HTMLElement;
  private revealTimer?: Timer;
  private revealAt = 0;
  private closedAt = -Infinity;
  private waiting: (() => void)[] = [];

  constructor(private readonly onTimeout: () => void) {}

  get isOpen(): boolean {
    return !!this.element;
  }

  /** Runs it at once where no request blocks the screen, else when the last one has ended. */
  whenClosed(run: () => void): void {
    if (this.isOpen) this.waiting.push(run);
    else run();
  }

  add(message: string, timeoutMs: number): number {
    const request = ++this.lastRequest;
    const giveUp = (): void => {
      this.onTimeout();
      this.remove(request);
    };
    const timeout = timeoutMs === Infinity ? undefined : setTimeout(giveUp, timeoutMs);
    this.requests.set(request, { message, timeout });
    if (!this.element) this.open();
    this.render();
    return request;
  }

  remove(request: number): void {
    clearTimeout(this.requests.get(request)?.timeout);
    if (!this.requests.delete(request)) return;
    if (this.requests.size) this.render();
    else this.close();
  }

  clear(): void {
    for (const request of this.requests.keys()) this.remove(request);
  }

  private open(): void {
    const now = performance.now();
    if (now - this.closedAt > SAME_WAIT_MS) this.revealAt = now + REVEAL_AFTER_MS;
    this.element = Object.assign(document.createElement('div'), { className: 'busy' });
    this.element.setAttribute('role', 'status');
    (document.querySelector('ion-app') ?? document.body).append(this.element);
    for (const type of BLOCKED_EVENTS) document.addEventListener(type, block, true);
    if (now >= this.revealAt) this.reveal();
    else this.revealTimer = setTimeout(() => this.reveal(), this.revealAt - now);
  }

  private reveal(): void {
    this.element?.append(document.createElement('p'));
    this.render();
  }

  private render(): void {
    const box = this.element?.firstElementChild;
    if (box) box.textContent = [...this.requests.values()].at(-1)?.message ?? '';
  }

  private close(): void {
    clearTimeout(this.revealTimer);
    for (const type of BLOCKED_EVENTS) document.removeEventListener(type, block, true);
    this.element?.remove();
    this.element = undefined;
    this.closedAt = performance.now();
    // What the closing request has brought is taken first: it can be a filter, with which the page then loads again.
    for (const run of this.waiting.splice(0)) setTimeout(() => this.whenClosed(run));
  }
}

/**
 * The focused control would still take Enter and send everything twice. Alerts stay usable, and the keyboard
 * scanner, which listens on the document too, still hears its Enter.
 */
function block(event: Event): void {
  if (event instanceof KeyboardEvent && event.key !== 'Enter') return;
  if (event.target instanceof Element && event.target.closest('ion-alert')) return;
  event.preventDefault();
  event.stopPropagation();
}
