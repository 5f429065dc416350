/** What a slide says about itself, beside its objects, with what its layout, its master and its presentation add. */
import { selectedScheme } from '../../themes/schemes.ts';
import { resolveStepDuration } from '../../objects/motion-defaults.ts';
import type { Background } from '../../objects/records/backgrounds.ts';
import type { PresentationRecord, SlideRecord } from '../../presentation/file/records.ts';
import { fileForScheme } from '../../themes/file-uses.ts';
import type { ResolvedTheme } from '../../themes/records.ts';
import { masterDefaultScale } from '../../themes/slide-sizes.ts';
import type { ResolvedSlide } from '../resolution-types.ts';

/**
 * The omitted fields must be added by whoever completes the slide. A required field that is new in
 * `ResolvedSlide` and not listed here makes `slideBaseFields` fail to compile.
 */
type SlideFields = Omit<
  ResolvedSlide,
  'objects' | 'initial' | 'steps' | 'authoredEmptyStepIds' | 'notes' | 'provenance' | 'slideLinks'
>;

export function slideBaseFields(
  slide: SlideRecord,
  record: PresentationRecord,
  theme: ResolvedTheme,
  scheme: string,
): SlideFields {
  const { id, layout, section, background, skipped } = slide;
  const inheritedBackground = themeBackground(theme, layout, scheme);
  // One transition replaces the other whole; their settings aren't merged.
  const transition = slide.transition ?? record.transition;
  // Optional fields are spread in only when set, so a missing one has no key at all. The slide's
  // own background and the inherited one are both kept, and neither hides the other here.
  return {
    id,
    ...(layout && { layout }),
    ...(section !== undefined && { section }),
    scheme,
    ...(background && { background }),
    ...(inheritedBackground && { inheritedBackground }),
    skipped,
    ...(transition && { transition }),
    stepDuration: resolveStepDuration(theme.master.defaultAnimationDuration),
    defaultScale: masterDefaultScale(theme.master),
  };
}

/** The background of the layout, or else of the master, with the picture for the scheme. */
function themeBackground(
  { master, layouts }: ResolvedTheme,
  layout: string | undefined,
  scheme: string,
): Background | undefined {
  const background = layouts.get(layout ?? '')?.background ?? master.background;
  const { image } = background ?? {};
  // A file given as a plain string holds for every scheme, so the background is returned as it is.
  if (!background || !image?.file || typeof image.file === 'string') return background;
  // A scheme that isn't found, or that has no appearance, counts as light.
  const file = fileForScheme(image.file, scheme, selectedScheme(master, scheme)?.appearance ?? 'light');
  const { file: _files, ...picture } = image;
  // When no file fits the scheme, the image keeps its other settings but has no `file` key.
  return { ...background, image: { ...picture, ...(file !== undefined && { file }) } };
}
