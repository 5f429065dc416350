/** What the layouts of an open presentation's theme look like. Unchanged ones are taken from the last drawing. */
import { layoutSamples, masterSample } from '@velmora/core/scene/sample-slides';
import type { LayoutGallery, LayoutPreview } from '../../shared/contracts/layouts.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';

export async function layoutGallery(runtime: PresentationRuntime): Promise<LayoutGallery> {
  const { master, layouts } = runtime.session.host.theme.resolved;
  const samples = [masterSample(master), ...[...layouts.values()].flatMap((layout) => layoutSamples(layout, master))];
  const drawn = await runtime.drawThemePages(samples);
  const slides = new Map(drawn?.slides.map((slide) => [slide.slideId, slide]));
  const [ofMaster, ...previews] = samples.map(({ layout, scheme, record }): LayoutPreview | undefined => {
    const written = slides.get(record.id);
    return written && { layout, scheme, written: { open: written.open, parts: written.parts } };
  });
  return {
    ...(ofMaster && { master: ofMaster }),
    previews: previews.filter((preview) => preview !== undefined),
    fonts: drawn?.fonts ?? [],
  };
}
