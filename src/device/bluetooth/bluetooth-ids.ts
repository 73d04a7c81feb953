/** The full UUID of a service or characteristic, which can be given as its short assigned number. */
export function longId(id: string): string {
  return id.length === 4 ? `0000${id}-0000-1000-8000-00805f9b34fb` : id;
}
