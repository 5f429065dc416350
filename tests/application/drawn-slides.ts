/** A presentation drawn from the texts of its files alone, so that a page can draw it like the host. */
import { cleanedMarkup } from '../../packages/app/src/renderer/slide-surface/sanitize/clean.ts';
import { namedRecord } from '../../packages/core/src/base/data/plain-data.ts';
import { preparedResourceKey } from '../../packages/core/src/base/names/resource-keys.ts';
import { drained } from '../../packages/core/src/base/resumable.ts';
import { iconDrawing } from '../../packages/core/src/markup/icon-set.ts';
import { madeOptions } from '../../packages/core/src/markup/made-scenes.ts';
import { sceneMarkup } from '../../packages/core/src/markup/slide.ts';
import { readCompositePresentation } from '../../packages/core/src/presentation/file/read-pair.ts';
import { resolvedPair } from '../../packages/core/src/render/resolved-pair.ts';
import { deckContext } from '../../packages/core/src/scene/build/slide-context.ts';
import { bindSlideScene, buildSlideScene } from '../../packages/core/src/scene/build/slide-scene.ts';
import { sceneResources } from '../../packages/core/src/scene/scene-resources.ts';
import type { SlideScene } from '../../packages/core/src/scene/types.ts';
import { parseThemeLayout } from '../../packages/core/src/themes/layout-file.ts';
import { parseThemeMaster } from '../../packages/core/src/themes/master-file.ts';
import { resolvedTheme } from '../../packages/core/src/themes/records.ts';

/**
 * Strings and arrays alone, so that a test can pass the same value to this module in the host and,
 * through the browser's bridge, in a page.
 */
export interface DeckTexts {
  readonly jsonText: string;
  readonly markdownText: string;
  readonly master: string;
  readonly layouts: readonly (readonly [name: string, text: string])[];
}

export interface DrawnSlides {
  /** As JSON, with numbers to the millionth: the last digits of sines differ between machines. */
  readonly scenes: readonly string[];
  /** As the editor and as an output have them. */
  readonly sections: readonly string[];
}

/** Every slide before its first click, and while a step plays. */
export function drawnSlides(texts: DeckTexts): DrawnSlides {
  const scenes = slideScenes(texts);
  // The order is fixed: for each slide the scene at rest, then one for each step, and for each
  // scene the editor's section before the static one. Three slides with one step each make six
  // scenes and twelve sections.
  return {
    scenes: scenes.map((scene) => JSON.stringify(scene, roundedNumbers)),
    sections: scenes.flatMap((scene) => (['editor', 'static'] as const).map((surface) => sectionOf(scene, surface))),
  };
}

function slideScenes({ jsonText, markdownText, master: masterText, layouts }: DeckTexts): readonly SlideScene[] {
  const { master } = parseThemeMaster(masterText, { themeKey: 'basic' });
  const parsed = layouts.map(([name, text]) => [name, parseThemeLayout(text, name)] as const);
  const theme = { ...resolvedTheme(master, new Map(parsed)), issues: [] };
  // The exclamation marks below rest on the deck being readable. If it is not, drawing stops with
  // an error here and does not give fewer slides.
  const pair = drained(resolvedPair(readCompositePresentation({ root: '/deck', jsonText, markdownText }), theme));
  const deck = deckContext(pair.record!);
  return pair.presentation!.slides.flatMap((slide) => {
    // The undefined moment stands for the slide before its first click. A time of 0.3 lies inside
    // an effect that lasts 1, so values between start and end are compared, too.
    const moments = [undefined, ...slide.steps.map(({ id }) => ({ stepId: id, time: 0.3 }))];
    return moments.map((moment) => {
      const bound = bindSlideScene(buildSlideScene(deck, slide, master, moment && { moment }), deck, slide);
      // A refused slide must not be skipped: host and page would skip it alike, and the comparison
      // would still pass.
      if (bound.status === 'refused') throw new Error(`Slide "${slide.id}" can’t be drawn`);
      return bound.scene;
    });
  });
}

/**
 * Draws a scene without touching a file: each resource that the scene asks for is reported as
 * available, with one and the same made-up picture of 40 by 20.
 */
function sectionOf(scene: SlideScene, surface: 'editor' | 'static'): string {
  const picture = { url: 'vq-file/key/media/a.png?v=1', size: { width: 40, height: 20 } };
  const records = sceneResources(scene).map(({ reference, kind }) => {
    return [preparedResourceKey(reference, kind), { status: 'available', image: picture }] as const;
  });
  // Nodes of another type, and icon nodes that name no icon, give an empty list and vanish in the
  // flattening. A name that is set has to be one that iconDrawing knows.
  const icons = scene.nodes.flatMap((node) => {
    return node.type === 'icon' && node.icon ? [[node.icon, iconDrawing(node.icon)!] as const] : [];
  });
  // The spread keeps the other resources of the made options. It has to come first, or it would
  // put their records and icons back.
  const resources = { ...madeOptions().resources, records: namedRecord(records), icons: namedRecord(icons) };
  return drained(sceneMarkup(scene, madeOptions({ surface, resources }))).html;
}

/**
 * Called by JSON.stringify for each value on its way into the text. 0.30000000000000004 becomes
 * 0.3, so a difference in the last digits doesn't make two texts unequal.
 */
function roundedNumbers(_key: string, value: unknown): unknown {
  return typeof value === 'number' ? Math.round(value * 1e6) / 1e6 : value;
}

/** In a page: what is left of a section after the check that the editor runs, and what the browser reads in it. */
export function cleanedAndRead(section: string): readonly [cleaned: string, read: string] {
  const holder = document.createElement('div');
  holder.append(cleanedMarkup(section));
  // The template parses the section without bringing it to life, so its pictures aren't loaded.
  // Both results are written out by the browser, and differences in mere spelling, such as quotes,
  // drop out of the comparison.
  const template = document.createElement('template');
  template.innerHTML = section;
  return [holder.innerHTML, template.innerHTML];
}
