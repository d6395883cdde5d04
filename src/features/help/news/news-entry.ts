/*
 * Describes a news entry without its words, which are looked up by its id.
 */
import type { MascotCharacter, MascotState } from '../../../core/models/mascot';

export type HelpChangelogTag = 'newThing' | 'improved' | 'fixed';

export interface WhatsNewEntry {
  readonly id: string;
  readonly date: string;
  readonly tags: readonly HelpChangelogTag[];
  readonly character: MascotCharacter;
  readonly expression: MascotState;
  readonly highlighted: boolean;
}
