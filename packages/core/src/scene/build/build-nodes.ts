/**
 * From the objects of a slide, as they stand at one moment, to everything that is drawn of them: nodes in paint order
 * with the layers of their groups and the clips of their masks, and the setup of the 3D layer.
 */
import type { SpringPlaces } from '../../animation/space/space-solver.ts';
import { linesOnTiltedTexts, tiltedTextView } from '../../animation/space/tilted-texts.ts';
import { Carried, lazily } from '../../base/caches/carried.ts';
import { namedRecord } from '../../base/data/plain-data.ts';
import type { Resumable } from '../../base/resumable.ts';
import { objectBlurLimit } from '../../objects/catalogue/common.ts';
import { resolveCanvasObjects, type CanvasObject } from '../../objects/geometry/canvas-objects.ts';
import { isClipSource } from '../../objects/geometry/masks.ts';
import { HierarchyShape, ObjectHierarchy } from '../../objects/hierarchy.ts';
import { siblingClips } from '../../objects/paint/mask-clips.ts';
import type { SlideObject } from '../resolution-types.ts';
import type { PlacedObject } from '../nodes/node-input.ts';
import type { GroupPose, SceneContext } from '../types.ts';
import type { DrawnNode, SceneBuildFrame, SceneEntry, SceneNodeMemo, SceneNodes } from './build-frame.ts';
import { finalNode, ghostsApart, keptLayers } from './final-nodes.ts';
import { withGroupFades } from './group-fades.ts';
import { carriesClip, layersAround } from './group-layers.ts';
import { objectMeasures } from './object-measures.ts';
import { objectNode } from './object-nodes.ts';
import { spaceSetup } from './space-setup.ts';

export interface BuildOptions {
  readonly memo?: SceneNodeMemo | undefined;
  /**
   * Passed on in the frame for the steps that place things in 3D.
   */
  readonly springs?: SpringPlaces | undefined;
}

/** Pauses once, between the canvas and the nodes. */
export function* buildSceneNodes(
  objects: readonly SlideObject[],
  context: SceneContext,
  options: BuildOptions = {},
): Resumable<SceneNodes> {
  const frame = newFrame(objects, context, options);
  // The frame is complete here, but no node is made yet. A build that is dropped at this point has
  // already stored its shape in the memo, while the nodes and layers of the build before are still
  // in place.
  yield;
  // Put off until somebody needs the camera or, at the latest, until the nodes of the 3D layer are
  // taken below.
  const space = lazily(() => spaceSetup(objects, frame));
  const canvas = linesOnTiltedTexts(frame.canvas as unknown as readonly CanvasObject[], () =>
    tiltedTextView(context.size, space().camera),
  ) as unknown as readonly PlacedObject[];
  // Objects for which no node is made drop out. The order of the canvas stays, and with it the
  // paint order.
  const entries = canvas.flatMap((object) => {
    const node = objectNode(object, frame);
    return node ? [entryOf(object, node, frame)] : [];
  });
  const { nodes, ...setup } = space();
  // Has to come before keptLayers. It changes opacity and fade of the shared layers in place, and
  // the comparison with the last build must see the finished values.
  const faded = withGroupFades(entries);
  const layers = keptLayers(frame);
  // The nodes of the 3D setup come after all others, so they are last in paint order.
  const drawn = [...faded.map((entry) => finalNode(entry, layers, frame)), ...nodes];
  const poses = carriedPoses(frame.canvas);
  // Only after the final nodes, which still read the finals of the last build from the memo.
  if (frame.memo) keepForNextBuild(frame.memo, frame, layers);
  return {
    ...ghostsApart(drawn),
    ...(poses && { poses }),
    ...setup,
    issues: frame.issues,
    bindings: frame.bindings,
    frame,
  };
}

/**
 * Resolves the geometry first, since the hierarchy and the clips are both made from it. The maps
 * for nodes, layers and finals start empty in each build; what the last build left is reached
 * through memo alone.
 */
function newFrame(
  objects: readonly SlideObject[],
  context: SceneContext,
  { memo, springs }: BuildOptions,
): SceneBuildFrame {
  const geometry = resolveCanvasObjects(objects, memo?.canvas);
  const shape = HierarchyShape.of(geometry, memo?.shape);
  // Stored at once, unlike the nodes and layers, which wait until the build is done.
  if (memo) memo.shape = shape;
  const hierarchy = new ObjectHierarchy<CanvasObject>(geometry, shape);
  return {
    context,
    issues: [],
    bindings: new Map(),
    motionParagraphs: new Set(context.motionParagraphs),
    ...(memo && { unsupported: memo.unsupported }),
    objects,
    springs,
    memo,
    measuresOf: objectMeasures(context),
    // The words and files of objects travel beside their records.
    canvas: geometry as unknown as readonly PlacedObject[],
    hierarchy: hierarchy as unknown as ObjectHierarchy<PlacedObject>,
    clips: siblingClips(geometry, hierarchy),
    blurMost: objectBlurLimit(context.size),
    local: new Map(),
    layers: new Map(),
    finals: new Map(),
  };
}

/**
 * Collects what the surroundings add to a node without changing the node itself, as it may be
 * shared with the last build. finalNode puts the two together later.
 */
export function entryOf(object: PlacedObject, node: DrawnNode, frame: SceneBuildFrame): SceneEntry {
  const groups = layersAround(object.id, frame);
  // A clip that one of the groups already carries is left out here, or it would be applied twice.
  const clip = frame.clips.get(object.id);
  // The node's own wipe goes first. The one of the object steps in only for members of a tilted
  // group.
  const own = 'wipe' in node ? node.wipe : undefined;
  const inPlane = groups.some(({ tilt }) => tilt);
  return {
    resolved: frame.hierarchy.isVisible(object.id) ? node : outOfSight(node),
    groups,
    clip: clip && !carriesClip(groups, clip) ? clip : undefined,
    clipSource: isClipSource(object),
    blur: 'blur' in node ? node.blur : undefined,
    opacity: node.opacity,
    wipe: own ?? (inPlane && 'wipe' in object ? object.wipe : undefined),
  };
}

/**
 * Remembers the invisible copy of each node. A fresh copy in every build would be another object,
 * and finalNode, which compares by identity, could never reuse its result.
 */
const hidden = new Carried<DrawnNode, DrawnNode>();

/** A hidden group hides its members. */
function outOfSight(node: DrawnNode): DrawnNode {
  // A node that is invisible by itself needs no copy and keeps its identity.
  if (!node.visible) return node;
  const kept = hidden.get(node) ?? { ...node, visible: false };
  hidden.set(node, kept);
  return kept;
}

/**
 * Gives undefined instead of an empty record, so that the result has no poses at all when no group
 * is carried.
 */
function carriedPoses(canvas: readonly PlacedObject[]): Readonly<Record<string, GroupPose>> | undefined {
  const poses = canvas.flatMap((object) => {
    return object.type === 'group' && object.carried ? [[object.id, object.carried.pose] as const] : [];
  });
  return poses.length > 0 ? namedRecord(poses) : undefined;
}

/**
 * The first three are replaced as a whole, so records of removed objects vanish with the old maps.
 * bases and unsupported live on from build to build and would grow without end, so ids that the
 * hierarchy no longer knows are deleted. A Map allows that while its keys are being walked.
 */
function keepForNextBuild(memo: SceneNodeMemo, frame: SceneBuildFrame, layers: SceneNodeMemo['layers']): void {
  memo.local = frame.local;
  memo.finals = frame.finals;
  memo.layers = layers;
  for (const kept of [memo.bases, memo.unsupported]) {
    for (const id of kept.keys()) if (!frame.hierarchy.get(id)) kept.delete(id);
  }
}
