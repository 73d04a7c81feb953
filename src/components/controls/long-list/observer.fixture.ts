/** The test's browser draws nothing, so nothing ever comes into view. */
export function withoutIntersections(): void {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe = () => undefined;
      disconnect = () => undefined;
    },
  );
}
