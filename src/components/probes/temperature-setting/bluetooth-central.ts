import { InjectionToken } from '@angular/core';
import { bluetooth, BluetoothCentral } from '@app/device/bluetooth/bluetooth';

/** The device's Bluetooth; tests put simulated probes in its place. */
export const BLUETOOTH = new InjectionToken<BluetoothCentral>('Bluetooth', {
  providedIn: 'root',
  factory: () => bluetooth,
});
