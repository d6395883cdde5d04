import type { ComponentType } from 'react';

import type { Preference } from '../../core/preferences/preference';
import type { Both } from '../../core/text/language';

/** A setting as learners find it, with what stands on the page for it. */
export interface SettingEntry {
  /** Always "set-" and a name in kebab case. */
  readonly id: string;
  readonly title: Both;
  readonly description: Both;
  /** What else somebody may type who looks for it. */
  readonly keywords?: readonly Both[];
  readonly Row: ComponentType<RowProps>;
  /** What it changes, where that is a preference. */
  readonly preference?: Preference<unknown>;
  /** What it does cannot be taken back. */
  readonly isFinal?: boolean;
}

export interface RowProps {
  readonly entry: SettingEntry;
}

/** The name under which a change of it is saved. */
export const rowKey = ({ id, preference }: SettingEntry): string => preference?.name ?? id;
