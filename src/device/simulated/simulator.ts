import { SimulatedDevice, SimulatedPhone } from './simulated-phone';

/** Tests put a `Partial<SimulatedDevice>` with its platform here before the app starts. */
const STORED = 'kerova-device';

playPhone();

/**
 * Plays a phone around the page when its address asks for one: `?device=android` or `?device=ios` begins it, any
 * other value ends it. Production builds take simulator.off.ts in place of this file.
 */
export function playPhone(): void {
  const stored = JSON.parse(sessionStorage.getItem(STORED) ?? '{}') as Partial<SimulatedDevice>;
  const platform = new URLSearchParams(location.search).get('device') ?? stored.platform;
  if (platform !== 'android' && platform !== 'ios') {
    sessionStorage.removeItem(STORED);
    return;
  }
  const keep = (device: SimulatedDevice): void =>
    sessionStorage.setItem(STORED, JSON.stringify(device));
  const phone = new SimulatedPhone({ ...stored, platform }, keep);
  // A logout empties the session storage; the phone stays the same one.
  const keepOn = (): void => {
    if (!sessionStorage.getItem(STORED)) keep(phone.device);
  };
  addEventListener('pagehide', keepOn, { once: true });
}
