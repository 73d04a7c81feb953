import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { appState } from '@app/common/app-state';
import { UiTool } from './ui-tool';

/** Stands in for the framework's overlays and remembers what was shown. */
class Overlays {
  readonly made: { message?: string; duration?: number; shown: boolean }[] = [];
  async create(options: { message?: string; duration?: number }): Promise<object> {
    const overlay = { ...options, shown: false };
    this.made.push(overlay);
    return {
      present: async () => void (overlay.shown = true),
      dismiss: async () => !(overlay.shown = false),
    };
  }
}

describe('UiTool', () => {
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
  let overlays: Overlays;
  let uiTool: UiTool;
  beforeEach(() => {
    overlays = new Overlays();
    TestBed.configureTestingModule({
      providers: [AlertController, LoadingController, ToastController].map((controller) => ({
        provide: controller,
        useValue: overlays,
      })),
    });
    uiTool = TestBed.inject(UiTool);
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    return import('./overlay-controllers');
  });
  afterEach(() => {
    UiTool.connected = true;
    UiTool.inBackgroundMode = false;
    appState.SingletonConfigMap.clear();
    vi.restoreAllMocks();
  });
  const shown = () =>
    overlays.made.filter((overlay) => overlay.shown).map(({ message }) => message);

  it('leaves one loading overlay, the newest', async () => {
    uiTool.showLoading('first');
    uiTool.showLoading('second');
    await settled();
    expect(shown()).toEqual(['second']);
  });

  it('drops taps until its loading overlay covers the screen', async () => {
    const tapped = vi.fn();
    document.body.onclick = tapped;
    const tap = () => document.body.click();
    uiTool.showLoading();
    tap();
    expect(tapped).not.toHaveBeenCalled();
    uiTool.hideLoading();
    tap();
    uiTool.showLoading();
    await settled();
    tap();
    expect(tapped).toHaveBeenCalledTimes(2);
  });

  it('shows none that was hidden before it was there, and hides no other’s', async () => {
    const first = uiTool.showLoading('first');
    uiTool.hideLoading();
    await settled();
    expect(shown()).toEqual([]);
    uiTool.showLoading('second');
    uiTool.hideLoadingOf(first);
    await settled();
    expect(shown()).toEqual(['second']);
  });

  it('keeps errors to itself while the app is in the background', async () => {
    UiTool.inBackgroundMode = true;
    uiTool.showError('Gone');
    await settled();
    expect(shown()).toEqual([]);
  });

  it('tells people who work offline what is wrong, unless only the network is', async () => {
    UiTool.connected = false;
    uiTool.showError('Say what you did.', false);
    uiTool.showError('Gone');
    await settled();
    expect(shown()).toEqual(['Say what you did.', 'Please check your network connection.']);
  });

  it('shows toasts as long as the portal says', async () => {
    appState.SingletonConfigMap.set('TIPS_CONFIRMATION_POPUP_LENGTH', '3');
    await uiTool.showToast('Saved.\\n');
    await uiTool.showToast('Never', 0);
    appState.SingletonConfigMap.set('TIPS_CONFIRMATION_POPUP_LENGTH', 'long');
    await uiTool.showToast('Saved <b>');
    expect(overlays.made.map(({ message, duration }) => [message, duration])).toEqual([
      ['Saved.', 3000],
      ['Saved &lt;b&gt;', 5000],
    ]);
  });
});
