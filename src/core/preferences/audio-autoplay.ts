import { preferences } from './definitions';
import { usePreference } from './preferences';

/** Whether what is to be heard begins by itself. The data saver holds that back while it is on. */
export function useAudioAutoplay(): boolean {
  const isWanted = usePreference(preferences.audioAutoplay);
  const savesData = usePreference(preferences.dataSaver);
  return isWanted && !savesData;
}
