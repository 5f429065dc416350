/**
 * The record that every output is made from: the chosen slides as one page, and what writers need to know of each. On
 * paper the slides stand as their last click leaves them. What plays gets them as their author left them, with their
 * animation and media.
 */
import { pathExists } from '@velmora/storage/files/file-identity';
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import type { RenderDependencies, RenderFiles } from '@velmora/core/render/files';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { RenderMemo } from '@velmora/core/render/render-memo';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import { embeddedFontFamilies } from '@velmora/core/themes/fonts';
import { slidesInListRange } from '@velmora/core/words/fields/slide-numbers';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { PlayedSoundtrack } from '../../shared/show/played-media.ts';
import { exportSlideFields, type ExportSlideFields, type FieldsContext } from './slide-fields.ts';
import { playedSoundtrack } from './slide-media.ts';

export interface ExportDocument {
  readonly root: string;
  readonly presentationName: string;
  /** Of the presentation that it was made from. */
  readonly revision: string;
  /** What a page must be granted to see the files, and the folder behind it. */
  readonly fileKey: string;
  readonly fileRoot: string;
  /** Other keys that its markup names files under, with their folders. */
  readonly auxiliaryFileRoots?: readonly FileRoot[];
  readonly width: number;
  readonly height: number;
  readonly locale?: string;
  readonly page: { readonly style: string; readonly body: string };
  /** In the order of the sections. */
  readonly slides: readonly ExportSlide[];
  /** The files that it was made from. */
  readonly dependencies: RenderDependencies;
  /** The families that the theme carries files of. */
  readonly embeddedFonts: readonly string[];
  /** Of documents that play, as are the settings after it. */
  readonly soundtrack?: PlayedSoundtrack;
  readonly selfPlaying?: SelfPlaying;
  readonly countdown?: number;
  /** Removes what was made for the document. Whoever works with it calls this once, also when the work fails. */
  readonly cleanup: () => Promise<void>;
}

export interface FileRoot {
  readonly key: string;
  readonly root: string;
}

export interface ExportSlide extends ExportSlideFields {
  readonly slideId: string;
  /** Its number in the presentation, skipped slides counted. */
  readonly index: number;
  /** Its section, which the page holds, too. */
  readonly html: string;
}

/** Every folder that a page of the document may read, with its key. */
export function documentFileRoots({
  fileKey,
  fileRoot,
  auxiliaryFileRoots = [],
}: Pick<ExportDocument, 'fileKey' | 'fileRoot' | 'auxiliaryFileRoots'>): readonly FileRoot[] {
  return [{ key: fileKey, root: fileRoot }, ...auxiliaryFileRoots];
}

/** What every writer asks before it opens a page: without its files a document would only look empty. */
export async function checkExportDocument({ slides, fileRoot }: ExportDocument): Promise<void> {
  if (slides.length === 0) throw new AuthorError(text.export.nothingToExport);
  if (!(await pathExists(fileRoot))) throw new Error('The files of the export document have been removed already');
}

/** The presentation can't go out: a slide of it isn't what its author made. */
export class StaticExportRefusedError extends AuthorError {
  readonly issues: readonly Issue[];

  constructor(issues: readonly Issue[]) {
    const first = issues.find(({ severity }) => severity === 'error') ?? issues[0];
    super(first?.message ?? text.export.nothingToExport);
    this.issues = issues;
  }
}

// Making it

export interface ExportChoice {
  /** How the last click leaves the slides, unless told otherwise: authored slides can play. */
  readonly state?: 'authored' | 'final';
  /** By number, both ends included. */
  readonly slides?: { readonly first: number; readonly last: number };
  readonly slideIds?: ReadonlySet<string>;
  readonly includeSkipped?: boolean;
}

export interface BuildOptions {
  /** Takes over what was made before under the same addresses, which go by this name. */
  readonly reuse?: { readonly memo: RenderMemo; readonly addressing: string } | undefined;
  readonly files?: RenderFiles;
  readonly signal?: AbortSignal | undefined;
}

/** The document without what its files and its folder add. */
export type DocumentPage = Omit<
  ExportDocument,
  'root' | 'presentationName' | 'fileKey' | 'fileRoot' | 'auxiliaryFileRoots' | 'cleanup'
>;

export async function buildExportDocument(
  join: RenderableJoin,
  addressing: FileAddressing,
  choice: ExportChoice = {},
  { reuse, files: read = renderFiles, signal }: BuildOptions = {},
): Promise<DocumentPage> {
  const { pair, pairRevision: revision, selectedMaster, dependencies } = join;
  const presentation = pair.presentation!;
  const { includeSkipped = false, state = 'final' } = choice;
  const slideIds = choice.slides ? slidesInRange(presentation.slides, choice.slides, includeSkipped) : choice.slideIds;
  const deck = drawnDeck(join, addressing, read);
  const { css, html, sections } = await renderSlideSections(deck, {
    surface: 'static',
    state,
    includeSkipped,
    ...reuse,
    ...(slideIds && { slideIds }),
    ...(signal && { signal }),
  });

  const files = { records: new Map(dependencies.records.map((record) => [record.key, record])), addressing };
  const context: FieldsContext = { join, state, resources: deck.resources, files, reuse };
  const joined = new Map(join.slides.map((slide) => [slide.slideId, slide]));
  const numbered = new Map(presentation.slides.map(({ id, notes = '' }, at) => [id, { index: at + 1, notes }]));
  const reachable = new Set(sections.map(({ slideId }) => slideId));
  const slides = sections.map(async ({ slideId, html }): Promise<ExportSlide> => {
    const { index, notes } = numbered.get(slideId)!;
    return { slideId, index, html, ...(await exportSlideFields(context, joined.get(slideId)!, notes, reachable)) };
  });
  const { locale, selfPlaying, countdown } = presentation;
  const soundtrack = presentation.soundtrack && playedSoundtrack(presentation.soundtrack, files);
  return {
    revision,
    ...deck.size,
    ...(locale && { locale }),
    page: { style: css, body: html },
    slides: await Promise.all(slides),
    dependencies,
    embeddedFonts: embeddedFontFamilies(selectedMaster.master),
    ...(state === 'authored' && {
      ...(soundtrack && { soundtrack }),
      ...(selfPlaying && { selfPlaying }),
      ...(countdown !== undefined && { countdown }),
    }),
  };
}

function slidesInRange(
  slides: readonly { readonly id: string; readonly skipped: boolean }[],
  { first, last }: NonNullable<ExportChoice['slides']>,
  includeSkipped: boolean,
): ReadonlySet<string> {
  const chosen = slidesInListRange(slides, first, last);
  if (chosen.length === 0) throw new AuthorError(text.export.noSlide(first, last));
  if (!includeSkipped && chosen.every(({ skipped }) => skipped)) {
    throw new AuthorError(text.export.allSkipped(first, Math.min(last, slides.length)));
  }
  return new Set(chosen.map(({ id }) => id));
}
