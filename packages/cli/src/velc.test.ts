/*
 * Runs `velc` commands inside the test process through `dispatchToolCommand` and compares their
 * exit status and printed lines, with no application to answer them. Each test works in a fresh
 * folder, `place`, which also holds the state directory, while one copy of the shipped files
 * serves the whole run. Within a test the steps build on each other: files are damaged, checked
 * and partly repaired in turn, so their order matters. The interrupted save needs a process of its
 * own, since it has to be killed halfway. The last two tests call the printing helpers directly.
 */
import {
  cp,
  mkdir,
  mkdtemp,
  readdir,
  readFile,
  realpath,
  rm,
  writeFile,
  rename,
  symlink,
  truncate,
} from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { fileURLToPath } from 'node:url';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { runProgram } from '../../../tests/run-program.ts';
import { dispatchToolCommand } from './dispatch.ts';
import { issueLine } from './issue-lines.ts';
import { printableLine } from './printable.ts';

/**
 * The shipped files themselves are only copied from; what the tests change lies in temporary
 * folders.
 */
const shipped = fileURLToPath(new URL('../../app/bundled', import.meta.url));
/** The shipped themes, with files in the place of the fonts, which aren't read here. */
let bundledRoot: string;
beforeAll(async () => {
  bundledRoot = await realpath(await mkdtemp(join(tmpdir(), 'velc-bundled-')));
  await cp(shipped, bundledRoot, { recursive: true });
  await mkdir(join(bundledRoot, 'fonts'));
  for (const { file } of SERVED_FONT_FACES) await writeFile(join(bundledRoot, 'fonts', file), 'font');
});
afterAll(() => rm(bundledRoot, { recursive: true, force: true }));

let place: string;
// `realpath` matters where the temporary folder is reached through a link: the tool answers with
// resolved paths, and the tests compare them with paths built from `place`.
beforeEach(async () => (place = await realpath(await mkdtemp(join(tmpdir(), 'velc-')))));
afterEach(() => rm(place, { recursive: true, force: true }));

/**
 * Collects what a command prints, one entry for each call of `out` or `err`. The lines are taken
 * before any escaping for the terminal, which isn't part of the dispatcher's `io` here. No
 * `startApp` is given, so a command can't start the application. `input` stands for standard input
 * and is read when the operand is `-`.
 */
async function velc(words: readonly string[], input = '') {
  const out: string[] = [];
  const err: string[] = [];
  const status = await dispatchToolCommand(words, {
    out: (line) => out.push(line),
    err: (line) => err.push(line),
    cwd: place,
    input: Readable.from([input]),
    bundledRoot,
    systemFolderOf: () => undefined,
    stateDirectory: join(place, '.state'),
  });
  return { status, out, err };
}

// Each row holds the words, the exit status, the output and the errors. `nosuch --version` shows
// that the version is given before the command is looked up, and `constructor` that a name which
// plain objects inherit doesn't pass for a command.
test.each([
  ['nosuch --version', 0, '1.0.1', ''],
  ['--version --json', 0, '{"version":"1.0.1"}', ''],
  ['--version --bogus', 2, '', 'Unknown flag “--bogus”. velc --help lists the commands and their flags.'],
  ['--output', 2, '', '--output needs a value. velc --help lists the commands and their flags.'],
  [
    'check a --output b',
    2,
    '',
    '--output doesn’t apply to velc check; it applies to velc models_build, velc models_generate_image, and velc slides_render\nUsage: velc check [--json] FOLDER',
  ],
  ['capabilities', 1, '', 'VelMora isn’t running, or can’t be reached. Start it, then try again.'],
  ['nosuch', 2, '', 'Unknown command “nosuch”. velc --help lists the commands.'],
  ['constructor', 2, '', 'Unknown command “constructor”. velc --help lists the commands.'],
  ['format', 2, '', 'velc format needs FOLDER\nUsage: velc format [--check] [--json] FOLDER'],
  ['format a b', 2, '', 'Unexpected “b”: velc format takes at most 1\nUsage: velc format [--check] [--json] FOLDER'],
  [
    'presentations_create {} --check',
    2,
    '',
    '--check doesn’t apply to velc presentations_create; it applies to velc format\n' +
      'Usage: velc presentations_create [--json] [--endpoint ADDRESS] [REQUEST]',
  ],
  ['format none --json', 1, '{"error":{"code":"refused","message":"Couldn’t read none."}}', ''],
])('velc %s', async (line, status, out, err) => {
  // The words are split at each space, so no operand in the table may contain one. An empty string
  // expects no line at all, and a line break in the errors expects a separate call of `err`.
  expect(await velc(line.split(' '))).toEqual({
    status,
    out: out ? [out] : [],
    err: err ? err.split('\n') : [],
  });
});

// No words at all must give the same as `help`, and `help format` the same as `format --help`,
// status included.
test('help says what each command takes', async () => {
  const general = await velc([]);
  expect(general).toEqual(await velc(['help']));
  expect(general.out.join('\n')).toMatch(/^ {2}format +Write the two files/m);
  const own = await velc(['help', 'format']);
  expect(own).toEqual(await velc(['format', '--help']));
  expect(own.out[0]).toBe('Usage: velc format [--check] [--json] FOLDER');
});

test('a presentation is made and formatted without the application', async () => {
  const talk = join(place, 'Talk');
  const made = await velc(['presentations_create', JSON.stringify({ presentation: talk, theme: 'catalog:stage' })]);
  expect(made).toMatchObject({ status: 0, err: [] });
  // The request said `catalog:stage`, but the answer has the bare key.
  expect(JSON.parse(made.out[0]!)).toEqual({ presentation: talk, theme: 'stage', themeName: 'Stage' });
  expect(await velc(['format', 'Talk'])).toEqual({ status: 0, out: [], err: [] });

  const json = join(talk, 'presentation.velc');
  const markdown = join(talk, 'slides.md');
  // Parsing and writing without indentation keeps the content and loses the layout, so there is
  // something to format.
  await writeFile(json, JSON.stringify(JSON.parse(await readFile(json, 'utf8'))));
  // Valid Markdown in less common spellings: underscores for bold, tildes for a code fence, an
  // escaped full stop. Formatting must leave them alone, which the comparison with `spelled`
  // proves after the run.
  const spelled = `${await readFile(markdown, 'utf8')}\n<!-- text: title -->\n__Hello__ *world*\n\n~~~\ncode\n~~~\n\nNo\\. 7\n`;
  await writeFile(markdown, spelled);
  expect(await velc(['format', '--check', 'Talk'])).toEqual({
    status: 1,
    out: ['presentation.velc isn’t formatted.'],
    err: [],
  });
  // Just the JSON file is listed as changed. The `--check` before it reported the same file
  // without writing it; otherwise nothing would be left to change here.
  expect(await velc(['format', 'Talk', '--json'])).toMatchObject({ out: ['{"changed":["presentation.velc"]}'] });
  expect(await velc(['format', '--check', 'Talk'])).toEqual({ status: 0, out: [], err: [] });
  expect(await readFile(markdown, 'utf8')).toBe(spelled);

  // `from` names the file `presentation.velc` and not its folder, and the request comes through
  // standard input. The theme `stage` is taken over though the request doesn't name it.
  const second = await velc(
    ['presentations_create', '-'],
    JSON.stringify({ presentation: join(place, 'Second'), from: json }),
  );
  expect(JSON.parse(second.out[0]!)).toMatchObject({ theme: 'stage' });
  // The theme is part of what formatting reads, so without it the command fails instead of
  // formatting the rest.
  await rm(join(talk, 'themes'), { recursive: true });
  expect(await velc(['format', 'Talk'])).toMatchObject({
    status: 1,
    err: ['Couldn’t read the theme.', expect.any(String)],
  });
});

test('a check tells what is wrong and where, and changes nothing', async () => {
  for (const theme of ['basic', 'album', 'briefing', 'editorial', 'gathering', 'lesson', 'stage']) {
    const talk = join(place, theme);
    await cp(join(shipped, 'examples', theme), talk, { recursive: true });
    // The examples are copied without relying on a theme in them: each gets its theme from the
    // shipped ones, at the place where a presentation keeps it.
    await cp(join(shipped, 'themes', theme), join(talk, 'themes', theme), { recursive: true });
    expect(await velc(['check', theme])).toEqual({ status: 0, out: [], err: [] });
  }
  // The layout has widths for more columns.
  const words = join(place, 'basic', 'slides.md');
  // The pattern takes everything from the marker to the next `<` and puts a table of one column
  // there; `$1` keeps the marker itself.
  await writeFile(
    words,
    (await readFile(words, 'utf8')).replace(/(<!-- text: table -->\n)[^<]*/, '$1| a |\n| --- |\n'),
  );
  const record = join(place, 'basic', 'presentation.velc');
  await writeFile(
    record,
    (await readFile(record, 'utf8')).replace(/"table": \{"column-widths":[^}]*\}/, '"table": {}'),
  );
  expect((await velc(['check', 'basic'])).out).toEqual([]);
  const written = join(place, 'editorial', 'slides.md');
  // With the name misspelled, the text no longer belongs to the title, so the warning names both
  // the default box and the placeholder left empty.
  await writeFile(written, (await readFile(written, 'utf8')).replace('<!-- text: title -->', '<!-- text: titel -->'));
  expect((await velc(['check', 'editorial'])).out).toEqual([
    expect.stringMatching(
      /^editorial\/slides\.md:\d+: warning \[text-in-default-box\]: .* empty placeholder "title"\.$/,
    ),
  ]);
  await writeFile(words, (await readFile(words, 'utf8')).replace('<!-- text: table -->', '<!-- text: tables -->'));
  expect(await velc(['check', 'basic'])).toMatchObject({
    status: 1, // exports would show its signs
    out: [expect.stringContaining('[unsupported-markdown]'), expect.stringContaining('empty placeholder "table".')],
  });
  // Puts the right name back, so that the next check is about the picture alone.
  await writeFile(words, (await readFile(words, 'utf8')).replace('<!-- text: tables -->', '<!-- text: table -->'));
  const picture = join(place, 'basic', 'media', 'image-text.png');
  await truncate(picture, 10_000);
  expect(await velc(['check', 'basic'])).toMatchObject({
    status: 1,
    out: [expect.stringContaining('image-text.png because it’s empty or incomplete')],
  });
  await rm(picture);
  expect(await velc(['check', 'basic'])).toMatchObject({ status: 1 }); // exports would lack it
  const json = join(place, 'basic', 'presentation.velc');
  const text = await readFile(json, 'utf8');
  // The picture is still gone at this point, which is why two issues are expected below: the
  // unknown layout and the missing file.
  await writeFile(json, text.replace('"layout": "closing"', '"layout": "nosuch"'));
  const { status, out } = await velc(['check', 'basic']);
  expect(status).toBe(1);
  // Sorted so that the order of reporting doesn't matter. The lines compare as text, position
  // included.
  expect(out.sort()).toEqual([
    expect.stringMatching(/^basic\/presentation\.velc:\d+:\d+: error \[unknown-layout\]: /),
    expect.stringMatching(/^basic\/presentation\.velc:\d+:\d+: warning \[missing-media\]: /),
  ]);
  const told = JSON.parse((await velc(['check', 'basic', '--json'])).out[0]!);
  expect(told.issues).toHaveLength(2);
  const theme = join(place, 'album', 'themes', 'album', 'master.json');
  // Puts an unexpected member after the first brace. The JSON stays valid, so the error is about
  // the content and not the syntax.
  await writeFile(theme, (await readFile(theme, 'utf8')).replace('{', '{\n"wind": 5,'));
  expect((await velc(['check', 'album'])).out).toEqual([
    expect.stringMatching(/^album\/themes\/album\/master\.json: error/),
  ]);
  await rename(join(place, 'stage', 'themes'), join(place, 'elsewhere'));
  // The target is relative to the folder that holds the link, so it leads to the moved themes.
  // They could be read through it, yet the check refuses the link itself.
  await symlink('../elsewhere', join(place, 'stage', 'themes'));
  expect((await velc(['check', 'stage'])).out).toEqual([expect.stringContaining('“themes” because it’s a link')]);
  expect((await velc(['check', 'stage/slides.md'])).out).toEqual([expect.stringContaining('isn’t a folder')]);
  // In Latin-1 the `é` is the single byte E9, which in UTF-8 opens a sequence of three. The file
  // ends there, so it isn't valid UTF-8.
  await writeFile(join(place, 'lesson', 'slides.md'), Buffer.from('Caf\u00e9', 'latin1'));
  expect((await velc(['check', 'lesson'])).out).toEqual([
    'error [unreadable-files]: slides.md isn’t UTF-8 text. Save it as UTF-8.',
  ]);
  expect(await velc(['check', 'none'])).toEqual({
    status: 1,
    out: ['error [unreadable-files]: Couldn’t read none.'],
    err: [],
  });
});

const store = fileURLToPath(new URL('../../storage/src/store', import.meta.url));
/** Saves both files, and is killed when the first of them has its new text. */
const DYING_PROGRAM = `
  import { storeFileSystem } from '${store}/file-system.ts';
  import { createPresentationStore } from '${store}/store.ts';
  const [root, stateDirectory, jsonText, markdownText] = process.argv.slice(2);
  const renameSync = (...paths) => {
    storeFileSystem.renameSync(...paths);
    process.kill(process.pid, 'SIGKILL');
  };
  const store = createPresentationStore({ ...storeFileSystem, renameSync }, { stateDirectory });
  await store.save(root, { jsonText, markdownText }, (await store.read(root)).token);
`;

test('an interrupted save is left to others by a check, and finished before formatting', async () => {
  const talk = join(place, 'Talk');
  await velc(['presentations_create', JSON.stringify({ presentation: talk })]);
  const state = join(place, '.state');
  const files = () => Promise.all(['presentation.velc', 'slides.md'].map((name) => readFile(join(talk, name), 'utf8')));
  // Names of whatever the state directory still holds of a save; an empty list means that none is
  // pending.
  const left = async () => (await readdir(state, { recursive: true })).filter((name) => name.includes('save'));
  const [json, markdown] = await files();
  // The same order as in `files`, JSON before Markdown, because the program takes its arguments in
  // that order and the results are compared by position.
  const saved = [json!.replace(/"locale": ".*"/, '"locale": "de-DE"'), `${markdown}\n<!-- text: title -->\nNeu\n`];
  expect(await runProgram(place, DYING_PROGRAM, talk, state, ...saved)).toBe('SIGKILL');
  const half = [await files(), await left()];
  // Together these two prove a state in between: not both files have the new text, and not both
  // have the old one. A record of the save must also be left, from which it can be finished.
  expect(half).toEqual([expect.not.arrayContaining(saved), expect.arrayContaining([expect.any(String)])]);
  expect(half[0]).not.toEqual([json, markdown]);

  expect(await velc(['check', 'Talk'])).toMatchObject({ status: 0 });
  expect(await velc(['format', '--check', 'Talk'])).toMatchObject({ status: 0 });
  // Neither command may finish the save or clear its record, so files and state are exactly as the
  // kill left them.
  expect([await files(), await left()]).toEqual(half);

  const untouched = { status: 0, out: [], err: [] };
  expect(await velc(['format', 'Talk'])).toEqual(untouched);
  // Formatting first completes the save: both files have the new text, and no record remains. The
  // second run then finds nothing to do.
  expect([await files(), await left()]).toEqual([saved, []]);
  expect(await velc(['format', 'Talk'])).toEqual(untouched);
});

// Status 2 is for a request that is wrong in itself, 1 for one that can't be carried out. The rows
// with `/tmp/x` leave no folder there, since the theme is settled before anything is made.
test.each([
  ['[]', 2, 'The request must be a JSON object'],
  ['{', 2, 'The request must be valid JSON. velc help presentations_create lists its fields.'],
  ['{"presentation":"talk"}', 2, '"presentations_create.presentation" must be the absolute path of a folder.'],
  ['{"presentation":"/tmp/x","theme":"nosuch"}', 1, /^VelMora ships no theme "nosuch". It ships "basic", /],
  ['{"presentation":"/tmp/x","from":"/nowhere"}', 1, 'There is nothing at "/nowhere".'],
  ['{"presentation":"/nowhere/at/all"}', 1, expect.any(String)],
])('a request that is refused: %s', async (request, status, message) => {
  const { err, ...rest } = await velc(['presentations_create', '-'], request);
  expect(rest).toEqual({ status, out: [] });
  expect(err[0]).toEqual(message instanceof RegExp ? expect.stringMatching(message) : message);
});

test('nothing that is printed can order the terminal about', () => {
  expect(printableLine('a\u001b]52;c;x\u0007\u009b2J\n')).toBe('a\\u001b]52;c;x\\u0007\\u009b2J\\u000a');
});

test('an issue names its place, and what draws a copy', () => {
  const issue = { severity: 'warning', source: 'render', code: 'text-overflow', message: 'Too long.' } as const;
  const copy = { ...issue, disposition: 'show-presentation', slideId: 'a', objectId: 'bar~2' } as const;
  // The object is called `bar~2`, and `details.original` says which object it copies; the printed
  // line names both.
  expect(issueLine(agentIssue({ ...copy, details: { original: 'bar' } }))).toBe(
    'slide a, object bar~2, a copy of bar: warning [text-overflow]: Too long.',
  );
  // `original` moves to `copies` and the other details stay in `details`, both keyed by the
  // object: `ratio` ends up under `bar~2`.
  expect(agentIssue({ ...copy, details: { original: 'bar', ratio: 2 } })).toMatchObject({
    copies: { 'bar~2': { original: 'bar' } },
    details: { 'bar~2': { ratio: 2 } },
  });
});
