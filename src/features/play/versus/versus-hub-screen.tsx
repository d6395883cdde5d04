import { useEffect, useState } from 'react';

import { useChosenLevel } from '../../../core/account/chosen-level';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { sportsEsportsIcon } from '../../../core/design/icons/catalogue';
import { usePageShown } from '../../../core/router/context';
import { useWhenShown } from '../../../core/router/page-refresh';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { queueControllerProvider } from '../live/queue-controller';
import { versusSocketProvider } from '../live/versus-socket';
import { useAnswersCalls } from './answers-calls';
import { MatchStartPanel } from './match-start-panel';
import { ModePicker, VersusLevelPicker } from './mode-picker';
import { liveModes, type LiveMode } from './modes';
import { QueueSearchPanel } from './queue-search-panel';
import { VersusNotices } from './versus-notices';

import styles from './versus.module.css';

/** Where live matches begin. */
export function VersusHubScreen() {
  const t = useText();
  const [state, queue] = useNotifier(queueControllerProvider);
  const [mode, setMode] = useState<LiveMode>('speedQuiz');
  const [level, setLevel] = useChosenLevel();
  const line = useWatch(versusSocketProvider);
  const isShown = usePageShown();
  useEffect(() => (isShown ? line.hold() : undefined), [line, isShown]);
  useWhenShown(() => queue.forgetMatch());
  useAnswersCalls();
  useEffect(() => () => queue.forgetRefusal(), [queue]);
  return (
    <PageFrame>
      <PageHeader
        icon={sportsEsportsIcon}
        title={t('Versus mode', 'Mode Versus')}
        caption="対戦"
        subtitle={t(
          'Answer Japanese questions head to head against other players or a bot.',
          'Tanding soal bahasa Jepang melawan pemain lain atau bot.',
        )}
      />
      <div className={styles.hub}>
        <VersusNotices queue={state} />
        {state.activity === 'inQueue' || state.isFound ? (
          <QueueSearchPanel queue={state} onStop={() => queue.leaveQueue()} />
        ) : (
          <>
            <ModePicker modes={liveModes} selected={mode} onSelect={setMode} />
            <VersusLevelPicker selected={level} onSelect={setLevel} />
            <MatchStartPanel mode={mode} level={level} queue={queue} asked={state.asked} />
          </>
        )}
      </div>
    </PageFrame>
  );
}
