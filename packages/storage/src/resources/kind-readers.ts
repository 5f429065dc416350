/**
 * What a drawing needs to know of each kind of file: of a picture its size and its still, of a model that it can be
 * drawn, of a font the font itself. Nothing is read beyond that. A reader fails only when the file can't be read; what
 * the file holds is told by its record.
 */
import { base64Length, dataUrlPrefix } from '@velmora/core/base/limits';
import type { MediaFileType } from '@velmora/core/base/names/member-paths';
import { domainHash } from '@velmora/core/base/digests';
import { DIAGRAM_LAYERS } from '@velmora/core/markup/vocabulary';
import { EMBEDDED_FONT_HEADER_LENGTH } from '@velmora/core/media/fonts/embedded-opentype';
import { readEmbeddedFontHeader, unscrambleFontData } from '@velmora/core/media/fonts/embedded-opentype';
import { admitFontFile } from '@velmora/core/media/fonts/font-admission';
import { FontRefusalError } from '@velmora/core/media/fonts/font-refusal';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { bundledFontFamily } from '@velmora/core/media/fonts/shipped-fonts';
import { readCheckedGlb } from '@velmora/core/media/models/glb';
import { modelRefusal } from '@velmora/core/media/models/model-refusal';
import { readGlbRig, type ModelRig } from '@velmora/core/media/models/model-rig';
import { displayedSize, encodedImageSize, readEncodedPicture } from '@velmora/core/media/pictures/encoded-pictures';
import { staticSvg } from '@velmora/core/media/pictures/svg-stills';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { isFileSystemFailure } from '@velmora/core/messages/caught-errors';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { PendingResource, ResourceFontFace, ResourceReason, ResourceRecord } from '@velmora/core/render/files';
import { PassingError } from '../files/read-errors.ts';
import {
  digestStableFile,
  readStableFileParts,
  readStableFilePrefixSnapshot,
  readStableFileRange,
  type StableReadOptions,
} from '../files/stable-reads.ts';
import {
  isUsableSize,
  readGifFirstFrame,
  readHarmlessSvg,
  readPngFirstFrameFile,
  type SvgFile,
} from './picture-files.ts';
import type { FileProbe } from './probe.ts';

/** A file whose place is sound. */
export interface ReadContext {
  readonly pending: PendingResource;
  /** The folder of its scope. */
  readonly root: string;
  readonly probe: FileProbe;
  /** How many characters of data URLs the fonts may still take. */
  readonly fontRoom: number;
  /** What was read at the same key before. */
  readonly previous: ResourceRecord | undefined;
}

export type UnmarkedRecord = Omit<ResourceRecord, 'revision'>;

interface ReadFacts {
  readonly fingerprint: string;
  readonly size: number;
}

type RecordFacts = Partial<UnmarkedRecord>;

/**
 * The facts are spread last, so they can replace what stands above, even the status: invalidRecord
 * works that way. The fingerprint is written twice, once as a fact of the file and once in the
 * verification, against which changeSince compares a later look.
 */
export function availableRecord(context: ReadContext, read: ReadFacts, facts: RecordFacts): UnmarkedRecord {
  const { pending, probe } = context;
  const { fingerprint, size: byteLength } = read;
  return {
    ...pending,
    status: 'available',
    absolutePath: probe.path,
    fontFaces: [],
    fingerprint,
    byteLength,
    verification: { state: 'file', fingerprint, ...(probe.listed !== undefined && { listed: probe.listed }) },
    ...facts,
  };
}

/**
 * An invalid record keeps its path, fingerprint and verification, so it can be verified like an
 * available one and goes stale when the file changes. Where nothing was read, the facts of the
 * probe stand in.
 */
export function invalidRecord(
  context: ReadContext,
  reason: ResourceReason,
  { mime, refusal }: { readonly mime?: string; readonly refusal?: AuthorMessage } = {},
  read: ReadFacts = context.probe,
): UnmarkedRecord {
  return availableRecord(context, read, {
    status: 'invalid',
    reason,
    ...(mime !== undefined && { mime }),
    ...(refusal && { refusal }),
  });
}

function readOptions({ root }: ReadContext): StableReadOptions {
  return { containmentRoot: root, requireNonEmpty: true };
}

// ——— Pictures

interface PictureReading {
  readonly size?: PictureSize | undefined;
  readonly orientation?: number;
  readonly layered?: boolean;
  readonly still?: { readonly bytes: Uint8Array; readonly mime: string; readonly domain: string } | undefined;
}

const SVG = 'image/svg+xml';

export async function readPictureRecord(
  context: ReadContext,
  type: MediaFileType | undefined,
): Promise<UnmarkedRecord> {
  if (type?.type !== 'image') return invalidRecord(context, 'unsupported-image');
  const { mime } = type;
  const { value, ...read } = await readPicture(context, mime);
  const { size, orientation = 1, layered, still } = value;
  if (!size || !isUsableSize(size, mime)) return invalidRecord(context, 'invalid-image', { mime }, read);
  // Orientation 1 and a lack of layers are left out, so absence means the ordinary case. Only a
  // still is carried as a data URL; a picture without one is known by its path and fingerprint.
  return availableRecord(context, read, {
    mime,
    size,
    ...(orientation !== 1 && { orientation }),
    ...(layered && { layered }),
    ...(still && { dataUrl: dataUrl(still.mime, still.bytes), stillHash: domainHash(still.domain, [still.bytes]) }),
  });
}

async function readPicture(
  context: ReadContext,
  mime: string,
): Promise<ReadFacts & { readonly value: PictureReading }> {
  const label = context.pending.kind === 'poster' ? 'Video poster' : 'Image';
  const { path } = context.probe;
  const options = readOptions(context);
  switch (mime) {
    case 'image/gif': {
      const { value, ...read } = await readGifFirstFrame(path, label, options);
      const { bytes, frame } = value;
      // An empty value has no size, so readPictureRecord makes it an invalid image. An undefined
      // frame is something else: that GIF keeps its size and goes without a still.
      if (frame === 'invalid') return { ...read, value: {} };
      const still = frame && { bytes: frame, mime, domain: 'velmora-gif-first-frame-v1' };
      return { ...read, value: { size: encodedImageSize(bytes, mime), still } };
    }
    case 'image/png': {
      const { value, ...read } = await readPngFirstFrameFile(path, label, options);
      const { size, orientation = 1, frame } = value ?? {};
      const still = frame && { bytes: frame, mime, domain: 'velmora-png-first-frame-v1' };
      return { ...read, value: { size, orientation, still } };
    }
    case SVG:
      return readStableFileParts(
        path,
        label,
        async (range, size) => svgReading(await readHarmlessSvg(range, size)),
        options,
      );
    default:
      return readStableFileParts(
        path,
        label,
        async (range, size) => {
          const facts = await readEncodedPicture(range, size, mime);
          return facts ? { size: displayedSize(facts), orientation: facts.orientation } : {};
        },
        options,
      );
  }
}

function svgReading(file: SvgFile | undefined): PictureReading {
  // readHarmlessSvg gives nothing for a drawing above 67,108,864 bytes or one in which it finds
  // endless drawing; without a size, either ends as an invalid image.
  if (!file) return {};
  const { bytes, text } = file;
  const still = staticSvg(bytes);
  // The layers are looked for as plain text with double quotes, so an id in single quotes doesn't
  // count, and one absent layer makes the whole picture unlayered.
  return {
    size: encodedImageSize(bytes, SVG),
    layered: DIAGRAM_LAYERS.every((layer) => text.includes(`id="${layer}"`)),
    still: still && { bytes: still, mime: SVG, domain: 'velmora-svg-still-v1' },
  };
}

/**
 * Offset and length matter, since the bytes can be a view into a larger buffer: a view of 10 bytes
 * in a buffer of 100 has to yield the text of 10, and the buffer alone would yield that of 100.
 */
function dataUrl(mime: string, bytes: Uint8Array): string {
  return dataUrlPrefix(mime) + Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength).toString('base64');
}

// ——— Models

export async function readModelRecord(context: ReadContext, { mime }: MediaFileType): Promise<UnmarkedRecord> {
  const { value, ...read } = await readStableFileParts(
    context.probe.path,
    'Model',
    async (range, size): Promise<{ readonly rig: ModelRig } | { readonly refusal: AuthorMessage | undefined }> => {
      try {
        return { rig: await readGlbRig(range, await readCheckedGlb(range, size)) };
      } catch (error) {
        // Such errors tell of the reading and not of the model, so they go on to the caller. As a
        // refusal they would stay in the record of a sound file, whose fingerprint needn't change
        // when the disk recovers.
        if (error instanceof PassingError || isFileSystemFailure(error)) throw error;
        return { refusal: modelRefusal(error, context.pending.reference.path).authorMessage };
      }
    },
    readOptions(context),
  );
  // The key is tested and not its value, because a refusal may be undefined; a test of the value
  // would take such a model for one with a rig.
  if ('refusal' in value) {
    const { refusal } = value;
    return invalidRecord(context, 'unsupported-model', { mime, ...(refusal && { refusal }) }, read);
  }
  const sha256 = await contentDigest(context, 'Model', read.fingerprint);
  return availableRecord(context, read, { mime, sha256, rig: value.rig });
}

/** The digest of the whole file, which is read for it only when it isn't known from before. */
async function contentDigest(context: ReadContext, label: string, fingerprint: string): Promise<string> {
  const { previous, probe } = context;
  // An equal fingerprint stands for the same content and spares a second pass over the file. A
  // previous record without a digest, such as that of a refused model, doesn't help.
  if (previous?.sha256 !== undefined && previous.fingerprint === fingerprint) return previous.sha256;
  return (await digestStableFile(probe.path, label, readOptions(context))).sha256;
}

// ——— Fonts

export type FaceMaker = (weight: string, style: string) => readonly ResourceFontFace[];

export async function readBundledFontRecord(context: ReadContext, faces: FaceMaker): Promise<UnmarkedRecord> {
  const { path } = context.pending.reference;
  // A prefix of 0 bytes brings the fingerprint and size without content. Digest, weight and style
  // come from the list of served fonts. The record has no data URL, so it takes none of the fonts'
  // room, and fontRecordBytes goes to the disk for it.
  const read = await readStableFilePrefixSnapshot(context.probe.path, 0, 'Font', readOptions(context));
  const entry = SERVED_FONT_FACES.find(({ file }) => file === path);
  if (!entry) return invalidRecord(context, 'font-refused', { refusal: { code: 'font.not-served' } }, read);
  const opticalSize = bundledFontFamily(entry.family)?.opticalSize;
  return availableRecord(context, read, {
    mime: /\.otf$/i.test(path) ? 'font/otf' : 'font/ttf',
    sha256: entry.sha256,
    ...(opticalSize && { opticalSize }),
    fontFaces: faces(entry.weight, entry.style),
  });
}

/**
 * Goes from cheap to costly: the header tells where the font lies, a first estimate spares reading
 * one that can't fit, and then the data is read, unscrambled and admitted. The final type, length
 * and faces are known only after that, so the room is checked a second time.
 */
export async function readThemeFontRecord(
  context: ReadContext,
  faces: FaceMaker,
  themeFamily: string,
): Promise<UnmarkedRecord> {
  const { path } = context.probe;
  const options = readOptions(context);
  const header = await readStableFilePrefixSnapshot(path, EMBEDDED_FONT_HEADER_LENGTH, 'Font', options);
  const refused = (refusal: AuthorMessage) =>
    invalidRecord(context, 'font-refused', { mime: 'font/ttf', refusal }, header);
  // Counts as takenFontRoom does: 3,000 bytes make 4,000 characters of base64, so two faces need
  // 8,000 and two prefixes. A font that fills the room exactly still fits.
  const fits = (mime: string, length: number, made: readonly ResourceFontFace[]) =>
    made.length * (dataUrlPrefix(mime).length + base64Length(length)) <= context.fontRoom;

  const place = fontPlace(header.bytes, header.size);
  if ('refusal' in place) return refused(place.refusal);
  // Weight and style aren't known yet; these two values merely let the face maker tell how many
  // faces to count with.
  if (!fits('font/ttf', place.length, faces('1', 'normal'))) {
    return invalidRecord(context, 'font-too-large', { mime: 'font/ttf' }, header);
  }
  const data = await readStableFileRange(path, place.offset, place.length, 'Font', options);
  // The place was told by an earlier reading, so it holds only for the same fingerprint: in a
  // replaced file the range could cut out other bytes. A mix of two states describes no font, so
  // this throws and makes no record.
  if (data.fingerprint !== header.fingerprint || data.bytes.length !== place.length) {
    throw new Error(`Font changed between its metadata probe and full read: ${path}`);
  }
  const admitted = admitFontFile(unscrambleFontData(data.bytes, place.scrambled), { themeFamily });
  if (admitted.refusal) return refused(admitted.refusal);
  const { mime, font, weight, style, info } = admitted;
  const fontFaces = faces(weight, style);
  if (!fits(mime, font.length, fontFaces)) return invalidRecord(context, 'font-too-large', { mime }, data);
  // The data URL holds the unscrambled, admitted font, while the digest is that of the file as it
  // lies on disk, so the two needn't match.
  return availableRecord(context, data, {
    mime,
    dataUrl: dataUrl(mime, font),
    sha256: await contentDigest(context, 'Font', data.fingerprint),
    ...(info.opticalSize && { opticalSize: info.opticalSize }),
    fontFaces,
  });
}

function fontPlace(header: Uint8Array, fileSize: number) {
  try {
    return readEmbeddedFontHeader(header, fileSize);
  } catch (error) {
    if (error instanceof FontRefusalError) return { refusal: error.authorMessage };
    throw error;
  }
}

/** How much of the fonts' room a record takes: pages get the font's text once for each of its faces. */
export function takenFontRoom({ kind, dataUrl: url = '', fontFaces }: ResourceRecord): number {
  // A font whose data URL has 1,000 characters takes 2,000 with two faces; one without a data URL
  // takes 0.
  return kind === 'font' ? url.length * fontFaces.length : 0;
}
