/**
 * Half transparent groups whose members blend with what lies below the group.
 *
 * A group's opacity needs a layer, and members blend with nothing outside of their layer: a group that fades in would
 * show its colours otherwise until the very end. So the members take the opacity over, where that looks the same. It
 * doesn't where they overlap, since the lower one would show through; in doubt they do.
 */
import { appendTo } from '../../base/data/lists.ts';
import { pathContoursBounds } from '../../base/paths/contours.ts';
import { FrameTree } from '../../geometry/frame-tree.ts';
import { frameCorners, grownRegion } from '../../geometry/plane.ts';
import { pathContoursOnFrame } from '../../geometry/path-paint.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import { resolveSceneLineGeometry } from '../../objects/geometry/line-paint.ts';
import { drawnPoint } from '../../objects/geometry/scaled-records.ts';
import type { DropShadow, Frame } from '../../objects/records/property-values.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import type { GroupLayer } from '../node-types.ts';
import type { DrawnNode, OwnLayer, SceneEntry } from './build-frame.ts';

/** The entries with what their groups hand down. The layers are changed in place: all members share them. */
export function withGroupFades(entries: readonly SceneEntry[]): readonly SceneEntry[] {
  const fading = fadingGroups(entries);
  if (fading.size === 0) return entries;
  const opacities = new Map([...fading].map((layer) => [layer, layer.opacity]));
  const takers = new Map<OwnLayer, Set<OwnLayer>>();
  const faded = entries.map((entry) => {
    let { opacity } = entry;
    for (const [index, outer] of entry.groups.entries()) {
      if (!fading.has(outer)) continue;
      const taker = entry.groups.slice(index + 1).find((inner) => !fading.has(inner));
      const known = takers.get(outer) ?? new Set();
      if (!taker) {
        opacity *= opacities.get(outer)!;
      } else if (!known.has(taker)) {
        takers.set(outer, known.add(taker));
        taker.opacity *= opacities.get(outer)!;
      }
    }
    return opacity === entry.opacity ? entry : { ...entry, opacity };
  });
  for (const [layer, opacity] of opacities) Object.assign(layer, { fade: opacity, opacity: 1 });
  return faded;
}

function fadingGroups(entries: readonly SceneEntry[]): ReadonlySet<OwnLayer> {
  const members = new Map<OwnLayer, SceneEntry[]>();
  for (const entry of entries) {
    if (entry.resolved.type === 'placeholder' || !entry.resolved.visible || entry.clipSource) continue;
    for (const layer of entry.groups) {
      if (isOnlyFaded(layer)) appendTo(members, layer, entry);
    }
  }
  const fading = [...members].filter(([, within]) => within.some(blends) && standApart(within));
  return new Set(fading.map(([layer]) => layer));
}

/** Whether nothing but its opacity makes the group a layer of its own. */
function isOnlyFaded({ opacity, blur, blendMode, wipe, tilt, clip, carried }: OwnLayer): boolean {
  return opacity > 0 && opacity < 1 && !blur && !blendMode && !wipe && !tilt && !clip && carried === undefined;
}

function blends({ resolved, groups }: SceneEntry): boolean {
  const isBlend = ({ blendMode = 'normal' }: Pick<GroupLayer, 'blendMode'>) => blendMode !== 'normal';
  return isBlend(resolved as Pick<GroupLayer, 'blendMode'>) || groups.some(isBlend);
}

function standApart(members: readonly SceneEntry[]): boolean {
  const isElsewhere = ({ groups }: SceneEntry) => groups.some(({ blur, tilt, carried }) => blur || tilt || carried);
  const boxes = members.flatMap((member) => (isElsewhere(member) ? [] : (paintedBox(member.resolved) ?? [])));
  if (boxes.length < members.length) return false;
  const tree = new FrameTree(boxes.map((box) => [box, box]));
  return boxes.every((box) => tree.meeting(box).length === 1);
}

// What a node paints

/** A box on the slide that holds all of it; nothing where that is hard to tell. */
function paintedBox(node: DrawnNode): Frame | undefined {
  const { blur = 0, dropShadow } = node as { readonly blur?: number; readonly dropShadow?: DropShadow };
  const shadow = dropShadow ? Math.hypot(dropShadow.offset.x, dropShadow.offset.y) + 2 * dropShadow.size : 0;
  const beyond = 3 * blur + shadow;
  if (node.type === 'line') return grownRegion(resolveSceneLineGeometry(node).paintBounds, beyond);
  if (!('frame' in node) || hasLooseWords(node)) return undefined;
  const { width, height } = node.frame;
  if (width === 0 || height === 0) return undefined;
  const drawing = { x: 0, y: 0, width, height };
  const outline =
    node.type === 'path'
      ? pathContoursBounds(pathContoursOnFrame(pathGeometryContours(node.geometry), drawing))
      : drawing;
  // The point of a sharp corner lies further out than half the stroke.
  const stroke = 'strokeWeight' in node ? 2 * (node.strokeWeight ?? 0) : 0;
  const corners = frameCorners(grownRegion(outline, beyond + stroke));
  return polygonBounds(corners.map(({ x, y }) => drawnPoint(node, { x: x / width, y: y / height })));
}

/** Words that fly in, follow a path or run past their frame. */
function hasLooseWords(node: DrawnNode): boolean {
  const words = node.type === 'shape' ? node.text : node.type === 'text' || node.type === 'table' ? node : undefined;
  if (!words) return false;
  const { enter, exit, paragraphEnters, style } = words;
  if (enter || exit || paragraphEnters || style.dropShadow) return true;
  if (node.type !== 'text') return false;
  const { textPath, model, runsOn, wordsHeight = 0, frame } = node;
  return Boolean(textPath || model || runsOn) || wordsHeight > frame.height;
}
