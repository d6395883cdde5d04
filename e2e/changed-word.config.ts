import { mergeConfig } from 'vite';

import config from '../vite.config.ts';

/** Builds the next version of the application: one page has another word. */
export default mergeConfig(config, {
  plugins: [
    {
      name: 'changed-word',
      enforce: 'pre',
      transform: {
        filter: { id: /about-page\.tsx$/ },
        handler: (code: string) =>
          code
            .replace('Tentang Velunkora', 'Mengenal Velunkora')
            .replace('About Velunkora', 'Meet Velunkora'),
      },
    },
  ],
});
