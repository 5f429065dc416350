/*
 * Pairs the library's shader code with the edits made for it, spoils one character in each passage
 * that an edit looks for, and expects patching to throw. An edit that no longer fits must never be
 * skipped in silence.
 */
import { ShaderChunk, ShaderLib } from 'three';
import { expect, test } from 'vitest';
import { LIBRARY_PATCHES } from './library-patches.ts';
import { PARTIAL_CASTING } from './partial-casting.ts';
import { bareLines, patchedShader } from './patch.ts';
import { WIPED_FRAGMENT, WIPED_VERTEX } from './wipe.ts';

/**
 * Read unpatched, since patchLibrary isn't called here.
 */
const CHUNKS = Array.from(LIBRARY_PATCHES, ([chunk, edits]) => [chunk, ShaderChunk[chunk], edits] as const);
const MATERIALS = (['depth', 'distance'] as const).map((name) => {
  return [name, ShaderLib[name].fragmentShader, PARTIAL_CASTING] as const;
});

const WIPED = (['standard', 'basic', 'depth', 'distance'] as const).flatMap((name) => [
  [`${name} vertices`, ShaderLib[name].vertexShader, WIPED_VERTEX] as const,
  [`${name} fragments`, ShaderLib[name].fragmentShader, WIPED_FRAGMENT] as const,
]);

test.each([...CHUNKS, ...MATERIALS, ...WIPED])(
  'the library still has the code that is changed, to the letter: %s',
  (_, own, edits) => {
    const code = bareLines(own);
    for (const find of edits.map((edit) => bareLines(edit.find))) {
      const middle = Math.floor(find.length / 2);
      // A passage of five characters loses its third. The replacement is a function because a
      // string would have its dollar signs read as patterns.
      const changed = code.replace(find, () => `${find.slice(0, middle)}?${find.slice(middle + 1)}`);
      expect(() => patchedShader(changed, edits)).toThrow('must be there once');
    }
  },
);
