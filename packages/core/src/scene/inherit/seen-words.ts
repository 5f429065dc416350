/**
 * Words that a layout has left behind were coloured for what lay under them there: the white ones of a green slide
 * can't be seen on a white one. Such words take the scheme's colour for text or for backgrounds, whichever reads better.
 */
import { contrastRatio } from '../../base/colors/color-math.ts';
import { resolvedColor } from '../../base/colors/colors.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import type { LayoutRecord, ThemeMaster } from '../../themes/records.ts';
import { schemeColorRoles, selectedScheme, shownScheme } from '../../themes/schemes.ts';

/** The slide that the words stand on now. */
export interface WordsGround {
  readonly slide: Pick<SlideRecord, 'scheme' | 'background'>;
  readonly layout: Pick<LayoutRecord, 'scheme' | 'background'>;
  readonly master: ThemeMaster;
}

/** With less contrast, nobody notices that there are words. More is the author's choice, and advice tells of it. */
const SEEN_CONTRAST = 2;

/** The same object when its words can be seen, or when a picture or a gradient lies behind them. */
export function withSeenWords<Item extends ObjectRecord>(object: Item, { slide, layout, master }: WordsGround): Item {
  const { fill, image } = slide.background ?? layout.background ?? master.background ?? {};
  const scheme = selectedScheme(master, shownScheme(master, slide.scheme, layout.scheme));
  if (object.type !== 'text' || !scheme || image || (fill && fill.type !== 'none' && fill.type !== 'solid'))
    return object;
  const style = ownEntry(master.textStyles, object.textStyle ?? '')?.properties;
  const color = object.color ?? style?.color ?? 'text';
  if (typeof color !== 'string') return object;

  const roles = schemeColorRoles(scheme);
  const behind = resolvedColor(fill?.type === 'solid' ? fill.color : 'background', roles);
  const contrastOf = (text: string): number => {
    const shown = resolvedColor(text, roles);
    return shown && behind ? contrastRatio(shown, behind) : Infinity;
  };
  if (contrastOf(color) >= SEEN_CONTRAST) return object;
  return { ...object, color: contrastOf('background') > contrastOf('text') ? 'background' : 'text' };
}
