import type { TextParams } from '@app/common/text';
import { PrintOrientation } from './zpl';

/** One control of a layout editor, which changes the edited record directly. Texts are translation keys. */
export interface Setting {
  kind: 'number' | 'text' | 'check' | 'choice';
  label: string;
  labelParams?: TextParams;
  placeholder?: string;
  choices?: readonly { value: string; label: string }[];
  value: unknown;
  set(value: unknown): void;
  /** Corrects the value when its field is left. */
  settle?(): void;
}

/** Settings that stand side by side, under an optional heading. */
export interface SettingRow {
  heading?: string;
  note?: string;
  settings: Setting[];
}

/** Something on the label that can be switched off, with its details. */
export interface SettingBlock {
  key: string;
  show: Setting;
  rows: SettingRow[];
}

export interface SettingSection {
  name: string;
  title: string;
  rows?: SettingRow[];
  blocks?: SettingBlock[];
}

export function setting<R extends object>(
  record: R,
  field: keyof R,
  label: string,
  more: Partial<Setting> = {},
): Setting {
  const { kind = 'number' } = more;
  const set = (value: unknown) => void Object.assign(record, { [field]: value });
  return { kind, label, value: record[field], set, ...more };
}

export function row(...settings: Setting[]): SettingRow {
  return { settings };
}

export function orientationSection(layout: { printOrientation: PrintOrientation }): SettingSection {
  const title = 'ImsTask.Markdown.PrintConfig.printOrientation';
  const choices = [
    { value: PrintOrientation.Normal, label: 'ImsTask.Label.Orientation.Normal' },
    { value: PrintOrientation.Inverted, label: 'ImsTask.Label.Orientation.Inverted' },
  ];
  const rows = [row(setting(layout, 'printOrientation', title, { kind: 'choice', choices }))];
  return { name: 'orientation', title, rows };
}
