/*
 * Puts 500 socket clients into matches against bots on one server and measures how fast it answers
 * them under that load. Each client drives itself through the listeners that `playing` sets up,
 * and all push their round trips into one shared array. The promise of `playing` settles when a
 * client's match first starts, so measuring begins only once all of them have been in a match.
 */
import { io, type Socket } from 'socket.io-client';

import { median, server, type Bench } from './bench';

const matches = 500;
/** How long (ms) they all play. */
const duration = 15_000;

/** Guests against bots, all at once, on the one core that the server has. */
export const bench: Bench = async () => {
  const times: number[] = [];
  const sockets: Socket[] = [];
  let started = 0;
  await Promise.all(
    Array.from({ length: matches }, async (_, index) => {
      // Starts are 10 ms apart, so the last client connects about 5 s after the first (499 × 10
      // ms).
      await pause(index * 10);
      const socket = io(server, { transports: ['websocket'], forceNew: true });
      sockets.push(socket);
      await playing(socket, times);
      started++;
    }),
  );
  // Emptied in place, because the listeners hold this very array. Round trips from the warm-up
  // drop out, and the rate covers only the 15 s that follow.
  times.length = 0;
  await pause(duration);
  for (const socket of sockets) socket.close();
  return [
    ['matches at once', started, ''],
    ['answers in a second', times.length / (duration / 1000), ''],
    ['from an answer to its result', median(times), 'ms'],
    [
      'the slowest of a hundred',
      times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.99)] ?? Number.NaN,
      'ms',
    ],
  ];
};

/** Begins a match, answers each question after a moment, and begins the next match. */
function playing(socket: Socket, times: number[]): Promise<void> {
  const terms = { matchType: 'bot', vsBot: true, mode: 'SPEED_QUIZ', jlptLevel: 'N5' };
  const answer = async (questionIndex: number) => {
    await pause(500 + Math.random() * 3000);
    const sent = performance.now();
    // Listens before it sends, so the result cannot come too early to be noticed.
    socket.once('versus:answer:result', () => times.push(performance.now() - sent));
    socket.emit('versus:answer', { questionIndex, answer: 0, timeMs: 0 });
  };
  socket.on('connect', () => socket.emit('versus:create', terms));
  socket.on('versus:joined', () => socket.emit('versus:bot:client-ready', {}));
  socket.on('versus:question', ({ index }: { index: number }) => void answer(index));
  socket.on('versus:end', () => void pause(5000).then(() => socket.emit('versus:create', terms)));
  return new Promise((done) => {
    socket.on('versus:start', () => {
      void answer(0);
      done();
    });
  });
}

const pause = (time: number) => new Promise((done) => setTimeout(done, time));
