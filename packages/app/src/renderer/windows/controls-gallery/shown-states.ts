/**
 * Shows controls as if they were pointed at, pressed or focused, where an element around them says so: `data-shows`.
 * The rules come from the kit's own style sheets, so the gallery can't show what the application doesn't have.
 */
const STATES: Readonly<Record<string, string>> = {
  hover: 'hover',
  active: 'press',
  focus: 'focus',
  'focus-visible': 'focus',
  'focus-within': 'focus',
};

/** What Tab reaches; it weighs nothing. */
const FOCUSABLE = ":where(button:not([tabindex='-1']), input, select)";

const PSEUDO_CLASSES = /:(hover|active|focus-visible|focus-within|focus)\b/g;

export function showStates(): () => void {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]).map(shownRule);
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(rules.join('\n'));
  document.adoptedStyleSheets.push(sheet);
  return () => {
    document.adoptedStyleSheets = document.adoptedStyleSheets.filter((each) => each !== sheet);
  };
}

function shownRule(rule: CSSRule): string {
  if (!(rule instanceof CSSStyleRule)) return '';
  // A pseudo-class and the attribute that stands for it weigh the same, so no other rule wins.
  const selector = rule.selectorText.replace(PSEUDO_CLASSES, (_, name: string) => {
    const holders = /^focus(-visible)?$/.test(name) ? FOCUSABLE : '*';
    return `:is([data-shows='${STATES[name]}'] ${holders})`;
  });
  return selector === rule.selectorText ? '' : `${selector} { ${rule.style.cssText} }`;
}
