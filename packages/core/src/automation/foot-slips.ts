/**
 * How the feet of walking models slide over the ground. A foot stands while it is near the lowest place that it takes;
 * whatever way it makes meanwhile is a slip.
 *
 * Lengths are in slide pixels, heights are y.
 */
import type { Vector3 } from '../base/numbers/quaternions.ts';
import { hundredths } from '../base/numbers/rounding.ts';
import type { GlbStrides } from '../media/models/model-report.ts';
import { floorDistance, median, plantedSteps } from '../media/models/strides.ts';
import type { AgentFootSlip, AgentWalkSpeed, ModelFoot } from './measure-results.ts';

/** A model with feet, in its own units. */
export interface WalkingModel {
  readonly feet: readonly ModelFoot[];
  readonly walks: readonly Omit<AgentWalkSpeed, 'modelId'>[];
  readonly height: number;
}

/** Nothing for a model that neither walks nor turns on the spot. */
export function walkingModel({ height, actions }: GlbStrides): WalkingModel | undefined {
  const feet = new Map<number, ModelFoot>();
  const walks: WalkingModel['walks'][number][] = [];
  for (const { name, stride } of actions) {
    if (stride?.type !== 'inPlace' && stride?.type !== 'turn') continue;
    for (const foot of stride.feet) feet.set(foot.nodeIndex, { name: foot.name, nodeIndex: foot.nodeIndex });
    if (stride.type === 'inPlace') walks.push({ action: name, speed: stride.speed, certain: stride.certain });
  }
  return feet.size > 0 ? { feet: [...feet.values()], walks, height } : undefined;
}

/** Where a model and its feet are at one time. */
export interface FootPlaces {
  readonly time: number;
  readonly body: Vector3;
  /** In the order of the model's feet. */
  readonly feet: readonly Vector3[];
}

/** @param scale slide pixels for a unit of the model */
export function slipsAndWalks(
  modelId: string,
  { feet, walks, height }: WalkingModel,
  places: readonly FootPlaces[],
  scale: number,
): { readonly slips: readonly AgentFootSlip[]; readonly walks: readonly AgentWalkSpeed[] } {
  const modelHeight = height * scale;
  const times = places.map(({ time }) => time);
  const bodySpeed = wayOf(places.map(({ body }) => body)) / (times.at(-1)! - times[0]! || 1);
  return {
    slips: feet.map((foot, index) => {
      const track = places.map((each) => each.feet[index]!);
      const contacts = contactsOf(track, modelHeight);
      const speeds = contacts.flatMap(({ first, last }) =>
        track.slice(first, last).map((from, step) => {
          const next = first + step + 1;
          return floorDistance(from, track[next]!) / (times[next]! - times[next - 1]!);
        }),
      );
      return {
        modelId,
        foot,
        modelHeight: hundredths(modelHeight),
        bodySpeed: hundredths(bodySpeed),
        plantedSpeed: speeds.length > 0 ? hundredths(median(speeds)) : null,
        plantedSamples: contacts.reduce((sum, { first, last }) => sum + last - first + 1, 0),
        contacts: contacts.map(({ first, last }) => ({
          start: times[first]!,
          end: times[last]!,
          distance: hundredths(wayOf(track.slice(first, last + 1))),
        })),
      };
    }),
    walks: walks.map(({ speed, ...walk }) => ({ modelId, ...walk, speed: hundredths(speed * scale) })),
  };
}

/** The runs of samples, by their places, in which the foot stands. */
function contactsOf(track: readonly Vector3[], modelHeight: number): { first: number; last: number }[] {
  const runs: { first: number; last: number }[] = [];
  for (const step of plantedSteps(track, modelHeight)) {
    const run = runs.at(-1);
    if (run?.last === step) run.last = step + 1;
    else runs.push({ first: step, last: step + 1 });
  }
  return runs;
}

function wayOf(track: readonly Vector3[]): number {
  return track.slice(1).reduce((way, place, before) => way + floorDistance(track[before]!, place), 0);
}
