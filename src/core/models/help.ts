/*
 * Gives the vocabulary of the help pages: articles and their readers, search results, callouts,
 * diagrams, legal texts and the roadmap. Content that uses these types can name only what is
 * listed here, so a new icon or colour has to be added to its list first.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** Who a help article is for. */
export const HelpAudience = enumeration('HelpAudience', ['all', 'guest', 'user']);
/**
 * An article for 'all' is meant for guests and users alike, so a filter that compares for equality
 * alone would lose it.
 */
export type HelpAudience = OneOf<typeof HelpAudience>;

export const HelpHandbookId = enumeration('HelpHandbookId', ['student', 'sensei']);
export type HelpHandbookId = OneOf<typeof HelpHandbookId>;

export const HelpSearchKind = enumeration('HelpSearchKind', ['article', 'faq', 'glossary']);
export type HelpSearchKind = OneOf<typeof HelpSearchKind>;

/**
 * The two answers about helpfulness are written with a hyphen on the wire: helpfulYes goes out as
 * 'helpful-yes'.
 */
export const HelpStatKind = enumeration('HelpStatKind', {
  view: 'view',
  helpfulYes: 'helpful-yes',
  helpfulNo: 'helpful-no',
});
export type HelpStatKind = OneOf<typeof HelpStatKind>;

export const HelpChangelogTag = enumeration('HelpChangelogTag', ['newThing', 'improved', 'fixed']);
export type HelpChangelogTag = OneOf<typeof HelpChangelogTag>;

export const HelpCalloutVariant = enumeration('HelpCalloutVariant', [
  'tip',
  'info',
  'note',
  'success',
  'warning',
  'sensei',
]);
export type HelpCalloutVariant = OneOf<typeof HelpCalloutVariant>;

/**
 * These are two of the values of text-anchor in SVG. Its third, 'end', has no member, so a label
 * that ends at a point must be placed by its start or middle.
 */
export const DiagramAnchor = enumeration('DiagramAnchor', ['start', 'middle']);
export type DiagramAnchor = OneOf<typeof DiagramAnchor>;

/**
 * Diagrams name a role and not a colour, so one drawing can follow any palette. Not every colour
 * has the full set of roles: spark has On, Soft and OnSoft, accent lacks OnSoft, ok and danger
 * have OnSoft alone, and warn has none.
 */
export const DiagramInk = enumeration('DiagramInk', [
  'ink',
  'inkMuted',
  'line',
  'raised',
  'sunken',
  'accent',
  'accentOn',
  'accentSoft',
  'spark',
  'sparkOn',
  'sparkSoft',
  'sparkOnSoft',
  'ok',
  'okOnSoft',
  'warn',
  'danger',
  'dangerOnSoft',
  'jlptN5',
  'jlptN4',
  'jlptN3',
  'jlptN2',
  'jlptN1',
]);
export type DiagramInk = OneOf<typeof DiagramInk>;

export const LegalDocSlug = enumeration('LegalDocSlug', ['privacy', 'terms', 'refund']);
export type LegalDocSlug = OneOf<typeof LegalDocSlug>;

/**
 * Runs from the nearest to the furthest, and names no dates.
 */
export const RoadmapStage = enumeration('RoadmapStage', ['now', 'next', 'later']);
export type RoadmapStage = OneOf<typeof RoadmapStage>;

export const RoadmapRail = enumeration('RoadmapRail', [
  'platform',
  'learn',
  'practice',
  'play',
  'juku',
]);
export type RoadmapRail = OneOf<typeof RoadmapRail>;

/**
 * Most names end in Line, but riListCheck2 and riTranslate2 do not, so a name cannot be made by
 * adding the ending to a stem.
 */
export const HelpIconName = enumeration('HelpIconName', [
  'riAndroidLine',
  'riArticleLine',
  'riBarChartBoxLine',
  'riBook2Line',
  'riBookOpenLine',
  'riBookReadLine',
  'riBookmarkLine',
  'riBrushLine',
  'riCalendarCheckLine',
  'riCharacterRecognitionLine',
  'riCompassLine',
  'riDashboardLine',
  'riDatabase2Line',
  'riEyeLine',
  'riFileList3Line',
  'riFireLine',
  'riFlagLine',
  'riFlashlightLine',
  'riGamepadLine',
  'riGiftLine',
  'riInformationLine',
  'riLinksLine',
  'riListCheck2',
  'riLockLine',
  'riLoginBoxLine',
  'riMic2Line',
  'riPaletteLine',
  'riPulseLine',
  'riQuestionAnswerLine',
  'riQuestionLine',
  'riQuillPenLine',
  'riRoadMapLine',
  'riRocketLine',
  'riRouteLine',
  'riSchoolLine',
  'riSearchEyeLine',
  'riSettings3Line',
  'riShieldCheckLine',
  'riStackLine',
  'riSwordLine',
  'riTeamLine',
  'riTranslate2',
  'riTrophyLine',
  'riUser3Line',
  'riUserAddLine',
  'riUserHeartLine',
  'riUserSharedLine',
  'riUserStarLine',
]);
export type HelpIconName = OneOf<typeof HelpIconName>;
