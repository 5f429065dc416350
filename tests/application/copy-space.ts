/** A presentation of one slide: the one of the gallery that stands in space. Its model turns for a short while. */
import { cp, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

/** @param seconds of its step */
export async function copySpace(folder: string, seconds?: number): Promise<void> {
  await copySlide(folder, 'space');
  await shortenFilm(folder, seconds);
}

/** Without a graphics card each frame of the model takes its time. */
export async function shortenFilm(folder: string, seconds = 0.2): Promise<void> {
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  deck.slides.space.steps[0].curves['tree.rotation.y'].keyframes.round.time = seconds;
  await writeFile(file, JSON.stringify(deck));
}

/** The gallery with one slide that isn't skipped. */
export async function copySlide(folder: string, shown: string): Promise<void> {
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  for (const [id, slide] of Object.entries<{ skipped?: boolean }>(deck.slides)) if (id !== shown) slide.skipped = true;
  await writeFile(file, JSON.stringify(deck));
}

/**
 * A presentation of many slides in space, one for each transition. Each begins with the model in another place, which then
 * turns as the slide's only click.
 */
export async function copySpaces(
  folder: string,
  transitions: readonly Readonly<Record<string, unknown>>[],
): Promise<void> {
  await copySpace(folder);
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const words = await readFile(join(folder, 'slides.md'), 'utf8');
  const mark = '<!-- slide: space -->';
  const place = words.indexOf(mark);
  const { space } = deck.slides;
  deck.slides = {};
  const ids = [...transitions, undefined].map((transition, index) => {
    const slide = structuredClone(space);
    const tree = slide.objects.find(({ id }: { id: string }) => id === 'tree');
    tree.position.x = index % 2 === 0 ? 420 : 1240;
    tree.rotation = { x: 0, y: 60 * index, z: 0 };
    slide.steps[0].curves['tree.rotation.y'].keyframes.round.value = 60 * index + 120; // a quarter turn would look like none
    slide.transition = transition ?? { type: 'none' };
    deck.slides[`space-${index}`] = slide;
    return `space-${index}`;
  });
  await writeFile(file, JSON.stringify(deck));
  const slides = ids.map((id) => words.slice(place).replace(mark, `<!-- slide: ${id} -->`));
  await writeFile(join(folder, 'slides.md'), words.slice(0, words.indexOf('<!--')) + slides.join('\n'));
}
