/** How a page scrolls by itself: at once for those who want less motion. */
export const scrollBehavior = (): 'instant' | 'smooth' =>
  document.documentElement.dataset.motion === 'reduced' ? 'instant' : 'smooth';
