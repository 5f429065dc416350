/**
 * A slide at a moment: every object as it stands, ready to be drawn like any other slide.
 *
 * Canvas, shows, movies and exports all ask this, often for each frame. An object on which nothing changed since the
 * last moment comes back as the very same record, so that whatever was made of it can be kept.
 */
import { lazily, Memo } from '../../base/caches/carried.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { posedRecord, withScaledStroke } from '../../objects/geometry/group-poses.ts';
import { lineScaleOf } from '../../objects/geometry/line-ends.ts';
import { IDENTITY_POSE } from '../../objects/geometry/poses.ts';
import { isAxisScaledObjectType } from '../../objects/object-types.ts';
import type { CameraObject, LineObject, ObjectRecord } from '../../objects/records/object-record.ts';
import type { WordedRecord } from '../checks/fit-to-objects.ts';
import type {
  ActionLengths,
  AnimationMoment,
  AnimationTarget,
  AnimationValue,
  PresentationAnimation,
} from '../records.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';
import { presentationPointComponents } from '../targets.ts';
import { effectiveValue, recordWithStates, type TargetValue } from '../values/object-values.ts';
import { clipsAtMoment, type ClipsAtMoment } from './action-clips.ts';
import {
  groupPoses,
  objectsUnderGroupPoses,
  tiltedGroupPivots,
  type GroupEntry,
  type GroupValues,
} from './group-poses.ts';
import { actionPosed, modelTravel, orientsAlongPath, turnedToTravel } from './model-poses.ts';
import { carriedGroupScales } from './painted-scales.ts';
import { cuedTexts, paragraphWaits, withParagraphEntrances, type CuedText } from './paragraph-cues.ts';
import {
  clickTime,
  playedMoment,
  playedSlide,
  type ClickTime,
  type ObjectPart,
  type PlayedMoment,
  type PlayedSlide,
  type TravelMode,
} from './played-slide.ts';
import { withRepeatedCopies } from './repeated-copies.ts';
import { facingOf, NO_STATES, objectMotion, type ObjectStates, type StateContext } from './play-steps.ts';

export interface SampledSlide {
  readonly objects: readonly WordedRecord[];
  readonly defaultScale?: number;
}

/** What all moments of a slide share. Hand in the same record each time: what is kept goes with it. */
export interface SamplingContext extends StateContext {
  readonly actions?: ActionLengths | undefined;
  readonly unitScale?: number | undefined;
  /** `none`: models that have no Action yet stand as their file holds them, and not as their first one begins. */
  readonly heldClips?: 'none' | undefined;
}

export interface SamplingOptions {
  readonly context: SamplingContext;
  /** Whether what goes on past the end of a click counts. Absent: as the moment says. */
  readonly travel?: TravelMode | undefined;
}

export interface SlideSample {
  /** With the values of their targets written in, and nothing else. */
  readonly parameterObjects: readonly ObjectRecord[];
  /** Moved, turned along their paths and posed, but not yet with their groups. */
  readonly objectsBeforeGroups: readonly ObjectRecord[];
  readonly objects: readonly ObjectRecord[];
  /** What is painted: `objects`, but for groups that are painted once in their largest size and then scaled. */
  readonly painted: readonly ObjectRecord[];
  /** All animated targets; null for one that was cleared. */
  readonly values: readonly TargetValue[];
  readonly groupValues: ReadonlyMap<string, GroupValues>;
  readonly groupPoses: readonly GroupEntry[];
  /** By the id of the object; nothing for one whose sight no step changes. */
  readonly visible: ReadonlyMap<string, boolean>;
  /** The cued paragraphs that have come so far, by the id of their text. */
  readonly textParagraphs: ReadonlyMap<string, ReadonlySet<number>>;
  /** In degrees: how far paths have turned objects. */
  readonly facing: ReadonlyMap<string, number>;
  /** When paths began to turn models that walk, on the clock of the moment's step. */
  readonly setOffs: ReadonlyMap<string, number>;
  /** The value of any target, animated or not. */
  value(target: AnimationTarget): AnimationValue | undefined;
}

export function sampleSlide(
  slide: SampledSlide,
  animation: PresentationAnimation,
  moment: AnimationMoment,
  options: SamplingOptions,
): SlideSample {
  const sampling = new Sampling(slide, animation, moment, options);
  const { objects, played, at, context } = sampling;
  const { defaultScale = 1 } = context;

  const parameterObjects = mapped(objects, (object) => sampling.written(object));
  const models = sampling.modelPosing();
  const objectsBeforeGroups = mapped(parameterObjects, (object) => models(sampling.placed(object)));

  const values = sampling.groupValues();
  const poses = groupPoses(objects, values, undefined, objectsBeforeGroups);
  const texts = sampling.cuedTexts();
  const seen = mapped(objectsBeforeGroups, (object) => texts.entered(sampling.seen(object)));
  const copied = withRepeatedCopies(objects, { records: seen, poses }, defaultScale, (behind, ids) => {
    const earlier = new Sampling(slide, animation, moment, options, { behind, ids });
    const records = objects.flatMap((object) => (ids.has(object.id) ? [earlier.shown(object)] : []));
    return { records, poses: groupPoses(objects, earlier.groupValues(), undefined, records) };
  });
  const underPoses = (scales?: Parameters<typeof objectsUnderGroupPoses>[3]) =>
    tiltedGroupPivots(objectsUnderGroupPoses(copied.records, copied.poses, defaultScale, scales), objects, poses);
  const posed = underPoses();
  const scales = carriedGroupScales(objects, played, at);

  const states = lazily(() => [...sampling.states.values()].flatMap((each) => [...each.values()]));
  return {
    parameterObjects,
    objectsBeforeGroups,
    objects: posed,
    painted: scales.size > 0 ? underPoses(scales) : posed,
    get values() {
      return states();
    },
    groupValues: values,
    groupPoses: poses,
    visible: sampling.visible,
    textParagraphs: texts.reached,
    facing: sampling.facing,
    setOffs: sampling.setOffs,
    value: (target) => sampling.value(target),
  };
}

/** The very same list when each of its items is what it was. */
function mapped<Item>(items: readonly Item[], make: (item: Item) => Item): readonly Item[] {
  let changed: Item[] | undefined;
  for (const [index, item] of items.entries()) {
    const made = make(item);
    if (made !== item) changed ??= items.slice(0, index);
    changed?.push(made);
  }
  return changed ?? items;
}

/** One moment, object by object: of all objects, or of some of them a while before. */
class Sampling {
  readonly objects: readonly WordedRecord[];
  readonly played: PlayedSlide;
  readonly at: PlayedMoment;
  readonly context: SamplingContext;
  /** By the id of the object; only for those that are animated. */
  readonly states = new Map<string, ObjectStates>();
  readonly visible = new Map<string, boolean>();
  readonly facing = new Map<string, number>();
  readonly setOffs = new Map<string, number>();
  readonly #requested: AnimationMoment;
  readonly #clock: ClickTime;
  readonly #byId = lazily(() => new Map(this.objects.map((object) => [object.id, object])));

  constructor(
    slide: SampledSlide,
    animation: PresentationAnimation,
    moment: AnimationMoment,
    { context, travel }: SamplingOptions,
    { behind, ids }: { readonly behind?: number; readonly ids?: ReadonlySet<string> } = {},
  ) {
    this.objects = slide.objects;
    this.context = slideContexts.get(context, scaledContext, slide.defaultScale);
    this.played = playedSlide(animation, slide.objects, context.actions ?? NO_ACTIONS);
    this.at = playedMoment(this.played, moment, travel);
    this.#requested = moment;
    this.#clock = clickTime(this.at, behind);

    for (const [id, part] of this.played.parts) {
      const object = ids && !ids.has(id) ? undefined : this.#byId().get(id);
      if (object) this.#play(object, part);
    }
  }

  #play(object: ObjectRecord, part: ObjectPart): void {
    const { id } = object;
    const states = objectMotion(object, part, this.contextOf(object)).at(this.at.click, this.#clock);
    this.states.set(id, states);
    const visible = states.get('visible');
    if (visible) this.visible.set(id, visible.value !== false);
    const facing = facingOf(states);
    if (facing !== undefined) this.facing.set(id, facing);
  }

  /** Only a camera looks at the place that the slide gives it. */
  contextOf(object: ObjectRecord): SamplingContext {
    const { size } = this.context;
    return object.type === 'camera' && size ? cameraContexts.get(object, withCameraPlace, this.context) : this.context;
  }

  written(object: ObjectRecord): ObjectRecord {
    const states = this.states.get(object.id) ?? NO_STATES;
    return states.size === 0 ? object : standing.get(object, withStates, states, this.contextOf(object));
  }

  /** Moved by its translation, and turned as its path has turned it. */
  placed(object: ObjectRecord): ObjectRecord {
    const states = this.states.get(object.id);
    if (!states || object.type === 'group') return object;
    const [x, y] = [numberOf(states, 'translation.x'), numberOf(states, 'translation.y')];
    const facing = isAxisScaledObjectType(object.type) ? (this.facing.get(object.id) ?? 0) : 0;
    const own = object.type === 'line' ? this.#grown(object) : object;
    const moved = x || y ? posedRecord(own, { ...IDENTITY_POSE, x: x ?? 0, y: y ?? 0 }) : own;
    return facing === 0 ? moved : turned.get(moved, turnedBy, facing);
  }

  /** Its ends follow when it is known where they hold on. */
  #grown(line: LineObject): LineObject {
    const scale = lineScaleOf(line);
    return scale === 1 ? line : grown.get(line, withScaledStroke, scale, this.context.defaultScale);
  }

  /** The object as its own values show it. */
  shown(object: ObjectRecord): ObjectRecord {
    return this.seen(this.placed(this.written(object)));
  }

  seen(object: ObjectRecord): ObjectRecord {
    return this.visible.get(object.id) === false ? hidden.get(object, outOfSight) : object;
  }

  groupValues(): ReadonlyMap<string, GroupValues> {
    const values = new Map<string, GroupValues>();
    for (const [id, states] of this.states) {
      const group = this.#byId().get(id)!;
      if (group.type !== 'group') continue;
      const [x, y] = [numberOf(states, 'translation.x'), numberOf(states, 'translation.y')];
      const [rotation, scale] = [numberOf(states, 'rotation'), numberOf(states, 'scale')];
      const facing = this.facing.get(id);
      if (x === undefined && y === undefined && rotation === undefined && scale === undefined && !facing) continue;
      const turn = facing === undefined ? rotation : (rotation ?? group.rotation ?? 0) + facing;
      values.set(id, { x: x ?? 0, y: y ?? 0, rotation: turn, scale: scale ?? 1 });
    }
    return values;
  }

  /** Turns models along their way and lays their Actions over them. */
  modelPosing(): (object: ObjectRecord) => ObjectRecord {
    const clips = this.#clips();
    return (object) => {
      const { type, id } = object;
      const playing = clips.get(id) ?? [];
      const stored = this.#byId().get(id)!;
      if (type !== 'model' || stored.type !== 'model') {
        return playing.length > 0 ? actionPosed(object, playing, this.at, this.#requested, () => undefined) : object;
      }
      const travel = () => modelTravel(stored, this.played, this.contextOf(stored), this.context.unitScale);
      const { model, setOff } = orientsAlongPath(this.played, id)
        ? turnedToTravel(object, travel(), this.at)
        : { model: object };
      if (setOff !== undefined) this.setOffs.set(id, setOff);
      return actionPosed(model, playing, this.at, this.#requested, travel);
    };
  }

  #clips(): ClipsAtMoment {
    const { played } = this.played;
    const { step, time, ahead } = this.at;
    const { heldClips, actions } = this.context;
    const moment = { stepId: step?.id ?? null, time, ...(ahead && { ahead }) };
    const clips = clipsAtMoment(played, moment, this.#requested.waited ?? {}, actions);
    return heldClips === 'none' ? new Map([...clips].filter(([, [first]]) => !first?.held)) : clips;
  }

  cuedTexts(): CuedTexts {
    const { steps, initial = [] } = this.played.played;
    const waits = slideWaits.get(steps, (all, objects) => paragraphWaits(all, objects, initial), this.objects);
    if (waits.size === 0) return NO_CUED_TEXTS;
    const texts = cuedTexts(steps, waits, this.#byId(), this.at);
    return {
      reached: new Map(Array.from(texts, ([id, { reached }]) => [id, reached])),
      entered: (object) => {
        const text: CuedText | undefined = texts.get(object.id);
        return text ? withParagraphEntrances(object, waits.get(object.id)!, text) : object;
      },
    };
  }

  value({ objectId, parameter }: AnimationTarget): AnimationValue | undefined {
    const object = this.#byId().get(objectId);
    if (!object) return undefined;
    return stateValue(object, this.states.get(objectId) ?? NO_STATES, parameter, this.contextOf(object));
  }
}

/** The value that the target has while these states hold; null for one that was cleared. */
export function stateValue(
  object: ObjectRecord,
  states: ObjectStates,
  parameter: string,
  context: StateContext,
): AnimationValue | undefined {
  const axes = presentationPointComponents(parameter);
  if (axes.length > 0) {
    const values = axes.map((axis) => [axis.axis, stateValue(object, states, axis.parameter, context)] as const);
    return values.every(([, value]) => typeof value === 'number') ? Object.fromEntries(values) : undefined;
  }
  const state = states.get(parameter);
  return state ? state.value : effectiveValue(object, parameter, context);
}

function numberOf(states: ObjectStates, parameter: string): number | undefined {
  const value = states.get(parameter)?.value;
  return typeof value === 'number' ? value : undefined;
}

interface CuedTexts {
  readonly reached: ReadonlyMap<string, ReadonlySet<number>>;
  readonly entered: (object: ObjectRecord) => ObjectRecord;
}

const NO_CUED_TEXTS: CuedTexts = { reached: new Map(), entered: (object) => object };
const slideWaits = new Memo<PlayedSlide['played']['steps'], ReturnType<typeof paragraphWaits>>();

// Records that are made again only when something changed

const slideContexts = new Memo<SamplingContext, SamplingContext>();

function scaledContext(context: SamplingContext, defaultScale: number | undefined): SamplingContext {
  return context.defaultScale === undefined && defaultScale !== undefined ? { ...context, defaultScale } : context;
}

const cameraContexts = new Memo<CameraObject, SamplingContext>();

function withCameraPlace(camera: CameraObject, context: SamplingContext): SamplingContext {
  return { ...context, cameraPosition: resolveSlideCamera(context.size!, camera).position };
}

/** Between its clicks an object has the very same states, and nothing needs to be compared. */
const standing = new Memo<ObjectRecord, ObjectRecord>();

function withStates(object: ObjectRecord, states: ObjectStates, context: StateContext): ObjectRecord {
  return recordWithStates(object, [...states.values()], context);
}

const grown = new Memo<LineObject, LineObject>();

const turned = new Memo<ObjectRecord, ObjectRecord>();

function turnedBy(object: ObjectRecord, degrees: number): ObjectRecord {
  const { rotation = 0 } = object as { readonly rotation?: number };
  return { ...object, rotation: rotation + degrees } as ObjectRecord;
}

const hidden = new Memo<ObjectRecord, ObjectRecord>();

function outOfSight(object: ObjectRecord): ObjectRecord {
  return { ...object, visible: false } as ObjectRecord;
}
