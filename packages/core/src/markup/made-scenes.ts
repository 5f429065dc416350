/** Scenes for tests of markup, and what they are written with. */
import type { SceneMarkupOptions } from './types.ts';

export { MADE_BASE, MADE_STYLE, madeScene, madeShape, madeText } from '../scene/made-scenes.ts';

export function madeOptions(changes: Partial<SceneMarkupOptions> = {}): SceneMarkupOptions {
  return {
    resources: { records: {}, fonts: [], fontIssues: [], icons: {} },
    slideId: 'intro',
    surface: 'static',
    includeFontFaces: false,
    ...changes,
  };
}
