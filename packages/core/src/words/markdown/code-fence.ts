/**
 * What stands behind the opening fence of a code block: `js {lines:true}`. The first word names the language; groups in
 * braces hold options, with commas between them.
 */
export interface CodeFence {
  /** Empty when none is named. */
  readonly language: string;
  readonly lineNumbers: boolean;
}

export function codeFence(info: string): CodeFence {
  const options = Array.from(info.matchAll(/\{([^{}]*)\}/g), ([, group = '']) => group.split(',')).flat();
  return {
    language: /^[^\s{]*/.exec(info.trimStart())?.[0] ?? '',
    lineNumbers: options.some((option) => /^\s*lines\s*:\s*true\s*$/.test(option)),
  };
}
