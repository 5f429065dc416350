/** Stands around everything that a window shows. When that fails, its author learns it, and can load the window anew. */
import { text } from '@velmora/core/interface/text/current-text';
import { useId, useState, type ReactNode } from 'react';
import { useStandingEntry } from '../dialogs/dialog-stack.ts';
import { FailureBoundary } from './failure-boundary.tsx';
import { pageHost } from './page-host.ts';

export interface WindowBoundaryProps {
  /** Hands over what only the page has. It isn't waited for longer than a moment. */
  readonly beforeReload?: () => Promise<unknown>;
  readonly children: ReactNode;
}

export function WindowBoundary({ beforeReload, children }: WindowBoundaryProps) {
  return <FailureBoundary fallback={<FailedWindow beforeReload={beforeReload} />}>{children}</FailureBoundary>;
}

const PATIENCE = 3000;

function FailedWindow({ beforeReload }: { readonly beforeReload: (() => Promise<unknown>) | undefined }) {
  const { message, detail, reopen, close } = text.appWindow.crashed;
  const [title, description] = [useId(), useId()];
  const [isBusy, setBusy] = useState(false);
  useStandingEntry({ kind: 'dialog', open: true, history: false, lasting: true }); // no key edits what nobody sees
  const reload = async () => {
    setBusy(true);
    const patience = new Promise((wake) => setTimeout(wake, PATIENCE));
    await Promise.race([beforeReload?.().catch(() => undefined), patience]);
    await pageHost().reloadWindow();
  };
  return (
    <main className="flat-dialog" role="alertdialog" aria-labelledby={title} aria-describedby={description}>
      <h1 id={title}>{message}</h1>
      <p id={description} className="dialog-description">
        {detail}
      </p>
      <div className="dialog-actions">
        <button type="button" className="button" onClick={() => void pageHost().closeWindow()}>
          {close}
        </button>
        <button
          type="button"
          className="button primary"
          autoFocus
          disabled={isBusy}
          onClick={() => void reload().catch(() => setBusy(false))}
        >
          {reopen}
        </button>
      </div>
    </main>
  );
}
