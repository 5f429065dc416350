/** What it costs to have a presentation open: its document is built, read, and copied for the window. */
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { theme } from '@velmora/core/scene/made-slides';
import { buildSharedDocument } from './build.ts';
import { copySharedDocument, newSharedDocument } from './crdt.ts';
import { sharedDocumentHandles } from './layout.ts';
import { readSharedPresentation } from './read-presentation.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * Half of them are texts, so 300 slides make 9000 objects and 4500 texts.
 */
const OBJECTS = 30;

/** Every second object is a text. */
function deck(slides: number) {
  const frame = { x: 10, y: 20, width: 300, height: 200 };
  const ids = Array.from({ length: OBJECTS }, (_, index) => `object-${index}`);
  const objects = ids.map((id, index) => ({ id, type: index % 2 === 0 ? 'text' : 'shape', frame, rotation: 3 }));
  const texts = ids.filter((_, index) => index % 2 === 0);
  const names = Array.from({ length: slides }, (_, index) => `slide-${index}`);
  const page = (slide: string) => {
    // Slide and object are named in the words, so no two texts of the deck are alike.
    const words = texts.map((id) => `<!-- text: ${id} -->\nSome **bold** words on ${slide}, in ${id}\n`);
    return `\n<!-- slide: ${slide} -->\n\n${words.join('\n')}`;
  };
  const layout = 'plain';
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper' };
  return readCompositePresentation({
    root: '/deck',
    jsonText: JSON.stringify({ ...json, slides: Object.fromEntries(names.map((id) => [id, { layout, objects }])) }),
    markdownText: `---\nvelmora: "1.0"\nid: ${ID}\n---\n${names.map(page).join('')}`,
  });
}

/**
 * The build is a generator that stops after each slide. Nothing is written until something runs
 * it, so it is drained here before the handles are given away.
 */
function built(reading: ReturnType<typeof deck>) {
  const handles = sharedDocumentHandles(newSharedDocument());
  drained(buildSharedDocument(handles, reading, { theme }));
  return handles;
}

const sizes = [30, 300];
const unit = 'slides';

export const benchmarks = [
  {
    name: 'Shared document: built from the files',
    sizes,
    unit,
    // The files are read once, outside the returned function. That function can run many times
    // over the same reading, because each run fills a new document; a build refuses one that has
    // been written to.
    prepare(size: number) {
      const reading = deck(size);
      return () => built(reading);
    },
  },
  {
    name: 'Shared document: a copy, read for the first time',
    sizes,
    unit,
    // The copy is made within each run. Slides that didn't change are not read again from the same
    // document, so reading one copy repeatedly would show the cost of the first reading only once.
    prepare(size: number) {
      const { doc } = built(deck(size));
      return () => readSharedPresentation(sharedDocumentHandles(copySharedDocument(doc)));
    },
  },
];
