import type {
  Box,
  RecognizedBlock,
  RecognizedLine,
  RecognizedPage,
} from '../../../core/platform/text-recognition';
import { anything, flag, int, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** A line of a picture, in the order in which it is read. */
export class OcrLine extends record('OcrLine', {
  index: int,
  text: text,
  box: anything<Box>(),
  vertical: flag,
}) {
  toString() {
    return `OcrLine(${this.index}, "${this.text}", vertical: ${this.vertical})`;
  }
}

/** A run of lines, from the one that was held to the one that was tapped last. A new one is empty. */
export class OcrSelection extends record('OcrSelection', {
  anchor: optional(int),
  extent: optional(int),
}) {
  get ocrSelectionStart(): number | null {
    return this.isSet ? Math.min(Number(this.anchor), Number(this.extent)) : null;
  }

  get ocrSelectionEnd(): number | null {
    return this.isSet ? Math.max(Number(this.anchor), Number(this.extent)) : null;
  }

  get isSet(): boolean {
    return this.anchor !== null && this.extent !== null;
  }

  get count(): number {
    return this.isSet ? Number(this.ocrSelectionEnd) - Number(this.ocrSelectionStart) + 1 : 0;
  }

  has(index: number): boolean {
    return (
      this.isSet && Number(this.ocrSelectionStart) <= index && index <= Number(this.ocrSelectionEnd)
    );
  }

  toString() {
    if (!this.isSet) return 'OcrSelection.none';
    return `OcrSelection(${this.ocrSelectionStart}..${this.ocrSelectionEnd})`;
  }
}

type Boxed = Pick<RecognizedLine, 'box'>;
const downwards = (a: Boxed, b: Boxed) => a.box.top - b.box.top;
const orders = {
  vertical: (a: Boxed, b: Boxed) => b.box.right - a.box.right || downwards(a, b),
  horizontal: (a: Boxed, b: Boxed) => downwards(a, b) || a.box.left - b.box.left,
};
const orderOf = (vertical: boolean) => orders[vertical ? 'vertical' : 'horizontal'];

/** Columns are read from right to left. The page goes as most of its lines do, a block as its own. */
export function orderRecognizedLines({ blocks }: RecognizedPage): readonly OcrLine[] {
  const count = (isCounted: (block: RecognizedBlock) => boolean) =>
    blocks.filter(isCounted).reduce((sum, { lines }) => sum + lines.length, 0);
  const isVertical = count(({ vertical }) => vertical) > count(({ vertical }) => !vertical);
  return blocks
    .toSorted(orderOf(isVertical))
    .flatMap(({ lines, vertical }) =>
      lines.toSorted(orderOf(vertical)).map((line) => ({ ...line, vertical })),
    )
    .map((line, index) => new OcrLine({ ...line, index }));
}

const japanese = /[\u3041-\u30fa\uff66-\uff9d\u3400-\u4dbf\u4e00-\u9fff\uf900-\ufaff]/u;

export const containsJapanese = (said: string): boolean => japanese.test(said);

/** Japanese puts nothing between the lines of a sentence. */
export const selectedText = (lines: readonly OcrLine[], selection: OcrSelection): string =>
  lines
    .filter(({ index }) => selection.has(index))
    .map((line) => line.text)
    .join('')
    .trim();

/** The line that was meant by a press near it; null when none is within `reach`. */
export function lineNear(
  lines: readonly OcrLine[],
  { x, y }: { readonly x: number; readonly y: number },
  reach: number,
): OcrLine | null {
  const distanceTo = ({ box }: OcrLine) =>
    Math.hypot(Math.max(box.left - x, 0, x - box.right), Math.max(box.top - y, 0, y - box.bottom));
  const [nearest] = lines.toSorted((a, b) => distanceTo(a) - distanceTo(b));
  return nearest && distanceTo(nearest) <= reach ? nearest : null;
}
