/**
 * Changes to the library's shader code. Each names the text that it replaces, which must be there exactly once: with
 * another release of the library a change fails where it is made, and never draws something else. Only how lines are
 * indented and spaced may differ.
 */
export interface ShaderEdit {
  readonly find: string;
  readonly put: string;
}

export function patchedShader(source: string, edits: readonly ShaderEdit[]): string {
  return edits.reduce((text, { find, put }) => {
    const [before, after, ...more] = text.split(bareLines(find));
    if (after === undefined || more.length > 0) {
      throw new Error(
        `The shader code of the 3D library changed: "${bareLines(find).split('\n')[0]}" must be there once`,
      );
    }
    return `${before}${put}${after}`;
  }, bareLines(source));
}

export function bareLines(code: string): string {
  return code
    .split('\n')
    .map((line) => line.trim())
    .filter((line) => line !== '')
    .join('\n');
}
