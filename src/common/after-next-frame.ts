/** Resolves when the next frame has been drawn: for work that would otherwise delay a page's first frame. */
export async function afterNextFrame(): Promise<void> {
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
}
