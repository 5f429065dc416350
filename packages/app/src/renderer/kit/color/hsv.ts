/** Colours by hue, saturation and brightness, as the picker's sliders move them. All from 0 to 1, but the hue in degrees. */
import type { RgbaColor } from '@velmora/core/base/colors/color-math';
import { canonicalHexColor, colorHex, parseHexColor } from '@velmora/core/base/colors/colors';

export interface PickedColor {
  readonly hue: number;
  readonly saturation: number;
  readonly brightness: number;
  readonly opacity: number;
}

/** @param before keeps the hue of greys, and the saturation of black, where the colour itself has none */
function pickedColor({ r, g, b, a }: RgbaColor, before?: PickedColor): PickedColor {
  const most = Math.max(r, g, b);
  const range = most - Math.min(r, g, b);
  return {
    hue: range === 0 ? (before?.hue ?? 0) : hueOf(r, g, b, most, range),
    saturation: most === 0 ? (before?.saturation ?? 0) : range / most,
    brightness: most,
    opacity: a,
  };
}

function hueOf(r: number, g: number, b: number, most: number, range: number): number {
  const sixth = most === r ? (g - b) / range : most === g ? 2 + (b - r) / range : 4 + (r - g) / range;
  return (sixth * 60 + 360) % 360;
}

function rgbOf({ hue, saturation, brightness, opacity }: PickedColor): RgbaColor {
  const channel = (offset: number) => {
    const sixth = (offset + hue / 60) % 6;
    return brightness * (1 - saturation * Math.max(0, Math.min(sixth, 4 - sixth, 1)));
  };
  return { r: channel(5), g: channel(3), b: channel(1), a: opacity };
}

/** As records hold it: eight digits for a transparent colour, else six. */
export function hexOf(color: PickedColor): string {
  const alpha = Math.round(color.opacity * 255);
  return canonicalHexColor(`${colorHex(rgbOf(color))}${alpha.toString(16).padStart(2, '0')}`);
}

export function pickedHex(hex: string, before?: PickedColor): PickedColor | undefined {
  const color = parseHexColor(hex);
  return color && pickedColor(color, before);
}
