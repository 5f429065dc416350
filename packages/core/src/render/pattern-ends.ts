/**
 * How dashed strokes look at both ends of the click that plays. Dashes are fitted to their outline; fitted anew for
 * every frame of an outline that changes they would tremble, so they are blended from the one to the other.
 */
import type { AnimationMoment } from '../animation/records.ts';
import { playedMoment, playedSlide } from '../animation/sampling/played-slide.ts';
import { presentationStepWaitLoopCurves } from '../animation/steps/waiting-loops.ts';
import { Carried } from '../base/caches/carried.ts';
import { sameData } from '../base/data/plain-data.ts';
import { strokePattern } from '../geometry/path-paint.ts';
import type { PatternEnds } from '../markup/dashes/fitting.ts';
import { strokeOutlineOf } from '../markup/strokes.ts';
import { tableGridEnd } from '../markup/tables.ts';
import type { SceneNode } from '../scene/node-types.ts';
import type { AnimationScene } from './animation-scene.ts';

/** By object id. */
export type ScenePatternEnds = ReadonlyMap<string, PatternEnds>;

/**
 * By scene, then by the number of the click. Both ends of a click are resolved once and serve all
 * its frames.
 */
const keptEnds = new Carried<AnimationScene, Map<number, ScenePatternEnds>>();

/** `resolvedAt` gives the nodes of the scene at another moment. */
export function scenePatternEnds(
  scene: AnimationScene,
  moment: AnimationMoment,
  nodes: readonly SceneNode[],
  editor: boolean,
  resolvedAt: (moment: AnimationMoment) => readonly SceneNode[],
): ScenePatternEnds | undefined {
  // Cheap tests first: before the first step, in an editor that isn't playing, and where no stroke
  // is dashed, there is nothing to blend.
  if (moment.stepId === null || (editor && !moment.running) || !nodes.some(isPatterned)) return undefined;
  const slide = playedSlide(scene.animation, scene.objects, scene.actions);
  const { click, step, time, end } = playedMoment(slide, moment);
  // A step whose loops run on while the show waits still changes outlines after its end, so its
  // dashes must go on being blended.
  const goesOn = moment.running && step && presentationStepWaitLoopCurves(step, slide.copyDelays).length > 0;
  if (!step || (time >= end && !goesOn)) return undefined;

  const ends = keptEnds.get(scene) ?? new Map<number, ScenePatternEnds>();
  keptEnds.set(scene, ends);
  let own = ends.get(click);
  if (!own) {
    // The outlines at time 0 and at the end of the step's pass. Both depend on the step and not on
    // the current time, which is why they can be kept by click.
    const [start, last] = [0, step.pass].map((at) => resolvedAt({ stepId: step.id, time: at }));
    const moved = new Set(step.curves.map(({ target }) => target.objectId));
    ends.set(click, (own = endsBetween(start!, last!, moved)));
  }
  return own;
}

/**
 * A weight of 0 counts as no stroke, whatever its style.
 */
function isPatterned(node: SceneNode): boolean {
  return 'strokeWeight' in node && Boolean(node.strokeWeight) && strokePattern(node.strokeStyle) !== null;
}

/**
 * Pairs the nodes of both moments by id. A node that is there at only one of them, or has no
 * outline at one of them, is left out.
 */
function endsBetween(
  start: readonly SceneNode[],
  last: readonly SceneNode[],
  moved: ReadonlySet<string>,
): ScenePatternEnds {
  const atEnd = new Map(last.map((node) => [node.id, node]));
  return new Map(
    start.flatMap((node): [string, PatternEnds][] => {
      const partner = atEnd.get(node.id);
      const [from, to] = [outlineOf(node), partner && outlineOf(partner)];
      if (!from || !to) return [];
      const groups = 'groups' in node ? (node.groups ?? []) : [];
      // A node moves as well when a curve targets its original or a group that it is in.
      const isMoved = [node.id, node.original, ...groups.map(({ id }) => id)].some((id) => id && moved.has(id));
      // Equal ends don't prove that an outline stood still: a width may go from 100 to 200 and
      // back within the step. So whatever a curve targets is listed regardless, and so are lines;
      // other nodes only if their ends differ.
      return node.type === 'line' || isMoved || !sameData(from, to) ? [[node.id, [from, to]]] : [];
    }),
  );
}

/**
 * Null takes a node out of the blending. A table is measured by its grid, other nodes by the
 * outline of their stroke.
 */
function outlineOf(node: SceneNode) {
  if (node.type === 'model' || node.type === 'shadow-catcher' || node.type === 'floor') return null;
  return node.type === 'table' ? tableGridEnd(node) : strokeOutlineOf(node);
}
