/*
 * Checks on slides of the bundled example decks that a state written over a slide in a shared
 * document reads back as that same state. The decks are read once, on loading; each run then
 * builds a document of its own and writes one to four states into it in turn, so that a later
 * write starts from what the one before left.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { assert, boolean, integer, nat, property } from 'fast-check';
import { expect, test } from 'vitest';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { slideState, type SlideState, writeSlideState } from './slide-state.ts';

const examples = new URL('../../../bundled/examples/', import.meta.url);
const decks = readdirSync(examples).map((name) => {
  const text = (file: string) => readFileSync(new URL(`${name}/${file}`, examples), 'utf8');
  const reading = readCompositePresentation({
    root: '/deck',
    jsonText: text('presentation.velc'),
    markdownText: text('slides.md'),
  });
  // Targets come from a built document, since a file may spell the same words differently and the
  // comparison would fail.
  const handles = sharedDocumentHandles(newSharedDocument());
  drained(buildSharedDocument(handles, reading));
  return { record: reading.record!, slides: readSharedPresentation(handles).slides };
});

/**
 * Only the first run of letters in a text is replaced; ids and their order stay.
 */
const reworded = (state: SlideState): SlideState => ({
  ...state,
  text: new Map(Array.from(state.text, ([id, words]) => [id, words.replace(/\p{L}+/u, 'New')])),
  notes: 'New',
});

test('a slide becomes any other one, and itself again', () => {
  assert(
    property(
      nat(decks.length - 1),
      nat(),
      nat(),
      integer({ min: 1, max: 4 }),
      boolean(),
      (deck, from, to, times, isKnown) => {
        const { record, slides } = decks[deck]!;
        const [first, second] = [slides[from % slides.length]!, slides[to % slides.length]!];
        const handles = sharedDocumentHandles(newSharedDocument());
        const alone = record.slides.filter(({ id }) => id === first.id);
        drained(buildSharedDocument(handles, { record: { ...record, slides: alone } }));
        const shown = () => slideState(readSharedPresentation(handles).slides[0]!);
        for (let time = 0; time < times; time++) {
          // Four times give the second slide, the first, the first reworded, then the second
          // again.
          const target = [slideState(second), slideState(first), reworded(slideState(first))][time % 3]!;
          // Left undefined, the writer reads the slide itself and never takes the short way for
          // mere rewording.
          const now = isKnown ? shown() : undefined;
          handles.doc.transact(() => writeSlideState(handles, first.id, target, undefined, now));
          expect(shown()).toEqual(target);
        }
      },
    ),
    { numRuns: 150 },
  );
});
