import type { Database as RawDatabase, PreparedStatement } from '@sqlite.org/sqlite-wasm';
import type { Compilable } from 'kysely';

import type { StoredValue } from '../tables/column';

export interface SqlRow {
  readonly [column: string]: StoredValue;
}

/** Written by `query`, or as plain text with its values. */
export type Sql<Row> = Compilable<Row> | string;

interface Prepared {
  readonly statement: PreparedStatement;
  readonly columns: readonly string[];
}

/** One open file. Everything is synchronous, so that nothing can come between two statements. */
export class Database {
  private readonly prepared = new Map<string, Prepared>();
  private depth = 0;
  /** A damaged value may be bytes where a text was written. */
  private hasBytes = false;

  constructor(readonly raw: RawDatabase) {
    // Before anything is read: the browser's files cannot share a write-ahead log.
    raw.exec('PRAGMA locking_mode = EXCLUSIVE');
  }

  rows<Row = SqlRow>(sql: Sql<Row>, values: readonly StoredValue[] = []): Row[] {
    try {
      return this.read(sql, values);
    } catch (error) {
      if (this.hasBytes || !String(error).includes('BLOB')) throw error;
      this.hasBytes = true;
      this.forget();
      return this.read(sql, values);
    }
  }

  /** Returns how many rows were changed. */
  run(sql: Sql<unknown>, values: readonly StoredValue[] = []): number {
    return this.perform(sql, values, ({ statement }) => {
      statement.step();
      return Number(this.raw.changes());
    });
  }

  /** All or nothing. Inside another transaction it is a part of that one. */
  transaction<T>(work: () => T): T {
    if (this.depth > 0) return work();
    this.depth++;
    try {
      return this.raw.transaction('IMMEDIATE', work);
    } finally {
      this.depth--;
    }
  }

  close(): void {
    this.forget();
    this.raw.close();
  }

  /** After the tables have changed. */
  forget(): void {
    for (const { statement } of this.prepared.values()) statement.finalize();
    this.prepared.clear();
  }

  private read<Row>(sql: Sql<Row>, values: readonly StoredValue[]): Row[] {
    return this.perform(sql, values, ({ statement, columns }) => {
      statement.step();
      const rows = JSON.parse(
        statement.getString(0) ?? '[]',
      ) as readonly (readonly StoredValue[])[];
      return rows.map((row) => {
        const named: { [column: string]: StoredValue } = {};
        for (const [at, column] of columns.entries()) named[column] = row[at] ?? null;
        return named as Row;
      });
    });
  }

  private perform<T>(
    given: Sql<unknown>,
    values: readonly StoredValue[],
    work: (prepared: Prepared) => T,
  ): T {
    if (typeof given !== 'string') {
      const { sql, parameters } = given.compile();
      return this.perform(sql, parameters as readonly StoredValue[], work);
    }
    const prepared = this.prepared.get(given) ?? this.prepare(given);
    this.prepared.set(given, prepared);
    try {
      if (values.length > 0) prepared.statement.bind([...values]);
      return work(prepared);
    } finally {
      prepared.statement.reset(true);
    }
  }

  /** Rows come as one text: fetching them value by value takes ten times as long. */
  private prepare(sql: string): Prepared {
    const statement = this.raw.prepare(sql);
    if (statement.columnCount === 0) return { statement, columns: [] };
    const columns = statement.getColumnNames();
    statement.finalize();
    const row = columns.map((column) => this.valueOf(`"${column}"`)).join(', ');
    const list = `SELECT json_group_array(json_array(${row})) FROM (${sql})`;
    return { statement: this.raw.prepare(list), columns };
  }
  /** To look at each value costs time. */
  private readonly valueOf = (column: string) =>
    this.hasBytes ? `iif(typeof(${column}) = 'blob', CAST(${column} AS TEXT), ${column})` : column;
}
