/** Closes the window that is open: the plug-in has only one, which each of its handles closes. */
let closeOpenWindow = (): void => undefined;

/** The in-app browser of the simulated phone: a frame over the app, with the plug-in's own interface. */
export function openSimulatedWindow(url: string, hidden: boolean) {
  closeOpenWindow();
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

  // A frame shares the app's session storage, while a phone's browser has its own: closing removes the keys that its
  // pages added.
  const ownKeys = new Set(Object.keys(sessionStorage));
  const events = new EventTarget();
  const close = (): void => {
    if (!panel.isConnected) return;
    panel.remove();
    for (const key of Object.keys(sessionStorage)) {
      if (!ownKeys.has(key)) sessionStorage.removeItem(key);
    }
    events.dispatchEvent(new Event('exit'));
  };

  closeOpenWindow = close;

  frame.addEventListener('load', () => events.dispatchEvent(new Event('loadstop')));
  closeButton.addEventListener('click', close);
  panel.append(frame, closeButton);
  document.body.append(panel);

  return {
    addEventListener: (name: string, listener: () => void) =>
      events.addEventListener(name, listener),
    executeScript: ({ code }: { code: string }, done: (results: unknown[]) => void) =>
      done([evaluate(frame, code)]),
    show: () => (panel.hidden = false),
    close: () => closeOpenWindow(),
  };
}

function evaluate(frame: HTMLIFrameElement, code: string): unknown {
  try {
    const page = frame.contentWindow as (Window & { eval(code: string): unknown }) | null;
    return page?.eval(code);
  } catch {
    return null; // the page of another site
  }
}
