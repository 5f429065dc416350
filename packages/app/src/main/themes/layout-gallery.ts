/** What the layouts of an open presentation's theme look like. Unchanged ones are taken from the last drawing. */
import { layoutSamples } from '@velmora/core/scene/sample-slides';
import type { LayoutGallery } from '../../shared/contracts/layouts.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';

export async function layoutGallery(runtime: PresentationRuntime): Promise<LayoutGallery> {
  const { master, layouts } = runtime.session.host.theme.resolved;
  const samples = [...layouts.values()].flatMap((layout) => layoutSamples(layout, master));
  const drawn = await runtime.drawThemePages(samples);
  const slides = new Map(drawn?.slides.map((slide) => [slide.slideId, slide]));
  return {
    previews: samples.flatMap(({ layout, scheme, record }) => {
      const written = slides.get(record.id);
      return written ? [{ layout, scheme, written: { open: written.open, parts: written.parts } }] : [];
    }),
    fonts: drawn?.fonts ?? [],
  };
}
