import type { RubySegment } from './ruby';

/** A reading that is only the text again says nothing. */
export const hasRuby = ({ text, reading }: RubySegment): boolean => !!reading && reading !== text;

/**
 * Pieces that stay on one line. A browser may break a line on both sides of a word with a reading, and
 * so would tear 食 from べる or begin a line with a full stop.
 */
export function lineGroups(segments: readonly RubySegment[]): readonly (readonly RubySegment[])[] {
  const groups: RubySegment[][] = [];
  let before: RubySegment | undefined;
  for (const segment of withoutSplits(segments)) {
    const word = groups.at(-1);
    if (word && before && hasRuby(before) && !hasRuby(segment)) {
      const [ending = ''] = endings.exec(segment.text) ?? [];
      if (ending) word.push({ ...segment, text: ending });
      const rest = segment.text.slice(ending.length);
      if (rest) groups.push([{ ...segment, text: rest }]);
    } else if (word && before && stem.test(before.text) && compoundEnd.test(segment.text)) {
      word.push(segment);
    } else {
      groups.push(hasRuby(segment) ? [...takenLead(groups), segment] : [segment]);
    }
    before = segment;
  }
  return groups;
}

/** What may follow a word on its line: its inflection, a particle, closing marks. */
const endings = /^[ぁ-ゖー]{0,5}[、。，．！？」』）…]*/;

/** 買い物, 食べ方, 乗り場 are one word. */
const stem = /^[いきぎしちびみりえけげせべめれ]$/;
const compoundEnd = /^[物方場]/;

/** What belongs to the word after it: opening marks and the polite お and ご. */
const leads = /[「『（おご]+$/;

function takenLead(groups: RubySegment[][]): readonly RubySegment[] {
  const last = groups.at(-1)?.pop();
  if (!last) return [];
  const [lead = ''] = hasRuby(last) ? [] : (leads.exec(last.text) ?? []);
  const rest = last.text.slice(0, last.text.length - lead.length);
  if (rest) groups.at(-1)?.push({ ...last, text: rest });
  else if (groups.at(-1)?.length === 0) groups.pop();
  return lead ? [{ ...last, text: lead }] : [];
}

/** Neighbours without readings are one piece, so that the browser sees running text. */
function withoutSplits(segments: readonly RubySegment[]): readonly RubySegment[] {
  const joined: RubySegment[] = [];
  for (const segment of segments) {
    const last = joined.at(-1);
    const isOne =
      last && !hasRuby(last) && !hasRuby(segment) && !!last.isTarget === !!segment.isTarget;
    if (isOne) joined[joined.length - 1] = { ...last, text: last.text + segment.text };
    else joined.push(segment);
  }
  return joined;
}
