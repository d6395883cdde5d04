import type { ReactNode } from 'react';

import type { IconSource } from '../../../core/design/icons/icon';
import type { CardState } from '../../../core/models/flashcards';
import type { Both } from '../../../core/text/language';
import type { ClozeAnswer } from '../card/cloze-answer';

/** How a kind of card looks, and the deck in which the learner finds it. */
export interface CardLook<Content> {
  readonly deck: DeckCopy;
  /** What the learner is told of holding a card; null where there is nothing to look up. */
  readonly holdHint: Both | null;
  /** One side of a card. */
  readonly Face: (face: FaceProps<Content>) => ReactNode;
}

export interface DeckCopy {
  readonly title: Both;
  readonly about: Both;
  readonly icon: IconSource;
}

export interface FaceProps<Content> {
  readonly content: Content;
  /** The back has the answer, and the state that the card is in. */
  readonly side: 'front' | 'back';
  readonly state: CardState;
  /** Before and after its turn it keeps silent. */
  readonly isOnTop: boolean;
  /** The learner is at this side: it is read aloud. */
  readonly isSaid: boolean;
  /** How the sentence of a grammar card was filled in, where it was. */
  readonly clozeAnswer?: ClozeAnswer | undefined;
  readonly onClozeAnswered: (answer: ClozeAnswer) => void;
}
