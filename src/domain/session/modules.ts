/** Feature areas that a portal can switch off for a kind of device. */
const MODULE_NAMES = [
  'scheduling',
  'ta',
  'task',
  'report',
  'ims',
  'communication',
  'clock',
] as const;

export type ModuleName = (typeof MODULE_NAMES)[number];

/** The enabled modules. `disabled` lists the others, separated by commas. */
export function enabledModules(disabled: string): Set<ModuleName> {
  const off = disabled
    .toLowerCase()
    .split(',')
    .map((name) => name.trim());
  return new Set(MODULE_NAMES.filter((name) => !off.includes(name)));
}
