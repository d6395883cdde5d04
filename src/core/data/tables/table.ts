import type { Database, Sql, SqlRow } from '../database/database';
import type { Column, StoredValue } from './column';
import { columnName, creationOf, quoted, type Columns } from './creation';
import { dropRow } from './drop-row';
import { checkRowValues } from './row-check';

type Valued<C extends Columns> = { readonly [F in keyof C]: ReturnType<C[F]['read']> };
type MayOmit<C extends Columns> = {
  [F in keyof C]: C[F]['options'] extends { nullable: true } | { default: string } ? F : never;
}[keyof C];

/** What an insert must say: all but what may be empty or has a default. */
type Insert<C extends Columns> = Omit<Valued<C>, MayOmit<C>> & Partial<Pick<Valued<C>, MayOmit<C>>>;
type Row<C extends Columns> = Valued<C> & { readonly id: number };

export type RowOf<T> = T extends { find(db: Database, where: object): (infer R) | null }
  ? R
  : never;
export type InsertOf<T> = T extends { insert(db: Database, values: infer V): void } ? V : never;

interface SelectOptions<C extends Columns> {
  readonly orderBy?: (keyof C & string) | 'id';
  readonly limit?: number;
}

/**
 * All that is known of a table, written once: its statements, checks and rows come from here. In a
 * write, a field that is absent keeps its value or takes its default, and null empties it.
 */
export class Table<C extends Columns> {
  readonly creation: string;
  private readonly fields: readonly (readonly [
    field: string,
    name: string,
    column: Column<unknown>,
  ])[];

  constructor(
    readonly name: string,
    readonly columns: C,
    private readonly uniqueKey: readonly (keyof C & string)[] = [],
    /** Take the place of values that cannot be read, where a damaged row is better than none. */
    private readonly spares: (() => Valued<C>) | null = null,
  ) {
    this.creation = creationOf(name, columns, uniqueKey);
    this.fields = Object.entries(columns).map(([field, column]) => [
      field,
      columnName(field),
      column,
    ]);
  }

  /** The rows that a query of this table finds. One that cannot be read does not cost the others. */
  rows(db: Database, sql: Sql<object>, values: readonly StoredValue[] = []): Row<C>[] {
    return db.rows<SqlRow>(sql as Sql<SqlRow>, values).flatMap((row): readonly Row<C>[] => {
      try {
        return [this.readRow(row)];
      } catch (error) {
        dropRow(db, this.name, row, error);
        return [];
      }
    });
  }

  select(db: Database, where: Partial<Row<C>> = {}, options: SelectOptions<C> = {}): Row<C>[] {
    const { sql, values } = this.condition(where);
    const order = options.orderBy ? ` ORDER BY ${quoted(options.orderBy)}, "id"` : '';
    const limit = options.limit === undefined ? '' : ` LIMIT ${options.limit}`;
    return this.rows(db, `SELECT * FROM "${this.name}"${sql}${order}${limit}`, values);
  }

  /** The first row that fits, or null. */
  find(db: Database, where: Partial<Row<C>>): Row<C> | null {
    return this.select(db, where, { limit: 1 })[0] ?? null;
  }

  insert(db: Database, values: Insert<C>): void {
    this.write(db, values, '');
  }

  /** False when a row with the same unique value was there; that one stays. */
  insertOrIgnore(db: Database, values: Insert<C>): boolean {
    return this.write(db, values, ' ON CONFLICT DO NOTHING') > 0;
  }

  /** Where a row with the same key is there, it takes the given values and keeps the others. */
  upsert(db: Database, values: Insert<C>): void {
    const key = this.uniqueKey.map(quoted).join(', ');
    const changes = this.given(values).map(
      (field) => `${quoted(field)} = excluded.${quoted(field)}`,
    );
    this.write(db, values, ` ON CONFLICT (${key}) DO UPDATE SET ${changes.join(', ')}`);
  }

  /** Returns how many rows were changed. */
  update(db: Database, where: Partial<Row<C>>, changes: Partial<Valued<C>>): number {
    checkRowValues(this, changes, false);
    const fields = this.given(changes);
    const condition = this.condition(where);
    const sets = fields.map((field) => `${quoted(field)} = ?`).join(', ');
    return db.run(`UPDATE "${this.name}" SET ${sets}${condition.sql}`, [
      ...this.stored(changes, fields),
      ...condition.values,
    ]);
  }

  /** Returns how many rows were deleted. */
  delete(db: Database, where: Partial<Row<C>>): number {
    const { sql, values } = this.condition(where);
    return db.run(`DELETE FROM "${this.name}"${sql}`, values);
  }

  private readRow(row: SqlRow): Row<C> {
    const values: { [field: string]: unknown } = { id: row.id };
    for (const [field, name, column] of this.fields) {
      try {
        const stored = row[name] ?? null;
        if (stored === null && !column.options.nullable) throw new Error(`${name} is empty`);
        values[field] = column.read(stored);
      } catch (error) {
        if (!this.spares) throw error;
        values[field] = this.spares()[field];
      }
    }
    return values as Row<C>;
  }

  private write(db: Database, values: Insert<C>, conflict: string): number {
    checkRowValues(this, values, true);
    const fields = this.given(values);
    const names = fields.map(quoted).join(', ');
    const marks = fields.map(() => '?').join(', ');
    const sql = `INSERT INTO "${this.name}" (${names}) VALUES (${marks})${conflict}`;
    return db.run(sql, this.stored(values, fields));
  }

  private condition(where: object): {
    readonly sql: string;
    readonly values: readonly StoredValue[];
  } {
    const fields = Object.keys(where);
    if (fields.length === 0) return { sql: '', values: [] };
    const values = this.stored(where, fields);
    // Spelt out, or an index over the rows without a value would not be used.
    const compared = fields.map((field, index) => [field, values[index] === null ? 'NULL' : '?']);
    const sql = compared.map(([field = '', to]) => `${quoted(field)} IS ${to}`).join(' AND ');
    return { sql: ` WHERE ${sql}`, values: values.filter((value) => value !== null) };
  }

  private given(values: object): readonly string[] {
    return Object.keys(this.columns).filter((field) => field in values);
  }

  private stored(values: object, fields: readonly string[]): readonly StoredValue[] {
    const given = values as { readonly [field: string]: unknown };
    return fields.map((field) => {
      const value = given[field] ?? null;
      if (value === null || field === 'id') return value as number | null;
      return this.columns[field]?.write(value) ?? null;
    });
  }
}
