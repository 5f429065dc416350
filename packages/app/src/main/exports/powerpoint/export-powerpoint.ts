/**
 * A presentation as a PowerPoint file whose words stay editable. What PowerPoint can't show comes in the nearest form, and
 * the author is told.
 */
import { setImmediate } from 'node:timers/promises';
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { preparedResourceKey, type ResourceKind, type ResourceReference } from '@velmora/core/base/names/resource-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { RenderableJoin } from '@velmora/core/render/join';
import { presentationLocale } from '@velmora/core/words/fields/field-table';
import type { ZipEntry } from '@velmora/storage/archives/zip-writer';
import { heldModelFiles } from '../../output/held-model-files.ts';
import { MediaLengths } from './animation/media-lengths.ts';
import type { ExportContext } from './export-context.ts';
import { type DeckSection, deckParts, PACKAGE_ROOTS, slidePath } from './package/deck-parts.ts';
import { isNotesPath } from './package/notes-parts.ts';
import { packageEntries, type PrintedPart, printedPart } from './package/parts.ts';
import { SlideLayouts } from './slide-layouts.ts';
import { carriedFonts, familiesLeftOut } from './text/font-faces.ts';
import { Typefaces } from './text/typefaces.ts';
import { slideUnits } from './units.ts';
import { type WrittenDeck, writtenSlide } from './written-slide.ts';

export interface PowerPointOptions {
  /** What the presentation is called. */
  readonly name: string;
  /** What reads and draws the files of the slides. */
  readonly painters: Pick<
    ExportContext,
    'media' | 'made' | 'services' | 'drawing' | 'paint' | 'paintSlide' | 'layers' | 'filmLayer'
  >;
  /**
   * Checked before each slide and once after the last; an abort makes the export throw, so no
   * package is returned.
   */
  readonly signal?: AbortSignal | undefined;
  /**
   * Called once a slide's parts are collected, with `done` counting from 1 up to `total`, and not
   * at all for a presentation without slides.
   */
  readonly onSlide?: ((done: number, total: number) => void) | undefined;
}

export interface PowerPointPackage {
  /** What the file holds, for whoever writes it: media stay where they are until then. */
  readonly entries: readonly ZipEntry[];
  readonly report: PowerPointReport;
}

/**
 * Slides are written before the shared parts, because fonts, layouts and warnings gather in the
 * one deck that is handed to each slide. What is read from it afterwards, such as the used
 * typefaces, covers the whole presentation.
 */
export async function powerPointPackage(
  join: RenderableJoin,
  { name, painters, signal, onSlide }: PowerPointOptions,
): Promise<PowerPointPackage> {
  const { master } = join.selectedMaster;
  // One that is never aborted stands in, so that whatever needs a signal gets one.
  const stopping = signal ?? new AbortController().signal;
  // The paths of all slides are known before the first is written, so a link can lead to a later
  // slide. They count from 1 in the order of the join, and `writtenSlide` gets the same number.
  // The soundtrack belongs to the first slide that isn't skipped, or to none.
  const deck: WrittenDeck = {
    join,
    units: slideUnits(master.size),
    ...painters,
    typefaces: new Typefaces(master.fonts),
    slidePaths: new Map(join.slides.map(({ slideId }, index) => [slideId, slidePath(index + 1)])),
    soundtrackSlide: join.slides.find(({ scene }) => !scene.skipped)?.slideId,
    signal: stopping,
    warnings: [],
    layouts: new SlideLayouts(),
    lengths: new MediaLengths(stopping),
  };
  const total = join.slides.length;
  const parts: PrintedPart[] = [];
  // One after another, so that parts and warnings come in the order of the slides.
  for (const [index, joined] of join.slides.entries()) {
    signal?.throwIfAborted();
    parts.push(...(await writtenSlide(joined, index + 1, deck)).map(printedPart));
    onSlide?.(index + 1, total);
    // A promise that is already settled would not do: only a turn of the event loop lets waiting
    // input and output be handled between two slides.
    await setImmediate(); // whoever types meanwhile comes first
  }
  // The loop checks only before a slide, so an abort during the last one is noticed here, before
  // the fonts are gathered.
  signal?.throwIfAborted();
  warnOfModels(deck);
  const { used } = deck.typefaces;
  const fonts = await carriedFonts(used, join.dependencies);
  const locale = presentationLocale(join.pair.record!);
  const sections = sectionsOf(join);
  const hasNotes = parts.some(({ path }) => isNotesPath(path));
  const facts = { name, locale, master, units: deck.units, slideCount: total, sections, hasNotes, fonts };
  const shared = deckParts(facts, deck.layouts.shapes);
  return {
    entries: packageEntries([...shared.map(printedPart), ...parts], PACKAGE_ROOTS),
    report: {
      slideCount: total,
      embeddedFonts: fonts.map(({ typeface }) => typeface),
      fontsNotEmbedded: familiesLeftOut(used, fonts),
      warnings: deck.warnings,
    },
  };
}

/** The 3D layer is painted without those that can't be read. */
function warnOfModels({ join: { slides, dependencies }, warnings }: WrittenDeck): void {
  const known = new Map(dependencies.records.map(({ key, status }) => [key, status]));
  // A file without a record counts as missing and is warned of, too.
  const resources = {
    state: (file: ResourceReference, kind: ResourceKind) => known.get(preparedResourceKey(file, kind)) ?? 'missing',
  };
  for (const { held, uses } of heldModelFiles({ slides, resources })) {
    // Hidden objects show no gap, so only visible uses are told. Each gets its own warning: a
    // model that is missing on three slides gives three.
    const shown = held === 'available' ? [] : uses.filter(({ hidden }) => !hidden);
    for (const { slideId, objectId } of shown)
      warnings.push({ sentence: text.pptx.modelUnavailable, slideId, objectId });
  }
}

/** Empty without sections. Otherwise every slide is in one. */
function sectionsOf({ pair, slides }: RenderableJoin): readonly DeckSection[] {
  const { sections = [], slides: records } = pair.record!;
  const sectionOf = new Map(records.map(({ id, section }) => [id, section]));
  // Each section begins with an empty list, so one without slides is still written.
  const numbers = new Map(sections.map(({ id }) => [id, [] as number[]]));
  // With slides a and b in section S and c in T, S gets 1 and 2, and T gets 3.
  for (const [index, { slideId }] of slides.entries()) numbers.get(sectionOf.get(slideId) ?? '')?.push(index + 1);
  return sections.map(({ id, name }) => ({ id, name, slides: numbers.get(id)! }));
}
