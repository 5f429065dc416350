/**
 * How a frame will look once its objects fade, blur or come into view. Each look needs programs of its own, which are
 * made ready ahead with these frames.
 */
import type { PageFrame, PageNode } from './page-frame.ts';

/** A blur of so many pixels of the picture stands for all. */
const TYPICAL_BLUR = 24;

export interface VariedNodes {
  /** The objects that anything happens to. */
  readonly touched: ReadonlySet<string>;
  readonly faded: ReadonlySet<string>;
  readonly blurred: ReadonlySet<string>;
}

/** @param pictureWidth in pixels */
export function frameVariants(
  frame: PageFrame,
  { touched, faded, blurred }: VariedNodes,
  pictureWidth: number,
): PageFrame[] {
  if (touched.size === 0) return [];
  const whole = changed(frame, touched, ['blur', 'motion', 'wipe'], { opacity: 1 });
  if (faded.size === 0) return [whole];
  const variants = [whole, changed(frame, faded, ['motion'], { opacity: 0.5 })];
  const letters = new Set(
    frame.nodes.filter((node) => blurred.has(node.id) && comesByLetters(node)).map(({ id }) => id),
  );
  if (letters.size === 0) return variants;
  const blur = (TYPICAL_BLUR * frame.width) / pictureWidth;
  return [...variants, ...variants.map((variant) => changed(variant, letters, ['motion'], { opacity: 0.5, blur }))];
}

function comesByLetters(node: PageNode): boolean {
  return node.type === 'text-model' && node.motion !== undefined;
}

function changed(
  frame: PageFrame,
  ids: ReadonlySet<string>,
  left: readonly string[],
  changes: { readonly opacity: number; readonly blur?: number },
): PageFrame {
  const nodes = frame.nodes.map((node) => {
    if (!ids.has(node.id)) return node;
    const kept = Object.entries(node).filter(([name]) => !left.includes(name));
    return { ...(Object.fromEntries(kept) as unknown as PageNode), ...changes };
  });
  return { ...frame, nodes };
}
