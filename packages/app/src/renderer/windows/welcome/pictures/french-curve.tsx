import { DrawnLine, WelcomePicture } from './welcome-picture.tsx';

const CURVE =
  'M96 486C64 420 78 332 146 286 214 240 318 244 382 196 410 175 440 190 436 224 430 280 372 308 330 348 296 380 300 420 268 462 232 510 128 552 96 486Z';
const SLOT =
  'M150 420C150 366 196 334 254 318 266 315 272 328 262 336 216 366 190 396 180 432 174 452 150 446 150 420Z';
const HOLE = 'M392 222a14 14 0 1 0 0.1 0Z';

/** A curve of clear plastic, the line along its edge, and the pencil that drew it. */
export function FrenchCurvePicture() {
  return (
    <WelcomePicture>
      <DrawnLine d="M52 560C34 424 62 316 140 272 212 231 312 238 378 186 414 158 452 148 488 150" />
      <g transform="translate(14 20)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-curve)">
        <path d={`${CURVE}${SLOT}${HOLE}`} fillRule="evenodd" />
      </g>
      <path
        d={`${CURVE}${SLOT}${HOLE}`}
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
