/** The smallest letters (px) that are read with ease on a phone. */
const readable = 11;
const readableJapanese = 12;
const margin = 2;

/** Makes small labels readable where there is room, and keeps each within its box and the drawing. */
export function fitLabels(drawing: SVGSVGElement): void {
  const scale = drawing.clientWidth / 320;
  if (scale === 0) return; // not shown: it is called again when it is
  for (const label of drawing.querySelectorAll('text')) {
    const smallest = label.matches(':lang(ja)') ? readableJapanese : readable;
    const size = Math.max(Number(label.dataset.size), smallest / scale);
    label.style.fontSize = `${size}px`;
    const width = label.getComputedTextLength();
    const room = Number(label.dataset.room) || roomAround(label);
    if (width > room) label.style.fontSize = `${(size * room) / width}px`;
  }
}

function roomAround(label: SVGTextElement): number {
  const x = Number(label.getAttribute('x'));
  const [left, right] = [x - margin, 320 - margin - x];
  const anchor = label.getAttribute('text-anchor');
  if (anchor === 'start') return right;
  return anchor === 'end' ? left : 2 * Math.min(left, right);
}
