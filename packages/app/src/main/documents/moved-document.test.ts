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
import { writeSequenceValue } from '../../shared/document/entity-values.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { lineageOf } from '../collaboration/document-copies.ts';
import { KnownSaves } from './known-saves.ts';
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
    const moved = joined(({ meta, settings }) => {
      meta.set('id', 'mine');
      writeSequenceValue(settings, 'theme', '../theme');
    }, same);
    expect(moved && readSharedPresentation(moved.handles)).toMatchObject({ id: record.id, theme: record.theme });
    expect(joined(({ meta }) => meta.set('id', randomUUID()), same)).toBeNull();
  },
);
