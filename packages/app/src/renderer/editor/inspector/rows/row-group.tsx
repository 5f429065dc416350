import type { ReactNode } from 'react';

/** Rows that belong together and need no title. A line parts them from what stands before. */
export function RowGroup({ children }: { readonly children: ReactNode }) {
  return (
    <div className="scene-inspector-section">
      <div className="scene-inspector-stack">{children}</div>
    </div>
  );
}
