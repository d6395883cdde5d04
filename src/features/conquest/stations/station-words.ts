import { counted } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import type { ConquestStationProgress } from '../data/conquest-overview';

/** A row of the station list, for those who hear it. */
export function stationSemanticsLabel(name: string, station: ConquestStationProgress): Both {
  const [status, words] = [statusOf(station), wordCountOf(station)];
  return both(`${name}, ${status.en}, ${words.en}`, `${name}, ${status.id}, ${words.id}`);
}

export const wordCountOf = ({ wordCount }: ConquestStationProgress): Both =>
  both(counted(wordCount, 'word'), `${wordCount} kata`);

export const underAdjustment = both('under adjustment', 'sedang disesuaikan');

/** How the learner stands with a station. */
function statusOf({ status, stars }: ConquestStationProgress): Both {
  switch (status) {
    case 'locked':
      return both('not yet reachable', 'belum terjangkau');
    case 'available':
      return both('ready to ride', 'siap dinaiki');
    case 'cleared':
      return both(`stamped, ${counted(stars, 'star')}`, `distempel, ${stars} bintang`);
    case 'closed':
      return underAdjustment;
  }
}
