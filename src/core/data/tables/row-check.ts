/*
 * Holds writes to the column rules before any SQL is run: Table calls it first in an insert,
 * upsert or update. The problems of all fields are gathered before one error is thrown, so a
 * caller learns of them together. That error also shows the record as it was given.
 */
import type { Column } from './column';
import type { Columns } from './creation';

/** A write that breaks the rules of its table. Nothing has been stored. */
class InvalidDataException extends Error {
  override readonly name = 'InvalidDataException';
}

const isMissing = "This value was required, but isn't present";
const isNull =
  "This column is not nullable and doesn't have a default value. Null fields thus can't be inserted.";

interface Checked {
  readonly name: string;
  readonly columns: Columns;
}

/** Names every field that may not be written as it is. */
export function checkRowValues(table: Checked, values: object, isInsert: boolean): void {
  const given = new Map<string, unknown>(Object.entries(values));
  const problems = Object.entries(table.columns).flatMap(([field, column]) => {
    // An update may leave out a required field, since the row keeps its value; an insert has
    // nothing to keep.
    const isLacking = !given.has(field) && isInsert && isRequired(column);
    const problem = isLacking ? isMissing : given.has(field) && problemOf(column, given.get(field));
    return problem ? [`• ${field}: ${problem}\n`] : [];
  });
  if (problems.length === 0) return;
  const record = recordText(table, given);
  throw new InvalidDataException(
    `Sorry, ${record} cannot be used for that because: \n${problems.join('')}`,
  );
}

const isRequired = ({ options }: Column<unknown>) =>
  !options.nullable && options.default === undefined;

function problemOf(column: Column<unknown>, value: unknown): string | null {
  // A field given as undefined counts as null. A default does not excuse it, as it stands in only
  // for a field that is left out.
  if (value === null || value === undefined) return column.options.nullable ? null : isNull;
  return column.check?.(value) ?? null;
}

/** As in CardsCompanion(userId: Value(u1), kind: Value.absent(), …). */
function recordText({ name, columns }: Checked, given: ReadonlyMap<string, unknown>): string {
  // The underscore put in front gets the first letter raised too: outbox_entries becomes
  // OutboxEntries.
  const record = `_${name}`.replace(/_(.)/g, (_, first: string) => first.toUpperCase());
  const values = ['id', ...Object.keys(columns)].map(
    (field) => `${field}: ${given.has(field) ? `Value(${given.get(field)})` : 'Value.absent()'}`,
  );
  return `${record}Companion(${values.join(', ')})`;
}
