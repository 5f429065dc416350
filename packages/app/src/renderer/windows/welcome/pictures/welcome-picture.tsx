/** What the pictures of the stage share: light that falls in from the right over the paper, and tools upon it. */
import type { ReactNode } from 'react';

export interface WelcomePictureProps {
  readonly defs?: ReactNode;
  readonly children: ReactNode;
}

export function WelcomePicture({ defs, children }: WelcomePictureProps) {
  return (
    <svg className="welcome-picture" viewBox="0 0 520 600" preserveAspectRatio="xMidYMax slice" aria-hidden="true">
      {defs && <defs>{defs}</defs>}
      <path d="M520 60 60 600H520Z" fill="var(--welcome-paper)" />
      {children}
    </svg>
  );
}

/** The line that a tool has just drawn. It appears as it is drawn. */
export function DrawnLine({ d, width = 5.5 }: { readonly d: string; readonly width?: number }) {
  return (
    <path
      className="welcome-drawn"
      d={d}
      pathLength={1}
      fill="none"
      stroke="var(--welcome-line)"
      strokeWidth={width}
      strokeLinecap="round"
    />
  );
}
