import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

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
    },
  },
});
