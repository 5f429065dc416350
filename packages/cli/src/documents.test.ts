/** The texts that agents read name only what is there, and their examples work. */
import { copyFile, cp, mkdir, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { fileURLToPath } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import { toolNameOf } from '@velmora/core/automation/agent-method';
import { METHOD_NAMES, METHODS } from '@velmora/core/automation/method-table';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { formatReference } from '@velmora/core/format-reference/document';
import { referenceSections } from '@velmora/core/format-reference/sections';
import { dispatchToolCommand } from './dispatch.ts';
import { MCP_INSTRUCTIONS } from './mcp.ts';

/**
 * Checks the guides, the format reference, the skill and the tool descriptions against the code
 * that they describe. The texts are read while the module loads, because the first test makes one
 * case of each. That test looks up the tool names and headings that a text mentions; the second
 * puts the slide examples into a real presentation and runs the check command on it.
 */
const main = fileURLToPath(new URL('../../..', import.meta.url));
const bundled = join(main, 'packages/app/bundled');
const read = (name: string) => readFile(join(bundled, name), 'utf8');

const DOCUMENTS: Readonly<Record<string, string>> = {
  format: formatReference(),
  motion: await read('guides/motion.md'),
  '3d': await read('guides/3d.md'),
  meshy: await read('guides/meshy.md'),
};
const TEXTS: Readonly<Record<string, string>> = {
  ...DOCUMENTS,
  skill: await read('skill/SKILL.md'),
  server: MCP_INSTRUCTIONS,
  tools: METHOD_NAMES.map((method) => METHODS[method].description).join('\n'),
};

const TOOLS = METHOD_NAMES.map(toolNameOf);
/**
 * Headings come from the documents alone; the skill, the server's instructions and the tool
 * descriptions may refer to them but add none.
 */
const HEADINGS = Object.values(DOCUMENTS).flatMap((text) => referenceSections(text).map(({ heading }) => heading));

test.each(Object.entries(TEXTS))('%s names tools and headings that exist', (_, text) => {
  // Finds words that start with one of these groups. A tool with another prefix goes unnoticed
  // until its group is added here.
  const tools =
    text.match(/\b(?:capabilities|command|files|slides|presentations|media|models|exports|images)_[a-z0-9_]+/g) ?? [];
  // Comparing the leftovers with an empty list makes a failure show the wrong names.
  expect(tools.filter((name) => !TOOLS.includes(name))).toEqual([]);
  // Catches phrases such as: see "Themes". The quoted words must start with a capital letter,
  // which passes over quoted field names in lower case.
  const headings = Array.from(
    text.matchAll(/(?:"heading": |[Ss]ee |under |its )"([A-Z][^"]+)"/g),
    ([, heading]) => heading,
  );
  expect(headings.filter((heading) => !HEADINGS.includes(heading!))).toEqual([]);
});

test('each example of a slide is one', async () => {
  // The temporary folder can lie behind a symbolic link, as on macOS, so its real path is used
  // throughout.
  const place = await realpath(await mkdtemp(join(tmpdir(), 'velc-documents-')));
  onTestFinished(() => rm(place, { recursive: true, force: true }));
  // Each fenced JSON block found is parsed, so a malformed one fails the test even if it isn't a
  // slide. Those with a "layout" are taken as slides.
  const examples = Object.values(DOCUMENTS)
    .flatMap((text) =>
      Array.from(text.matchAll(/^(?:```|~~~)json\n([\s\S]*?)^(?:```|~~~)$/gm), ([, json]): unknown =>
        JSON.parse(json!),
      ),
    )
    .filter((example) => isRecord(example) && 'layout' in example);
  // Guards against a pattern that stops matching, since the test would then pass with no slides at
  // all.
  expect(examples.length).toBeGreaterThan(8);

  const talk = join(place, 'Talk');
  await mkdir(join(talk, 'media'), { recursive: true });
  await cp(join(bundled, 'themes/basic'), join(talk, 'themes/basic'), { recursive: true });
  await copyFile(join(main, 'fixtures/gallery/media/window.jpg'), join(talk, 'media/harbor.jpg'));
  await copyFile(join(main, 'fixtures/gallery/media/tree.glb'), join(talk, 'media/tree.glb'));
  // Both files must carry this id, and the slide keys below must match the markers in the
  // Markdown.
  const id = '7a1f8a0e-5a53-4a7e-9a37-0f9a3b1c2d4e';
  const slides = Object.fromEntries(examples.map((example, index) => [`example-${index}`, example]));
  const file = { velmora: '1.0', type: 'presentation', id, theme: 'basic', slides };
  await writeFile(join(talk, 'presentation.velc'), JSON.stringify(file));
  const points = '- One\n- Two <!-- id: costs -->\n- Three <!-- id: time -->\n';
  const words = `<!-- text: title -->\nTitle\n<!-- text: body -->\n${points}`;
  // Slides whose JSON mentions "body" get a title and three points; the others get a bare marker.
  const markers = Object.keys(slides).map(
    (slide) => `\n<!-- slide: ${slide} -->\n${JSON.stringify(slides[slide]).includes('"body"') ? words : ''}`,
  );
  await writeFile(join(talk, 'slides.md'), `---\nvelmora: "1.0"\nid: "${id}"\n---\n${markers.join('')}`);

  const out: string[] = [];
  await dispatchToolCommand(['check', talk, '--json'], {
    out: (line) => out.push(line),
    err: (line) => out.push(line),
    cwd: place,
    input: Readable.from([]),
    bundledRoot: bundled,
    systemFolderOf: () => undefined,
    stateDirectory: place,
  });
  // With --json the command prints one line, so the first holds the whole result. Warnings are
  // allowed.
  const { issues } = JSON.parse(out[0]!);
  expect(issues.filter(({ severity }: { severity: string }) => severity === 'error')).toEqual([]);
});
