/*
 * Lets a reader jump to a section, either from a folding list in the page or from a sheet that
 * opens on demand. Both draw the same row for each section and report the choice as an index that
 * starts at 0, while the numbers on screen start at 1. The list in the page hands the index to its
 * callback at once; the sheet delivers it through a promise. Neither scrolls by itself: that is
 * left to the caller.
 */
import { useId, useState } from 'react';

import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import {
  keyboardArrowDownIcon,
  listIcon,
  locationOnIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useText } from '../../../core/text/language';
import type { LegalSection } from './legal-document';

import styles from './documents.module.css';

/** The first is 01. */
export const sectionNumberText = (index: number): string => String(index + 1).padStart(2, '0');

/**
 * Hidden from screen readers, so whoever shows the badge has to say the number in words as well,
 * as the row does in its label and the document section in its hidden text.
 */
export const SectionNumberBadge = ({
  index,
  highlighted,
}: {
  /**
   * Counts from 0: index 0 shows 01 and index 9 shows 10.
   */
  index: number;
  highlighted?: boolean;
}) => (
  <span aria-hidden="true" className={classes(styles.number, highlighted && styles.highlighted)}>
    {sectionNumberText(index)}
  </span>
);

/** The list of sections near the top of the document. */
export function DocumentContents({
  sections,
  onJump,
}: {
  /**
   * Headings serve as React keys in both lists, so no two sections of a document may share one.
   */
  sections: readonly LegalSection[];
  onJump: (section: number) => void;
}) {
  const t = useText();
  // Ties the button to the element it folds. That div stays in place when the list is closed, so
  // aria-controls still points at something.
  const id = useId();
  const [isOpen, setIsOpen] = useState(true);
  return (
    <nav className={styles.contents} aria-label={t('In this document', 'Isi dokumen ini')}>
      <Pressable
        className={styles.toggle}
        aria-expanded={isOpen}
        aria-controls={id}
        aria-label={
          isOpen
            ? t('Hide the list', 'Sembunyikan daftar')
            : t('Show every section', 'Tampilkan semua bagian')
        }
        onTap={() => setIsOpen(!isOpen)}
      >
        <Icon of={listIcon} size={20} />
        <span>{t('In this document', 'Isi dokumen ini')}</span>
        <Icon of={keyboardArrowDownIcon} size={20} />
      </Pressable>
      <div id={id}>
        <SlideReveal quiet>
          {isOpen &&
            sections.map(({ heading }, index) => (
              <SectionRow
                key={heading}
                index={index}
                heading={heading}
                onTap={() => onJump(index)}
              />
            ))}
        </SlideReveal>
      </div>
    </nav>
  );
}

/** Asks in a sheet where to go on reading. */
export function useSectionSheet(
  sections: readonly LegalSection[],
  current: number,
): () => Promise<number | undefined> {
  const t = useText();
  const overlays = useOverlays();
  const title = t('In this document', 'Isi dokumen ini');
  // Nothing opens until the returned function is called. The first section answers with 0, so a
  // caller must compare the result with undefined instead of testing whether it is truthy.
  return () =>
    overlays.sheet<number>(title, (close) => (
      <SheetContent title={title}>
        {sections.map(({ heading }, index) => (
          <SectionRow
            key={heading}
            index={index}
            heading={heading}
            isCurrent={index === current}
            onTap={() => close(index)}
          />
        ))}
      </SheetContent>
    ));
}

function SectionRow({
  index,
  heading,
  isCurrent = false,
  onTap,
}: {
  index: number;
  heading: string;
  /**
   * Only the sheet passes this; rows in the page keep the default and mark no current section.
   */
  isCurrent?: boolean;
  onTap: () => void;
}) {
  const t = useText();
  return (
    <Pressable
      className={styles.row}
      aria-current={isCurrent && 'location'}
      aria-label={t(`Section ${index + 1}, ${heading}`, `Bagian ${index + 1}, ${heading}`)}
      onTap={onTap}
    >
      <SectionNumberBadge index={index} highlighted={isCurrent} />
      <span>{heading}</span>
      {isCurrent && <Icon of={locationOnIcon} size={18} />}
    </Pressable>
  );
}
