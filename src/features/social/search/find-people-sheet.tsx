import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { PersonNote, PersonRow } from '../../../core/design/components/person-row';
import { SearchField } from '../../../core/design/components/search-field';
import { EmptyStateView } from '../../../core/design/components/states';
import { searchIcon, searchOffIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { LiveRegion } from '../../../core/practice/live-region';
import { useNotifier } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText } from '../../../core/text/language';
import type { PersonSearchHit } from '../person';
import { befriendCommand } from './befriending';
import { friendSearchProvider } from './friend-search';

import styles from './search.module.css';

const help = both(
  'At least two characters. Start with @ to search usernames only.',
  'Minimal dua karakter. Awali dengan @ untuk mencari username saja.',
);

export function FindPeopleSheet() {
  const t = useText();
  const [{ query, ran, searching, failure, results }, search] = useNotifier(friendSearchProvider);
  const { length } = results;
  const isAnswered = ran && !searching && !failure;
  const found = t(`${counted(length, 'person', 'people')} found`, `${length} orang ditemukan`);
  return (
    <SheetContent title={t('Find people', 'Cari orang')}>
      <div className={styles.sheet}>
        <SearchField
          hint={t('Search by name or @username', 'Cari nama atau @username')}
          value={query}
          onChange={(typed) => search.type(typed)}
          onSubmit={() => void search.submit()}
        />
        <p className={styles.help}>{t(help)}</p>
        <LiveRegion text={isAnswered ? found : null} />
        <FindPeopleResults />
      </div>
    </SheetContent>
  );
}

function FindPeopleResults() {
  const t = useText();
  const [state, search] = useNotifier(friendSearchProvider);
  const { results, failure, trimmed, ran, searching } = state;
  if (results.length > 0) {
    return (
      <section aria-busy={searching}>
        <h3 className={styles.title}>
          {t(`Results for "${trimmed}"`, `Hasil untuk "${trimmed}"`)}
        </h3>
        <div className={styles.results}>
          {results.map((hit) => (
            <PersonSearchTile key={hit.person.id} hit={hit} />
          ))}
        </div>
      </section>
    );
  }
  if (failure) {
    return (
      <ErrorStateView
        failure={failure}
        titleOverride={t('Search failed', 'Pencarian gagal')}
        onRetry={() => void search.submit()}
      />
    );
  }
  if (!ran)
    return (
      <EmptyStateView icon={searchIcon} watermark="探" title={t('Search', 'Cari')} body={t(help)} />
    );
  return (
    <EmptyStateView
      icon={searchOffIcon}
      title={t(`Nobody matches "${trimmed}"`, `Tidak ada yang cocok dengan "${trimmed}"`)}
      body={t(
        'Check the spelling, or ask for their profile link. Some people choose not to appear in search.',
        'Cek ejaannya, atau minta tautan profilnya. Sebagian orang memilih tidak muncul di pencarian.',
      )}
    />
  );
}

function PersonSearchTile({ hit }: { hit: PersonSearchHit }) {
  const t = useText();
  const [state, search] = useNotifier(friendSearchProvider);
  const { person } = hit;
  const isBusy = useIsBusy(befriendCommand(person));
  const standing = state.effectiveStanding(hit);
  return (
    <PersonRow
      person={person}
      subtitle={person.username === null ? '' : `@${person.username}`}
      trailing={
        standing === 'stranger' ? (
          <Button look="tonal" busy={isBusy} onTap={() => void search.requestFriendship(hit)}>
            {t('Add friend', 'Tambah teman')}
          </Button>
        ) : (
          <PersonNote
            text={
              standing === 'friend'
                ? t('Already friends', 'Sudah berteman')
                : t('Pending', 'Menunggu')
            }
          />
        )
      }
    />
  );
}
