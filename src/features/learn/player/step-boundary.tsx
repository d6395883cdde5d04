import { Component, type ReactNode } from 'react';

import { ScreenNotLoaded } from '../../../core/router/lazy-screen';

interface Props {
  readonly isCurrent: boolean;
  readonly children: ReactNode;
}

interface State {
  readonly wasCurrent: boolean;
  readonly failure: { readonly error: unknown } | null;
}

/** A step beside that could not be loaded takes nothing from the one that is read: it is tried again at its turn. */
export class StepBoundary extends Component<Props, State> {
  override state: State = { wasCurrent: this.props.isCurrent, failure: null };

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { failure: { error } };
  }

  static getDerivedStateFromProps({ isCurrent }: Props, state: State): Partial<State> {
    const isTurn = isCurrent && !state.wasCurrent;
    return { wasCurrent: isCurrent, failure: isTurn ? null : state.failure };
  }

  override componentDidCatch(error: unknown) {
    if (error instanceof ScreenNotLoaded) error.forget();
  }

  override render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (this.props.isCurrent) throw failure.error; // the page says so, and can load it again
    return null;
  }
}
