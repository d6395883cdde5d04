import { expect, test } from 'vitest';

import { apiClientProvider } from '../../../core/account/api';
import { TestLearner } from '../../../core/account/test-learner';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { profileProvider } from '../profile/profile-reading';
import { reportController, reportDraft } from './report-controller';
import { userReport } from './user-report';

test('a report waits on the device until it has arrived, and a day has a limit', async () => {
  const learner = await TestLearner.signedIn();
  learner.container.subscribe(profileProvider('dewi'), () => {});
  await learner.container.control(profileProvider('dewi')).refresh();
  const userId = learner.container.read(profileProvider('dewi')).known?.value?.id ?? '';
  const told = () => learner.container.read(noticeProvider)?.text.en;
  const written = () => learner.container.read(reportDraft(userId)).details;
  const write = (details: string) =>
    learner.container.control(reportDraft(userId)).write({ reason: 'inappropriate_name', details });
  const send = async () => {
    const { container, settle } = learner;
    const form = reportController(userId);
    const close = container.subscribe(form, () => {});
    const api = container.read(apiClientProvider);
    await container.control(form).send(userReport(api, userId));
    close();
    await settle();
  };
  write('  in a match ');
  learner.device.loseNextAnswer();
  await send();
  expect(told()).toBe("The report didn't send and your text is still here");
  await learner.open(); // the application was ended meanwhile
  expect(written()).toBe('  in a match ');
  await send();
  expect(told()).toBe('Report sent to the moderators');
  expect(written()).toBe('');
  for (let sent = 1; sent < 5; sent++) {
    write(`${sent}`);
    await send();
    expect(written()).toBe('');
  }
  write('once more');
  await send();
  expect(written()).toBe('once more');
  expect(told()).toMatch(/^Today's limit is used up until \d/);
});
