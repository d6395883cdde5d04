/*
 * Reads the passages of a level and sends attempts and reveal requests, all under one server path.
 * The repository hands its readers and language to the shared text base class and adds only the
 * trimming of attempts and the reveal call. Shelf and repository watch the same language
 * controller, so both follow when the learner switches.
 */
import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { TextRepository } from '../../../core/practice/text/text-repository';
import { translateSourceLangControllerProvider } from './source-lang';
import {
  readTranslationCheck,
  readTranslationPassage,
  readTranslationReveal,
  readTranslationSummaries,
  type TranslationCheckResult,
  type TranslationPassage,
  type TranslationReveal,
  type TranslationSourceLang,
} from './translation';

const root = '/api/translate';

/** The texts of a level, in the language that the learner translates from. */
export const translateShelf = family(
  'translateShelf',
  reading((ref, level: JlptLevel) => ({
    path: `${root}/passages`,
    query: { level: JlptLevel.wire[level], lang: ref.watch(translateSourceLangControllerProvider) },
    read: readTranslationSummaries,
  })),
  { auto: true },
);

/** For the language from which the learner translates. */
class TranslationRepository extends TextRepository<TranslationPassage, TranslationCheckResult> {
  constructor(
    api: ApiClient,
    reads: StoredReads,
    readonly lang: TranslationSourceLang,
  ) {
    const [readText, readVerdict] = [readTranslationPassage, readTranslationCheck];
    super(api, reads, { root, query: { lang }, readText, readVerdict });
  }

  /**
   * Blanks around the text are cut before it leaves, as ' 犬です ' goes out as '犬です'. The editor
   * controller trims in the same way when it keeps the last attempt, so what is kept matches what
   * was checked.
   */
  override checkAttempt(id: string, written: string, mutationId: string) {
    return super.checkAttempt(id, written.trim(), mutationId);
  }

  revealReference(id: string): Promise<Result<TranslationReveal>> {
    // The reveal holds for one language of the passage, so the language goes along in the body;
    // the base class is given it as a query instead.
    const body = { lang: this.lang };
    return this.api.postJson(`${this.pathOf(id)}/reveal`, readTranslationReveal, body);
  }
}

export const translateRepositoryProvider = provider(
  'translateRepositoryProvider',
  (ref) =>
    new TranslationRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(translateSourceLangControllerProvider),
    ),
  { auto: true },
);
