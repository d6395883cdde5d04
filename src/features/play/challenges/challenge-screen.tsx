import { useEffect, useState } from 'react';

import { ReadingView } from '../../../core/data/status/reading-view';
import { Button } from '../../../core/design/components/button';
import { SessionPage } from '../../../core/design/components/session-page';
import { LoadingStateView } from '../../../core/design/components/states';
import { useIsBusy } from '../../../core/design/overlay/command';
import { isMissing } from '../../../core/network/consequences';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useStillInFront } from '../../../core/router/page-in-front';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import {
  answeringChallenge,
  begunAnswers,
  challengeProvider,
  challengesProvider,
  type BegunAnswers,
  type Challenge,
} from '../data/challenges';
import { VersusQuestionView } from '../match/question-view';

import styles from './challenges.module.css';

/** The questions of a challenge, without haste: one can go back until they are sent. */
export function ChallengeScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const router = useRouter();
  const challenge = challengeProvider(id);
  const isThere = useWatch(challenge, ({ known }) => known !== null);
  const close = () => router.go(to('/play/challenge'));
  const content = (
    <ReadingView
      of={challenge}
      skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
      missing={<NothingToAnswer onClose={close} />}
      note={null}
    >
      {(found) =>
        found.questions.length > 0 ? (
          <ChallengeQuestions challenge={found} onClose={close} />
        ) : (
          <NothingToAnswer onClose={close} />
        )
      }
    </ReadingView>
  );
  if (isThere) return content;
  return (
    <SessionPage title={t('Challenge', 'Tantangan')} onClose={close}>
      {content}
    </SessionPage>
  );
}

/** Answered before, too late or long gone: the list says how it stands. */
function NothingToAnswer({ onClose }: { onClose: () => void }) {
  useEffect(onClose, []); // oxlint-disable-line react/exhaustive-deps -- once
  return null;
}

function ChallengeQuestions({
  challenge: { id, questions },
  onClose,
}: {
  challenge: Challenge;
  onClose: () => void;
}) {
  const t = useText();
  const [, challenges] = useNotifier(challengesProvider);
  const isSubmitting = useIsBusy(answeringChallenge(id));
  const [kept, draft] = useNotifier(begunAnswers(id));
  const [begun, setBegun] = useState(kept); // its own: what was sent is dropped before the page has closed
  const answers = questions.map((_, place): unknown => begun.answers[place] ?? null);
  const index = Math.min(begun.index, questions.length - 1);
  const isStillHere = useStillInFront();
  const isLast = index === questions.length - 1;
  const change = (now: BegunAnswers) => {
    setBegun(now);
    draft.write(now);
  };
  const goTo = (place: number) => change({ ...begun, index: place });
  const keep = (answer: unknown) =>
    change({ answers: answers.with(index, answer), index: isLast ? index : index + 1 });
  const submit = async () => {
    const answer = await challenges.submitChallengeAnswers(id, answers);
    if (!answer || !isStillHere()) return;
    // Where it is refused everything stays in its place, to be sent again, unless the challenge has gone.
    if (answer.is === 'Ok' || isMissing(answer.failure)) onClose();
  };
  const given = answers[index];
  return (
    <SessionPage
      ownsScroll
      title={t(
        `Question ${index + 1} of ${questions.length}`,
        `Soal ${index + 1} dari ${questions.length}`,
      )}
      progress={(index + 1) / questions.length}
      onClose={onClose}
      footer={
        <div className={styles.steps}>
          {index > 0 && (
            <Button look="plain" onTap={() => goTo(index - 1)}>
              {t('Back', 'Kembali')}
            </Button>
          )}
          {isLast ? (
            <Button disabled={isSubmitting} onTap={() => void submit()}>
              {isSubmitting ? t('Saving...', 'Menyimpan...') : t('Submit', 'Kirim')}
            </Button>
          ) : (
            <Button look="tonal" onTap={() => goTo(index + 1)}>
              {t('Next', 'Lanjut')}
            </Button>
          )}
        </div>
      }
    >
      <div className={styles.question}>
        <VersusQuestionView
          key={index}
          question={questions[index] ?? {}}
          answered={false}
          given={given}
          correct={null}
          isKeptAtOnce={isLast}
          onAnswer={keep}
        />
      </div>
    </SessionPage>
  );
}
