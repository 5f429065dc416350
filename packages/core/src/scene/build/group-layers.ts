/**
 * What groups do to their members. Groups have no nodes: each member's node lists the layers around it, and all members
 * of a group share one record.
 */
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { PASS_THROUGH } from '../../objects/catalogue/common.ts';
import { tilts } from '../../objects/catalogue/spatial-values.ts';
import { groupAnchorOnSlide } from '../../objects/geometry/anchors.ts';
import type { MaskClip } from '../../objects/paint/mask-clips.ts';
import type { GroupLayer, GroupTilt } from '../node-types.ts';
import type { PlacedGroup } from '../nodes/node-input.ts';
import type { OwnLayer, SceneBuildFrame } from './build-frame.ts';

/**
 * One shared empty list for objects outside all groups, so that they don't each get a new array.
 */
const NO_GROUPS: readonly OwnLayer[] = [];

/** The layers around an object, from the outermost. */
export function layersAround(id: string, frame: SceneBuildFrame): readonly OwnLayer[] {
  const chain = frame.hierarchy.ancestorChain(id);
  if (chain.length === 0) return NO_GROUPS;
  const layers: OwnLayer[] = [];
  // Product of the absolute pose scales from the outermost group down to the current one: k of 2
  // and then -0.5 give 1. A group that isn't carried counts as 1.
  let posed = 1;
  for (const group of chain.toReversed() as PlacedGroup[]) {
    posed *= Math.abs(group.carried?.pose.k ?? 1);
    // While layerOf runs, the list holds just the groups outside this one, which it searches for
    // tilts and for a clip already set.
    layers.push(layerOf(group, layers, posed, frame));
  }
  return layers;
}

function layerOf(group: PlacedGroup, outer: readonly OwnLayer[], posed: number, frame: SceneBuildFrame): OwnLayer {
  // The first member to get here makes the record and the others receive that same one. This works
  // because the groups around a group don't depend on which member asks.
  const made = frame.layers.get(group.id);
  if (made) return made;
  const inPlane = outer.some(({ tilt }) => tilt);
  // A copy, because the base may stay in the memo for later builds, and the clip added below must
  // not get into it.
  const layer: OwnLayer = { ...baseLayer(group, inPlane, posed, frame) };
  const clip = frame.clips.get(group.id);
  // Blurred members would blur the edge of their mask with them, so the mask has to lie around the blur.
  if (layer.blur && clip && !carriesClip(outer, clip)) Object.assign(layer, clipFields(clip));
  frame.layers.set(group.id, layer);
  return layer;
}

export function carriesClip(layers: readonly GroupLayer[], { outline }: MaskClip): boolean {
  return layers.some(({ clip }) => clip === outline);
}

export function clipFields({ outline, evenodd }: MaskClip): Pick<GroupLayer, 'clip' | 'clipRule'> {
  return { clip: outline, ...(evenodd && { clipRule: 'evenodd' }) };
}

function baseLayer(group: PlacedGroup, inPlane: boolean, posed: number, frame: SceneBuildFrame): GroupLayer {
  // The group is compared by identity, so a new group record gives a new base even when its values
  // are equal.
  const last = frame.memo?.bases.get(group.id);
  if (last?.group === group && last.inPlane === inPlane && last.posed === posed) return last.layer;
  // The limit shrinks as the scale around the blur grows: with blurMost 100 and posed 2, a blur of
  // 80 becomes 50.
  const layer = newLayer(group, inPlane, frame.blurMost / posed);
  frame.memo?.bases.set(group.id, { group, inPlane, posed, layer });
  return layer;
}

function newLayer(group: PlacedGroup, inPlane: boolean, blurMost: number): GroupLayer {
  const { id, opacity, blur, carried, blendMode, wipe, frame, rotation } = group;
  const tilt = groupTilt(group);
  // Effects that change nothing are left out, while an opacity of 0 is kept. A finished wipe stays
  // only if this group or one around it tilts.
  return {
    id,
    opacity: opacity ?? (descriptorDefault('group', 'opacity') as number),
    ...(blur && { blur: Math.min(blur, blurMost) }),
    ...(carried && { carried: carried.largest }),
    ...(blendMode && blendMode !== PASS_THROUGH && { blendMode }),
    ...(wipe && (wipe.progress < 1 || tilt || inPlane) && { wipe: { wipe: { ...wipe }, box: { ...frame } } }),
    ...(wipe && rotation && { rotation }),
    ...(tilt && { tilt }),
  };
}

/** A group tilts about its anchor point. */
function groupTilt(group: PlacedGroup): GroupTilt | undefined {
  const { tilt, frame, pivot } = group;
  if (!tilt || !tilts(tilt)) return undefined;
  // A pivot on the group wins; otherwise the point is worked out from its frame.
  return { origin: pivot ?? groupAnchorOnSlide(group, frame), rotationX: tilt.x, rotationY: tilt.y };
}
