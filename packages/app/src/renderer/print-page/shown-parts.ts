/** What the frames of a picture show of it. */

/** Its sides, as fractions of the picture in its file. */
export interface ShownPart {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** A side that loses less has only been rounded. */
const TRACE = 0.01;

/**
 * @param copies of one picture
 * @returns nothing when one of them shows it whole
 */
export function shownParts(copies: readonly HTMLImageElement[]): readonly ShownPart[] | undefined {
  const parts = copies.map(shownPart);
  const isWhole = ({ left, top, right, bottom }: ShownPart) => Math.max(left, top, 1 - right, 1 - bottom) < TRACE;
  return parts.some(isWhole) ? undefined : parts;
}

function shownPart(picture: HTMLImageElement): ShownPart {
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight, offsetParent: frame } = picture;
  const isCut = frame !== null && getComputedStyle(frame).overflow !== 'visible';
  if (!isCut || offsetWidth === 0 || offsetHeight === 0) return { left: 0, top: 0, right: 1, bottom: 1 };
  const { a, d } = new DOMMatrixReadOnly(getComputedStyle(picture).transform);
  const [left, right] = along(offsetLeft, offsetWidth, frame.clientWidth, a < 0);
  const [top, bottom] = along(offsetTop, offsetHeight, frame.clientHeight, d < 0);
  return { left, top, right, bottom };
}

function along(start: number, length: number, frame: number, isMirrored: boolean): readonly [from: number, to: number] {
  const from = Math.min(1, Math.max(0, -start / length));
  const to = Math.max(from, Math.min(1, (frame - start) / length));
  return isMirrored ? [1 - to, 1 - from] : [from, to];
}
