/** The full id of a service or a characteristic; the short ones are the assigned numbers. */
export function longId(id: string): string {
  return id.length === 4 ? `0000${id}-0000-1000-8000-00805f9b34fb` : id;
}
