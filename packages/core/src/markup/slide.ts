/**
 * A slide as markup: one section with everything on it, and the style that it needs. Every view of a slide is this
 * text: the editor's canvas, the show, pictures, paper and the web.
 */
import { lazily } from '../base/caches/carried.ts';
import { inSlices, type Resumable } from '../base/resumable.ts';
import type { SlideScene } from '../scene/types.ts';
import { backgroundLayers } from './background.ts';
import { fontFaceRules } from './fonts.ts';
import { coveredPrompts } from './ghosts.ts';
import { nodeParts } from './node-pass.ts';
import { paintScopeOf } from './object-root.ts';
import { readingIds } from './reading-order.ts';
import { SCENE_3D_KEY, scene3dLayer } from './scene-3d.ts';
import { sectionOpening } from './section.ts';
import { MATERIALIZED_SCENE_CSS } from './styles/stylesheet.ts';
import type { MarkupIssue, MarkupPart, NodeContext, SceneMarkupOptions, SceneMarkupOutput } from './types.ts';
import { printMarkup, type Markup } from './write.ts';

/** The scene is the one to paint, as `paintedScene` gives it. */
export function renderSceneMarkup(
  scene: SlideScene,
  options: SceneMarkupOptions,
  signal?: AbortSignal,
): Promise<SceneMarkupOutput> {
  return inSlices(sceneMarkup(scene, options), signal);
}

export function* sceneMarkup(scene: SlideScene, options: SceneMarkupOptions): Resumable<SceneMarkupOutput> {
  const issues: MarkupIssue[] = [];
  const { width, height, locale } = scene;
  // While a slide moves or is edited it is written too often to be put in order each time.
  const isStanding = options.surface === 'static' && !options.memo;
  const reading = isStanding ? readingIds(scene, paintScopeOf(options)) : undefined;
  const fonts = options.includeFontFaces === false ? '' : fontStyles(options, issues);

  const open = sectionOpening(scene, options, reading);
  const { canvas, modeled } = scene3dLayer(scene, options, issues);
  const slide = { width, height };
  const { surface, placeholders } = options;
  const covered = surface === 'editor' && placeholders ? coveredPrompts(scene, placeholders) : NONE;
  const context: NodeContext = { options, issues, slide, locale, modeled, covered, ...(reading && { reading }) };
  const behind = backgroundLayers(scene, context).map(unkeyed);
  const space = canvas ? [{ ...unkeyed(canvas), key: SCENE_3D_KEY }] : [];
  const parts = [...behind, ...(yield* nodeParts(scene, context)), ...space];
  const html = lazily(() => [open, ...parts.map((part) => part.html), '</section>'].join('\n'));
  return {
    open,
    parts,
    get html() {
      return html();
    },
    css: fonts ? `${fonts}\n${MATERIALIZED_SCENE_CSS}` : MATERIALIZED_SCENE_CSS,
    issues,
  };
}

const NONE: ReadonlySet<string> = new Set();

function unkeyed(layer: Markup): MarkupPart {
  return { html: printMarkup(layer) };
}

function fontStyles({ resources }: SceneMarkupOptions, issues: MarkupIssue[]): string {
  issues.push(
    ...resources.fontIssues.map(({ reference }): MarkupIssue => ({ code: 'missing-font', file: reference.path })),
  );
  return fontFaceRules(resources.fonts);
}
