/**
 * Shows controls as if they were pointed at, pressed or focused: `data-state="hover"` on an element. The rules come
 * from the kit's own style sheets, so the gallery can't show a state that the application doesn't have.
 */
const PSEUDO_CLASSES = /:(hover|active|focus-visible|focus-within|focus)\b/g;

const ATTRIBUTES: Readonly<Record<string, string>> = {
  hover: `[data-state='hover']`,
  active: `[data-state='press']`,
  focus: `[data-state='focus']`,
  'focus-visible': `[data-state='focus']`,
  'focus-within': `[data-state='focus']`,
};

export function showStates(): void {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules].filter(isStyleRule).map(shown));
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(rules.join('\n'));
  document.adoptedStyleSheets.push(sheet);
}

/** The rule for the attribute. The pseudo-classes count the same as attributes, so no other rule wins. */
function shown(rule: CSSStyleRule): string {
  const selector = rule.selectorText.replace(PSEUDO_CLASSES, (_, name: string) => ATTRIBUTES[name]!);
  return selector === rule.selectorText ? '' : `${selector} { ${rule.style.cssText} }`;
}

const isStyleRule = (rule: CSSRule): rule is CSSStyleRule => rule instanceof CSSStyleRule;
