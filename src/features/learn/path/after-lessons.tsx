import { chosenLevelProvider } from '../../../core/account/chosen-level';
import { boltIcon } from '../../../core/design/icons/catalogue';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { LearnOverview } from './learn-overview';
import { PathOffer } from './path-offer';

/** The level that the learner goes on with at the end of the last track; null where lessons follow. */
export function levelAfterLessons({
  authenticated,
  path,
  tracks,
}: LearnOverview): JlptLevel | null {
  const isLast = path?.track.id === tracks?.at(-1)?.summary.id;
  const level = path?.track.baseLevel;
  if (!authenticated || !isLast || !level) return null;
  return JlptLevel.members[placeOf(level) + 1] ?? null;
}

/** What there is in place of lessons. */
export function AfterLessons({ next }: { next: JlptLevel }) {
  const t = useText();
  const router = useRouter();
  const [chosen, levels] = useNotifier(chosenLevelProvider);
  const name = JlptLevel.wire[next];
  return (
    <PathOffer
      icon={boltIcon}
      title={t(`Go on with ${name}`, `Lanjut ke ${name}`)}
      text={t(
        `${name} has no lessons. Its words come as cards; its texts, quizzes and translations are in Practice.`,
        `${name} tidak punya pelajaran. Kosakatanya datang sebagai kartu; bacaan, kuis, dan terjemahannya ada di Latihan.`,
      )}
      onTap={() => {
        if (placeOf(chosen) < placeOf(next)) levels.chooseLevel(next); // who is further stays there
        router.go(to('/practice'));
      }}
    />
  );
}

const placeOf = (level: JlptLevel): number => JlptLevel.members.indexOf(level);
