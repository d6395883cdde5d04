import { useRef, useState } from 'react';

import { chosenLevelProvider, useChosenLevel } from '../../../core/account/chosen-level';
import { Button } from '../../../core/design/components/button';
import { FloatingButton } from '../../../core/design/components/floating-button';
import { addIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useNotifier, useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { challengesProvider, sendingChallenge } from '../data/challenges';
import { ModePicker, VersusLevelPicker } from '../versus/mode-picker';
import type { LiveMode } from '../versus/modes';

import styles from './challenges.module.css';

/** What can be answered without a rival beside one. */
const modes = ['speedQuiz', 'vocabShowdown', 'sentenceBuilder'] as const;

export function SendChallengeButton() {
  const t = useText();
  const overlays = useOverlays();
  const [, challenges] = useNotifier(challengesProvider);
  const isSending = useIsBusy(sendingChallenge);
  const scope = useScope();
  const mode = useRef<LiveMode>('speedQuiz');
  const label = t('Send a challenge', 'Kirim tantangan');
  const choose = async () => {
    const isSure = await overlays.sheet<boolean>(label, (close) => (
      <ChallengeSheet
        start={mode.current}
        onChange={(changed) => (mode.current = changed)}
        onSend={() => close(true)}
      />
    ));
    if (isSure) await challenges.sendChallenge(mode.current, scope.read(chosenLevelProvider));
  };
  return (
    <FloatingButton icon={addIcon} busy={isSending} onTap={() => void choose()}>
      {label}
    </FloatingButton>
  );
}

/** The choice outlives the sheet: next time it stands there again. */
function ChallengeSheet({
  start,
  onChange,
  onSend,
}: {
  start: LiveMode;
  onChange: (mode: LiveMode) => void;
  onSend: () => void;
}) {
  const t = useText();
  const [mode, setMode] = useState(start);
  const [level, chooseLevel] = useChosenLevel();
  const chooseMode = (changed: LiveMode) => {
    setMode(changed);
    onChange(changed);
  };
  return (
    <SheetContent
      title={t('Send a challenge', 'Kirim tantangan')}
      footer={
        <Button wide onTap={onSend}>
          {t('Open to anyone', 'Terbuka untuk siapa saja')}
        </Button>
      }
    >
      <div className={styles.terms}>
        <ModePicker modes={modes} selected={mode} onSelect={chooseMode} />
        <VersusLevelPicker selected={level} onSelect={chooseLevel} />
      </div>
    </SheetContent>
  );
}
