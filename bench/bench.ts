import type { Page } from '@playwright/test';

/** What a measurement gives: a name, a number and its unit. */
export type Figure = readonly [name: string, value: number, unit: string];

/** One file in this folder, which exports this as `bench`. */
export type Bench = (application: Application) => Promise<readonly Figure[]> | readonly Figure[];

/** The built application, served as to learners. */
export interface Application {
  readonly address: string;
  /** A new device, with nothing kept, and a processor slowed four times like a cheap phone's. */
  readonly openPhone: () => Promise<Page>;
}

export function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
