/**
 * The files of a join, with addresses for one page. The same join is drawn for windows, exports and pages that measure,
 * each of which reaches files in its own way.
 */
import { lazily, Memo } from '../base/caches/carried.ts';
import { preparedResourceKey, type ResourceKind, type ResourceReference } from '../base/names/resource-keys.ts';
import { sceneFontFamily } from '../markup/fonts.ts';
import { iconDrawing } from '../markup/icon-set.ts';
import { SERVED_FONT_FACES } from '../media/fonts/served-font-faces.ts';
import type { ServedFontFace } from '../media/fonts/shipped-fonts.ts';
import type { RenderFiles, ResourceRecord } from './files.ts';
import { verifyRenderJoin, type RenderableJoin } from './join.ts';
import { pictureCopies } from './picture-copies.ts';
import type { MovieStill, PageFontFace, PreparedPicture, RenderResources } from './prepared-resources.ts';
import type { DrawnDeck } from './slide-sections.ts';

/** How a page reaches files. Compared by identity: other addresses are another object. */
export interface FileAddressing {
  /** The address of a file that can be shown. It changes with the file. */
  fileAddress(record: ResourceRecord): string | undefined;
  shippedFontAddress(face: ServedFontFace): string;
  /** The still of a movie, where somebody makes them. */
  frame?(movie: ResourceRecord, time: number): MovieStill | undefined;
  webVideoPoster?(url: string): PreparedPicture | undefined;
  /**
   * A smaller copy of a picture that has far more pixels than a slide shows, where somebody makes them. Null when it is
   * shown as it is, nothing while the copy is being made.
   *
   * @param part how long its longer side is drawn, with 1 for the slide's
   */
  pictureCopy?(picture: ResourceRecord, part: number): string | null | undefined;
}

/** The join as sections are written from it. */
export function drawnDeck(join: RenderableJoin, addressing: FileAddressing, files: RenderFiles): DrawnDeck {
  const { slides, selectedMaster, pairRevision, dependencyRevision, dependencies } = join;
  return {
    slides,
    resources: renderResources(join, addressing),
    size: selectedMaster.master.size,
    pairRevision,
    dependencyRevision,
    fontRevision: dependencies.fontRevision,
    verify: () => verifyRenderJoin(join, files),
  };
}

function renderResources(
  { dependencies, inProgress, slides }: Pick<RenderableJoin, 'dependencies' | 'inProgress' | 'slides'>,
  addressing: FileAddressing,
): RenderResources {
  const { records } = dependencies;
  const byKey = new Map(records.map((record) => [record.key, record]));
  const recordOf = (reference: ResourceReference, kind: ResourceKind) =>
    byKey.get(preparedResourceKey(reference, kind));
  const shown = (reference: ResourceReference, kind: ResourceKind) => {
    const record = recordOf(reference, kind);
    return record?.status === 'available' ? record : undefined;
  };
  const { pictureCopy } = addressing;
  const copies = pictureCopy && pictureCopies(records, slides, pictureCopy);
  const pageFonts = lazily(() => fontFaces.get(addressing, facesOf, ...records.filter(carriesFont)));
  return {
    ...(copies && { copies }),
    state(reference, kind) {
      const copy = copies?.get(preparedResourceKey(reference, kind));
      if (copy && copy.url === undefined) return 'arriving';
      return recordOf(reference, kind)?.status ?? (inProgress ? 'arriving' : 'missing');
    },
    async image(reference, kind) {
      const record = shown(reference, kind);
      const copy = record && copies?.get(record.key);
      const url = copy ? copy.url : record && addressing.fileAddress(record);
      if (url === undefined || !record?.size) return undefined;
      const { size, orientation, layered } = record;
      return { url, size, ...(orientation !== undefined && { orientation }), ...(layered && { layered }) };
    },
    async url(reference, kind) {
      const record = shown(reference, kind);
      return record && addressing.fileAddress(record);
    },
    frame(movie, time) {
      const record = shown(movie, 'video');
      return record && addressing.frame?.(record, time);
    },
    webVideoPoster: (url) => addressing.webVideoPoster?.(url),
    pageFonts: async () => pageFonts(),
    fontIssues: records.flatMap(({ kind, status, reference }) =>
      kind === 'font' && status !== 'available' ? [{ reference, status }] : [],
    ),
    icon: (name) => iconDrawing(name) ?? [],
    urlStrategy: addressing,
  };
}

/** The very same list for the same fonts: who writes rules for hundreds of faces does it once. */
const fontFaces = new Memo<FileAddressing, readonly PageFontFace[]>();

/** The fonts that the theme carries itself. */
const carriesFont = ({ kind, status, dataUrl }: ResourceRecord) =>
  kind === 'font' && status === 'available' && dataUrl !== undefined;

function facesOf(addressing: FileAddressing, ...fonts: readonly ResourceRecord[]): readonly PageFontFace[] {
  const own = fonts.flatMap(({ dataUrl, fontFaces }) => fontFaces.map((face) => ({ ...face, url: dataUrl! })));
  return [...own, ...shippedFontFaces(new Set(own.map(({ family }) => family)), addressing)];
}

/** All families that ship, since words can name any of them and any character can need one. Pages load what they use. */
function shippedFontFaces(own: ReadonlySet<string>, addressing: FileAddressing): PageFontFace[] {
  return SERVED_FONT_FACES.flatMap((face): PageFontFace[] => {
    const family = sceneFontFamily(face.family);
    if (own.has(family)) return []; // the theme means its own
    const { weight, style, unicodeRange } = face;
    return [{ family, weight, style, url: addressing.shippedFontAddress(face), unicodeRange }];
  });
}
