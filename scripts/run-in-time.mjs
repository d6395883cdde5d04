import { spawn } from 'node:child_process';

const isWindows = process.platform === 'win32';
const interruptions = ['SIGINT', 'SIGTERM', 'SIGHUP'];
/** So long (ms) it may take to say where it stands. */
const lastWords = 5000;

/**
 * Runs a command, and ends it with all that it has started when it takes longer than `patience` (ms). Gives
 * the code that it ends with; null when it was not in time.
 *
 * @param {number} patience
 * @param {string} command
 * @param {...string} words
 * @returns {Promise<number | null>}
 */
export function runInTime(patience, command, ...words) {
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
