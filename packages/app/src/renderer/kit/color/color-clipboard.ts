/** Colours on the clipboard are hex codes, so that they come from and go to other programs. */
import { canonicalHexColor, isHexColor, opaqueHexColor } from '@velmora/core/base/colors/colors';

export async function copyColor(hex: string): Promise<void> {
  await navigator.clipboard.writeText(hex);
}

/** Nothing when the clipboard holds no colour. */
export async function pastedColor(opaque: boolean): Promise<string | undefined> {
  const copied = (await navigator.clipboard.readText().catch(() => '')).trim();
  const hex = copied.startsWith('#') ? copied : `#${copied}`;
  if (!isHexColor(hex)) return undefined;
  return canonicalHexColor(opaque ? opaqueHexColor(hex) : hex);
}
