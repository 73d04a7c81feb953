/*
 * Switches the app's colors by writing one theme's CSS variables as inline styles on the root
 * element, from which the whole document inherits them. The themes are fixed data, built once when
 * the module loads and looked up by name.
 */
import { Injectable } from '@angular/core';

interface Theme {
  name: string;
  styles: { themeVariable: string; value: string }[];
}

function theme(name: string, values: Record<string, string>): Theme {
  const styles = Object.entries(values).map(([themeVariable, value]) => ({ themeVariable, value }));
  return { name, styles };
}

/**
 * A variable that one theme alone lists, such as --ion-color-button-submit, is not reset by the
 * other: setTheme overwrites variables and removes none.
 */
const THEMES: readonly Theme[] = [
  theme('day', {
    '--ion-color-primary': '#0A68DB',
    '--ion-color-primary-rgb': '10, 104, 219',
    '--ion-color-primary-contrast': '#ffffff',
    '--ion-color-primary-contrast-rgb': '255,255,255',
    '--ion-color-primary-shade': '#095cc1',
    '--ion-color-primary-tint': '#2377df',
    '--ion-item-background': '#ffffff',
    '--ion-tab-bar-background': '#fff',
    '--ion-tab-bar-color-selected': '#000000',
    '--ion-background-color': '#ffffff',
    '--ion-color-button-submit': '#ec008c',
  }),
  theme('night', {
    '--ion-color-primary': '#222428',
    '--ion-color-primary-rgb': '34,34,34',
    '--ion-color-primary-contrast': '#ffffff',
    '--ion-color-primary-contrast-rgb': '255,255,255',
    '--ion-color-primary-shade': '#1e2023',
    '--ion-color-primary-tint': '#383a3e',
    '--ion-item-background': '#717171',
    '--ion-tab-bar-background': '#222428',
    '--ion-tab-bar-color-selected': '#ffffff',
    '--ion-background-color': '#383838',
  }),
];

/** Gives the whole app the colors of the day or of the night, as the portal chooses. */
@Injectable({ providedIn: 'root' })
export class ThemeSwitcherService {
  /** A name that no theme has changes nothing. */
  setTheme(name: string): void {
    const chosen = THEMES.find((theme) => theme.name === name);
    if (!chosen) return;
    const root = document.documentElement;
    for (const { themeVariable, value } of chosen.styles)
      root.style.setProperty(themeVariable, value);
    // The second argument forces the class on or off, so choosing the same theme twice does not
    // flip it.
    root.classList.toggle('night', name === 'night');
  }
}
