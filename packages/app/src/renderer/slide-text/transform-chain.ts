/** How an element is turned and scaled by the transforms around it. */

/** Takes x to a·x + c·y, and y to b·x + d·y. */
export type LinearMap = readonly [a: number, b: number, c: number, d: number];

export interface TransformChain {
  /** Whether it is only scaled, by as much in both directions, and never mirrored. */
  readonly upright: boolean;
  /** Whether nothing leaves the plane of the screen. */
  readonly flat: boolean;
  /** Whether something on the way has no width or no height left. */
  readonly folded: boolean;
  readonly linear: LinearMap;
}

const STANDING: TransformChain = { upright: true, flat: true, folded: false, linear: [1, 0, 0, 1] };

/** @param cache what is known of elements as long as nothing on the page changes */
export function transformChain(
  element: Element | null,
  stop: Element | null,
  cache: Map<Element, TransformChain>,
): TransformChain {
  if (!element || element === stop) return STANDING;
  const known = cache.get(element);
  if (known) return known;
  const outer = transformChain(element.parentElement, stop, cache);
  const { transform } = getComputedStyle(element);
  const chain = transform === 'none' || transform === '' ? outer : carried(outer, new DOMMatrixReadOnly(transform));
  cache.set(element, chain);
  return chain;
}

function carried(outer: TransformChain, own: DOMMatrixReadOnly): TransformChain {
  const { a, b, c, d, is2D } = own;
  return {
    upright: outer.upright && isUpright([a, b, c, d]),
    flat: outer.flat && own.m13 === 0 && own.m23 === 0,
    folded: outer.folded || (is2D && a * d === b * c),
    linear: multiplied(outer.linear, [a, b, c, d]),
  };
}

function multiplied([a, b, c, d]: LinearMap, [e, f, g, h]: LinearMap): LinearMap {
  return [a * e + c * f, b * e + d * f, a * g + c * h, b * g + d * h];
}

export function isUpright([a, b, c, d]: LinearMap): boolean {
  return b === 0 && c === 0 && a > 0 && a === d;
}

export function mapped([a, b, c, d]: LinearMap, x: number, y: number): readonly [x: number, y: number] {
  return [a * x + c * y, b * x + d * y];
}
