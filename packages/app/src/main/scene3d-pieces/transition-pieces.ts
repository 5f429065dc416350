/**
 * The pieces of a transition in which something happens in space. "Carry over": both layers are filmed with what they share
 * on its way, and the show fades from the one film to the other. "Scroll": the camera goes from the one slide to the other,
 * and each film shows what it sees. With all other transitions a layer goes along with its slide.
 */
import type { AnimationMoment } from '@velmora/core/animation/records';
import { departureSchedule } from '@velmora/core/animation/schedule/departure';
import { motionKeyJson } from '@velmora/core/animation/schedule/motion-plan';
import { momentOfItem } from '@velmora/core/animation/schedule/timing-plan';
import { sameData } from '@velmora/core/base/data/plain-data';
import { domainHash } from '@velmora/core/base/digests';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { PlayingTransition, Transition } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { handedSpring } from '@velmora/core/render/scroll-course';
import { PIECE_FRAME_RATE } from '../../shared/contracts/piece-page.ts';
import type { LayerTransition, VideoMovie } from '../../shared/scene3d-movies/manifest.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import type { PlannedLayer, ScenePiece } from './layer-pieces.ts';

export interface PlannedTransition {
  readonly pieces: readonly ScenePiece[];
  readonly transition: LayerTransition;
}

/**
 * Nothing when no film would show more than the two layers at rest.
 *
 * @param incoming the transition that leads to the slide that is left
 */
export function planTransition(
  left: PlannedLayer,
  next: PlannedLayer,
  incoming: Transition | undefined,
): PlannedTransition | undefined {
  const transition = left.slide.motion?.transition;
  if (!transition || !changesSpace(transition, left, next)) return undefined;
  const { type: kind, duration, interpolation, direction } = transition;
  // However words are matched, letters of 3D texts travel as a whole.
  const played: PlayingTransition = {
    type: kind,
    duration,
    ...(interpolation && { interpolation }),
    ...(direction && { direction }),
  };
  const departure = departureOf(left, incoming);
  const first = kind === 'scroll' ? (next.plan.stepMotions[1] ?? null) : null; // it begins as the slides move
  const arrival = first === null ? undefined : next.plan.motions[first];
  const { rendition } = left;
  const springs = kind === 'scroll' && handedSpring(left.scene, next.scene, direction);
  const shown = [
    JSON.stringify([rendition, played, ...(springs || [])]),
    motionKeyJson(left.plan, [left.plan.keyed.initial, departure.moment]),
    motionKeyJson(next.plan, [next.plan.keyed.initial, arrival && [next.plan.keyed.clicks[0], arrival]]),
  ];
  const revisions = [left.slide.scene3dRevision!, next.slide.scene3dRevision!];
  const frames = Math.round(duration * PIECE_FRAME_RATE) + 1;
  const scenes = [left.scene, next.scene] as const;
  const isOneView = kind === 'scroll' && haveOneCamera(left, next); // then one film does for both slides
  const pieceOf = (end: 0 | 1) => {
    const side = end === 0 ? 'exit' : 'entry';
    const key = domainHash(`velmora-scene-${kind}-v1`, [...revisions, ...shown, isOneView ? 'both' : side]);
    const movie: VideoMovie = { kind: 'video', key, rendition, frames };
    const filmed = { scenes, departure: departure.moment, ...(arrival && { arrival }), transition: played, end };
    return { movie, place: left.place, filmed };
  };
  const [leaving, arriving] = [pieceOf(0), pieceOf(1)];
  return {
    pieces: [leaving, arriving],
    transition: {
      slide: next.slide.slideId,
      kind,
      leaving: left.manifest.states.length - 1,
      arriving: arrival ? next.manifest.motions[first!]!.to : 0,
      seconds: duration,
      videos: { leaving: leaving.movie, arriving: arriving.movie },
      ...(departure.isMoving && { setsOutMoving: true }),
    },
  };
}

function changesSpace(transition: Transition, left: PlannedLayer, next: PlannedLayer): transition is PlayingTransition {
  return transition.type === 'scroll' || (transition.type === 'carry-over' && carriesAny(left, next));
}

/** Whether something in space stands elsewhere on the next slide, or looks otherwise. */
function carriesAny(left: PlannedLayer, next: PlannedLayer): boolean {
  const moving = new Set(
    left.plan.animation.steps.flatMap(({ curves, cues = [] }) => [
      ...curves.map(({ target }) => target.objectId),
      ...cues.map(({ cue }) => cue.object),
    ]),
  );
  const records = objectsInSpace(next);
  return [...objectsInSpace(left)].some(([id, object]) => {
    const other = records.get(id);
    return other?.type === object.type && (moving.has(id) || !sameData(object, other));
  });
}

/** Whether the slides are seen by the same camera, which stands still on both. */
function haveOneCamera(...layers: readonly [PlannedLayer, PlannedLayer]): boolean {
  const [left, next] = layers.map(({ scene }) => scene.objects.find(({ type }) => type === 'camera'));
  const isMoved = ({ plan: { animation, keyed } }: PlannedLayer) => {
    const curves = animation.steps.flatMap((step) => step.curves);
    return [...keyed.initial, ...curves].some(({ target }) => target.objectId === left?.id);
  };
  const isHeld = left !== undefined && 'constraints' in left && left.constraints !== undefined;
  return sameData(left, next) && !isHeld && !layers.some(isMoved);
}

function objectsInSpace({ slide, scene }: PlannedLayer): ReadonlyMap<string, AnimationScene['objects'][number]> {
  const ids = new Set(slide.scene3dObjects);
  return new Map(scene.objects.flatMap((object) => (ids.has(object.id) ? [[object.id, object] as const] : [])));
}

/** How the layer stands when the show leaves it: at rest, unless the slide gives way by itself before that. */
function departureOf(
  { slide, plan }: PlannedLayer,
  incoming: Transition | undefined,
): { readonly moment: AnimationMoment; readonly isMoving: boolean } {
  const click = plan.stepMotions.findLastIndex((motion) => motion !== null);
  const item = plan.motions[plan.stepMotions[click]!]!;
  const rest = { moment: momentOfItem(item, item.seconds), isMoving: false };
  const departs = slide.motion?.automaticTransition;
  if (!departs) return rest;
  const lengths = scheduleSlides([slide])[0]!.steps.map(({ duration }) => duration);
  const entry = incoming && incoming.type !== 'none' ? incoming : undefined;
  const { starts, at } = departureSchedule(lengths, {
    departs,
    ...(entry && { incoming: { seconds: entry.duration, ...(entry.type === 'scroll' && { scroll: true }) } }),
  })!;
  const seconds = wholeMicroseconds(at - starts[click]!);
  const isAtRest = item.tail.kind === 'still' && seconds >= item.seconds;
  return isAtRest ? rest : { moment: momentOfItem(item, seconds), isMoving: true };
}
