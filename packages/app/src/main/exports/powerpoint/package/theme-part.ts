/**
 * The theme of a PowerPoint file: the colours and typefaces that PowerPoint offers its author for new objects. What the
 * slides show doesn't depend on it.
 */
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import type { ThemeMaster } from '@velmora/core/themes/records';
import { schemeColorRoles } from '@velmora/core/themes/schemes';
import { element, type XmlElement } from './elements.ts';
import type { Part } from './parts.ts';

export function themePart(path: string, { name, light, fonts }: Pick<ThemeMaster, 'name' | 'light' | 'fonts'>): Part {
  const typefaces = { majorFont: fonts.display.family, minorFont: fonts.body.family };
  const elements = element(
    'a:themeElements',
    {},
    element('a:clrScheme', { name }, colors(schemeColorRoles(light))),
    element(
      'a:fontScheme',
      { name },
      Object.entries(typefaces).map(([role, typeface]) =>
        element(role === 'majorFont' ? 'a:majorFont' : 'a:minorFont', {}, scriptTypefaces(typeface)),
      ),
    ),
    plainLooks(name),
  );
  return {
    path,
    contentType: 'application/vnd.openxmlformats-officedocument.theme+xml',
    root: element('a:theme', { name }, elements, element('a:objectDefaults'), element('a:extraClrSchemeLst')),
  };
}

/** Empty names leave the choice to the computer. */
function scriptTypefaces(typeface: string): XmlElement[] {
  return [element('a:latin', { typeface }), element('a:ea', { typeface: '' }), element('a:cs', { typeface: '' })];
}

/** Which of our roles stands for each colour of PowerPoint; where a scheme lacks the first, the next. */
const THEME_COLORS = {
  dk1: ['text'],
  lt1: ['background'],
  dk2: ['muted'],
  lt2: ['separator'],
  accent1: ['accent'],
  hlink: ['link', 'accent'],
  folHlink: ['link', 'accent'],
};

/** PowerPoint wants six accents: the scheme's own colours come after ours, and then all begin again. */
function colors(roles: ColorRoles): XmlElement[] {
  const named = new Set(Object.values(THEME_COLORS).flat());
  const own = ['accent', ...Object.keys(roles).filter((role) => !named.has(role))];
  const accents = [2, 3, 4, 5, 6].map((number) => [`accent${number}`, [own[(number - 1) % own.length]!]] as const);
  const { hlink, folHlink, ...first } = THEME_COLORS;
  const all = [...Object.entries(first), ...accents, ...Object.entries({ hlink, folHlink })];
  return all.map(([name, candidates]) => {
    const color = candidates.map((role) => resolvedColor(role, roles)).find((found) => found !== undefined);
    return element(`a:${name}`, {}, element('a:srgbClr', { val: color ? colorHex(color).slice(1) : '000000' }));
  });
}

/** Three of each kind must be there; all of them are plain. */
function plainLooks(name: string): XmlElement {
  const three = (make: () => XmlElement) => [make(), make(), make()];
  const fill = () => element('a:solidFill', {}, element('a:schemeClr', { val: 'phClr' }));
  const line = () => element('a:ln', { w: 9525 }, fill());
  const effect = () => element('a:effectStyle', {}, element('a:effectLst'));
  return element(
    'a:fmtScheme',
    { name },
    element('a:fillStyleLst', {}, three(fill)),
    element('a:lnStyleLst', {}, three(line)),
    element('a:effectStyleLst', {}, three(effect)),
    element('a:bgFillStyleLst', {}, three(fill)),
  );
}
