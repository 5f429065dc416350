/** What programs measure of the 3D models on slides: what they cover, and how their feet slide. */
import type { AnimationMoment, TimeSpan } from '@velmora/core/animation/records';
import { nodeMatrix, rigPose } from '@velmora/core/animation/space/rig-pose';
import { type FootPlaces, slipsAndWalks, walkingModel, type WalkingModel } from '@velmora/core/automation/foot-slips';
import type {
  AgentModelMeasure,
  AgentSlideMeasure3DResult,
  AgentSlideWaitsResult,
} from '@velmora/core/automation/measure-results';
import type {
  MeasureModelsRequest,
  ModelRangeRequest,
  ModelWaitsRequest,
} from '@velmora/core/automation/methods/measure-models';
import { rangeTimes, waitTimes } from '@velmora/core/automation/sample-times';
import { textCoverageMaxima, textCoverageSpans } from '@velmora/core/automation/text-covers';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import { multiplyMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { thousandths, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { inSlices, type Resumable } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import type { ModelRig } from '@velmora/core/media/models/model-rig';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { newMomentMemo, resolveMoment } from '@velmora/core/render/moment';
import type { ModelNode, SceneNode } from '@velmora/core/scene/node-types';
import type { MomentModels } from '../../../shared/contracts/inspection-page.ts';
import { measureSlideModels } from '../../capture/inspection/slide-measures.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import type { ModelImports } from '../../media/model-imports.ts';
import type { DocumentServices } from '../../output/staged-document.ts';
import type { WindowContext } from '../window-context.ts';
import { copiesIn, momentOfClick, stepInClick, waitsOf } from './measurements.ts';
import { joinedSlideOf, type SlideOutput, withSlideDocument } from './slide-document.ts';

export type ModelMeasureServices = HiddenWork & DocumentServices & { readonly models: Pick<ModelImports, 'strides'> };

/**
 * The presence of the waits key decides between the two measurements. Both run inside
 * withSlideDocument, so the slide's files stay until the measuring has ended.
 */
export function measuredModels(
  services: ModelMeasureServices,
  request: MeasureModelsRequest,
  context: WindowContext,
): Promise<AgentSlideMeasure3DResult | AgentSlideWaitsResult> {
  const { slideId } = request;
  const measure = (output: SlideOutput): Promise<AgentSlideMeasure3DResult | AgentSlideWaitsResult> =>
    'waits' in request ? atWaits(services, request, output) : inRange(services, request, output);
  return withSlideDocument(services, context, { slideId, state: 'authored' }, measure);
}

// While a step plays

async function inRange(
  services: ModelMeasureServices,
  { slideId, stepId, sampleRate, ...asked }: ModelRangeRequest,
  { document, joined, signal }: SlideOutput,
): Promise<AgentSlideMeasure3DResult> {
  const slide = joinedSlideOf(joined, slideId);
  const range = rangeInStep(slide, stepId, asked);
  const times = rangeTimes(range, { rate: sampleRate });
  // Times here count from the start of the step. This one function turns them into click moments
  // for both the drawn samples and the feet, so the two agree on what a time means.
  const momentAt = (time: number) => momentOfClick(slide, { stepId, time });
  const measured = await measureSlideModels(services, document, times.map(momentAt), namedWork(signal));
  // There is one measured entry for each time, in the same order.
  const samples = times.map((time, place) => ({ time, models: measured[place]!.models }));

  const walkers = await walkersOn(services, { slide, joined });
  // The document was made for one slide id, so its first slide is the one asked for.
  const plan = document.slides[0]!.animationScene!;
  // The feet are worked out from the animation scene, not drawn, which makes the higher rate
  // affordable.
  const feet = await inSlices(walking(plan, walkers, range, momentAt), signal);
  return {
    slideId,
    stepId,
    samples,
    slips: feet.flatMap(({ slips }) => slips),
    summaries: textCoverageSpans(samples),
    walks: feet.flatMap(({ walks }) => walks),
    ...copiesIn(
      slide,
      measured.flatMap(({ models }) => idsIn(models)),
    ),
  };
}

/**
 * Gives the range in seconds from the step's start. It may go on past the step, up to the end of
 * its click. For a step from 1 s to 3 s in a click that ends at 5 s, the default is 0 to 2 s and
 * the limit is 4 s; an end of 4.5 s is refused.
 */
function rangeInStep(
  slide: JoinedSlide,
  stepId: string,
  { start = 0, end }: Pick<ModelRangeRequest, 'start' | 'end'>,
): TimeSpan {
  const { click, member } = stepInClick(slide, stepId);
  // Both sides are rounded before they are compared. A click end of 0.3 s less a start of 0.1 s
  // gives 0.19999999999999998 in floating point, which would refuse a valid end of 0.2 s.
  const limit = wholeMicroseconds(click.end - member.start);
  // The later of start and end is checked, so a start beyond the click is refused even when no end
  // is given.
  const reached = wholeMicroseconds(Math.max(start, end ?? 0));
  if (reached > limit) {
    const words = `The range reaches ${reached} s, but its step’s click ends ${limit} s into the step.`;
    const within = 'Keep the range within the click, or measure the slide as it waits for the next click.';
    const waits = 'To measure the waits, call slides_measure_3d with waits: true and no stepId, start, or end.';
    throw new AgentError('refused', `${words} ${within} ${waits}`);
  }
  // A start after the step's own end, given without an end, yields a range of a single point, not
  // a reversed one.
  const last = end ?? Math.max(start, wholeMicroseconds(member.end - member.start));
  if (last < start) throw new AgentError('refused', `The range ends at ${last} s, before it starts at ${start} s.`);
  return { start, end: last };
}

/**
 * A model on the slide whose feet are followed. Several walkers may share one model when they show
 * the same file, but each has its own id, places and scale.
 */
interface Walker {
  readonly id: string;
  readonly rig: ModelRig;
  readonly model: WalkingModel;
}

/** Steps are quick: feet are looked at more often than what models cover. */
const FEET_RATE = 30;
/**
 * Bounds the work for long ranges: at 30 looks a second, this many are reached after 100 seconds.
 */
const MOST_FEET_TIMES = 3000;

/** The models of the slide that have feet. A file that several of them show is read once. */
async function walkersOn(
  { models }: ModelMeasureServices,
  { slide, joined }: Pick<SlideOutput, 'joined'> & { readonly slide: JoinedSlide },
): Promise<readonly Walker[]> {
  // Records are found by the same key that is built from a node's file address below, so the two
  // must stay in step.
  const records = new Map(joined.dependencies.records.map((record) => [record.key, record]));
  const read = new Map<string, WalkingModel | undefined>();
  const walkers: Walker[] = [];
  for (const node of slide.scene.nodes) {
    if (node.type !== 'model') continue;
    const key = preparedResourceKey(node.file.url, 'model');
    const { rig, absolutePath } = records.get(key) ?? {};
    // Feet need a rig to pose, a file to read and at least one action; models that lack any of
    // these are passed over.
    if (!rig || absolutePath === undefined || Object.keys(rig.actions).length === 0) continue;
    // The check is has, not get, because a file without a walking model is remembered as undefined
    // and must not be read again.
    if (!read.has(key)) read.set(key, walkingModel(await models.strides(absolutePath)));
    const model = read.get(key);
    if (model) walkers.push({ id: node.id, rig, model });
  }
  return walkers;
}

/**
 * Resolves the slide at each time, collects where every walker's body and feet stand, and then
 * judges each walker over the whole range. Slips show only between times, so nothing can be judged
 * before the loop ends.
 */
function* walking(
  plan: AnimationScene,
  walkers: readonly Walker[],
  range: TimeSpan,
  momentAt: (time: number) => AnimationMoment,
): Resumable<readonly ReturnType<typeof slipsAndWalks>[]> {
  if (walkers.length === 0) return [];
  const memo = newMomentMemo();
  // The places and scales are lists parallel to the walkers, matched by index.
  const places = walkers.map((): FootPlaces[] => []);
  const scales = walkers.map(() => 1);
  for (const time of rangeTimes(range, { usual: FEET_RATE, most: MOST_FEET_TIMES })) {
    const { resolved } = yield* resolveMoment(plan, momentAt(time), [], memo);
    const nodes = new Map(resolved.nodes.map((node) => [node.id, node]));
    for (const [place, { id, rig, model }] of walkers.entries()) {
      const node = nodes.get(id);
      // A model may be missing from the nodes at some times. It then has no entry for them, so
      // walkers may end with lists of different lengths.
      if (node?.type !== 'model') continue;
      // The recorded time is the step's, although the scene was resolved at the click's time.
      places[place]!.push({ time, ...footPlaces(node, rig, model) });
      // One scale serves the whole range: the size at the last time the model was there.
      scales[place] = sizeOf(node.world);
    }
    // Pausing after each time lets inSlices divide the work.
    yield;
  }
  // A walker that was there at no time gives no result, so its starting scale of 1 is not used.
  return walkers.flatMap(({ id, model }, place) =>
    places[place]!.length > 0 ? [slipsAndWalks(id, model, places[place]!, scales[place]!)] : [],
  );
}

function footPlaces({ world, pose, nodeAims }: ModelNode, rig: ModelRig, { feet }: WalkingModel) {
  const posed = rigPose(rig, pose, world, nodeAims);
  // The node's matrix places a foot within the model; multiplying by the world matrix from the
  // left puts it in the same space as the body, so the two can be compared.
  return {
    body: placeOf(world),
    feet: feet.map(({ nodeIndex }) => placeOf(multiplyMatrix4(world, nodeMatrix(rig, posed, nodeIndex)))),
  };
}

function placeOf(matrix: Matrix4): Vector3 {
  // Matrices are stored column by column, so the translation stands at 12 to 14.
  return [matrix[12], matrix[13], matrix[14]];
}

/** Slide pixels for a unit of the model, along its height. */
function sizeOf(world: Matrix4): number {
  // The length of the second column is the scale along the model's height, whatever way the model
  // is turned: (0, 200, 0) and (0, 120, 160) both give 200.
  return Math.hypot(world[4], world[5], world[6]);
}

// Where a show waits

async function atWaits(
  services: ModelMeasureServices,
  { slideId, sampleRate }: ModelWaitsRequest,
  { document, joined, signal }: SlideOutput,
): Promise<AgentSlideWaitsResult> {
  const slide = joinedSlideOf(joined, slideId);
  const places = waitsOf(joined, slide);
  const times = waitTimes(places, { rate: sampleRate });
  // The moments of all waits are put in one flat list, so that the slide is measured in a single
  // run.
  const moments = places.flatMap(({ momentAt }, wait) => times[wait]!.map(momentAt));
  const measured = await measureSlideModels(services, document, moments, namedWork(signal));
  // This must follow the drawing, which tells what words showed at each moment.
  const opacities = await inSlices(drawnOpacities(document.slides[0]!.animationScene!, moments, measured), signal);

  // Counts through the flat list in the order in which it was built. With 3 samples in the first
  // wait and 2 in the second, they take places 0 to 2 and 3 to 4.
  let next = 0;
  const waits = places.map(({ momentAt: _momentAt, ...place }, wait) => ({
    ...place,
    samples: times[wait]!.map((time) => {
      const { models } = measured[next]!;
      // The count moves on here, after the models of the same place were read above.
      return { time, drawnOpacity: opacities[next++]!, models };
    }),
  }));
  return { slideId, waits, summaries: textCoverageMaxima(waits), ...copiesIn(slide, opacities.flatMap(Object.keys)) };
}

function* drawnOpacities(
  plan: AnimationScene,
  moments: readonly AnimationMoment[],
  measured: readonly MomentModels[],
): Resumable<readonly Readonly<Record<string, number>>[]> {
  const memo = newMomentMemo();
  // Groups, cameras and lights draw nothing of their own, so they get no starting zero.
  const drawn = plan.objects.filter(({ type }) => type !== 'group' && type !== 'camera' && type !== 'light');
  const opacities = [];
  for (const [place, moment] of moments.entries()) {
    const { resolved } = yield* resolveMoment(plan, moment, [], memo);
    const worded = new Set(measured[place]!.worded);
    const shown = resolved.nodes.map((node) => [node.id, drawnOpacity(node, worded)] as const);
    // The zeros come first and the resolved nodes after them, so an object that is missing at this
    // moment is still listed, with 0.
    opacities.push(namedRecord([...drawn.map(({ id }) => [id, 0] as const), ...shown]));
    yield;
  }
  return opacities;
}

/** @param worded the objects whose words show */
function drawnOpacity(node: SceneNode, worded: ReadonlySet<string>): number {
  if (!node.visible) return 0;
  // Text without a fill or a model consists of its words alone, so it counts as undrawn while none
  // of them show. With a fill or a model, something remains to be seen.
  const isBareText = node.type === 'text' && !node.model && !node.fill;
  if (isBareText && !worded.has(node.id)) return 0;
  // Nodes without a frame are not checked for wipes and groups; their own opacity is the answer.
  if (!('frame' in node)) return thousandths(node.opacity);
  const { clipSource, wipe, groups = [] } = node;
  // A wipe at progress 0, on the node or on a group around it, hides the node entirely. A wipe
  // that is partly done does not lower the opacity.
  if (clipSource || wipe?.progress === 0 || groups.some((group) => group.wipe?.wipe.progress === 0)) return 0;
  // The opacities of the groups multiply: a node at 0.5 in groups at 0.5 and 0.8 gives 0.2.
  return thousandths(groups.reduce((opacity, group) => opacity * group.opacity, node.opacity));
}

// What both share

const namedWork = (signal: AbortSignal) => ({ name: text.export.names.png, signal });

function idsIn(models: readonly AgentModelMeasure[]): readonly string[] {
  // An id may occur many times over the samples; copiesIn takes care of that.
  return models.flatMap(({ modelId, texts }) => [modelId, ...texts.map(({ textId }) => textId)]);
}
