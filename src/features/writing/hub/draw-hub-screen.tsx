import { useState } from 'react';

import { accountIdOf } from '../../../core/account/account';
import { useChosenLevel, useIsBeginner } from '../../../core/account/chosen-level';
import { sessionProvider } from '../../../core/account/session';
import { useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { FilterPill, LevelFilterStrip } from '../../../core/design/components/level-filter';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { drawIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { DrawIntent, type CatalogPage, type DrawCatalogScript } from '../data/draw-repository';
import { drawCatalog, drawQueue } from './draw-catalog';
import { DrawCatalogGrid } from './draw-catalog-grid';
import { GuestModes, LearnerModes } from './draw-modes';

import styles from './hub.module.css';

const mostCharacters = 10;

const scripts: readonly (readonly [DrawCatalogScript, string])[] = [
  ['hiragana', 'Hiragana'],
  ['katakana', 'Katakana'],
  ['kanji', 'Kanji'],
];

/** What to write: what is due, what is new, or whatever the learner picks. */
export function DrawHubScreen() {
  const t = useText();
  const router = useRouter();
  const isSignedIn = useWatch(sessionProvider, (session) => accountIdOf(session) !== null);
  const [level, setLevel] = useChosenLevel();
  const isBeginner = useIsBeginner();
  const [script, setScript] = useState<DrawCatalogScript>(isBeginner ? 'hiragana' : 'kanji');
  const [selection, select] = useState<readonly string[]>([]);
  const page: CatalogPage = script === 'kanji' ? { script, level } : { script };
  const refreshCatalog = useRefresh(drawCatalog(page));
  const refreshAll = useRefresh(drawCatalog(page), drawQueue);
  const refresh = isSignedIn ? refreshAll : refreshCatalog;

  const toggleDrawSelection = (character: string) => {
    if (selection.includes(character)) select(selection.filter((one) => one !== character));
    else if (selection.length < mostCharacters) select([...selection, character]);
  };
  const openDrawPractice = (characters: readonly string[], intent: DrawIntent) => {
    const chars = characters.slice(0, mostCharacters).join('');
    void router.push(to('/draw/practice', {}, { chars, intent: DrawIntent.wire[intent] }));
  };
  const Modes = isSignedIn ? LearnerModes : GuestModes;
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/practice')} />
        <PageHeader
          title={t('Writing practice', 'Latihan menulis')}
          caption="書道"
          icon={drawIcon}
          subtitle={t(
            'Learn stroke order and train your hand on kana and kanji.',
            'Pelajari urutan goresan dan latih tanganmu menulis kana dan kanji.',
          )}
        />
        <Modes selection={selection} onStart={openDrawPractice} />
        <div className={styles.filters}>
          {scripts.map(([one, name]) => (
            <FilterPill
              key={one}
              label={name}
              selected={one === script}
              onTap={() => setScript(one)}
            />
          ))}
        </div>
        {script === 'kanji' && <LevelFilterStrip level={level} onSelect={setLevel} />}
        <DrawCatalogGrid
          page={page}
          selection={selection}
          onToggle={toggleDrawSelection}
          onRetry={() => void refresh()}
        />
      </PageFrame>
    </PullToRefresh>
  );
}
