import { SimulatedDevice, SimulatedPhone } from './simulated-phone';

/** Tests put a `Partial<SimulatedDevice>` with its platform here before the app starts. */
const STORAGE_KEY = 'kerova-device';

simulatePhone();

/**
 * Simulates a phone around the page when its address asks for one: `?device=android` or `?device=ios` starts it, any
 * other value ends it. Production builds take simulator.off.ts in place of this file.
 */
export function simulatePhone(): void {
  const stored = JSON.parse(
    sessionStorage.getItem(STORAGE_KEY) ?? '{}',
  ) as Partial<SimulatedDevice>;
  const platform = new URLSearchParams(location.search).get('device') ?? stored.platform;
  if (platform !== 'android' && platform !== 'ios') {
    sessionStorage.removeItem(STORAGE_KEY);
    return;
  }
  const store = (device: SimulatedDevice): void =>
    sessionStorage.setItem(STORAGE_KEY, JSON.stringify(device));
  const phone = new SimulatedPhone({ ...stored, platform }, store);
  // A logout clears the session storage, but the phone must stay the same.
  const storeAgain = (): void => {
    if (!sessionStorage.getItem(STORAGE_KEY)) store(phone.device);
  };
  addEventListener('pagehide', storeAgain, { once: true });
}
