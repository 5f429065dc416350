/**
 * The drawing of a theme, as its designer made it: `design.json`. Lengths are canvas units, colours are roles of the
 * schemes unless they are told to be more.
 */
export interface ThemeDesign {
  readonly name: string;
  readonly category: string;
  readonly size: readonly [width: number, height: number];
  readonly fonts: Readonly<Record<'display' | 'body' | 'mono', string>>;
  readonly schemes: Readonly<Record<'light' | 'dark', Readonly<Record<string, string>>>>;
  /** By name. Colours of the schemes that are the same follow these. */
  readonly brand?: Readonly<Record<string, string>>;
  readonly textStyles: Readonly<Record<string, DrawnTextStyle>>;
  readonly grid: {
    readonly columns: number;
    readonly gutter: number;
    readonly margin: number;
    readonly baseline: number;
    readonly start?: number;
  };
  readonly master: { readonly decoration?: readonly Decoration[] };
  readonly layouts: Readonly<Record<string, DrawnLayout>>;
  readonly chart?: { readonly colors?: readonly DrawnColor[]; readonly rest?: DrawnColor; readonly style?: string };
  readonly table?: {
    readonly style?: string;
    readonly rule?: string;
    readonly size?: number;
    readonly padding?: number;
  };
  /** What the fields show in the drawing. */
  readonly fields?: Readonly<Record<string, string>>;
  readonly defaults?: { readonly textBox?: string; readonly animationDuration?: number };
  readonly example: readonly DrawnSlide[];
}

/** A role, or a role and how much of it shows. */
type DrawnColor = string | readonly [role: string, opacity: number];

/** What a text can change of its style. */
export interface DrawnType {
  readonly size?: number;
  readonly weight?: number;
  readonly lineHeight?: number;
  readonly tracking?: number;
  readonly color?: string;
  readonly paragraphSpacing?: number;
}
export interface DrawnTextStyle extends DrawnType {
  readonly font: 'display' | 'body' | 'mono';
  readonly listIndent?: number;
  readonly italic?: boolean;
  readonly case?: 'upper';
}

/** Left, top, width and height. */
export type DrawnFrame = readonly [x: number, y: number, width: number, height: number];

export interface DrawnText extends DrawnType {
  readonly frame: DrawnFrame;
  readonly style: string;
  readonly align?: string;
  readonly verticalAlign?: string;
  readonly columns?: number;
  /** Lines are paragraphs, or items of a list. */
  readonly text: string;
}

export interface DrawnLayout {
  readonly name: string;
  readonly scheme?: string;
  readonly background?: string;
  /** False where the master's decoration doesn't show. */
  readonly master?: boolean;
  readonly placeholders: readonly DrawnPlaceholder[];
  readonly decoration?: readonly Decoration[];
}

export type DrawnPlaceholder = { readonly id: string } & (
  | ({ readonly type: 'text' } & DrawnText)
  | { readonly type: 'image'; readonly frame: DrawnFrame; readonly radius?: number }
  | { readonly type: 'chart' | 'table'; readonly frame: DrawnFrame }
);

export type Decoration = ({ readonly kind: 'text' } & DrawnText) | DrawnShape;

export interface DrawnShape {
  readonly kind: 'rect' | 'ellipse' | 'line' | 'path';
  readonly frame: DrawnFrame;
  /** Gradients only in pictures. */
  readonly fill?: DrawnFill;
  readonly opacity?: number;
  readonly radius?: number;
  readonly stroke?: string;
  readonly width?: number;
  /** Path data in canvas units, from the corner of the frame. */
  readonly d?: string;
  readonly cap?: string;
}

export type DrawnFill = string | DrawnGradient;
export interface DrawnGradient {
  readonly gradient: 'linear' | 'radial';
  readonly angle?: number;
  readonly center?: readonly [x: number, y: number];
  readonly stops: readonly (readonly [color: string, at: number, opacity?: number])[];
}

export interface DrawnSlide {
  readonly layout: string;
  readonly scheme?: string;
  /** By the id of the placeholder. */
  readonly words: Readonly<Record<string, DrawnContent>>;
  readonly notes?: string;
}

export type DrawnContent = string | DrawnChart | DrawnTable | DrawnPicture;
export interface DrawnChart {
  readonly chart: 'column' | 'bar' | 'line' | 'donut';
  readonly categories: readonly string[];
  readonly series: readonly { readonly name: string; readonly values: readonly number[] }[];
  readonly unit?: string;
  /** The one category that stands out. */
  readonly highlight?: number;
}
export interface DrawnTable {
  /** The head comes first. */
  readonly table: readonly (readonly string[])[];
  readonly align?: readonly string[];
  readonly strong?: readonly number[];
  /** Shares of the whole width. */
  readonly widths?: readonly number[];
}
export interface DrawnPicture {
  /** What it shows, in words. */
  readonly picture: string;
  readonly size: readonly [width: number, height: number];
  /** A scene that the designer's own program paints, or else shapes on a fill. */
  readonly drawn?: string;
  readonly fill?: DrawnFill;
  readonly shapes?: readonly Decoration[];
}

export function isPicture(content: DrawnContent): content is DrawnPicture {
  return typeof content === 'object' && 'picture' in content;
}
