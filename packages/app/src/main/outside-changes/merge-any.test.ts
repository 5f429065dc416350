/*
 * Merges the state of a file into a shared document and checks that the result can be written as a
 * pair of texts and read again without errors. One test derives two random sets of slide edits
 * from the same base and merges them one after the other. The other puts values that don't fit
 * into a shared document, then checks that it can still be saved and that new notes from a file
 * still arrive. Both start from the bundled examples, which are read once, when the module loads.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { assert, boolean, nat, property, uniqueArray } from 'fast-check';
import { expect, test } from 'vitest';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument, SharedMap } from '../../shared/document/crdt.ts';
import { initSequenceValues, writeSequenceValue } from '../../shared/document/entity-values.ts';
import {
  type EntityMap,
  notesOf,
  type SharedDocumentHandles,
  sharedDocumentHandles,
} from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { newSlideMap } from '../../shared/document/write-slide.ts';
import { planExternalMerge } from './merge-document.ts';

const examples = new URL('../../../bundled/examples/', import.meta.url);
const decks = readdirSync(examples).map((name) => {
  const text = (file: string) => readFileSync(new URL(`${name}/${file}`, examples), 'utf8');
  return readShared(text('presentation.velc'), text('slides.md'));
});

/**
 * The expectation inside makes each call a check, so the tests also call this without using its
 * result. The record goes through a shared document first, which gives the base the form that
 * later reads have.
 */
function readShared(jsonText: string, markdownText: string): PresentationRecord {
  const { record, issues } = readCompositePresentation({ root: '/deck', jsonText, markdownText });
  expect(issues.filter(({ severity }) => severity === 'error')).toEqual([]);
  const handles = sharedDocumentHandles(newSharedDocument());
  drained(buildSharedDocument(handles, { record: record! }));
  return readSharedPresentation(handles);
}

/** Some slides of a deck, in an order, each perhaps with what another one shows. */
const edit = uniqueArray(nat(30), { maxLength: 5 });

test('whatever two sides make of a presentation, the merge gives files that can be read', () => {
  assert(
    property(nat(decks.length - 1), edit, edit, boolean(), (deck, ours, theirs, fileWins) => {
      const base = decks[deck]!;
      const edited = (moves: readonly number[]): PresentationRecord => {
        const slides: SlideRecord[] = [...base.slides];
        for (const [index, move] of moves.entries()) {
          // The place follows from the present length, as earlier moves may have removed slides.
          // With 4 slides and the moves 9 and 10, the first removes the slide at 1. The second
          // finds 3 slides and gives the one at 1 the content of base slide 71 % 4 = 3.
          const at = move % slides.length;
          const other = base.slides[(move * 7 + index) % base.slides.length]!;
          // The last slide left is never removed, so the list can't run empty. Such a move falls
          // through to the last branch, which puts a slide in front.
          if (move % 3 === 0 && slides.length > 1) slides.splice(at, 1);
          else if (move % 3 === 1) slides[at] = { ...other, id: slides[at]!.id, ...section(slides[at]!) };
          else slides.unshift({ ...slides.splice(at, 1)[0]!, ...section(slides[0] ?? base.slides[0]!) });
        }
        return { ...base, slides };
      };
      const handles = sharedDocumentHandles(newSharedDocument());
      drained(buildSharedDocument(handles, { record: base }));
      // Both merges get the same base, though the document already holds the first side's edits by
      // the second one. That is how the two sides come to differ from a common origin.
      planExternalMerge(handles, base, edited(ours)).commit();
      const report = planExternalMerge(handles, base, edited(theirs), {
        overlaps: fileWins ? 'file-wins' : 'apart',
      }).commit();
      // Overwrites come back as a function that has yet to be run, so the outcome is complete only
      // after this transaction.
      if (report.overwrites) handles.doc.transact(report.overwrites);
      const { jsonText, markdownText } = writePresentationPair(readSharedPresentation(handles));
      readShared(jsonText, markdownText);
    }),
    { numRuns: Number(process.env.MERGE_RUNS ?? 40) },
  );
});

const firstSlide = (handles: SharedDocumentHandles): EntityMap => handles.slides.values().next().value!;

test.each<readonly [string, (handles: SharedDocumentHandles) => void]>([
  ['an id that is no text', ({ meta }) => meta.set('id', new SharedMap())],
  ['an id that no file can have', ({ meta }) => meta.set('id', 'mine')],
  ['another type', ({ meta }) => meta.set('type', 'film')],
  ['a theme that no file can name', ({ settings }) => writeSequenceValue(settings, 'theme', '../theme')],
  ['something else than the settings', ({ settings }) => settings.set('sequence', 'none')],
  ['something else than a slide', ({ slides }) => slides.set(slides.keys().next().value!, 'none' as never)],
  [
    'a slide with an impossible id',
    ({ slides }) => slides.set('a/b', newSlideMap('b', sharedDocumentHandles(slides.doc!))),
  ],
  ['a slide without steps', (handles) => firstSlide(handles).set('steps', 'none')],
  ['a slide without notes', (handles) => firstSlide(handles).delete('notes')],
  ['a field without a name', (handles) => notesOf(firstSlide(handles))!.insertEmbed(0, { type: 'field' })],
  [
    'a text in thousands of quotes',
    (handles) => {
      const quotes = JSON.stringify(Array.from({ length: 5000 }, () => ({ start: true })));
      notesOf(firstSlide(handles))!.insert(0, '\nDeep', { block: 'paragraph', quotes });
    },
  ],
  [
    'a section that no file can have',
    ({ sections }) => {
      const section = new SharedMap<unknown>();
      initSequenceValues(section, { name: 'Two\nlines', colour: 'red' });
      sections.set('new', section);
    },
  ],
])('%s from somebody else in the room keeps nobody from saving, and from taking in files', (_, damage) => {
  const handles = sharedDocumentHandles(newSharedDocument());
  const base = decks[0]!;
  drained(buildSharedDocument(handles, { record: base }));
  readSharedPresentation(handles);
  handles.doc.transact(() => damage(handles));
  const { jsonText, markdownText } = writePresentationPair(readSharedPresentation(handles));
  readShared(jsonText, markdownText);

  // Starts from the undamaged base, so the notes are all that the file changes.
  const file = { ...base, slides: base.slides.map((slide) => ({ ...slide, notes: 'New' })) };
  planExternalMerge(handles, base, file).commit();
  const { slides } = readSharedPresentation(handles);
  // Ids and their order must match the file exactly, so a slide that the damage added may not show
  // up. Notes need only contain the new text, since words from the damage may stay beside it.
  expect(slides.map(({ id, notes }) => [id, notes])).toEqual(
    file.slides.map(({ id }) => [id, expect.stringContaining('New')]),
  );
});

/**
 * Gives an empty object when there is no section, so spreading it leaves the other slide's own
 * value in place instead of setting undefined.
 */
const section = ({ section: id }: SlideRecord) => (id === undefined ? {} : { section: id });
