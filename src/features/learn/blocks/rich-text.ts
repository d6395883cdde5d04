/** A text of the authors, taken apart. What is no markup stays text. */
export type RichTextBlock =
  | { readonly is: 'RichParagraph'; readonly text: string }
  | { readonly is: 'RichList'; readonly items: readonly string[]; readonly ordered: boolean }
  | {
      readonly is: 'RichTable';
      readonly header: readonly string[];
      readonly rows: readonly (readonly string[])[];
    };

const tableRow = /^\s*\|.*\|\s*$/;
const tableSeparator = /^\s*\|[\s:|-]+\|\s*$/;
const orderedItem = /^\s*\d+[.)]\s+(.*)$/;
const bulletItem = /^\s*[-*+]\s+(.*)$/;

export function parseRichText(text: string): readonly RichTextBlock[] {
  const blocks: RichTextBlock[] = [];
  let paragraph: string[] = [];
  const flush = () => {
    if (paragraph.length > 0) blocks.push({ is: 'RichParagraph', text: paragraph.join('\n') });
    paragraph = [];
  };
  const lines = text.replaceAll('\r\n', '\n').split('\n');
  while (lines.length > 0) {
    const [line = ''] = lines;
    const kind = [tableRow, orderedItem, bulletItem].find((pattern) => pattern.test(line));
    if (kind) {
      flush();
      blocks.push(...blockOf(kind, takeWhile(lines, kind)));
    } else {
      if (line.trim() === '') flush();
      else paragraph.push(line);
      lines.shift();
    }
  }
  flush();
  return blocks;
}

function takeWhile(lines: string[], pattern: RegExp): readonly string[] {
  const end = lines.findIndex((line) => !pattern.test(line));
  return lines.splice(0, end < 0 ? lines.length : end);
}

function blockOf(kind: RegExp, lines: readonly string[]): readonly RichTextBlock[] {
  if (kind !== tableRow) {
    const items = lines.map((line) => kind.exec(line)?.[1] ?? '');
    return [{ is: 'RichList', items, ordered: kind === orderedItem }];
  }
  const [header, ...rows] = lines.filter((line) => !tableSeparator.test(line)).map(cellsOf);
  return header ? [{ is: 'RichTable', header, rows }] : [];
}

const cellsOf = (line: string): readonly string[] =>
  line
    .trim()
    .slice(1, -1)
    .split('|')
    .map((cell) => cell.trim());

interface RichSpan {
  readonly style: 'plain' | 'bold' | 'strike' | 'italic' | 'code';
  readonly text: string;
}

/** In this order: two asterisks are bold, not twice italic. */
const marks = /\*\*(.+?)\*\*|~~(.+?)~~|(?<!\*)\*(?!\*)(.+?)(?<!\*)\*(?!\*)|`(.+?)`/gs;
const markStyles = ['bold', 'strike', 'italic', 'code'] as const;

/** Marks inside of marks stay as they are written. */
export function richInlineSpans(text: string): readonly RichSpan[] {
  const spans: RichSpan[] = [];
  let end = 0;
  for (const match of text.matchAll(marks)) {
    spans.push({ style: 'plain', text: text.slice(end, match.index) });
    const [whole, ...groups] = match;
    const place = groups.findIndex((group) => group !== undefined);
    spans.push({ style: markStyles[place] ?? 'plain', text: groups[place] ?? whole });
    end = match.index + whole.length;
  }
  spans.push({ style: 'plain', text: text.slice(end) });
  return spans.filter((span) => span.text !== '');
}
