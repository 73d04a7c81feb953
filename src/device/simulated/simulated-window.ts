/** An iPhone reports the exit only after its closing animation. */
const CLOSING_MS = 400;

interface OpenPage {
  panel: HTMLElement;
  frame: HTMLIFrameElement;
  events: EventTarget;
  /** A frame shares the app's session storage, while a phone's browser has its own. */
  ownKeys: Set<string>;
}

/** The plug-in has only one window: all of its handles read, close and listen to the page that was opened last. */
let opened: OpenPage | undefined;

/** The in-app browser of the simulated phone: a frame over the app, with the plug-in's own interface. */
export function openSimulatedWindow(url: string, hidden: boolean) {
  remove();
  const panel = document.createElement('div');
  panel.hidden = hidden;
  panel.setAttribute('role', 'dialog');
  panel.setAttribute('aria-label', 'In-app browser');
  panel.style.cssText = 'position: fixed; inset: 0; z-index: 100000; background: white';

  const frame = document.createElement('iframe');
  frame.src = url;
  frame.style.cssText = 'width: 100%; height: 100%; border: 0';

  const closeButton = document.createElement('button');
  closeButton.textContent = 'Close';
  closeButton.style.cssText = 'position: absolute; top: 8px; right: 8px; padding: 12px';

  const events = new EventTarget();
  opened = { panel, frame, events, ownKeys: new Set(Object.keys(sessionStorage)) };
  frame.addEventListener('load', () => events.dispatchEvent(new Event('loadstop')));
  closeButton.addEventListener('click', close);
  panel.append(frame, closeButton);
  document.body.append(panel);

  return {
    addEventListener: (name: string, listener: () => void) =>
      events.addEventListener(name, listener),
    executeScript: ({ code }: { code: string }, done: (results: unknown[]) => void) =>
      done([evaluate(code)]),
    close,
  };
}

function close(): void {
  if (!opened?.panel.isConnected) return;
  remove();
  setTimeout(() => {
    remove();
    opened?.events.dispatchEvent(new Event('exit'));
  }, CLOSING_MS);
}

/** Removes the page, and the keys that it has added to the session storage. */
function remove(): void {
  if (!opened?.panel.isConnected) return;
  opened.panel.remove();
  for (const key of Object.keys(sessionStorage)) {
    if (!opened.ownKeys.has(key)) sessionStorage.removeItem(key);
  }
}

function evaluate(code: string): unknown {
  try {
    const page = opened?.frame.contentWindow as (Window & { eval(code: string): unknown }) | null;
    return page?.eval(code);
  } catch {
    return null; // the page of another site
  }
}
