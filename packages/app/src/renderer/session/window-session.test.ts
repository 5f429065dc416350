/*
 * Runs whole window sessions against a made host and compares what the window shows with what the
 * host holds. `opened` puts both together and opens a presentation; the two tests about openings
 * that are still undecided wire them by hand. The tests type through the runtime's text mirror,
 * select through the runtime and edit through `submitEdit`. Where the moment between question and
 * answer matters, `beforeAnswer` holds an answer back, refuses it or slips another change in ahead
 * of it. Work reaches the other side asynchronously, so a test settles, polls or awaits before it
 * looks there.
 */
import { expect, test } from 'vitest';
import { UndoManager } from '../../shared/document/crdt.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { MadeHost } from './made-host.ts';
import { holdingRequests } from './opening-requests.ts';
import { createWindowSession } from './window-session.ts';
import { noticeState } from './notices.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const box = { id: 'box', type: 'shape', 'shape-type': 'rectangle', frame };

/**
 * Each call makes a host and a session of its own, so no test sees the document of another. The
 * session's members are spread beside the host, which lets helpers take just the ones they need.
 */
async function opened(slides: ConstructorParameters<typeof MadeHost>[0] = { one: { objects: [box] }, two: {} }) {
  const host = new MadeHost(slides);
  const session = createWindowSession(host.port);
  await session.runtime.open('/deck');
  return { host, ...session };
}

type Opened = Awaited<ReturnType<typeof opened>>;

/**
 * Reads the window's own snapshot, not the host's document. It looks at the first slide only and
 * needs an open presentation with `box` on it.
 */
const frameOf = ({ runtime }: Pick<Opened, 'runtime'>) => {
  const [slide] = runtime.getState().snapshot!.document.presentation.slides;
  return (slide!.objects.find(({ id }) => id === 'box') as typeof box).frame;
};
/** Moves the box from where it is when the edit's turn comes. */
const nudge = ({ runtime, submitEdit }: Pick<Opened, 'runtime' | 'submitEdit'>, options = {}) => {
  // A function goes to `submitEdit` instead of a finished edit, so the frame is read late. Two
  // nudges from x 0 thus end at 20; frames read at the time of the call would both say 10.
  const produce = () => {
    const { x, ...rest } = frameOf({ runtime });
    const transforms = [{ objectId: 'box', frame: { x: x + 10, ...rest } }];
    return { type: 'transformObjects' as const, slideId: 'one', transforms };
  };
  return submitEdit(produce, undefined, undefined, options);
};
/**
 * Reads the host's document and not the mirror, so words found here have really crossed over.
 */
const wordsIn = (host: MadeHost) => readSharedPresentation(host.handles).slides[0]!.text;

test('words typed into an empty placeholder reach the host in order, also beside somebody else’s', async () => {
  const { host, runtime } = await opened();
  const text = runtime.mirror.textFor({ slideId: 'one', objectId: 'title' })!;
  runtime.mirror.beginTextSession('typing');
  text.insert(0, 'Hello');
  text.insert(5, ' world');
  // A change from the host's side falls between the typing and `settle`; the typed words must come
  // through it whole.
  host.change(({ slides }) => expect(slides.has('two')).toBe(true));
  await runtime.settle();
  expect({ ...wordsIn(host) }).toEqual({ title: 'Hello world' });
  expect(runtime.mirror.markdownFor({ slideId: 'one', objectId: 'title' })).toBe('Hello world');

  // An edit behind the typing is planned on a presentation that holds it.
  const shown = await runtime.read(({ document }) => document.presentation.slides[0]!.objects);
  expect(shown?.find(({ id }) => id === 'title')?.text).toBe('Hello world');
  // The drawing has to be of the same ordinal as the document, or the window would show a state
  // older than the one it plans on.
  expect(runtime.getState().surfaceRender?.ordinal).toBe(runtime.getState().snapshot?.document.ordinal);
});

test('undoing the colour of words comes back to the host as no typing', async () => {
  const { host, runtime } = await opened({ one: { words: { title: 'Hello world' } } });
  const { doc } = host.handles;
  const registry = elementRegistry(doc, 'one');
  // With a capture timeout of 0 no two changes merge into one undo step, so the last undo takes
  // back ` again` alone and leaves the muted colour.
  const tracked = { trackedOrigins: new Set([ORIGINS.historyMirror]), captureTimeout: 0 };
  const history = new UndoManager(registry.words(registry.text.get('title')!), tracked);
  // The history works on the host's document. Its update is listened for only during the turn
  // itself, so what the window sends is never told back to it as coming from the history.
  const turn = (direction: 'undo' | 'redo') => {
    const tell = (update: Uint8Array) =>
      host.documents.tell({ sessionId: 'session', document: host.document, kind: 'update', from: 'history', update });
    doc.on('update', tell);
    history[direction]();
    doc.off('update', tell);
  };
  const text = runtime.mirror.textFor({ slideId: 'one', objectId: 'title' })!;
  const asked: string[] = [];
  host.beforeAnswer = (method) => void asked.push(method);
  const steps = [
    () => text.format(7, 5, { color: 'accent' }),
    () => turn('undo'),
    () => turn('redo'),
    () => text.format(7, 5, { color: 'muted' }),
    () => text.insert(12, ' again', { color: 'muted' }),
    () => turn('undo'),
  ];
  // Settling after each step brings the change to the host before the next turn, which can only
  // undo what the host's document already holds.
  for (const step of steps) {
    step();
    await runtime.settle();
  }
  expect(String(text).trim()).toBe('Hello world');
  // Six steps make three updates: two formats and one insertion. The two undos and the redo come
  // from the host; a mirror that took them for typing would send them back and raise the count.
  expect(asked.filter((method) => method === 'update')).toHaveLength(3);
});

test('an edit is for what was selected when it was asked for, however much is selected before its turn', async () => {
  const { runtime } = await opened({ one: { objects: [box, { ...box, id: 'other' }] } });
  const { selection } = runtime.getState().snapshot!.document;
  const select = (id: string) => runtime.select({ ...selection, objectIds: [id], primaryObjectId: id });
  const selected = () => runtime.read(({ document }) => document.selection.objectIds);
  // All six calls are made before any is awaited, so they queue up. Each read must see the
  // selection asked for just ahead of it, not the last one of the row.
  const all = await Promise.all([select('box'), selected(), select('other'), selected(), select('box'), selected()]);
  // The answers of `select` are no arrays and drop out here, which leaves the three reads in
  // order.
  expect(all.filter(Array.isArray)).toEqual([['box'], ['other'], ['box']]);
  expect(await selected()).toEqual(['box']);
});

test('what is done with a first slide that comes ahead reaches the host once it has opened the whole', async () => {
  const host = new MadeHost({ one: { objects: [box] }, two: { objects: [box] } });
  const whole = host.snapshot();
  const [first, second] = whole.document.presentation.slides;
  // The second slide is there but empty, which later tells the early snapshot from the whole one.
  const slides = [first!, { ...second!, objects: [] }];
  const early = {
    ...whole,
    sequence: -1,
    document: { ...whole.document, presentation: { ...whole.document.presentation, slides } },
  };
  let answer = (): void => undefined;
  // The promise stays open until `answer` is called, and `answer` does nothing before the host has
  // been asked to open.
  host.beforeAnswer = (method) => (method === 'open' ? new Promise((settle) => (answer = settle)) : undefined);

  const session = createWindowSession(holdingRequests(host.port));
  const { runtime } = session;
  const opened = runtime.open('/deck');
  host.openings.tell({ snapshot: early, fileKey: 'files' });
  // The sequence of -1 marks the early snapshot; the test must not select or nudge before it
  // stands in the window.
  await expect.poll(() => runtime.getState().snapshot?.sequence).toBe(-1);

  const selection = { ...whole.document.selection, objectIds: ['box'], primaryObjectId: 'box' };
  const done = Promise.all([runtime.select(selection), nudge(session), nudge(session)]);
  expect(runtime.getState().snapshot?.document.selection.objectIds).toEqual(['box']);
  // The selection already shows in the window, yet nothing may have gone to a host that is still
  // opening.
  expect(host.requests).toEqual([]);
  answer();
  await Promise.all([opened, done]);
  expect(host.requests).toHaveLength(2);
  // Both nudges survive the change to the whole presentation, and the second starts from the
  // outcome of the first: 0, 10, 20.
  expect(frameOf({ runtime }).x).toBe(20);
  expect(runtime.getState().snapshot?.document.selection.objectIds).toEqual(['box']);
  expect(runtime.getState().snapshot?.document.presentation.slides[1]!.objects).not.toEqual([]);
});

test('a presentation that turns out not to open is gone again, with all that was done to its first slide', async () => {
  const host = new MadeHost({ one: { objects: [box] } });
  let refuse = (): void => undefined;
  host.beforeAnswer = (method) =>
    method === 'open' ? new Promise((_, fail) => (refuse = () => fail(new Error('no')))) : undefined;
  const session = createWindowSession(holdingRequests(host.port));
  const opened = session.runtime.open('/deck');
  host.openings.tell({ snapshot: host.snapshot(), fileKey: 'files' });
  await expect.poll(() => session.runtime.getState().snapshot).not.toBeNull();
  // Not awaited yet: the edit is held until the opening is decided, so waiting here, ahead of
  // `refuse`, would never end.
  const done = nudge(session);
  refuse();
  await expect(opened).rejects.toThrow('no');
  // The held edit ends with null instead of an error, the host has never heard of it, and the
  // early snapshot is taken away.
  expect([await done, host.requests, session.runtime.getState().snapshot]).toEqual([null, [], null]);
});

test('another document takes the place of the old one, and what is bound moves along', async () => {
  const { host, runtime } = await opened({ one: { words: { title: 'Old' } } });
  const place = { slideId: 'one', objectId: 'title' };
  let words = runtime.mirror.textFor(place);
  // A text belongs to one document. `moved` hands over its successor, and without it `words` would
  // go on pointing into the document that was replaced.
  runtime.mirror.bind({ ...place, moved: (next) => (words = next as typeof words) });
  host.replace();
  await expect.poll(() => runtime.mirror.document).toBe(2);
  expect(words).toBe(runtime.mirror.textFor(place));
  words!.insert(words!.length, ' and new');
  await runtime.settle();
  expect({ ...wordsIn(host) }).toEqual({ title: 'Old and new' });
});

test('edits that follow each other quickly are each planned on the outcome of the one before', async () => {
  const window = await opened();
  // The frames go 0, 10, 20, 30. The third asks for `unchangedAtTurn` and must still be applied,
  // although two edits ran between its call and its turn.
  const results = await Promise.all([nudge(window), nudge(window), nudge(window, { unchangedAtTurn: true })]);
  expect(results.map((result) => result?.status)).toEqual(['applied', 'applied', 'applied']);
  expect(frameOf(window).x).toBe(30);
});

test('an edit of a slide that somebody changes meanwhile is planned anew, and one without its slide is told', async () => {
  const window = await opened();
  let isFirst = true;
  window.host.beforeAnswer = (method) => {
    // Only the first attempt is disturbed. Were every `mutate` met by another change, the edit
    // would find no quiet moment to land.
    if (method !== 'mutate' || !isFirst) return;
    isFirst = false;
    window.host.change(({ settings }) => settings.set('by', 'another'));
  };
  const out = window.pendingWrites.open('one', null, { atTurn: true });
  expect((await nudge(window, { unchangedAtTurn: true, out }))?.status).toBe('applied');
  // One nudge, two requests: the attempt that the other change overtook, and the one planned anew.
  expect(window.host.requests).toHaveLength(2);
  const [write] = window.pendingWrites.getState();
  expect(write?.phase).toBe('written');
  // A written edit stays pending until a drawing has reached its ordinal. One ordinal short keeps
  // it in the list; the very ordinal clears it.
  window.pendingWrites.presented({ ordinal: write!.at!.ordinal - 1 }, 'one');
  expect(window.pendingWrites.getState()).toHaveLength(1);
  window.pendingWrites.presented({ ordinal: write!.at!.ordinal }, 'one');
  expect(window.pendingWrites.getState()).toEqual([]);

  const gone = { sessionId: 'session', slideId: 'gone', scope: { kind: 'base' }, geometrySpace: 'canvas' } as const;
  const answer = await window.submitEdit({ type: 'deleteObjects', slideId: 'gone', objectIds: ['a'] }, undefined, gone);
  // An edit that can't be planned answers null and doesn't throw; the reason reaches the person as
  // a notice, kept in a store outside the session.
  expect([answer, noticeState.getState().notice?.message]).toEqual([null, expect.stringContaining('changed first')]);
});

test('a selection stands at once and outlives publications that don’t know it yet', async () => {
  const { host, runtime } = await opened();
  const active = () => runtime.getState().snapshot?.document.selection.activeSlideId;
  let letGo: (() => void) | undefined;
  host.beforeAnswer = (method) => (method === 'select' ? new Promise<void>((resolve) => (letGo = resolve)) : undefined);
  const answered = runtime.select({ activeSlideId: 'two', selectedSlideIds: [], objectIds: [], primaryObjectId: null });
  expect(active()).toBe('two');
  host.publish();
  // Once `letGo` is set, the host has the question but hasn't answered, so the publication above
  // can't know the new slide.
  await expect.poll(() => letGo).toBeDefined();
  expect(active()).toBe('two');
  letGo!();
  expect(await answered).toEqual({ status: 'selected' });

  host.beforeAnswer = (method) => {
    if (method === 'select') throw new Error('refused');
  };
  await expect(runtime.select((now) => ({ ...now, activeSlideId: 'one' }))).rejects.toThrow('refused');
  // After a refusal the window falls back to `two`, the last selection that the host took, and not
  // to the `one` it was asked for.
  expect(active()).toBe('two');
});

test('who comes back to a slide edits that itself, and no step', async () => {
  const { runtime, scopes } = await opened();
  const go = (activeSlideId: string) =>
    runtime.select({ activeSlideId, selectedSlideIds: [], objectIds: [], primaryObjectId: null });
  await go('one');
  scopes.showScope('one', { kind: 'step', stepId: 'in' });
  // Selecting an object on the same slide keeps the step; only a change of the active slide leads
  // back to the base.
  await runtime.select((now) => ({ ...now, objectIds: ['box'], primaryObjectId: 'box' }));
  expect(scopes.getState().editing.scope.kind).toBe('step');
  await go('two');
  await go('one');
  expect(scopes.getState().editing.scope.kind).toBe('base');
});

test('a seal waits for what the commit types, and edits wait until the last is lifted', async () => {
  const { host, ...window } = await opened();
  const { runtime } = window;
  const text = runtime.mirror.textFor({ slideId: 'one', objectId: 'title' })!;
  // Each seal calls this once and adds an `x`. Lengths 1 and 2 commit; at 3 the promise rejects,
  // so the third seal is answered with `committed: false`, though its `x` stays in the text.
  runtime.bindFlush(() => {
    text.insert(text.length, 'x');
    return text.length < 3 || Promise.reject(new Error('can’t end'));
  });
  const reason = () => runtime.getState().inputPausedReason;
  host.flushes.tell({ kind: 'seal', requestId: 'a', reason: 'Saving' });
  host.flushes.tell({ kind: 'seal', requestId: 'b', reason: 'Closing', closes: true });
  host.flushes.tell({ kind: 'seal', requestId: 'c', reason: 'Late' });
  await expect
    .poll(() => host.responses)
    .toEqual([
      { requestId: 'a', committed: true, document: 1, throughSequence: expect.any(Number) },
      { requestId: 'b', committed: true, document: 1, throughSequence: expect.any(Number) },
      { requestId: 'c', committed: false, document: 1, throughSequence: 3 },
    ]);
  expect([{ ...wordsIn(host) }, runtime.admitsEdits()]).toEqual([{ title: 'xxx' }, false]);
  const waiting = nudge(window);
  // Lifted from the newest to the oldest, each seal gives way to the reason of the one before it.
  // Only when none is left does the reason become null and the waiting nudge run.
  for (const [requestId, next] of [
    ['c', 'Closing'],
    ['b', 'Saving'],
    ['a', null],
  ] as const) {
    host.flushes.tell({ kind: 'resume', requestId });
    await expect.poll(reason).toBe(next);
  }
  expect(await waiting).toMatchObject({ status: 'applied' });
  await runtime.close();
  expect([runtime.getState().snapshot, runtime.mirror.document]).toEqual([null, 0]);
});
