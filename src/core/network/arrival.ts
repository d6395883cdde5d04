/** The server has it, or it waits on this device for a connection and arrives later. */
export type Arrival = 'arrived' | 'waiting';

/** Whether a command is done here, and the server has yet to hear of it. */
export const isWaiting = (answer: object | null): boolean =>
  answer !== null && 'value' in answer && answer.value === 'waiting';
