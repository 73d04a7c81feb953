/** An option of a list that the portal sends. */
export interface Choice {
  value: number | string;
  label: string;
}
