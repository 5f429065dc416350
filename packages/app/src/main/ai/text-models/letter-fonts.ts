/** The fonts that draw the letters of texts: those of the theme, and of the shipped ones only the files with the letters. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import type { ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';
import type { RenderDependencies } from '@velmora/core/render/files';
import { dependencyFontFaces } from '@velmora/storage/resources/font-dependencies';
import type { LetterRun } from '../../../shared/letters/placed-letters.ts';
import { isInRange } from '../../media/picture-fonts.ts';
import type { LetterFace } from '../../workers/model-worker/letters/letter-requests.ts';

export async function letterFaces(
  runs: readonly LetterRun[],
  dependencies: Pick<RenderDependencies, 'bundledFontsRoot' | 'records'>,
): Promise<readonly LetterFace[]> {
  const families = new Set(runs.flatMap((run) => run.families));
  const own = await dependencyFontFaces(dependencies, families);
  const ofTheme = new Set(own.map(({ family }) => family));
  const root = dependencies.bundledFontsRoot;
  // Without a root the list is empty, so the callback below never runs and its `root!` holds.
  const files = root === null ? [] : shippedFaces(runs, ofTheme);
  // All reads start here and are awaited together at the end; a single file that can't be read
  // fails the whole call.
  const shipped = files.map(async ({ family, weight, style, file }) => {
    return { family: sceneFontFamily(family), weight, style, bytes: new Uint8Array(await readFile(join(root!, file))) };
  });
  return [
    ...own.map((face) => ({ ...face, style: face.style === 'italic' ? ('italic' as const) : ('normal' as const) })),
    ...(await Promise.all(shipped)),
  ];
}

/** For each letter the first family that has it; the theme's own may lack any of them. */
function shippedFaces(runs: readonly LetterRun[], ofTheme: ReadonlySet<string>): readonly ServedFontFace[] {
  // A family has several faces, differing in weight, style or range of letters, so they are
  // gathered under its scene name first.
  const byFamily = new Map<string, ServedFontFace[]>();
  for (const face of SERVED_FONT_FACES) {
    const family = sceneFontFamily(face.family);
    byFamily.set(family, [...(byFamily.get(family) ?? []), face]);
  }
  // A set, since many letters share a file and it should be read only once.
  const wanted = new Set<ServedFontFace>();
  for (const { families, letters } of runs) {
    // `Array.from` splits by code point: an emoji such as U+1F600 stays one number instead of two
    // surrogates that no range would match.
    for (const codePoint of new Set(letters.flatMap(({ text }) => Array.from(text, (each) => each.codePointAt(0)!)))) {
      // One list per family, in the order of preference. The theme's families give an empty one,
      // so the search goes on past them. For a theme family, a shipped one without the letter and
      // one with two matching faces, the lengths are 0, 0 and 2, and both faces of the third are
      // taken. A letter that no family has adds nothing.
      const drawing = families.map((family) =>
        ofTheme.has(family)
          ? []
          : (byFamily.get(family) ?? []).filter(({ unicodeRange }) => isInRange(codePoint, unicodeRange)),
      );
      for (const face of drawing.find((faces) => faces.length > 0) ?? []) wanted.add(face);
    }
  }
  return [...wanted];
}
