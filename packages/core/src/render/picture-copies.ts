/**
 * Pictures that have far more pixels than a slide shows of them. Pages get smaller copies, where somebody makes them; in
 * every other respect such a picture stays what its file says.
 */
import { Memo } from '../base/caches/carried.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import { largest } from '../base/numbers/rounding.ts';
import type { PictureSize } from '../media/pictures/types.ts';
import { drawnPictureSize } from '../scene/picture-box.ts';
import type { SceneNode } from '../scene/node-types.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type { SlideScene } from '../scene/types.ts';
import type { ResourceRecord } from './files.ts';

/** Less than phones take. A slide full of their photos takes its time whenever it comes, and all the memory it can get. */
const COPIED_PIXELS = 10_000_000;

/** A dozen larger ones on a slide hold up a page that draws without a graphics card: nothing is better meanwhile. */
const MANY_PIXELS = 13_000_000;

export const hasManyPixels = ({ width, height }: PictureSize): boolean => width * height > MANY_PIXELS;

export interface PictureCopy {
  /** Absent while the copy is being made. */
  readonly url?: string;
}

/** By `preparedResourceKey`. Pictures that are shown as they are aren't listed. */
export type PictureCopies = ReadonlyMap<string, PictureCopy>;

const NONE: PictureCopies = new Map();

/** Each edit asks for the whole deck, of which one slide is another. */
const drawn = new Memo<SlideScene, readonly DrawnPicture[]>();
const enlargements = new Memo<PicturedSlide['slide'], number>();

export interface PicturedSlide {
  readonly scene: SlideScene;
  readonly slide: Pick<ResolvedSlide, 'objects' | 'steps'>;
}

/** @param copyOf gives an address; null for a picture that is shown as it is, nothing while its copy is being made */
export function pictureCopies(
  records: readonly ResourceRecord[],
  slides: readonly PicturedSlide[],
  copyOf: (picture: ResourceRecord, part: number) => string | null | undefined,
): PictureCopies {
  const large = new Map(records.filter(isLarge).map((record) => [record.key, record]));
  if (large.size === 0) return NONE;
  const parts = new Map<string, number>();
  for (const { scene, slide } of slides) {
    const longest = Math.max(scene.width, scene.height) / enlargements.get(slide, enlargement);
    for (const { key, drawnSide } of drawn.get(scene, drawnPictures)) {
      const record = large.get(key);
      if (record) parts.set(key, Math.max(parts.get(key) ?? 0, drawnSide(record.size!) / longest));
    }
  }
  return new Map(
    Array.from(parts, ([key, part]) => [key, copyOf(large.get(key)!, part)] as const).flatMap(([key, url]) =>
      url === null ? [] : [[key, url === undefined ? {} : { url }]],
    ),
  );
}

/** One that moves would stand still as a copy. */
function isLarge({ kind, status, size, stillHash }: ResourceRecord): boolean {
  const isPicture = (kind === 'image' || kind === 'poster') && status === 'available';
  return isPicture && size !== undefined && size.width * size.height > COPIED_PIXELS && stillHash === undefined;
}

const SCALES: ReadonlySet<string> = new Set(['scale', 'scale.x', 'scale.y', 'crop.scale']);

/** How much larger than at rest something gets while the slide plays. It may hold the picture, or be what it is in. */
function enlargement({ objects, steps }: PicturedSlide['slide']): number {
  const frames = new Map(objects.map((object) => [object.id, 'frame' in object ? object.frame : undefined]));
  const factors = steps.flatMap(({ curves }) =>
    curves.flatMap(({ target: { objectId, parameter }, keyframes }) => {
      const side = parameter === 'frame.width' ? 'width' : parameter === 'frame.height' ? 'height' : undefined;
      const rest = side ? frames.get(objectId)?.[side] : SCALES.has(parameter) ? 1 : undefined;
      return rest ? keyframes.flatMap(({ value }) => (typeof value === 'number' ? [value / rest] : [])) : [];
    }),
  );
  return largest(factors, 1);
}

interface DrawnPicture {
  readonly key: string;
  /** How long the longer side of the whole picture is on the slide, also where the frame cuts it off. */
  readonly drawnSide: (natural: PictureSize) => number;
}

function drawnPictures({ background: { image }, nodes, painted, width, height }: SlideScene): readonly DrawnPicture[] {
  const shown = (painted?.nodes ?? nodes).flatMap((node) => drawnPicture(node) ?? []);
  if (!image) return shown;
  const drawnSide = (natural: PictureSize) =>
    longerSide(drawnPictureSize({ width, height }, natural, { scaleMode: 'fill', crop: image.crop }));
  return [{ key: preparedResourceKey(image.target, 'image'), drawnSide }, ...shown];
}

function drawnPicture(node: SceneNode): DrawnPicture | undefined {
  switch (node.type) {
    case 'image':
    case 'video': {
      const file = node.type === 'image' ? node.target : node.poster;
      const kind = node.type === 'image' ? 'image' : 'poster';
      const drawnSide = (natural: PictureSize) => longerSide(drawnPictureSize(node.frame, natural, node));
      return file && { key: preparedResourceKey(file, kind), drawnSide };
    }
    case 'web-video': {
      const covering = { scaleMode: 'fill', crop: { scale: 1 } } as const;
      const drawnSide = (natural: PictureSize) => longerSide(drawnPictureSize(node.frame, natural, covering));
      return node.poster && { key: preparedResourceKey(node.poster, 'poster'), drawnSide };
    }
    default:
      return undefined;
  }
}

const longerSide = ({ width, height }: PictureSize): number => Math.max(width, height);
