/*
 * Plays a learner at the collection screen, who searches, opens the menu of a card, filters, and
 * reads what each card says of itself. Each test signs in its own learner and opens the screen
 * once. Within a test the order of the steps counts, because every press starts from what the last
 * one left on the screen. Where exact words matter, the replies of the server are replaced before
 * the screen opens.
 */
import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a learner finds a word in the collection, and lets it rest and begin anew', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/collection');
  await screen.fill('Search collection...', 'mother');
  await screen.gone('father');
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Pause card');
  await screen.press('Pause card'); // and says so again when asked
  await screen.see(/お母さん .* Paused/);
  await screen.press('Undo');
  await screen.see('お母さん is back in reviews');
  // Undo has put the card back into reviews. It is paused a second time to try the other way back,
  // through Resume reviews in the menu.
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Pause card');
  await screen.press('Pause card');
  await screen.see(/お母さん .* Paused/);
  await screen.press('Card actions', { beside: 'お母さん' });
  // One press is enough here: resuming is the action that asks no question.
  await screen.press('Resume reviews');
  await screen.gone('Paused');
  await screen.press('Card actions', { beside: 'お母さん' });
  await screen.press('Reset progress');
  await screen.press('Reset progress');
  await screen.see(/お母さん \(おかあさん\) mother New N5 \d/); // and is not due: its day's pace decides
  await screen.press('Open お母さん');
  expect(screen.location).toMatch(/^\/dictionary\/\d+$/);
  await screen.back();
  await screen.see('お母さん'); // the search has stayed
  expect(screen.text).not.toContain('father');
});

test('filters narrow and order the list until they are cleared', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/collection');
  // The lookahead belongs to Young alone, which counts only where a level follows it, as on a
  // card. The set folds the many cards of a stage into one entry, and is empty when nothing
  // matches.
  const stages = () => new Set(screen.text.match(/Learning|Young(?= N5)/g));
  expect(stages()).toEqual(new Set(['Learning', 'Young']));
  await screen.press('Filters');
  await screen.press('Learning');
  await screen.press('Show results');
  expect(stages()).toEqual(new Set(['Learning']));
  await screen.press('Filters, one on');
  await screen.press('Clear all');
  await screen.press('Show results');
  expect(stages()).toEqual(new Set(['Learning', 'Young']));

  await screen.press('Filters');
  await screen.press('Difficult');
  await screen.press('Show results');
  await screen.gone('Young');
  await screen.press('Filters, one on');
  await screen.press('Clear all');
  // Chosen in the same visit to the filters as Clear all, so Difficult must be gone without the
  // list being shown in between.
  await screen.press('Mastered');
  await screen.press('Show results');
  // Difficult is the last of the totals above the list, so the two words after it belong to the
  // first card.
  await screen.see(/1 Difficult \S+ \S+ Mastered/); // the first card has the seal
});

/**
 * Negative days lie in the past: `later(-1)` is this time yesterday.
 */
const later = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();

test('each card tells how it stands, and the page how many there are of a kind', async () => {
  const learner = await TestLearner.signedIn(dewi);
  // Without more it is a young review card that fell due yesterday. `srs` replaces single fields
  // of its schedule, `more` whole fields of the card. The code point gives every one-character
  // expression an id of its own.
  const card = (expression: string, srs: object, more = {}) => ({
    wordId: expression.codePointAt(0),
    expression,
    kana: expression,
    jlptLevel: 'N5',
    srs: { state: 'review', stage: 'young', due: later(-1), ...srs },
    ...more,
  });
  // Each card differs from the default in what its line below has to show. The one due in 2.5 days
  // must read "in 2d", and the half day leaves room for the time the test itself takes. The buried
  // one is overdue as well, yet must say "Off today" and not "Due now".
  const data = [
    card('一', {}, { unlocked: { count: 1, total: 3 }, meanings: [{ glossTexts: ['one', 'a'] }] }),
    card('二', { due: later(2.5) }),
    card('三', { leechAt: later(-1) }, { wordRetired: true }),
    card('四', { buriedUntil: later(0.5) }),
    card('五', { masteredAt: later(-1), stage: 'mature' }),
    card('六', { state: 'new', stage: 'new' }),
  ];
  // These do not fit the six cards on purpose of the check: 31 can only come from the stats reply,
  // not from counting the list.
  const totals = { collected: 31, due: 12, mastered: 1, leeches: 4 };
  for (const [path, reply] of [
    ['/api/collection/stats', { totals }],
    ['/api/collection', data],
  ] as const) {
    const body = { ok: true, data: reply };
    await learner.device.tellServer('faults', { path, status: 200, times: 9, body });
  }
  // Opened only now, since the replies above have to be in place before the screen asks for them.
  const screen = await openScreen(learner, '/collection');
  for (const words of [
    '31 Collected 12 Due now 1 Mastered 4 Difficult',
    '一 one Young N5 Due now 1/3 meanings',
    '二 Young N5 in 2d Open 二',
    '三 Young N5 Due now Difficult archived',
    '四 Young N5 Off today Open 四',
    '五 Mastered Mature N5',
    /六 New N5 Open 六$/,
  ]) {
    await screen.see(words);
  }
});

test('a collection without cards leads to some, and a search without any says so', async () => {
  // Signed in without `dewi`, this learner has no cards.
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/collection');
  await screen.see('Nothing collected yet');
  await screen.fill('Search collection...', 'mother');
  await screen.see('No cards match your filters');
  // Emptying the search brings back the first message, and with it the button to the dictionary.
  await screen.fill('Search collection...', '');
  await screen.press('Open the dictionary');
  expect(screen.location).toBe('/dictionary');
});

test('filters are counted, chosen anew and taken back', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/collection');
  await screen.press('Filters');
  await screen.press('N5');
  await screen.press('Young');
  await screen.press('Level');
  await screen.press('Show results');
  // N5 and Young make two. Level was pressed as well but is an order, so it adds nothing to the
  // count.
  await screen.press(/^Filters, 2 on$/);
  await screen.press('Young'); // once more: no longer
  await screen.press('All', { beside: 'Level' });
  await screen.press('Show results');
  await screen.see('Learning');
  expect(screen.names('button')).toContain('Filters'); // the order is none
});
