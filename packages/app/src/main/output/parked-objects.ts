/**
 * What an author has parked beside a slide, such as reminders and spare pictures, or made invisible on it. It stands there at
 * every moment, so nobody sees it, but whoever has a page read aloud would hear it, and its source holds it.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { largest } from '@velmora/core/base/numbers/rounding';
import { drained } from '@velmora/core/base/resumable';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { frameCorners, grownRegion } from '@velmora/core/geometry/plane';
import { derivedSegments } from '@velmora/core/objects/derived-ids';
import { shadowRegion } from '@velmora/core/markup/shadows';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { SCENE_HEADING_SIZE_SCALES } from '@velmora/core/objects/paint/type-sizes';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { resolveMoment } from '@velmora/core/render/moment';
import { blurReach, isInTiltedGroup, onSlide, ownFrame, wordsBox } from '@velmora/core/scene/advice/backdrop/places';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { FramedNode, SceneNode, ShapeText, TextNode } from '@velmora/core/scene/node-types';
import type { SlideSize } from '@velmora/core/themes/records';

/**
 * The slide with these objects hidden.
 *
 * @param carried the slides to or from which objects are carried over: one that stands elsewhere there moves in
 */
export function withoutParked(scene: AnimationScene, carried: readonly AnimationScene[]): AnimationScene {
  const parked = parkedObjects(scene);
  if (parked.size === 0) return scene;
  const movesIn = carried.map((other) => objectsElsewhere(scene, other));
  const objects = scene.objects.map((object) => {
    const isUnseen = parked.has(object.id) && !movesIn.some((ids) => ids.has(object.id));
    return isUnseen ? { ...object, visible: false } : object;
  });
  return { ...scene, objects };
}

/** The objects of both slides that aren't parked in the same place on the other. */
function objectsElsewhere({ objects }: AnimationScene, other: AnimationScene): ReadonlySet<string> {
  const parked = parkedObjects(other);
  const places = new Map(objects.map((object) => [object.id, placeOf(object)]));
  const moved = other.objects.filter((object) => {
    return !parked.has(object.id) || !sameData(placeOf(object), places.get(object.id));
  });
  return new Set(moved.map(({ id }) => id));
}

const placeOf = (object: SlideObject) => ('frame' in object ? object.frame : undefined);

function parkedObjects(scene: AnimationScene): ReadonlySet<string> {
  const { resolved } = drained(resolveMoment(scene, { stepId: null, time: 0 }));
  return parkedAmong(resolved.nodes, scene.scene, scene);
}

/** @param nodes as the slide begins */
export function parkedAmong(
  nodes: readonly SceneNode[],
  slide: SlideSize,
  moving: Pick<AnimationScene, 'objects' | 'animation'>,
): ReadonlySet<string> {
  const moves = movingObjects(moving);
  const [parked, others] = [new Set<string>(), new Set<string>()];
  for (const node of nodes) {
    const names = derivedSegments(node.id);
    const isParked = !names.some((id) => moves(id)) && (isInvisible(node) || standsBeside(node, slide));
    for (const id of names) (isParked ? parked : others).add(id);
  }
  return new Set([...parked].filter((id) => !others.has(id)));
}

/** Whether animation changes anything of the object, or of a group around it. */
function movingObjects({ objects, animation }: Pick<AnimationScene, 'objects' | 'animation'>): (id: string) => boolean {
  const { initial = [], steps } = animation;
  const animated = new Set([
    ...initial.map(({ target }) => target.objectId),
    ...steps.flatMap(({ curves, cues = [] }) => [
      ...curves.map(({ target }) => target.objectId),
      ...cues.map(({ cue }) => cue.object),
    ]),
  ]);
  const hierarchy = new ObjectHierarchy(objects);
  return (id) => animated.has(id) || hierarchy.ancestorChain(id).some((group) => animated.has(group.id));
}

/** Whether it is there for nobody: neither to be seen or heard, nor as a link over a picture. */
function isInvisible(node: SceneNode): boolean {
  if (standsInScene3dLayer(node) || !('frame' in node) || node.opacity > 0 || node.clipSource) return false;
  return node.link === undefined && !['audio', 'video', 'web-video'].includes(node.type);
}

/** Whether nothing of it reaches the slide. */
function standsBeside(node: SceneNode, slide: SlideSize): boolean {
  if (standsInScene3dLayer(node) || !('frame' in node) || isInTiltedGroup(node) || node.clipSource) return false;
  const reach = reachOf(node);
  if (!reach) return false;
  const { x, y, width, height } = grownRegion(polygonBounds(onSlide(node, frameCorners(reach))), blurReach(node));
  return x >= slide.width || y >= slide.height || x + width <= 0 || y + height <= 0;
}

/** All that is painted of it, from the corner of its frame. Nothing where that can't be told, and for what also plays. */
function reachOf(node: FramedNode): Frame | undefined {
  if (node.type === 'video' || node.type === 'web-video' || ('tilt' in node && node.tilt)) return undefined;
  const words = node.type === 'text' ? node : node.type === 'shape' ? node.text : undefined;
  const area = words ? wordsReach(words, node.frame) : ownFrame(node);
  if (!area) return undefined;
  const { x = 0, y = 0 } = (node.type === 'shape' && node.tail) || {};
  const tail = Math.max(Math.abs(x), Math.abs(y)) * Math.max(node.frame.width, node.frame.height);
  const stroke = 'strokeWeight' in node ? (node.strokeWeight ?? 0) : 0;
  const shadow = ('dropShadow' in node && node.dropShadow) || words?.style.dropShadow;
  const drawn = grownRegion(area, tail + stroke);
  return shadow ? shadowRegion(drawn, shadow) : drawn;
}

/** A word that is too long for its line runs on where reading leads. */
function wordsReach(words: TextNode | ShapeText, frame: Frame): Frame | undefined {
  const { style, content, wordsHeight, enter, exit, paragraphEnters } = words;
  if (enter || exit || paragraphEnters || ('type' in words && (words.textPath || words.runsOn))) return undefined;
  const letters = largest(content.split(LINE_BREAKS).map((word) => word.length));
  const size = style.fontSize * (/^ *#/m.test(content) ? SCENE_HEADING_SIZE_SCALES[0] : 1);
  const box = wordsBox({ style, frame, ...(wordsHeight !== undefined && { wordsHeight }) });
  const beyond = Math.max(0, letters * size - frame.width);
  return { ...box, x: box.x - (style.direction === 'rtl' ? beyond : 0), width: box.width + beyond };
}

/** Where a line can break, at least: in many scripts it can after any letter. */
const LINE_BREAKS = /[\s\p{sc=Han}\p{sc=Hira}\p{sc=Kana}\p{sc=Hang}\p{sc=Thai}]+/u;
