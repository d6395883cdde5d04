import { Button } from '../../core/design/components/button';
import { CardHeader } from '../../core/design/components/card-header';
import { ComesIntoSight } from '../../core/design/components/in-sight';
import { MixedText } from '../../core/design/components/mixed-text';
import { Note } from '../../core/design/components/note';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { Pressable } from '../../core/design/components/pressable';
import { StudySheet } from '../../core/design/components/study-sheet';
import { errorCopyFor } from '../../core/design/error-copy';
import { searchOffIcon } from '../../core/design/icons/catalogue';
import type { ApiFailure } from '../../core/network/failure';
import { currentItem } from '../../core/practice/session-figures';
import { both, useText, type Both } from '../../core/text/language';
import { ChallengeCard } from './challenge-card';
import type { DiscoverySuggestion } from './data/discovery-replies';
import type { DiscoveryVisit } from './discovery-body';

import styles from './discovery.module.css';

/** The question; else why there is none, or how to get one. */
export function DiscoverySlotView({ state, discovery, isGuest, isAtLimit }: DiscoveryVisit) {
  const { slot, session } = state;
  const challenge = currentItem(session);
  switch (slot.is) {
    case 'failed':
      return (
        <ComesIntoSight>
          <DiscoveryFailurePane
            failure={slot.failure}
            onRetry={() => void discovery.searchAgain()}
          />
        </ComesIntoSight>
      );
    case 'suggestions':
      return (
        <ComesIntoSight key={slot.query}>
          <WordNotFoundPane
            query={slot.query}
            suggestions={slot.suggestions}
            onPick={(word) => void discovery.searchWord(word)}
          />
        </ComesIntoSight>
      );
    case 'challenges':
      if (!challenge) return <DiscoveryIntro isGuest={isGuest} />;
      return (
        <ComesIntoSight key={challenge.challengeId}>
          <ChallengeCard
            challenge={challenge}
            state={state}
            discovery={discovery}
            canSearch={!isAtLimit}
          />
        </ComesIntoSight>
      );
    case 'empty':
      return <DiscoveryIntro isGuest={isGuest} />;
  }
}

const guestTips = [
  both('Normal has more answer choices.', 'Normal punya lebih banyak pilihan jawaban.'),
];
const tips = [
  both(
    'Normal has more answer choices and pays more XP.',
    'Normal punya lebih banyak pilihan jawaban dan memberi XP lebih besar.',
  ),
  both(
    'Every right answer earns XP, and the first one adds the word to your collection.',
    'Tiap jawaban benar memberi XP, dan yang pertama menambahkan kata itu ke koleksimu.',
  ),
];

/** One word in the three ways in which it can be typed; the field for it lies under the thumb. */
const DiscoveryIntro = ({ isGuest }: { isGuest: boolean }) => (
  <StudySheet head={<IntroHead />} foot={<IntroTips tips={isGuest ? guestTips : tips} />}>
    <div className={styles.ways} aria-hidden="true">
      <PracticeSquares text="食べる" size={56} />
      <span lang="ja">たべる</span>
      <span>taberu</span>
    </div>
    <IntroWays />
  </StudySheet>
);

function IntroHead() {
  const t = useText();
  return (
    <div className={styles.introHead}>
      <CardHeader
        title={t('Which word are you looking for?', 'Kata apa yang mau kamu cari?')}
        caption="発見"
      />
      <p className={styles.quiet}>
        {t(
          'One question per meaning, starting with the main one.',
          'Satu pertanyaan untuk tiap makna, dimulai dari makna utama.',
        )}
      </p>
    </div>
  );
}

function IntroWays() {
  const t = useText();
  const text = t(
    'Type in kanji (食べる), kana (たべる), or romaji (taberu).',
    'Ketik dalam kanji (食べる), kana (たべる), atau romaji (taberu).',
  );
  return (
    <p className={styles.quiet}>
      <MixedText text={text} />
    </p>
  );
}

function IntroTips({ tips: shown }: { tips: readonly Both[] }) {
  const t = useText();
  return (
    <div className={styles.tips}>
      <h3>Tips</h3>
      <ul>
        {shown.map((tip) => (
          <li key={tip.en}>{t(tip)}</li>
        ))}
      </ul>
    </div>
  );
}

export const wordNotFound = both(
  'Word not found. Try another word.',
  'Kata tidak ditemukan. Coba kata lain.',
);

function WordNotFoundPane({
  query,
  suggestions,
  onPick,
}: {
  query: string;
  suggestions: readonly DiscoverySuggestion[];
  onPick: (word: string) => void;
}) {
  const t = useText();
  return (
    <div className={styles.missing}>
      <Note icon={searchOffIcon} title={t(wordNotFound)}>
        <span lang="ja">{query}</span>
      </Note>
      {suggestions.length > 0 && (
        <fieldset aria-label={t('Word suggestions', 'Saran kata')}>
          <p className={styles.quiet}>{t('Did you mean:', 'Mungkin maksudmu:')}</p>
          <div className={styles.chips}>
            {suggestions.map((suggestion) => (
              <SuggestionChip
                key={`${suggestion.expression} ${suggestion.kana}`}
                suggestion={suggestion}
                onTap={() => onPick(suggestion.expression)}
              />
            ))}
          </div>
        </fieldset>
      )}
    </div>
  );
}

const SuggestionChip = ({
  suggestion: { expression, kana },
  onTap,
}: {
  suggestion: DiscoverySuggestion;
  onTap: () => void;
}) => (
  <Pressable className={styles.chip} onTap={onTap}>
    <span lang="ja">{expression}</span>
    {kana && <small lang="ja">{kana}</small>}
  </Pressable>
);

function DiscoveryFailurePane({ failure, onRetry }: { failure: ApiFailure; onRetry: () => void }) {
  const t = useText();
  const { icon, tone, title, body, action } = errorCopyFor(failure);
  const retry = action === 'retry' && (
    <Button look="plain" onTap={onRetry}>
      {t('Try again', 'Coba lagi')}
    </Button>
  );
  return (
    <Note tone={tone} icon={icon} title={t(title)} action={retry}>
      {body && t(body)}
    </Note>
  );
}
