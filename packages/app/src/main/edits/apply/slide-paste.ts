/** Slides that were copied in another presentation, or earlier in this one. They come with their theme. */
import { isRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { withKeptDirections } from '@velmora/core/edits/landing/kept-directions';
import { landSlides, type LandedSlide } from '@velmora/core/edits/landing/landed-slides';
import type { PresentationIdEffects } from '@velmora/core/edits/operation-results';
import { planPresentationSlideInsertion } from '@velmora/core/edits/section-plans';
import { selectionOfSlides } from '@velmora/core/edits/selection';
import { likelyPolicy, masterObjects, rescaledMaster, rescaleLayout } from '@velmora/core/edits/theme-slide-size';
import { text } from '@velmora/core/interface/text/current-text';
import type { PresentationRecord, SectionRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { flattenSectionSlides } from '@velmora/core/presentation/sections';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import {
  type LayoutRecord,
  type MasterRecord,
  type ResolvedTheme,
  resolvedTheme,
  type ThemeMaster,
} from '@velmora/core/themes/records';
import { requireStableId } from '@velmora/core/values/ids';
import { DELETED, type EntityMap } from '../../../shared/document/layout.ts';
import { prepareSlideValues } from '../../../shared/document/write-slide.ts';
import { type Applier, idEffects, type OperationRun } from '../operation-run.ts';
import { besideLandedWords } from '../relayout/places-beside-leftovers.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';
import type { StagedNavigation } from '../staged-order.ts';
import { rescaledSlide, rescalingOf } from './slide-size.ts';
import { copyPrefix } from './slides.ts';

/** What the host has made of a clipboard: all files that the slides name belong to this presentation already. */
export interface SlidePaste {
  /** The presentation that the slides come from, with just these slides. */
  readonly presentation: PresentationRecord;
  readonly master: MasterRecord;
  /** At least the layouts that the slides use, and those that their words were written for. */
  readonly layouts: readonly LayoutRecord[];
  /**
   * Where they come from another presentation, whose slides may have the same ids as those of this one: the ids by which
   * links find these slides here, and those to which theirs lead.
   */
  readonly idsHere?: Readonly<Record<string, string>>;
}

export const insertSlidePaste: Applier<'insertSlidePaste'> = ({ paste, afterSlideId }, run) => {
  if (!isSlidePaste(paste)) throw new TypeError('insertSlidePaste.paste must hold slides and their theme');
  if (afterSlideId !== undefined && afterSlideId !== null) {
    requireStableId(afterSlideId, ['insertSlidePaste', 'afterSlideId']);
  }
  const { staged, context } = run;
  const destination = context.theme;
  const { presentation, idsHere } = paste;
  const own = presentation.slides.flatMap(({ id }) => (idsHere ? (ownEntry(idsHere, id) ?? []) : id));
  const cut = cutSlides(run, own);
  const slideIds = newSlideIds(presentation.slides, staged.usedSlideIds, { cut, ...(idsHere && { idsHere }) });
  const sized = inSizeOf(paste, destination.master);
  const landed = landSlides(sized.slides, {
    presentation,
    source: sized.theme,
    destination,
    slideIds,
    ...(idsHere && { idOfOther: (id) => ownEntry(idsHere, id) }),
  });
  const slides = seenAsBefore(landed, {
    sized,
    presentation,
    slideIds,
    destination,
    isElsewhere: idsHere !== undefined,
  });
  const [first, ...others] = slides;
  if (!first) throw new RangeError('insertSlidePaste.paste has no slide that this theme could show');

  const { navigation, section } = landingPlace(staged.navigation, first, others, afterSlideId);
  for (const slide of slides) {
    const before = cut.get(slide.id);
    if (before) staged.stage([[before, DELETED, undefined]]);
    else {
      staged.createSlide(
        slide.id,
        prepareSlideValues(slide, () => 'rich-text', destination),
      );
    }
  }
  const sectionOf = new Map(
    presentation.slides.flatMap(({ id, section: from }) => (from === undefined ? [] : [[slideIds.get(id)!, from]])),
  );
  const known = staged.handles.sections;
  staged.stageNavigation(withSections(navigation, section, { sections: presentation.sections, sectionOf, known }));
  for (const slide of slides) {
    if (cut.has(slide.id)) stageSlideRecord(staged, slide.id, staged.readSlide(slide.id).record, slide);
  }
  return { ids: createdIds(slides), selection: () => selectionOfSlides(slides.map(({ id }) => id)) };
};

/** Those that were deleted here: they come back as themselves, so that their comments and what leads to them know them. */
function cutSlides({ staged, handles }: OperationRun, ids: readonly string[]): ReadonlyMap<string, EntityMap> {
  return new Map(
    ids.flatMap((id) => {
      const known = handles.slides.get(id);
      return known && staged.isMade(known) && staged.get(known, DELETED) === true ? [[id, known] as const] : [];
    }),
  );
}

/** By the ids that the slides have in the clipboard. They keep those that are free here. */
function newSlideIds(
  slides: readonly SlideRecord[],
  usedHere: Iterable<string>,
  { cut, idsHere = {} }: { readonly cut: ReadonlyMap<string, unknown> } & Pick<SlidePaste, 'idsHere'>,
): ReadonlyMap<string, string> {
  const used = new Set(usedHere);
  for (const id of cut.keys()) used.delete(id);
  return new Map(
    slides.map(({ id }) => {
      const wanted = ownEntry(idsHere, id) ?? id;
      const copyId = used.has(wanted) ? mintId(copyPrefix(id), used) : wanted;
      used.add(copyId);
      return [id, copyId];
    }),
  );
}

interface Arrival {
  readonly sized: ReturnType<typeof inSizeOf>;
  readonly presentation: PresentationRecord;
  readonly slideIds: ReadonlyMap<string, string>;
  readonly destination: ResolvedTheme;
  /** The slides come from another presentation. */
  readonly isElsewhere: boolean;
}

/**
 * Words keep clear of each other where the new layouts have other places for them. And another presentation may be written
 * in a language that begins on the other side.
 */
function seenAsBefore(
  landed: readonly LandedSlide[],
  { sized, presentation, slideIds, destination, isElsewhere }: Arrival,
): readonly SlideRecord[] {
  const { theme } = sized;
  const before = new Map(sized.slides.map((slide) => [slideIds.get(slide.id), slide]));
  return landed.map((each) => {
    const { cameFrom } = each;
    const old = before.get(each.slide.id)!;
    const { objects } = resolveSlide(presentation, old, theme).slide;
    const slide = besideLandedWords(each, { slide: old, objects, theme }, presentation, destination);
    return isElsewhere ? withKeptDirections(slide, { presentation, objects, cameFrom }, destination) : slide;
  });
}

/** The slides stand one after the other, all in the section in which the first one lands. */
function landingPlace(
  { sections, slides }: StagedNavigation,
  first: SlideRecord,
  others: readonly SlideRecord[],
  afterSlideId: string | null | undefined,
): { readonly navigation: StagedNavigation; readonly section: string | undefined } {
  const plan = planPresentationSlideInsertion({ sections, slides }, first.id, { afterSlideId });
  const { section } = plan.slide;
  const place = plan.slides.findIndex(({ id }) => id === first.id) + 1;
  const behind = others.map(({ id }) => ({ id, ...(section !== undefined && { section }) }));
  return { navigation: { sections, slides: plan.slides.toSpliced(place, 0, ...behind) }, section };
}

function createdIds(slides: readonly SlideRecord[]): PresentationIdEffects {
  return idEffects({
    slides: { created: slides.map(({ id }) => id) },
    objects: {
      created: slides.flatMap(({ id: slideId, objects }) =>
        Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [{ slideId, id }] : [])),
      ),
    },
    steps: { created: slides.flatMap(({ id: slideId, steps = [] }) => steps.map(({ id }) => ({ slideId, id }))) },
  });
}

interface BroughtSections {
  readonly sections: readonly SectionRecord[] | undefined;
  /** By the id of the new slide. */
  readonly sectionOf: ReadonlyMap<string, string>;
  /** Every section that ever was. */
  readonly known: { keys(): Iterable<string> };
}

/** Whole sections that were copied are sections here too, behind the one where they land. */
function withSections(
  { sections, slides }: StagedNavigation,
  landing: string | undefined,
  arriving: BroughtSections,
): StagedNavigation {
  const { sections: brought = [], sectionOf, known } = arriving;
  if (brought.length === 0) return { sections, slides };
  const used = new Set([...known.keys(), ...sections.map(({ id }) => id)]);
  const newSection = (name: string): SectionRecord => {
    const id = mintId('section', used);
    used.add(id);
    return { id, name };
  };
  if (landing === undefined) {
    // Once there is a section, every slide stands in one.
    const first = newSection(text.app.untitledSection);
    const within = slides.map(({ id }) => ({ id, section: first.id }));
    return withSections({ sections: [first], slides: within }, first.id, arriving);
  }
  const made = brought.map(({ id, name }) => [id, newSection(name)] as const);
  const newIds = new Map<string | undefined, string>(made.map(([id, section]) => [id, section.id]));
  const place = sections.findIndex(({ id }) => id === landing) + 1;
  const all = sections.toSpliced(place, 0, ...made.map(([, section]) => section));
  const placed = slides.map((slide) => {
    const section = newIds.get(sectionOf.get(slide.id));
    return section === undefined ? slide : { ...slide, section };
  });
  return { sections: all, slides: flattenSectionSlides(all, placed) };
}

function isSlidePaste(paste: unknown): paste is SlidePaste {
  return (
    isRecord(paste) &&
    isRecord(paste.presentation) &&
    Array.isArray(paste.presentation.slides) &&
    isRecord(paste.master) &&
    Array.isArray(paste.layouts)
  );
}

/** The slides and their theme as though they had been made in the size of the other master. */
export function inSizeOf(
  { presentation, master, layouts }: SlidePaste,
  destination: ThemeMaster,
): { readonly slides: readonly SlideRecord[]; readonly theme: ResolvedTheme } {
  const theme = themeOf(master, layouts);
  const { slides } = presentation;
  const [from, to] = [theme.master.size, destination.size];
  if (from.width === to.width && from.height === to.height) return { slides, theme };
  const shown = slides.map((slide) => resolveSlide(presentation, slide, theme).slide.objects);
  // Nobody is asked, so nothing may be cut off.
  const frames = shown.flat().flatMap((object) => ('frame' in object && object.frame ? [object.frame] : []));
  const policy = likelyPolicy(theme.master, to, frames);
  const rescaling = rescalingOf({ from, to, policy }, ['insertSlidePaste'], theme.master, destination);
  const inherited = masterObjects(master);
  return {
    slides: slides.map((slide, index) =>
      rescaledSlide(slide, new Map(shown[index]!.map((object) => [object.id, object])), rescaling),
    ),
    theme: themeOf(
      rescaledMaster(master, to, { rounding: 'fine', policy }),
      layouts.map((layout) => rescaleLayout(layout, rescaling, inherited)),
    ),
  };
}

/** What the files of a theme mean. */
function themeOf(record: MasterRecord, layouts: readonly LayoutRecord[]): ResolvedTheme {
  const { master } = parseThemeMaster(writeThemeMaster(record), { themeKey: record.themeKey });
  return resolvedTheme(master, new Map(layouts.map((layout) => [layout.key, layout])));
}
