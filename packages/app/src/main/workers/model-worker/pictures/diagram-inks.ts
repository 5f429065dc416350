/**
 * The inks of a diagram. The library has a theme of its own with hundreds of colours; slides have three that every
 * scheme gives: text, accent and ground. Each colour of the library becomes a mixture of these, by its name there. What
 * has no name is one of a series, such as the branches of a mind map. Colours that the author wrote stay his.
 */
import { colorHex } from '@velmora/core/base/colors/colors';
import type { WrittenPaint } from './diagram-marks.ts';

export type Ink =
  | {
      readonly kind: 'themed';
      /** The mixture, with a channel for each: text in red, accent in green, ground in blue. */
      readonly hex: string;
      /** Letters on it are written in the colour of the ground. */
      readonly isStrong: boolean;
    }
  | { readonly kind: 'author'; readonly color: string }
  /** Keeps lines away from what stands on it, and can't be seen itself. */
  | { readonly kind: 'gap' };

function mixture(text: number, accent: number): Extract<Ink, { readonly kind: 'themed' }> {
  const ground = 1 - text - accent;
  return { kind: 'themed', hex: colorHex({ r: text, g: accent, b: ground, a: 1 }), isStrong: ground < 0.45 };
}

export const TEXT = mixture(1, 0);
export const GROUND = mixture(0, 0);
const ACCENT = mixture(0, 1);
const LINE = mixture(0.65, 0);
const QUIET_LINE = mixture(0.25, 0);
const SHAPE = mixture(0, 0.12);
const AREA = mixture(0.05, 0);
const NOTE = mixture(0.12, 0);

const SERIES = [
  ACCENT,
  mixture(0.7, 0),
  mixture(0, 0.45),
  mixture(0.3, 0),
  mixture(0.5, 0.5),
  mixture(0, 0.22),
  mixture(0.14, 0),
  mixture(0.3, 0.3),
];

const diagramSeriesInk = (index: number): Ink => SERIES[index % SERIES.length]!;

type Named = readonly (readonly [name: RegExp, ink: Ink])[];

/** The first name that fits decides. */
const FILLS: Named = [
  [/^(?:xyChartBackgroundColor|wardleyBackgroundColor)$/, { kind: 'gap' }],
  [/^background$/, GROUND],
  [/(?:EdgeLabel|edgeLabel|relationLabel|commitLabel)Background/, { kind: 'gap' }],
  [/^(?:note|tagLabel|labelBox)/, NOTE],
  [/^(?:cluster|composite|section|altSection|row|quadrant\dFill|kanbanColumn|zenumlFrame|archGroup)/, AREA],
  [/^activeTask|^crit|quadrantPoint|^activation/, ACCENT],
  [/^doneTask/, QUIET_LINE],
  [/[lL]ine|arrow|signal|transition|relation|edge|Edge|sequence|Sequence|^text|Text|erMarker|Axis/, LINE],
];

const STROKES: Named = [
  [
    /^(?:cluster|composite|grid|note|tagLabel|labelBox|row|quadrant|kanban|zenumlFrame|archGroup|radar|actorLine)/,
    QUIET_LINE,
  ],
  [/^pie(?:Outer)?Stroke|^cScalePeer/, GROUND],
  [/Lifeline|TickColor|treeViewLine/, QUIET_LINE],
  [/[bB]order|Stroke|primaryColor|activation/, ACCENT],
];

export class PaintInks {
  readonly #code: string;
  readonly #authored: ReadonlySet<string>;
  readonly #series = new Map<string, Ink>();

  /** @param authored variables of the library's theme that the code sets */
  constructor(code: string, authored: ReadonlySet<string>) {
    this.#code = plain(code);
    this.#authored = authored;
  }

  fill({ name, value }: WrittenPaint): Ink {
    return (
      this.#own({ name, value }) ??
      this.#numbered(name) ??
      named(FILLS, name) ??
      (name ? SHAPE : (plainInk(value) ?? this.#next(value)))
    );
  }

  stroke({ name, value }: WrittenPaint): Ink {
    const known = this.#series.get(value);
    return (
      this.#own({ name, value }) ??
      this.#numbered(name) ??
      named(STROKES, name) ??
      (name ? LINE : (plainInk(value) ?? known ?? LINE))
    );
  }

  /** The colour of letters, where the author chose one. What else they could have their ground decides. */
  letters(paint: WrittenPaint): Ink | undefined {
    return this.#own(paint);
  }

  #own({ name, value }: WrittenPaint): Ink | undefined {
    const isOwn = name === undefined ? this.#code.includes(plain(value)) : this.#authored.has(name);
    return isOwn && COLOR.test(value) ? { kind: 'author', color: value } : undefined;
  }

  /** Such as `pie3`. */
  #numbered(name: string | undefined): Ink | undefined {
    const index = /^(?:pie|venn|fillType|git|cScale)(\d+)$/.exec(name ?? '')?.[1];
    return index === undefined
      ? undefined
      : diagramSeriesInk(Math.max(0, Number(index) - (/^(?:pie|venn)/.test(name!) ? 1 : 0)));
  }

  #next(value: string): Ink {
    const ink = this.#series.get(value) ?? diagramSeriesInk(this.#series.size);
    this.#series.set(value, ink);
    return ink;
  }
}

/** In any way that style sheets know. */
const COLOR = /^[\w#().,%/\s+-]+$/;

/** What is white in the library is drawn on strong colours; what it mixes stands behind words. */
function plainInk(value: string): Ink | undefined {
  if (/^#fff(?:fff)?$|^white$/i.test(value)) return GROUND;
  return value.startsWith('url(') ? QUIET_LINE : undefined;
}

const plain = (text: string): string => text.toLowerCase().replace(/\s+/g, '');

const named = (table: Named, name: string | undefined): Ink | undefined =>
  name === undefined ? undefined : table.find(([pattern]) => pattern.test(name))?.[1];
