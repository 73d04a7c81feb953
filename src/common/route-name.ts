/** The name of the page at this address, without the number of its opening and without a query. */
export function routeName(url: string): string {
  return /^\/?([^;?#]*)/.exec(url)?.[1] ?? '';
}
