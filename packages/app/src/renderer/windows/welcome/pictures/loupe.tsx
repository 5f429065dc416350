/*
 * Draws the pad twice: once as it lies there, and once enlarged and clipped to the circle of the
 * glass. The shadows of pad and loupe come before what they would otherwise cover, and the rim and
 * handle come last. All of it sits in one turned and scaled group, so the measures below are in
 * the pad's own units.
 */
import { WelcomePicture } from './welcome-picture.tsx';

/**
 * Three columns of sketches end at 28 + 2 * 86 + 66 = 266 and three rows at 36 + 2 * 66 + 46 =
 * 214, so both fit within the sheet.
 */
const [WIDTH, HEIGHT, BINDING] = [300, 236, 14];
/** Where the glass lies on the pad, and how much it enlarges. */
const LENS = { x: 147, y: 125, scale: 1.7 };

/** A pad with sketches of slides, one of them under the glass. */
export function LoupePicture() {
  // The enlargement moves the lens centre to the origin, scales, and moves it back, so that the
  // centre stays put: a point at x 157 lands at 147 + 1.7 * 10 = 164. The clip has radius 60, and
  // the rim, 6 wide at radius 62, covers 59 to 65 and so hides the clipped edge.
  return (
    <WelcomePicture
      defs={
        <clipPath id="welcome-lens">
          <circle cx={LENS.x} cy={LENS.y} r="60" />
        </clipPath>
      }
    >
      <g transform="translate(88 274) rotate(-8) scale(1.18)">
        <rect
          x="12"
          y="18"
          width={WIDTH}
          height={HEIGHT}
          rx="3"
          fill="var(--welcome-cast)"
          opacity="var(--welcome-cast-pad)"
        />
        <Pad />
        <g transform="translate(10 14)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-loupe)">
          <circle cx={LENS.x} cy={LENS.y} r="64" />
          <rect x={LENS.x - 8} y={LENS.y + 60} width="16" height="112" rx="8" transform={HANDLE} />
        </g>
        <g clipPath="url(#welcome-lens)">
          <rect width={WIDTH} height={HEIGHT} fill="var(--welcome-sheet)" />
          <g transform={`translate(${LENS.x} ${LENS.y}) scale(${LENS.scale}) translate(${-LENS.x} ${-LENS.y})`}>
            <Pad />
          </g>
        </g>
        <circle cx={LENS.x} cy={LENS.y} r="62" fill="none" stroke="var(--welcome-steel)" strokeWidth="6" />
        <circle cx={LENS.x} cy={LENS.y} r="58.5" fill="none" stroke="var(--welcome-steel-light)" strokeWidth="1.5" />
        <g transform={HANDLE}>
          <rect x={LENS.x - 5} y={LENS.y + 62} width="10" height="20" fill="var(--welcome-brass)" />
          <rect x={LENS.x - 8} y={LENS.y + 78} width="16" height="94" rx="8" fill="var(--welcome-steel)" />
          <rect x={LENS.x - 5} y={LENS.y + 84} width="4" height="82" rx="2" fill="var(--welcome-steel-light)" />
        </g>
      </g>
    </WelcomePicture>
  );
}

/**
 * Turns around the centre of the lens, so a handle drawn straight down from the rim stays attached
 * and points to the lower right. The constant may stand below the component because it is read
 * when the picture renders, after the module has run.
 */
const HANDLE = `rotate(-38 ${LENS.x} ${LENS.y})`;

/**
 * The index gives the place: column index % 3, row index / 3 rounded down. The fifth sketch, index
 * 4, starts at 114, 102 and is 66 by 46, so its centre is 147, 125, the centre of the lens. Moving
 * the grid means moving LENS as well.
 */
function Pad() {
  return (
    <g>
      <rect width={WIDTH} height={HEIGHT} rx="3" fill="var(--welcome-sheet)" />
      <path d={`M0 3a3 3 0 0 1 3-3H${WIDTH - 3}a3 3 0 0 1 3 3V${BINDING}H0Z`} fill="var(--welcome-line)" />
      {[0, 1, 2, 1, 2, 0, 2, 0, 1].map((layout, index) => (
        <LayoutSketch key={index} layout={layout} x={28 + (index % 3) * 86} y={36 + Math.floor(index / 3) * 66} />
      ))}
    </g>
  );
}

interface LayoutSketchProps {
  /**
   * An index into SKETCHES, from 0 to 2; beyond that the frame would stay empty.
   */
  readonly layout: number;
  readonly x: number;
  readonly y: number;
}

/**
 * Filled blocks within a frame of 66 by 46, measured from its upper left corner.
 */
const SKETCHES: readonly string[] = [
  'M23 8H43V26H23ZM16 33H50V37H16Z',
  'M6 8H30V38H6ZM36 12H60V16H36ZM36 22H54V26H36Z',
  'M8 14H58V24H8ZM8 30H38V34H8Z',
];

function LayoutSketch({ layout, x, y }: LayoutSketchProps) {
  return (
    <g transform={`translate(${x} ${y})`}>
      <rect width="66" height="46" fill="none" stroke="var(--welcome-pencil)" strokeWidth="1.5" />
      <path d={SKETCHES[layout]} fill="var(--welcome-pencil)" opacity="0.55" />
    </g>
  );
}
