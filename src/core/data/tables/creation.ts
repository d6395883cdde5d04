import type { Column } from './column';

export interface Columns {
  readonly [field: string]: Column<unknown>;
}

/** `userId` is the column user_id. */
export const columnName = (field: string): string =>
  field.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

export const quoted = (field: string): string => `"${columnName(field)}"`;

export function creationOf(name: string, columns: Columns, uniqueKey: readonly string[]): string {
  const parts = [
    '"id" INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT',
    ...Object.entries(columns).map(([field, column]) => declarationOf(field, column)),
  ];
  if (uniqueKey.length > 0) parts.push(`UNIQUE (${uniqueKey.map(quoted).join(', ')})`);
  return `CREATE TABLE IF NOT EXISTS "${name}" (${parts.join(', ')});`;
}

function declarationOf(field: string, { type, options }: Column<unknown>): string {
  const parts = [quoted(field), type, options.nullable ? 'NULL' : 'NOT NULL'];
  if (options.default !== undefined) parts.push(`DEFAULT ${options.default}`);
  if (options.constraint !== undefined) parts.push(options.constraint);
  return parts.join(' ');
}
