/**
 * CSS without what makes things move. Only statements are told apart, in one pass over the text: nothing else of the
 * styles needs to be understood, and what stays is the author's own text.
 */
const MAY_MOVE = /animation|keyframes|starting-style/i;
/** What may hold braces and semicolons that end nothing. An unfinished one reaches to the end, or to that of its line. */
const OPAQUE =
  /\/\*[^]*?(?:\*\/|$)|"(?:\\[^]|[^"\\\n])*"?|'(?:\\[^]|[^'\\\n])*'?|url\((?!\s*["'])(?:\\[^]|[^)\\])*|\\[^]/gi;
const MOVING_RULE = /\s*@(?:-[a-z]+-)?(?:keyframes|starting-style)\b/iy;
const MOVING_DECLARATION = /\s*(?:-[a-z]+-)?animation(?:-[\w-]*)?\s*:/iy;

/** The style sheet, or list of declarations, without its animations. One whose braces don't match stays as it is. */
export function withoutMotion(css: string): string {
  if (!MAY_MOVE.test(css)) return css;
  const shape = css.replace(OPAQUE, (part) => (part.startsWith('/*') ? ' ' : '_').repeat(part.length));
  const kept: string[] = [];
  let keptTo = 0;
  const drop = (start: number, end: number) => {
    kept.push(css.slice(keptTo, start));
    keptTo = end;
  };

  let statement = 0;
  let brackets = 0;
  let depth = 0;
  /** Where the rule begins that is being left out, and how deep it stands. */
  let moving: { readonly start: number; readonly depth: number } | undefined;
  for (const { 0: mark, index } of shape.matchAll(/[{}();]|$/g)) {
    if (mark === '(') brackets++;
    else if (mark === ')') brackets = Math.max(0, brackets - 1);
    if (mark === '(' || mark === ')' || (brackets > 0 && mark)) continue;

    if (mark === '{') {
      if (!moving && startsWith(MOVING_RULE, shape, statement)) moving = { start: statement, depth };
      depth++;
    } else if (!moving && startsWith(MOVING_DECLARATION, shape, statement)) {
      // The last declaration of a list takes the semicolon before it along.
      const isLast = mark !== ';' && statement > keptTo && css[statement - 1] === ';';
      drop(isLast ? statement - 1 : statement, mark === ';' ? index + 1 : index);
    }
    if (mark === '}' && --depth < 0) return css;
    if (mark === '}' && moving?.depth === depth) {
      drop(moving.start, index + 1);
      moving = undefined;
    }
    statement = index + 1;
  }
  return depth === 0 ? kept.join('') + css.slice(keptTo) : css;
}

function startsWith(pattern: RegExp, text: string, at: number): boolean {
  pattern.lastIndex = at;
  return pattern.test(text);
}
