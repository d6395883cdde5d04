/*
 * Shows how one option is chosen from a few, and how a settings row presents a value and the fate
 * of its change. The segments and the settings each keep their own state, so neither part affects
 * the other. Nothing is stored: choices last as long as the component stays mounted.
 */
import { useState } from 'react';

import { Note } from '../../core/design/components/note';
import { Segments } from '../../core/design/components/segments';
import {
  SettingHint,
  SettingRow,
  SettingRows,
  SettingSaveBadge,
  SettingValueText,
} from '../../core/design/components/setting-row';
import { Slider } from '../../core/design/components/slider';
import { Switch } from '../../core/design/components/switch';
import { styleIcon, tocIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Choices() {
  const t = useText();
  // Must be one of the values in displays, as view must be one of those in views; the selected
  // segment is found by that value, not by its label.
  const [display, setDisplay] = useState('furigana');
  const [view, setView] = useState('map');
  // Built inside the component because the labels need t. The values stay the same in both
  // languages, so a change of language keeps the selection.
  const views = [
    { value: 'map', label: t('Map', 'Peta'), icon: styleIcon },
    { value: 'list', label: t('Stations', 'Stasiun'), icon: tocIcon },
  ];
  // These names double as their own labels and are not translated.
  const displays = ['kanji', 'furigana', 'romaji'].map((value) => ({ value, label: value }));
  return (
    <>
      <Example name="Segments" use="A few ways to look at the same thing.">
        <div>
          <Segments label={t('View', 'Tampilan')} options={views} value={view} onSelect={setView} />
        </div>
        <Segments
          wide
          label={t('Reading', 'Cara baca')}
          options={displays}
          value={display}
          onSelect={setDisplay}
        />
      </Example>
      <SettingsExample />
    </>
  );
}

/**
 * Each row shows another mix of parts: a plain value, a switch, or a slider stacked below the
 * text. The last switch has a fixed value and no onChange, for a setting that the device decides.
 */
function SettingsExample() {
  const t = useText();
  // Turning this off brings up the warning note. When it is on, the expression gives false, which
  // React renders as nothing.
  const [isOn, turn] = useState(true);
  // Both sliders share this number, so moving one moves the other: at 60 the first reads 60% and
  // the second 60 XP. The first moves in steps of 5; the second passes no step.
  const [volume, setVolume] = useState(60);
  // The resting flags of a save badge. The theme row spreads them and then sets saved, which wins
  // because it comes later: saving false, saved true, failed false. Put before the spread, it
  // would be overwritten.
  const idle = { saving: false, saved: false, failed: false };
  return (
    <Example name="SettingRow, Switch, Slider" use="One setting, and what became of its change.">
      <SettingRows>
        <SettingRow
          title={t('Theme', 'Tema')}
          description={t(
            'Light or dark mode. System follows your device setting.',
            'Mode terang atau gelap. Sistem mengikuti perangkatmu.',
          )}
          badge={<SettingSaveBadge {...idle} saved />}
          control={<SettingValueText text={t('System', 'Sistem')} />}
          onTap={() => {}}
        />
        <SettingRow
          title={t('Celebrations', 'Perayaan')}
          description={t(
            'Confetti, level-up cards and streak toasts. With this off, milestones still count.',
            'Konfeti, kartu naik level, dan kabar streak. Pencapaian tetap dihitung.',
          )}
          badge={<SettingSaveBadge {...idle} />}
          control={<Switch label={t('Celebrations', 'Perayaan')} value={isOn} onChange={turn} />}
          note={
            !isOn && (
              <Note tone="warn">
                {t('Your last change was put back.', 'Perubahan dikembalikan.')}
              </Note>
            )
          }
        />
        <SettingRow
          title={t('Volume', 'Volume')}
          description={t('Of effects, not of voices.', 'Untuk efek, bukan suara orang.')}
          layout="stacked"
          control={
            <Slider
              label={t('Volume', 'Volume')}
              min={0}
              max={100}
              step={5}
              value={volume}
              valueText={`${volume}%`}
              onChange={setVolume}
            />
          }
          note={<SettingHint text={t('Also for the mascot.', 'Juga untuk maskot.')} />}
        />
        <SettingRow
          title={t('Daily goal', 'Target harian')}
          description={t('What you want to earn each day.', 'Yang ingin kamu raih tiap hari.')}
          layout="stacked"
          control={
            <Slider
              label={t('Daily goal', 'Target harian')}
              min={0}
              max={100}
              value={volume}
              valueText={`${volume} XP`}
              loud={
                <>
                  <strong>{volume}</strong> XP
                </>
              }
              onChange={setVolume}
            />
          }
        />
        <SettingRow
          title={t('Reduce motion', 'Kurangi gerakan')}
          description={t('Your device asks for it.', 'Diminta oleh perangkatmu.')}
          control={<Switch label={t('Reduce motion', 'Kurangi gerakan')} value={false} />}
        />
      </SettingRows>
    </Example>
  );
}
