import type { Preference } from '../../../core/preferences/preference';
import type { Both } from '../../../core/text/language';
import type { SettingsSection } from './section-copy';

/** A setting as learners find it. */
export interface SettingEntry {
  /** Always "set-" and a name in kebab case. */
  readonly id: string;
  readonly section: SettingsSection;
  readonly title: Both;
  readonly description: Both;
  /** What else somebody may type who looks for it. */
  readonly keywords?: readonly Both[];
  /** What it changes, where that is a preference. */
  readonly preference?: Preference<unknown>;
}

/** The name under which a change of it is saved. */
export const rowKey = ({ id, preference }: SettingEntry): string => preference?.name ?? id;
