import { PersonActionChip, PersonNote, PersonRow } from '../../core/design/components/person-row';
import { useText } from '../../core/text/language';
import { Example } from '../example';

const person = (displayName: string, avatarUrl: string | null = null) => ({
  displayName,
  avatarUrl,
});

export function People() {
  const t = useText();
  return (
    <Example name="PersonRow" use="One learner in a list of people.">
      <PersonRow
        person={person('Aiko Wulandari', '/missing.png')}
        subtitle="@aiko"
        trailing={<PersonActionChip label={t('Accept', 'Terima')} onTap={() => {}} />}
        onTap={() => {}}
      />
      <PersonRow
        person={person('Muhammad Rizky Ramadhan Kusumawardhana')}
        subtitle="@rizky"
        trailing={<PersonNote text={t('Already friends', 'Sudah berteman')} />}
      />
      <PersonRow person={person('')} subtitle="@…" />
    </Example>
  );
}
