import { appendFile, cp, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { EditFilesRequest, SlideFileEdit, ThemeFileQuote } from '@velmora/core/automation/methods/files';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore } from '@velmora/storage/store/store';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { agentFileMethods, type EditFilesAnswer, type ReadFilesAnswer } from './files.ts';

/**
 * Only the source of the copy. The tests write to the copy under home, so the fixture stays the
 * same for the next one.
 */
const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');

const ME = 'local:3f2b1c9e-5a53-4a7e-9a37-0f9a3b1c2d4e';

let home: string;
let runtime: PresentationRuntime;
/**
 * Handed to every runtime that is opened here. afterEach expects no calls, so a test also fails
 * when the runtime reports something on the side.
 */
const report = vi.fn();

/**
 * Built once for all tests, which works because the runtime arrives with each call and not with
 * the services. The page answers with one empty entry for each slide, so no warning here comes
 * from measured words.
 */
const methods = agentFileMethods({
  measuringPage: {
    measure: async (_, slides) => slides.map(() => ({})),
    checkWords: async (_, slides) => slides.map(() => []),
  },
  catalogue: { offered: async () => [] },
  commentIdentity: async () => ({
    author: { id: ME, name: 'Me' },
    ownAuthorIds: [ME],
  }),
});
/**
 * A function and not a constant, because the runtime is replaced before each test, and once more
 * in the middle of the one about a full drive.
 */
const context = () => ({ signal: undefined, window: 1, runtime });
/**
 * Without ids the request has no slideIds key at all, and the answer is the deck instead of single
 * slides.
 */
const read = (slideIds?: readonly string[]) =>
  methods['files.read']({ ...(slideIds && { slideIds }) }, context()) as Promise<ReadFilesAnswer>;
const edit = (...edits: readonly SlideFileEdit[]) =>
  methods['files.edit']({ edits } satisfies EditFilesRequest, context()) as Promise<EditFilesAnswer>;

beforeEach(async () => {
  // The temporary directory can be a symbolic link, as on macOS. With the real path, the paths in
  // the tests and those the runtime resolves agree.
  home = await realpath(await mkdtemp(join(tmpdir(), 'agent-files-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  vi.clearAllMocks();
  runtime = await openQuietly(join(home, 'talk'), { report });
});
afterEach(async () => {
  // Closed before the folder goes, so that nothing is still open in it, and with discard, since
  // some tests leave changes that can't be saved. The expectation stands last: a failure there no
  // longer keeps the folder from being removed.
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  expect(report.mock.calls).toEqual([]);
});

/** A quote in the words of a slide. */
const words = (slideId: string, old: string, written: string): SlideFileEdit => ({
  slideId,
  file: 'md',
  old,
  new: written,
});
/**
 * The same quote, but sought in the slide's object data instead of its words.
 */
const object = (slideId: string, old: string, written: string): SlideFileEdit => ({
  ...words(slideId, old, written),
  file: 'velc',
});
/**
 * Without a slideId the quote is sought in the deck's own part, where the slide markers stand in
 * order.
 */
const deck = (old: string, written: string): SlideFileEdit => ({ file: 'md', old, new: written });
/**
 * Looks at the live document and not at an answer, and gives undefined when the slide or the text
 * is missing.
 */
const textOf = (slideId: string, id: string) =>
  runtime.session.host.core.document.slides.find((slide) => slide.id === slideId)?.text[id];
const slideIds = () => runtime.session.host.core.document.slides.map(({ id }) => id);

test('slides are read in parts, with where their objects stand', async () => {
  const { deck: whole, slides } = await read();
  expect(whole!.md).toContain('<!-- slide: shapes -->\n<!-- slide: texts -->');
  expect(slides).toBeUndefined();
  const { lines, steps } = (await read(['lines', 'steps'])).slides!;
  expect(lines!.md).toContain('What to look for: lines, paths');
  expect(JSON.parse(lines!.velc)).toMatchObject({ layout: 'blank' });
  expect(lines!.drawnFrames!.from).toEqual({ x: 96, y: 260, width: 160, height: 100 });
  // The end sits at the middle of the right side of the frame above: 96 + 160 = 256 across, and
  // 260 + 100 / 2 = 310 down.
  expect(lines!.drawnEnds!.attached![0]).toEqual({ x: 256, y: 310 });
  expect(lines!.pointFractions!.path).toEqual([0, 1]);
  expect(steps!.clickSteps!.length).toBeGreaterThan(0);
  // An unknown id rejects the whole read; it isn't just left out of the answer.
  await expect(read(['nowhere'])).rejects.toMatchObject({ code: 'unknown-target' });
});

test('a word is changed by a quote, as one step that Undo names', async () => {
  // Two slides in one call. The single undo further down brings the old words back and leaves
  // nothing more to undo, so both edits share one step.
  const answer = await edit(words('shapes', 'Words in a shape', 'New words'), words('texts', '- Two', '- Zwei'));
  expect(answer).toEqual({ status: 'applied', issues: [], slideIds: ['shapes', 'texts'] });
  expect(textOf('shapes', 'rectangle')).toBe('New words');
  expect(runtime.snapshot.history.undoName).toBe('Agent Changes');
  // The first call has replaced these words, so the quote is found 0 times. The details name the
  // edit by its index in the call, which starts at 0.
  await expect(edit(words('shapes', 'Words in a shape', 'x'))).rejects.toMatchObject({
    code: 'refused',
    details: { edit: { index: 0, found: 0 } },
  });
  await runtime.turnHistory('undo');
  expect([textOf('shapes', 'rectangle'), runtime.snapshot.history.canUndo]).toEqual(['Words in a shape', false]);
});

test('a program’s own words for its edits name the step', async () => {
  // The cases run in order on one presentation: the third quotes the words that the first has
  // written. Line breaks and outer spaces in the intent fold away. The long one has 30 words and
  // is cut to 12, which is 59 characters, and the ellipsis makes 60.
  for (const [edits, intent, name] of [
    [[words('shapes', 'Words in a shape', 'New words')], ' Renamed\n the shape ', '“Renamed the shape”'],
    [[{ themeFile: 'master.json', old: '"name": "Basic"', new: '"name": "Plain"' }], 'Renamed it', '“Renamed it”'],
    [[words('shapes', 'New words', 'Old words')], 'long '.repeat(30), `“${'long '.repeat(12).trim()}…”`],
  ] as const) {
    await methods['files.edit']({ edits, intent }, context());
    expect(withoutValueMarks(runtime.snapshot.history.undoName!)).toBe(name);
  }
});

test('an edit is saved before it is answered, or says why it isn’t', async () => {
  // Read straight after the edit, with no call of save between them, so the answer itself has to
  // wait for the file.
  const onDisk = () => readFile(join(home, 'talk/slides.md'), 'utf8');
  await edit(words('shapes', 'Words in a shape', 'New words'));
  expect(await onDisk()).toContain('New words');
  await runtime.close();
  const disk = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  // A store that works except for saving, which fails as on a full drive. The edit still counts as
  // applied, and the answer says that it isn't in the files.
  const save = () => Promise.reject(Object.assign(new Error(), { code: 'ENOSPC' }));
  runtime = await openQuietly(join(home, 'talk'), { report, document: { disk: { ...disk, save } } });
  const answer = await edit(words('shapes', 'New words', 'Later words'));
  expect(answer).toMatchObject({ status: 'applied', unsaved: expect.stringContaining('the drive is full') });
});

test('a slide comes in and another moves, in one call', async () => {
  const texts = '<!-- slide: texts -->\n';
  // The quotes apply one after another. The slides start as shapes, texts; the first quote turns
  // the marker of texts into new, and the second puts texts before shapes, which gives texts,
  // shapes, new. Between the two the marker of texts is gone, which is allowed because it is back
  // at the end of the call. The empty old text fills the parts of a slide that has none yet.
  const answer = await edit(
    deck(texts, '<!-- slide: new -->\n'),
    deck('<!-- slide: shapes', `${texts}<!-- slide: shapes`),
    words('new', '', '<!-- text: title -->\n__Hello__'),
    object(
      'new',
      '',
      '{"layout": "blank", "objects": [{"id": "title", "type": "text", "frame": {"x": 96, "y": 72, "width": 900, "height": 96}}]}',
    ),
  );
  expect(slideIds().slice(0, 3)).toEqual(['texts', 'shapes', 'new']);
  // Only the slide that came in is named. The moved one has the same content as before, so it
  // doesn't count as changed.
  expect(answer.slideIds).toEqual(['new']);
  // What VelMora spells otherwise comes back, for the next quote.
  expect(answer.issues).toMatchObject([{ code: 'respelled-markdown', slideId: 'new', objectId: 'title' }]);
  // Both parts come back as they now stand: the bold marks are asterisks instead of underscores,
  // and the object data is laid out over several lines. A quote of the text as it was sent would
  // not be found.
  expect(answer.parts?.slides?.new?.md).toContain('**Hello**');
  expect(answer.parts?.slides?.new?.velc).toContain('"layout": "blank",\n');
  // One undo takes away the new slide and the move together.
  await runtime.turnHistory('undo');
  expect(slideIds().slice(0, 3)).toEqual(['shapes', 'texts', 'growth']);
});

test('words without a place are told of, with the places that there are', async () => {
  // Renaming the marker has two effects: the object heading loses its words, and the words now
  // named headline have no object, so they land in a default box.
  const { issues } = await edit(words('shapes', 'text: heading', 'text: headline'));
  expect(issues).toMatchObject([
    { code: 'missing-text-block', objectId: 'heading' },
    { code: 'text-in-default-box', objectId: 'headline' },
  ]);
});

test('a picture that isn’t there is told of by the edit that names it, and by no later one', async () => {
  const plain = (file: string) => `"id":"plain","type":"image","file":"media/${file}"`;
  const { issues } = await edit(object('pictures', plain('window.jpg'), plain('widow.jpg')));
  expect(issues).toMatchObject([{ code: 'missing-media', objectId: 'plain', file: 'media/widow.jpg' }]);
  // The picture is still missing on the same slide, but it was missing before this edit too, so
  // the answer is silent about it.
  expect((await edit(object('pictures', '"exposure":0.4', '"exposure":0.5'))).issues).toEqual([]);
});

test('a comment is written under its author’s name', async () => {
  const comment = '{"slide": "shapes", "text": "Why?", "position": {"x": 1, "y": 2}}';
  // The comment is written without an author. The id expected below comes from commentIdentity.
  await edit({ file: 'velc', old: '"theme": "basic"', new: `"theme": "basic", "comments": {"why": ${comment}}` });
  expect(runtime.session.host.core.document.comments).toMatchObject([{ id: 'why', author: { id: ME } }]);
});

test('what another program wrote into the files is there to be quoted', async () => {
  const file = join(home, 'talk/slides.md');
  // Written past the runtime. The next edit quotes the new words with no read in between, so an
  // edit has to take in the files before it looks for its quote.
  await writeFile(file, (await readFile(file, 'utf8')).replace('Words in a shape', 'Words from outside'));
  await edit(words('shapes', 'from outside', 'from inside'));
  expect(textOf('shapes', 'rectangle')).toBe('Words from inside');
  // One brace too many makes the file invalid JSON. Edits are then turned away, while reading goes
  // on from the last state that could be read and says which file is at fault.
  await appendFile(join(home, 'talk/presentation.velc'), '}');
  await expect(edit(words('shapes', 'inside', 'x'))).rejects.toMatchObject({ code: 'unavailable' });
  expect((await read()).unreadFiles?.message).toContain('presentation.velc');
  expect(textOf('shapes', 'rectangle')).toBe('Words from inside');
});

test('what nobody here can read stays in the files, whoever edits around it', async () => {
  const file = join(home, 'talk/presentation.velc');
  // Three things unknown to the program: a shape type, a key of the deck and an object type. Each
  // has to survive edits, saving and undo exactly as written.
  const odd = (await readFile(file, 'utf8'))
    .replace('"shape-type":"ellipse"', '"shape-type":"blob"')
    .replace('"theme": "basic"', '"theme": "basic",\n  "countdown": "soon"')
    .replace(/("id":"hexagon",)"type":"shape"/, '$1"type":"thing"');
  await writeFile(file, odd);
  // Touches words and the deck's heading only, so the object file isn't expected to change from
  // it. The radius in the next edit is the one difference allowed there.
  await edit(words('shapes', 'Speak', 'Talk'), deck('# Objects', '# Things'));
  await edit(object('shapes', '"corner-radius":40}', '"corner-radius":20}'));
  await runtime.save();
  expect(await readFile(file, 'utf8')).toBe(odd.replace('"corner-radius":40}', '"corner-radius":20}'));
  // One undo for each of the two edits above, after which the file has to match to the character.
  for (const _edit of [1, 2]) await runtime.turnHistory('undo');
  await runtime.save();
  expect(await readFile(file, 'utf8')).toBe(odd);
});

test('two programs edit one slide at the same time', async () => {
  // Both are started before either is done. Were each to work from the state at its start, the
  // later one would put back the other's old words.
  await Promise.all([edit(words('shapes', 'Speak', 'Talk')), edit(words('shapes', 'Words in', 'Letters in'))]);
  expect([textOf('shapes', 'speech-bubble'), textOf('shapes', 'rectangle')]).toEqual(['“Talk”', 'Letters in a shape']);
});

test('undo takes back what its author saw, and not what a program did since', async () => {
  await runtime.mutate({ operation: { type: 'deleteSlides', slideIds: ['growth'] } });
  // Taken before the program's edit, so it stands for the deletion that the author sees as the
  // latest step.
  const shownStamp = runtime.snapshot.history.undoStamp!;
  await edit(words('shapes', 'Speak', 'Talk'));
  // The program's step lies on top by now, yet the stamp picks the deletion below it. The second
  // try finds nothing under that stamp and leaves the program's words alone.
  expect(await runtime.turnHistory('undo', { shownStamp })).toMatchObject({ status: 'applied' });
  expect([slideIds().includes('growth'), textOf('shapes', 'speech-bubble')]).toEqual([true, '“Talk”']);
  expect(await runtime.turnHistory('undo', { shownStamp })).toEqual({ status: 'empty' });
});

test('an edit that meets the end of its window is either refused or saved', async () => {
  // Either outcome is allowed, hence allSettled. What counts is that answer and file agree: new
  // words on disk exactly when the edit was fulfilled.
  const [edited] = await Promise.allSettled([edit(words('shapes', 'Speak', 'Talk')), runtime.close()]);
  const saved = await readFile(join(home, 'talk/slides.md'), 'utf8');
  expect(saved.includes('“Talk”')).toBe(edited.status === 'fulfilled');
});

// Each row holds the name, the edits that come after a good one, the error code and a piece of the
// message.
test.each<[string, SlideFileEdit[], string, string]>([
  ['the theme', [{ file: 'velc', old: '"basic"', new: '"other"' }], 'refused', 'The presentation’s "theme" stays'],
  ['an unknown layout', [object('shapes', '"blank"', '"nowhere"')], 'validation-failed', 'nowhere'],
  [
    'a broken object',
    [object('shapes', '"shape-type":"ellipse"', '"shape-type":"blob"')],
    'validation-failed',
    'The files the edits make',
  ],
  ['a marker', [deck('<!-- slide: texts -->\n', '')], 'refused', 'run the command delete-slide on it.'],
  [
    'an object before it comes in',
    [
      object(
        'steps',
        '"id":"first-card",',
        '"id":"first-card","curves":{"card-3.opacity":{"keyframes":{"k":{"time":1,"value":0.5}}}},',
      ),
    ],
    'refused',
    'On slide "steps": ',
  ],
])('an edit of %s is refused, and nothing changes', async (_name, edits, code, message) => {
  const { document } = runtime.session.host.core;
  // The good edit goes first on purpose: it has to vanish with the bad one. The document must then
  // be the very same object, not just an equal one.
  await expect(edit(words('texts', '- Two', '- Zwei'), ...edits)).rejects.toMatchObject({
    code,
    message: expect.stringContaining(message),
  });
  expect(runtime.session.host.core.document).toBe(document);
  expect(runtime.snapshot.history.canUndo).toBe(false);
});

test('a layout is made, used, and kept as long as a slide needs it', async () => {
  const themes = (...edits: readonly ThemeFileQuote[]) =>
    methods['files.edit']({ edits }, context()) as Promise<EditFilesAnswer>;
  const { theme } = (await methods['files.read']({ theme: true }, context())) as ReadFilesAnswer;
  const blank = theme!.files['blank.json']!;
  const layout = blank.replace(/"name": "[^"]*"/, '"name": "Mine"');
  // An empty old text with the name of a file that isn't there makes that file, and its content is
  // on disk when the answer comes.
  expect(await themes({ themeFile: 'mine.json', old: '', new: layout })).toMatchObject({ status: 'applied' });
  expect(await readFile(join(home, 'talk/themes/basic/mine.json'), 'utf8')).toBe(layout);
  await edit(object('shapes', '"blank"', '"mine"'));
  // This line starts at an object that doesn't exist. In the master that is a warning and no
  // refusal, so the step is applied and has to be undone.
  const line =
    '{"id": "loose", "type": "line", "start": {"object": "nowhere", "side": "left"}, "end": {"x": 9, "y": 9}}';
  const master = theme!.files['master.json']!;
  const odd = await themes({ themeFile: 'master.json', old: '"objects": [', new: `"objects": [${line},` });
  expect(odd.issues).toMatchObject([{ severity: 'warning', source: 'theme' }]);
  await runtime.turnHistory('undo');
  // Undo writes the theme's file again before it resolves, with the text it had before.
  expect(await readFile(join(home, 'talk/themes/basic/master.json'), 'utf8')).toBe(master);
  const text =
    '"objects": [{"id": "odd", "type": "text", "text-style": "none", "frame": {"x": 9, "y": 9, "width": 9, "height": 9}}]';
  const { issues } = await themes({ themeFile: 'mine.json', old: '"name": "Mine"', new: `"name": "Mine", ${text}` });
  expect(issues).toMatchObject([{ code: 'unknown-text-style', location: { file: 'mine.json' } }]);
  await runtime.turnHistory('undo');
  // The undo above has brought mine.json back to the text in layout, so this quote covers the
  // whole file, and an empty replacement would remove it. Slide shapes still uses it.
  await expect(themes({ themeFile: 'mine.json', old: layout, new: '' })).rejects.toThrow(
    'Layout "mine" is used by slide "shapes" (1). Run the command change-layout on that slide before',
  );
  await expect(themes({ themeFile: 'mine.json', old: layout, new: '{}' })).rejects.toThrow('mine.json is refused');
  // The refused edits left no step. Two remain: the slide's change to the layout, and the making
  // of the layout. Undone in this order, the file goes only when no slide needs it.
  await runtime.turnHistory('undo');
  await runtime.turnHistory('undo');
  await expect(readFile(join(home, 'talk/themes/basic/mine.json'))).rejects.toThrow('ENOENT');
});

test('a locked object stays as it is, also when its slide changes', async () => {
  const lock: OperationRecord = { type: 'setObjectFlags', slideId: 'shapes', objectIds: ['rectangle'], locked: true };
  await runtime.mutate({ operation: lock });
  const locked = {
    code: 'refused',
    message: 'Object "rectangle" on slide "shapes" is locked. Only the author can unlock it.',
  };
  await expect(edit(words('shapes', 'Words in', 'Letters in'))).rejects.toMatchObject(locked);
  // The flag stands in the object data like any other value, but a quote can't take it off. Below,
  // another object on the same slide can still be edited.
  await expect(edit(object('shapes', '"locked":true', '"locked":false'))).rejects.toMatchObject(locked);
  expect((await edit(words('shapes', 'Speak', 'Talk'))).status).toBe('applied');
});

test('an object comes to the front, unless two locked ones change places', async () => {
  // Each object stands on one line of the data, in drawing order from back to front, so lines can
  // be compared and swapped as text.
  const objects = async () =>
    (await read(['shapes'])).slides!.shapes!.velc.split('\n').filter((l) => l.includes('"id"'));
  const swap = async () => {
    const [back, front] = await objects();
    return edit(object('shapes', `${back}\n${front}`, `${front}\n${back}`));
  };
  const [heading, rectangle] = await objects();
  expect(await swap()).toMatchObject({ status: 'applied', slideIds: ['shapes'] });
  expect((await objects()).slice(0, 2)).toEqual([rectangle, heading]);
  const objectIds = ['heading', 'rectangle'];
  // Now both objects that would change places are locked, and the same swap that was applied
  // before is refused.
  await runtime.mutate({ operation: { type: 'setObjectFlags', slideId: 'shapes', objectIds, locked: true } });
  await expect(swap()).rejects.toThrow('is locked');
});

test('a locked title stays locked under another layout, which may have no place for it', async () => {
  await edit(
    deck('<!-- slide: texts', '<!-- slide: new -->\n<!-- slide: texts'),
    words('new', '', '<!-- text: title -->\nMine'),
    object('new', '', '{"layout": "body"}'),
  );
  const lock: OperationRecord = { type: 'setObjectFlags', slideId: 'new', objectIds: ['title'], locked: true };
  await runtime.mutate({ operation: lock });
  // The second case starts from the layout that the first has left. Blank may have no place for a
  // title, and still the lock has to hold after each change.
  for (const [before, after] of [
    ['"body"', '"two-columns"'],
    ['"two-columns"', '"blank"'],
  ] as const) {
    expect(await edit(object('new', before, after))).toMatchObject({ status: 'applied' });
    await expect(edit(words('new', 'Mine', 'Yours'))).rejects.toThrow('on slide "new" is locked.');
  }
  expect(textOf('new', 'title')).toBe('Mine');
});
