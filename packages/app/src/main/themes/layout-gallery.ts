/** What the themes of an open presentation look like. Unchanged layouts are taken from the last drawing. */
import { JoinStaleError } from '@velmora/core/render/join';
import { type LayoutSample, layoutSamples, masterSample } from '@velmora/core/scene/sample-slides';
import { themeDocumentFileUses } from '@velmora/core/themes/file-uses';
import { orderThemeLayouts } from '@velmora/core/themes/names';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import type { LayoutGallery, LayoutPreview } from '../../shared/contracts/layouts.ts';
import type { Projection } from '../../shared/contracts/runtime-snapshot.ts';
import type { ThemeSample } from '../../shared/contracts/themes.ts';
import { MOST_TRIES } from '../runtime/build/asked-drawings.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';

export async function layoutGallery(runtime: PresentationRuntime): Promise<LayoutGallery> {
  const { master, layouts } = runtime.session.host.theme.resolved;
  const samples = [masterSample(master), ...[...layouts.values()].flatMap((layout) => layoutSamples(layout, master))];
  const drawn = await runtime.drawThemePages(samples);
  const [ofMaster, ...previews] = previewsIn(drawn, samples);
  return {
    ...(ofMaster && { master: ofMaster }),
    previews: previews.filter((preview) => preview !== undefined),
    fonts: drawn?.fonts ?? [],
    isWhole: drawn?.isWhole !== false,
  };
}

/**
 * Any theme of the presentation by its first layout. A new theme has none yet: slides bring theirs along when they move to
 * it, so it is drawn with one of those.
 */
export async function themeSample(runtime: PresentationRuntime, themeKey: string): Promise<ThemeSample | null> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await sampleNow(runtime, themeKey);
    } catch (error) {
      if (!(error instanceof JoinStaleError) || tries === MOST_TRIES) throw error; // its files changed meanwhile
    }
  }
}

async function sampleNow(runtime: PresentationRuntime, themeKey: string): Promise<ThemeSample | null> {
  const { core, theme: own } = runtime.session.host;
  const isOwn = themeKey === core.document.theme;
  const { theme, found } = isOwn ? own.current : await own.prepare(themeKey);
  if (theme.refusal || !found) return null;
  const [first] = theme.layouts.size > 0 ? inOrder(theme) : inOrder(own.resolved).filter(isWithoutFiles);
  const sample = first ? layoutSamples(first, theme.master)[0]! : masterSample(theme.master);
  const drawn = await runtime.drawThemePages([sample], isOwn ? undefined : found);
  const [preview] = previewsIn(drawn, [sample]);
  return preview ? { preview, fonts: drawn!.fonts, isWhole: drawn!.isWhole } : null;
}

const inOrder = ({ master, layouts }: ResolvedTheme): readonly LayoutRecord[] =>
  orderThemeLayouts([...layouts.values()], master.layoutOrder);

/** The files of others lie in a folder that the theme can't read. */
const isWithoutFiles = (layout: LayoutRecord): boolean => themeDocumentFileUses(layout).length === 0;

/** In the order of the samples. Those that couldn't be drawn have none. */
function previewsIn(
  drawn: Projection | undefined,
  samples: readonly LayoutSample[],
): readonly (LayoutPreview | undefined)[] {
  const slides = new Map(drawn?.slides.map((slide) => [slide.slideId, slide]));
  return samples.map(({ layout, scheme, record }) => {
    const written = slides.get(record.id);
    return written && { layout, scheme, written: { open: written.open, parts: written.parts } };
  });
}
