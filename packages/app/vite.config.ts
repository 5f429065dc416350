import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig, type Rolldown } from 'vite';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/**
 * What several pages begin with. Every file is a request that a new window waits for, so small ones are joined, even if
 * some pages load a little that they don't use.
 */
const SHARED = {
  name: 'shared',
  test: /\.[cm]?[jt]sx?$/,
  tags: ['$initial' as const],
  minShareCount: 2,
  entriesAware: true,
  entriesAwareMergeThreshold: 30_000,
};

/** Pages that only show slides. What they share stands in files without controls, which they needn't wait for. */
const SLIDE_PAGES = ['slides-page', 'show-page', 'movie-page', 'inspection-page', 'piece-page'];

let onSlidePages: ReadonlySet<string> | undefined;

function reachedFromSlidePages(modules: Rolldown.ChunkingContext): ReadonlySet<string> {
  const reached = new Set(SLIDE_PAGES.map((name) => at(`src/renderer/${name}.html`)));
  for (const id of reached) for (const imported of modules.getModuleInfo(id)?.importedIds ?? []) reached.add(imported);
  return reached;
}

const SHARED_BY_SLIDE_PAGES = {
  ...SHARED,
  debugName: 'shared by slide pages',
  name: (id: string, modules: Rolldown.ChunkingContext) =>
    (onSlidePages ??= reachedFromSlidePages(modules)).has(id) ? 'shared' : null,
};

/** The name of a shared file goes on with all pages that begin with it. */
const shortName = (name: string) => name.split(/[~.]/)[0]!;

/** Each HTML file beside this list is a page of its own. Addresses are relative: a page's address begins with its secret. */
export default defineConfig({
  root: at('src/renderer'),
  base: './',
  plugins: [react()],
  build: {
    outDir: at('../../.build/pages'),
    emptyOutDir: true,
    target: 'chrome140',
    modulePreload: { polyfill: false },
    chunkSizeWarningLimit: Infinity, // they come from this very computer
    rolldownOptions: {
      input: {
        editor: at('src/renderer/editor.html'),
        settings: at('src/renderer/settings.html'),
        themes: at('src/renderer/themes.html'),
        about: at('src/renderer/about.html'),
        'controls-gallery': at('src/renderer/controls-gallery.html'),
        'getting-started': at('src/renderer/getting-started.html'),
        'whats-new': at('src/renderer/whats-new.html'),
        'slides-page': at('src/renderer/slides-page.html'),
        'show-page': at('src/renderer/show-page.html'),
        'movie-page': at('src/renderer/movie-page.html'),
        'inspection-page': at('src/renderer/inspection-page.html'),
        'piece-page': at('src/renderer/piece-page.html'),
      },
      output: {
        codeSplitting: { groups: [SHARED_BY_SLIDE_PAGES, SHARED] },
        strictExecutionOrder: true, // joined files import each other
        chunkFileNames: ({ name }) => `assets/${shortName(name)}-[hash].js`,
        assetFileNames: ({ names: [name = ''] }) => `assets/${shortName(name)}-[hash][extname]`,
      },
    },
  },
});
