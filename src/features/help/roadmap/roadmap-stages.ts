import {
  editIcon,
  groupsIcon,
  layersIcon,
  menuBookIcon,
  sportsEsportsIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { both, type Both } from '../../../core/text/language';
import type { RoadmapRail, RoadmapStage } from './roadmap-items';

export const roadmapStages: readonly {
  readonly stage: RoadmapStage;
  readonly glyph: string;
  readonly title: Both;
  readonly description: Both;
}[] = [
  {
    stage: 'now',
    glyph: '今',
    title: both('Being built', 'Sedang dibangun'),
    description: both(
      'Started, and closest to reaching you.',
      'Sudah dikerjakan, dan paling dekat sampai ke kamu.',
    ),
  },
  {
    stage: 'next',
    glyph: '次',
    title: both('Coming up', 'Menyusul'),
    description: both(
      'Decided and waiting their turn.',
      'Sudah diputuskan, tinggal menunggu giliran.',
    ),
  },
  {
    stage: 'later',
    glyph: '先',
    title: both('On the horizon', 'Di kejauhan'),
    description: both(
      'The direction we are heading. Shape may still change.',
      'Arah yang kami tuju. Bentuknya masih bisa berubah.',
    ),
  },
];

/** The part of the application that an item belongs to. */
export const roadmapRails: Readonly<
  Record<RoadmapRail, { readonly label: Both; readonly icon: IconSource; readonly glyph: string }>
> = {
  learn: { label: both('Learn', 'Belajar'), icon: menuBookIcon, glyph: '学' },
  practice: { label: both('Practice', 'Latihan'), icon: editIcon, glyph: '練' },
  play: { label: both('Play', 'Tanding'), icon: sportsEsportsIcon, glyph: '遊' },
  juku: { label: both('Juku', 'Juku'), icon: groupsIcon, glyph: '塾' },
  platform: { label: both('Platform', 'Platform'), icon: layersIcon, glyph: '台' },
};
