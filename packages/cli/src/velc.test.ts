import { mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { fileURLToPath } from 'node:url';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dispatchToolCommand } from './dispatch.ts';
import { printableLine } from './printable.ts';

let place: string;
beforeEach(async () => (place = await realpath(await mkdtemp(join(tmpdir(), 'velc-')))));
afterEach(() => rm(place, { recursive: true, force: true }));

async function velc(words: readonly string[], input = '') {
  const out: string[] = [];
  const err: string[] = [];
  const status = await dispatchToolCommand(words, {
    out: (line) => out.push(line),
    err: (line) => err.push(line),
    cwd: place,
    input: Readable.from([input]),
    bundledRoot: fileURLToPath(new URL('../../app/bundled', import.meta.url)),
    systemFolderOf: () => undefined,
    stateDirectory: join(place, '.state'),
  });
  return { status, out, err };
}

test.each([
  ['nosuch --version', 0, '1.0.1', ''],
  ['--version --json', 0, '{"version":"1.0.1"}', ''],
  ['--version --bogus', 2, '', 'Unknown flag “--bogus”. velc --help lists the commands and their flags.'],
  ['nosuch', 2, '', 'Unknown command “nosuch”. velc --help lists the commands.'],
  ['constructor', 2, '', 'Unknown command “constructor”. velc --help lists the commands.'],
  ['format', 2, '', 'velc format needs FOLDER\nUsage: velc format [--check] [--json] FOLDER'],
  ['format a b', 2, '', 'Unexpected “b”: velc format takes at most 1\nUsage: velc format [--check] [--json] FOLDER'],
  [
    'presentations_create {} --check',
    2,
    '',
    '--check doesn’t apply to velc presentations_create; it applies to velc format\n' +
      'Usage: velc presentations_create [--json] REQUEST',
  ],
  ['format none --json', 1, '{"error":{"code":"refused","message":"Couldn’t read none."}}', ''],
])('velc %s', async (line, status, out, err) => {
  expect(await velc(line.split(' '))).toEqual({
    status,
    out: out ? [out] : [],
    err: err ? err.split('\n') : [],
  });
});

test('help says what each command takes', async () => {
  const general = await velc([]);
  expect(general).toEqual(await velc(['help']));
  expect(general.out.join('\n')).toContain('  format                Write the two files');
  const own = await velc(['help', 'format']);
  expect(own).toEqual(await velc(['format', '--help']));
  expect(own.out[0]).toBe('Usage: velc format [--check] [--json] FOLDER');
});

test('a presentation is made and formatted without the application', async () => {
  const talk = join(place, 'Talk');
  const made = await velc(['presentations_create', JSON.stringify({ presentation: talk, theme: 'catalog:stage' })]);
  expect(made).toMatchObject({ status: 0, err: [] });
  expect(JSON.parse(made.out[0]!)).toEqual({ presentation: talk, theme: 'stage', themeName: 'Stage' });
  expect(await velc(['format', 'Talk'])).toEqual({ status: 0, out: [], err: [] });

  const json = join(talk, 'presentation.velc');
  const markdown = join(talk, 'slides.md');
  await writeFile(json, JSON.stringify(JSON.parse(await readFile(json, 'utf8'))));
  const spelled = `${await readFile(markdown, 'utf8')}\n<!-- text: title -->\n__Hello__ *world*\n`;
  await writeFile(markdown, spelled);
  expect(await velc(['format', '--check', 'Talk'])).toEqual({
    status: 1,
    out: ['presentation.velc isn’t formatted.'],
    err: [],
  });
  expect(await velc(['format', 'Talk', '--json'])).toMatchObject({ out: ['{"changed":["presentation.velc"]}'] });
  expect(await velc(['format', '--check', 'Talk'])).toEqual({ status: 0, out: [], err: [] });
  expect(await readFile(markdown, 'utf8')).toBe(spelled);

  const second = await velc(
    ['presentations_create', '-'],
    JSON.stringify({ presentation: join(place, 'Second'), from: json }),
  );
  expect(JSON.parse(second.out[0]!)).toMatchObject({ theme: 'stage' });
  await rm(join(talk, 'themes'), { recursive: true });
  expect(await velc(['format', 'Talk'])).toMatchObject({
    status: 1,
    err: ['Couldn’t read the theme.', expect.any(String)],
  });
});

test.each([
  ['[]', 2, 'The request must be a JSON object'],
  ['{', 2, 'The request must be valid JSON. velc help presentations_create lists its fields.'],
  ['{"presentation":"talk"}', 2, '"presentations_create".presentation must be the absolute path of a folder.'],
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
