import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { createPresentationStore } from './store.ts';

test('a save', async ({ folder }) => {
  const root = join(folder, 'talk');
  mkdirSync(root);
  writeFileSync(join(root, 'presentation.velc'), '{}');
  writeFileSync(join(root, 'slides.md'), 'old');
  const store = createPresentationStore(undefined, { stateDirectory: join(folder, 'state') });
  const t = performance.now();
  const before = await store.read(root);
  console.log(before, performance.now() - t);
  const u = performance.now();
  console.log(await store.save(root, { markdownText: 'new' }, before.token), performance.now() - u);
  for (let i = 0; i < 5; i++) {
    const u = performance.now();
    const r = await store.read(root);
    await store.save(root, { markdownText: 'new' + i }, r.token);
    console.log(performance.now() - u);
  }
  console.log(readdirSync(folder, { recursive: true }), readFileSync(join(root, 'slides.md'), 'utf8'));
  expect(1).toBe(1);
});
