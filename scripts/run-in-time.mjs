import { spawn } from 'node:child_process';

const isWindows = process.platform === 'win32';
const interruptions = ['SIGINT', 'SIGTERM', 'SIGHUP'];
/** The slowest step takes seven minutes, on a busy machine fifteen. After this time (ms) it stands still. */
const patience = 25 * 60_000;
/** So long (ms) it may take to say where it stands. */
const lastWords = 5000;

/**
 * Runs a step of the tests, and once more where it stood still.
 *
 * @param {string} name
 * @param {string} command
 * @param {...string} words
 */
export async function passes(name, command, ...words) {
  console.log(`\n— ${name}`);
  let code = await runInTime(command, ...words);
  if (code === null) {
    console.error(`\nStood still, and is run once more: ${name}.\n`);
    code = await runInTime(command, ...words);
  }
  return code === 0;
}

/**
 * Runs a command, and ends it with all that it has started when it takes longer than `patience`. Gives the
 * code that it ends with; null when it was not in time.
 *
 * @param {string} command
 * @param {...string} words
 * @returns {Promise<number | null>}
 */
function runInTime(command, ...words) {
  // A group of its own, so that what it has started can be ended with it.
  const options = { stdio: ['ignore', 'inherit', 'inherit'], shell: isWindows };
  const running = spawn(command, words, { ...options, detached: !isWindows });
  const end = (signal) => {
    try {
      process.kill(isWindows ? running.pid : -running.pid, signal);
    } catch {
      // Nothing of it is left.
    }
  };
  const leave = () => {
    end('SIGKILL');
    process.exit(1);
  };
  for (const signal of interruptions) process.on(signal, leave);

  return new Promise((resolve) => {
    let isLate = false;
    const finish = (code) => {
      clearTimeout(timer);
      for (const signal of interruptions) process.off(signal, leave);
      resolve(isLate ? null : code);
    };
    const timer = setTimeout(() => {
      isLate = true;
      end('SIGTERM');
      setTimeout(() => {
        end('SIGKILL');
        finish(null);
      }, lastWords);
    }, patience);
    running.on('exit', (code) => isLate || finish(code ?? 1));
    running.on('error', () => finish(1));
  });
}
