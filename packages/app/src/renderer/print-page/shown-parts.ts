/** What the frames of a picture, and the edges of its slides, show of it. */
import { type TransformChain, transformChain } from '../slide-text/transform-chain.ts';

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
export function shownParts(
  copies: readonly HTMLImageElement[],
  chains: Map<Element, TransformChain>,
): readonly ShownPart[] | undefined {
  const parts = copies.map((picture) => shownPart(picture, chains));
  const isWhole = ({ left, top, right, bottom }: ShownPart) => Math.max(left, top, 1 - right, 1 - bottom) < TRACE;
  return parts.some(isWhole) ? undefined : parts;
}

function shownPart(picture: HTMLImageElement, chains: Map<Element, TransformChain>): ShownPart {
  const { offsetWidth: width, offsetHeight: height } = picture;
  const windows = width > 0 && height > 0 ? [frameWindow(picture), slideWindow(picture, chains)] : [];
  let [left, top, right, bottom] = [0, 0, 1, 1];
  for (const window of windows) {
    if (!window) continue;
    left = Math.max(left, window.left / width);
    top = Math.max(top, window.top / height);
    right = Math.min(right, window.right / width);
    bottom = Math.min(bottom, window.bottom / height);
  }
  const { a, d } = new DOMMatrixReadOnly(getComputedStyle(picture).transform);
  if (a < 0) [left, right] = [1 - right, 1 - left];
  if (d < 0) [top, bottom] = [1 - bottom, 1 - top];
  return { left, top, right: Math.max(left, right), bottom: Math.max(top, bottom) };
}

/** From the picture's corner, in its own pixels. */
function frameWindow({ offsetParent: frame, offsetLeft, offsetTop }: HTMLImageElement): DOMRect | undefined {
  if (!frame || getComputedStyle(frame).overflow === 'visible') return undefined;
  return new DOMRect(-offsetLeft, -offsetTop, frame.clientWidth, frame.clientHeight);
}

/** Nothing for a picture that is turned: the edge runs across it. */
function slideWindow(picture: HTMLImageElement, chains: Map<Element, TransformChain>): DOMRect | undefined {
  const slide = picture.closest('section');
  const { upright, flat } = transformChain(picture.parentElement, null, chains);
  if (!slide || !upright || !flat) return undefined;
  const [edges, box] = [slide.getBoundingClientRect(), picture.getBoundingClientRect()];
  const scale = box.width / picture.offsetWidth;
  return new DOMRect((edges.x - box.x) / scale, (edges.y - box.y) / scale, edges.width / scale, edges.height / scale);
}
