/** Slides with a title and three points each, for measuring. */
import { cp, mkdir, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

/**
 * Writes a whole presentation folder: a copy of the basic theme, presentation.velc with the list
 * of slides, and slides.md with their words. The two files belong together through this id and
 * through the slide names, so both are built from the same values.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const PUSH = { type: 'push', duration: 1 };

export const POINTS = ['A first point that says something', 'A second one with **bold** words', 'And a third one'];

/** @param isMoving each slide pushes the next one in, a second long */
export async function writePlainSlides(folder: string, count: number, isMoving = false): Promise<void> {
  // Names count from 1: a count of 3 gives slide-1 to slide-3.
  const names = Array.from({ length: count }, (_, index) => `slide-${index + 1}`);
  const words = names.map(
    (name) =>
      `<!-- slide: ${name} -->\n\n<!-- text: title -->\nThe title of ${name}\n<!-- text: body -->\n- ${POINTS.join('\n- ')}\n`,
  );
  // Spreading false adds nothing, so still slides have no transition field at all.
  const slides = Object.fromEntries(
    names.map((name) => [name, { layout: 'body', ...(isMoving && { transition: PUSH }) }]),
  );
  const deck = { velmora: '1.0', type: 'presentation', id: ID, theme: 'basic', slides };
  await mkdir(folder, { recursive: true });
  // The theme is found relative to the working directory, so this has to run from the root of the
  // repository.
  await cp(resolve('packages/app/bundled/themes/basic'), join(folder, 'themes/basic'), { recursive: true });
  await writeFile(join(folder, 'presentation.velc'), JSON.stringify(deck, null, 2));
  await writeFile(join(folder, 'slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${words.join('\n')}`);
}
