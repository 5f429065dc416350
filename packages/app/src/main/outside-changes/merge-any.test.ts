import { readdirSync, readFileSync } from 'node:fs';
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { assert, boolean, nat, property, uniqueArray } from 'fast-check';
import { expect, test } from 'vitest';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { mergeExternalDocument } from './merge-document.ts';

const examples = new URL('../../../bundled/examples/', import.meta.url);
const decks = readdirSync(examples).map((name) => {
  const text = (file: string) => readFileSync(new URL(`${name}/${file}`, examples), 'utf8');
  return readShared(text('presentation.velc'), text('slides.md'));
});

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
          const at = move % slides.length;
          const other = base.slides[(move * 7 + index) % base.slides.length]!;
          if (move % 3 === 0 && slides.length > 1) slides.splice(at, 1);
          else if (move % 3 === 1) slides[at] = { ...other, id: slides[at]!.id, ...section(slides[at]!) };
          else slides.unshift({ ...slides.splice(at, 1)[0]!, ...section(slides[0] ?? base.slides[0]!) });
        }
        return { ...base, slides };
      };
      const handles = sharedDocumentHandles(newSharedDocument());
      drained(buildSharedDocument(handles, { record: base }));
      mergeExternalDocument(handles, base, edited(ours))();
      const report = mergeExternalDocument(handles, base, edited(theirs), {
        overlaps: fileWins ? 'file-wins' : 'apart',
      })();
      if (report.overwrites) handles.doc.transact(report.overwrites);
      const { jsonText, markdownText } = writePresentationPair(readSharedPresentation(handles));
      readShared(jsonText, markdownText);
    }),
    { numRuns: Number(process.env.MERGE_RUNS ?? 40) },
  );
});

const section = ({ section: id }: SlideRecord) => (id === undefined ? {} : { section: id });
