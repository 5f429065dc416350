/**
 * What follows from changes that another program makes to a slide.
 *
 * Somebody who writes another layout into `presentation.velc`, or deletes an object there, rarely thinks of the words that
 * then have no place, or of the lines that held on to the object. Here the same is done for them as for an edit.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { relaidSlide } from '../edits/relayout/relaid-slide.ts';
import { withFreedLines } from '../edits/relayout/relayout-slides.ts';

/** @param presentation whose settings the slides are shown with */
export function settledSlides(
  presentation: PresentationRecord,
  theme: ResolvedTheme,
): (before: SlideRecord, after: SlideRecord) => SlideRecord {
  const drawn = (slide: SlideRecord) => resolveSlide(presentation, slide, theme).slide.objects;
  return (before, after) => {
    const layout = theme.layouts.get(after.layout);
    const isKnown = layout !== undefined && theme.layouts.has(before.layout);
    // Whoever changed the objects, too, has fitted the slide to its new layout.
    if (isKnown && before.layout !== after.layout && sameData(before.objects, after.objects)) {
      const asBefore = { ...after, layout: before.layout };
      return relaidSlide(asBefore, { presentation, before: theme, after: theme, layout })?.record ?? after;
    }
    const isGone = Object.keys(before.objects).some((id) => !Object.hasOwn(after.objects, id));
    return isGone && holdsLines(after) ? withFreedLines(after, drawn(before), drawn(after)) : after;
  };
}

function holdsLines({ objects }: SlideRecord): boolean {
  return Object.values(objects).some((entry) => entry.type === 'own' && entry.object.type === 'line');
}
