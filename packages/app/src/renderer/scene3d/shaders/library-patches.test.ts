import { ShaderChunk } from 'three';
import { expect, test } from 'vitest';
import { LIBRARY_PATCHES } from './library-patches.ts';
import { bareLines, patchedShader } from './patch.ts';

test.each([...LIBRARY_PATCHES])('the library still has the code that is changed, to the letter: %s', (chunk, edits) => {
  expect(patchedShader(ShaderChunk[chunk], edits)).not.toBe(ShaderChunk[chunk]);
  const code = bareLines(ShaderChunk[chunk]);
  for (const find of edits.map((edit) => bareLines(edit.find))) {
    const middle = Math.floor(find.length / 2);
    const changed = code.replace(find, () => `${find.slice(0, middle)}?${find.slice(middle + 1)}`);
    expect(() => patchedShader(changed, edits)).toThrow('must be there once');
  }
});
