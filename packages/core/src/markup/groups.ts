/**
 * Groups: one element around the run of their members, so that a look of the group acts on all of them together. Two
 * members of a half transparent group don't show through each other.
 */
import { ownEntry } from '../base/data/plain-data.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { frameAround, frameCenter, turnedPoint } from '../geometry/plane.ts';
import { DEFAULT_FOCAL_LENGTH } from '../objects/catalogue/camera.ts';
import { groupWipeTravels } from '../objects/geometry/group-wipes.ts';
import type { Frame } from '../objects/records/property-values.ts';
import type { FlatNode, FramedNode, GroupLayer, GroupTilt } from '../scene/node-types.ts';
import type { GroupPose, SlideScene } from '../scene/types.ts';
import type { SlideSize } from '../themes/records.ts';
import { placedTransform } from './attributes.ts';
import { objectInk } from './ink.ts';
import { blurFilter } from './object-root.ts';
import type { Wrapper } from './types.ts';
import { TILTED_CLASS } from './vocabulary.ts';
import { slideSized, wipePaint } from './wipes.ts';
import { classes, pixels, printAttributes, px, svgNumber, type Declarations } from './write.ts';

/** How far the wipes of groups have to travel, by group: over everything that the members paint. */
export type WipeTravels = ReadonlyMap<string, Frame>;

const NO_TRAVELS: WipeTravels = new Map();

export function wipeTravels(nodes: readonly FlatNode[], slide: SlideSize): WipeTravels {
  const isInked = (node: FlatNode): node is FlatNode & FramedNode => 'frame' in node;
  return groupWipeTravels(nodes, {
    distance: tiltDistance(slide),
    paintedBox: (node) => (isInked(node) ? objectInk(node) : undefined),
  });
}

export function groupWrapper(
  group: GroupLayer,
  scene: SlideScene,
  print: boolean,
  travels: WipeTravels = NO_TRAVELS,
): Wrapper {
  // A group that hands its opacity down has no layer that could be masked.
  const { wipe, box } = (group.fade === undefined && group.wipe) || {};
  // Where the group has a clip already, its wipe can't be a second one, on paper neither.
  const wipesByClip = print && !group.clip;
  const { rotation = 0 } = group;
  const frame = box && travelled(box, rotation, travels.get(group.id));
  const mask = wipe && frame && wipePaint(wipe, { frame, rotation }, scene, wipesByClip);
  const style: Declarations = {
    opacity: group.opacity === 1 ? undefined : group.opacity,
    filter: blurFilter(group.blur),
    'mix-blend-mode': group.blendMode,
    // Members of a group that blends as usual blend with each other only.
    isolation: group.blendMode === 'normal' ? 'isolate' : undefined,
    ...(group.clip && { 'clip-path': groupClip(group) }),
    ...(mask && { ...slideSized(scene), ...mask }),
    ...(group.tilt ? tiltDeclarations(group.tilt, scene) : group.carried !== undefined && carriedPose(group.id, scene)),
  };
  const attributes = {
    class: classes('vq-scene-group', group.tilt && TILTED_CLASS, mask && 'vq-scene-wipe'),
    'data-vq-group': group.id,
    style,
  };
  return { open: `<div${printAttributes(attributes)}>`, close: '</div>' };
}

/** The travel counts from the corner of the wipe's box, which turns about its own middle. */
function travelled(box: Frame, rotation: number, travel: Frame | undefined): Frame {
  if (!travel) return box;
  const { x, y } = frameCenter(travel);
  const center = turnedPoint({ x: box.x + x, y: box.y + y }, rotation, frameCenter(box));
  return frameAround(center, travel.width, travel.height);
}

function groupClip({ clip = [], clipRule }: GroupLayer): string {
  return `path(${clipRule ? 'evenodd,' : ''}'${writePathData(clip, { precision: 3 })}')`;
}

function tiltDeclarations({ origin, rotationX, rotationY }: GroupTilt, slide: SlideSize): Declarations {
  const turned = `rotateX(${svgNumber(rotationX)}deg) rotateY(${svgNumber(rotationY)}deg)`;
  return {
    'transform-origin': pixels(origin.x, origin.y),
    transform: `perspective(${px(tiltDistance(slide))}) ${turned}`,
  };
}

/** How far the eye is from a tilted group: where a camera stands that has the whole slide in its picture. */
function tiltDistance({ width }: SlideSize): number {
  return (width * DEFAULT_FOCAL_LENGTH) / FILM_WIDTH;
}
const FILM_WIDTH = 36;

function carriedPose(groupId: string, { poses }: SlideScene): Declarations {
  const pose = ownEntry<GroupPose>(poses, groupId);
  if (!pose) throw new Error(`The pose of carried group "${groupId}" is missing from its scene`);
  const { center, x, y, angle, k } = pose;
  if (x === 0 && y === 0 && angle === 0 && k === 1) return { 'will-change': 'transform' };
  const turned = placedTransform({ rotation: angle, scale: { x: k, y: k } });
  return {
    'transform-origin': pixels(0, 0),
    transform: `translate(${px(center.x + x)},${px(center.y + y)}) ${turned} translate(${px(-center.x)},${px(-center.y)})`,
    'will-change': 'transform',
  };
}
