export interface Point {
  x: number;
  y: number;
}

/** As paths of a drawing. */
export type Strokes = readonly string[];

export const PEN_WIDTH = 2.5;

/** A dot, where the pen touches the paper. A canvas draws nothing that has no length at all. */
export function beginStroke({ x, y }: Point): string {
  return `M${x} ${y}l0.01 0`;
}

/** The stroke drawn on through its last point, halfway to the new one: that leaves no corners. */
export function drawOn(stroke: string, last: Point, next: Point): string {
  return `${stroke}Q${last.x} ${last.y} ${(last.x + next.x) / 2} ${(last.y + next.y) / 2}`;
}

/** The strokes in black on white, as sharp as the screen shows them. */
export function toPng(strokes: Strokes, { width, height }: DOMRect): string {
  const canvas = document.createElement('canvas');
  canvas.width = width * devicePixelRatio;
  canvas.height = height * devicePixelRatio;
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('This device cannot draw.');
  pen.scale(devicePixelRatio, devicePixelRatio);
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, width, height);
  pen.lineWidth = PEN_WIDTH;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  for (const stroke of strokes) pen.stroke(new Path2D(stroke));
  return canvas.toDataURL('image/png');
}
