/*
 * Draws the choices before a session: source, level, mode, number of questions and the options for
 * the drill. It holds no state of its own. What is selected comes from the practice state, what
 * can be selected comes from the loaded sources, and each tap calls a setter of the controller,
 * whose change draws the form again.
 */
import type { ReactNode } from 'react';

import { FilterPill } from '../../core/design/components/level-filter';
import { Note } from '../../core/design/components/note';
import { SettingRow, SettingRows } from '../../core/design/components/setting-row';
import { Switch } from '../../core/design/components/switch';
import { PracticeSetupPanel } from '../../core/practice/practice-setup-panel';
import { both, useText, type Both } from '../../core/text/language';
import type { WordPracticeSources } from './data/practice-replies';
import { PracticeModeGrid } from './practice-mode-grid';
import { PracticeSourceTile } from './practice-source-tile';
import type { WordPracticeController } from './word-practice-controller';
import {
  mostQuestions,
  type WordPracticeOptions,
  type WordPracticeState,
} from './word-practice-state';

import styles from './word-practice.module.css';

interface FormProps {
  readonly state: WordPracticeState;
  readonly practice: WordPracticeController;
  /**
   * Handed over apart from the state, where the sources can be null; the form needs them loaded.
   */
  readonly sources: WordPracticeSources;
}

/**
 * Leaves out conquest, which setSource would refuse: a ride begins from a link to its station.
 */
const practiceSources = ['level', 'collection', 'weak'] as const;

/**
 * The children stand behind the source tiles in the same grid, so a caller can add a tile of its
 * own. They are taken out of props, and the rest can go on to the question chips as it is.
 */
export function WordPracticeSetupForm({ children, ...props }: FormProps & { children: ReactNode }) {
  const { state, practice, sources } = props;
  const t = useText();
  return (
    <>
      <SetupSection label={t('Practice from', 'Berlatih dari')}>
        <div className={styles.tiles}>
          {practiceSources.map((source) => (
            <PracticeSourceTile
              key={source}
              source={source}
              sources={sources}
              level={state.level}
              selected={source === state.source}
              onSelect={() => practice.setSource(source)}
            />
          ))}
          {children}
        </div>
      </SetupSection>
      <SetupSection label="Level">
        <PracticeSetupPanel
          level={state.level}
          phase={state.session.phase}
          onChange={(level) => practice.setLevel(level)}
          offered={sources.levels.map(({ level }) => level)}
        />
      </SetupSection>
      <SetupSection label="Mode">
        <PracticeModeGrid mode={state.mode} onSelect={(mode) => practice.setMode(mode)} />
      </SetupSection>
      <SetupSection label={t('Questions', 'Jumlah soal')}>
        <QuestionCountChips {...props} />
      </SetupSection>
      <SetupSection label={t('While you drill', 'Selama latihan')}>
        <DrillOptionsList
          options={state.options}
          onChange={(options) => practice.setOptions(options)}
        />
      </SetupSection>
      {state.poolTooSmall && (
        <Note tone="warn">
          {t(
            'Not enough words in this source for a session. Pick another level or collect more words first.',
            'Kata dari sumber ini belum cukup untuk satu sesi. Pilih level lain atau tambah kata ke koleksi dulu.',
          )}
        </Note>
      )}
    </>
  );
}

/**
 * A fieldset with its legend gives the group of controls a name that screen readers announce.
 */
const SetupSection = ({ label, children }: { label: string; children: ReactNode }) => (
  <fieldset>
    <legend className={styles.label}>{label}</legend>
    {children}
  </fieldset>
);

function QuestionCountChips({ state, practice, sources }: FormProps) {
  const t = useText();
  // Limits which chips can be tapped but does not touch the count already chosen. With a most of
  // 15, the chips 25 and 50 are disabled, yet an earlier choice of 25 stays selected; startSession
  // then asks for 15. The numbers offered lie within the 5 to 50 that setCount accepts.
  const most = mostQuestions(sources);
  return (
    <>
      <div className={styles.pills}>
        {[10, 15, 25, 50].map((count) => (
          <FilterPill
            key={count}
            label={String(count)}
            selected={count === state.requestedCount}
            enabled={count <= most}
            onTap={() => practice.setCount(count)}
          />
        ))}
      </div>
      {sources.guest && (
        <Note tone="muted">
          {t(
            `Guest sessions are capped at ${most} questions. Sign in for full sessions.`,
            `Sesi tamu dibatasi ${most} soal. Masuk untuk sesi penuh.`,
          )}
        </Note>
      )}
    </>
  );
}

/**
 * These names are also the keys of the options, which lets a row read and write its own value by
 * name.
 */
type DrillOption = 'smartRepeat' | 'autoAdvance' | 'fastMode' | 'showAnswerWhenWrong';

/**
 * The rows appear in this order. Both languages are stored here, since the one to show is known
 * only while rendering. An entry added here gets its row and switch without further code, provided
 * that its name is in DrillOption.
 */
const drillOptions: readonly (readonly [DrillOption, title: Both, help: Both])[] = [
  [
    'smartRepeat',
    both('Smart repeat', 'Pengulangan pintar'),
    both(
      'Missed words come back a few questions later',
      'Kata yang salah muncul lagi beberapa soal kemudian',
    ),
  ],
  [
    'autoAdvance',
    both('Auto-advance', 'Lanjut otomatis'),
    both(
      'Skips the Next button between questions',
      'Soal berikutnya langsung muncul tanpa perlu menekan Lanjut',
    ),
  ],
  [
    'fastMode',
    both('Fast mode', 'Mode cepat'),
    both(
      'A correct reading goes in as you type. Press Enter for anything else.',
      'Bacaan yang benar langsung terkirim saat diketik. Tekan Enter untuk jawaban lain.',
    ),
  ],
  [
    'showAnswerWhenWrong',
    both('Show the answer when wrong', 'Tampilkan jawaban saat salah'),
    both(
      'For the choice modes. Turn it off to keep the right option hidden after a miss.',
      'Untuk mode pilihan ganda. Matikan supaya pilihan yang benar tetap tersembunyi saat kamu salah.',
    ),
  ],
];

function DrillOptionsList({
  options,
  onChange,
}: {
  options: WordPracticeOptions;
  /**
   * Receives the full set of options and not just the one that was switched. Each row copies the
   * current set with its own key replaced, so switching fastMode leaves the other three as they
   * are. The controller relies on this, as it stores what it gets in place of the old set.
   */
  onChange: (options: WordPracticeOptions) => void;
}) {
  const t = useText();
  return (
    <SettingRows>
      {drillOptions.map(([option, title, help]) => (
        <DrillOptionRow
          key={option}
          title={t(title)}
          help={t(help)}
          isOn={options[option]}
          onChange={(isOn) => onChange(options.copy({ [option]: isOn }))}
        />
      ))}
    </SettingRows>
  );
}

/**
 * The title is used twice, as the visible text of the row and as the label of the switch, so that
 * the control has a name by itself.
 */
const DrillOptionRow = ({
  title,
  help,
  isOn,
  onChange,
}: {
  title: string;
  help: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}) => (
  <SettingRow
    title={title}
    description={help}
    control={<Switch label={title} value={isOn} onChange={onChange} />}
  />
);
