/**
 * Two slides that scroll past each other, drawn as one frame. What both hold is on its way from one place to the other;
 * what only one of them holds travels with its slide and ends at the seam between them.
 */
import { clamp, lerp } from '@velmora/core/base/numbers/rounding';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import { blendCatcher, blendNode } from './blends.ts';
import type { NodeOfType, PageFrame, PageNode, PageView, Seam, TravellingLights } from './page-frame.ts';
import type { TextOrigins } from './text-places.ts';
import { type CameraShift, shiftCamera, shiftLight, shiftNode } from './shifts.ts';
import { blendWorld } from './worlds.ts';

/** The other slide, as whoever plays the transition knows it. Times are in seconds from the moment that is drawn. */
export interface Neighbour {
  /** Whether the slide that is drawn is the one that leaves. */
  readonly leaving: boolean;
  readonly frame: PageFrame;
  /** The objects that both slides hold. */
  readonly ids: ReadonlySet<string>;
  /** Where the other slide lies, seen from the drawn one, with y pointing up. */
  offset(time: number): Point;
  /** How much the arriving slide has taken over, from 0 to 1. */
  progress(time: number): number;
  /** The camera of the arriving slide shows both. */
  readonly follows: boolean;
}

/**
 * The frame to draw at the moment of the transition.
 *
 * @param offset how far the camera has gone from its place on the slide
 * @param open for how long the shutter is open, when the frame has no samples of its own
 */
export function scrolledFrame(
  frame: PageFrame,
  offset: (time: number) => CameraShift,
  neighbour?: Neighbour,
  open = 0,
): PageFrame {
  const [leaving, arriving] = neighbour?.leaving === false ? [neighbour.frame, frame] : [frame, neighbour?.frame];
  const times = sampleTimes(arriving, leaving, frame, open);
  const seam = neighbour && seamBetween(frame, neighbour);
  const names = arriving && arrivingNames(leaving, arriving);

  const viewAt = (time: number, own: PageView, other?: PageView): PageView => {
    if (!neighbour || !other) return { ...own, camera: shiftCamera(own.camera, offset(time)) };
    const way = neighbour.offset(time);
    const moved = {
      ...other,
      nodes: other.nodes.map((node) => shiftNode(node, way)),
      lights: other.lights.map((light) => shiftLight(light, way)),
    };
    const [from, to] = neighbour.leaving ? [own, moved] : [moved, own];
    const { alone, ...blended } = blendFrames(from, to, neighbour.ids, names!, clamp(neighbour.progress(time), 0, 1));
    const isCut = alone.leaving.length + alone.arriving.length > 0;
    return { ...blended, camera: cameraAt(time, own, other), ...(isCut && seam && { seam: { ...seam, ...alone } }) };
  };
  const cameraAt = (time: number, own: PageView, other: PageView) => {
    if (!neighbour!.follows) return shiftCamera(own.camera, offset(time));
    return neighbour!.leaving ? shiftCamera(other.camera, neighbour!.offset(time)) : own.camera;
  };

  const { width, height, unitScale } = frame;
  const now = { width, height, unitScale, ...viewAt(0, bareView(frame), neighbour && bareView(neighbour.frame)) };
  if (times.length < 2) return now;
  const shutter = times.map((at, index) => {
    const sampleOf = (each: PageFrame) => sampleNumber(each, index, times.length);
    return { at, ...viewAt(at, sampleOf(frame), neighbour && sampleOf(neighbour.frame)) };
  });
  return { ...now, shutter };
}

/** Where the words of 3D texts begin in that frame. */
export function scrolledOrigins(
  frame: PageFrame,
  own: TextOrigins,
  neighbour: Neighbour,
  other: TextOrigins,
): TextOrigins {
  const [leaving, arriving] = neighbour.leaving ? [frame, neighbour.frame] : [neighbour.frame, frame];
  const [from, to] = neighbour.leaving ? [own, other] : [other, own];
  const names = arrivingNames(leaving, arriving);
  const part = clamp(neighbour.progress(0), 0, 1);
  const origins = new Map(from);
  for (const [id, place] of to) {
    const before = neighbour.ids.has(id) && from.get(id);
    if (before) origins.set(id, { x: lerp(before.x, place.x, part), y: lerp(before.y, place.y, part) });
    else origins.set(neighbour.ids.has(id) ? id : (names.get(id) ?? id), place);
  }
  return origins;
}

interface BlendedView extends Omit<PageView, 'camera' | 'seam'> {
  /** What only one of the slides holds. */
  readonly alone: Pick<Seam, 'leaving' | 'arriving'>;
}

/** @param names how the nodes and lights of the arriving slide are called that only it holds */
function blendFrames(
  leaving: PageView,
  arriving: PageView,
  shared: ReadonlySet<string>,
  names: ReadonlyMap<string, string>,
  part: number,
): BlendedView {
  const [from, to] = [byId(leaving), byId(arriving)];
  const leads = part < 0.5; // the leaving slide says in which order things stand
  const alone = { leaving: [] as string[], arriving: [] as string[] };

  const leavingNodes = leaving.nodes.flatMap((node): PageNode[] => {
    const other = counterpart(node, to, shared);
    if (other) return leads ? [blendPair(node, other, part)] : [];
    if (shared.has(node.id) && !isCatcher(node)) return []; // it is nowhere on the other slide yet
    alone.leaving.push(node.id);
    return [node];
  });
  const arrivingNodes = arriving.nodes.flatMap((node): PageNode[] => {
    const other = counterpart(node, from, shared);
    if (other) return leads ? [] : [blendPair(other, node, part)];
    if (shared.has(node.id) && !isCatcher(node)) return [node];
    const id = names.get(node.id) ?? node.id;
    alone.arriving.push(id);
    return [{ ...node, id }];
  });

  const arrivingLights = arriving.lights.map((light) => ({ ...light, id: names.get(light.id) ?? light.id }));
  const carried = carriedLights(leaving, { ...arriving, lights: arrivingLights }, shared, part);
  return {
    nodes: leads ? [...leavingNodes, ...arrivingNodes] : [...arrivingNodes, ...leavingNodes],
    lights: [
      ...leaving.lights.map((light) => dimmed(light, 1 - part)),
      ...arrivingLights.map((light) => dimmed(light, part)),
    ],
    world: blendWorld(leaving.world, arriving.world, part),
    ...(carried.length > 0 && { carried }),
    alone,
  };
}

function byId({ nodes }: PageView): ReadonlyMap<string, PageNode> {
  return new Map(nodes.map((node) => [node.id, node]));
}

/** Floors and shadow catchers meet by their names, whoever else is shared. */
function counterpart(
  node: PageNode,
  others: ReadonlyMap<string, PageNode>,
  shared: ReadonlySet<string>,
): PageNode | undefined {
  const other = others.get(node.id);
  if (!other || isCatcher(node) !== isCatcher(other)) return undefined;
  return isCatcher(node) || shared.has(node.id) ? other : undefined;
}

function blendPair(leaving: PageNode, arriving: PageNode, part: number): PageNode {
  return isCatcher(leaving) ? blendCatcher(leaving, arriving, part) : blendNode(leaving, arriving, part);
}

function isCatcher({ type }: PageNode): boolean {
  return type === 'floor' || type === 'shadow-catcher';
}

function dimmed(light: LightRecord, share: number): LightRecord {
  return { ...light, intensity: light.intensity * share };
}

/** Shorter ways count as none. */
const LEAST_MOVE = 1e-6;

/** Models that go from one place to another take the lights along that shine on them, so that they look the same. */
function carriedLights(
  leaving: PageView,
  arriving: PageView,
  shared: ReadonlySet<string>,
  part: number,
): TravellingLights[] {
  if (leaving.lights.length + arriving.lights.length === 0) return [];
  const before = new Map(leaving.nodes.filter(isModel).map((node) => [node.id, node]));
  const groups: { way: readonly number[]; ids: string[] }[] = [];
  for (const { id, world } of arriving.nodes.filter(isModel)) {
    const from = shared.has(id) && before.get(id)?.world;
    if (!from) continue;
    const way = [12, 13, 14].map((at) => world[at]! - from[at]!);
    if (Math.hypot(...way) <= LEAST_MOVE) continue;
    const group = groups.find((each) => each.way.every((length, at) => Math.abs(length - way[at]!) <= LEAST_MOVE));
    if (group) group.ids.push(id);
    else groups.push({ way, ids: [id] });
  }
  return groups.map(({ way, ids }) => ({
    ids,
    lights: [
      ...leaving.lights.map((light) => dimmed(alongWith(light, way, part), 1 - part)),
      ...arriving.lights.map((light) => dimmed(alongWith(light, way, part - 1), part)),
    ],
  }));
}

function isModel(node: PageNode): node is NodeOfType<'model'> {
  return node.type === 'model';
}

function alongWith(light: LightRecord, [x = 0, y = 0, z = 0]: readonly number[], part: number): LightRecord {
  const { position, target, ...rest } = shiftLight(light, { x: x * part, y: y * part });
  const deeper = <Place extends { readonly z: number }>(point: Place) => ({ ...point, z: point.z + z * part });
  return { ...rest, position: deeper(position), ...(target && { target: deeper(target) }) };
}

/** Two slides may use the same name for different things. */
function arrivingNames(leaving: PageFrame, arriving: PageFrame): Map<string, string> {
  const idsOf = ({ nodes, lights }: PageFrame) => [...nodes, ...lights].map(({ id }) => id);
  const taken = new Set(idsOf(leaving));
  return new Map(idsOf(arriving).flatMap((id) => (taken.has(id) ? [[id, `${id} arriving`]] : [])));
}

/** The line in the middle between both slides, where their flat objects meet. */
function seamBetween(
  { width, height }: PageFrame,
  { leaving, offset, progress }: Neighbour,
): Pick<Seam, 'at' | 'toward'> | undefined {
  const way = offset(0);
  const part = clamp(progress(0), 0, 1);
  const ahead = 0.5 - (leaving ? part : 1 - part);
  const length = Math.hypot(way.x, way.y);
  if (length === 0) return undefined;
  const forward = (leaving ? 1 : -1) / length;
  return {
    at: { x: width / 2 + way.x * ahead, y: height / 2 - way.y * ahead },
    toward: { x: way.x * forward + 0, y: -way.y * forward + 0 },
  };
}

function sampleTimes(
  arriving: PageFrame | undefined,
  leaving: PageFrame,
  { camera }: PageFrame,
  open: number,
): readonly number[] {
  const samples = arriving?.shutter ?? leaving.shutter;
  if (samples) return samples.map(({ at }) => at);
  const count = open > 0 && camera.motionBlur ? camera.motionBlur.samples : 0;
  return Array.from({ length: count }, (_, index) => (open * (index + 0.5)) / count);
}

function sampleNumber(frame: PageFrame, index: number, count: number): PageView {
  const { shutter } = frame;
  return shutter ? bareView(shutter[Math.floor((index * shutter.length) / count)]!) : bareView(frame);
}

function bareView({ camera, lights, world, nodes }: PageView): PageView {
  return { camera, lights, world, nodes };
}
