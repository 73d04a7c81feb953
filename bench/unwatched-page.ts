import { setTimeout as pause } from 'node:timers/promises';
import type { Browser, CDPSession } from 'playwright-core';
import { SLOWDOWN } from './bench';

const PHONE = { width: 360, height: 740, deviceScaleFactor: 1, mobile: true };

interface Reply {
  id: number;
  error?: { message: string };
  result?: { exceptionDetails?: object; result?: { value?: unknown } };
}

/**
 * A page whose requests Playwright does not track. On a slowed processor, tracking takes longer than the request: a
 * page with a dozen requests would be measured a quarter too slow.
 */
export class UnwatchedPage {
  private readonly waiting = new Map<number, (reply: Reply) => void>();
  private lastId = 0;

  private constructor(
    private readonly devTools: CDPSession,
    private readonly sessionId: string,
  ) {
    devTools.on('Target.receivedMessageFromTarget', ({ sessionId, message }) => {
      const reply = JSON.parse(message) as Reply;
      if (sessionId === this.sessionId) this.waiting.get(reply.id)?.(reply);
    });
  }

  static async open(browser: Browser, url: string): Promise<UnwatchedPage> {
    const devTools = await browser.newBrowserCDPSession();
    // Playwright does not track pages in a context that it has not created.
    const context = await devTools.send('Target.createBrowserContext');
    const { targetId } = await devTools.send('Target.createTarget', { url, ...context });
    const { sessionId } = await devTools.send('Target.attachToTarget', { targetId });
    const page = new UnwatchedPage(devTools, sessionId);
    await page.send('Emulation.setDeviceMetricsOverride', PHONE);
    return page;
  }

  slowDown(): Promise<Reply> {
    return this.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  }

  /** Resolves when the old document is surely gone. */
  async reload(): Promise<void> {
    await this.send('Page.reload');
    await pause(1000);
  }

  /** Runs a function in the page. It can use nothing but its argument. */
  async evaluate<Argument, Result>(
    run: (argument: Argument) => Result,
    argument: Argument,
  ): Promise<Awaited<Result>> {
    // tsx wraps named functions in this helper.
    const expression = `globalThis.__name = (value) => value; (${run})(${JSON.stringify(argument)})`;
    const options = { expression, awaitPromise: true, returnByValue: true };
    const { error, result } = await this.send('Runtime.evaluate', options);
    if (error || result?.exceptionDetails) throw new Error(JSON.stringify(error ?? result));
    return result?.result?.value as Awaited<Result>;
  }

  private send(method: string, params: object = {}): Promise<Reply> {
    const id = ++this.lastId;
    const reply = new Promise<Reply>((resolve) => this.waiting.set(id, resolve));
    const message = JSON.stringify({ id, method, params });
    void this.devTools.send('Target.sendMessageToTarget', { sessionId: this.sessionId, message });
    return reply;
  }
}
