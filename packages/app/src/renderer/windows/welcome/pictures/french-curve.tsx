/*
 * Draws the line first, then the shadow of the curve, the curve itself, and last the pencil with
 * its shadow, so that the pencil lies on top. Each shadow is the outline of its object, moved
 * right and down.
 */
import { DrawnLine, WelcomePicture } from './welcome-picture.tsx';

/**
 * The outer edge. It ends with Z and the openings begin with M, so the two strings can be joined
 * without a separator.
 */
const CURVE =
  'M70 538C58 430 112 330 212 290 300 255 348 250 386 204 408 177 442 168 456 194 464 210 450 236 430 260 380 322 302 328 264 384 240 420 264 450 302 438 346 425 362 464 332 500 286 552 196 518 152 544 114 567 74 578 70 538Z';
/**
 * Two closed shapes inside the edge. Drawn in one path with the even-odd rule they become holes,
 * whichever way round they run, and what lies beneath shows through them.
 */
const OPENINGS =
  'M106 500C104 420 150 354 226 326 240 321 246 334 234 342 176 374 146 420 140 488 138 510 108 522 106 500ZM344 262C364 250 384 236 398 220 406 211 418 220 412 230 398 254 374 270 352 278 340 282 334 268 344 262Z';

/** A curve of clear plastic, the line along its edge, and the pencil that drew it. */
export function FrenchCurvePicture() {
  // The pencil is drawn along the x axis with its tip at 0, 0. Turning it by -42 degrees raises
  // the shaft to the upper right and leaves the tip at 196, 566. Its shadow uses the same
  // transform inside a shifted group, so both must change together.
  return (
    <WelcomePicture>
      <DrawnLine d="M64 566C40 424 98 318 206 277 292 244 340 238 376 196 400 167 430 148 486 144" />
      <g transform="translate(14 20)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-curve)">
        <path d={CURVE + OPENINGS} fillRule="evenodd" />
      </g>
      <path
        d={CURVE + OPENINGS}
        fillRule="evenodd"
        fill="var(--welcome-glass)"
        stroke="var(--welcome-glass-edge)"
        strokeWidth="2"
      />
      <g transform="translate(18 24)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-tool)">
        <path transform="translate(196 566) rotate(-42)" d="M0 0 26-9H268V9H26Z" />
      </g>
      <g transform="translate(196 566) rotate(-42)">
        <path d="M26-9H244V9H26Z" fill="var(--welcome-steel)" />
        <path d="M26-9H244V-3H26Z" fill="var(--welcome-steel-light)" />
        <path d="M26 4H244V9H26Z" fill="var(--welcome-steel-dark)" />
        <path d="M0 0 26-9V9Z" fill="var(--welcome-brass)" />
        <path d="M0 0 9-3.1V3.1Z" fill="var(--welcome-line)" />
        <path d="M244-9H256V9H244Z" fill="var(--welcome-brass)" />
        <rect x="256" y="-9" width="14" height="18" rx="4" fill="var(--welcome-line)" />
      </g>
    </WelcomePicture>
  );
}
