/**
 * What a model has and what each of its Actions does. Authors and their agents read it to stand the model on the floor,
 * and to move it as fast as its feet walk.
 *
 * Lengths are in the model's own units. Its Actions are looked at pose by pose, which can take seconds, so the work
 * pauses after each.
 */
import { drained, type Resumable } from '../../base/resumable.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import { checkGltf } from './gltf-checks.ts';
import { readGlb, type Glb } from './glb.ts';
import { glbAccessorReader } from './gltf-accessors.ts';
import { glbActions, glbPoseAt, gltfAnimationTracks, type GlbAction, type GltfTrack } from './gltf-tracks.ts';
import type { Gltf, GltfAnimation } from './gltf.ts';
import { flightsOf, groundHold, type GlbFlight } from './ground-contact.ts';
import { hiddenNodesAtRest, type HiddenNode } from './hidden-nodes.ts';
import { footTracks, modelFeet } from './model-feet.ts';
import { velmoraExtras } from './model-rig.ts';
import { glbNodeNames } from './part-names.ts';
import { glbBounds, glbVertexPoser, type VertexBox, type VertexPoser } from './posed-vertices.ts';
import { strideOf, type GlbStride } from './strides.ts';

export interface GlbReport {
  /** Null for a model without vertices. */
  readonly bounds: VertexBox | null;
  readonly height: number;
  readonly actions: readonly GlbActionReport[];
  /** The colors of a scheme that its materials take. */
  readonly colorRoles: readonly string[];
  readonly nodeCount: number;
  readonly jointCount: number;
  readonly extensions: readonly string[];
  readonly hiddenAtRest: readonly HiddenNode[];
  readonly castsNoShadows: readonly { readonly nodeIndex: number; readonly name: string }[];
}

export interface GlbActionReport extends GlbAction {
  readonly loop: 'repeat' | null;
  readonly bounds: VertexBox | null;
  readonly lowest: { readonly y: number; readonly time: number } | null;
  /** How far any vertex is at the end from where it was at the start. */
  readonly seam: number;
  /** Of the morph targets. */
  readonly weights: { readonly min: number; readonly max: number } | null;
  readonly stride: GlbStride | null;
  /** Null for a model without feet. */
  readonly flights: readonly GlbFlight[] | null;
  readonly ground: { readonly lowest: number | null };
}

export interface GlbStrides {
  readonly height: number;
  readonly actions: readonly { readonly name: string; readonly stride: GlbStride | null }[];
}

/** A longer Action than ten minutes is looked at more coarsely. */
const MOST_SAMPLES = 18_000;

/** Vertices placed for all Actions together: some ten seconds of work. */
const MOST_PLACED = 2 ** 30;

/** What a node or a track costs, in vertices. */
const NODE_COST = 16;

export function glbReport(bytes: Uint8Array, options?: { readonly fps?: number }): GlbReport {
  return drained(glbReportInSteps(bytes, options));
}

function* glbReportInSteps(bytes: Uint8Array, { fps = 30 }: { readonly fps?: number } = {}): Resumable<GlbReport> {
  const model = openedModel(bytes);
  const { gltf, names, poser, rest, height } = model;
  const animations = gltf.animations ?? [];
  const actions: GlbActionReport[] = [];
  for (const [index, animation] of animations.entries()) {
    actions.push(yield* actionReport(model, animation, model.actions[index]!, fps));
  }
  const { nodes = [], skins = [], extensionsUsed = [] } = gltf;
  return {
    bounds: glbBounds(rest) ?? null,
    height,
    actions,
    colorRoles: materialColorRoles(gltf),
    nodeCount: nodes.length,
    jointCount: new Set(skins.flatMap(({ joints = [] }) => joints)).size,
    extensions: extensionsUsed,
    hiddenAtRest: hiddenNodesAtRest({ json: gltf }, poser, rest, names),
    castsNoShadows: nodes.flatMap((node, nodeIndex) => {
      return velmoraExtras(node)['cast-shadow'] === false ? [{ nodeIndex, name: names[nodeIndex]! }] : [];
    }),
  };
}

/** The strides alone, which take far less work. */
export function glbStrides(bytes: Uint8Array): GlbStrides {
  const model = openedModel(bytes);
  const actions = (model.gltf.animations ?? []).map((animation, index) => {
    const action = model.actions[index]!;
    return { name: action.name, stride: strideAndFlights(model, model.tracksOf(animation), action).stride };
  });
  return { height: model.height, actions };
}

/** The room that the model takes at rest; null for one without vertices. */
export function glbRestBox(bytes: Uint8Array): VertexBox | null {
  const glb = readGlb(bytes);
  checkGltf(glb.json, glb.bin?.length ?? 0);
  return glbBounds(glbVertexPoser(glb)()) ?? null;
}

type OpenedModel = ReturnType<typeof openedModel>;

function openedModel(bytes: Uint8Array) {
  const glb: Glb = readGlb(bytes);
  const gltf = checkGltf(glb.json, glb.bin?.length ?? 0);
  const reader = glbAccessorReader(glb);
  const poser: VertexPoser = glbVertexPoser(glb, reader);
  const rest = poser();
  const box = glbBounds(rest);
  return {
    gltf,
    poser,
    rest,
    height: box ? box.max.y - box.min.y : 0,
    names: glbNodeNames(gltf),
    feet: modelFeet(gltf),
    actions: glbActions(gltf, reader),
    tracksOf: (animation: GltfAnimation) => gltfAnimationTracks(gltf, animation, reader),
  };
}

function strideAndFlights(
  { gltf, feet, names, height }: OpenedModel,
  tracks: readonly GltfTrack[],
  { end }: GlbAction,
) {
  const moved = feet && footTracks(gltf, feet, tracks, end);
  return {
    stride: moved ? strideOf(moved, end, feet.feet, names, height) : null,
    flights: moved ? flightsOf(moved, end, height) : feet ? [] : null,
  };
}

function* actionReport(
  model: OpenedModel,
  animation: GltfAnimation,
  action: GlbAction,
  fps: number,
): Resumable<GlbActionReport> {
  const { gltf, poser, rest, height, actions } = model;
  const { end } = action;
  const tracks = model.tracksOf(animation);
  const cost = rest.length / 3 + NODE_COST * ((gltf.nodes?.length ?? 0) + tracks.length);
  const affordable = Math.floor(MOST_PLACED / actions.length / cost);
  const samples = clamp(Math.round(end * fps), 1, clamp(affordable, 1, MOST_SAMPLES));

  const heights: number[] = [];
  let bounds: VertexBox | undefined;
  let lowest: GlbActionReport['lowest'] = null;
  let [leastWeight, mostWeight] = [Infinity, -Infinity];
  let [first, last] = [rest, rest];
  for (let sample = 0; sample <= samples; sample++) {
    const time = (end * sample) / samples;
    const pose = glbPoseAt(tracks, time);
    last = poser(pose);
    if (sample === 0) first = last;
    const box = glbBounds(last);
    heights.push(box?.min.y ?? Infinity);
    bounds = box && (bounds ? joinedBox(bounds, box) : box);
    if (box && (lowest === null || box.min.y < lowest.y)) lowest = { y: box.min.y, time };
    for (const weight of [...pose.values()].flatMap((each) => each.weights ?? [])) {
      leastWeight = Math.min(leastWeight, weight);
      mostWeight = Math.max(mostWeight, weight);
    }
    yield;
  }
  const loop = velmoraExtras(animation).loop === 'repeat' ? 'repeat' : null;
  const hold = groundHold(heights, end / samples, Math.min(0.2, end), 0.005 * height, loop === 'repeat');
  return {
    ...action,
    loop,
    bounds: bounds ?? null,
    lowest,
    seam: farthest(first, last),
    weights: leastWeight <= mostWeight ? { min: leastWeight, max: mostWeight } : null,
    ...strideAndFlights(model, tracks, action),
    ground: { lowest: hold },
  };
}

function joinedBox(a: VertexBox, b: VertexBox): VertexBox {
  const joined = (which: 'min' | 'max') => ({
    x: Math[which](a[which].x, b[which].x),
    y: Math[which](a[which].y, b[which].y),
    z: Math[which](a[which].z, b[which].z),
  });
  return { min: joined('min'), max: joined('max') };
}

function farthest(from: Float64Array, to: Float64Array): number {
  let most = 0;
  for (let at = 0; at < from.length; at += 3) {
    const [x, y, z] = [to[at]! - from[at]!, to[at + 1]! - from[at + 1]!, to[at + 2]! - from[at + 2]!];
    most = Math.max(most, x * x + y * y + z * z);
  }
  return Math.sqrt(most);
}

/** A material called `color:accent` is drawn in the accent color of the slide's scheme. */
function materialColorRoles({ materials = [] }: Gltf): string[] {
  const roles = materials.flatMap(({ name }) =>
    typeof name === 'string' ? (/^color:(.+)$/.exec(name)?.[1] ?? []) : [],
  );
  return [...new Set(roles)];
}
