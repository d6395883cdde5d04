import { expect, test } from 'vitest';

import type { Spectacle } from '../../models/design';
import { Container } from '../../state/container';
import { both } from '../../text/language';
import { spectacleProvider } from './spectacle-controller';

const asked = (kind: Spectacle) => ({ kind, title: both(kind, kind) });

function stageAfter(...kinds: readonly Spectacle[]) {
  const scope = new Container();
  const spectacles = scope.control(spectacleProvider);
  scope.read(spectacleProvider);
  for (const kind of kinds) spectacles.showSpectacle(asked(kind));
  const seen = () => {
    const { current, waiting } = scope.read(spectacleProvider);
    return [current?.kind, ...waiting.map(({ kind }) => kind)];
  };
  return { spectacles, seen };
}

test.each<readonly [readonly Spectacle[], readonly Spectacle[]]>([
  [
    ['levelUp', 'masteryReached'],
    ['levelUp', 'masteryReached'],
  ],
  [['levelUp', 'tierPromotion'], ['tierPromotion']],
  [
    ['levelUp', 'levelUp'],
    ['levelUp', 'levelUp'],
  ],
  [
    ['levelUp', 'masteryReached', 'stationCleared', 'versusResult'],
    ['levelUp', 'versusResult', 'stationCleared'],
  ],
])('after %j there are %j', (kinds, expected) => {
  expect(stageAfter(...kinds).seen()).toEqual(expected);
});

test('the next one comes when the first has faded away', () => {
  const { spectacles, seen } = stageAfter('levelUp', 'masteryReached');
  spectacles.dismissSpectacle();
  expect(seen()).toEqual(['levelUp', 'masteryReached']);
  spectacles.left();
  expect(seen()).toEqual(['masteryReached']);
  spectacles.left();
  expect(seen()).toEqual([undefined]);
});
