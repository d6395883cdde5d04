import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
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

const passagesPath = '/api/translate/passages';
const translatePassagePath = (id: string): string => `${passagesPath}/${encodeURIComponent(id)}`;

/** The texts of a level, in the language that the learner translates from. */
export const translateShelf = family(
  'translateShelf',
  reading((ref, level: JlptLevel) => ({
    path: passagesPath,
    query: { level: JlptLevel.wire[level], lang: ref.watch(translateSourceLangControllerProvider) },
    read: (data) => readTranslationSummaries(data, '', {}),
  })),
  { auto: true },
);

export class TranslationRepository {
  constructor(private readonly api: ApiClient) {}

  serverNow(): Time {
    return this.api.serverNow();
  }

  fetchTranslatePassage(
    id: string,
    lang: TranslationSourceLang,
    isForced: boolean,
  ): Promise<Result<TranslationPassage>> {
    const get = isForced ? 'getFresh' : 'getCached';
    return this.api[get](translatePassagePath(id), readTranslationPassage, { lang });
  }

  async checkTranslation(
    passageId: string,
    lang: TranslationSourceLang,
    userInput: string,
    clientMutationId: string,
  ): Promise<Result<TranslationCheckResult>> {
    const body = { passageId, lang, userInput, clientMutationId };
    const answer = await this.api.postJson('/api/translate/check', readTranslationCheck, body);
    this.api.invalidateCachedPath(passagesPath); // the shelf tells the best score
    return answer;
  }

  revealReference(id: string, lang: TranslationSourceLang): Promise<Result<TranslationReveal>> {
    return this.api.postJson(`${translatePassagePath(id)}/reveal`, readTranslationReveal, { lang });
  }
}

export const translateRepositoryProvider = provider(
  'translateRepositoryProvider',
  (ref) => new TranslationRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
