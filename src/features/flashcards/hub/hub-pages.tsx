import { useState } from 'react';

import { useIsBeginner } from '../../../core/account/chosen-level';
import { ForLearners } from '../../../core/account/for-learners';
import { useGuestLessons } from '../../../core/account/guest-lessons';
import { Button } from '../../../core/design/components/button';
import { styleIcon, languageJapaneseKanaIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { usePageShown, useRouter } from '../../../core/router/context';
import type { At } from '../../../core/router/places';
import { both, useText } from '../../../core/text/language';
import { useNextLesson } from '../../learn/path/next-lesson';
import { decks } from '../data/review-decks';
import { ReviewSessionScreen } from '../session/review-session-screen';
import type { ReviewLaunchRequest } from '../types';
import { useFreshHub } from './fresh-hub';
import { KanaMap } from './kana-map';
import { KanaWall } from './kana-wall';
import { ReviewHubBody, type ReviewHubBodyProps } from './review-hub-body';
import { launchFromLink } from './review-launch';

/** All decks. A link may name a deck or a card to begin with. */
export function FlashcardHubPage({ query }: At) {
  const t = useText();
  return (
    <ForLearners
      icon={styleIcon}
      watermark="札"
      title={t('Flashcards', 'Flashcard')}
      invitation={t(
        "Sign in to review the words you've collected.",
        'Masuk untuk mengulang kata di koleksimu.',
      )}
    >
      <Hub
        link={query}
        title={t('Flashcards', 'Flashcard')}
        caption="札"
        icon={styleIcon}
        decks={decks}
      />
    </ForLearners>
  );
}

export function KanaHubPage() {
  const t = useText();
  return (
    <ForLearners
      figure={<KanaWall />}
      title={t('Kana practice', 'Latihan kana')}
      invitation={t(
        'Hiragana and katakana, from the basic chart to dakuten and combinations.',
        'Hiragana dan katakana, dari huruf dasar sampai dakuten dan kombinasi.',
      )}
      meanwhile={<FirstLessonButton />}
    >
      <Hub
        title={t('Kana practice', 'Latihan kana')}
        caption="かな"
        icon={languageJapaneseKanaIcon}
        decks={['kana']}
        whileEmpty={<FirstLessonButton />}
        map={<KanaMap />}
      />
    </ForLearners>
  );
}

function FirstLessonButton() {
  const t = useText();
  const isBeginner = useIsBeginner();
  const hasBegun = useGuestLessons().length > 0;
  const lesson = useNextLesson();
  const label = !isBeginner
    ? both('Open lessons', 'Buka pelajaran')
    : hasBegun
      ? both('Continue lesson', 'Lanjutkan pelajaran')
      : both('Start the first lesson', 'Mulai pelajaran pertama');
  return (
    <Button busy={lesson.isAwaited} onTap={lesson.open}>
      {t(label)}
    </Button>
  );
}

/** Shows the decks, and in their place the session that was started from them. */
function Hub({ link, ...body }: Omit<ReviewHubBodyProps, 'onStart'> & { link?: URLSearchParams }) {
  const router = useRouter();
  const [{ hub, isLoading, isFetching }, controller] = useFreshHub();
  const [launch, setLaunch] = useState<ReviewLaunchRequest | null>(null);
  const [followed, follow] = useState<URLSearchParams>();
  // Each visit brings a new link, also to a page that was open all the time.
  if (usePageShown() && link && link !== followed && !isLoading && !launch) {
    const wanted = launchFromLink(link, hub);
    // On a new device its cards may still be on their way.
    if (wanted || !isFetching) {
      follow(link);
      setLaunch(wanted);
    }
  }
  const start = (request: ReviewLaunchRequest) => {
    follow(link); // the learner did not wait for it
    setLaunch(request);
  };
  if (!launch) return <ReviewHubBody {...body} onStart={start} />;
  const exit = () => {
    setLaunch(null);
    if (link && link.size > 0) router.go(to('/flashcard')); // else a reload would follow it again
    void controller.loadReviewHub();
  };
  return <ReviewSessionScreen request={launch} onStart={setLaunch} onExit={exit} />;
}
