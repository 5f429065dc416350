/**
 * Commands that a formula lost on its way through JSON.
 *
 * JSON reads a single backslash before b, f, n, r or t as a control character: `"\times"` arrives as a tab and
 * "imes". Most of these characters never stand in code for another reason. Tabs and line feeds do, so they count only
 * inside a formula and where a command that exists comes out.
 */
import { partitionPoint } from '../../base/data/lists.ts';
import type { PictureSource } from './property-values.ts';

export interface LostCommand {
  /** Where the control character stands in the code. */
  readonly index: number;
  /** The command as it was meant: `\times`. */
  readonly command: string;
}

const ESCAPE_LETTERS: Readonly<Record<string, string>> = { '\b': 'b', '\t': 't', '\n': 'n', '\f': 'f', '\r': 'r' };

/** The commands of our typesetter that begin with n or t and are longer than two letters. */
const COMMANDS: ReadonlySet<string> = new Set(
  `nabla natural ncong nearrow neg negmedspace negthickspace negthinspace neq newcolumntype newline nexists ngeq ngeqq
  ngeqslant ngtr nLeftarrow nleftarrow nLeftrightarrow nleftrightarrow nleq nleqq nleqslant nless nmid nobreak
  nobreakspace nolimits nonscript nonumber normalsize not notag notin nparallel nprec npreceq nRightarrow nrightarrow
  nshortmid nshortparallel nsim nsubseteq nsubseteqq nsucc nsucceq nsupseteq nsupseteqq ntriangleleft ntrianglelefteq
  ntriangleright ntrianglerighteq nVDash nVdash nvDash nvdash nwarrow tag tan tanh tau tbinom text textbf textcolor
  textit textnormal textrm textsf textstyle texttt textup tfrac therefore theta thickapprox thicksim thinspace tilde
  times tiny top triangle triangledown triangleleft trianglelefteq triangleq triangleright trianglerighteq
  twoheadleftarrow twoheadrightarrow`.split(/\s+/),
);

/** The lost commands, each once, as a message names them. */
export function unescapedBackslashes(source: PictureSource): string[] {
  return [...new Set(lostTexCommands(source).map(({ command }) => command))];
}

export function lostTexCommands({ type, code }: PictureSource): LostCommand[] {
  const formulas = type === 'latex' ? [{ start: 0, end: code.length }] : labelFormulas(code);
  const isInFormula = (index: number) => {
    const next = formulas[partitionPoint(0, formulas.length, (each) => formulas[each]!.end <= index)];
    return next !== undefined && next.start <= index;
  };
  return Array.from(code.matchAll(/([\b\t\n\f\r])([a-z]*)/gi), ({ index, 1: control = '', 2: letters = '' }) => {
    const name = ESCAPE_LETTERS[control]! + letters;
    const isLost =
      control === '\b' ||
      control === '\f' ||
      (control === '\r' ? letters !== '' : letters.length > 1 && COMMANDS.has(name) && isInFormula(index));
    return isLost ? [{ index, command: `\\${name}` }] : [];
  }).flat();
}

/** The formulas in the labels of a diagram stand between double dollars. What its comments say is no formula. */
function labelFormulas(code: string): { start: number; end: number }[] {
  const drawn = code.replace(/^[ \t]*%%.*/gm, (comment) => ' '.repeat(comment.length));
  return Array.from(drawn.matchAll(/\$\$[^"]*?\$\$/g), ({ index, 0: formula }) => ({
    start: index + 2,
    end: index + formula.length - 2,
  }));
}
