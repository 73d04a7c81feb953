/**
 * A tap leaves an unseen caret in the page. Once that page is hidden, the browser searches the whole next page for a
 * new place for it in every frame, which slows a long list down.
 */
export function dropSelectionOfLeftPages(): void {
  const drop = ({ target }: Event): void => {
    const selection = getSelection();
    if (target instanceof Node && target.contains(selection?.anchorNode ?? null))
      selection?.removeAllRanges();
  };
  // Ionic's page events do not bubble.
  document.addEventListener('ionViewWillLeave', drop, true);
}
