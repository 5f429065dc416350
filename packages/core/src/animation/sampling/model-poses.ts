/**
 * Models as they stand at a moment: turned the way they walk, and posed by the Actions that play on them.
 */
import { Carried } from '../../base/caches/carried.ts';
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { multiplyQuaternions } from '../../base/numbers/quaternions.ts';
import { quaternionOfRotation, rotationOfQuaternion } from '../../geometry/rotations.ts';
import { NO_ROTATION, WHOLE_SCALE } from '../../objects/catalogue/spatial-values.ts';
import { DEFAULT_UNIT_SCALE } from '../../objects/geometry/space-matrices.ts';
import type { ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import type { AnimationMoment } from '../records.ts';
import { recordWithStates } from '../values/object-values.ts';
import { clipPoseLayer, type ClipOccurrence } from './action-clips.ts';
import { presentationAnimationPathPlays, SPACE_PATH_PAIR } from './motion-paths.ts';
import type { PlayedMoment, PlayedSlide } from './played-slide.ts';
import { objectMotion, type StateContext } from './play-steps.ts';
import { travelTimeline, type TravelTimeline } from './travel-timeline.ts';

type Model = ObjectOf<'model'>;

/** What shows of a model's Actions. */
export type ActingObject = ObjectRecord & { readonly actionPose?: ActionPose };

/**
 * The timeline last built for a model, with the slide and the unit scale it was built from. It is
 * reused only while both are the same.
 */
interface KeptTravel {
  readonly slide: PlayedSlide;
  readonly unitScale: number;
  readonly timeline: TravelTimeline;
}

const travels = new Carried<ObjectRecord, KeptTravel>();

/** The whole way of a model on the slide. */
export function modelTravel(
  model: Model,
  slide: PlayedSlide,
  context: StateContext,
  unitScale = DEFAULT_UNIT_SCALE,
): TravelTimeline {
  const last = travels.get(model);
  if (last?.slide === slide && last.unitScale === unitScale) return last.timeline;

  // A model that nothing moves still gets a timeline, from no initial values and no curves.
  const part = slide.parts.get(model.id) ?? { initial: [], clicks: [] };
  const motion = objectMotion(model, part, context);
  const curves = new Map(part.clicks.map((click) => [click.click, click.curves]));
  // The place of a step in the list is its click number, so steps without curves for the model
  // stay in, with an empty list.
  const clicks = slide.played.steps.map((step, index) => ({ ...step, curves: curves.get(index) ?? [] }));
  const timeline = travelTimeline(clicks, (click, time, mode) => {
    const clock = { time, settled: mode === 'settled' };
    const {
      position,
      rotation,
      scale = WHOLE_SCALE,
    } = recordWithStates(model, [...motion.at(click, clock).values()], context) as Model;
    // The size over the ground is the geometric mean of the x and z scales; height doesn't count.
    // Scales of 4 and 1 give 2, before the division by the unit scale. The absolute value keeps
    // the root real when one axis is mirrored.
    return {
      ...position,
      scale: Math.sqrt(Math.abs(scale.x * scale.z)) / unitScale,
      heading: verticalTurn(rotation),
      orients: motion.clickMotion(click)?.orientsAt(clock) ?? false,
    };
  });
  travels.set(model, { slide, unitScale, timeline });
  return timeline;
}

function verticalTurn(rotation: Model['rotation']): number {
  if (!rotation) return 0;
  return rotationOfQuaternion(quaternionOfRotation(rotation), undefined).y;
}

/** Whether some path turns the model. */
export function orientsAlongPath({ parts }: PlayedSlide, id: string): boolean {
  // Looking at the x curve is enough, since the first curve of a pair holds the path. A keyframe
  // that holds its value doesn't run along its path, and doesn't count.
  return (parts.get(id)?.clicks ?? []).some(({ curves }) =>
    curves.some(
      ({ target, keyframes }) =>
        target.parameter === SPACE_PATH_PAIR.x &&
        keyframes.some((keyframe) => keyframe.path?.orient && presentationAnimationPathPlays(keyframe)),
    ),
  );
}

export interface TurnedModel {
  readonly model: Model;
  /** When its way began to turn it, on the clock of the moment's step. */
  readonly setOff?: number;
}

/** The model as its way has turned it. Its own turn stays: it turns by as much as the way does. */
export function turnedToTravel(model: Model, travel: TravelTimeline, moment: PlayedMoment): TurnedModel {
  // Before the first click the step is negative and there is no way yet, so the model comes back
  // as the same record.
  const { click: step, time, offset, settled } = moment;
  const heading = step < 0 ? undefined : travel.heading({ step, time }, settled);
  if (!heading) return { model };

  const { x, z, setOff, click } = heading;
  // A heading along z is 0 degrees and one along x is 90. What the model already had when it set
  // off is taken away: a way along x, begun at 30, turns it by 60.
  const angle = (Math.atan2(x, z) * 180) / Math.PI - (setOff?.heading ?? 0);
  // The set-off is given only if it belongs to the moment's own step, since a time from an earlier
  // click means nothing on this clock. The offset is taken off to get to that clock.
  return {
    model: rotatedAboutY(model, angle),
    ...(click === step && setOff && { setOff: wholeMicroseconds(setOff.time - offset) }),
  };
}

function rotatedAboutY(model: Model, degrees: number): Model {
  const { rotation = NO_ROTATION, rotationMode } = model;
  // The order matters: with the turn on the left, it goes about the vertical axis of the
  // surroundings, even if the model itself is tilted.
  const turn = multiplyQuaternions(quaternionOfRotation({ x: 0, y: degrees, z: 0 }), quaternionOfRotation(rotation));
  return { ...model, rotation: rotationOfQuaternion(turn, rotationMode) } as Model;
}

/** The object with the Actions that play on it, the latest on top. */
export function actionPosed(
  object: ActingObject,
  clips: readonly ClipOccurrence[],
  moment: PlayedMoment,
  { waited, rest }: AnimationMoment,
  travelOf: () => TravelTimeline | undefined,
): ActingObject {
  if (clips.length === 0) return object;
  const { click: step, time, settled } = moment;
  // The timeline is asked for only when a layer needs the distance, so clips that don't travel
  // needn't have one built.
  const travelled = (occurrence: ClipOccurrence) => {
    const from = { step: occurrence.step, time: occurrence.time };
    return travelOf()?.between(from, { step, time }, waited, settled);
  };
  // Each clip gets the pose made so far as the one under it, so the clips must come with the
  // latest last.
  const pose = clips.reduce<ActionPose | undefined>(
    (under, clip) => clipPoseLayer(clip, under, { rest, travelled }),
    undefined,
  );
  return { ...object, actionPose: pose! };
}
