import type { CSSProperties, ReactNode } from 'react';

import type { JpFace } from '../../models/design';
import type { JlptLevel } from '../../models/jlpt-level';
import type { AnnotationSurface, ReadingSlot } from '../../models/lesson';
import type { ReadingDisplayMode } from '../../models/settings';
import { hasRuby, lineGroups } from '../../text/line-groups';
import {
  japaneseSemanticsFor,
  rubySegmentsFor,
  spokenLabel,
  type JapaneseSource,
  type RubySegment,
} from '../../text/ruby';
import { japaneseTextStyle, sansTextStyle } from '../type/text-styles';
import { classes } from './classes';
import { useReadings } from './furigana';
import { readingHang, type ReadingHang } from './reading-hang';

import styles from './jp-text.module.css';

interface JpTextProps extends JapaneseSource {
  readonly romaji?: string | null;
  /** `answer` never shows a reading, `carrier` is running text, `isolated` a word on its own. */
  readonly slot: ReadingSlot;
  readonly level?: JlptLevel | null;
  readonly surface?: AnnotationSurface;
  readonly display?: ReadingDisplayMode;
  readonly face?: JpFace;
  /** In pixels at the device's normal text size; at least 12. */
  readonly size?: number;
  readonly color?: string;
  readonly fontWeight?: number;
  readonly textAlign?: 'start' | 'center' | 'end';
  readonly maxLines?: number;
}

/** Japanese text, with its reading over the kanji where that helps and gives nothing away. */
export function JpText(props: JpTextProps) {
  const { slot, level = 'n5', surface = 'question', display = 'furigana', romaji } = props;
  const context = { slot, level, surface };
  const { look, hiding } = useReadings(context);
  const segments = rubySegmentsFor(props);
  const spoken = japaneseSemanticsFor(segments, context);
  const isRomaji = display === 'romaji' && !!romaji;
  const hasReadings = display === 'furigana' && look !== 'none';
  const visible = hasReadings ? segments : segments.map(withoutReading);
  const isSpokenAsShown = !isRomaji && spoken.reading === null && !visible.some(hasRuby);
  const label = spokenLabel(spoken);
  const content = isRomaji ? romaji : <Ruby segments={visible} />;
  return (
    <span
      lang={isRomaji ? 'ja-Latn' : 'ja'}
      className={classes(
        styles.text,
        hiding,
        props.face === 'teach' && styles.teach,
        props.maxLines !== undefined && styles.clamped,
        props.maxLines === 1 && styles.single,
      )}
      style={{
        ...(isRomaji ? romajiStyle(props) : japaneseStyle(props, visible.some(hasRuby))),
        textAlign: props.textAlign,
        WebkitLineClamp: props.maxLines,
      }}
    >
      {isSpokenAsShown || !label ? (
        content
      ) : (
        <>
          <span lang="ja" className="visually-hidden">
            {label}
          </span>
          <span aria-hidden="true">{content}</span>
        </>
      )}
    </span>
  );
}

const withoutReading = ({ text, isTarget = false }: RubySegment): RubySegment => ({
  text,
  isTarget,
});

type StyleProps = Pick<JpTextProps, 'color' | 'face' | 'fontWeight' | 'size'>;

function japaneseStyle(props: StyleProps, isRuby: boolean): CSSProperties {
  const { face = 'sans', size = 16, color = 'var(--ink)', fontWeight } = props;
  const role = face === 'teach' ? (isRuby ? 'jpTeachRuby' : 'jpTeach') : isRuby ? 'jpRuby' : 'jp';
  const weight = fontWeight === undefined ? {} : { fontWeight };
  return japaneseTextStyle(role, { fontSize: size }, { color, ...weight });
}

const romajiStyle = ({ size = 16, color, fontWeight }: StyleProps): CSSProperties =>
  sansTextStyle(size, {
    height: 1.5,
    ...(color === undefined ? {} : { color }),
    ...(fontWeight === undefined ? {} : { fontWeight }),
  });

function Ruby({ segments }: { segments: readonly RubySegment[] }) {
  const groups = lineGroups(segments);
  return groups.map((group, index) => {
    const pieces = group.map((segment, place) => (
      <Piece
        key={place}
        segment={segment}
        isFirst={index + place === 0}
        hang={readingHang(segment, group[place - 1] ?? groups[index - 1]?.at(-1), group[place + 1])}
      />
    ));
    const isWord = group.length > 1 && lengthOf(group) <= longestWord;
    return isWord ? (
      <span key={index} className={styles.word}>
        {pieces}
      </span>
    ) : (
      pieces
    );
  });
}

/** What is longer must be allowed to break, or it would reach over the edge. */
const longestWord = 10;
const lengthOf = (group: readonly RubySegment[]) =>
  group.reduce((sum, { text }) => sum + text.length, 0);

function Piece({
  segment,
  isFirst,
  hang,
}: {
  segment: RubySegment;
  isFirst: boolean;
  hang: ReadingHang;
}) {
  const words = withWholeBlanks(segment.text);
  const text = segment.isTarget ? <em>{words}</em> : words;
  if (!hasRuby(segment)) return text;
  return (
    <span
      className={classes(
        styles.ruby,
        isFirst && styles.first,
        segment.text.length > longestWord && styles.passage,
      )}
      data-reading={segment.reading}
      style={hangStyle(hang)}
    >
      {text}
    </span>
  );
}

/** Most readings need none, and a long text has hundreds. */
const hangStyle = ({ before, after }: ReadingHang): CSSProperties | undefined =>
  before || after ? ({ '--before': before, '--after': after } as CSSProperties) : undefined;

/** A gap to fill in is one gap, also at the end of a line. */
const withWholeBlanks = (text: string): ReactNode =>
  text.includes('＿')
    ? text
        .split(/(＿+)/)
        .map((part, index) => (index % 2 === 1 ? <Blank key={index}>{part}</Blank> : part))
    : text;

const Blank = ({ children }: { children: string }) => (
  <span className={styles.blank}>{children}</span>
);
