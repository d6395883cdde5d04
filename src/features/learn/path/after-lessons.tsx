import { chosenLevelProvider } from '../../../core/account/chosen-level';
import { boltIcon } from '../../../core/design/icons/catalogue';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { LearnOverview } from './learn-overview';
import { PathOffer } from './path-offer';

/** At the end of the last track: what there is in place of lessons. */
export function AfterLessons({
  overview: { authenticated, path, tracks },
}: {
  overview: LearnOverview;
}) {
  const t = useText();
  const router = useRouter();
  const [chosen, levels] = useNotifier(chosenLevelProvider);
  const level = path?.track.baseLevel;
  const next = level && JlptLevel.members[JlptLevel.members.indexOf(level) + 1];
  const isLast = path?.track.id === tracks?.at(-1)?.summary.id;
  if (!authenticated || !next || !isLast) return null;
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
        if (chosen === level) levels.chooseLevel(next); // who is further stays there
        router.go(to('/practice'));
      }}
    />
  );
}
