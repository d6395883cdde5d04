/*
 * Checks sending, refusal, replies and the facts sent along, mostly against a test learner whose
 * device has a server behind it. The helpers from begin go through the same providers as the
 * pages, without drawing any of them. Two things run through the cases: a message sent again
 * arrives once, and text that has not arrived is not lost.
 */
import { expect, test } from 'vitest';

import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { buildFeedbackClientContext, placeBeforeFeedback } from './client-context';
import { feedbackAllowance } from './feedback-allowance';
import { feedbackThreadControllerProvider, sendReply } from './feedback-conversation';
import { feedbackDraft } from './feedback-draft';
import { feedbackListProvider } from './feedback-list';
import { readFeedbackThread } from './feedback-thread';

async function begin() {
  const learner = await TestLearner.begin();
  await learner.signIn();
  // Apart from begin, because a test that opens the application anew has to subscribe again. The
  // other helpers look up learner.container at each call for the same reason.
  const open = async () => {
    learner.container.subscribe(feedbackListProvider, () => {});
    learner.container.subscribe(feedbackAllowance, () => {});
    await learner.settle();
  };
  await open();
  const write = (text: string) =>
    learner.container.control(feedbackDraft('')).write({ category: 'bug', text });
  // Goes straight to the controller, past the button and the sheet, so a message can be tried even
  // when the allowance is 0.
  const send = () => learner.container.control(feedbackListProvider).submit('/quiz');
  const threads = () => learner.container.read(feedbackListProvider).items;
  const left = () => learner.container.read(feedbackAllowance).known?.value;
  const told = () => learner.container.read(noticeProvider)?.text.en;
  return { learner, open, write, send, threads, left, told };
}

test('a message whose answer was lost waits on the device and arrives once', async () => {
  const { learner, open, write, send, threads, told } = await begin();
  write('  The sound stops ');
  // The message goes out but its answer does not come back, so the device cannot know that it
  // arrived.
  learner.device.loseNextAnswer();
  expect(await send()).toBeNull();
  expect(told()).toBe('Your text is still here. Check the connection and try again.');

  await learner.open(); // the application was ended meanwhile
  await open();
  // The blanks are still there: the draft keeps what was typed, and trimming happens on the way
  // out.
  expect(learner.container.read(feedbackDraft('')).text).toBe('  The sound stops ');
  // Stands for a double tap. One call gets the thread, the other null, and the list must still
  // hold a single entry.
  const [first, second] = await Promise.all([send(), send()]);
  expect(second).toBeNull();
  expect(first?.thread).toMatchObject({ message: 'The sound stops', category: 'bug' });
  expect(threads()).toHaveLength(1);
  // Asks the server again, since the list so far could show one entry where the server had two.
  await learner.container.control(feedbackListProvider).refresh();
  expect(threads()).toEqual([first?.thread]);
  expect(learner.container.read(feedbackDraft('')).text).toBe('');
});

test('the fourth message of a day is refused and kept', async () => {
  const { learner, write, send, threads, left } = await begin();
  for (const text of ['one', 'two', 'three']) {
    write(text);
    await send();
  }
  // Each message that arrives takes one off, down to 0.
  expect(left()).toBe(0);
  write('four');
  expect(await send()).toBeNull();
  expect(threads().map(({ message }) => message)).toEqual(['three', 'two', 'one']);
  // The draft is cleared after an Ok alone, so the refused text waits for another day.
  expect(learner.container.read(feedbackDraft('')).text).toBe('four');
});

test('a reply arrives once, and what was written meanwhile stays', async () => {
  const { learner, write, send, told: notice } = await begin();
  write('Which reading is right?');
  const id = (await send())?.thread?.id ?? 0;
  const { container, device } = learner;
  container.subscribe(feedbackThreadControllerProvider(id), () => {});
  const reply = container.control(feedbackDraft(String(id)));
  const said = () =>
    container.read(feedbackThreadControllerProvider(id)).known?.value.map(({ body }) => body);

  reply.write({ text: 'In card 7' });
  device.loseNextAnswer();
  await sendReply(container, id);
  expect(notice()).toBe("Your reply didn't send. Try again.");
  // Not awaited yet: sendReply seals 'In card 7' before its first await, so the write on the next
  // line comes after the seal and is not part of this reply.
  const again = sendReply(container, id);
  reply.write({ text: 'And in card 8' });
  await again;
  await learner.settle();
  // 'In card 7' was sent twice and stands here once. The message that began the thread is the
  // first of the conversation.
  expect(said()).toEqual(['Which reading is right?', 'In card 7']);
  // Clearing takes the sealed text as its measure, so what was typed since then survives.
  expect(reply.state.text).toBe('And in card 8');

  const desk = await (await device.server.request('/feedback')).text();
  // Takes the address of the answer form out of the team's page, so the test answers as the team
  // would.
  const [, form = ''] = /action="([^"]+)"/.exec(desk) ?? [];
  // In a form body a plus is a blank, so the team writes "Both are".
  await device.server.request(form, { method: 'POST', body: 'body=Both+are' });
  await container.control(feedbackThreadControllerProvider(id)).refresh();
  expect(said()?.at(-1)).toBe('Both are');
  const told = await container
    .read(apiClientProvider)
    .getFresh('/api/notifications', (data) => data);
  expect(told).toMatchObject({ value: [{ kind: 'feedback_reply', link: `/feedback/${id}` }] });
});

test('the name of who was reported does not turn the reason behind it', () => {
  // Just the needed fields, with an empty message, which is enough for a thread.
  const sent = { id: 1, message: '', createdAt: '2026-01-01T00:00:00Z' };
  // U+202E makes the text after it run from right to left. Left in the name, it would also turn
  // the reason that the card puts behind it.
  const thread = readFeedbackThread({ ...sent, reportedUserName: '\u202eBudi' });
  expect(thread?.reportedUserName).toBe('Budi');
});

test('the team is told where a message comes from, and nothing secret', () => {
  // Version 0.0.0, the blank osVersion and the null connectivity must drop out, and 130 signs of
  // deviceModel are cut to 120. The ids and the flavor are not among the facts that are picked.
  const envelope = {
    anonymousId: 'a',
    sessionId: 's',
    platform: 'android',
    appVersion: '0.0.0',
    buildNumber: 7,
    flavor: 'dev',
    osVersion: '  ',
    deviceModel: 'x'.repeat(130),
    locale: 'id',
    route: '/quiz',
    connectivity: null,
  };
  expect(Object.entries(buildFeedbackClientContext(envelope))).toEqual([
    ['appBuild', '7'],
    ['platform', 'android'],
    ['deviceModel', 'x'.repeat(120)],
    ['locale', 'id'],
    ['route', '/quiz'],
  ]);
  // The latest place comes first, so the search passes two feedback pages before it meets the
  // invitation.
  const trail = [
    { pattern: '/feedback/:id', path: '/feedback/7' },
    { pattern: '/feedback', path: '/feedback' },
    { pattern: '/juku/invite/:token', path: '/juku/invite/secret' },
  ];
  // The pattern ends in :token, so it is given instead of the path, which holds the secret itself.
  expect(placeBeforeFeedback({ trail })).toBe('/juku/invite/:token');
  // With feedback pages alone in the trail there is no place to tell.
  expect(placeBeforeFeedback({ trail: trail.slice(0, 2) })).toBeNull();
});
