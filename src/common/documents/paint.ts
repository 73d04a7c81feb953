/**
 * Draws an element to a canvas: backgrounds, borders, images and text. That is enough for a thumbnail, and libraries
 * that draw everything copy the whole app first.
 */
export function paint(element: HTMLElement, pen: CanvasRenderingContext2D): void {
  const { left, top } = element.getBoundingClientRect();
  const lowest = top + pen.canvas.height / pen.getTransform().d;
  pen.translate(-left, -top);
  const nodes = document.createTreeWalker(element, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
  for (let node: Node | null = element; node; node = nodes.nextNode()) {
    if (node instanceof Text) paintWords(node, pen);
    if (!(node instanceof HTMLElement)) continue;
    const box = node.getBoundingClientRect();
    if (box.top > lowest) return;
    paintBox(node, box, pen);
  }
}

function paintBox(
  element: HTMLElement,
  { left, top, width, height }: DOMRect,
  pen: CanvasRenderingContext2D,
): void {
  const style = getComputedStyle(element);
  pen.fillStyle = style.backgroundColor;
  pen.fillRect(left, top, width, height);
  if (parseFloat(style.borderTopWidth)) {
    pen.strokeStyle = style.borderTopColor;
    pen.strokeRect(left, top, width, height);
  }
  if (element instanceof HTMLImageElement && element.naturalWidth)
    pen.drawImage(element, left, top, width, height);
}

/** Draws word by word, since only the browser knows where it broke the lines. */
function paintWords(text: Text, pen: CanvasRenderingContext2D): void {
  const parent = text.parentElement;
  if (!parent) return;
  const style = getComputedStyle(parent);
  pen.font = `${style.fontStyle} ${style.fontWeight} ${style.fontSize} ${style.fontFamily}`;
  pen.fillStyle = style.color;
  const { fontBoundingBoxAscent } = pen.measureText('');
  const range = document.createRange();
  for (const { index, 0: word } of text.data.matchAll(/\S+/g)) {
    range.setStart(text, index);
    range.setEnd(text, index + word.length);
    const { left, top } = range.getBoundingClientRect();
    pen.fillText(word, left, top + fontBoundingBoxAscent);
  }
}
