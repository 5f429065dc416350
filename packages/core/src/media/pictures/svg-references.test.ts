/*
 * Feeds hidesEndlessDrawing two tables of generated drawings: small files whose references
 * multiply, which must be found, and large but honest ones, which must pass. The helpers build
 * chains of six levels in which each level refers ten times to the one below, through uses,
 * patterns or styles.
 */
import { expect, test } from 'vitest';
import { hidesEndlessDrawing } from './svg-references.ts';

const svg = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">${content}</svg>`;
const levels = (level: (number: number) => string) => [1, 2, 3, 4, 5, 6].map(level).join('');
const ten = (text: string) => text.repeat(10);

/**
 * Counted with the groups and uses themselves, l1 draws 21 elements, l2 221, l3 2221 and l4 22221.
 * With 70 elements in `nestedUses` the limit is 20000 + 4 * 70 = 20280, so counting stops within
 * l4.
 */
const uses = `<defs><path id="l0" d="M0 0h9"/>${levels((n) => {
  return `<g id="l${n}">${ten(`<use xlink:href="#l${n - 1}"/>`)}</g>`;
})}</defs>`;
const nestedUses = svg(`${uses}<use href="#l6"/>`);
const pattern = (n: number, content: string) => `<pattern id="p${n}">${ten(content)}</pattern>`;
const filledPatterns = (fill: (n: number) => string, styles = '') =>
  svg(`${styles}<pattern id="p0"><path/></pattern>${levels((n) => pattern(n, `<rect ${fill(n - 1)}/>`))}
  <rect ${fill(6)}/>`);
/**
 * The fill:red in each style attribute overrules ordinary rules, so a row passes only if its rules
 * count for more than the element's own style.
 */
const styled = (style: (n: number) => string) =>
  filledPatterns(
    (n) => `class="c${n}" style="fill:red"`,
    `<style>${[0, 1, 2, 3, 4, 5, 6].map(style).join('')}</style>`,
  );
/**
 * An address ends at a bare "#", a double quote would close the attribute around it, and XML
 * allows no "<" in there.
 */
const plainAddress = (text: string) => text.replaceAll('#', '%23').replaceAll('"', "'").replaceAll('<', '&lt;');

// Paint handed down multiplies as well: 200 paths without a fill of their own, used where the
// pattern of 201 elements is the fill, make 40200, against a limit of 21620.
test.each([
  ['uses of uses', nestedUses],
  [
    'patterns in patterns',
    svg(`<pattern id="p0"><path/></pattern>${levels((n) => pattern(n, `<rect fill="url(#p${n - 1})"/>`))}
    <rect style="fill: url( '#p6' )"/>`),
  ],
  [
    'patterns that a style sheet fills',
    svg(`<style>${levels((n) => `g .c${n}{fill:\\75 rl(#p${n - 1})}`)}</style><pattern id="p0"><path/></pattern>
    ${levels((n) => pattern(n, `<rect class="x c${n}"/>`))}<rect fill="url(#p6)"/>`),
  ],
  [
    'paint handed down to what is used',
    svg(`<g id="many">${'<path/>'.repeat(200)}</g><pattern id="p">${'<path/>'.repeat(200)}</pattern>
    <g fill="url(#p)"><use href="#many"/></g>`),
  ],
  ['a circle', svg('<g id="a"><use href="#b"/></g><g id="b"><use href="#a"/></g>')],
  ['a drawing inside', svg(`<image href="data:image/svg+xml;base64,${btoa(nestedUses)}"/>`)],
  ['a drawing inside in plain words', svg(`<image href="data:image/svg+xml,${plainAddress(nestedUses)}"/>`)],
  ['variables', filledPatterns((n) => `style="--a:url(#p${n});fill:var(--a)"`)],
  ['animated styles', styled((n) => `@keyframes k${n}{50%{fill:url(#p${n})}}.c${n}{animation:k${n} 1s}`)],
  ['styles that win', styled((n) => `.c${n}{fill:url(#p${n})!important}`)],
  ['styles from an address', svg('<style>@import "data:text/css,.c{fill:url(%23p)}"</style>')],
  ['styles from before the drawing', `<?xml-stylesheet href="data:text/css,.c{fill:url(%23p)}"?>${svg('')}`],
  ['filters of styles', svg(`<style>g{filter:${'blur(9px)'.repeat(200)}}</style>${'<g><path/></g>'.repeat(200)}`)],
  [
    'filters of many parts',
    svg(`<filter id="f">${'<feOffset/>'.repeat(200)}</filter>${'<g filter="url(#f)"/>'.repeat(150)}`),
  ],
  ['names for words', `<!DOCTYPE svg [<!ENTITY u "url(">]>${filledPatterns((n) => `fill="&u;#p${n})"`)}`],
])('%s: a small file that draws without end is found', (_, text) => {
  expect(text.length).toBeLessThan(6000);
  // Ill-formed XML gives true as well, so these drawings must stay well-formed for a row to prove
  // what its name says.
  expect(hidesEndlessDrawing(text)).toBe(true);
});

// These stay below the limit because it grows with the elements in the file, and because gradients
// and their stops weigh nothing. The hatched map counts 1500 * (1 + 11) + 1 = 18001. Definitions
// alone count nothing until something refers to them.
test.each([
  [
    'a map with hatched areas',
    svg(`<pattern id="p">${ten('<path/>')}</pattern>${'<path fill="url(#p)"/>'.repeat(1500)}`),
  ],
  [
    'many shapes with one gradient',
    svg(`<linearGradient id="l">${ten('<stop/>')}</linearGradient><style>.a{fill:url(#l)}</style>
    ${'<path class="a"/>'.repeat(30_000)}`),
  ],
  [
    'styles that have names, and a picture of the same kind',
    `<!DOCTYPE svg [<!ENTITY st0 "fill:none;font-family:'Sans'">]>${svg(`<path style="&st0;"/>
    <image href="data:image/svg+xml,${plainAddress(svg('<use href="#a" width="100%"/>'))}"/>`)}`,
  ],
  ['shapes with shadows', svg('<path style="filter:drop-shadow(0 0 9px #000)"/>'.repeat(9000))],
  ['symbols', svg(`<symbol id="s"><path/><path/></symbol>${'<use href="#s"/>'.repeat(4000)}`)],
  ['what is defined and never drawn', svg(uses)],
])('%s may be shown', (_, text) => {
  expect(hidesEndlessDrawing(text)).toBe(false);
});
