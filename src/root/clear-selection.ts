/**
 * A tap leaves an invisible caret in the page. Once that page is hidden, the browser searches the next page for a new
 * caret position in every frame, which slows down long lists.
 */
export function clearSelectionOnLeave(): void {
  const drop = ({ target }: Event): void => {
    const selection = getSelection();
    if (target instanceof Node && target.contains(selection?.anchorNode ?? null))
      selection?.removeAllRanges();
  };
  // Ionic's page events do not bubble. Reading a selection makes the browser lay out the page: earlier, while the next
  // page opens, that would delay its first frame.
  document.addEventListener('ionViewDidLeave', drop, true);
}
