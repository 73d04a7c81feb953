/**
 * Remembers the position of the first visible row. The returned function restores it after rows below were added,
 * removed or resized. Needed because Safari has no scroll anchoring.
 */
export function keepScrollPosition(area: HTMLElement): () => void {
  const { top } = area.getBoundingClientRect();
  const firstInSight = (parent: Element | undefined, selector: string) =>
    [...(parent?.querySelectorAll(selector) ?? [])].find(
      (element) => element.getBoundingClientRect().bottom > top,
    );
  const row = firstInSight(firstInSight(area, 'app-message-block'), 'app-message-row');
  const selector = `[data-id="${row?.getAttribute('data-id')}"]`;
  const before = row?.getBoundingClientRect().top ?? 0;
  return () => {
    // A row that has moved into another block is a new element.
    const same = row?.isConnected ? row : area.querySelector(selector);
    const moved = (same?.getBoundingClientRect().top ?? before) - before;
    if (Math.abs(moved) >= 1) area.scrollTop += moved;
  };
}
