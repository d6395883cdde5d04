import { useEffect } from 'react';

import { replayMascotState } from '../../../core/mascot/animator';
import { useMascotAnimator } from '../../../core/mascot/companion';
import { MascotView } from '../../../core/mascot/mascot-view';

import styles from './shop-entrance.module.css';

/** Karasu comes out from under the curtain of a shop that is open. */
export function ShopEntrance({ isForReturn }: { isForReturn: boolean }) {
  const karasu = useMascotAnimator('karasu');
  useEffect(() => {
    replayMascotState(karasu, isForReturn ? 'greetWelcomeBack' : 'greetWelcomeFirstTime');
  }, [karasu, isForReturn]);
  return (
    <div className={styles.entrance} aria-hidden="true">
      <div className={styles.host}>
        <MascotView animator={karasu} size="lg" />
      </div>
      <div className={styles.curtain} lang="ja">
        {Array.from(isForReturn ? 'おかえり' : 'ようこそ', (kana) => (
          <span key={kana}>{kana}</span>
        ))}
      </div>
    </div>
  );
}
