import type { CardKind } from '../../models/sync';

/** What makes a card that card, among all of a learner. */
export interface CardIdentity {
  readonly kind: CardKind;
  readonly wordId?: number | null;
  readonly direction?: string | null;
  readonly kana?: string | null;
  readonly grammarPointId?: number | null;
}

/** The name of a card within its kind: 123:jp_to_en, あ or 42. */
export function cardEntityKey({
  kind,
  wordId,
  direction,
  kana,
  grammarPointId,
}: CardIdentity): string {
  if (kind === 'word') return `${needed(wordId, 'wordId')}:${needed(direction, 'direction')}`;
  return String(kind === 'kana' ? needed(kana, 'kana') : needed(grammarPointId, 'grammarPointId'));
}

function needed<T>(value: T | null | undefined, name: string): T {
  if (value === null || value === undefined) throw new TypeError(`${name}: Must not be null`);
  return value;
}

/** The identity as reviews send it. */
export function cardIdentityJson(card: CardIdentity) {
  if (card.kind === 'grammar') return { grammarPointId: card.grammarPointId };
  if (card.kind === 'word') return { wordId: card.wordId, direction: card.direction };
  return { kana: card.kana };
}
