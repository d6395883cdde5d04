import type { GuideSearchEntry, GuideSearchIndex } from './guide-index';

const most = 20;
/** What a word counts that an article only mentions. */
const inBody = 12;

/**
 * The best entries that hold every word of the text. Where none is about them, those that nearly do
 * follow: "sensi" is a part of "sensible", and was to be "sensei".
 */
export function searchGuide(index: GuideSearchIndex, text: string): readonly GuideSearchEntry[] {
  const tokens = text.toLowerCase().split(/\s+/).filter(Boolean);
  if (tokens.length === 0) return [];
  const isAbout = (entry: GuideSearchEntry) =>
    tokens.every((token) => scoreToken(entry, token) > inBody);
  const scoreOf = index.some(isAbout) ? scoreToken : scoreMistyped;
  return ranked(index, (entry) => total(tokens, (token) => scoreOf(entry, token)));
}

function ranked(index: GuideSearchIndex, scoreOf: (entry: GuideSearchEntry) => number) {
  return index
    .map((entry) => ({ entry, score: scoreOf(entry) }))
    .filter(({ score }) => score > 0)
    .toSorted((a, b) => b.score - a.score || (a.entry.title < b.entry.title ? -1 : 1))
    .slice(0, most)
    .map(({ entry }) => entry);
}

/** Nothing, if one word is missing. */
function total(tokens: readonly string[], scoreOf: (token: string) => number): number {
  const scores = tokens.map(scoreOf);
  return scores.includes(0) ? 0 : scores.reduce((sum, score) => sum + score, 0);
}

function scoreToken({ searched }: GuideSearchEntry, token: string): number {
  if (searched.title.startsWith(token)) return 120;
  if (searched.title.includes(token)) return 90;
  if (searched.keywords.includes(token)) return 60;
  if (searched.summary.includes(token)) return 40;
  return searched.body.includes(token) ? inBody : 0;
}

/** Titles and keywords only: among all the words of a text, one is nearly like any other. */
function scoreMistyped(entry: GuideSearchEntry, token: string): number {
  const { title, keywords } = entry.searched;
  const isNear = (text: string) =>
    text.split(/[^\p{L}\p{N}]+/u).some((word) => begins(word, token));
  return scoreToken(entry, token) || (isNear(title) ? 8 : isNear(keywords) ? 4 : 0);
}

/** Whether a word begins like the token with one letter too many, missing, wrong or swapped. */
function begins(word: string, token: string): boolean {
  if (token.length < 4 || word.length < 3) return false;
  let at = 0;
  while (at < token.length && word[at] === token[at]) at += 1;
  const rest = token.slice(at + 1);
  const swapped = `${token[at + 1] ?? ''}${token[at] ?? ''}${token.slice(at + 2)}`;
  return [
    word.startsWith(rest, at), // too many
    word.startsWith(token.slice(at), at + 1), // missing
    word.startsWith(rest, at + 1), // wrong
    word.startsWith(swapped, at),
  ].includes(true);
}
