/*
 * Draws the conquest page from a single reading of the overview. Once that is there, a level is
 * settled, its road is looked up, and the road goes with its network to the map or the list and to
 * the departure board. The pane and the tapped level are kept in `conquestController`, not in the
 * components, so the switch in the app bar and the body below it share them.
 */
import { chosenLevelProvider } from '../../core/account/chosen-level';
import { ReadingView } from '../../core/data/status/reading-view';
import { useWhenSent } from '../../core/data/sync/caught-up';
import { AppBar } from '../../core/design/components/app-bar';
import { FilterPill } from '../../core/design/components/level-filter';
import { Segments } from '../../core/design/components/segments';
import { LoadingStateView } from '../../core/design/components/states';
import { listIcon, mapIcon } from '../../core/design/icons/catalogue';
import { JlptLevel } from '../../core/models/jlpt-level';
import { to } from '../../core/places';
import { BackHandlerScope } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import { useNotifier, useScope, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { conquestController } from './conquest-controller';
import {
  conquestOverview,
  type ConquestOverview,
  type ConquestRoad,
} from './data/conquest-overview';
import { defaultConquestLevel, roadForLevel } from './data/roads';
import { DepartureBoard } from './departure-board';
import { ConquestMapPane } from './map/conquest-map-pane';
import { networkFor } from './network/network-cache';
import { StationList } from './stations/station-list';
import { useStationSheet } from './stations/use-station-sheet';

import styles from './conquest.module.css';

/** The words of each level as a railway: every station is a ride over its words. */
export function ConquestScreen() {
  const t = useText();
  const router = useRouter();
  const title = t('Conquest', 'Penaklukan');
  const scope = useScope();
  // The end of the last ride may still be on its way.
  useWhenSent(() => void scope.control(conquestOverview).refresh());
  // Never back to the ride that the learner comes from: it is over.
  const leave = () => router.go(to('/word-practice'));
  return (
    <main className={styles.page}>
      {/* Nothing is lost here, so nobody is asked. */}
      <BackHandlerScope onBack={leave} />
      <AppBar title={title} onBack={leave} trailing={<ConquestPaneSwitch />} />
      <ReadingView of={conquestOverview} skeleton={<LoadingStateView label={title} />}>
        {(overview) => <ConquestBody overview={overview} />}
      </ReadingView>
    </main>
  );
}

/**
 * Sits in the app bar, outside the reading, so the pane can be switched while the overview is
 * still loading.
 */
function ConquestPaneSwitch() {
  const t = useText();
  const [{ pane }, conquest] = useNotifier(conquestController);
  return (
    <Segments
      label={t('View', 'Tampilan')}
      options={[
        { value: 'map', label: t('Map', 'Peta'), icon: mapIcon },
        { value: 'list', label: t('Stations', 'Stasiun'), icon: listIcon },
      ]}
      value={pane}
      onSelect={(next) => conquest.setConquestPane(next)}
    />
  );
}

function ConquestBody({ overview }: { overview: ConquestOverview }) {
  const [{ level: chosen }] = useNotifier(conquestController);
  const last = useWatch(chosenLevelProvider);
  // A tap on a chip sets both values, so they agree and the tapped level stays, even a conquered
  // one. Before the first tap, or once another level was chosen elsewhere, they differ. With n5
  // tapped and n4 chosen later, the search for an unfinished level starts at n4.
  const level = chosen === last ? chosen : defaultConquestLevel(overview, last);
  const road = roadForLevel(overview, level);
  // The key mounts the road anew for each level. Without it the pan and zoom of one network would
  // be kept for the next. A level without a road shows the chips alone.
  return (
    <>
      <LevelChipStrip overview={overview} level={level} />
      {road && <Road key={level} road={road} />}
    </>
  );
}

function LevelChipStrip({ overview, level }: { overview: ConquestOverview; level: JlptLevel }) {
  const t = useText();
  // Only needed for the tap. Which chip is selected comes in as `level`, because it may be the
  // default and not the stored one.
  const conquest = useScope().control(conquestController);
  return (
    <fieldset className={styles.levels} aria-label={t('JLPT level', 'Level JLPT')}>
      {overview.map?.map(({ level: one }) => (
        <FilterPill
          key={one}
          label={JlptLevel.wire[one]}
          selected={one === level}
          onTap={() => conquest.selectConquestLevel(one)}
        />
      ))}
    </fieldset>
  );
}

function Road({ road }: { road: ConquestRoad }) {
  const [{ pane }] = useNotifier(conquestController);
  // Null for a key the app has no network for. The road can be ridden all the same: the map pane
  // points to the list, and the board shows the station's id for its name.
  const network = networkFor(road.network.networkKey);
  const openStationSheet = useStationSheet(road, network);
  const props = { road, network, onOpenStation: (id: string) => void openStationSheet(id) };
  // The key gives each pane a fresh box, while the board stays mounted beside it. Coming back from
  // the list therefore opens the map around the next stop again, not where it was last moved to.
  return (
    <>
      <div key={pane} className={styles.pane}>
        {pane === 'map' ? <ConquestMapPane {...props} /> : <StationList {...props} />}
      </div>
      <DepartureBoard {...props} />
    </>
  );
}
