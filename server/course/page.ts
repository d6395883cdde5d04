import type { UiLocale } from '../../src/core/models/account';
import { containsKanji } from '../../src/core/text/kana';
import { inKana, withoutReadings, writtenFor, type AnnotatedText } from '../content/text-tables';
import type { Word } from '../content/words';
import type { Lesson } from './outline';

/** How one lesson writes for one learner. */
export class Page {
  constructor(
    private readonly kanji: Lesson['kanji'],
    readonly locale: UiLocale,
  ) {}

  /** One of two columns: English, then Indonesian. */
  text(columns: readonly string[], at: number): string {
    return columns[this.locale === 'en' ? at : at + 1] ?? '';
  }

  /** Where no reading can stand above: with only the kanji that were taught. */
  plain(text: AnnotatedText): string {
    return writtenFor(text, (kanji) => this.knows(kanji));
  }

  /** With all kanji and their reading; in the first lessons there are none yet. */
  japanese(text: AnnotatedText): { readonly japanese: string; readonly reading: string | null } {
    if (this.kanji === null) return { japanese: inKana(text), reading: null };
    const [japanese, reading] = [withoutReadings(text), inKana(text)];
    return { japanese, reading: reading === japanese ? null : reading };
  }

  /** The readings of texts, for blocks that keep them apart. */
  readings(texts: readonly AnnotatedText[]): { readonly [japanese: string]: string } {
    const read = texts.map((text) => this.japanese(text));
    return Object.fromEntries(
      read.flatMap(({ japanese, reading }) => (reading === null ? [] : [[japanese, reading]])),
    );
  }

  word({ writing, kana }: Word): { readonly japanese: string; readonly reading: string | null } {
    const hasReading = this.kanji !== null && containsKanji(writing);
    return hasReading ? { japanese: writing, reading: kana } : { japanese: kana, reading: null };
  }

  meaning({ meanings }: Pick<Word, 'meanings'>): string {
    return meanings[this.locale].join(', ');
  }

  knows(text: string): boolean {
    return Array.from(text).every((one) => !containsKanji(one) || this.kanji?.has(one) === true);
  }
}
