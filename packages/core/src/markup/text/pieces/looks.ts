/**
 * The look of a moving piece as declarations. Lengths of a look count in the size of the piece's letters.
 *
 * A piece that only shifts, fades or blurs stays in its line. CSS turns and scales nothing that stands in a line, so
 * for that a piece is drawn apart, over its place.
 */
import type { Look } from '../../../animation/text-motion/piece-looks.ts';
import { thousandths } from '../../../base/numbers/rounding.ts';
import { MAX_OBJECT_BLUR } from '../../../objects/catalogue/common.ts';
import { svgNumber, type Declarations } from '../../write.ts';

export interface PieceSetting {
  /** Of the letters around the piece, in pixels. */
  readonly fontSize: number;
  /** The size of its own letters among them. */
  readonly em: number;
  readonly wipe: PieceWipe | undefined;
}

export interface PieceWipe {
  readonly angle: number;
  readonly feather: number;
}

export function standsApart({ scale, rotation }: Look): boolean {
  return scale !== 1 || rotation !== 0;
}

export function isUnseen({ opacity, scale, wipe }: Look): boolean {
  return thousandths(opacity) <= 0 || scale === 0 || wipe <= 0;
}

/** For a piece in its line: it takes the same room as if it stood still. */
export function textPieceStyle(look: Look, setting: PieceSetting): Declarations {
  const [left, top] = [look.x * setting.em, look.y * setting.em];
  return {
    position: left !== 0 || top !== 0 ? 'relative' : undefined,
    left: left === 0 ? undefined : ems(left),
    top: top === 0 ? undefined : ems(top),
    ...paintOf(look, setting),
  };
}

/** For whatever is a box of its own: a paragraph, or a piece that is drawn apart. */
export function textPieceMotionStyle(look: Look, setting: PieceSetting): Declarations {
  const { rotation, scale } = look;
  const [x, y] = [look.x * setting.em, look.y * setting.em];
  const transform = [
    (x !== 0 || y !== 0) && `translate(${ems(x)},${ems(y)})`,
    rotation !== 0 && `rotate(${svgNumber(rotation)}deg)`,
    scale !== 1 && `scale(${svgNumber(scale)})`,
  ];
  return { transform: transform.filter(Boolean).join(' ') || undefined, ...paintOf(look, setting) };
}

function paintOf({ opacity, blur, wipe }: Look, setting: PieceSetting): Declarations {
  return {
    opacity: opacity < 1 ? thousandths(opacity) : undefined,
    filter: blur > 0 ? pieceBlur(blur, setting) : undefined,
    'mask-image': wipe < 1 ? wipeMask(wipe, setting.wipe) : undefined,
  };
}

export function pieceBlur(blur: number, { fontSize, em }: Pick<PieceSetting, 'fontSize' | 'em'>): string {
  return `blur(${svgNumber(Math.min(MAX_OBJECT_BLUR, thousandths(blur * em * fontSize)))}px)`;
}

/** The line of a CSS gradient is as long as the way of a wipe: from the first corner of the box to the last. */
function wipeMask(shown: number, { angle, feather }: PieceWipe = { angle: 90, feather: 0 }): string {
  const at = (share: number, pixels: number) => `calc(${svgNumber(share * 100)}% + ${svgNumber(pixels)}px)`;
  const [solid, clear] = [at(shown, (shown - 1) * feather), at(shown, shown * feather)];
  return `linear-gradient(${svgNumber(angle)}deg,#000 ${solid},transparent ${clear})`;
}

function ems(length: number): string {
  return `${svgNumber(thousandths(length))}em`;
}
