import { enumeration } from '../records/enumeration';
import { textOrNull, trimmedOrNull, jsonObjectOrNull } from '../records/json/values';
import { text, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import { provider } from '../state/provider';
import { appLog } from './log';

/** How text from another application arrived. */
const IncomingTextSource = enumeration('IncomingTextSource', ['share', 'selection']);
type IncomingTextSource = OneOf<typeof IncomingTextSource>;

/** Text that another application has handed over. */
export class IncomingText extends record('IncomingText', {
  text: text,
  source: IncomingTextSource,
}) {
  /** It is the learner's, and no matter for a log. */
  toString() {
    return `IncomingText(${this.source}, ${this.text.length} chars)`;
  }
}

const mostLetters = 4000;
/** What is left at the end when a rare kanji, two letters long, is cut in two. */
const halfCharacter = /[\uD800-\uDBFF]$/;
/** Browsers add where a selected text stands, with all of it once more in the address. */
const links = /\s*https?:\/\/[!-~]+/g;

/** Null for a message without text. */
export function readIncomingText(message: unknown): IncomingText | null {
  const { text: given, source } = jsonObjectOrNull(message) ?? {};
  const trimmed = trimmedOrNull(given);
  if (!trimmed) return null;
  const words = trimmed.replace(links, '').trim() || trimmed;
  return new IncomingText({
    text: words.slice(0, mostLetters).replace(halfCharacter, ''),
    source: source === 'selection' ? 'selection' : 'share',
  });
}

export interface IncomingTextService {
  readonly isSupported: boolean;
  /** Hears the texts that reach the running application; returns the way to stop. */
  listen(told: (incoming: IncomingText) => void): () => void;
  /** The text that has started the application. Only the first call gives it. */
  takeInitialText(): Promise<IncomingText | null>;
}

/** The system's side: messages of the form `{ text, source }`. */
export interface IncomingTextLine {
  initial(): Promise<unknown>;
  listen(told: (message: unknown) => void): () => void;
}

const noIncomingTextService: IncomingTextService = {
  isSupported: false,
  listen: () => () => {},
  takeInitialText: () => Promise.resolve(null),
};

export class PlatformIncomingTextService implements IncomingTextService {
  readonly isSupported = true;
  private isTaken = false;

  constructor(private readonly line: IncomingTextLine) {}

  listen(told: (incoming: IncomingText) => void): () => void {
    return this.line.listen((message) => {
      const incoming = readIncomingText(message);
      if (incoming) told(incoming);
    });
  }

  async takeInitialText(): Promise<IncomingText | null> {
    if (this.isTaken) return null;
    this.isTaken = true;
    try {
      return readIncomingText(await this.line.initial());
    } catch (error) {
      appLog.info('No text from the system', error);
      return null;
    }
  }
}

/** Where the browser opens the application with a shared text; the manifest names it too. */
export const sharePath = '/share';

/** The browser starts the application anew for each text, and puts it into the address. */
export function browserTextLine({ pathname, search }: URL): IncomingTextLine {
  const shared = new URLSearchParams(pathname === sharePath ? search : '');
  // Some applications share all that they have as a title, or only a link.
  const given = ['text', 'title', 'url'].map((name) => textOrNull(shared.get(name))?.trim());
  return {
    initial: () => Promise.resolve({ text: given.find(Boolean) }),
    listen: () => () => {},
  };
}

export const incomingTextService = provider<IncomingTextService>(
  'incomingTextService',
  () => noIncomingTextService,
);
