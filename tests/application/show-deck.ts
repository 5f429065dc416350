/**
 * A deck for whatever plays: the gallery with another transition behind each slide, and a film and a sound that wait for
 * their clicks. Steps, a loop and paragraphs that come one by one are the gallery's own.
 */
import { cp, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

/** In the order of the slides that are shown. The last slide leads nowhere. */
const SHOW_TRANSITIONS = [
  { type: 'cross-dissolve', duration: 0.6 },
  { type: 'push', duration: 0.6, direction: 'up' },
  { type: 'scroll', duration: 0.8 },
  { type: 'move-in', duration: 0.6, direction: 'right' },
  { type: 'reveal', duration: 0.6 },
  { type: 'wipe', duration: 0.6, direction: 'down' },
  { type: 'zoom', duration: 0.6 },
  { type: 'fade-through-color', duration: 0.8, color: '#202020' },
  { type: 'carry-over', duration: 0.8, match: 'word' },
  { type: 'none', start: 'automatically', delay: 0.5 },
  { type: 'push', duration: 0.6 },
  { type: 'carry-over', duration: 0.8 },
] as const;

const PLAYS = ['video', 'sound'].map((object) => ({
  id: `play-${object}`,
  cues: { start: { time: 0, type: 'play', object } },
}));

export async function copyShowDeck(folder: string): Promise<void> {
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const order = [...(await readFile(join(folder, 'slides.md'), 'utf8')).matchAll(/^<!-- slide: (\S+) -->/gm)];
  const shown = order.map(([, id]) => deck.slides[id!]).filter((slide) => !slide.skipped);
  for (const [index, transition] of SHOW_TRANSITIONS.entries()) shown[index].transition = transition;
  deck.slides.pictures.steps = PLAYS;
  await writeFile(file, JSON.stringify(deck));
}
