import type { Time } from '../records/time';
import { useScope } from '../state/react';
import { apiClientProvider } from './api';

/** What the server dates is told by its own clock: that of the device may be days off. */
export const useServerNow = (): Time => useScope().read(apiClientProvider).serverNow();
