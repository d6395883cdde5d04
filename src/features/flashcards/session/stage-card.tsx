import { useEffect, useState } from 'react';

import { useOverlays } from '../../../core/design/overlay/overlays';
import type { ReviewGrade } from '../../../core/models/flashcards';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { soundCuesProvider } from '../../../core/senses/sound-cues';
import { audioDuckerProvider } from '../../../core/senses/speech';
import { useScope, useWatch } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import { showTextLookupSheet } from '../../lookup/text-lookup-sheet';
import { CardFace } from '../card/card-face';
import { clozeText, type ClozeAnswer } from '../card/cloze-answer';
import { ReviewCard, type CardPlace } from '../card/review-card';
import type { StudyCard } from '../types';

const noEntry = both(
  'Kana and grammar cards have no dictionary entry to open.',
  'Kartu kana dan tata bahasa tidak punya entri kamus untuk dibuka.',
);

/** A card with both of its sides. A sentence that was filled in turns it over. */
export function StageCard({
  item: { content, card },
  place,
  isRevealed,
  onReveal,
  onSwipe,
}: {
  item: StudyCard;
  place: CardPlace;
  isRevealed: boolean;
  onReveal: () => void;
  onSwipe: ((grade: ReviewGrade) => void) | null;
}) {
  const router = useRouter();
  const scope = useScope();
  const overlays = useOverlays();
  const sounds = useWatch(soundCuesProvider);
  const voice = useWatch(audioDuckerProvider);
  useEffect(() => {
    if (place === 'leaving') voice.stopSpeech(); // it would go on over the next card
  }, [place, voice]);
  const [clozeAnswer, setClozeAnswer] = useState<ClozeAnswer>();
  const lookUp = () => {
    if (content.kind === 'word') {
      void router.push(to('/dictionary/:id', { id: String(content.wordId) }));
    } else if (content.kind === 'grammar' && content.cloze) {
      void showTextLookupSheet(scope, overlays, clozeText(content.cloze, isRevealed));
    } else {
      overlays.notice(noEntry, undefined, 'upper');
    }
  };
  const face = {
    content,
    state: card.state,
    isOnTop: place === 'top',
    clozeAnswer,
    onClozeAnswered(answer: ClozeAnswer) {
      sounds.playCues([answer.isCorrect ? 'correct' : 'wrong']);
      setClozeAnswer(answer);
      onReveal();
    },
  };
  return (
    <ReviewCard
      place={place}
      front={<CardFace {...face} side="front" isSaid={face.isOnTop && !isRevealed} />}
      back={<CardFace {...face} side="back" isSaid={face.isOnTop && isRevealed} />}
      isRevealed={isRevealed}
      onReveal={onReveal}
      onLongPress={lookUp}
      onSwipe={onSwipe}
    />
  );
}
