import { expect, onTestFinished, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('a checkpoint that was not passed shows each right answer, and can be taken again', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn');
  await screen.press(/^Checkpoint .* best score 90% Done/);
  await screen.press('Start');
  for (let question = 1; question < 10; question++) {
    await screen.see(`Question ${question}/10`);
    const first = screen.names('button').find((name) => name.startsWith('A '));
    if (first && question < 6) await screen.press(first);
    await screen.press('Next');
  }
  await screen.see(/Question 10\/10 .* questions? unanswered/);
  expect(screen.text).not.toMatch(/[ぁ-ん]/);
  await screen.press('Close');
  await screen.see('What you answered is kept.');
  await screen.press('Keep going');
  await screen.press('Show model answer');
  expect(screen.text).toMatch(/[ぁ-ん]/);
  await screen.press('Submit answers');
  await screen.see(
    /Not passed yet \d of 10 correct 70% to pass Review answers .* Wrong You answered .* Right answer/,
  );
  await screen.press('Retry');
  await screen.see('Question 1/10');
});

const questions = [
  {
    id: 'choice',
    type: 'multiple_choice',
    question: '犬\nWhat is it?',
    choices: ['dog', 'いぬ'],
    choicesKana: ['', 'いぬ'],
  },
  { id: 'blank', type: 'fill_in_blank', question: '＿＿です' },
  { id: 'blanks', type: 'fill_in_blank', question: '＿＿と＿＿です', blanks: ['x', 'y'] },
  { id: 'number', type: 'number_to_japanese', numericValue: 35 },
  {
    id: 'translation',
    type: 'translation_self_grade',
    prompt: 'Ini anjing.',
    direction: 'id_to_ja',
    modelAnswer: 'これは犬です。',
    alternativeAnswers: ['犬です。'],
  },
  { id: 'new', type: 'riddle' },
];

test('a paper with every kind of question is answered against the clock', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const path = '/api/learn/assessments/all';
  const answer = (place: string, data: object) =>
    learner.device.tellServer('faults', {
      path: path + place,
      status: 200,
      body: { ok: true, data },
    });
  await answer('', { id: 'all', perQuestionSeconds: 60, questions });
  const screen = await openScreen(learner, '/learn/assessment/all');
  await screen.see(/This assessment is timed .* 7:\d\d left 6 questions · pass 70%/);
  await screen.press('Start answering');
  await screen.see(/^Question 1\/6 7:\d\d left 犬 What is it\? A dog B いぬ Next$/);
  await screen.press('B いぬ');
  await screen.press('Next');
  await screen.fill('Type your answer', '犬');
  await screen.press('Back');
  await screen.press('Next');
  expect(screen.value('Type your answer')).toBe('犬');
  await screen.press('Next');
  await screen.see('This question needs a newer version of the app.');
  expect(screen.names('textbox')).toEqual([]);
  await screen.press('Next');
  await screen.see("Write how you'd say this number in Japanese: 35");
  await screen.fill('For example, さんじゅうご', 'sanjuu');
  expect(screen.value('For example, さんじゅうご')).toBe('さんじゅう');
  await screen.press('Next');
  await screen.see('Translate to Japanese Ini anjing.');
  await screen.press('Show model answer');
  await screen.see('これは犬です。 Other accepted forms: 犬です。');
  await screen.press('I got it right');
  expect(screen.find('button', 'I got it right').getAttribute('aria-pressed')).toBe('true');
  await screen.press('Hide model answer');
  await screen.gone('これは犬です。');
  await screen.press('Next');
  await screen.see(/questions? unanswered/);
  await screen.press('Close');
  await screen.see("Answers this session hasn't saved yet will be lost.");
  await screen.press('Keep going');
  await answer('/attempt', {
    result: {
      score: 80,
      passed: true,
      correctCount: 1,
      gradableCount: 2,
      timing: { avgMs: 5500, withinLimitCount: 1, questionCount: 6 },
      breakdown: [
        {
          questionId: 'choice',
          type: 'multiple_choice',
          gradable: true,
          correct: false,
          credit: 0.5,
          parts: { correct: 1, total: 2 },
          reveal: { correctIndex: 0 },
          explanation: 'It barks.',
        },
        { questionId: 'blank', gradable: true, correct: true },
        { questionId: 'translation', gradable: false },
      ],
    },
    xpAwarded: 12,
    newlyUnlocked: [{ ref: 'u2', title: 'Unit 2' }],
    streak: { current: 4, incrementedToday: true },
  });
  await screen.press('Submit answers');
  await screen.see(
    /Score 80 percent Passed 1 of 2 correct 70% to pass The percentage .* 12 XP earned 4 days Streak Average 5s per question, 1\/6 .* Unlocked Unit 2/,
  );
  await screen.see(
    /What is it\? Partly right: 1 of 2 parts Wrong You answered いぬ Right answer dog It barks\. Right ＿＿です 犬 .*Ini anjing\. Ungraded practice/,
  );
  expect(screen.names('button')).not.toContain('Retry');
  await screen.press('Continue');
  expect(screen.location).toBe('/learn');
});

test('an exam that is not open yet is not called missing', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn/assessment/exam-n5');
  await screen.see('Content locked');
  expect(screen.text).not.toContain('not found');
});

test('a paper that was handed in elsewhere can be opened again', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const path = '/api/learn/assessments/all';
  const paper = { ok: true, data: { id: 'all', questions } };
  await learner.device.tellServer('faults', { path, method: 'GET', status: 200, body: paper });
  const screen = await openScreen(learner, '/learn/assessment/all');
  while (screen.names('button').includes('Next')) await screen.press('Next');
  await screen.press('Submit answers');
  await screen.see('This paper was handed in already');
  await screen.press('Open it again');
  await screen.see('Assessment not found');
});

test('a paper whose time is over is opened anew', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const body = { ok: true, data: { id: 'all', perQuestionSeconds: 60, questions } };
  const path = '/api/learn/assessments/all';
  await learner.device.tellServer('faults', { path, status: 200, body });
  const screen = await openScreen(learner, '/learn/assessment/all');
  await screen.press('Start answering');
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 460_000 }); // the server's clock
  onTestFinished(() => void vi.useRealTimers());
  learner.device.clock.set(Date.now());
  await screen.see('Time ran out');
  await screen.press('Open it again');
  await screen.see('Assessment not found');
});
