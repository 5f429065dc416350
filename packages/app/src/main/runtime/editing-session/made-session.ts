/** For tests: a presentation of two slides that is open in a window, and somebody in the room who changes it. */
import { mkdir, mkdtemp, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { theme } from '@velmora/core/scene/made-slides';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  encodeStateVector,
} from '../../../shared/document/crdt.ts';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { sharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { readSharedPresentation } from '../../../shared/document/read-presentation.ts';
import { DocumentHost } from '../../documents/document-host.ts';
import type { KeptVersion } from '../../documents/kept-words.ts';
import { planExternalMerge } from '../../outside-changes/merge-document.ts';
import { EditingSession } from './session.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

/** @param whenOver tells what is left to do when the test is over */
export async function openSession(
  whenOver: (end: () => Promise<void>) => void,
  onWordsKept?: (version: KeptVersion) => void,
) {
  // Each session has a folder of its own, with the presentation in "talk" and the host's state
  // beside it, so tests don't meet each other's files.
  const root = await realpath(await mkdtemp(join(tmpdir(), 'lost-words-')));
  await mkdir(join(root, 'talk'));
  const frame = { x: 0, y: 0, width: 500, height: 200 };
  // Tests rely on this content: slide "a" comes first and has the text objects "one" and "two",
  // while "b" has no objects.
  const objects = ['one', 'two'].map((id) => ({ id, type: 'text', frame }));
  const slides = { a: { layout: 'plain', objects }, b: { layout: 'plain' } };
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides };
  await writeFile(join(root, 'talk/presentation.velc'), JSON.stringify(json));
  // The markers repeat the slide and object ids of the JSON, which is how the words find their
  // objects.
  const texts = '<!-- slide: a -->\n\n<!-- text: one -->\nOne\n<!-- text: two -->\nTwo\n\n<!-- slide: b -->\n';
  await writeFile(join(root, 'talk/slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${texts}`);
  // Gives the same theme for any key, so no theme files are needed.
  const resolveTheme = async () => ({ theme, revision: '1' });
  const host = await DocumentHost.open(join(root, 'talk'), {
    stateDirectory: join(root, 'state'),
    resolveTheme,
    ...(onWordsKept && { onWordsKept }),
  });
  const nothing = () => undefined;
  const hooks = {
    seal: async () => undefined,
    published: nothing,
    updated: nothing,
    replaced: nothing,
    report: nothing,
  };
  const session = await EditingSession.open(host, 'session', hooks);
  // Closing comes before the removal of the folder. A test may have closed the session itself, in
  // which case this is a second close.
  whenOver(async () => {
    await session.close({ discard: true });
    await rm(root, { recursive: true });
  });
  return session;
}

export type Slides = ReturnType<typeof readSharedPresentation>['slides'];

/** Somebody in the room does it. */
export function colleague({ host: { handles } }: EditingSession, change: (slides: Slides) => Slides): void {
  // The change is made on a copy and merged there against the copy's own earlier state. Only what
  // the host's document doesn't have yet is then encoded and applied to it under the room's
  // origin, so it arrives as the work of somebody else and not as an edit of this session.
  const theirs = sharedDocumentHandles(copySharedDocument(handles.doc));
  const base = readSharedPresentation(theirs);
  planExternalMerge(theirs, base, { ...base, slides: change(base.slides) }).commit();
  const update = encodeDocument(theirs.doc, encodeStateVector(handles.doc));
  applyCheckedUpdate(handles.doc, update, ORIGINS.room);
}

/** The author writes on behind "One", in his window as it is now. What comes back sends that to the host. */
export function typist(session: EditingSession, words = ' more'): () => Promise<number> {
  // The page is copied when typist is called, not when the letters are sent. A deletion in between
  // is therefore unknown to it, and the letters go to an object that is gone by then.
  const page = copySharedDocument(session.host.handles.doc);
  // Taken before the insertion, so the update holds just the new letters.
  const known = encodeStateVector(page);
  const registry = elementRegistry(page, 'a');
  registry.words(registry.text.get('one')!).insert(4, words);
  return () =>
    session.applyDocumentUpdate({
      document: session.documentState.document,
      sequence: 1,
      update: encodeDocument(page, known),
      words: { slideId: 'a', objectId: 'one' },
    });
}
