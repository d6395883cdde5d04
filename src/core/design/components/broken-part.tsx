import { Component, type ReactNode } from 'react';

import { appLog } from '../../platform/log';

import styles from './broken-part.module.css';

interface Props {
  /** What went wrong, for those who build the application. */
  readonly showDetails?: boolean;
  readonly children: ReactNode;
}

/** Keeps a fault in one part of a page to that part. */
export class PartBoundary extends Component<Props, { readonly error: unknown }> {
  override state = { error: null };

  static getDerivedStateFromError(error: unknown) {
    return { error: error ?? 'unknown' };
  }

  override componentDidCatch(error: unknown) {
    appLog.severe('A part of a page could not be shown.', error);
  }

  override render() {
    const { error } = this.state;
    if (error === null) return this.props.children;
    return <BrokenPartNotice details={error} showDetails={this.props.showDetails ?? false} />;
  }
}

/** Its colours are fixed and it has one language: whatever gives these may be what has failed. */
export const BrokenPartNotice = ({
  details,
  showDetails,
}: {
  details: unknown;
  showDetails: boolean;
}) => (
  <div className={styles.notice} dir="ltr">
    <p>This part could not be shown.</p>
    {showDetails && <pre>{String(details)}</pre>}
  </div>
);
