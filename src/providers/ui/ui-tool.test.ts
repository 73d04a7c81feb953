/*
 * Exercises UiTool with one fake in place of the alert, modal and toast controllers, so the code
 * between UiTool and those controllers really runs. Each test gets a fresh fake and reads from it
 * which messages were shown, while the loading overlay is checked in the document itself. Tests of
 * the loading overlay use a fake clock; those of alerts wait in real time, because their code is
 * loaded asynchronously.
 */
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { Modals } from './modals';
import { ToastController } from '@ionic/angular/toast-controller';
import { appState } from '@app/common/app-state';
import { UiTool } from './ui-tool';

/** Stands in for the framework's overlays and remembers what was shown. */
class Overlays {
  readonly made: { message?: string; duration?: number; shown: boolean }[] = [];
  close!: () => void;
  /**
   * The executor runs at once, so close is set as soon as the object exists. All overlays of one
   * test share this promise: after close, later ones count as dismissed too.
   */
  private readonly closed = new Promise<void>((resolve) => (this.close = resolve));

  async create(options: { message?: string; duration?: number }): Promise<object> {
    const overlay = { ...options, shown: false };
    this.made.push(overlay);
    return Object.assign(document.createElement('div'), {
      present: async () => void (overlay.shown = true),
      dismiss: async () => !(overlay.shown = false),
      onWillDismiss: () => this.closed,
      // Resolves at once, so Toasts.show soon stops the interval by which a toast follows its
      // bars.
      onDidDismiss: async () => ({}),
    });
  }
}

describe('UiTool', () => {
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
  let overlays: Overlays;
  let uiTool: UiTool;
  beforeEach(() => {
    overlays = new Overlays();
    TestBed.configureTestingModule({
      providers: [AlertController, Modals, ToastController].map((controller) => ({
        provide: controller,
        useValue: overlays,
      })),
    });
    uiTool = TestBed.inject(UiTool);
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    // The hook waits for the module that UiTool loads lazily, so that loading does not eat into
    // the 20 ms of settled.
    return import('./overlays');
  });
  afterEach(() => {
    // The flags are static and the configuration map is shared, so their values would leak into
    // the next test.
    UiTool.connected = true;
    UiTool.inBackgroundMode = false;
    appState.SingletonConfigMap.clear();
    uiTool.hideLoading();
    vi.useRealTimers();
    vi.restoreAllMocks();
  });
  const shown = () =>
    overlays.made.filter((overlay) => overlay.shown).map(({ message }) => message);

  // Undefined means no overlay; an empty text means that it already blocks but has not shown its
  // spinner.
  const busyText = () => document.querySelector('.busy')?.textContent;

  it('blocks taps and Enter at once, but shows its spinner only after 200 ms', () => {
    vi.useFakeTimers();
    const reached = vi.fn();
    const button = document.body.appendChild(document.createElement('button'));
    button.onclick = button.onkeydown = reached;
    const tapAndEnter = () => {
      // A scripted click skips hit testing, so an element that merely covers the button would not
      // stop it; the event itself has to be caught.
      button.click();
      button.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    };
    const request = uiTool.showLoading('Printing...');
    tapAndEnter();
    expect(reached).not.toHaveBeenCalled();
    vi.advanceTimersByTime(199);
    expect(busyText()).toBe('');
    vi.advanceTimersByTime(1);
    expect(busyText()).toBe('Printing...');
    uiTool.hideLoadingOf(request);
    expect(busyText()).toBeUndefined();
    tapAndEnter();
    expect(reached).toHaveBeenCalledTimes(2);
    button.remove();
  });

  it.each([
    ['offers a reload', async () => new Response(), 'common.reloadQuestion'],
    [
      'names the network',
      () => Promise.reject(new TypeError()),
      'Unable to connect to the server.',
    ],
  ])('%s when code is missing', async (_, home, message) => {
    // offerReload fetches the page itself: an ok reply leads to the reload question, a rejected
    // one to the ordinary error text.
    vi.spyOn(globalThis, 'fetch').mockImplementation(home);
    uiTool.showError(new TypeError('Importing a module script failed.'));
    await settled();
    expect(shown()).toEqual([expect.stringContaining(message)]);
  });

  it('stays busy until the last request has ended or timed out', () => {
    vi.useFakeTimers();
    uiTool.showLoading('first', 5000);
    const second = uiTool.showLoading('second');
    vi.advanceTimersByTime(200);
    expect(busyText()).toBe('second');
    uiTool.hideLoadingOf(second);
    uiTool.hideLoadingOf(second);
    uiTool.showError('Error 001');
    expect(busyText()).toBe('first');
    // 200 + 4800 ms reaches the 5000 ms limit of the first request.
    vi.advanceTimersByTime(4800);
    expect(busyText()).toBeUndefined();
  });

  it('keeps its spinner from one request to the next of a chain', () => {
    vi.useFakeTimers();
    const first = uiTool.showLoading('first');
    vi.advanceTimersByTime(300);
    uiTool.hideLoadingOf(first);
    uiTool.showLoading('second');
    expect(busyText()).toBe('second');
  });

  it('keeps errors to itself while the app is in the background', async () => {
    UiTool.inBackgroundMode = true;
    uiTool.showError('Gone');
    await settled();
    expect(shown()).toEqual([]);
  });

  it('shows an error once when several requests fail, and again after it was closed', async () => {
    const fail = () => (uiTool.showError('Gone'), settled());
    await fail();
    await fail();
    expect(shown()).toEqual(['Gone']);
    // Settles the dismissal but leaves the record's shown flag true, so the first message is still
    // listed below.
    overlays.close();
    await fail();
    expect(shown()).toEqual(['Gone', 'Gone']);
  });

  it('tells people who work offline what is wrong, unless only the network is', async () => {
    UiTool.connected = false;
    // warn turns the network check off and keeps its own text; showError has its text replaced
    // while offline.
    uiTool.warn('Say what you did.');
    uiTool.showError('Gone');
    await settled();
    expect(shown()).toEqual(['Say what you did.', 'Please check your network connection.']);
  });

  it('shows toasts as long as the portal says', async () => {
    appState.SingletonConfigMap.set('TIPS_CONFIRMATION_POPUP_LENGTH', '3');
    await uiTool.showToast('Saved.\\n');
    await uiTool.showToast('Never', 0);
    // parseInt gives NaN for this, which showToast replaces by 5000 ms.
    appState.SingletonConfigMap.set('TIPS_CONFIRMATION_POPUP_LENGTH', 'long');
    await uiTool.showToast('Saved <b>');
    expect(overlays.made.map(({ message, duration }) => [message, duration])).toEqual([
      ['Saved.', 3000],
      ['Saved &lt;b&gt;', 5000],
    ]);
  });
});
