/*
 * Shows the blocked people with a button to unblock each. The page and its pull to refresh share
 * one reading, blockedControllerProvider, and ReadingView hands its people to the list once there
 * are some to show. A tap on a row starts unblockPerson, and the list watches the running commands
 * to hide that row meanwhile. No component here keeps a copy of the list, so a change in the
 * reading or the commands is enough to redraw it.
 */
import { ReadingView, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PersonRow } from '../../../core/design/components/person-row';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { shieldIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { commands } from '../../../core/state/commands';
import { useScope, useWatch } from '../../../core/state/react';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { blockedControllerProvider, unblockCommand, unblockPerson } from './blocked-people';
import type { BlockedPerson } from './blocked-person';

import styles from './blocked.module.css';

/** Whom the learner has blocked, and the way to undo it. */
export function BlockedUsersPage() {
  const t = useText();
  const refresh = useRefresh(blockedControllerProvider);
  const title = t('Blocked users', 'Pengguna yang diblokir');
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/settings/privacy')} />
        <PageHeader title={title} />
        <ReadingView of={blockedControllerProvider} skeleton={<LoadingStateView label={title} />}>
          {(people) => <BlockedList people={people} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

function BlockedList({ people }: { people: readonly BlockedPerson[] }) {
  const t = useText();
  const busy = useWatch(commands);
  // The name of the command links both sides: unblockPerson runs under the name that is looked up
  // here. If the unblocking fails, the person is still in `people` and the row comes back when the
  // command ends.
  const shown = people.filter((person) => !busy.has(unblockCommand(person)));
  // Counts the rows shown, not the people read. With one person blocked, the empty state appears
  // as soon as their unblocking starts, before the server has answered.
  if (shown.length === 0) {
    return (
      <EmptyStateView
        icon={shieldIcon}
        title={t('Nobody blocked yet', 'Belum ada yang diblokir')}
        body={t(
          "When you block someone, they're listed here and you can unblock them at any time.",
          'Saat kamu memblokir seseorang, namanya muncul di sini dan blokirnya bisa dibuka kapan saja.',
        )}
      />
    );
  }
  return (
    <>
      <p className={styles.note}>
        {t(
          'Blocking removed the friendship and any requests between you. Unblocking does not bring those back, so one of you would need to ask again.',
          'Saat kamu memblokir, pertemanan dan permintaan yang ada ikut terhapus. Membuka blokir tidak mengembalikannya, jadi salah satu dari kalian perlu mengirim permintaan baru.',
        )}
      </p>
      {shown.map((person) => (
        <BlockedPersonTile key={person.userId} person={person} />
      ))}
    </>
  );
}

function BlockedPersonTile({ person }: { person: BlockedPerson }) {
  const t = useText();
  const scope = useScope();
  const locale = useUiLocale();
  const { username, createdAt, reason } = person;
  const known = [
    username !== null && `@${username}`,
    createdAt !== null && shortDate(createdAt, locale),
    reason,
  ];
  return (
    <PersonRow
      person={person}
      subtitle={known.filter(Boolean).join(' · ')}
      trailing={
        <Button look="plain" onTap={() => void unblockPerson(scope, person)}>
          {t('Unblock', 'Buka blokir')}
        </Button>
      }
    />
  );
}
