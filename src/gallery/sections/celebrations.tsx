/*
 * Sets off the celebrations by hand. Confetti is local to its box and driven by a counter, while
 * the larger spectacles are sent to a shared controller, next to which an overlay is mounted to
 * show them.
 */
import { useState } from 'react';

import { ConfettiBurst } from '../../core/design/celebrations/confetti-burst';
import { spectacleProvider } from '../../core/design/celebrations/spectacle-controller';
import { SpectacleOverlay } from '../../core/design/celebrations/spectacle-overlay';
import { Button } from '../../core/design/components/button';
import { Seal } from '../../core/design/components/seal';
import { Spectacle } from '../../core/models/design';
import { useScope } from '../../core/state/react';
import { both, useText } from '../../core/text/language';
import { Example } from '../example';

import styles from './drawings.module.css';

/**
 * Looked up by spectacle kind, so each member of Spectacle needs an entry. These use both instead
 * of t, because no hook can run outside a component; t picks the text later.
 */
const titles = {
  levelUp: both('Level up', 'Naik level'),
  masteryReached: both('Mastered', 'Dikuasai'),
  stationCleared: both('Station cleared', 'Stasiun tuntas'),
  tierPromotion: both('Promoted', 'Naik peringkat'),
  versusResult: both('You won', 'Kamu menang'),
};

export function Celebrations() {
  const t = useText();
  const spectacles = useScope().control(spectacleProvider);
  // Counts the throws and is also the key of ConfettiBurst. The first press takes it from 0 to 1,
  // which makes it active; each later press changes the key, so React mounts a fresh burst that
  // starts over.
  const [thrown, again] = useState(0);
  return (
    <>
      <Example name="ConfettiBurst" use="Over a result that was hard to reach. It takes no taps.">
        <div className={styles.box} style={{ height: 240 }}>
          <ConfettiBurst key={thrown} active={thrown > 0} count={24} />
        </div>
        <Button look="line" onTap={() => again(thrown + 1)}>
          {t('Confetti', 'Konfeti')}
        </Button>
      </Example>
      <Example
        name="SpectacleOverlay"
        use="Celebrates over the whole application; rarely, and never two at once."
      >
        {Spectacle.members.map((kind) => (
          <Button
            key={kind}
            look="line"
            onTap={() =>
              spectacles.showSpectacle({
                kind,
                title: titles[kind],
                subtitle: both('You reached Level 12', 'Kamu mencapai Level 12'),
                ...(kind === 'stationCleared' ? { figure: Stamp } : {}),
              })
            }
          >
            {t(titles[kind])}
          </Button>
        ))}
        <SpectacleOverlay particleLimit={36} />
      </Example>
    </>
  );
}

/**
 * Passed as a component, not as an element. It may stand below Celebrations because it is read
 * only at a press, when the module has long been loaded.
 */
const Stamp = () => <Seal glyph="済" size="large" />;
