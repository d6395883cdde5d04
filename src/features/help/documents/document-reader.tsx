/*
 * Shows a legal document under a header that follows the reading. The reading position is measured
 * from the wrapper element and gives the header its progress and its title, and the sheet its
 * current section. A jump from the list in the page or from the sheet ends in the same scroll
 * function. That function and the measuring find sections by their data-section attribute, so the
 * attribute, the index and the order of the sections have to agree.
 */
import { useRef, type ReactNode } from 'react';

import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { PageFrame } from '../../../core/design/components/page-frame';
import { ReadingProgressHeader } from '../../../core/design/components/reading-progress-header';
import { Seal } from '../../../core/design/components/seal';
import { updateIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { StaggeredColumn } from '../../../core/design/motion/staggered-column';
import { formatLongDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import {
  DocumentContents,
  SectionNumberBadge,
  sectionNumberText,
  useSectionSheet,
} from './contents';
import type { LegalDocument, LegalSection } from './legal-document';
import { useReadingPosition } from './reading-position';

import styles from './documents.module.css';

/** One long document: where the reader is in it, its contents, and its numbered sections. */
export function DocumentReader({
  document,
  onBack,
  children,
}: {
  document: LegalDocument;
  /** Without it there is no way back. */
  onBack?: (() => void) | undefined;
  /** Below the last section. */
  children: ReactNode;
}) {
  const t = useText();
  // The reading hook looks upwards from this element for the page that scrolls and downwards for
  // the sections, so it has to enclose all of them.
  const content = useRef<HTMLDivElement>(null);
  const [{ readFraction, currentSection }, scrollToDocSection] = useReadingPosition(content);
  const { title, sections } = document;
  const pickDocSection = useSectionSheet(sections, currentSection);
  // Above the first section the index is -1, the lookup gives undefined, and the header shows the
  // document's title instead.
  const heading = sections[currentSection]?.heading;
  // The fraction comes in whole hundredths, but multiplying can miss the whole number: 0.29 * 100
  // gives 28.999999999999996, which rounds to 29.
  const percent = Math.round(readFraction * 100);
  // The sheet may resolve to undefined, which must not scroll, while 0 is a real choice; hence the
  // comparison with undefined. onBack is spread in so that the property is absent, not undefined,
  // when there is no way back.
  return (
    <div ref={content}>
      <ReadingProgressHeader
        title={heading ? `${sectionNumberText(currentSection)}  ${heading}` : title}
        progress={readFraction}
        progressLabel={t(`${percent} percent read`, `${percent} persen sudah dibaca`)}
        contentsLabel={t('Jump to a section', 'Lompat ke bagian')}
        onContents={() =>
          void pickDocSection().then((chosen) => chosen !== undefined && scrollToDocSection(chosen))
        }
        backLabel={t('Back', 'Kembali')}
        {...(onBack ? { onBack } : {})}
      />
      <PageFrame width="narrow">
        <StaggeredColumn gap={24}>
          <DocumentHead document={document} />
          <p className={styles.prose}>{document.intro}</p>
          <KumikoBand weight="hair" height={16} />
          <DocumentContents sections={sections} onJump={scrollToDocSection} />
        </StaggeredColumn>
        {sections.map((one, index) => (
          <DocumentSection key={one.heading} index={index} section={one} />
        ))}
        {children}
      </PageFrame>
    </div>
  );
}

/**
 * The h1 can take focus from code but is not a stop for the Tab key.
 */
function DocumentHead({ document: { title, glyph, lastUpdated } }: { document: LegalDocument }) {
  const t = useText();
  // The locale shapes only the visible date; dateTime keeps the plain form. localDay adds a time
  // because a date alone is parsed as midnight UTC, which west of Greenwich still belongs to the
  // day before.
  const locale = useUiLocale();
  return (
    <header className={styles.head}>
      <Seal glyph={glyph} size="large" />
      <div>
        <h1 tabIndex={-1}>{title}</h1>
        <p>
          <Icon of={updateIcon} size={16} />
          {t('Last updated', 'Terakhir diperbarui')}{' '}
          <time dateTime={lastUpdated}>{formatLongDate(localDay(lastUpdated), locale)}</time>
        </p>
      </div>
    </header>
  );
}

/** Its noon is on the same day in the learner's time zone. */
const localDay = (date: string) => Date.parse(`${date}T12:00`);

/**
 * Jumping looks for the h2 inside the element with this data-section, so both must stay. The texts
 * themselves are the React keys, so a paragraph or bullet may not occur twice within its list.
 */
function DocumentSection({ index, section }: { index: number; section: LegalSection }) {
  const t = useText();
  const { heading, paragraphs, bullets } = section;
  // A section without bullets gets no list at all, which spares screen readers an empty one.
  return (
    <section className={styles.section} data-section={index}>
      <h2>
        <span className="visually-hidden">
          {t(`Section ${index + 1}, `, `Bagian ${index + 1}, `)}
        </span>
        <SectionNumberBadge index={index} highlighted />
        {heading}
      </h2>
      {paragraphs.map((text) => (
        <p key={text} className={styles.prose}>
          {text}
        </p>
      ))}
      {bullets.length > 0 && (
        <ul className={styles.bullets}>
          {bullets.map((text) => (
            <li key={text} className={styles.prose}>
              {text}
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
