import { MixedText } from '../../../core/design/components/mixed-text';
import type { LessonText } from '../data/text-blocks';
import { parseRichText, richInlineSpans, type RichTextBlock } from './rich-text';

import styles from './rich-text.module.css';

/** What the authors have written, in the size and colour of its surroundings. */
export const LessonRichText = ({ text }: { text: LessonText }) => (
  <div className={styles.text}>
    {parseRichText(text.text).map((block, index) => (
      <RichBlock key={index} block={block} />
    ))}
  </div>
);

function RichBlock({ block }: { block: RichTextBlock }) {
  if (block.is === 'RichParagraph') {
    return (
      <p className={styles.paragraph}>
        <RichLine text={block.text} />
      </p>
    );
  }
  if (block.is === 'RichTable') return <RichTable {...block} />;
  const List = block.ordered ? 'ol' : 'ul';
  return (
    <List className={styles.list}>
      {block.items.map((item, index) => (
        <li key={index}>
          <RichLine text={item} />
        </li>
      ))}
    </List>
  );
}

const RichTable = ({ header, rows }: Extract<RichTextBlock, { is: 'RichTable' }>) => (
  // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex -- a table that is cut off scrolls by keys as well
  <div className={styles.table} tabIndex={0}>
    <table>
      <thead>
        <tr>
          {header.map((cell, index) => (
            <th key={index} scope="col">
              <RichLine text={cell} />
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map((cells, row) => (
          <tr key={row}>
            {cells.map((cell, index) => (
              <td key={index}>
                <RichLine text={cell} />
              </td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  </div>
);

const elements = { plain: 'span', bold: 'strong', strike: 's', italic: 'i', code: 'code' } as const;

const RichLine = ({ text }: { text: string }) =>
  richInlineSpans(text).map((span, index) => {
    const Element = elements[span.style];
    return (
      <Element key={index}>
        <MixedText text={span.text} />
      </Element>
    );
  });
