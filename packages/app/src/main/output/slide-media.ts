/** What plays on a slide: sounds, movies and pictures that move, with the addresses of their files in an output. */
import {
  preparedResourceKey,
  renderFileReference,
  type ResourceKind,
  type ResourceReference,
} from '@velmora/core/base/names/resource-keys';
import { drained } from '@velmora/core/base/resumable';
import type { Soundtrack } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResourceRecord } from '@velmora/core/render/files';
import { resolveMoment } from '@velmora/core/render/moment';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import { meets } from '@velmora/core/scene/advice/backdrop/covering';
import { standingPolygons } from '@velmora/core/scene/advice/backdrop/node-paints';
import { isFlat } from '@velmora/core/scene/advice/backdrop/places';
import type { AudioNode, SceneNode } from '@velmora/core/scene/node-types';
import type { SlideScene } from '@velmora/core/scene/types';
import type {
  MovingPicture,
  PlayedMedium,
  PlayedSoundtrack,
  Playback,
  SlideWebVideo,
} from '../../shared/show/played-media.ts';

export interface OutputFiles {
  /** By `preparedResourceKey`. */
  readonly records: ReadonlyMap<string, ResourceRecord>;
  readonly addressing: Pick<FileAddressing, 'fileAddress'>;
}

/** The background first, then the objects from back to front. What has no file to play is left out. */
function slideMediaList({ background, nodes }: SlideScene, files: OutputFiles): PlayedMedium[] {
  // The backdrop has no object id, so its target says `background` instead. A picture that doesn't
  // move gives undefined here and adds nothing to the list.
  const backdrop = background.image && movingPicture(background.image.target, { background: 'image' }, files);
  return [...(backdrop ? [backdrop] : []), ...nodes.flatMap((node) => nodeMedia(node, files) ?? [])];
}

/**
 * Hidden objects, other types and media without an available file all give undefined, which the
 * caller turns into an empty list, so the rest keep their order without gaps.
 */
function nodeMedia(node: SceneNode, files: OutputFiles): PlayedMedium | undefined {
  if (!node.visible) return undefined;
  switch (node.type) {
    case 'image':
      return node.target && movingPicture(node.target, { objectId: node.id }, files);
    case 'audio': {
      const src = addressOf(node.target, 'audio', files);
      return src === undefined ? undefined : { kind: 'audio', objectId: node.id, src, ...playback(node) };
    }
    case 'video': {
      const src = node.target && addressOf(node.target, 'video', files);
      if (src === undefined) return undefined;
      const { id: objectId, frame, scaleMode, crop, flip } = node;
      return { kind: 'video', objectId, src, frame, scaleMode, crop, ...(flip && { flip }), ...playback(node) };
    }
    default:
      return undefined;
  }
}

/**
 * Optional fields are left out instead of being set to undefined, so a fade of 0 is missing from
 * the result as well. The volume and the flags are passed on as they are, also when they are 0 or
 * false.
 */
function playback({ autoplay, loop, volume, fadeIn, fadeOut, mediaTrim }: Pick<AudioNode, Playback>) {
  return {
    autoplay,
    loop,
    volume,
    ...(fadeIn && { fadeIn }),
    ...(fadeOut && { fadeOut }),
    ...(mediaTrim && { mediaTrim }),
  };
}

function movingPicture(
  reference: ResourceReference,
  target: MovingPicture['target'],
  files: OutputFiles,
): MovingPicture | undefined {
  const record = files.records.get(preparedResourceKey(reference, 'image'));
  // A GIF counts as moving by its type alone, a PNG only when its record has a `stillHash`, and
  // both come out as kind `gif`. A PNG without that hash, or a picture without a record, gets no
  // address and gives undefined.
  const moves = record?.mime === 'image/gif' || (record?.mime === 'image/png' && record.stillHash !== undefined);
  const src = moves ? addressOf(reference, 'image', files) : undefined;
  return src === undefined ? undefined : { kind: 'gif', target, src };
}

function addressOf(
  reference: ResourceReference,
  kind: ResourceKind,
  { records, addressing }: OutputFiles,
): string | undefined {
  // The kind goes into the key too, so a reference is found only under the kind that its record is
  // kept for. A missing record and one that isn't available end alike, without an address.
  const record = records.get(preparedResourceKey(reference, kind));
  return record?.status === 'available' ? addressing.fileAddress(record) : undefined;
}

// The web's videos

function slideWebVideos({ nodes }: Pick<SlideScene, 'nodes'>): SlideWebVideo[] {
  return nodes.flatMap((node, index) => {
    if (node.type !== 'web-video' || !node.visible) return [];
    const { id: objectId, url, autoplay, frame } = node;
    const place = standingPolygons(node)[0]!;
    // Nodes stand from back to front, so only those after this one can cover it. In a list of
    // three, the first is compared with the other two and the last with none. One polygon that
    // meets the video's place is enough.
    const isOver = (other: SceneNode) =>
      isFlat(other) && standingPolygons(other).some((polygon) => meets(polygon, place));
    return { objectId, url, autoplay, frame, ...(nodes.slice(index + 1).some(isOver) && { covered: true }) };
  });
}

// Both

export interface PlayingParts {
  readonly media: readonly PlayedMedium[];
  readonly webVideos: readonly SlideWebVideo[];
}

/** @param plan tells which of them begin to play before their objects are seen */
export function playingParts(scene: SlideScene, files: OutputFiles, plan: AnimationScene | undefined): PlayingParts {
  const parts = { media: slideMediaList(scene, files), webVideos: slideWebVideos(scene) };
  const alone = [...parts.media, ...parts.webVideos].flatMap((each) =>
    'autoplay' in each && each.autoplay ? [each.objectId] : [],
  );
  // Without a plan, or with nothing that starts by itself, no part could be marked, so the moment
  // isn't worked out.
  if (!plan || alone.length === 0) return parts;
  const { nodes } = drained(resolveMoment(plan, { stepId: null, time: 0 })).resolved;
  const shown = new Set(nodes.flatMap(({ id, visible }) => (visible ? [id] : [])));
  // An id that is missing from the nodes of that moment counts as hidden, just like one that is
  // there but not visible.
  const hidden = new Set(alone.filter((id) => !shown.has(id)));
  // Parts that aren't hidden are passed on as the same objects. A moving picture has its object's
  // id inside `target`, not at the top, so it is never marked.
  const marked = <Part extends PlayedMedium | SlideWebVideo>(each: Part): Part =>
    'objectId' in each && hidden.has(each.objectId) ? { ...each, startsHidden: true } : each;
  return { media: parts.media.map(marked), webVideos: parts.webVideos.map(marked) };
}

// The presentation's own

/** Nothing when none of its files can be played. */
export function playedSoundtrack(soundtrack: Soundtrack, files: OutputFiles): PlayedSoundtrack | undefined {
  const { loop = false, volume = 1, fadeIn, fadeOut } = soundtrack;
  // Files without an address drop out and the rest keep their order: of three with the second
  // unavailable, the first and third remain.
  const sources = soundtrack.files.flatMap(
    (file) => addressOf(renderFileReference('presentation', file), 'audio', files) ?? [],
  );
  if (sources.length === 0) return undefined;
  return { sources, loop, volume, ...(fadeIn && { fadeIn }), ...(fadeOut && { fadeOut }) };
}
