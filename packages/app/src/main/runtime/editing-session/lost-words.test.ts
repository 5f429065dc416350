import { mkdir, mkdtemp, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { theme } from '@velmora/core/scene/made-slides';
import { readVersions, readVersionTexts } from '@velmora/storage/versions/saved-versions';
import { expect, onTestFinished, test } from 'vitest';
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

async function open(onWordsKept?: (version: KeptVersion) => void) {
  const root = await realpath(await mkdtemp(join(tmpdir(), 'lost-words-')));
  await mkdir(join(root, 'talk'));
  const frame = { x: 0, y: 0, width: 500, height: 200 };
  const objects = ['one', 'two'].map((id) => ({ id, type: 'text', frame }));
  const slides = { a: { layout: 'plain', objects }, b: { layout: 'plain' } };
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides };
  await writeFile(join(root, 'talk/presentation.velc'), JSON.stringify(json));
  const texts = '<!-- slide: a -->\n\n<!-- text: one -->\nOne\n<!-- text: two -->\nTwo\n\n<!-- slide: b -->\n';
  await writeFile(join(root, 'talk/slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${texts}`);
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
  onTestFinished(async () => {
    await session.close({ discard: true });
    await rm(root, { recursive: true });
  });
  return session;
}

type Slides = ReturnType<typeof readSharedPresentation>['slides'];

/** Somebody in the room does it. */
function colleague({ host: { handles } }: EditingSession, change: (slides: Slides) => Slides): void {
  const theirs = sharedDocumentHandles(copySharedDocument(handles.doc));
  const base = readSharedPresentation(theirs);
  planExternalMerge(theirs, base, { ...base, slides: change(base.slides) }).commit();
  const update = encodeDocument(theirs.doc, encodeStateVector(handles.doc));
  applyCheckedUpdate(handles.doc, update, ORIGINS.room);
}

const without = (entries: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(Object.entries(entries).filter(([id]) => id !== 'one'));

test.each([
  ['slide', (slides: Slides) => slides.slice(1)],
  [
    'object',
    ([slide, ...slides]: Slides) =>
      [{ ...slide!, objects: without(slide!.objects), text: without(slide!.text) }, ...slides] as Slides,
  ],
])('the %s that a colleague deletes under a writing hand comes back with the last letters', async (what, change) => {
  const session = await open();
  const { core } = session.host;
  colleague(session, change);
  expect(core.document.slides[0]!.text.one).toBeUndefined();

  const answer = await session.lostWords({ slideId: 'a', objectId: 'one', markdown: 'One more' });
  expect(answer).toMatchObject({ step: expect.any(String), isSlide: what === 'slide' });
  expect(await session.undo(undefined, { step: answer.step! })).toMatchObject({ status: 'applied' });
  expect(core.document.slides.map(({ id, text }) => [id, text])).toEqual([
    ['a', { one: 'One more', two: 'Two' }],
    ['b', {}],
  ]);
  expect(Object.keys(core.document.slides[0]!.objects)).toEqual(['one', 'two']);
  await session.redo();
  expect(core.document.slides[0]?.text.one).toBeUndefined();
  expect(await session.lostWords({ slideId: 'b' })).toEqual({});
});

test.each([
  ['are just written', false, false],
  ['come late', true, false],
  ['come late to words that the window has told of', true, true],
])('letters that %s are kept once when a colleague deletes their slide', async (_, isLate, isTold) => {
  const kept: KeptVersion[] = [];
  const session = await open((version) => void kept.push(version));
  const { handles } = session.host;
  const page = copySharedDocument(handles.doc);
  const known = encodeStateVector(page);
  const registry = elementRegistry(page, 'a');
  registry.words(registry.text.get('one')!).insert(4, ' more');
  const type = () =>
    session.applyDocumentUpdate({
      document: session.documentState.document,
      sequence: 1,
      update: encodeDocument(page, known),
      words: { slideId: 'a', objectId: 'one' },
    });
  if (!isLate) await type();
  colleague(session, (slides) => slides.slice(1));
  if (isTold) await session.lostWords({ slideId: 'a', objectId: 'one', markdown: 'One more' });
  if (isLate) await type();
  const { root } = session;
  await session.close();
  expect(kept).toHaveLength(isTold ? 0 : 1);
  const { versions } = await readVersions(root);
  const texts = await Promise.all(versions.map((version) => readVersionTexts(version)));
  expect(texts.map(({ markdownText }) => /One more[^]*Two/.test(markdownText))).toEqual(isTold ? [] : [true]);
});
