import { Type } from '@angular/core';
import type {} from '@app/device/simulated/simulated-phone';
import { PlaceSection } from './place.section';
import { PrinterSection } from './printer.section';
import { ProbeSection } from './probe.section';
import { ScannerSection } from './scanner.section';
import { SpeechSection } from './speech.section';

/**
 * The devices that the panel plays, in its order. To add one: write a component that changes the simulated device
 * through `window.kerovaDevice`, in a file `NAME.section.ts` beside this one, and add its line here. What the section
 * shows of the device is read once a second, so plain fields will do.
 */
export const SECTIONS: readonly { name: string; component: Type<unknown> }[] = [
  { name: 'Scanner', component: ScannerSection },
  { name: 'Voice', component: SpeechSection },
  { name: 'Temperature probe', component: ProbeSection },
  { name: 'Label printer', component: PrinterSection },
  { name: 'Position and Wi-Fi', component: PlaceSection },
];
