/*
 * Lays out a loaded profile and decides what the one looking can do with it. Those choices come
 * from two sources: the viewer flags inside the profile, and the live session, which is watched so
 * that signing in or out redraws the page. The header, figures and ranked card show for everyone,
 * while the note, menu and buttons depend on who looks. Nothing is fetched here; the smaller
 * components work from the profile they are handed.
 */
import { sessionProvider } from '../../../core/account/session';
import { LabelChip } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { Card, ListRow } from '../../../core/design/components/card';
import { PersonAvatar } from '../../../core/design/components/person-row';
import { Seal } from '../../../core/design/components/seal';
import { StatTile } from '../../../core/design/components/stat-tile';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { visibilityIcon, workspacePremiumIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { parseJlptLevel } from '../../../core/models/jlpt-level';
import type { ProfileVisibility } from '../../../core/models/settings';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { monthOfYear } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import { BlockReportMenu } from '../block-report-menu';
import { AddFriendButton } from '../search/add-friend-button';
import type { ProfileStanding, PublicProfile } from './public-profile';

import styles from './profile.module.css';

export function ProfileBody({ profile }: { profile: PublicProfile }) {
  // Owners get the visibility note when a visibility was sent. Others get a sign-in button when
  // signed out; when signed in they get the menu, plus the add button if they are not friends yet.
  const { viewer, visibility } = profile;
  // Any session state other than active counts as signed out here, including one that has not
  // settled yet.
  const isSignedIn = useWatch(sessionProvider, (session) => session.is === 'active');
  return (
    <div className={styles.body}>
      {viewer.isSelf && visibility && <VisibilityNote visibility={visibility} />}
      <div className={styles.card}>
        {!viewer.isSelf && isSignedIn && <ProfileMenu profile={profile} />}
        <StudySheet paper="ring" left={2} foot={<ProfileFigures profile={profile} />}>
          <ProfileHeader profile={profile} />
        </StudySheet>
      </div>
      <RankedStandingCard standing={profile.standing} />
      {!viewer.isSelf && !isSignedIn && <SignInButton />}
      {!viewer.isSelf && isSignedIn && !viewer.isFriend && <AddFriendButton person={profile} />}
    </div>
  );
}

function ProfileMenu({ profile: { id, displayName } }: { profile: PublicProfile }) {
  // The router is needed for what follows a block: the page is left only if there is one to go
  // back to. Without that check, a profile opened as the first page would attempt a pop with
  // nothing beneath it.
  const router = useRouter();
  return (
    <div className={styles.menu}>
      <BlockReportMenu
        target={{ userId: id, displayName }}
        onBlocked={() => router.canPop && router.pop()}
      />
    </div>
  );
}

/**
 * Keyed by the visibility type, so a new visibility does not compile until it has a text here.
 * Both languages are kept, and the choice between them waits until the note is drawn.
 */
const visibilityTexts: Readonly<Record<ProfileVisibility, Both>> = {
  public: both(
    'Anyone with the link can open this page, even when signed out.',
    'Siapa pun yang punya tautannya bisa membuka halaman ini, termasuk yang belum masuk.',
  ),
  friends: both(
    'Only people on your friends list can open this page.',
    'Hanya orang di daftar temanmu yang bisa membuka halaman ini.',
  ),
  private: both('Only you can open this page.', 'Hanya kamu yang bisa membuka halaman ini.'),
};

/**
 * Shown to the owner alone. It explains the present setting and leads to the privacy settings,
 * where it can be changed; nothing is changed from here.
 */
function VisibilityNote({ visibility }: { visibility: ProfileVisibility }) {
  const t = useText();
  const router = useRouter();
  return (
    <Card look="quiet">
      <div className={styles.note}>
        <Icon of={visibilityIcon} size={20} />
        <p>{t(visibilityTexts[visibility])}</p>
      </div>
      <div className={styles.change}>
        <Button look="plain" onTap={() => router.go(to('/settings/privacy'))}>
          {t('Change who sees it', 'Atur siapa yang melihat')}
        </Button>
      </div>
    </Card>
  );
}

function ProfileHeader({ profile }: { profile: PublicProfile }) {
  const t = useText();
  const locale = useUiLocale();
  // The level arrives as free text, so it is parsed before use, and the chip is left out when
  // parsing yields nothing.
  const level = parseJlptLevel(profile.level);
  const { isFriend } = profile.viewer;
  // Compared with null because a time is a number and 0 is a valid one; a plain truth test would
  // drop it. With no date the whole line is left out.
  const joined = profile.joinedAt === null ? null : monthOfYear(profile.joinedAt, locale);
  return (
    <div className={styles.header}>
      <span className={styles.portrait}>
        <PersonAvatar person={profile} size={96} />
        {isFriend && <Seal glyph="友" size="medium" filled />}
      </span>
      <h2>{profile.displayName}</h2>
      <p>@{profile.username}</p>
      {joined && <p>{t(`Joined ${joined}`, `Bergabung sejak ${joined}`)}</p>}
      {level && <LabelChip level={level} size="medium" />}
      {isFriend && <p className={styles.friend}>{t('Your friend', 'Temanmu')}</p>}
    </div>
  );
}

function ProfileFigures({ profile }: { profile: PublicProfile }) {
  const t = useText();
  // These are plain numbers even when the server sent none, since the reader puts 0 in place of a
  // missing figure. No tile therefore needs an empty state.
  const { xp, currentStreak, longestStreak, wordsCollected } = profile;
  return (
    <div className={styles.figures}>
      <StatTile align="center" label="XP" value={xp} countUp start={0} />
      <StatTile
        align="center"
        label={t('Current streak', 'Streak sekarang')}
        value={currentStreak}
      />
      <StatTile
        align="center"
        label={t('Longest streak', 'Streak terpanjang')}
        value={longestStreak}
      />
      <StatTile
        align="center"
        label={t('Words collected', 'Kata terkoleksi')}
        value={wordsCollected}
      />
    </div>
  );
}

/**
 * The row stays in place without a standing and says so in its caption; with one, the caption is
 * false and the tier and rating show at the end, as in "Master · 2400". The test is on the
 * standing object, so a rating of 0 is still shown.
 */
function RankedStandingCard({ standing }: { standing: ProfileStanding | null }) {
  const t = useText();
  return (
    <ListRow
      icon={workspacePremiumIcon}
      title={t('Ranked standing', 'Peringkat')}
      caption={!standing && t('No ranked standing shown', 'Peringkat tidak ditampilkan')}
      trailing={
        standing && (
          <span className={styles.standing}>
            {`${t(rankTierLabel(standing.tier))} · ${standing.mmr}`}
          </span>
        )
      }
    />
  );
}

/**
 * Stands where the add button would be for a signed-out visitor, since adding a friend needs an
 * active session.
 */
function SignInButton() {
  const t = useText();
  const router = useRouter();
  return (
    <Button wide onTap={() => router.go(to('/auth/login'))}>
      {t('Sign in', 'Masuk')}
    </Button>
  );
}
