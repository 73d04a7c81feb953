/** A choice that the portal offers. */
export interface Choice {
  value: number | string;
  label: string;
}
