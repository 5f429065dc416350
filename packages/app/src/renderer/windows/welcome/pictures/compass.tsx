/*
 * Draws the picture in layers, since SVG paints later shapes over earlier ones: the circle's line,
 * the shadow of the instrument, its two legs and the hinge on top. Shadow and instrument repeat
 * the same position and angles, so a change to one has to be made in the other.
 */
import { DrawnLine, WelcomePicture } from './welcome-picture.tsx';

/** A pair of compasses, and the circle that it has almost closed. */
export function CompassPicture() {
  // The legs turn around the hinge at 372.5, 262.5. The drawing tip lies 284 below it; turned by
  // 21 degrees it lands at 270.7, 527.6, exactly where the arc ends. The needle, 286 long at 46.3
  // degrees, lands near 165.7, 460.1, the centre of the arc with radius 124.8. Moving the hinge or
  // an angle means working out the arc again.
  return (
    <WelcomePicture>
      <g transform="translate(22 18) scale(0.92)">
        <DrawnLine d="M222.9 571A124.8 124.8 0 1 1 270.7 527.6" />
        <g transform="translate(18 26)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-tool)">
          <path transform="translate(372.5 262.5) rotate(46.3)" d="M-9 0H9L3 236 0 286-3 236Z" />
          <path transform="translate(372.5 262.5) rotate(21)" d="M-9 0H9L5 240 0 284-5 240Z" />
          <rect transform="translate(372.5 262.5) rotate(33.6)" x="-8" y="-74" width="16" height="70" rx="4" />
        </g>
        <g transform="translate(372.5 262.5)">
          <g transform="rotate(21)">
            <path d="M-9 0H9L6 226H-6Z" fill="var(--welcome-steel)" />
            <path d="M0 0H9L6 226H0Z" fill="var(--welcome-steel-dark)" />
            <path d="M-7 196H7V246L0 284-7 246Z" fill="var(--welcome-brass)" />
            <path d="M-2.4 270H2.4L0 284Z" fill="var(--welcome-line)" />
          </g>
          <g transform="rotate(46.3)">
            <path d="M-9 0H9L4 236H-4Z" fill="var(--welcome-steel-light)" />
            <path d="M0 0H9L4 236H0Z" fill="var(--welcome-steel)" />
            <path d="M-1.6 230H1.6L0 286Z" fill="var(--welcome-steel-dark)" />
          </g>
          <g transform="rotate(33.6)">
            <rect x="-8" y="-76" width="16" height="66" rx="4" fill="var(--welcome-steel-light)" />
            <path
              d="M-8-68H8M-8-61H8M-8-54H8M-8-47H8M-8-40H8M-8-33H8"
              stroke="var(--welcome-steel-dark)"
              strokeWidth="2"
            />
            <circle r="19" fill="var(--welcome-steel)" />
            <circle r="7" fill="var(--welcome-brass)" />
          </g>
        </g>
      </g>
    </WelcomePicture>
  );
}
