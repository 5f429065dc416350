/**
 * What follows from changes that another program makes to a slide.
 *
 * Somebody who writes another layout into `presentation.velc`, or deletes an object there, rarely thinks of the words that
 * then have no place, or of the lines that held on to the object. Here the same is done for them as for an edit.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { PlacingContext } from '@velmora/core/animation/space/world-placement';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { withFreedSpaces } from '@velmora/core/edits/landing/settled-slide';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { hasSpaceParent } from '@velmora/core/objects/parents';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { relaidSlide } from '../edits/relayout/relaid-slide.ts';
import { withFreedLines } from '../edits/relayout/relayout-slides.ts';
import { withReplacedMedia } from './replaced-media.ts';

export interface ShownSlides {
  /** Its settings are those with which the slides are shown. */
  readonly presentation: PresentationRecord;
  readonly theme: ResolvedTheme;
  /** What is known of the models that others hang on. */
  readonly modelRig?: PlacingContext['modelRig'];
  /** Whether the presentation's folder has the file. */
  readonly stands?: (file: string) => boolean;
  /** Places of `presentation.velc` that couldn't be read. */
  readonly refused?: readonly KeyPath[];
}

export function settledSlides({
  presentation,
  theme,
  modelRig,
  stands = () => false,
  refused = [],
}: ShownSlides): (before: SlideRecord, after: SlideRecord) => SlideRecord {
  const drawn = (slide: SlideRecord) => resolveSlide(presentation, slide, theme).slide.objects;
  const { size, unitScale } = theme.master;
  return (before, after) => {
    const next = withReplacedMedia(before, relaid(before, after, { presentation, theme }), stands);
    const whole = withMistaken(before, next, refused);
    if (!(next !== after || hasLostObjects(before, whole)) || !holdsOn(next)) return next;
    const [was, is] = [drawn(before), drawn(whole)];
    return withFreedSpaces(withFreedLines(next, was, is, size), was, is, { size, unitScale, modelRig });
  };
}

/** The same for an open presentation, whose folder and models are at hand. */
export function settledHere(
  { folder, rigs, theme }: SettlingHost,
  presentation: PresentationRecord,
  refused: readonly KeyPath[] = [],
): ReturnType<typeof settledSlides> {
  return settledSlides({
    presentation,
    refused,
    theme: theme.resolved,
    modelRig: (file) => rigs.rig(file),
    stands: (file) => existsSync(join(folder.root, file)),
  });
}

export interface SettlingHost {
  readonly folder: { readonly root: string };
  readonly rigs: { readonly rig: NonNullable<PlacingContext['modelRig']> };
  readonly theme: { readonly resolved: ResolvedTheme };
}

function relaid(before: SlideRecord, after: SlideRecord, { presentation, theme }: ShownSlides): SlideRecord {
  const layout = theme.layouts.get(after.layout);
  const isKnown = layout !== undefined && theme.layouts.has(before.layout);
  // Whoever changed the objects, too, has fitted the slide to its new layout.
  if (!isKnown || before.layout === after.layout || !sameData(before.objects, after.objects)) return after;
  const asBefore = { ...after, layout: before.layout };
  return relaidSlide(asBefore, { presentation, before: theme, after: theme, layout })?.record ?? after;
}

/**
 * The slide with the objects that only a mistake keeps away. They come back once it is mended, and until then whatever is
 * tied to them stays so.
 */
function withMistaken(before: SlideRecord, after: SlideRecord, refused: readonly KeyPath[]): SlideRecord {
  const isMistaken = (objectId: string) =>
    refused.some(([root, slideId, part = 'objects', id]) => {
      const isOfObjects = root === 'slides' && slideId === after.id && (part === 'objects' || part === 'overrides');
      return isOfObjects && (id === objectId || typeof id !== 'string'); // its id may be the mistake
    });
  const away = Object.entries(before.objects).filter(([id]) => !ownEntry(after.objects, id) && isMistaken(id));
  return away.length === 0 ? after : { ...after, objects: { ...after.objects, ...Object.fromEntries(away) } };
}

/** Own objects that were deleted, and inherited ones that were taken off the slide. */
function hasLostObjects(before: SlideRecord, after: SlideRecord): boolean {
  const removed = Object.entries(after.objects).filter(([, { type }]) => type === 'removal');
  return (
    Object.keys(before.objects).some((id) => !ownEntry(after.objects, id)) ||
    removed.some(([id]) => ownEntry(before.objects, id)?.type !== 'removal')
  );
}

/** Whether lines or 3D objects may be tied to others. */
function holdsOn({ objects }: SlideRecord): boolean {
  return Object.values(objects).some((entry) =>
    entry.type === 'own'
      ? entry.object.type === 'line' || hasSpaceParent(entry.object)
      : entry.type === 'override' && typeof entry.properties.parent === 'string',
  );
}
