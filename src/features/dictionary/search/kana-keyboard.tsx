import { useState } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { FilterPill } from '../../../core/design/components/level-filter';
import { Pressable } from '../../../core/design/components/pressable';
import { backspaceIcon } from '../../../core/design/icons/catalogue';
import { KanaScript } from '../../../core/models/learn';
import { kanaTable } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';

import styles from './kana-keyboard.module.css';

const names: Readonly<Record<KanaScript, string>> = { hiragana: 'Hiragana', katakana: 'Katakana' };

/** For learners whose phone has no Japanese keyboard. It only tells what was pressed. */
export function KanaKeyboard({
  onKey,
  onDelete,
}: {
  onKey: (kana: string) => void;
  onDelete: () => void;
}) {
  const t = useText();
  const [script, setScript] = useState<KanaScript>('hiragana');
  return (
    <section className={styles.keyboard} data-keyboard>
      <div className={styles.tabs}>
        {KanaScript.members.map((one) => (
          <FilterPill
            key={one}
            label={names[one]}
            selected={one === script}
            onTap={() => setScript(one)}
          />
        ))}
        <IconButton
          icon={backspaceIcon}
          size={20}
          label={t('Delete a character', 'Hapus satu karakter')}
          onTap={onDelete}
        />
      </div>
      <div className={styles.keys} lang="ja">
        {kanaTable()
          .filter((entry) => entry.script === script)
          .map(({ kana }) => (
            <Pressable key={kana} feel="chip" onTap={() => onKey(kana)}>
              {kana}
            </Pressable>
          ))}
      </div>
    </section>
  );
}
