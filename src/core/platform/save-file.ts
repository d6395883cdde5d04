import { provider } from '../state/provider';

/** Hands a file to the learner. Throws where that is not possible. */
type SaveFile = (name: string, content: string, type: string) => void;

/** How long (ms) a browser may take to read the content before it is let go. */
const grace = 60_000;

export const saveFileProvider = provider<SaveFile>('saveFile', () => (name, content, type) => {
  const address = URL.createObjectURL(new Blob([content], { type }));
  const link = document.createElement('a');
  Object.assign(link, { href: address, download: name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), grace);
});
