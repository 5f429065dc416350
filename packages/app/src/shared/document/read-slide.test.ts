/*
 * Writes one sample slide into a fresh shared document, changes stored values directly, and checks
 * what reading it gives back. Most tests start from `written`, whose `read` goes through
 * `readSlideRecord` each time, without the cache of the whole presentation. They cover deleted
 * objects and steps, hidden words, values that can't be read, values of a newer format, and a
 * slide written a second time. The last test follows changes through `afterTransaction` to the
 * slides they touch and to the file references that are rewritten. Each test has its own document,
 * so their order doesn't matter.
 */
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { changedSlideIds, type TypeChanges } from './changed-slides.ts';
import { newSharedDocument, type Transaction } from './crdt.ts';
import { elementRegistry } from './element-registry.ts';
import { readSequenceValues, writeSequenceValue, writeSequenceValues } from './entity-values.ts';
import { renameFileReferences, rewriteFileReferences } from './file-references.ts';
import { DELETED, sharedDocumentHandles, stepsOf } from './layout.ts';
import { animationKeysOfObjects } from './read-animation.ts';
import { hidingValue, readSlideRecord } from './read-slide.ts';
import { initialValueKey, overrideKey, removalKey } from './slide-keys.ts';
import { slideReaders } from './slide-readers.ts';
import { REMOVED_WITH } from './stored-values.ts';
import { newSlideMap, prepareSlideValues, writeSlideElements } from './write-slide.ts';

const frame = { x: 0, y: 0, width: 10, height: 10 };
/**
 * The keyframe's id is built from the object alone, so `note` has the keyframe `note-1` in both
 * steps of the sample.
 */
const fade = (objectId: string) => ({
  target: { objectId, parameter: 'opacity' },
  keyframes: [{ id: `${objectId}-1`, time: 1, value: 1 }],
});
/**
 * The parts overlap on purpose for the tests below: `photo` and `logo` name the same file, step
 * `one` animates only `note` while `two` animates `photo` as well, and `title` has words but no
 * entry among the objects.
 */
const record: SlideRecord = {
  id: 's1',
  layout: 'title',
  skipped: false,
  objects: {
    photo: { type: 'own', object: { id: 'photo', type: 'image', frame }, file: 'media/a.png' },
    note: { type: 'own', object: { id: 'note', type: 'text', frame } },
    logo: { type: 'override', properties: { file: 'media/a.png' } },
  },
  initial: [{ target: { objectId: 'note', parameter: 'opacity' }, value: 0 }],
  steps: [
    { id: 'one', minDuration: 0, curves: [fade('note')] },
    { id: 'two', minDuration: 0, curves: [fade('note'), fade('photo')] },
  ],
  text: { note: 'Note', title: 'Title' },
};

function written(slide: SlideRecord = record) {
  const handles = sharedDocumentHandles(newSharedDocument());
  const map = newSlideMap(slide.id, handles);
  handles.doc.transact(() => {
    handles.slides.set(slide.id, map);
    writeSlideElements(
      map,
      prepareSlideValues(slide, () => 'rich-text'),
    );
  });
  return {
    ...handles,
    slide: map,
    registry: elementRegistry(handles.doc, 's1'),
    // Bound to the map made here. If another map is later set under the same id, this still reads
    // the first one.
    read: () => readSlideRecord('s1', map),
  };
}

test('an object that is deleted goes with its words and its animation', () => {
  const { slide, registry, read } = written();
  expect(read().record).toEqual(record);
  const keys = animationKeysOfObjects(slide, new Set(['note']));
  // `note` has one event in each step, which makes two. Only `one` is listed as left with nothing,
  // because `two` still animates `photo`.
  expect([keys.initial, keys.events.length, keys.steps]).toEqual([[initialValueKey('note.opacity')], 2, ['one']]);

  writeSequenceValue(registry.own('note')!, DELETED, true);
  const { record: left, deletedObjects, deletedWords } = read();
  expect([Object.keys(left.objects), left.text, left.initial]).toEqual([
    ['logo', 'photo'],
    { title: 'Title' },
    undefined,
  ]);
  // The step `one` stays in the record with no curves, and `two` keeps that of `photo`. Reading
  // leaves out the deleted object's curves but doesn't remove the emptied step.
  expect(left.steps?.map(({ curves }) => curves.length)).toEqual([0, 1]);
  expect([deletedObjects, deletedWords]).toEqual([new Set(['note']), new Set(['note'])]);
});

test('words go and come back with the inherited object that shows them', () => {
  const { slide, read } = written();
  // Only a removal key on the slide is written. The words themselves stay stored, which is why
  // clearing the key brings back the full record.
  writeSequenceValue(slide, removalKey('title'), hidingValue(0));
  expect([read().record.text, read().hiddenWords]).toEqual([{ note: 'Note' }, new Set(['title'])]);
  writeSequenceValue(slide, removalKey('title'), undefined);
  expect(read().record).toEqual(record);
});

test('values that nobody can read stand beside the record and cost no other', () => {
  const { slide, registry, read } = written();
  writeSequenceValues(slide, [
    ['layout', 7],
    ['transition', { type: 'unknown' }],
    [initialValueKey('note.nothing'), { value: 1 }],
  ]);
  writeSequenceValues(registry.own('photo')!, [['rotation', 'askew']]);
  writeSequenceValue(registry.own('note')!, 'frame', 'nowhere');
  const step = stepsOf(slide)!.get('two')!;
  writeSequenceValue(step, 'event:note-1', { kind: 'keyframe', target: 'note.opacity', time: 'late', value: 1 });
  const { record: read7 } = read();
  // A layout that isn't usable is shown as `blank`, and the stored 7 is kept beside it.
  expect(read7).toMatchObject({ layout: 'blank', unreadable: { layout: 7, transition: { type: 'unknown' } } });
  expect(read7.objects.photo).toMatchObject({ ...record.objects.photo, unreadable: { rotation: 'askew' } });
  // `photo` can do without its bad rotation and is still shown, but `note` has no usable frame and
  // becomes an unread object. Its initial opacity survives all the same, while the one for the
  // unknown parameter is dropped.
  expect([read7.unreadObjects, read7.initial]).toEqual([['note'], record.initial]);
  const note = { id: 'note', type: 'text', frame: 'nowhere' };
  expect(read7.unreadableObjects).toEqual([
    ['photo', undefined],
    ['note', note],
  ]);
  // The bad time costs `note` its only keyframe in this step and so its curve; the curve of
  // `photo` is untouched.
  expect(read7.steps?.[1]?.curves).toEqual([fade('photo')]);
});

test('what only a newer format knows of an object or slide is shown as far as possible, and stays as it is', () => {
  const { slide, registry } = written();
  const tilted = { ...frame, tilt: 4 };
  writeSequenceValues(registry.own('photo')!, [
    ['glow', 3],
    ['frame', tilted],
  ]);
  writeSequenceValue(slide, 'background', { type: 'color', color: '#ffffff', grain: 2 });
  const read = readSlideRecord('s1', slide, { reading: { newerMinor: { kept: false } } }).record;
  // The frame is shown without `tilt`, yet kept whole in `unreadable`. For the background only the
  // unknown `grain` is kept there.
  expect(read.objects.photo).toMatchObject({
    object: { frame },
    unreadable: { glow: 3, frame: tilted },
  });
  expect(read).toMatchObject({ background: {}, unreadable: { background: { grain: 2 } } });
});

test('an initial value waits for the step that took it along', () => {
  const { slide, read } = written();
  const key = initialValueKey('note.opacity');
  // The step `one` still exists at first, so the value counts as an ordinary initial one. Deleting
  // that step moves it to `keptInitial`.
  writeSequenceValue(slide, key, { value: 0, [REMOVED_WITH]: ['one'] });
  expect([read().record.initial?.length, read().keptInitial]).toEqual([1, []]);
  writeSequenceValue(stepsOf(slide)!.get('one')!, DELETED, true);
  expect([read().record.initial, read().keptInitial.length]).toEqual([undefined, 1]);
});

test('a slide that is written again holds nothing of what it was', () => {
  const { doc, slide, slides, read } = written();
  writeSequenceValue(slide, DELETED, true);
  const again = newSlideMap('s1', sharedDocumentHandles(doc));
  slides.set('s1', again);
  const next: SlideRecord = {
    ...record,
    objects: { note: record.objects.note! },
    text: { note: '' },
    steps: [],
    initial: [],
  };
  writeSlideElements(
    again,
    prepareSlideValues(next, () => 'rich-text'),
  );
  // Empty `steps` and `initial` are missing from the record that is read, whereas the empty words
  // of `note` remain as an empty string.
  expect(readSlideRecord('s1', again).record).toEqual({
    id: 's1',
    layout: 'title',
    skipped: false,
    objects: next.objects,
    text: { note: '' },
  });
  // The replaced map can still be held by somebody, so reading it must not fail.
  expect(() => read()).not.toThrow();
});

test('a change tells its slide, its readers, and the files that it names', () => {
  const handles = written();
  const { doc, slide, registry } = handles;
  const told: string[] = [];
  slideReaders(doc).set('s1', { changed: () => told.push('changed') });
  const changes: TypeChanges[] = [];
  doc.on('afterTransaction', ({ changed }: Transaction) => changes.push(new Map(changed)));

  registry.words(registry.own('note')!).insert(0, 'More ');
  // The first reader didn't ask for words, so typing doesn't reach it. The second did, and is told
  // of the next insertion and of the new file: two calls in all.
  expect(told).toEqual([]);
  slideReaders(doc).set('s1', { changed: () => told.push('words'), readsByWords: true });
  registry.words(registry.own('note')!).insert(0, 'Even ');
  doc.transact(() => writeSequenceValue(registry.own('photo')!, 'file', 'media/b.png'));
  expect(told).toEqual(['words', 'words']);
  expect(changes.map((each) => [...changedSlideIds(each, handles, true)])).toEqual([['s1'], ['s1'], ['s1']]);

  const rename = (path: string) => path.replace('media/', 'media/new-');
  expect(renameFileReferences(handles, (path) => path)).toEqual([]);
  // The first change only touched words and names no file, so nothing is rewritten. The third set
  // the file of `photo`, and just that reference is renamed; `logo` keeps `media/a.png` because it
  // wasn't part of the change.
  expect(rewriteFileReferences(handles, changes[0], rename, 'test')).toBe(false);
  expect(rewriteFileReferences(handles, changes[2], rename, 'test')).toBe(true);
  expect(readSequenceValues(registry.own('photo')!).file).toBe('media/new-b.png');
  expect(readSequenceValues(slide)[overrideKey('logo', 'file')]).toBe('media/a.png');
  const owners: unknown[] = [];
  // Without changes to narrow it down, every file reference is visited. The callback notes the
  // owner and returns the path as it was.
  rewriteFileReferences(handles, undefined, (path, owner) => (owners.push(owner), path), 'test');
  expect(owners).toEqual([
    { slideId: 's1', objectId: 'logo', key: 'file' },
    { slideId: 's1', objectId: 'photo', key: 'file' },
  ]);
});
