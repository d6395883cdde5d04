import { beforeEach, expect, test } from 'vitest';

import { ApiFailure, err, Ok, type Result } from '../../network/failure';
import { commands } from '../../state/commands';
import { Container } from '../../state/container';
import { both } from '../../text/language';
import { runCommand } from './command';
import { noticeProvider } from './notices';

const [done, failed] = [both('Gone', 'Hilang'), both("That didn't go through.", 'Gagal diproses.')];

let container: Container;
let friends: string[];
let answer: (as: Result<string> | Error) => void;

const remove = (name: string) => {
  const before = friends;
  return runCommand(container, `friend:${name}`, {
    show: () => (friends = friends.filter((one) => one !== name)),
    send: () =>
      new Promise<Result<string>>((resolve, reject) => {
        answer = (as) => (as instanceof Error ? reject(as) : resolve(as));
      }),
    putBack: () => (friends = before),
    done,
    failed,
  });
};
const notice = () => container.read(noticeProvider)?.text;

beforeEach(() => {
  container = new Container();
  friends = ['dewi', 'budi'];
});

test('a row changes at once, and a second press on it does nothing', async () => {
  const first = remove('dewi');
  expect([friends, [...container.read(commands)]]).toEqual([['budi'], ['friend:dewi']]);
  expect(await remove('dewi')).toBeNull();
  expect(notice()).toBeUndefined();
  answer(Ok('gone'));
  expect(await first).toEqual(Ok('gone'));
  expect([friends, notice(), container.read(commands).size]).toEqual([['budi'], done, 0]);
});

test('what the server refuses is as before, and the learner hears of it', async () => {
  const refused = remove('dewi');
  answer(err(ApiFailure.unauthorized()));
  await refused;
  expect([friends, notice()]).toEqual([['dewi', 'budi'], failed]);
  const broken = remove('budi');
  answer(new Error('broken'));
  await expect(broken).rejects.toThrow('broken');
  expect([friends, container.read(commands).size]).toEqual([['dewi', 'budi'], 0]);
});
