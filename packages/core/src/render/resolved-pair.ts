/** A presentation as its two files gave it, and its slides laid over a theme. */
import { Carried, lazily, Memo } from '../base/caches/carried.ts';
import { KeptList } from '../base/caches/kept-list.ts';
import type { Resumable } from '../base/resumable.ts';
import { themeFileIssue } from '../issues/issue-list.ts';
import { inThemeFile } from '../issues/issue-places.ts';
import type { Issue } from '../issues/issue.ts';
import type { PresentationRecord, SlideRecord, Transition } from '../presentation/file/records.ts';
import { unknownSlideLinkIssues } from '../scene/checks/slide-links.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import { resolveSlide, type SlideResolution } from '../scene/resolve-slide.ts';
import type { SelectedTheme } from '../themes/discovered.ts';
import type { ResolvedTheme } from '../themes/records.ts';

export interface ReadPair {
  /** The folder of the presentation. */
  readonly root: string;
  /** Absent when the files don't give one. */
  readonly record?: PresentationRecord;
  readonly issues: readonly Issue[];
  /** Present once a theme was laid under the slides. */
  readonly presentation?: ResolvedPresentation;
}

/** A theme lies under its slides. */
export interface LaidOutPair extends ReadPair {
  readonly presentation: ResolvedPresentation;
}

export interface ResolvedPresentation extends Omit<PresentationRecord, 'slides'> {
  readonly slides: readonly ResolvedSlide[];
  /** The slides that only stand for those that couldn't be laid over the theme. No output may pass them off as these. */
  readonly standIns: ReadonlySet<string>;
}

/** Pauses after each slide. The pair's issues come first, then the theme's, then those of the slides in their order. */
export function* resolvedPair(pair: ReadPair, theme: SelectedTheme): Resumable<ReadPair> {
  const { record } = pair;
  if (!record) return pair;
  let known = lists.get(theme);
  if (!known) lists.set(theme, (known = { all: new KeptList(), telling: new KeptList(), slides: new KeptList() }));
  const resolve = (slide: SlideRecord) => slideResolution(record, slide, theme);
  const resolutions = yield* known.all.steps(record.slides, resolve, record.format, record.transition);
  const told = known.telling.of(resolutions, (each) => (isTelling(each) ? each : undefined));
  const telling = told.filter((each) => each !== undefined);
  const slideIds = lazily(() => new Set(record.slides.map(({ id }) => id)));
  return {
    ...pair,
    issues: [
      ...pair.issues,
      ...theme.issues.map(({ code, message, at = [], file, position }) =>
        themeFileIssue('warning', code, message, at, inThemeFile(file, position)),
      ),
      ...telling.flatMap(({ slide, issues }) =>
        slide.slideLinks.length > 0 ? [...issues, ...unknownSlideLinkIssues(slide, slideIds())] : issues,
      ),
    ],
    presentation: {
      ...record,
      slides: known.slides.of(resolutions, ({ slide }) => slide),
      standIns: new Set(telling.flatMap(({ slide, isFallback }) => (isFallback ? [slide.id] : []))),
    },
  };
}

interface KnownSlides {
  readonly all: KeptList<SlideRecord, SlideResolution>;
  /** Of which more is to be said than that they are there. */
  readonly telling: KeptList<SlideResolution, SlideResolution | undefined>;
  readonly slides: KeptList<SlideResolution, ResolvedSlide>;
}

const lists = new Carried<SelectedTheme, KnownSlides>();

function isTelling({ slide, issues, isFallback }: SlideResolution): boolean {
  return issues.length > 0 || slide.slideLinks.length > 0 || isFallback === true;
}

const resolutions = new Memo<SlideRecord, SlideResolution>();

/** The same resolution again while the slide, its theme and what it takes from the presentation are the same. */
function slideResolution(record: PresentationRecord, slide: SlideRecord, theme: ResolvedTheme): SlideResolution {
  const { format, transition } = record;
  return resolutions.get<[ResolvedTheme, string, Transition | undefined]>(
    slide,
    () => resolveSlide(record, slide, theme),
    theme,
    format,
    transition,
  );
}
