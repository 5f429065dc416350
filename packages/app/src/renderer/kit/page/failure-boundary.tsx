/** One component that fails would take the whole page away. A boundary shows something else in the place of its part. */
import { Component, type ReactNode } from 'react';

export interface FailureBoundaryProps {
  readonly fallback: ReactNode;
  readonly onFailure?: () => void;
  readonly children: ReactNode;
}

export class FailureBoundary extends Component<FailureBoundaryProps, { readonly failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError(): { readonly failed: boolean } {
    return { failed: true };
  }

  /** React itself has written the error to the console. */
  override componentDidCatch(): void {
    this.props.onFailure?.();
  }

  override render(): ReactNode {
    return this.state.failed ? this.props.fallback : this.props.children;
  }
}
