import { useState } from 'react';

import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { Button } from '../../../core/design/components/button';
import { SessionPage } from '../../../core/design/components/session-page';
import { Spinner } from '../../../core/design/components/spinner';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { to } from '../../../core/places';
import { LiveRegion } from '../../../core/practice/live-region';
import { textOrNull } from '../../../core/records/json/values';
import { BackHandlerScope } from '../../../core/router/back-handlers';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { matchControllerProvider, type MatchController } from '../live/match-controller';
import type { MatchState } from '../live/match-state';
import { versusLinkProvider } from '../live/versus-link';
import { outcomeText } from './answer-feedback';
import { useCalledBack } from './called-back';
import { CountdownView } from './countdown-view';
import { ForfeitSheet } from './forfeit-sheet';
import { useLeaveRoomQuestion } from './leave-room-question';
import { MatchResultView, resultText } from './match-result-view';
import { PlayerChipRow } from './player-chip-row';
import { isLearner, playersAsSeen } from './players';
import { PlayingView } from './playing-view';
import { QuestionTimeBar } from './question-time';
import { SignedOutView } from './signed-out-view';
import { WaitingRoomView } from './waiting-room-view';

import styles from './match.module.css';

interface Place {
  readonly params: { readonly matchId: string };
}

/** One live match, from its waiting room to its result. */
export function MatchScreen({ params }: Place) {
  const accountId = useWatch(sessionProvider, accountIdOf);
  const [lastId, setLastId] = useState(accountId);
  if (accountId !== null && accountId !== lastId) setLastId(accountId);
  const isSignedOut = accountId === null && lastId !== null;
  return isSignedOut ? <SignedOutView /> : <LiveMatch params={params} />;
}

function LiveMatch({ params }: Place) {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  const [state, match] = useNotifier(matchControllerProvider(params.matchId));
  const accountId = useWatch(sessionProvider, accountIdOf);
  const isCut = useWatch(versusLinkProvider) === 'reconnecting';
  const { phase } = state;
  const isRunning = runs(state);
  useCalledBack();
  const goBack = () => router.go(placeBehind(state));
  const confirmForfeit = async () => {
    const isRated = state.matchType === 'quick' || state.matchType === 'ranked';
    const isSure = await overlays.sheet<boolean>(t('Forfeit', 'Menyerah'), (close) => (
      <ForfeitSheet isRated={isRated} onAnswer={close} />
    ));
    // Whoever has won meanwhile gives up nothing, and sees it.
    if (!isSure || match.state.phase === 'result') return;
    match.forfeitMatch();
    goBack();
  };
  const askToLeaveRoom = useLeaveRoomQuestion();
  const leaveRoom = async () => {
    if (state.tournamentId !== null) return goBack(); // their place in it stays
    if (!(await askToLeaveRoom(state))) return;
    if (runs(match.state)) return confirmForfeit(); // it has begun meanwhile, and is not left for nothing
    match.forfeitMatch(); // nobody waits for who has left the room
    goBack();
  };
  const leave = () => {
    if (phase === 'result') goBack();
    else void (isRunning ? confirmForfeit() : leaveRoom());
  };
  return (
    <SessionPage
      ownsScroll
      title={titleOf(state, t)}
      closeLabel={t('Leave', 'Tinggalkan')}
      onClose={leave}
      footer={<MatchFooter state={state} match={match} accountId={accountId} onBack={goBack} />}
    >
      <LiveRegion text={spokenOf(state, accountId, t)} />
      <BackHandlerScope onBack={isRunning ? () => void confirmForfeit() : goBack} />
      <div className={styles.match}>
        {isCut && phase !== 'result' && <ReconnectingStrip />}
        {phase === 'playing' && (
          <div className={styles.standing}>
            <PlayerChipRow players={playersAsSeen(state, accountId)} accountId={accountId} />
            <QuestionTimeBar deadline={state.questionDeadline} total={state.timePerQuestion} />
          </div>
        )}
        <PhaseBody state={state} match={match} accountId={accountId} />
      </div>
    </SessionPage>
  );
}

const placeBehind = ({ tournamentId: id }: MatchState): string =>
  id === null ? to('/play/versus') : to('/play/tournament/:id', { id });

const runs = ({ phase }: MatchState) => phase === 'countdown' || phase === 'playing';

interface PhaseProps {
  readonly state: MatchState;
  readonly match: MatchController;
  readonly accountId: string | null;
}

function PhaseBody({ state, match, accountId }: PhaseProps) {
  switch (state.phase) {
    case 'lobby':
    case 'preGame':
      return <WaitingRoomView state={state} accountId={accountId} />;
    case 'countdown':
      return <CountdownView state={state} accountId={accountId} />;
    case 'playing':
      return <PlayingView state={state} match={match} />;
    case 'result':
      return <MatchResultView state={state} accountId={accountId} />;
  }
}

/** The one thing to do, under the thumb. Nothing while a match runs. */
function MatchFooter({ state, match, accountId, onBack }: PhaseProps & { onBack: () => void }) {
  const t = useText();
  const { phase, players } = state;
  if (runs(state)) return null;
  if (phase === 'result') {
    return (
      <Button wide onTap={onBack}>
        {state.tournamentId === null
          ? t('Back to Versus', 'Kembali ke Versus')
          : t('To the bracket', 'Lihat bagan')}
      </Button>
    );
  }
  const own = players.find((player) => isLearner(player, accountId));
  const isReady = state.isReady || own?.ready === true;
  return (
    <Button wide disabled={!own || isReady} onTap={() => match.sendReady()}>
      {isReady ? t('Waiting for others...', 'Menunggu pemain lain...') : t('Ready up', 'Siap main')}
    </Button>
  );
}

function ReconnectingStrip() {
  const t = useText();
  return (
    <output className={styles.strip}>
      <Spinner size={12} />
      {t(
        'Connection lost. Reconnecting to the match...',
        'Koneksi terputus. Menyambungkan kembali ke pertandingan...',
      )}
    </output>
  );
}

function titleOf(state: MatchState, t: ReturnType<typeof useText>) {
  const { phase, index, totalQuestions } = state;
  if (phase === 'lobby' || phase === 'preGame') return t('Waiting room', 'Ruang tunggu');
  if (phase !== 'playing' || totalQuestions <= 0) return t('Match', 'Pertandingan');
  const number = Math.min(index + 1, totalQuestions);
  return t(`Question ${number} of ${totalQuestions}`, `Soal ${number} dari ${totalQuestions}`);
}

/**
 * What changes by itself is read aloud: what became of an answer, what is asked next, and how it ended. The Japanese of
 * a question has the focus, and so a voice of its own.
 */
function spokenOf(state: MatchState, accountId: string | null, t: ReturnType<typeof useText>) {
  const { phase, lastOutcome, raceMode } = state;
  if (phase === 'result') return t(resultText(state, accountId));
  if (phase !== 'playing') return null;
  if (!lastOutcome) return [titleOf(state, t), taskOf(state)].filter(Boolean).join('. ');
  const verdict = t(outcomeText(lastOutcome));
  return raceMode ? `${verdict} ${titleOf(state, t)}` : verdict; // in a race both come at once
}

/** Null where it is the question itself, as for a sentence in pieces. */
function taskOf({ questions, index }: MatchState): string | null {
  const { type, instruction } = questions[index] ?? {};
  return type === 'sentence_builder' ? null : textOrNull(instruction);
}
