import { appState } from '@app/common/app-state';
import * as keyboard from '@app/device/keyboard';
import { setStyle } from '@app/device/system-bars';

/** iOS takes its own color back while the page or the keyboard still moves. */
const MOVED_MS = 400;

/** The dark header lies under the system's status bar, whose text is kept white while the header's page is shown. */
export function keepStatusBarWhite(header: Element): () => void {
  const page = header.closest('.ion-page');
  let again: ReturnType<typeof setTimeout>;
  const write = (): void => {
    if (page?.classList.contains('ion-page-hidden')) return;
    writeWhite();
    clearTimeout(again);
    if (appState.isIOS) again = setTimeout(writeWhite, MOVED_MS);
  };
  write();
  page?.addEventListener('ionViewWillEnter', write);
  const stops = [keyboard.onWillShow(write), keyboard.onWillHide(write)];
  return () => {
    clearTimeout(again);
    page?.removeEventListener('ionViewWillEnter', write);
    for (const stop of stops) stop();
  };
}

function writeWhite(): void {
  setStyle('dark').catch((error: unknown) => console.log('The status bar keeps its style:', error));
}
