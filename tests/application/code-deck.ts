/** A presentation for formulas and diagrams, and what an author sees of them. */
import { cp, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { TestWindow } from './start-application.ts';

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');

/** Whether what is typed is drawn. */
export const PREVIEW = `document.querySelector('.code-picture-preview img')?.naturalWidth > 0`;

/** What the last picture of the slide is described as, once it is drawn. */
export const SHOWN = `(() => {
  const pictures = document.querySelector('.materialized-slide-host')?.shadowRoot.querySelectorAll('.vq-scene-media img');
  const last = [...pictures].at(-1);
  return last?.naturalWidth > 0 ? last.alt : null;
})()`;

/** Runs a command by its words. */
export async function command(window: TestWindow, words: string): Promise<void> {
  await window.press('Control+/');
  await window.type(words);
  await window.press('Enter');
}

/** One slide in the theme of the gallery, without any picture. */
export async function writeDeck(folder: string, more: readonly object[] = []): Promise<void> {
  await cp(join(GALLERY, 'themes'), join(folder, 'themes'), { recursive: true });
  const id = '1c9d3a52-6d1f-4b7e-8f0a-5b2e6c7d8e9f';
  const heading = { id: 'heading', type: 'text', frame: { x: 96, y: 72, width: 1728, height: 96 } };
  const slides = { plan: { layout: 'blank', objects: [heading, ...more] } };
  const deck = { velmora: '1.0', type: 'presentation', id, theme: 'basic', slides };
  await writeFile(join(folder, 'presentation.velc'), JSON.stringify(deck));
  const words = `---\nvelmora: "1.0"\nid: "${id}"\n---\n\n<!-- slide: plan -->\n\n<!-- text: heading -->\nPlan\n`;
  await writeFile(join(folder, 'slides.md'), words);
}
