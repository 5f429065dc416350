/**
 * Mends what services do to the Actions of a character: its feet hover or sink in, a repeated walk jumps, and a scale
 * above the skeleton breaks the skin.
 */
import { invertMatrix4 } from '@velmora/core/base/numbers/matrices';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbAccessorReader } from '@velmora/core/media/models/gltf-accessors';
import { glbActions, gltfAnimationTracks } from '@velmora/core/media/models/gltf-tracks';
import type { Gltf } from '@velmora/core/media/models/gltf';
import { velmoraExtras } from '@velmora/core/media/models/model-rig';
import { glbWorldMatrices, nodeTransform } from '@velmora/core/media/models/node-matrices';
import { glbBounds, glbVertexPoser, type VertexPoser } from '@velmora/core/media/models/posed-vertices';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Document } from '@gltf-transform/core';
import type { ImportedModel } from '../import/import-requests.ts';
import {
  type ActionPoses,
  closeLoop,
  poseOf,
  type PoseTrack,
  rebuildAnimation,
  sampleActionPoses,
} from './action-poses.ts';
import { openDocument, writtenDocument } from './document-io.ts';
import { upOrDown } from './ground-model.ts';
import { findLoopWindow } from './loop-window.ts';
import { bakeNodeScales } from './node-scales.ts';

/** Of the model's height: what nobody sees of a foot above the floor. */
const LEAST_MOVE = 0.001;

/** @param loop the names of Actions that are closed on their cycle */
export async function settleActions(source: Uint8Array, loop: readonly string[] = []): Promise<ImportedModel> {
  const document = await openDocument(source);
  // The baked scales exist only in the document at first. Everything below reads the GLB, so the
  // document is written out and read again when something was baked. Otherwise the source bytes
  // already say the same.
  const changes = bakeNodeScales(document);
  const glb = readGlb(changes.length > 0 ? await writtenDocument(document) : source);
  const { json } = glb;
  const reader = glbAccessorReader(glb);
  const actions = glbActions(json, reader);
  // A name that no Action has stops the call before anything is sampled, and the error lists all
  // such names at once.
  const missing = loop.filter((name) => !actions.some((action) => action.name === name));
  if (missing.length > 0) throw new AuthorError(`The model has no Action named ${missing.join(', ')}`);

  const poser = glbVertexPoser(glb, reader);
  const bounds = glbBounds(poser());
  // A model without bounds gets height 0. The threshold further down is then 0 too, and any offset
  // but zero moves the root.
  const height = bounds ? bounds.max.y - bounds.min.y : 0;
  const root = rootJoint(document);
  const animations = document.getRoot().listAnimations();
  // One index reads three lists: the Actions, the document's animations and those of the JSON.
  // They have to keep the same order, so no animation may be added or removed before this loop.
  // Samples come from the GLB read above, so rebuilding one Action doesn't disturb the next.
  for (const [index, { name, end: length }] of actions.entries()) {
    const animation = animations[index]!;
    const channels = gltfAnimationTracks(json, json.animations![index]!, reader);
    const isLooped = loop.includes(name);
    let poses: ActionPoses;
    if (isLooped) {
      const window = findLoopWindow({ channels, length, root, height });
      changes.push(loopedWords(name, length, window));
      poses = closeLoop(sampleActionPoses(channels, window.from, window.length));
    } else poses = sampleActionPoses(channels, 0, length);
    if (root !== undefined) {
      // Measured after the loop is closed, so only the kept window counts. With a height of 1.8
      // the threshold is 0.0018: a planted height of 0.03 gives the offset -0.03 and moves the
      // root, one of 0.001 leaves it alone.
      const offset = -plantedHeight(poser, poses);
      if (Math.abs(offset) > LEAST_MOVE * height) {
        poses = { ...poses, tracks: movedRoot(json, root, poses, offset) };
        changes.push(`${name}: moved ${upOrDown(offset)} so its planted foot stands on y = 0`);
      }
    }
    rebuildAnimation(document, animation, poses);
    if (isLooped) {
      // Spreading both levels keeps the other extras, and only the loop entry is set anew.
      const extras = animation.getExtras();
      animation.setExtras({ ...extras, velmora: { ...velmoraExtras({ extras }), loop: 'repeat' } });
    }
  }
  return { glb: await writtenDocument(document), changes };
}

function loopedWords(name: string, length: number, window: ReturnType<typeof findLoopWindow>): string {
  const { from, length: kept, distance, whole } = window;
  const [start, end, all, here, ends] = [from, from + kept, length, distance, whole].map((each) => each.toFixed(3));
  return `${name}: looped on ${start}–${end} s of its ${all} s (pose distance ${here} there, ${ends} end to end)`;
}

/** The joint that carries the others, by its index. */
function rootJoint(document: Document): number | undefined {
  const root = document.getRoot();
  const joints = root.listSkins().flatMap((skin) => skin.listJoints());
  const all = new Set(joints);
  // A joint whose parent is no joint, or that has no parent, is the top of a skeleton; the first
  // one found wins. Its index may be 0, which is why the caller compares with undefined.
  const first = joints.find((joint) => !all.has(joint.getParentNode()!));
  return first && root.listNodes().indexOf(first);
}

/** How high the lowest point is for most of the time: leaps and single steps into the floor don't count. */
function plantedHeight(poser: VertexPoser, { times, tracks }: ActionPoses): number {
  // The middle of the sorted heights ignores outliers: -0.1, 0.02, 0.02, 0.02 and 0.4 give 0.02,
  // where the lowest would give -0.1.
  const heights = times.map((_, step) => poser.lowest(poseOf(tracks, step))).sort((a, b) => a - b);
  const middle = heights[Math.floor(heights.length / 2)]!;
  // Without any step the middle is undefined, which counts as 0 and so moves nothing.
  return Number.isFinite(middle) ? middle : 0;
}

function movedRoot(gltf: Gltf, root: number, { times, tracks }: ActionPoses, offset: number): readonly PoseTrack[] {
  const above = glbWorldMatrices(gltf).get((gltf.nodes ?? []).findIndex(({ children }) => children?.includes(root)));
  const inverse = above && invertMatrix4(above);
  // The offset is meant in world space, but a translation counts in the space of the parent.
  // Elements 4 to 6 are the inverse's y column; its translation is left out because this is a
  // direction. Under a parent scaled to 0.01, element 5 is 100, so -0.03 becomes -3.
  const move = inverse ? [inverse[4] * offset, inverse[5] * offset, inverse[6] * offset] : [0, offset, 0];
  const isRoot = ({ node, path }: PoseTrack) => node === root && path === 'translation';
  const { translation } = nodeTransform(gltf.nodes![root]!, root);
  // A root without a translation track gets one that repeats its resting place at each time, so
  // that there is something to shift.
  const own = tracks.find(isRoot) ?? { node: root, path: 'translation', values: times.map(() => translation) };
  const values = own.values.map((value) => value.map((part, axis) => part + move[axis]!));
  return [...tracks.filter((track) => !isRoot(track)), { ...own, values }];
}
