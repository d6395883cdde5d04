import { Component, type ReactNode } from 'react';

import { appLog } from '../../platform/log';
import { ScreenNotLoaded } from '../../router/lazy-screen';

import styles from './broken-part.module.css';

interface Props {
  /** What went wrong, for those who build the application. */
  readonly showDetails?: boolean;
  /** The page is whole without it: nothing takes its place. */
  readonly isOptional?: boolean;
  /** What it shows now. After a fault the part is tried again with the next. */
  readonly turn?: unknown;
  /** Ends what could not be shown, where nothing else would. */
  readonly onFault?: () => void;
  readonly children: ReactNode;
}

interface State {
  readonly error: unknown;
  readonly turn: unknown;
}

/** Keeps a fault in one part of a page to that part. */
export class PartBoundary extends Component<Props, State> {
  override state: State = { error: null, turn: this.props.turn };

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { error: error ?? 'unknown' };
  }

  static getDerivedStateFromProps({ turn }: Props, state: State): State | null {
    return turn === state.turn ? null : { error: null, turn };
  }

  override componentDidCatch(error: unknown) {
    appLog.severe('A part of a page could not be shown.', error);
    this.props.onFault?.();
  }

  override render() {
    const { error } = this.state;
    const { showDetails = import.meta.env.FLAVOR === 'dev', isOptional, children } = this.props;
    if (error === null) return children;
    if (isOptional) return null;
    if (error instanceof ScreenNotLoaded) throw error; // the page around it can load it again
    return <BrokenPartNotice details={error} showDetails={showDetails} />;
  }
}

/** Its colours are fixed and it has one language: whatever gives these may be what has failed. */
const BrokenPartNotice = ({ details, showDetails }: { details: unknown; showDetails: boolean }) => (
  <div className={styles.notice} dir="ltr">
    <p>This part could not be shown.</p>
    {showDetails && <pre>{String(details)}</pre>}
  </div>
);
