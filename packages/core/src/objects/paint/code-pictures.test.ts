/*
 * Checks that the text describing a formula or diagram is its code without the comments.
 */
import { expect, test } from 'vitest';
import { pictureCodeDescription } from './code-pictures.ts';

// After one backslash a percent sign stays; after two it starts a comment, which goes together
// with its line break.
test.each([
  ['latex', '% Ann: is this right?\n50\\% + x \\\\% or y\n= 1', '50\\% + x \\\\= 1'],
  ['latex', '% nothing yet', undefined],
  [
    'mermaid',
    '%%{init: {\n"theme": "base"}}%%\nflowchart LR\n  %% ask Ann\n  A -->|50%| B',
    'flowchart LR\n  A -->|50%| B',
  ],
] as const)('the description of a %s picture leaves out what its author noted', (type, code, description) => {
  expect(pictureCodeDescription({ source: { type, code } })).toBe(description);
});
