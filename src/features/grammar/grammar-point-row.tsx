import { LabelChip, Pill } from '../../core/design/components/badges';
import { classes } from '../../core/design/components/classes';
import { MixedText } from '../../core/design/components/mixed-text';
import { Pressable } from '../../core/design/components/pressable';
import { SlideReveal } from '../../core/design/components/slide-reveal';
import { stageNames } from '../../core/design/components/study-badges';
import { addIcon, checkIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useIsBusy } from '../../core/design/overlay/command';
import type { UiLocale } from '../../core/models/account';
import { SrsStage } from '../../core/models/dictionary';
import { useText, useUiLocale } from '../../core/text/language';
import { pointCommand } from './grammar-browse-controller';
import type { GrammarPointDetail, GrammarPointEntry } from './grammar-points';

import styles from './grammar.module.css';

/** One point, with its detail below it while it is open. */
export function GrammarPointRow({
  entry,
  isOpen,
  onTap,
  onToggle,
}: {
  entry: GrammarPointEntry;
  isOpen: boolean;
  onTap: () => void;
  onToggle: () => void;
}) {
  const locale = useUiLocale();
  const { title, level, collected, stage, detail } = entry;
  return (
    <li className={classes(styles.row, collected && styles.collected)}>
      <div className={styles.head}>
        <Pressable className={styles.point} aria-expanded={isOpen} onTap={onTap}>
          <span className={styles.titleLine}>
            <span lang="ja" className={styles.title}>
              {title}
            </span>
            <span className={styles.badges}>
              <LabelChip level={level} />
              {stage && <GrammarStageChip stage={stage} />}
            </span>
          </span>
          {detail && (
            <span className={classes(styles.meaning, !isOpen && styles.short)}>
              <MixedText text={meaningFor(detail, locale)} />
            </span>
          )}
        </Pressable>
        <GrammarCollectToggle entry={entry} onToggle={onToggle} />
      </div>
      <SlideReveal quiet>
        {isOpen && detail && <GrammarPointDetailPanel detail={detail} />}
      </SlideReveal>
    </li>
  );
}

function GrammarStageChip({ stage }: { stage: string }) {
  const t = useText();
  return <Pill tone="muted">{t(stageNames[SrsStage.fromWire(stage) ?? 'new_'])}</Pill>;
}

/** It answers to the first press and rests until the server has. */
function GrammarCollectToggle({
  entry: { id, title, collected },
  onToggle,
}: {
  entry: GrammarPointEntry;
  onToggle: () => void;
}) {
  const t = useText();
  const isBusy = useIsBusy(pointCommand(id));
  const label = collected ? t('Added', 'Ditambahkan') : t('Add', 'Tambah');
  return (
    <Pressable
      feel="chip"
      selected={collected}
      aria-disabled={isBusy}
      aria-label={`${label}, ${title}`}
      className={classes(styles.toggle, collected && styles.added)}
      onTap={onToggle}
    >
      <Icon of={collected ? checkIcon : addIcon} size={16} />
      {label}
    </Pressable>
  );
}

const mostExamples = 3;

function GrammarPointDetailPanel({ detail }: { detail: GrammarPointDetail }) {
  const t = useText();
  const locale = useUiLocale();
  const { structure, examples } = detail;
  const nuance = nuanceFor(detail, locale);
  return (
    <div className={styles.detail}>
      {structure && (
        <section>
          <h3>{t('Pattern', 'Pola')}</h3>
          <p lang="ja">{structure}</p>
        </section>
      )}
      {nuance && (
        <section>
          <h3>{t('Nuance', 'Nuansa')}</h3>
          <p>{nuance}</p>
        </section>
      )}
      {examples.length > 0 && (
        <section>
          <h3>{t('Examples', 'Contoh')}</h3>
          {examples.slice(0, mostExamples).map(({ ja, reading, en, id }) => (
            <div key={ja} className={styles.example}>
              <p lang="ja">{ja}</p>
              {reading && (
                <p lang="ja" className={styles.reading}>
                  {reading}
                </p>
              )}
              <p className={styles.translation}>{locale === 'id' ? (id ?? en) : en}</p>
            </div>
          ))}
        </section>
      )}
    </div>
  );
}

const meaningFor = ({ meaningEn, meaningId }: GrammarPointDetail, locale: UiLocale): string =>
  (locale === 'id' && meaningId) || meaningEn || meaningId;

const nuanceFor = ({ nuanceEn, nuanceId }: GrammarPointDetail, locale: UiLocale): string | null =>
  (locale === 'id' && nuanceId) || nuanceEn || nuanceId;
