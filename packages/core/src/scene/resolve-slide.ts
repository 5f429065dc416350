/**
 * A slide with everything that it inherits: the one road from the records of a presentation and its theme to what scenes,
 * checks and edits work with.
 */
import { NO_NAMES } from '../base/data/plain-data.ts';
import type { Issue } from '../issues/issue.ts';
import { normalizeObjectHierarchy, type HierarchyIssue } from '../objects/hierarchy-repair.ts';
import type { PresentationRecord, SlideRecord } from '../presentation/file/records.ts';
import type { ResolvedTheme, ThemeMaster } from '../themes/records.ts';
import { shownScheme } from '../themes/schemes.ts';
import { animatedValuePlaces } from './checks/animated-values.ts';
import { checkEffectSizes } from './checks/effect-sizes.ts';
import { checkEmptyObjects } from './checks/empty-objects.ts';
import { reportGroupProblems } from './checks/group-problems.ts';
import { checkLineEnds } from './checks/line-ends.ts';
import { checkSlideMasks } from './checks/masks.ts';
import { checkSlidePictures, pictureKeysApart, type IgnoredPictureKey } from './checks/pictures.ts';
import { checkRepeaters } from './checks/repeaters.ts';
import { checkSlideWords } from './checks/slide-words.ts';
import { checkTextLooks, extrudedTextsApart } from './checks/text-looks.ts';
import { checkAnimatedNames } from './checks/value-names.ts';
import { fitSlideAnimation, playableSlide } from './checks/fit-animation.ts';
import { slideBaseFields } from './checks/slide-fields.ts';
import { keptWordsObjects } from './inherit/kept-words.ts';
import { orderedSlideObjects, ownObjects, reportUnboundTextBlocks } from './inherit/own-objects.ts';
import { slideProvenance } from './inherit/provenance.ts';
import { inheritanceOfSlide, pushOverrideWarnings } from './inherit/slide-inheritance.ts';
import { DEFAULT_ROW_HEIGHT } from '../objects/catalogue/tables.ts';
import { standTable, tableShapeOf } from '../objects/tables/tracks.ts';
import { isUnfilledPlaceholder } from './slide-facts.ts';
import { withRoomBetweenLines } from './words/line-room.ts';
import { withRoomOnSlide } from './words/table-room.ts';
import type { HeldNames, ResolvedSlide, SlideInheritance, SlideObject, SlideProvenance } from './resolution-types.ts';

/**
 * What `resolveSlide` hands back in either case. A slide is there even after a failure, so callers
 * that must not build on the fallback have to look at `isFallback`.
 */
export interface SlideResolution {
  readonly slide: ResolvedSlide;
  /**
   * The same list that the steps of resolution add to, in the order in which they ran.
   */
  readonly issues: readonly Issue[];
  /** The slide couldn't be laid over its theme: what is here stands for it, so that the presentation still shows. */
  readonly isFallback?: true;
}

/**
 * Works in three stages: find what is inherited, join it with the slide's own objects and repair
 * the list, then assemble and check. Each stage takes the result of the one before, so the calls
 * can't change places freely.
 */
export function resolveSlide(
  record: PresentationRecord,
  source: SlideRecord,
  theme: ResolvedTheme,
  held?: HeldNames,
): SlideResolution {
  const context = inheritanceOfSlide(record, source, theme, held);
  // Without inherited objects none of the later steps has anything to work on. The issues found so
  // far go along, as they tell why the slide fell back.
  if (!context.inherited)
    return { slide: fallbackSlide(record, source, theme), issues: context.issues, isFallback: true };
  pushOverrideWarnings(context);
  const kept = keptWordsObjects(context);
  const own = ownObjects(context);
  // Texts kept from an earlier layout count as inherited, and the slide's own objects follow them.
  // As lists run from back to front, own objects begin in front.
  const inherited = [...context.applied.objects, ...kept.objects];
  // Taken before the own objects join, so that ordering can still tell the two groups apart.
  const inheritedIds = new Set(inherited.map(({ id }) => id));
  const ordered = orderedSlideObjects(context, [...inherited, ...own.objects], inheritedIds);
  reportUnboundTextBlocks(context, ordered);
  // Three passes, each over the objects that the last one left. What they set aside is carried
  // along, because the checks that report it need the assembled slide.
  const coded = pictureKeysApart(ordered);
  const flat = extrudedTextsApart(coded.objects);
  const hierarchy = normalizeObjectHierarchy(flat.objects);
  // Has to come after the repair, so that origins are recorded for the objects as the slide will
  // list them.
  const provenance = slideProvenance(context, hierarchy.objects, own.lockedOnSlides, kept.origins);
  return assembleResolvedSlide(context, {
    ignoredPictureKeys: coded.ignored,
    flattened: flat.flattened,
    hierarchy,
    provenance,
  });
}

/**
 * What the passes over the objects leave for assembly: the final objects and their origins, and
 * the findings that wait for their checks.
 */
interface SlideParts {
  readonly ignoredPictureKeys: readonly IgnoredPictureKey[];
  /** Texts that can't have the depth they ask for. */
  readonly flattened: readonly string[];
  readonly hierarchy: { readonly objects: readonly SlideObject[]; readonly issues: readonly HierarchyIssue[] };
  readonly provenance: SlideProvenance;
}

/** Puts the slide together and checks it. The order of the checks is that of the issues. */
function assembleResolvedSlide(
  context: SlideInheritance,
  { ignoredPictureKeys, flattened, hierarchy, provenance }: SlideParts,
): SlideResolution {
  const { slide, record, theme, scheme, issues } = context;
  // Effects are fitted to the repaired objects, not to those that the file lists.
  const { animation, authoredEmptyStepIds } = fitSlideAnimation(context, hierarchy.objects);
  const fields = slideBaseFields(slide, record, theme, scheme);
  // A first version for the checks to read. Tables get their size before lines get room, and each
  // table sees its neighbours as they were before any of them was resized, so the order of mapping
  // doesn't matter. The links stay empty until the words are checked.
  const resolved: ResolvedSlide = {
    ...fields,
    objects: hierarchy.objects.map((object) =>
      withRoomBetweenLines(
        standingTable(object, { objects: hierarchy.objects, provenance }, theme.master, fields.defaultScale),
        provenance,
      ),
    ),
    ...(animation.initial && { initial: animation.initial }),
    steps: animation.steps,
    authoredEmptyStepIds,
    ...(slide.notes !== undefined && { notes: slide.notes }),
    provenance,
    slideLinks: [],
  };
  checkSlideMasks(context, resolved, hierarchy.issues);
  checkTextLooks(context, resolved, flattened);
  checkSlidePictures(context, resolved, ignoredPictureKeys);
  checkEmptyObjects(context, resolved);
  checkLineEnds(context, resolved);
  reportGroupProblems(context, resolved, hierarchy.issues);
  checkRepeaters(context, resolved);
  // Gathered once for the two checks that follow.
  const animated = animatedValuePlaces(resolved);
  checkEffectSizes(context, resolved, animated);
  checkAnimatedNames(context, resolved, animated);
  // This check also yields something: the links to other slides that it meets in the words.
  const slideLinks = checkSlideWords(context, resolved);
  const checked = slideLinks.length > 0 ? { ...resolved, slideLinks } : resolved;
  // Comes last, so the checks above see the animation before it is made playable. `issues` is
  // returned here, after every check has had its turn.
  return { slide: playableSlide(context, checked), issues };
}

/**
 * A table with words takes its size from them, as far as that is known before they are measured. One that still waits
 * for them has room for a few rows, or its place could neither be seen nor clicked.
 */
function standingTable(
  object: SlideObject,
  surroundings: Pick<ResolvedSlide, 'objects' | 'provenance'>,
  { size, textStyles }: ThemeMaster,
  defaultScale: number,
): SlideObject {
  if (object.type !== 'table') return object;
  if (!isUnfilledPlaceholder(object)) {
    // Room is made first, because the shape is then read from the table that this returns. No row
    // heights are passed here, unlike for a table without words.
    const table = withRoomOnSlide(object, surroundings, size, { textStyles, defaultScale });
    return standTable(table, tableShapeOf(table), undefined, defaultScale);
  }
  // Rows that are already given stand, and with them the height that the layout chose.
  if (object.minRowHeights) return object;
  const rows = Array<number>(3).fill(DEFAULT_ROW_HEIGHT * defaultScale);
  // The columns follow the given widths: `[600]` makes one column, and no widths at all make
  // three.
  return standTable(object, { rows: rows.length, columns: object.columnWidths?.length ?? 3 }, rows, defaultScale);
}

/**
 * Built from the record and the theme's master alone, since there is no inheritance to draw on.
 * Notes and base fields survive; objects and steps are left empty together, so no effect points to
 * an object that isn't there. The provenance still tells whether the slide sets its own scheme or
 * transition.
 */
function fallbackSlide(record: PresentationRecord, slide: SlideRecord, theme: ResolvedTheme): ResolvedSlide {
  const { notes, transition } = slide;
  return {
    ...slideBaseFields(slide, record, theme, shownScheme(theme.master, slide.scheme)),
    objects: [],
    steps: [],
    authoredEmptyStepIds: [],
    ...(notes !== undefined && { notes }),
    provenance: {
      objects: NO_NAMES,
      removed: [],
      layoutRemoved: [],
      placeholders: [],
      reordered: false,
      schemeOverridden: slide.scheme !== undefined,
      transitionOverridden: transition !== undefined,
    },
    slideLinks: [],
  };
}
