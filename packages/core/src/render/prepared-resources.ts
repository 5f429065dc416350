/**
 * What markup needs to know of the files it shows: an address for each, and how large its picture is.
 *
 * Preparing is the only part of drawing that waits for files. Markup finds everything in these records, by key.
 */
import { Carried } from '../base/caches/carried.ts';
import { namedRecord } from '../base/data/plain-data.ts';
import {
  preparedFrameKey,
  preparedResourceKey,
  preparedWebVideoPosterKey,
  type ResourceKind,
  type ResourceReference,
} from '../base/names/resource-keys.ts';
import type { PictureSize } from '../media/pictures/types.ts';
import { movieFrameOf } from '../scene/movie-frame.ts';
import type { SceneNode } from '../scene/node-types.ts';
import type { PictureCopies } from './picture-copies.ts';
import { sceneResources, type SceneResourceUse } from '../scene/scene-resources.ts';
import type { SlideScene } from '../scene/types.ts';

export type ResourceStatus = 'available' | 'arriving' | 'missing' | 'invalid';

export interface PreparedPicture {
  readonly url: string;
  readonly size: PictureSize;
  /** How a camera held it, as EXIF counts: absent when upright. */
  readonly orientation?: number;
  /** An SVG diagram whose parts are coloured apart. */
  readonly layered?: true;
}

export interface PreparedResource {
  readonly status: ResourceStatus;
  readonly image?: PreparedPicture;
  /** Of a model. */
  readonly url?: string;
  /** The movie can't be played here. */
  readonly unplayable?: true;
}

/** One face of a font, as pages load it. */
export interface PageFontFace {
  /** The family name that scenes use. */
  readonly family: string;
  readonly weight: string;
  readonly style: string;
  readonly url: string;
  /** The characters it is loaded for, as style sheets write them. */
  readonly unicodeRange?: string;
}

export interface FontIssue {
  readonly reference: ResourceReference;
  readonly status: ResourceStatus;
}

/** An icon's drawing: its elements with their attributes. */
export type IconDrawing = readonly (readonly [tag: string, attributes: Readonly<Record<string, string | number>>])[];

export interface PreparedResources {
  /** By `preparedResourceKey`, `preparedFrameKey` and `preparedWebVideoPosterKey`. Read with `ownEntry`. */
  readonly records: Readonly<Record<string, PreparedResource>>;
  readonly fonts: readonly PageFontFace[];
  readonly fontIssues: readonly FontIssue[];
  readonly icons: Readonly<Record<string, IconDrawing>>;
}

/** The files of a drawing, as its reader gives them: with addresses that the page in question can load. */
export interface RenderResources {
  state(reference: ResourceReference, kind: ResourceKind): ResourceStatus;
  image(reference: ResourceReference, kind: 'image' | 'poster'): Promise<PreparedPicture | undefined>;
  url(reference: ResourceReference, kind: ResourceKind): Promise<string | undefined>;
  /** Nothing when the still wasn't asked for; without an address when it can't be had. */
  frame(movie: ResourceReference, time: number): MovieStill | undefined;
  webVideoPoster(url: string): PreparedPicture | undefined;
  /** Of pictures with far more pixels than slides show. */
  readonly copies?: PictureCopies;
  pageFonts(): Promise<readonly PageFontFace[]>;
  /** The theme's fonts that can't be used. */
  readonly fontIssues: readonly FontIssue[];
  icon(name: string): IconDrawing;
  /** Whoever gives the addresses: other addresses come from another object. */
  readonly urlStrategy: object;
}

export interface MovieStill {
  readonly url?: string;
  readonly size?: PictureSize;
  readonly unplayable?: true;
}

type Entry = readonly [key: string, record: PreparedResource];

/** The nodes whose pictures others make. */
const pictured = new Carried<SlideScene, readonly SceneNode[]>();

/** The pictures that others make for the scene and that are there by now: they come while all else is shown already. */
export function arrivedStills(scene: SlideScene, resources: RenderResources): string {
  let nodes = pictured.get(scene);
  if (!nodes) pictured.set(scene, (nodes = scene.nodes.filter(({ type }) => type === 'video' || type === 'web-video')));
  const { copies } = resources;
  if (nodes.length === 0 && !copies?.size) return '';
  const stills = nodes.map((node) => preparedStill(node, resources));
  const addresses = stills.map((still) => still && (still[0][1].image?.url ?? 'none'));
  if (!copies || copies.size === 0) return addresses.join(' ');
  const files = sceneResources(scene).map(({ reference, kind }) => copies.get(preparedResourceKey(reference, kind)));
  return [...addresses, ...files.flatMap((copy) => (copy ? [copy.url ?? 'none'] : []))].join(' ');
}

export async function preparedSceneResources(
  scene: SlideScene,
  resources: RenderResources,
  includeFonts = false,
  extraIcons: readonly string[] = [],
): Promise<PreparedResources> {
  const uses = new Map(
    sceneResources(scene)
      .filter(({ kind }) => kind !== 'audio')
      .map((use) => [preparedResourceKey(use.reference, use.kind), use]),
  );
  const files = Array.from(uses, async ([key, use]): Promise<Entry> => [key, await preparedFile(use, resources)]);
  const stills = scene.nodes.flatMap((node) => preparedStill(node, resources) ?? []);
  const icons = scene.nodes.flatMap((node) => (node.type === 'icon' && node.icon ? [node.icon] : []));
  return {
    records: namedRecord([...(await Promise.all(files)), ...stills]),
    fonts: includeFonts ? await resources.pageFonts() : [],
    fontIssues: includeFonts ? resources.fontIssues : [],
    icons: namedRecord([...new Set([...icons, ...extraIcons])].map((name) => [name, resources.icon(name)])),
  };
}

async function preparedFile(
  { reference, kind }: SceneResourceUse,
  resources: RenderResources,
): Promise<PreparedResource> {
  const image = kind === 'image' || kind === 'poster' ? await resources.image(reference, kind) : undefined;
  const url = kind === 'model' ? await resources.url(reference, kind) : undefined;
  return { status: resources.state(reference, kind), ...(image && { image }), ...(url && { url }) };
}

/** The picture of a movie or of a video of the web that its author gave none. */
function preparedStill(node: SceneNode, resources: RenderResources): [Entry] | undefined {
  if (node.type === 'web-video') {
    const image = node.poster ? undefined : resources.webVideoPoster(node.url);
    return image && [[preparedWebVideoPosterKey(node.url), { status: 'available', image }]];
  }
  const frame = movieFrameOf(node);
  const still = frame && resources.frame(frame.target, frame.time);
  if (!still) return undefined;
  const { url, size, unplayable } = still;
  const record: PreparedResource =
    url && size
      ? { status: 'available', image: { url, size }, ...(unplayable && { unplayable }) }
      : { status: 'invalid' };
  return [[preparedFrameKey(frame.target, frame.time), record]];
}
