import { listen, Stop } from './plug-ins';

/** Reports whether a headset is plugged in, now and at every change. */
export function onHeadset(listener: (pluggedIn: boolean) => void): Stop {
  return listen(async () => {
    const { Headset } = await import('./shell-plug-ins');
    const handle = await Headset.addListener('change', (state) => listener(state.pluggedIn));
    listener((await Headset.isPluggedIn()).pluggedIn);
    return handle;
  });
}
