import { expect, test } from 'vitest';
import { copySharedDocument, encodeDocument, encodeStateVector } from '../../shared/document/crdt.ts';
import { elementRegistry, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { writeSequenceValue } from '../../shared/document/entity-values.ts';
import { notesOf, sharedDocumentHandles, type SharedDocumentHandles } from '../../shared/document/layout.ts';
import { applyWindowUpdate } from '../../shared/document/window-updates.ts';
import { openPresentation } from './edits-fixture.ts';

const table = { id: 'grid', type: 'table', frame: { x: 0, y: 0 }, 'column-widths': [10] };

/** The slide after a window has changed its copy, deleting among what it wrote before. */
function changed(work: (window: SharedDocumentHandles) => void) {
  const { handles, slide } = openPresentation(
    { one: { objects: [table] } },
    { one: { title: 'Words', grid: '| a |\n| --- |\n| 1 |' } },
  );
  const window = sharedDocumentHandles(copySharedDocument(handles.doc));
  window.doc.transact(() => work(window));
  applyWindowUpdate(handles.doc, encodeDocument(window.doc, encodeStateVector(handles.doc)), 'window');
  return slide('one');
}

test('a window types where words are', () => {
  const slide = changed((window) => {
    const registry = elementRegistry(window.doc, 'one');
    const title = registry.words(registry.text.get('title')!);
    title.insert(1, 'New ');
    title.delete(5, 3);
    notesOf(window.slides.get('one')!)!.insert(0, 'Aloud');
    registry.words(registry.text.make('body', { [TEXT_ORDER]: 'a5' })).insert(0, 'First');
    registry.grid(registry.text.get('grid')!)!.get(0).setAttribute('any', 'thing');
  });
  expect(slide).toMatchObject({ notes: 'Aloud', text: { title: expect.stringContaining('New '), body: 'First' } });
});

test('nothing waits for an update that was lost', () => {
  const { handles } = openPresentation({ one: {} }, { one: { title: 'Words' } });
  const window = copySharedDocument(handles.doc);
  const registry = elementRegistry(window, 'one');
  const title = registry.words(registry.text.get('title')!);
  const updates: Uint8Array[] = [];
  window.on('update', (update: Uint8Array) => updates.push(update));
  title.insert(1, 'a');
  title.insert(2, 'b');
  title.delete(1, 1);
  const apply = (index: number) => applyWindowUpdate(handles.doc, updates[index]!, 'window');
  expect(() => apply(1)).toThrow(/missing/);
  expect(() => apply(2)).toThrow(/missing/);
  for (const index of updates.keys()) apply(index);
  expect(encodeDocument(handles.doc)).toEqual(encodeDocument(window));
});

test.each<[string, (window: SharedDocumentHandles) => void]>([
  ['the settings', ({ settings }) => writeSequenceValue(settings, 'theme', '../other')],
  ['a slide', ({ slides }) => writeSequenceValue(slides.get('one')!, 'layout', 'quote')],
  ['the notes as such', ({ slides }) => slides.get('one')!.delete('notes')],
  ['whether there is a slide', ({ slides }) => slides.delete('one')],
  ['who the presentation is', ({ meta }) => meta.set('id', 'mine')],
  ['anything unknown', ({ doc }) => doc.getText('elsewhere').insert(0, 'x')],
])('a window does not change %s by itself', (_, work) => {
  expect(() => changed(work)).toThrow(/by itself/);
});
