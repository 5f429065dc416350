/** A talk that is made, commented and exported by keys alone, with nothing to go by but what a screen reader is told. */
import { execFile } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import type { Protocol } from 'devtools-protocol';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { startApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const ROOT = resolve(import.meta.dirname, '../..');
const run = promisify(execFile);

test('eight slides with a picture, a table and a chart are made, commented and exported by what is heard', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-heard-'));
  const folder = join(place, 'Talk');
  await createPresentationFolder(place, 'Talk', join(ROOT, 'packages/app/bundled'), {
    theme: { themeKey: 'basic' },
    createExampleSlides: false,
    systemFolderOf: () => undefined,
  });
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const hears = (words: string) => expect.poll(() => heard(window), PATIENTLY).toContain(words);
  /** Presses a key until the words are heard. */
  const pressUntil = async (key: string, words: string) => {
    for (let presses = 0; !(await heard(window)).includes(words); presses += 1) {
      expect(presses, `pressing ${key} for "${words}", heard ${await heard(window)}`).toBeLessThan(30);
      await window.press(key);
      await new Promise((wake) => setTimeout(wake, 100));
    }
  };
  const write = async (object: string, words: string) => {
    await pressUntil('Tab', `~ ${object}\n`);
    await window.press('Enter');
    await hears('textbox Edit');
    await window.type(words);
    await window.press('Escape');
    await hears('group Slide');
  };

  await hears('group Slide 1');
  await write('Title', 'Ships of the harbour');
  const layouts = ['Text', 'Two columns', 'Picture and text', 'Table', 'Chart', 'Quote', 'Closing'];
  for (const [index, layout] of layouts.entries()) {
    await window.press('Control+Shift+n');
    await hears('listbox Slides to add');
    await pressUntil(layout[0]!.toLowerCase(), `> option ${layout}`);
    await window.press('Enter');
    await hears(`group Slide ${index + 2}`);
    await write('Title', `About ${layout}`);
    if (layout === 'Picture and text') {
      await pressUntil('Tab', '~ Image\n');
      await window.press('Enter');
      await hears('dialog Choose an image or video file');
      await window.press('/');
      await hears('textbox Location');
      await window.press('Control+a');
      await window.type(join(ROOT, 'fixtures/gallery/media/window.jpg'));
      await window.press('Enter');
      await hears('~ Window\n');
    }
    if (layout === 'Table') {
      await pressUntil('Tab', '~ Table\n');
      await window.press('Enter');
      await hears('textbox Edit Table');
      for (const cell of ['Ship', 'Length']) {
        await window.type(cell);
        await window.press('Tab');
      }
      await window.press('Escape');
      await hears('group Slide');
    }
    if (layout === 'Chart') {
      await pressUntil('Tab', '~ Chart\n');
      await window.press('Enter');
      await pressUntil('F6', 'tab Style');
      await pressUntil('Tab', 'textbox Series 1 name');
      await window.press('Control+a');
      await window.type('Ferries');
      await window.press('Enter');
      await pressUntil('F6', 'group Slide');
    }
  }

  await window.press('c');
  await expect.poll(() => heard(window), PATIENTLY).not.toContain('~'); // the inspector gives way to the comments
  await pressUntil('Tab', 'button New comment');
  await window.press('Enter');
  await hears('textbox Write a comment…');
  await window.type('Too long?');
  await window.press('Enter');
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  await expect.poll(written, PATIENTLY).toContain('Too long?');
  await pressUntil('Escape', '~ Slide 8');

  await window.press('F10');
  await hears('menuitem File');
  await pressUntil('ArrowDown', 'menuitem Export to');
  await window.press('ArrowRight');
  await hears('menuitem PDF…');
  await window.press('Enter');
  await hears('textbox Name: Talk.pdf');
  await window.press('Enter');
  await hears('button Export'); // places are still empty
  await window.press('Enter');
  await hears('Exported “Talk.pdf”.');
  const { stdout } = await run('pdftotext', [join(place, 'Talk.pdf'), '-']);
  expect(stdout.split('\f')).toHaveLength(9);
  for (const words of ['Ships of the harbour', 'Length', 'Ferries', 'About Closing']) expect(stdout).toContain(words);
}, 240_000);

/** What has the keyboard, its entry, open dialogs, and behind "~" what is said by itself; a line each. */
async function heard(window: TestWindow): Promise<string> {
  const { session } = window.window.page as ChromiumPage;
  const { frameTree } = await session.send('Page.getFrameTree');
  const frames = [frameTree, ...(frameTree.childFrames ?? [])].map(({ frame }) => frame.id);
  const lines = await Promise.all(
    frames.map(async (frameId) => {
      const { nodes } = await session.send('Accessibility.getFullAXTree', { frameId });
      return spoken(nodes);
    }),
  );
  return lines
    .flat()
    .map((line) => `${line}\n`)
    .join('');
}

function spoken(nodes: readonly Protocol.Accessibility.AXNode[]): string[] {
  const byId = new Map(nodes.map((node) => [node.nodeId, node]));
  const textOf = ({ role, name, childIds = [] }: Protocol.Accessibility.AXNode): string =>
    role?.value === 'StaticText'
      ? String(name?.value ?? '')
      : childIds
          .flatMap((id) => byId.get(id) ?? [])
          .map(textOf)
          .join('');
  const told = ({ role, name, value }: Protocol.Accessibility.AXNode) =>
    [role, name, value].flatMap((part) => part?.value || []).join(' ');
  return nodes.flatMap((node) => {
    if (node.ignored || /^(RootWebArea|Iframe)$/.test(node.role?.value)) return [];
    const property = (wanted: string) => node.properties?.find(({ name }) => name === wanted)?.value;
    const lines = [];
    if (String(node.role?.value).endsWith('dialog')) lines.push(told(node));
    if (property('focused')?.value) {
      lines.push(told(node));
      const [entry] = property('activedescendant')?.relatedNodes ?? [];
      const found = nodes.find(({ backendDOMNodeId }) => backendDOMNodeId === entry?.backendDOMNodeId);
      if (entry && found) lines.push(`> ${told(found)}`);
    }
    if (/polite|assertive/.test(property('live')?.value)) lines.push(`~ ${textOf(node)}`);
    return lines;
  });
}
