/**
 * Path data behind the named choices of the inspector: the shapes that a picture is clipped to, and the paths that
 * words run along. Files hold the data alone. A choice is known again by it, so it stands here as files write it.
 */

export const MASK_SHAPES = {
  ellipse:
    'M0.5 0 C0.776142 0 1 0.223858 1 0.5 C1 0.776142 0.776142 1 0.5 1 C0.223858 1 0 0.776142 0 0.5 ' +
    'C0 0.223858 0.223858 0 0.5 0 Z',
  triangle: 'M0.5 0 L1 1 L0 1 Z',
  diamond: 'M0.5 0 L1 0.5 L0.5 1 L0 0.5 Z',
  hexagon: 'M0.25 0 L0.75 0 L1 0.5 L0.75 1 L0.25 1 L0 0.5 Z',
} as const;

export const TEXT_PATH_PRESETS = {
  arch: 'M0 1 C0.333333 -0.333333 0.666667 -0.333333 1 1',
  'arch-down': 'M0 0 C0.333333 1.333333 0.666667 1.333333 1 0',
  /** It begins at the bottom, so that centred words stand on top. */
  circle:
    'M0.5 1 C0.223858 1 0 0.776142 0 0.5 C0 0.223858 0.223858 0 0.5 0 C0.776142 0 1 0.223858 1 0.5 ' +
    'C1 0.776142 0.776142 1 0.5 1 Z',
  wave: 'M0 0.5 C0.333333 -1.232051 0.666667 2.232051 1 0.5',
} as const;

export type MaskShape = keyof typeof MASK_SHAPES;
export type TextPathPreset = keyof typeof TEXT_PATH_PRESETS;

/** Nothing for an outline that somebody drew. */
export function maskShapeName(mask: string): MaskShape | undefined {
  return nameOf(MASK_SHAPES, mask);
}

export function textPathPreset(path: string): TextPathPreset | undefined {
  return nameOf(TEXT_PATH_PRESETS, path);
}

function nameOf<Name extends string>(paths: Readonly<Record<Name, string>>, data: string): Name | undefined {
  return (Object.keys(paths) as Name[]).find((name) => paths[name] === data);
}
