/** A slide as it stands at its Start, written a slice at a time: whoever draws many tells how far it has come. */
import { drained } from '../base/resumable.ts';
import type { AnimationScene } from './animation-scene.ts';
import { drawMoment, resolveMoment, type DrawnMoment, type MomentSurface, type ResolvedMoment } from './moment.ts';

export interface RenderSlice {
  readonly kind: 'render';
  readonly work: 1;
}

const SLICE: RenderSlice = { kind: 'render', work: 1 };

export interface SceneSliceOptions extends MomentSurface {
  /** Which objects are drawn, when not all of them. */
  readonly drawn?: (object: { readonly id: string }) => boolean;
}

/** Tells each slice before its work is done. */
export function* renderSceneSlices(
  plan: AnimationScene,
  { drawn, ...surface }: SceneSliceOptions = {},
): Generator<RenderSlice, DrawnMoment> {
  const whole = drained<ResolvedMoment>(resolveMoment(plan, { stepId: null, time: 0 }, [], undefined, { still: true }));
  const work = drawMoment(drawn ? withNodes(whole, drawn) : whole, surface);
  for (;;) {
    yield SLICE;
    const step = work.next();
    if (step.done) return step.value;
  }
}

function withNodes(whole: ResolvedMoment, drawn: NonNullable<SceneSliceOptions['drawn']>): ResolvedMoment {
  const { nodes, ghosts, ...rest } = whole.resolved;
  const shown = ghosts && { ghosts: ghosts.filter(({ node }) => drawn(node)) };
  return { ...whole, resolved: { ...rest, nodes: nodes.filter(drawn), ...shown } };
}
