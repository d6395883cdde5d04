/*
 * Lists the news as cards, in the order in which the entries are stored. An entry holds only facts
 * such as its date, tags and mascot; its title and body are fetched by its id from the news texts.
 * Each tag becomes a chip, whose wording, icon and tone come from one table.
 */
import { BackLink } from '../../../core/design/components/back-link';
import { Pill } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { LongList } from '../../../core/design/components/long-list';
import { MixedText } from '../../../core/design/components/mixed-text';
import { PageHeader } from '../../../core/design/components/page-frame';
import { buildIcon, trendingUpIcon, wandStarsIcon } from '../../../core/design/icons/catalogue';
import { MascotView } from '../../../core/mascot/mascot-view';
import { longDayLabel } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { whatsNewEntries } from '../content/news';
import { HelpFrame } from '../topics/help-frame';
import type { HelpChangelogTag, WhatsNewEntry } from './news-entry';
import { useNewsText } from './news-text';

import styles from './news.module.css';

export function WhatsNewPage() {
  const t = useText();
  // Keys are relative to "Help.WhatsNew.", so 'pageTitle' reads Help.WhatsNew.pageTitle. The back
  // link uses t because its words are written in place.
  const n = useNewsText();
  return (
    <HelpFrame width="narrow">
      <BackLink label={t('Help', 'Bantuan')} fallback="/help" />
      <PageHeader
        title={n('pageTitle')}
        subtitle={n('subtitle')}
        caption="新"
        icon={wandStarsIcon}
      />
      <LongList>
        {whatsNewEntries.map((entry) => (
          <WhatsNewEntryCard key={entry.id} entry={entry} />
        ))}
      </LongList>
    </HelpFrame>
  );
}

/**
 * The id is both the React key in the list and part of the text keys, so it must be unique, and
 * renaming it means renaming its texts. A missing text shows up as its full key.
 */
function WhatsNewEntryCard({ entry }: { entry: WhatsNewEntry }) {
  const n = useNewsText();
  const locale = useUiLocale();
  // highlighted changes nothing but the edge of the card.
  const { id, date, tags, character, expression, highlighted } = entry;
  return (
    <Card edge={highlighted ? 'accentLine' : undefined}>
      <div className={styles.entry}>
        <MascotView character={character} state={expression} size="xs" />
        <div>
          <div className={styles.facts}>
            <time dateTime={date}>{longDayLabel(Date.parse(date), locale)}</time>
            {tags.map((tag) => (
              <ChangelogTagChip key={tag} tag={tag} />
            ))}
          </div>
          <h2>
            <MixedText text={n(`${id}.title`)} />
          </h2>
          <p>
            <MixedText text={n(`${id}.body`)} />
          </p>
        </div>
      </div>
    </Card>
  );
}

/**
 * `text` is a key of the news texts, not the wording itself. `as const` keeps icon and tone as
 * exact values, so that Pill can check them.
 */
const chips = {
  newThing: { text: 'tagNew', icon: wandStarsIcon, tone: 'spark' },
  improved: { text: 'tagImproved', icon: trendingUpIcon, tone: 'accent' },
  fixed: { text: 'tagFixed', icon: buildIcon, tone: 'ok' },
} as const;

function ChangelogTagChip({ tag }: { tag: HelpChangelogTag }) {
  const n = useNewsText();
  // Indexing by the tag type means that a new tag without an entry in the table fails to compile.
  const { text, icon, tone } = chips[tag];
  return (
    <Pill icon={icon} tone={tone}>
      {n(text)}
    </Pill>
  );
}
