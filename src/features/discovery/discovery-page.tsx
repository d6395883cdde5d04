import { useEffect, useRef, useState } from 'react';

import { isSignedOut } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { SearchField } from '../../core/design/components/search-field';
import { arrowForwardIcon } from '../../core/design/icons/catalogue';
import { goToSignIn, openDictionaryEntry, popOrGoHome } from '../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../core/practice/practice-frame';
import { PracticeStatusView } from '../../core/practice/practice-status-notice';
import { usePracticeRecovery } from '../../core/practice/recovery';
import { currentItem, currentItemAnswered } from '../../core/practice/session-figures';
import { useRouter } from '../../core/router/context';
import { useNotifier, useWatch } from '../../core/state/react';
import { both, useText, type Both } from '../../core/text/language';
import { DiscoveryBody } from './discovery-body';
import { discoveryControllerProvider, type DiscoveryController } from './discovery-controller';
import { DiscoveryFinishView } from './discovery-finish-view';
import { wordNotFound } from './discovery-slot-view';
import { guestSearches, hasNextChallenge, type DiscoveryState } from './discovery-state';

/** Looks up a word and asks what it means. Open to guests, who get a taste of it. */
export function DiscoveryPage() {
  const t = useText();
  const router = useRouter();
  const [state, discovery] = useNotifier(discoveryControllerProvider);
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const recover = usePracticeRecovery({
    dismiss: () => discovery.dismiss(),
    retry: () => void discovery.retryDiscovery(),
    restart: () => discovery.restartDiscovery(),
    widenRange: () => void discovery.searchAllLevels(),
  });
  const { session, isFinished } = state;
  const visit = {
    state,
    discovery,
    isGuest,
    isAtLimit: isGuest && state.ledger.searches >= guestSearches,
    openEntry: (wordId: number) => openDictionaryEntry(router, wordId),
    onSignIn: () => goToSignIn(router),
  };
  const announcement = announcementOf(state);
  return (
    <PracticeFrame
      {...framedSession(session, announcement && t(announcement))}
      {...(state.slot.is === 'suggestions' && { announcement: t(wordNotFound) })}
      confirmLeave={false}
      title={t('Discover', 'Eksplorasi')}
      clock={discovery.serverNow}
      onDeadlinePassed={() => discovery.expireChallenges()}
      onRecovery={recover}
      onExit={() => popOrGoHome(router)}
      footer={
        !isFinished && (
          <DiscoveryNextBar state={state} discovery={discovery} isAtLimit={visit.isAtLimit} />
        )
      }
    >
      {session.status?.placement === 'screen' ? (
        <PracticeStatusView shape={session.status} onRecovery={recover} />
      ) : isFinished ? (
        <DiscoveryFinishView {...visit} onHome={() => router.go('/')} />
      ) : (
        <DiscoveryBody {...visit} />
      )}
    </PracticeFrame>
  );
}

/** The next question; after the last one, and before any, the next word. */
function DiscoveryNextBar({
  state,
  discovery,
  isAtLimit,
}: {
  state: DiscoveryState;
  discovery: DiscoveryController;
  isAtLimit: boolean;
}) {
  const t = useText();
  const [typed, type] = useState('');
  const { session, isAnswering } = state;
  const bar = useRef<HTMLDivElement>(null);
  const isAnswered = currentItemAnswered(session);
  // By keyboard all that is chosen for the next search would lie in between.
  useEffect(() => {
    if (isAnswered && document.activeElement?.matches('fieldset > button:focus-visible'))
      bar.current?.querySelector<HTMLElement>('button, input')?.focus({ preventScroll: true });
  }, [isAnswered]);
  return (
    <div ref={bar}>
      {hasNextChallenge(state) && isAnswered ? (
        <Button wide icon={arrowForwardIcon} onTap={() => discovery.nextChallenge()}>
          {t('Next', 'Lanjut')}
        </Button>
      ) : (
        <DiscoverySearchBar
          enabled={!isAtLimit && !isAnswering && session.phase !== 'loading'}
          typed={typed}
          onType={type}
          onSearch={() => void discovery.searchWord(typed)}
        />
      )}
    </div>
  );
}

function DiscoverySearchBar({
  enabled,
  typed,
  onType,
  onSearch,
}: {
  enabled: boolean;
  typed: string;
  onType: (text: string) => void;
  onSearch: () => void;
}) {
  const t = useText();
  const search = () => {
    if (typed.trim() === '') return;
    onType('');
    onSearch();
  };
  return (
    <fieldset disabled={!enabled}>
      <SearchField
        main
        hint={t('e.g. 食べる, たべる, taberu', 'cth. 食べる, たべる, taberu')}
        submitLabel={t('Search a Japanese word', 'Cari kata bahasa Jepang')}
        value={typed}
        onChange={onType}
        onSubmit={search}
      />
    </fieldset>
  );
}

function announcementOf({ verdict, session }: DiscoveryState): Both | null {
  if (!verdict) return null;
  const { expression, choices = [] } = currentItem(session) ?? {};
  const answer = choices.find(({ senseId }) => senseId === verdict.correctSenseId)?.text;
  if (!verdict.correct) {
    return answer
      ? both(`Incorrect: the answer is ${answer}.`, `Salah. Jawabannya: ${answer}.`)
      : both('Incorrect.', 'Salah.');
  }
  return verdict.collected && expression
    ? both(
        `Correct, ${expression} is now in your collection.`,
        `Benar, ${expression} masuk ke koleksimu.`,
      )
    : both('Correct.', 'Benar.');
}
