/*
 * Shows the texts of one level as cards, with the header, the level strip and further choices
 * above them. One provider feeds the view, the pull to refresh and the hook that keeps the list
 * fresh. The level is held by the caller: a tap on the strip only reports through `onLevel`, and
 * the new level comes back as a prop. An empty list is replaced by an empty state, which stands
 * without the label.
 */
import { Fragment, type ComponentProps, type ReactNode } from 'react';

import { isSignedOut } from '../../account/account';
import { sessionProvider } from '../../account/session';
import type { Reader, Reading } from '../../data/reading';
import { ReadingView, useKeptFresh, useRefresh } from '../../data/status/reading-view';
import { classes } from '../../design/components/classes';
import { LevelFilterStrip } from '../../design/components/level-filter';
import { OverlineLabel } from '../../design/components/overline-label';
import { PageFrame, PageHeader } from '../../design/components/page-frame';
import { PullToRefresh } from '../../design/components/pull-to-refresh';
import { SkeletonCards } from '../../design/components/skeleton';
import { EmptyStateView } from '../../design/components/states';
import type { JlptLevel } from '../../models/jlpt-level';
import { useRouter } from '../../router/context';
import type { Provider } from '../../state/provider';
import { useWatch } from '../../state/react';
import { GuestPracticeBanner } from '../guest-notices';
import { goToSignIn } from '../navigation';

import styles from './text-shelf.module.css';

type HeaderProps = Pick<
  ComponentProps<typeof PageHeader>,
  'title' | 'subtitle' | 'caption' | 'icon'
>;

/** The texts of a level, to choose one from. */
export function TextShelf<Text extends { readonly id: string }>({
  header,
  level,
  onLevel,
  choices,
  texts,
  label,
  className,
  height,
  empty,
  children,
}: {
  /**
   * The icon and the caption serve twice: in the page header and in the empty state, where the
   * caption becomes the watermark.
   */
  header: HeaderProps;
  level: JlptLevel;
  onLevel: (level: JlptLevel) => void;
  /** What else there is to choose. */
  choices?: ReactNode;
  /**
   * Passed apart from `level`, and nothing here compares the two, so the caller has to change them
   * together.
   */
  texts: Provider<Reading<readonly Text[]>, Reader<readonly Text[], JlptLevel>>;
  /** Stands above the texts. */
  label: string;
  className: string | undefined;
  /** Of a card that is on its way. */
  height: number;
  empty: { readonly title: string; readonly body: string };
  /**
   * Gets the place in the list, counted from 0. The key is set around the card from `text.id`, so
   * ids must not repeat within a list.
   */
  children: (text: Text, index: number) => ReactNode;
}) {
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const refresh = useRefresh(texts);
  useKeptFresh(texts); // a text that was just done has another best score
  // Wraps the skeleton and the finished cards alike, so that the label and the layout stay the
  // same when the texts arrive.
  const shelf = (cards: ReactNode) => (
    <section className={classes(styles.shelf, className)}>
      <OverlineLabel text={label} />
      {cards}
    </section>
  );
  // The key mounts `ReadingView` anew for each level, so no state that it holds for one level is
  // carried over to the next.
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame width="wide">
        <PageHeader {...header} />
        {isGuest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
        <LevelFilterStrip level={level} onSelect={onLevel} />
        {choices}
        <ReadingView
          key={level}
          of={texts}
          skeleton={shelf(<SkeletonCards count={4} height={height} />)}
        >
          {(found) =>
            found.length > 0 ? (
              shelf(
                found.map((text, index) => (
                  <Fragment key={text.id}>{children(text, index)}</Fragment>
                )),
              )
            ) : (
              <EmptyStateView {...empty} icon={header.icon} watermark={header.caption} />
            )
          }
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}
