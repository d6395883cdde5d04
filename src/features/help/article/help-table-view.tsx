/*
 * Turns a table block into an HTML table, passing header and body cells through the same content
 * function.
 */
import type { ReactNode } from 'react';

import type { HelpTableBlock } from '../article';
import { isLiteral } from '../article-catalogue';

import styles from './article.module.css';

/** A table that is too wide moves sideways by itself, not the page. */
export function HelpTableView({
  block: { header, rows },
  say,
}: {
  block: HelpTableBlock;
  say: (key: string) => ReactNode;
}) {
  // A literal cell loses its first character, the mark, and is shown as it stands; any other cell
  // is a key for say.
  const content = (cell: string) => (isLiteral(cell) ? cell.slice(1) : say(cell));
  // From three columns on data-wide is set. Otherwise undefined leaves the attribute out, where
  // false would be written as "false".
  return (
    <div className={styles.tableFrame}>
      <table className={styles.table} data-wide={header.length > 2 || undefined}>
        <thead>
          <tr>
            {header.map((cell) => (
              <th key={cell} scope="col">
                {content(cell)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <tr key={row[0]}>
              {row.map((cell) => (
                <td key={cell}>{content(cell)}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
