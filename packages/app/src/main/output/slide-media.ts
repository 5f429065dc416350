/** What plays on a slide: sounds, movies and pictures that move, with the addresses of their files in an output. */
import { preparedResourceKey, type ResourceKind, type ResourceReference } from '@velmora/core/base/names/resource-keys';
import { drained } from '@velmora/core/base/resumable';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResourceRecord } from '@velmora/core/render/files';
import { resolveMoment } from '@velmora/core/render/moment';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import type { AudioNode, SceneNode, VideoNode } from '@velmora/core/scene/node-types';
import type { SlideScene } from '@velmora/core/scene/types';

export type SlideMedia = MovingPicture | SlideSound | SlideMovie;

export interface MovingPicture {
  readonly kind: 'gif';
  readonly target: { readonly background: 'image' } | { readonly objectId: string };
  readonly src: string;
}

interface Playing {
  readonly objectId: string;
  readonly src: string;
  /** It plays by itself, on an object that the slide doesn't show yet when it begins. */
  readonly startsHidden?: true;
}

type Playback = 'autoplay' | 'loop' | 'volume' | 'fadeIn' | 'fadeOut' | 'mediaTrim';

export interface SlideSound extends Playing, Pick<AudioNode, Playback> {
  readonly kind: 'audio';
}

export interface SlideMovie extends Playing, Pick<VideoNode, Playback | 'frame' | 'scaleMode' | 'crop' | 'flip'> {
  readonly kind: 'video';
}

export interface OutputFiles {
  /** By `preparedResourceKey`. */
  readonly records: ReadonlyMap<string, ResourceRecord>;
  readonly addressing: Pick<FileAddressing, 'fileAddress'>;
}

/** The background first, then the objects from back to front. What has no file to play is left out. */
export function slideMediaList({ background, nodes }: SlideScene, files: OutputFiles): SlideMedia[] {
  const backdrop = background.image && movingPicture(background.image.target, { background: 'image' }, files);
  return [...(backdrop ? [backdrop] : []), ...nodes.flatMap((node) => nodeMedia(node, files) ?? [])];
}

function nodeMedia(node: SceneNode, files: OutputFiles): SlideMedia | undefined {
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
  const moves = record?.mime === 'image/gif' || (record?.mime === 'image/png' && record.stillHash !== undefined);
  const src = moves ? addressOf(reference, 'image', files) : undefined;
  return src === undefined ? undefined : { kind: 'gif', target, src };
}

export function addressOf(
  reference: ResourceReference,
  kind: ResourceKind,
  { records, addressing }: OutputFiles,
): string | undefined {
  const record = records.get(preparedResourceKey(reference, kind));
  return record?.status === 'available' ? addressing.fileAddress(record) : undefined;
}

/** Marks what begins to play before its object is seen. */
export function withHiddenStarts(media: readonly SlideMedia[], plan: AnimationScene): readonly SlideMedia[] {
  const playsAlone = (each: SlideMedia) => each.kind !== 'gif' && each.autoplay;
  if (!media.some(playsAlone)) return media;
  const { nodes } = drained(resolveMoment(plan, { stepId: null, time: 0 })).resolved;
  const shown = new Set(nodes.flatMap(({ id, visible }) => (visible ? [id] : [])));
  return media.map((each) =>
    each.kind !== 'gif' && each.autoplay && !shown.has(each.objectId) ? { ...each, startsHidden: true } : each,
  );
}
