/*
 * Checks that trees of elements print as valid XML in the format's order, and that the steps which
 * complete them replace, refuse or keep children as they should. Results are mostly compared as
 * printed text, with fixed numbers in place of a real part's.
 */
import { expect, test } from 'vitest';
import { changeEvery, element, printElement, withChild } from './elements.ts';

const numbers = { relation: () => 'rId1', shape: () => 7 };

test('elements are printed in the order of the format, with words that XML can hold', () => {
  const shape = Symbol('shape');
  const link = element('a:hlinkClick', { 'r:id': { type: 'hyperlink', address: 'https://example.org' } });
  // The bell character and the lone half of a surrogate pair must vanish, while the line break
  // survives as a reference.
  const name = 'A "b" & <c>\n\u0007\ud800';
  const given = element('p:cNvPr', { id: shape, name, hidden: true, descr: undefined }, element('a:extLst'), link);
  expect(printElement(given, numbers)).toBe(
    '<p:cNvPr id="7" name="A &quot;b&quot; &amp; &lt;c&gt;&#10;" hidden="1"><a:hlinkClick r:id="rId1"/><a:extLst/></p:cNvPr>',
  );
});

test('a child takes the place of what excludes it, and an unknown one is refused', () => {
  // Both fills share one slot of a:ln, while a:round has its own and stays.
  const outline = element('a:ln', {}, element('a:noFill'), element('a:round'));
  const filled = withChild(outline, element('a:solidFill'));
  expect(printElement(filled, numbers)).toBe('<a:ln><a:solidFill/><a:round/></a:ln>');
  expect(() => withChild(outline, element('a:latin'))).toThrow('no place for a:latin');
  const tree = element('p:spTree', {}, element('p:sp'));
  expect(withChild(tree, element('p:sp')).children).toHaveLength(2);
});

test('what nobody changes stays the same record', () => {
  const [still, run] = [element('a:p'), element('a:p', {}, element('a:rPr'))];
  const body = element('p:txBody', {}, still, run);
  const changed = changeEvery(body, new Set(['a:rPr']), (each) => ({ ...each, attributes: { kern: 0 } }));
  // Compares identity, not content: only the branch that holds a:rPr may be rebuilt.
  expect(changed.children[0]).toBe(still);
  expect(printElement(changed, numbers)).toContain('<a:rPr kern="0"/>');
});
