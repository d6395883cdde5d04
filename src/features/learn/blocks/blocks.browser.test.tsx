/*
 * Shows lesson blocks in a real browser and works them as a learner would, by pressing, typing and
 * composing kana. showBlock draws a block from loose JSON, and heldVoice stands in for the audio,
 * so a test decides when a sound ends and can read what was spoken in which order. The real styles
 * are loaded because some tests measure positions. Most of the rest guard timing: double presses,
 * stopped sounds and answers given twice.
 */
import '../../../core/design/base.css';
import { expect, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';

import type { SpeechOutcome } from '../../../core/senses/speech';
import { kanaByChar } from '../../../core/text/kana-table';
import type { LessonAudioHandle } from './lesson-block-context';
import { showBlock } from './test-block';

/**
 * Exact, because 'Play' would otherwise match 'Playing…' and 'Play scene' as well.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });

/** A voice that speaks each text until the test ends it. */
function heldVoice() {
  // The resolvers of sounds still playing. Nothing settles by itself, so a block waits until
  // endAll is called, by the test or by the next sound.
  const ends: ((outcome: SpeechOutcome) => void)[] = [];
  const spoken: string[] = [];
  // splice empties the list before the first resolver is called, so no sound is ended twice.
  const endAll = (outcome: SpeechOutcome = 'spoken') =>
    ends.splice(0).forEach((end) => end(outcome));
  const play = (sound: string): Promise<SpeechOutcome> => {
    endAll('stopped'); // one at a time, as on a device
    spoken.push(sound);
    return new Promise((resolve) => ends.push(resolve));
  };
  // Texts and clips share one play, so spoken holds both in a single order.
  const audio: LessonAudioHandle = {
    speakLessonText: play,
    playLessonClip: play,
    stopSpeaking: async () => endAll('stopped'),
  };
  return { audio, spoken, endAll };
}

const kinds = `
  pattern_matrix persona_drill comic_bubble_fill listening_pick true_false self_intro_builder
  kana_chart kana_drill kana_stroke speaking kanji_card reading_drill vocabulary_list dialogue
  audio video`;

test('a block of which only the kind has arrived breaks nothing', async () => {
  for (const type of kinds.trim().split(/\s+/)) {
    // The items are deliberately of the wrong shape and '?' is no kana. Missing fields have to be
    // left out, not written as the word undefined.
    const { container, unmount } = await showBlock({ type, chars: ['?'], items: [{}, null, 1] });
    expect(container.textContent).not.toContain('undefined');
    await unmount();
  }
});

test('a drill lets the learner go on only once enough was right', async () => {
  const onGatePassed = vi.fn();
  // At 100 percent, one wrong answer of two gives 50 and fails the drill.
  const drill = { type: 'kana_drill', chars: ['し', 'か'], modes: ['typing'], passAccuracy: 100 };
  await showBlock(drill, { onGatePassed });
  const answer = async (isRight: boolean) => {
    // The order of the questions is not fixed, so the kana is read from the page and its romaji
    // looked up.
    const kana = page.getByText(/^[しか]$/).first();
    const { romaji } = kanaByChar().get(kana.element().textContent) ?? { romaji: '' };
    const field = page.getByRole('textbox');
    // Capitals, as in SHI, must count as right. An x is wrong for both kana.
    await field.fill(isRight ? romaji.toUpperCase() : 'x');
    await userEvent.keyboard('{Enter}');
    await expect.element(page.getByText(isRight ? 'Correct!' : 'Not quite')).toBeVisible();
    await button('Continue').click();
  };
  await button('Start drill').click();
  await answer(true);
  await answer(false);
  await expect.element(page.getByText('Not 100% yet. Try again.')).toBeVisible();
  expect(onGatePassed).not.toHaveBeenCalled();
  await button('Retry').click();
  await answer(true);
  await answer(true);
  await expect.element(page.getByText('Passed. You can move on.')).toBeVisible();
  expect(onGatePassed).toHaveBeenCalledWith(7);
});

test('a drill without kana holds nobody', async () => {
  const onGatePassed = vi.fn();
  // With no known kana there is nothing to ask, so the gate has to open without a press, and just
  // once.
  await showBlock({ type: 'kana_drill', chars: ['?'], passAccuracy: 80 }, { onGatePassed });
  await expect.poll(() => onGatePassed.mock.calls).toEqual([[7]]);
});

test('a gap takes what a Japanese keyboard composes, and any width of kana', async () => {
  const { audio, spoken } = heldVoice();
  // The answer is in full-width katakana. Hiragana is refused below and half-width katakana
  // accepted: the width is ignored, the script is not.
  const panels = [{ japanese: '＿＿です。', acceptedAnswers: ['ガッコウ'] }];
  await showBlock({ type: 'comic_bubble_fill', panels }, { audio });
  const field = page.getByRole('textbox', { name: 'Your answer' });
  await field.fill('がっこう');
  await button('Check').click();
  await expect.element(field).toHaveAttribute('aria-invalid', 'true');
  await field.fill('');
  // Changing the text takes the mark of a wrong answer away before the next check.
  await expect.element(field).toHaveAttribute('aria-invalid', 'false');
  const keyboard = cdp();
  // Composes as an input method does, with text that is not yet committed. The field must leave it
  // alone. The cursor is at 5 because the voicing mark is a character of its own in half width: ｶ,
  // ﾞ, ｯ, ｺ, ｳ.
  await keyboard.send('Input.imeSetComposition', {
    text: 'ｶﾞｯｺｳ',
    selectionStart: 5,
    selectionEnd: 5,
  });
  await expect.element(field).toHaveValue('ｶﾞｯｺｳ');
  // Commits the composition, after which Enter hands in the answer.
  await keyboard.send('Input.insertText', { text: 'ｶﾞｯｺｳ' });
  await userEvent.keyboard('{Enter}');
  await expect.element(field).toBeDisabled();
  // The sentence is spoken with what the learner typed, not with the accepted spelling.
  expect(spoken).toEqual(['ｶﾞｯｺｳです。']);
});

test('a gap is filled without a Japanese keyboard', async () => {
  const { audio, spoken } = heldVoice();
  const panels = [{ japanese: '＿＿。', acceptedAnswers: ['すみません'] }];
  await showBlock({ type: 'comic_bubble_fill', panels }, { audio });
  const field = page.getByRole('textbox', { name: 'Your answer' });
  // Typed key by key, so that the conversion to kana runs on each step. The accepted answer is in
  // hiragana and would not match the romaji.
  await userEvent.type(field, 'sumimasen{Enter}');
  await expect.element(field).toBeDisabled();
  expect(spoken).toEqual(['すみません。']);
});

test('a scene that is stopped and played again runs once', async () => {
  const { audio, spoken, endAll } = heldVoice();
  const lines = ['一', '二', '三'].map((japanese) => ({ japanese, translation: `(${japanese})` }));
  await showBlock({ type: 'dialogue', lines }, { audio });
  await button('Play scene').click();
  // The first 一 ends here as stopped. That run must not go on, or its next line would mix with the
  // second run.
  await button('Stop').click();
  await button('Play scene').click();
  await expect.poll(() => spoken).toEqual(['一', '一']);
  endAll();
  // A run left over from before the stop would show up here as an additional line.
  await expect.poll(() => spoken).toEqual(['一', '一', '二']);
  // Playing a single line takes the voice from the scene, which is why the button goes back to
  // 'Play scene'.
  await button('Play this line').first().click();
  await expect.element(button('Play scene')).toBeVisible();
  endAll();
  // After the single line ends, neither 二 nor 三 follows, so the scene did not pick up again.
  expect(spoken).toEqual(['一', '一', '二', '一']);
  await expect.element(page.getByText('(一)')).not.toBeInTheDocument();
});

test('a question is answered once, and two quick presses skip none', async () => {
  // The second statement has no isTrue. Answering False to it counts as right, which gives the 1/3
  // at the end.
  const statements = [
    { japanese: '一', isTrue: true, translation: 'one' },
    { japanese: '二', translation: 'two' },
    { japanese: '三', isTrue: true },
  ];
  await showBlock({ type: 'true_false', statements });
  await page.getByRole('button', { name: 'False' }).click();
  // force presses even if the button no longer takes presses. The first answer was wrong, and the
  // score must stay at 0/3.
  await page.getByRole('button', { name: 'True' }).click({ force: true });
  await expect.element(page.getByText('0/3')).toBeVisible();
  // The second press of the pair must not carry over to the next question and skip 二.
  await button('Continue').dblClick();
  await expect.element(page.getByText('二')).toBeVisible();
  await page.getByRole('button', { name: 'False' }).click();
  await expect.element(page.getByText('1/3')).toBeVisible();
});

test('what was said is written out once something is picked, and hidden for another try', async () => {
  const { audio, spoken, endAll } = heldVoice();
  const choices = [{ label: 'いえ' }, { label: 'いいえ' }];
  const block = { type: 'listening_pick', ttsScript: 'いいえ！', choices, correctIndex: 1 };
  await showBlock(block, { audio });
  await expect.element(button('Playing…')).toBeVisible(); // by itself
  endAll();
  await expect.element(button('Play')).toBeVisible();
  await expect.element(page.getByText('いいえ！')).not.toBeInTheDocument();
  // The name is matched as a part here, and いいえ contains いえ, so first is needed to get the wrong
  // choice.
  await page.getByRole('button', { name: 'いえ' }).first().click();
  await expect.element(page.getByText('いいえ！')).toBeVisible();
  await button('Try again').click();
  await expect.element(page.getByText('いいえ！')).not.toBeInTheDocument();
  // Pressed while the sound is still playing: it is stopped and started anew.
  await button('Playing…').click(); // from the beginning
  await expect.element(button('Playing…')).toBeVisible();
  endAll();
  await expect.element(button('Play')).toBeVisible();
  // Once by itself, once after 'Try again', once for the press during playback.
  expect(spoken).toEqual(['いいえ！', 'いいえ！', 'いいえ！']);
});

test('nothing moves when what was heard is written out', async () => {
  // Four times the sentence makes 72 characters, enough to push the choices down if no room were
  // kept for the text.
  const ttsScript = '信号を渡って、左に曲がってください。'.repeat(4);
  await showBlock({ type: 'listening_pick', ttsScript, choices: [{ label: 'いいえ' }] });
  const choice = page.getByRole('button', { name: 'いいえ' });
  await expect.element(choice).toBeVisible();
  const { top } = choice.element().getBoundingClientRect();
  await choice.click();
  await expect.element(page.getByText(ttsScript)).toBeVisible();
  // Compared exactly, not roughly: even a shift of one pixel fails.
  expect(choice.element().getBoundingClientRect().top).toBe(top);
});

test('an answer in romaji stands there in kana, to its last n', async () => {
  await showBlock({ type: 'persona_drill', checkType: 'fill', prompts: [{ expected: 'ほん' }] });
  const field = page.getByRole('textbox');
  // A final n could still become な or に while typing goes on. Enter settles it as ん, so ほん is
  // judged and shown.
  await userEvent.type(field, 'hon{Enter}');
  await expect.element(button('Next')).toBeVisible();
  await expect.element(page.getByText('Correct!')).toBeVisible();
  await expect.element(field).toHaveValue('ほん');
});

test('a question that has only a recording plays it', async () => {
  const { audio, spoken } = heldVoice();
  // There is no text to speak, so the address of the recording is what reaches the voice.
  await showBlock({ type: 'listening_pick', audioSrc: 'https://sound.test/1.mp3' }, { audio });
  await expect.poll(() => spoken).toEqual(['https://sound.test/1.mp3']);
});

test('a sentence counts each way to say it once', async () => {
  const alternatives = [{ japanese: '私' }, { japanese: '友達' }];
  const slots = [{ position: 1, alternatives }];
  await showBlock({ type: 'pattern_matrix', template: '{1}です。', slots });
  await button('私').click();
  await button('友達').click();
  await expect.element(page.getByText('2 of 2 combos tried')).toBeVisible();
  await button('友達').click();
  // Returns to a sentence already tried, so the count must stay at 2 of 2.
  await button('私').click();
  await expect.element(page.getByText('2 of 2 combos tried')).toBeVisible();
  await expect.element(button('友達')).not.toBeInTheDocument();
});

test('two slots of one name are one, and the sentence is played once it is whole', async () => {
  const { audio, spoken } = heldVoice();
  // Both slots have the key name and so share one value: picking サリ for the first fills the second
  // field too.
  const slots = [{ key: 'name', suggestions: ['サリ'] }, { key: 'name' }];
  await showBlock({ type: 'self_intro_builder', template: '{name}です。', slots }, { audio });
  await expect.element(button('Play sentence')).toBeDisabled();
  await button('サリ').click();
  await expect.element(page.getByRole('textbox').nth(1)).toHaveValue('サリ');
  await button('Play sentence').click();
  expect(spoken).toEqual(['サリです。']);
});

test('a worksheet ends with what was known', async () => {
  // The second card is gone through by way of its meaning, the first straight to the answer. Both
  // count toward the result.
  const items = ['一', '二'].map((jp) => ({ id: jp, meaning: `(${jp})`, segments: [{ jp }] }));
  await showBlock({ type: 'reading_drill', items });
  await button('Show answer').click();
  await button('I knew it').click();
  await button('Show meaning').click();
  await expect.element(button('(二)')).toBeVisible();
  await button('Show answer').click();
  await button('Not yet').click();
  await expect.element(page.getByText('You knew 1 of 2')).toBeVisible();
  await button('Start over').click();
  await expect.element(page.getByText('Number 1 of 2')).toBeVisible();
});

test('a reading takes its place without moving the word', async () => {
  const segments = [{ jp: '休', kana: 'やす' }, { jp: 'み' }];
  await showBlock({ type: 'reading_drill', items: [{ id: '1', meaning: 'rest', segments }] });
  const kanji = page.getByText('休', { exact: true }).first();
  // Only the corner is compared. The reading やす appears with the answer and must not push the
  // kanji aside or down.
  const { top, left } = kanji.element().getBoundingClientRect();
  await button('Show answer').click();
  await expect.element(button('I knew it')).toBeVisible();
  expect(kanji.element().getBoundingClientRect()).toMatchObject({ top, left });
});

test('cards stay turned while the list is folded', async () => {
  const items = ['一', '二'].map((japanese) => ({ japanese, translation: `(${japanese})` }));
  // With a preview of one, 二 is not in the page while the list is folded. Its turned state
  // therefore has to outlive the card.
  const list = { type: 'vocabulary_list', layout: 'grid', collapsible: true, previewCount: 1 };
  await showBlock({ ...list, items });
  await expect.element(button('二')).not.toBeInTheDocument();
  await button('Show all (2 words)').click();
  await button('二').click();
  await button('Hide').click();
  await button('Show all (2 words)').click();
  await expect.element(page.getByText('(二)')).toBeVisible();
});

test('a word with two readings leaves the voice to the word that is pressed after it', async () => {
  const { audio, spoken, endAll } = heldVoice();
  const items = [{ japanese: '日本', reading: 'にほん/にっぽん' }, { japanese: '本' }];
  await showBlock({ type: 'vocabulary_list', items }, { audio });
  await button('Play audio for 日本').click();
  // Ending the first reading lets the second one start. にっぽん is then left playing.
  endAll();
  await expect.poll(() => spoken).toEqual(['にほん', 'にっぽん']);
  await button('Play audio for 日本').click();
  // Stops にほん halfway through the pair. A stopped sound must not lead on to にっぽん, which would talk
  // over 本.
  await button('Play audio for 本').click();
  // The first two entries belong to the earlier press and are cut off.
  await expect.poll(() => spoken.slice(2)).toEqual(['にほん', '本']);
});
