/*
 * Passes the native keyboard's show and hide events on to a callback. Each function gives `listen`
 * a step that loads the plug-in and adds the listener, so the caller gets its `Stop` at once,
 * before the import has finished. In a browser `listen` skips that step and the plug-in is not
 * loaded.
 */
import { listen, Stop } from './plug-ins';

export function onWillShow(listener: (height: number) => void): Stop {
  return listen(async () => {
    const { Keyboard } = await import('@capacitor/keyboard');
    return Keyboard.addListener('keyboardWillShow', (info) => listener(info.keyboardHeight));
  });
}

export function onDidShow(listener: (height: number) => void): Stop {
  return listen(async () => {
    const { Keyboard } = await import('@capacitor/keyboard');
    return Keyboard.addListener('keyboardDidShow', (info) => listener(info.keyboardHeight));
  });
}

export function onWillHide(listener: () => void): Stop {
  return listen(async () => {
    const { Keyboard } = await import('@capacitor/keyboard');
    return Keyboard.addListener('keyboardWillHide', listener);
  });
}

export function onDidHide(listener: () => void): Stop {
  return listen(async () => {
    const { Keyboard } = await import('@capacitor/keyboard');
    return Keyboard.addListener('keyboardDidHide', listener);
  });
}
