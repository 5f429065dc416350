/** One theme or layout among others: its picture in a frame that all of them share, and its name. */
import { Check } from 'lucide';
import type { ReactNode } from 'react';
import { Icon } from '../kit/controls/icon.tsx';

/**
 * Only the ratio of the two counts, so any unit will do.
 */
export interface SlideShape {
  readonly width: number;
  readonly height: number;
}

export interface ThemeTileFaceProps {
  readonly shape: SlideShape;
  readonly frame?: SlideShape;
  readonly name: string;
  /** It is in use. */
  readonly current?: boolean;
  readonly badge?: ReactNode;
  readonly children: ReactNode;
}

const FRAME: SlideShape = { width: 16, height: 9 };

export function ThemeTileFace({ shape, frame = FRAME, name, current = false, badge, children }: ThemeTileFaceProps) {
  // Fits the slide into the frame without cropping. A 4:3 slide in a 16:9 frame has 1.33 / 1.78 =
  // 0.75, so it takes 75% of the width and the full height. A slide wider than the frame is held
  // at 100% and is lower than the frame instead.
  const [slide, room] = [shape.width / shape.height, frame.width / frame.height];
  return (
    <>
      <span className="theme-tile-frame" aria-hidden="true" style={{ aspectRatio: room }}>
        <span
          className="theme-tile-picture"
          style={{ aspectRatio: slide, width: `${Math.min(1, slide / room) * 100}%` }}
        >
          {children}
          {badge}
        </span>
      </span>
      <span className="theme-tile-name">
        {current && <Icon of={Check} className="theme-tile-current" />}
        <span className="author-words">{name}</span>
      </span>
    </>
  );
}
