/*
 * Checks what `movedDocument` makes of two copies of one shared document that were changed apart.
 * Each case builds a document, copies it, notes the state vector they share, changes the copies
 * and moves the work done here onto the other one. Unsound names, a foreign id and a save that
 * both sides took in are covered.
 */
import { randomUUID } from 'node:crypto';
import { drained } from '@velmora/core/base/resumable';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { buildSharedDocument } from '../../shared/document/build.ts';
import {
  copySharedDocument,
  encodeDocument,
  encodeStateVector,
  newSharedDocument,
} from '../../shared/document/crdt.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { writeSequenceValue } from '../../shared/document/entity-values.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { lineageOf } from '../collaboration/document-copies.ts';
import { KnownSaves } from './earlier-files/known-saves.ts';
import { movedDocument } from './moved-document.ts';

const record: PresentationRecord = {
  format: '1.0',
  type: 'presentation',
  id: randomUUID(),
  theme: 'paper',
  slides: [],
};

/** Joins a room whose document was damaged, or is another one. */
function joined(change: (theirs: SharedDocumentHandles) => void, hasSameFiles: boolean) {
  const handles = sharedDocumentHandles(newSharedDocument(false));
  drained(buildSharedDocument(handles, { record }));
  const theirs = sharedDocumentHandles(copySharedDocument(handles.doc, false));
  theirs.doc.transact(() => change(theirs));
  // Tells what this side already has, so the update for the same files carries just the rest. With
  // `onto`, the whole document is sent and `movedDocument` starts from a new one instead of
  // looking for common ground.
  const asked = encodeStateVector(handles.doc);
  const plan = hasSameFiles
    ? { update: encodeDocument(theirs.doc, asked), asked }
    : { update: encodeDocument(theirs.doc), asked, onto: lineageOf(theirs.doc) };
  const here = { handles, document: readSharedPresentation(handles), theme, saves: new KnownSaves() };
  return movedDocument(here, { ...plan, isViewed: false });
}

test.each([true, false])(
  'an id and a theme that no file can have keep nobody out of a room (same files: %s)',
  (same) => {
    // The id is mended before the two ids are compared, otherwise `mine` would count as another
    // presentation and give null.
    const moved = joined(({ meta, settings }) => {
      meta.set('id', 'mine');
      writeSequenceValue(settings, 'theme', '../theme');
    }, same);
    expect(moved && readSharedPresentation(moved.handles)).toMatchObject({ id: record.id, theme: record.theme });
    // A well-formed UUID isn't mended, so here the ids do differ.
    expect(joined(({ meta }) => meta.set('id', randomUUID()), same)).toBeNull();
  },
);

test.each([
  ['stays deleted when he has done that since', 'One two three cherry apple', 'One two three', 'One two three apple'],
  ['stands once when a word beside it was deleted here', 'One two cherry', 'One two three cherry', 'One two cherry'],
])('a word that came with a save of somebody out of reach %s', (_, ours, his, both) => {
  const said = (title: string): PresentationRecord => {
    return { ...record, slides: [{ id: 'a', layout: 'plain', skipped: false, objects: {}, text: { title } }] };
  };
  const handles = sharedDocumentHandles(newSharedDocument(false));
  drained(buildSharedDocument(handles, { record: said('One two three') }));
  const theirs = sharedDocumentHandles(copySharedDocument(handles.doc, false));
  const asked = encodeStateVector(handles.doc);
  // Replaces the whole tail of the title, so words that both sides have are separate insertions in
  // the two documents, not shared ones.
  const type = ({ doc, saves }: SharedDocumentHandles, title: string) => {
    const registry = elementRegistry(doc, 'a');
    const text = registry.words(registry.text.get('title')!);
    text.delete(4, text.length - 4);
    text.insert(4, title.slice('One'.length));
    // Both documents list the same save with equal `json` and `markdown`, and it came after
    // `asked`. That makes its text the base of the merge instead of the older common state.
    saves.set('his', { n: 1, json: 'json', markdown: 'markdown' });
  };
  type(handles, ours);
  type(theirs, his);
  const saves = new KnownSaves();
  // With "One two three cherry" as the base, the first case reads as "apple" added here and
  // "cherry" deleted there. From "One two three", "cherry" would look newly typed here and come
  // back.
  saves.note('his', said('One two three cherry'));
  const here = { handles, document: readSharedPresentation(handles), theme, saves };
  const moved = movedDocument(here, { update: encodeDocument(theirs.doc, asked), asked, isViewed: false });
  expect(readSharedPresentation(moved!.handles).slides[0]!.text.title).toBe(both);
});
