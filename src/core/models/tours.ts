/** The guided tours. */
export type TourId = 'welcome' | 'help-home' | 'flashcard' | 'learn' | 'play';
