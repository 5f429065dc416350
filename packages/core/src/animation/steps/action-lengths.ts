/**
 * How long the Actions of a slide's models last, and when a clip that plays one ends. Only the model's file knows; a
 * slide whose files aren't read has no lengths, and its clips take no time of their own.
 */
import { Memo } from '../../base/caches/carried.ts';
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { sha256HexOfText } from '../../base/digests.ts';
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ActionChannels, ActionLengths, ClipCue, PresentationStep, StepCue } from '../records.ts';
import { clipCueCutTimes } from './clip-cuts.ts';

/** What a slide has whose models have no Actions, or whose files nobody has read. */
export const NO_ACTIONS: ActionLengths = { key: '{}', lengths: namedRecord() };

/** The Actions of a model file, by name. */
export type TimedActions = Readonly<Record<string, TimedAction>>;

export interface TimedAction {
  readonly duration: number;
  /** What the Action moves: a node, and whether its place, turn, scale or shape. */
  readonly channels?: readonly { readonly node: number; readonly path: string }[];
}

/** The lengths for a slide's objects. `actionsOf` finds those of the model that an object shows. */
export function modelActionDurations(
  objects: readonly ObjectRecord[],
  actionsOf?: (object: ObjectRecord) => TimedActions | undefined,
  carriedOn?: true,
): ActionLengths {
  if (!actionsOf) return NO_ACTIONS;
  const lengths = namedRecord<Record<string, number>>();
  const channels = namedRecord<ActionChannels>();
  for (const object of objects) {
    const actions = actionsOf(object);
    if (!actions || Object.keys(actions).length === 0) continue;
    lengths[object.id] = namedRecord(Object.entries(actions).map(([name, { duration }]) => [name, duration]));
    const driven = channelSets.get(actions, channelsOf);
    if (driven.names.length > 0) channels[object.id] = driven;
  }
  return actionLengthsRecord(lengths, carriedOn, channels);
}

const channelSets = new Memo<TimedActions, ActionChannels>();

function channelsOf(actions: TimedActions): ActionChannels {
  const places = new Map<string, number>();
  const placeOf = (name: string) => {
    if (!places.has(name)) places.set(name, places.size);
    return places.get(name)!;
  };
  const keyed = Object.entries(actions).map(
    ([name, { channels = [] }]) => [name, channels.map(({ node, path }) => placeOf(`${node} ${path}`))] as const,
  );
  return { names: [...places.keys()], keyed: namedRecord(keyed) };
}

export function actionLengthsRecord(
  lengths: ActionLengths['lengths'],
  carriedOn?: true,
  channels: Readonly<Record<string, ActionChannels>> = {},
): ActionLengths {
  if (Object.keys(lengths).length === 0) return NO_ACTIONS;
  const driven = Object.entries(channels).map(([id, each]) => [id, channelDigests.get(each, digestOf)]);
  const key = [
    ...(carriedOn ? ['carried'] : []),
    JSON.stringify(lengths),
    ...(driven.length > 0 ? ['channels', JSON.stringify(driven)] : []),
  ].join(' ');
  return { key, lengths, ...(driven.length > 0 && { channels }), ...(carriedOn && { carriedOn }) };
}

const channelDigests = new Memo<ActionChannels, string>();

function digestOf(channels: ActionChannels): string {
  return sha256HexOfText(JSON.stringify(channels));
}

/** The seconds of an object's Action; nothing when they aren't known. */
export function actionLength({ lengths }: ActionLengths, objectId: string, action: string): number | undefined {
  return ownEntry(ownEntry(lengths, objectId), action);
}

// Clips

/** The seconds of one play of a clip's Action. */
export function clipPlayLength({ clipTrim, clipScale = 1 }: ClipCue, length: number): number {
  const { start = 0, end = length } = clipTrim ?? {};
  return wholeMicroseconds(Math.max(0, Math.min(end, length) - start) * clipScale);
}

/**
 * When each clip of a step is over, by the id of its cue. A clip that repeats, follows its model's travel or has an
 * unknown Action ends only where later clips of its object have taken over.
 */
export function stepClipEnds(
  { cues = [] }: Pick<PresentationStep, 'cues'>,
  actions: ActionLengths,
): Map<string, number> {
  const cuts = clipCueCutTimes(cues, actions);
  const ends = cues.flatMap(({ id, time, cue }): [string, number][] => {
    if (cue.type !== 'clip') return [];
    const end = Math.min(ownClipEnd(time, cue, actions), cuts.get(id) ?? Infinity);
    return end < Infinity ? [[id, end]] : [];
  });
  return new Map(ends);
}

function ownClipEnd(time: StepCue['time'], cue: ClipCue, actions: ActionLengths): number {
  const length = cue.loop || cue.stride !== undefined ? undefined : actionLength(actions, cue.object, cue.action);
  return length === undefined ? Infinity : wholeMicroseconds(time + clipPlayLength(cue, length));
}
