/**
 * The outlines of letters, cut from the fonts that draw them. The browser says where each letter stands; the font says
 * which form it has beside its neighbours.
 */
import { matchFaces } from '@velmora/core/media/fonts/face-matching';
import { type CoverageFont, coverageFont, drawnForm, fontInstance } from '@velmora/core/media/fonts/glyph-coverage';
import type { Direction, GlyphRun, OpenedFont } from '@velmora/core/media/fonts/opened-font';
import { AuthorError } from '@velmora/core/messages/author-message';
import bidiFactory from 'bidi-js';
import { pieceRings } from '../../../../shared/letters/extrude.ts';
import type {
  LetterLine,
  LetterOutline,
  LetterRun,
  OutlinePiece,
  PlacedLetter,
} from '../../../../shared/letters/placed-letters.ts';
import type { LetterFace } from './letter-requests.ts';

type OpenFace = LetterFace & { readonly font: CoverageFont };

/**
 * Here the text is the form that the face draws, which can differ from what was written, as with
 * mirrored brackets.
 */
interface FacedLetter extends PlacedLetter {
  readonly face: OpenFace;
  readonly direction: Direction;
}

const bidi = bidiFactory();

/**
 * Each face is opened once for all runs. Letters without a font are gathered over all runs before
 * anything is thrown, so the error names them together, each once.
 */
export async function letterOutlines(
  runs: readonly LetterRun[],
  faces: readonly LetterFace[],
): Promise<readonly LetterOutline[]> {
  const opened = await Promise.all(faces.map(async (face) => ({ ...face, font: await coverageFont(face.bytes) })));
  const missing = new Set<string>();
  const outlines = runs.flatMap((run) => {
    const letters = facedStretches(run, opened, missing).flatMap((each) => outlinesOf(run, each));
    // Lines come after the letters of their run because they need those outlines to know where to
    // leave gaps.
    return [...letters, ...(run.lines ?? []).flatMap((line) => lineOutline(line, letters))];
  });
  if (missing.size > 0) {
    throw Object.assign(new AuthorError('Some letters have no font'), { letters: [...missing] });
  }
  return outlines;
}

/** Neighbours that one face draws and that run the same way. Blanks part them: nothing grows together across words. */
function facedStretches(run: LetterRun, faces: readonly OpenFace[], missing: Set<string>): FacedLetter[][] {
  const stretches: FacedLetter[][] = [];
  const words = run.letters.map(({ text }) => text).join('');
  // Levels are worked out over the whole run, since the direction of a bracket or a number depends
  // on what stands around it.
  const { levels } = bidi.getEmbeddingLevels(words, run.rtl ? 'rtl' : 'ltr');
  let at = 0;
  let isOpen = false;
  for (const letter of run.letters) {
    // Odd levels run from right to left.
    const direction = levels[at]! % 2 === 1 ? 'rtl' : 'ltr';
    // Levels count UTF-16 units, so a letter outside the basic plane moves on by 2. This must
    // happen before blanks and missing letters are skipped, or all later letters would read the
    // wrong level.
    at += letter.text.length;
    const drawn = letter.text.trim() === '' ? undefined : faceOf(letter.text, direction, run, faces);
    if (!drawn) {
      if (letter.text.trim() !== '') missing.add(letter.text);
      // The next letter starts a new stretch even if its face and direction are the same.
      isOpen = false;
      continue;
    }
    const faced = { ...letter, ...drawn, direction } as const;
    const last = stretches.at(-1)?.at(-1);
    if (isOpen && last?.face === drawn.face && last.direction === direction) stretches.at(-1)!.push(faced);
    else stretches.push([faced]);
    isOpen = true;
  }
  return stretches;
}

/**
 * The order of the families decides first, then the order in which matchFaces puts the faces of
 * one family. The first face with a form for the text wins, so neighbours may end up in different
 * faces.
 */
function faceOf(
  text: string,
  direction: Direction,
  { families, weight, italic }: LetterRun,
  faces: readonly OpenFace[],
) {
  const shown = direction === 'rtl' ? mirrored(text) : text;
  for (const family of families) {
    for (const face of matchFaces(
      faces.filter((each) => each.family === family),
      weight,
      italic,
    )) {
      const form = drawnForm(face.font, shown);
      if (form !== undefined) return { face, text: form };
    }
  }
  return undefined;
}

const mirrored = (text: string): string => bidi.getMirroredCharacter(text) ?? text;

type ShapedGlyph = GlyphRun['glyphs'][number] & { readonly codePoints?: readonly number[] };

function outlinesOf(run: LetterRun, letters: readonly FacedLetter[]): LetterOutline[] {
  const { size, opticalSize = size, weight, italic, color } = run;
  const { face, direction } = letters[0]!;
  const font: OpenedFont = fontInstance(face.font, weight, opticalSize);
  const scale = size / font.unitsPerEm;
  // Only a face that isn't italic itself is slanted, or the letters would lean twice.
  const isSlanted = italic && face.style !== 'italic';
  const words = letters.map(({ text }) => text).join('');
  const laid = font.layout(words, featuresOf(run), undefined, undefined, direction);
  const order = laid.glyphs.map((_, index) => index);
  // Glyphs laid from right to left are the reverse of reading order, while letters are counted in
  // reading order.
  if (laid.direction === 'rtl') order.reverse(); // as they are read

  // Which letters each glyph draws: as many characters as it covers.
  const lengths = letters.map(({ text }) => Array.from(text).length);
  const owners: (readonly number[])[] = [];
  // The letter being used up, and how many of its characters are already drawn.
  let [letter, into] = [0, 0];
  for (const index of order) {
    // A ligature of f and i covers two characters, so it uses up both letters and its owners are
    // [0, 1]. A letter of several characters may instead be spread over several glyphs, which then
    // all belong to it.
    let left = (laid.glyphs[index] as ShapedGlyph).codePoints?.length ?? 1;
    const own: number[] = [];
    while (left > 0 && letter < letters.length) {
      if (own.at(-1) !== letter) own.push(letter);
      into += 1;
      left -= 1;
      if (into === lengths[letter]) [letter, into] = [letter + 1, 0];
    }
    // A glyph that covers no character goes with the glyph read before it, and with the first
    // letter if there is none.
    owners[index] = own.length > 0 ? own : (owners[order[order.indexOf(index) - 1] ?? index] ?? [0]);
  }

  // Keyed by the letter at which the glyphs stand. The pen counts in font units and starts at 0
  // for each such letter, so the browser's places hold between letters and the font's advances
  // only within one.
  const outlines = new Map<number, { readonly drawn: Set<number>; readonly pieces: OutlinePiece[]; pen: number }>();
  for (const [index, glyph] of laid.glyphs.entries()) {
    const own = owners[index]!;
    // The leftmost owner gives the place, in either direction of writing.
    const leading = own.reduce((first, each) => (letters[each]!.x < letters[first]!.x ? each : first));
    const { x, y } = letters[leading]!;
    const outline = outlines.get(leading) ?? { drawn: new Set(), pieces: [], pen: 0 };
    outlines.set(leading, outline);
    for (const each of own) outline.drawn.add(each);
    const { xAdvance, xOffset, yOffset } = laid.positions[index]!;
    const path = glyph.path.toSVG();
    if (path !== '') {
      // With a scale of 0.05, a letter at x 70 and a pen of 600, the next glyph stands at 100.
      const place = { x: x + (outline.pen + xOffset) * scale, y: y + yOffset * scale };
      outline.pieces.push({ path, ...place, scale, isSlanted });
    }
    // Glyphs without a path move the pen too, or what follows them would stand too far left.
    outline.pen += xAdvance;
  }
  return Array.from(outlines.values()).flatMap(({ drawn, pieces }) => {
    const own = Array.from(drawn, (each): PlacedLetter => {
      // The face carries the bytes of the font and is of no use to those who take the outlines.
      const { face: _face, direction: _direction, ...placed } = letters[each]!;
      return placed;
    });
    return pieces.length > 0 ? [{ letters: own, color, pieces }] : [];
  });
}

/** In pixels: parts of a line reach into one another so far, or light would show between them. */
const OVERLAP = 0.1;

/** As browsers do, a line below words leaves out where letters reach through it. */
function lineOutline(placed: LetterLine, around: readonly LetterOutline[]): LetterOutline[] {
  const { x, y, width, height, color, characters, ...line } = placed;
  const reaches = line.kind === 'below' ? around.flatMap(({ pieces }) => pieces.flatMap(reachAt(y, y + height))) : [];
  let parts: (readonly [from: number, to: number])[] = [[x - OVERLAP, x + width + OVERLAP]];
  for (const [from, to] of reaches) {
    // The gap is wider than the letter by the height of the line on both sides: a reach from 80 to
    // 130 with a height of 10 leaves out 70 to 140.
    const [left, right] = [from - height, to + height];
    // Each part is split into what lies left and right of the gap. A part that the gap doesn't
    // touch comes back whole with an empty twin, which the filter below drops.
    parts = parts.flatMap(([a, b]) => [[a, Math.min(b, left)] as const, [Math.max(a, right), b] as const]);
    parts = parts.filter(([a, b]) => b > a);
  }
  if (parts.length === 0) return [];
  // A rectangle for each part, measured from the line's own y, which the piece adds.
  const path = parts.map(([from, to]) => `M${from} 0H${to}V${height}H${from}Z`).join('');
  const pieces = [{ path, x: 0, y, scale: 1, isSlanted: false }];
  return [{ letters: [{ text: '', x, y, characters }], color, pieces, line }];
}

/** From where to where a piece reaches between two heights. */
const reachAt =
  (low: number, high: number) =>
  (piece: OutlinePiece): (readonly [from: number, to: number])[] => {
    const within = pieceRings(piece).flatMap((ring) =>
      ring.flatMap((b, index) => {
        // For the first point this is the last one of the ring, so the closing edge is looked at
        // too.
        const a = ring.at(index - 1)!;
        // Edges that only touch the band don't count. It also keeps level edges from dividing by
        // zero below: those that remain lie inside the band and are never cut.
        if (Math.max(a.y, b.y) <= low || Math.min(a.y, b.y) >= high) return [];
        return [a, b].map(({ x, y }) => {
          // An end outside the band is moved along its edge to the border. With a band from -15 to
          // -5, the edge from (0, 0) to (10, -20) gives 2.5 and 7.5.
          const inside = Math.min(high, Math.max(low, y));
          return inside === y ? x : a.x + ((inside - a.y) / (b.y - a.y)) * (b.x - a.x);
        });
      }),
    );
    // One span for the whole piece: a letter that crosses the band in two places leaves out what
    // lies between them as well.
    return within.length > 0 ? [[Math.min(...within), Math.max(...within)]] : [];
  };

/**
 * OpenType tags, with an empty list when the run asks for none of them.
 */
function featuresOf({ hasKerning, hasLigatures, tabular }: LetterRun): string[] {
  return [...(hasKerning ? ['kern'] : []), ...(hasLigatures ? ['liga', 'clig'] : []), ...(tabular ? ['tnum'] : [])];
}
