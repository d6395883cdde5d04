import { expect, test } from 'vitest';

import { Level, logger, onLogRecord, relayLogRecord, setLogLevel } from './log';

test('a quiet build hears of severe things only, also from a worker', () => {
  const heard: string[] = [];
  onLogRecord(({ message }) => heard.push(message));
  setLogLevel(Level.severe);
  const log = logger('velunkora.test');
  log.warning('a warning');
  log.severe('severe');
  const fromWorker = { logger: 'velunkora.database', time: 0 };
  relayLogRecord({ ...fromWorker, level: Level.warning, message: 'a warning from a worker' });
  relayLogRecord({ ...fromWorker, level: Level.severe, message: 'severe in a worker' });
  expect(heard).toEqual(['severe', 'severe in a worker']);
});
