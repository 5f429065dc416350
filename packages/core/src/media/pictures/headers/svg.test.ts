/*
 * Follows a drawing from its text to its size: the attributes of the root element are found in a
 * text that may break off anywhere, then a size is worked out of them.
 */
import { expect, test } from 'vitest';
import { MORE, svgRootAttributes, svgSize } from './svg.ts';

/**
 * The apostrophe in the comment would open a quote that nothing closes if comments weren't skipped
 * whole.
 */
const documentType = `<!DOCTYPE svg PUBLIC "-//W3C//DTD SVG 1.1//EN" "a>b" [ <!-- it's > --> <!ENTITY ns "http://x/"> ]>`;

test.each([
  ['\ufeff<?xml version="1.0"?>\n<!-- a > b --><svg:SVG xmlns:svg="s" id="a>b" x=1>', ' xmlns:svg="s" id="a>b" x=1'],
  [`${documentType}<svg xmlns="&ns;">`, ' xmlns="&ns;"'],
  ['<svg xmlns:svg="s" id="copied-from-a-page">', undefined],
  ['<html><svg>', undefined],
  ['<3', undefined],
  ['', MORE],
  ['<!-- a > b', MORE],
  [documentType.slice(0, -2), MORE],
  ['<', MORE],
  ['<svg', MORE],
  ['<svg id="a>', MORE],
])('the root element of %s', (text, attributes) => {
  expect(svgRootAttributes(text)).toBe(attributes);
});

// A missing side follows from the view box: 10 high at 100 to 50 gives 20 wide. Of a name given
// twice, the last counts.
test.each([
  ['width="200" viewBox="0 0 100 50"', 200, 100],
  ['HEIGHT=10 viewbox="0,0,100,50"', 20, 10],
  ['width="100%" height="auto" viewBox="0 0 100 50"', 100, 50],
  [`width='1in' height="2.54cm"`, 96, 96],
  ['width="10ex" height="1.5em"', 80, 24],
  ['width="0" viewBox="0 0 0 50"', 300, 150],
  ['viewBox="0 0 100"', 300, 150],
  ['width="1" width="2" height="3"', 2, 3],
])('an SVG with %s', (attributes, width, height) => {
  expect(svgSize(attributes)).toEqual({ width: expect.closeTo(width), height: expect.closeTo(height) });
});
