/**
 * After `:has()` a selector must end in a name. One that ends in any element, or in a tag, has the page style all of them
 * anew whenever something comes or goes: with hundreds of slides that takes longer than a frame.
 */
import { expect, test } from 'vitest';

declare global {
  interface ImportMeta {
    glob(files: string, options: { query: '?raw'; import: 'default'; eager: true }): Readonly<Record<string, string>>;
  }
}

const texts = import.meta.glob('../../**/*.css', { query: '?raw', import: 'default', eager: true });

/** What stands in brackets goes, but for the choices of `:is()`. */
function bare(selector: string): string {
  const next = selector.replaceAll(/:(?!is\()[\w-]+\([^()]*\)/g, (part) => (part.startsWith(':has') ? ':found' : ''));
  return next === selector ? selector.replaceAll(', ', ',') : bare(next);
}

function restylesUnnamed(selector: string): boolean {
  const [end = '', ...before] = bare(selector.trim()).split(' ').toReversed();
  const choices = end.replace(/^:is\(|\)$/g, '').split(',');
  return before.some((part) => part.includes(':found')) && choices.some((choice) => !/[.#[]/.test(choice));
}

test('what comes or goes has only named elements styled anew', () => {
  const found = Object.entries(texts).flatMap(([file, css]) => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(css.replaceAll(/@import[^;]*;/g, ''));
    const selectors = (rules: CSSRuleList): readonly string[] =>
      [...rules].flatMap((rule) => [
        ...(rule instanceof CSSStyleRule ? rule.selectorText.split(/,(?![^(]*\))/) : []),
        ...('cssRules' in rule ? selectors(rule.cssRules as CSSRuleList) : []),
      ]);
    return selectors(sheet.cssRules)
      .filter(restylesUnnamed)
      .map((each) => `${file}: ${each}`);
  });
  expect(found).toEqual([]);
});
