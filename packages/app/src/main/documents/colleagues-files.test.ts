/*
 * Runs a real host on a folder that counts as a cloud drive's, with a session history on its
 * document, and replaces slides.md twice by renaming a draft over it. The place of the draft
 * decides whose change it is, and so whether Undo may take it back.
 */
import { mkdir, mkdtemp, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, onTestFinished, test, vi } from 'vitest';
import { SessionHistory } from '../history/session-history.ts';
import { DocumentHost } from './document-host.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

test('what a cloud drive brings is no step of Undo, and what a program here puts in a file’s place is one', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'drive-')));
  const root = join(home, 'talk');
  await mkdir(root);
  const slides = { one: { layout: 'plain' } };
  await writeFile(
    join(root, 'presentation.velc'),
    JSON.stringify({ velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides }),
  );
  const file = join(root, 'slides.md');
  await writeFile(file, `---\nvelmora: "1.0"\nid: ${ID}\n---\n\n<!-- slide: one -->\n\n<!-- text: title -->\nWords\n`);
  const host = await DocumentHost.open(root, {
    patience: { lists: 0 },
    stateDirectory: join(home, 'state'),
    resolveTheme: async () => ({ theme, revision: '1' }),
    autosaveDelay: 10,
    copyingService: async () => 'dropbox',
  });
  const { doc } = host.handles;
  const selection = () => EMPTY_SELECTION;
  const history = new SessionHistory({ doc, session: 'session', document: () => host.core.document, selection });
  onTestFinished(async () => {
    history.destroy();
    await host.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  // Waits until the document shows the new words, so that the history is looked at after the
  // import and not before it.
  const replace = async (draft: string, before: string, after: string) => {
    await writeFile(draft, (await readFile(file, 'utf8')).replace(before, after));
    await new Promise((resolve) => setTimeout(resolve, 300)); // the draft is reported, and then that it is gone
    await rename(draft, file);
    await vi.waitFor(() => expect(host.core.document.slides[0]!.text.title).toContain(after), 5000);
  };

  // This draft lies outside the presentation's folder, so slides.md is replaced by a file that
  // nobody saw being written there: it counts as a colleague's.
  await replace(join(home, 'arriving'), 'Words', 'Words of a colleague');
  expect(history.length).toBe(0);
  // This one is written beside slides.md, as a program here does it. Undo takes back “Sentences”
  // and stops at the colleague's words.
  await replace(join(root, 'slides.md.tmp'), 'Words', 'Sentences');
  history.turn('undo');
  expect(host.core.document.slides[0]!.text.title).toBe('Words of a colleague');
});
