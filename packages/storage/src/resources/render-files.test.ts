/*
 * Joins a temporary copy of the gallery fixture twice through the real `renderFiles`, with one of
 * its pictures overwritten between the two joins. The first join has to verify before the
 * overwrite and be refused as stale after it. The second has to verify again and carry another
 * dependency revision.
 */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { joinCompositeRender, JoinStaleError, verifyRenderJoin } from '@velmora/core/render/join';
import { expect, onTestFinished, test } from 'vitest';
import { renderFiles } from './render-files.ts';

test('a picture that is replaced makes a join stale, and the next one shows the new picture', async () => {
  const root = await mkdtemp(join(tmpdir(), 'render-files-'));
  onTestFinished(() => rm(root, { recursive: true, force: true }));
  await cp(resolve('fixtures/gallery'), root, { recursive: true });
  const textOf = (name: string) => readFile(join(root, name), 'utf8');
  const texts = { jsonText: await textOf('presentation.velc'), markdownText: await textOf('slides.md') };
  // Both texts were read once, before the overwrite, so the two joins get the same presentation
  // and the changed picture alone accounts for the new revision.
  const joined = () => joinCompositeRender(readCompositePresentation({ root, ...texts }), '1', renderFiles);

  const first = await joined();
  await verifyRenderJoin(first, renderFiles);
  if (first.status === 'refused') throw new Error('The gallery can’t be drawn');
  const picture = first.dependencies.records.find(({ kind, reference }) => {
    return kind === 'image' && reference.scope === 'presentation';
  });
  // The path stays and the bytes change, so the join can't notice by a missing file.
  await writeFile(picture!.absolutePath!, TINY_PICTURES.png);
  await expect(verifyRenderJoin(first, renderFiles)).rejects.toThrow(JoinStaleError);

  const second = await joined();
  await verifyRenderJoin(second, renderFiles);
  expect(second.dependencyRevision).not.toBe(first.dependencyRevision);
});
