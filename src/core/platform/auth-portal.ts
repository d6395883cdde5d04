import { provider } from '../state/provider';
import { openOutside } from './links';
import { appLog } from './log';
import { noWindowLine, openWindowLine, type WindowLine } from './windows';

/** The way out to a sign-in page of the browser, and the way back by a link. */
export interface AuthPortal {
  /** The link that has started the application. Only the first call gives it. */
  initialLink(): Promise<string | null>;
  /** Hears the links that reach the running application; returns the way to stop. */
  listen(told: (link: string) => void): () => void;
  /** Whether something opened. Has to be called while a tap is handled. */
  openInBrowser(address: string): Promise<boolean>;
}

/** Where the server sends the browser back to. */
export const authCallbackPath = '/app/auth/callback';

/** How long another window may take to say that it has been waiting for the link. */
const patience = 500;

/**
 * The sign-in page opens in a window of its own, and so does the application when that page sends the
 * browser back. The new window hands the link to the one that waits for it, and closes.
 */
export class BrowserAuthPortal implements AuthPortal {
  private isWaiting = false;

  constructor(
    private launchLink: string | null,
    private readonly line: WindowLine = openWindowLine('velunkora_links'),
  ) {}

  async initialLink(): Promise<string | null> {
    const link = this.launchLink;
    this.launchLink = null;
    if (!link || new URL(link).pathname !== authCallbackPath) return link;
    if (!(await this.isTakenElsewhere(link))) return link;
    window.close();
    return null;
  }

  listen(told: (link: string) => void): () => void {
    return this.line.listen((message) => {
      const { link } = message as LinkMessage;
      if (!link || !this.isWaiting) return;
      this.isWaiting = false;
      this.line.tell({ taken: link } satisfies LinkMessage);
      told(link);
    });
  }

  async openInBrowser(address: string): Promise<boolean> {
    this.isWaiting = true;
    return ways.some(([name, open]) => {
      try {
        return open(address);
      } catch (error) {
        appLog.fine(`sign-in could not open a ${name}. ${String(error)}`);
        return false;
      }
    });
  }

  private isTakenElsewhere(link: string): Promise<boolean> {
    return new Promise((resolve) => {
      const finish = (isTaken: boolean) => {
        clearTimeout(timer);
        stop();
        resolve(isTaken);
      };
      const timer = setTimeout(finish, patience, false);
      const stop = this.line.listen((message) => {
        if ((message as LinkMessage).taken === link) finish(true);
      });
      this.line.tell({ link } satisfies LinkMessage);
    });
  }
}

interface LinkMessage {
  readonly link?: string;
  readonly taken?: string;
}

/** Where windows are not allowed, the page itself goes there; the link then starts it anew. */
const ways: readonly (readonly [name: string, open: (address: string) => boolean])[] = [
  ['new window', openOutside],
  [
    'browser page',
    (address) => {
      location.assign(address);
      return true;
    },
  ],
];

export const authPortalProvider = provider<AuthPortal>(
  'authPortalProvider',
  () => new BrowserAuthPortal(null, noWindowLine),
);
