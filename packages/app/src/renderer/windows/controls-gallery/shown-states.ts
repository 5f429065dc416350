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

/** Gives what takes the rules away again. */
export function showStates(): () => void {
  const added: CSSRule[] = [];
  for (const sheet of document.styleSheets) {
    for (let index = sheet.cssRules.length - 1; index >= 0; index -= 1) {
      const rule = shownRule(sheet.cssRules[index]!);
      if (!rule) continue;
      sheet.insertRule(rule, index + 1); // right behind its model, so that later ones still win
      added.push(sheet.cssRules[index + 1]!);
    }
  }
  return () => {
    for (const rule of added) {
      const sheet = rule.parentStyleSheet;
      sheet?.deleteRule([...sheet.cssRules].indexOf(rule));
    }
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
