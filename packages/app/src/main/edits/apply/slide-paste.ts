/** Slides that were copied in another presentation, or earlier in this one. They come with their theme. */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { landSlides } from '@velmora/core/edits/landing/landed-slides';
import { planPresentationSlideInsertion } from '@velmora/core/edits/section-plans';
import { selectionOfSlides } from '@velmora/core/edits/selection';
import { masterObjects, rescaledMaster, rescaleLayout } from '@velmora/core/edits/theme-slide-size';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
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
import { prepareSlideValues } from '../../../shared/document/write-slide.ts';
import { type Applier, idEffects } from '../operation-run.ts';
import { rescaledSlide, rescalingOf } from './slide-size.ts';
import { copyPrefix } from './slides.ts';

/** What the host has made of a clipboard: all files that the slides name belong to this presentation already. */
export interface SlidePaste {
  /** The presentation that the slides come from, with just these slides. */
  readonly presentation: PresentationRecord;
  readonly master: MasterRecord;
  /** At least the layouts that the slides use, and those that their words were written for. */
  readonly layouts: readonly LayoutRecord[];
}

export const insertSlidePaste: Applier<'insertSlidePaste'> = ({ paste, afterSlideId }, run) => {
  if (!isSlidePaste(paste)) throw new TypeError('insertSlidePaste.paste must hold slides and their theme');
  if (afterSlideId !== undefined && afterSlideId !== null) {
    requireStableId(afterSlideId, ['insertSlidePaste', 'afterSlideId']);
  }
  const { staged, context } = run;
  const destination = context.theme;
  const used = new Set([...staged.usedSlideIds, ...(context.takenIds ?? [])]);
  const slideIds = new Map(
    paste.presentation.slides.map(({ id }) => {
      const copyId = used.has(id) ? mintId(copyPrefix(id), used) : id;
      used.add(copyId);
      return [id, copyId] as const;
    }),
  );
  const sized = inSizeOf(paste, destination.master);
  const landed = landSlides(sized.slides, {
    presentation: paste.presentation,
    source: sized.theme,
    destination,
    slideIds,
  });
  const [first, ...others] = landed.map(({ slide }) => slide);
  if (!first) throw new RangeError('insertSlidePaste.paste has no slide that this theme could show');

  const { sections, slides } = staged.navigation;
  const plan = planPresentationSlideInsertion({ sections, slides }, first.id, {
    afterSlideId: afterSlideId as string | null | undefined,
  });
  const place = plan.slides.findIndex(({ id }) => id === first.id) + 1;
  const { section } = plan.slide;
  const behind = others.map(({ id }) => ({ id, ...(section !== undefined && { section }) }));
  for (const slide of [first, ...others]) {
    staged.createSlide(
      slide.id,
      prepareSlideValues(slide, () => 'rich-text', destination),
    );
  }
  staged.stageNavigation({ sections, slides: plan.slides.toSpliced(place, 0, ...behind) });
  const made = [first, ...others];
  return {
    ids: idEffects({
      slides: { created: made.map(({ id }) => id) },
      objects: {
        created: made.flatMap(({ id: slideId, objects }) =>
          Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [{ slideId, id }] : [])),
        ),
      },
      steps: { created: made.flatMap(({ id: slideId, steps = [] }) => steps.map(({ id }) => ({ slideId, id }))) },
    }),
    selection: () => selectionOfSlides(made.map(({ id }) => id)),
  };
};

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
function inSizeOf(
  { presentation, master, layouts }: SlidePaste,
  destination: ThemeMaster,
): { readonly slides: readonly SlideRecord[]; readonly theme: ResolvedTheme } {
  const theme = themeOf(master, layouts);
  const { slides } = presentation;
  const [from, to] = [theme.master.size, destination.size];
  if (from.width === to.width && from.height === to.height) return { slides, theme };
  const rescaling = rescalingOf({ from, to }, ['insertSlidePaste'], theme.master, destination);
  const inherited = masterObjects(master);
  return {
    slides: slides.map((slide) => {
      const { objects } = resolveSlide(presentation, slide, theme).slide;
      return rescaledSlide(slide, new Map(objects.map((object) => [object.id, object])), rescaling);
    }),
    theme: themeOf(
      rescaledMaster(master, to, { rounding: 'fine' }),
      layouts.map((layout) => rescaleLayout(layout, rescaling, inherited)),
    ),
  };
}

/** What the files of a theme mean. */
function themeOf(record: MasterRecord, layouts: readonly LayoutRecord[]): ResolvedTheme {
  const { master } = parseThemeMaster(writeThemeMaster(record), { themeKey: record.themeKey });
  return resolvedTheme(master, new Map(layouts.map((layout) => [layout.key, layout])));
}
