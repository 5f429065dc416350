/**
 * What markup needs to know of the files it shows: an address for each, and how large its picture is.
 *
 * Preparing is the only part of drawing that waits for files. Markup finds everything in these records, by key.
 */
import type { PictureSize } from '../media/pictures/types.ts';
import type { ResourceReference } from '../base/names/resource-keys.ts';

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

/** An icon's drawing: its elements with their attributes. */
export type IconDrawing = readonly (readonly [tag: string, attributes: Readonly<Record<string, string | number>>])[];

export interface PreparedResources {
  /** By `preparedResourceKey`, `preparedFrameKey` and `preparedWebVideoPosterKey`. Read with `ownEntry`. */
  readonly records: Readonly<Record<string, PreparedResource>>;
  readonly fonts: readonly PageFontFace[];
  readonly fontIssues: readonly { readonly reference: ResourceReference; readonly status: ResourceStatus }[];
  readonly icons: Readonly<Record<string, IconDrawing>>;
}
