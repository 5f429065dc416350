/*
 * Checks the history of one session against a real shared document: what counts as a step, which
 * step undo and redo choose, and what they leave alone. The tests change the document under
 * different origins, since these tell the history whether the author, another program, the room or
 * a followed history made a change. Others in the room are played by a copy of the document, whose
 * update is then applied to the first one. Most expectations compare the text or the whole state
 * before and after a turn, so the order of the calls within a test matters.
 */
import { randomUUID } from 'node:crypto';
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import type { CommentRecord, PresentationRecord } from '@velmora/core/presentation/file/records';
import { theme } from '@velmora/core/scene/made-slides';
import { array, assert, constantFrom, nat, property, record } from 'fast-check';
import { expect, test, vi } from 'vitest';
import { applyCheckedUpdate, copySharedDocument, encodeDocument } from '../../shared/document/crdt.ts';
import { elementRegistry, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { orderKeyBetween } from '../../shared/document/order-keys.ts';
import { writeSequenceValues } from '../../shared/document/entity-values.ts';
import { DELETED, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { readGridTable, writeTableEdit } from '../../shared/document/tables/grid.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { openPresentation } from '../edits/edits-fixture.ts';
import { runOperation } from '../edits/run-operation.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { SessionHistory } from './session-history.ts';

const box = { id: 'box', type: 'shape', frame: { x: 0, y: 0, width: 10, height: 10 } };

/**
 * A fresh document with its own history for each call, so that no step leaks from one test or
 * random run into the next.
 */
function edited() {
  const presentation = openPresentation({ one: { objects: [box] }, two: {} }, { one: { title: 'Words' } });
  const { handles, read } = presentation;
  const history = new SessionHistory({
    doc: handles.doc,
    session: 'session',
    document: read,
    selection: () => EMPTY_SELECTION,
  });
  // Inserts at the very beginning, so later words stand before earlier ones. With the default
  // origin it belongs inside `history.record`; with `ORIGINS.outside` it becomes a step without
  // being recorded.
  const type = (words: string, origin: string = ORIGINS.historyMirror) => {
    const registry = elementRegistry(handles.doc, 'one');
    handles.doc.transact(() => registry.words(registry.text.get('title')!).insert(0, words), origin);
  };
  // Only ids, objects and texts count when states are compared; a difference in any other field of
  // a slide goes unnoticed here.
  const frames = ({ slides }: PresentationRecord) => slides.map(({ id, objects, text }) => ({ id, objects, text }));
  return { ...presentation, history, type, state: () => JSON.stringify(frames(read())) };
}

test('any steps are undone one by one to where each began, and redone', () => {
  const step = record({
    kind: constantFrom('move', 'type', 'run', 'insert', 'delete', 'outside', 'nothing'),
    value: nat(9),
  });
  assert(
    property(array(step, { maxLength: 8 }), (steps) => {
      const { history, run, type, state, read } = edited();
      // `states[n]` is how the document looks after n steps, with the beginning at 0. The loops
      // below rely on there being exactly one entry more than there are steps.
      const states = [state()];
      const done = (change: string | undefined) => {
        // A joined change belongs to the step before it, so it replaces the last state: two runs
        // that join turn [start, first] into [start, both]. Without a change there is no step, and
        // no state may be added either.
        if (change === 'joined') states[states.length - 1] = state();
        else if (change !== undefined) states.push(state());
      };
      for (const [index, { kind, value }] of steps.entries()) {
        // The index makes the frame differ from that of every earlier round and from the box's own
        // x of 0, so a move always changes something.
        const frame = { ...box.frame, x: 20 + index };
        const request = { name: kind, ...(kind === 'run' && { key: 'run' }) };
        if (kind === 'outside') {
          type(`${value}`, ORIGINS.outside);
          states.push(state());
          continue;
        }
        const { change } = history.record(request, () => {
          if (kind === 'type' || kind === 'run') type(`${value}`);
          // An earlier round may have deleted the box. Then the work does nothing, and `record`
          // reports no change.
          if (kind === 'move' && 'box' in read().slides[0]!.objects) {
            run({ type: 'transformObjects', slideId: 'one', transforms: [{ objectId: 'box', frame }] });
          }
          if (kind === 'insert') run({ type: 'insertObject', slideId: 'one', object: { type: 'shape', frame } });
          if (kind === 'delete' && 'box' in read().slides[0]!.objects) {
            run({ type: 'deleteObjects', slideId: 'one', objectIds: ['box'] });
          }
        });
        done(change);
      }
      // Checks the state first and then undoes, down to index 1: four states take three undos. One
      // more undo must then find nothing and answer `undefined`.
      for (let at = states.length - 1; at > 0; at--) {
        expect(state()).toBe(states[at]);
        expect(history.turn('undo')?.isTurned).toBe(true);
      }
      expect([state(), history.turn('undo')]).toEqual([states[0], undefined]);
      for (const expected of states.slice(1)) {
        expect(history.turn('redo')?.isTurned).toBe(true);
        expect(state()).toBe(expected);
      }
      expect(history.turn('redo')).toBeUndefined();
    }),
    { numRuns: 200 },
  );
});

// The empty selection stands on neither slide, so `selectionsAround` leads to the first slide
// whose record differs. This holds for undo and redo alike, and for changes that came by origin as
// well as for those recorded with `isOutside`.
test('what another program changed is undone on the slide that it changed', () => {
  const { history, run, type } = edited();
  const at = (slideId: string) => ({ ...EMPTY_SELECTION, activeSlideId: slideId, selectedSlideIds: [slideId] });
  type('theirs ', ORIGINS.outside);
  expect(history.turn('undo')?.selection).toEqual(at('one'));
  expect(history.turn('redo')?.selection).toEqual(at('one'));
  const shape = { type: 'shape', frame: box.frame };
  history.record({ name: 'theirs', isOutside: true }, () =>
    run({ type: 'insertObject', slideId: 'two', object: shape }),
  );
  expect(history.turn('undo')?.selection).toEqual(at('two'));
});

// Place 1 is just before the first letter. The title goes from `Words` to `new Words` and back to
// `Words`; undo restores `new Words`, the next step makes it `nw Words`, and the last two undos
// give `new Words` and `Words`. The letters that undo brought back have to go with the step that
// first typed them.
test('a word that came back by undo is taken back whole, also when it was changed since', () => {
  const { handles, history, state } = edited();
  const before = state();
  const registry = elementRegistry(handles.doc, 'one');
  const title = registry.words(registry.text.get('title')!);
  const step = (work: () => void) =>
    history.record({ name: 'type' }, () => handles.doc.transact(work, ORIGINS.historyMirror));
  step(() => title.insert(1, 'new '));
  step(() => title.delete(1, 4));
  history.turn('undo');
  step(() => title.delete(2, 1));
  history.turn('undo');
  history.turn('undo');
  expect(state()).toBe(before);
});

test('the first letters of an empty placeholder are a step, too', () => {
  const { handles, history, state } = edited();
  const before = state();
  const window = copySharedDocument(handles.doc); // the host hasn't yet asked for the text that it begins
  const registry = elementRegistry(window, 'two');
  registry.words(registry.record({ kind: 'named', id: 'title', number: 0 })).insert(0, 'Hello');
  // The words are written before the text is listed on its slide, and both reach the host in one
  // update. One undo has to take back both.
  registry.text.make('title', { [TEXT_ORDER]: orderKeyBetween(undefined, undefined) });
  const update = encodeDocument(window);
  history.record({ name: 'type' }, () => applyCheckedUpdate(handles.doc, update, ORIGINS.historyMirror));
  expect(state()).not.toBe(before);
  history.turn('undo');
  expect(state()).toBe(before);
});

test('a row that was typed and then deleted by a command is gone again when both are redone', () => {
  const table = { id: 'sums', type: 'table', frame: { x: 0, y: 0 } };
  const { handles, read, run } = openPresentation({ one: { objects: [table] } }, { one: { sums: '| a |\n| --- |' } });
  const history = new SessionHistory({
    doc: handles.doc,
    session: 'session',
    document: read,
    selection: () => EMPTY_SELECTION,
  });
  const words = () => read().slides[0]!.text.sums;
  const window = copySharedDocument(handles.doc);
  const registry = elementRegistry(window, 'one');
  const grid = registry.grid(registry.own('sums')!)!;
  const before = readGridTable(grid)!;
  window.transact(() => writeTableEdit(grid, before, { ...before, rows: [...before.rows, { id: 'new' }] }));
  history.record({ name: 'type' }, () =>
    applyCheckedUpdate(handles.doc, encodeDocument(window), ORIGINS.historyMirror),
  );
  const typed = words();
  history.record({ name: 'delete' }, () => {
    run({ type: 'deleteTableRows', slideId: 'one', objectId: 'sums', fromRow: 1 });
  });
  const deleted = words();
  // Makes sure that the command did change the table; otherwise the comparison at the end would
  // prove nothing.
  expect(deleted).not.toBe(typed);
  for (const direction of ['undo', 'undo', 'redo', 'redo'] as const) history.turn(direction);
  expect(words()).toBe(deleted);
});

test('a step that would bring back an id which is in use again goes, and the one before it still works', () => {
  const { handles, read, run } = openPresentation({ one: { objects: [box] } });
  const before = read();
  let document = read;
  // The inner call looks up `document` anew each time, so assigning the variable later changes
  // what the history sees, while the shared document stays as it is.
  const host = { doc: handles.doc, session: 'session', document: () => document(), selection: () => EMPTY_SELECTION };
  const history = new SessionHistory(host);
  const frame = { ...box.frame, x: 5 };
  const transforms = [{ objectId: 'box', frame }];
  history.record({ name: 'move' }, () => run({ type: 'transformObjects', slideId: 'one', transforms }));
  history.record({ name: 'delete' }, () => run({ type: 'deleteObjects', slideId: 'one', objectIds: ['box'] }));
  document = () => before; // somebody else has made an object of this id
  // The box is deleted in the shared document, but the presentation shown to the history still has
  // one with that id. Undoing the deletion would make a second one, so it throws. The step is then
  // dropped from both directions, and `move` is next.
  expect(() => history.turn('undo')).toThrow('changed first');
  expect(history.state).toMatchObject({ canUndo: true, undoName: 'move', canRedo: false });
});

test.each(['a program', 'an agent'])('what was undone can be redone, also after %s has changed something', (who) => {
  const { history, type, state } = edited();
  history.record({ name: 'type' }, () => type('Typed '));
  history.turn('undo');
  if (who === 'a program') type('Theirs ', ORIGINS.outside);
  else history.record({ name: 'agent', isOutside: true }, () => type('Theirs '));
  expect(history.turn('redo')?.isTurned).toBe(true);
  expect(state()).toMatch(/Typed .*Words/);
  expect(state()).toContain('Theirs');
  // The redo has made the typing the newest step again, so this undo takes back `Typed` and not
  // what came from elsewhere in the meantime.
  history.turn('undo');
  expect(state()).not.toContain('Typed');
});

test('undo takes away nothing that others have added, and goes on with the step before', () => {
  const { handles, history, run, state, read } = edited();
  const frame = { ...box.frame, x: 5 };
  const transforms = [{ objectId: 'box', frame }];
  const before = state();
  history.record({ name: 'move' }, () => run({ type: 'transformObjects', slideId: 'one', transforms }));
  const { layout } = read().slides[1]!;
  history.record({ name: 'insert' }, () => run({ type: 'insertSlide', slideId: 'three', layout }));
  const theirs = copySharedDocument(handles.doc);
  const registry = elementRegistry(theirs, 'three');
  registry.words(registry.record({ kind: 'named', id: 'title', number: 0 })).insert(0, 'Theirs');
  registry.text.make('title', { [TEXT_ORDER]: orderKeyBetween(undefined, undefined) });
  applyCheckedUpdate(handles.doc, encodeDocument(theirs), ORIGINS.room);
  // Undoing the insertion would remove slide three together with the words that somebody else
  // wrote on it. The turn throws and drops this step, so the next undo reaches the move before it.
  expect(() => history.turn('undo')).toThrow('someone has added to what you made');
  expect(read().slides[2]!.text).toEqual({ title: 'Theirs' });
  history.turn('undo');
  // Slide three stays, so only the first two slides can be compared with the beginning.
  expect([JSON.stringify(JSON.parse(state()).slice(0, 2)), history.state.canUndo]).toEqual([before, false]);
});

test('a comment that somebody has answered stays when its author undoes', () => {
  const { handles, history, run, read } = edited();
  const said = {
    author: { name: 'Ada', id: `local:${randomUUID()}` },
    text: 'Why?',
    created: '2027-01-02T08:00:00.000Z',
  };
  const thread = { ...said, position: { x: 1, y: 1 } };
  history.record({ name: 'comment' }, () => run({ type: 'addCommentThread', slide: 'one', thread }));
  const theirs = copySharedDocument(handles.doc);
  const context = { origin: 'theirs', theme };
  // The operation gives the thread its id, so the id has to be read from the document before the
  // other person can answer.
  const [{ id: threadId }] = read().comments as [CommentRecord];
  runOperation(sharedDocumentHandles(theirs), { type: 'addCommentReply', threadId, reply: said }, context);
  applyCheckedUpdate(handles.doc, encodeDocument(theirs), ORIGINS.room);
  expect(() => history.turn('undo')).toThrow('someone has added to what you made');
  expect(read().comments![0]!.replies).toHaveLength(1);
});

test('undo passes over what another program did since the window was drawn', () => {
  const { history, type, read } = edited();
  const words = () => read().slides[0]!.text.title!.replaceAll(/\s+/g, ' ');
  history.record({ name: 'mine' }, () => type('mine '));
  // Taken before the other change arrives. That one gets a higher stamp, and `meantStep` passes
  // over any step whose `arrived` is above `shownStamp`. An own step has 0 there and is always
  // found.
  const shownStamp = history.state.undoStamp!;
  history.record({ name: 'theirs', isOutside: true }, () => type('theirs '));
  expect(history.turn('undo', { shownStamp })?.isTurned).toBe(true);
  expect(words()).toBe('theirs Words');
  expect(history.turn('undo', { shownStamp })).toBeUndefined();
  // Without a `shownStamp` nothing counts as unseen, so this undoes `theirs`. Turning sets its
  // `arrived` to 0, which is why the same old stamp finds it afterwards.
  history.turn('undo');
  history.turn('redo');
  expect(history.turn('undo', { shownStamp })?.isTurned).toBe(true); // whoever turned it knows it
  expect(words().trim()).toBe('Words');
});

test('undo takes back what its author types before what another program did meanwhile', () => {
  const { history, type, read } = edited();
  const words = () => read().slides[0]!.text.title!.replaceAll(/\s+/g, ' ');
  const typing = (letters: string, key: string) =>
    history.record({ name: 'Typing', key, isTyping: true }, () => type(letters));
  typing('one ', 'one');
  typing('T', 'two');
  type('theirs ', ORIGINS.outside);
  // Has the key of the `T` typed before the outside change, and joins it despite what came
  // between. The first undo therefore takes both letters, `T` and `t`, and leaves `theirs one
  // Words`; the second takes `one `, and only the third takes `theirs `.
  typing('t', 'two');
  expect(words()).toBe('ttheirs Tone Words');
  for (const left of ['theirs one Words', 'theirs Words', 'Words']) {
    history.turn('undo');
    expect(words()).toBe(left);
  }
  for (const _ of [1, 2, 3]) history.turn('redo');
  expect(words()).toBe('ttheirs Tone Words');
});

test('undo takes back what was done in another program before what was typed here earlier', () => {
  // Puts three seconds between the typing and the outside change. In the test above they follow
  // each other at once and the typing is undone first; here the outside change is the newest step.
  const { history, type } = edited();
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  history.record({ name: 'Typing', isTyping: true }, () => type('mine '));
  clock.mockReturnValue(3000);
  type('theirs ', ORIGINS.outside);
  clock.mockRestore();
  expect(history.steps('undo').map(({ name }) => name)).toEqual(['Outside Changes', 'Typing']);
});

test('undo first gives back typed words that another program has taken away', () => {
  const { handles, history, type, read } = edited();
  history.record({ name: 'Typing', key: 'one', isTyping: true }, () => type('mine '));
  const registry = elementRegistry(handles.doc, 'one');
  const title = registry.words(registry.text.get('title')!);
  // Removes exactly what was just typed. Although it follows at once, this change has to be undone
  // before the typing, since the typed words are no longer there to be taken back.
  handles.doc.transact(() => title.delete(0, 'mine '.length), ORIGINS.outside);
  expect(history.state.undoName).toBe('Outside Changes');
  history.turn('undo');
  expect(read().slides[0]!.text.title).toMatch(/^mine\s+Words$/);
});

test('whoever has the caret in words takes back what he typed there, and nothing of what others did elsewhere', () => {
  const { history, run, type, read } = edited();
  const from = { words: { slideId: 'one', objectId: 'title' } };
  const transforms = [{ objectId: 'box', frame: { ...box.frame, x: 5 } }];
  history.record({ name: 'mine' }, () => run({ type: 'transformObjects', slideId: 'one', transforms }));
  history.record({ name: 'Typing', isTyping: true }, () => type('mine '));
  const object = { type: 'shape', frame: box.frame };
  history.record({ name: 'agent', isOutside: true }, () => run({ type: 'insertObject', slideId: 'two', object }));
  // Without a caret the newest step is meant, which is the agent's. With the caret in the title it
  // is the typing, since the agent only touched slide two.
  expect([history.state.undoName, history.stateAt(from).undoName]).toEqual(['agent', 'Typing']);
  history.turn('undo', from);
  expect(read().slides[0]!.text.title).toMatch(/^Words$/);
  expect([history.stateAt(from).undoName, history.state.undoName]).toEqual(['mine', 'agent']);
  history.turn('undo', from);
  // The author has nothing left to undo from these words, yet the agent's step is still there for
  // a request without a caret.
  expect([history.stateAt(from).canUndo, history.state.canUndo]).toEqual([false, true]);
});

test.each([
  ['one', 'box'],
  ['two', 'title'], // its layout has it
])('undo of the first words of a text leaves those of others there: %s, %s', (slideId, objectId) => {
  const { handles, history, read } = edited();
  const registry = elementRegistry(handles.doc, slideId);
  const own = registry.own(objectId);
  // The box already has a record of its own, which holds its words. The title of slide two has
  // none, so its record is addressed by name.
  const text = registry.words(own ?? registry.record({ kind: 'named', id: objectId, number: 0 }));
  const write = (letters: string, origin: string) => handles.doc.transact(() => text.insert(0, letters), origin);
  const words = () => read().slides.find(({ id }) => id === slideId)!.text[objectId];
  history.record({ name: 'Typing', isTyping: true }, () => {
    write('mine ', ORIGINS.historyMirror);
    const values = { [TEXT_ORDER]: orderKeyBetween(undefined, undefined) };
    handles.doc.transact(() => registry.text.make(objectId, values, own), ORIGINS.historyMirror);
  });
  // Comes after the text was begun and listed by the author. Undo must remove `mine ` but keep the
  // text listed, which is what `keepBegunTexts` is for; otherwise `theirs ` would vanish from the
  // slide as well.
  write('theirs ', ORIGINS.room);
  history.turn('undo');
  expect(words()?.trim()).toBe('theirs');
  history.turn('redo');
  expect(words()?.trim()).toBe('theirs mine');
});

test('what was typed on a slide that somebody deletes waits until the slide is back', () => {
  const { handles, history, type, read } = edited();
  history.record({ name: 'Typing', isTyping: true }, () => type('mine '));
  const theirs = (isThere: boolean) => {
    const copy = copySharedDocument(handles.doc);
    // Marks the slide as deleted, or clears the mark with `undefined`, so the slide and its words
    // can come back as they were.
    writeSequenceValues(sharedDocumentHandles(copy).slides.get('one')!, [[DELETED, isThere ? undefined : true]]);
    applyCheckedUpdate(handles.doc, encodeDocument(copy), ORIGINS.room);
  };
  theirs(false);
  // The typing changed no ids and no theme, so it isn't offered while its place is gone. The step
  // itself is kept and can be undone once the slide is back.
  expect([read().slides.length, history.state.canUndo]).toEqual([1, false]);
  theirs(true);
  expect(read().slides[0]!.text.title).toContain('mine');
  history.turn('undo');
  expect(read().slides[0]!.text.title).toBe('Words');
});

test('undo goes on in a document that was made from this one, whichever way the last words came there', () => {
  const { handles, history } = edited();
  const registry = elementRegistry(handles.doc, 'one');
  const title = registry.words(registry.text.get('title')!);
  const typing = (words: string) =>
    history.record({ name: 'Typing', isTyping: true }, () =>
      handles.doc.transact(() => title.insert(1, words), ORIGINS.historyMirror),
    );
  typing('1 ');
  const common = copySharedDocument(handles.doc);
  // Parts from the first document after `1 ` was typed. The steps `2 ` and `3 ` are made only in
  // the first one and reach this one as a merged difference, not as the same changes.
  const next = sharedDocumentHandles(copySharedDocument(common));
  typing('2 ');
  typing('3 ');
  const read = (from = next) => readSharedPresentation(from);
  const merge = (base: PresentationRecord, file: PresentationRecord) => planExternalMerge(next, base, file).commit();
  const base = read();
  merge(base, { ...base, slides: [base.slides[0]!, { ...base.slides[1]!, text: { title: 'Theirs' } }] });
  // The base is older than `Theirs`, and the first document never touched slide two. The merge
  // therefore brings only the typed words and leaves `Theirs` standing.
  merge(base, read(handles));
  const host = { doc: next.doc, session: 'session', document: read, selection: () => EMPTY_SELECTION };
  const later = new SessionHistory(host);
  // The callback merges from `after` to `before`, so it takes a step back as a difference between
  // two presentations. That works for words which this document's own history doesn't know as
  // typed.
  later.goOnFrom(history, ({ before, after }) => merge({ ...read(), slides: after }, { ...read(), slides: before }));
  const words = () => read().slides[0]!.text.title;
  for (const left of ['2 1 Words', '1 Words', 'Words']) {
    later.turn('undo');
    expect(words()).toBe(left);
  }
  expect([later.state.canUndo, read().slides[1]!.text]).toEqual([false, { title: 'Theirs' }]);
  // Two redos for three undone steps: `1 ` and `2 ` come back, and `3 ` stays undone.
  for (const _ of [1, 2]) later.turn('redo');
  expect(words()).toBe('2 1 Words');
});

test('an edit is cancelled whole, whatever another program did in the middle of it', () => {
  const { history, type, read } = edited();
  const words = () => read().slides[0]!.text.title!.replaceAll(/\s+/g, ' ');
  history.record({ name: 'before' }, () => type('a '));
  history.record({ name: 'size', key: 'size', edit: 'size' }, () => type('1'));
  history.record({ name: 'theirs', isOutside: true }, () => type('theirs '));
  history.record({ name: 'size', key: 'size', edit: 'size' }, () => type('2'));
  // Both parts of the edit go, although the other program's step lies between them: `2theirs 1a
  // Words` becomes `theirs a Words`. A second call finds no such edit and answers `undefined`.
  expect(history.cancel('size')?.isTurned).toBe(true);
  expect(words()).toBe('theirs a Words');
  expect([history.cancel('size'), history.state.undoName]).toEqual([undefined, 'theirs']);
});

test('what a step of another history brought about keeps no step from being undone', () => {
  const { history, type, state } = edited();
  const before = state();
  history.record({ name: 'Typing' }, () => type('1'));
  // Changes the document for a step that belongs to the history named `theme`. It makes no step
  // here, so `Typing` is still next, and `2` goes only when that other step is turned by
  // `turnFollowed`.
  history.follow('theme', 'redo', () => type('2', ORIGINS.themeFollowing));
  expect(history.state).toMatchObject({ canUndo: true, undoName: 'Typing' });
  history.turnFollowed('theme', 'undo');
  history.turn('undo');
  expect([state(), history.state.canRedo]).toEqual([before, true]);
});
