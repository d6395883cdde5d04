import { useRef, useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { FloatingButton } from '../../../core/design/components/floating-button';
import { addIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { challengesProvider, sendingChallenge } from '../data/challenges';
import { ModePicker, VersusLevelPicker } from '../versus/mode-picker';
import type { LiveMode } from '../versus/modes';

import styles from './challenges.module.css';

/** What can be answered without a rival beside one. */
const modes = ['speedQuiz', 'vocabShowdown', 'sentenceBuilder'] as const;

interface Terms {
  readonly mode: LiveMode;
  readonly level: JlptLevel;
}

export function SendChallengeButton() {
  const t = useText();
  const overlays = useOverlays();
  const [, challenges] = useNotifier(challengesProvider);
  const isSending = useIsBusy(sendingChallenge);
  const terms = useRef<Terms>({ mode: 'speedQuiz', level: 'n5' });
  const label = t('Send a challenge', 'Kirim tantangan');
  const choose = async () => {
    const isSure = await overlays.sheet<boolean>(label, (close) => (
      <ChallengeSheet
        start={terms.current}
        onChange={(changed) => (terms.current = changed)}
        onSend={() => close(true)}
      />
    ));
    if (isSure) await challenges.sendChallenge(terms.current.mode, terms.current.level);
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
  start: Terms;
  onChange: (terms: Terms) => void;
  onSend: () => void;
}) {
  const t = useText();
  const [terms, setTerms] = useState(start);
  const choose = (changes: Partial<Terms>) => {
    const changed = { ...terms, ...changes };
    setTerms(changed);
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
        <ModePicker modes={modes} selected={terms.mode} onSelect={(mode) => choose({ mode })} />
        <VersusLevelPicker selected={terms.level} onSelect={(level) => choose({ level })} />
      </div>
    </SheetContent>
  );
}
