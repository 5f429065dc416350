/**
 * How words look while they are edited: as on the slide, whose own styles do most of it. Blocks stand side by side here,
 * where a slide has lists in lists, so their indents and markers are told once more.
 *
 * The styles go into whatever root the editor stands in, and out again with it.
 */
import { markerLineHeight } from '@velmora/core/markup/styles/text-content';
import { TEXT_EDITING_SURFACE_CLASS } from '@velmora/core/markup/vocabulary';
import { SCENE_HEADING_SIZE_SCALES } from '@velmora/core/objects/paint/type-sizes';

const EDITOR = `.${TEXT_EDITING_SURFACE_CLASS}`;
const ALIGNED = `.vq-aligned-list>${EDITOR}`;
const ITEM = `${EDITOR} :is([data-vq-list-shown=bullet],[data-vq-list-shown=ordered])`;
/** On the parent of an editor: its comments take no room, as on the slide. */
const AS_DRAWN = 'data-vq-as-drawn';
const besideHeadings = SCENE_HEADING_SIZE_SCALES.map(
  (scale, index) => `${EDITOR} h${index + 1}[data-vq-list-shown]::before{line-height:${markerLineHeight(scale, 1)}}`,
);

const STYLES = `
${EDITOR}{width:100%;min-width:1px;outline:none;white-space:pre-wrap;overflow-wrap:inherit;caret-color:currentColor;cursor:text;user-select:text;pointer-events:auto;--vq-words-size:1em;--vq-list-gutter:max(var(--vq-list-indent,0px),calc((var(--vq-list-digits,1) + 1) * 1ch))}
.vq-scene-one-line ${EDITOR}{white-space:pre}
${EDITOR}>*{margin-top:0;margin-bottom:var(--vq-paragraph-spacing)}
${EDITOR}>:last-child{margin-bottom:0!important}
${EDITOR} ::selection{background:var(--color-words)}
${EDITOR} [data-vq-list-shown]{position:relative;width:auto;margin-inline-start:calc((var(--vq-list-depth) + 1 - var(--vq-list-numbered)) * var(--vq-list-indent) + var(--vq-list-numbered) * var(--vq-list-gutter));margin-top:var(--vq-paragraph-spacing);margin-bottom:0}
${EDITOR} [data-vq-list-nested]{margin-top:calc(var(--vq-paragraph-spacing) / 2)}
${EDITOR} [data-vq-list-shown][data-vq-list-begins]{margin-top:0}
${EDITOR} [data-vq-list-shown][data-vq-list-ends]{margin-bottom:var(--vq-paragraph-spacing)}
${ITEM}::before{position:absolute;inset-inline-end:100%;width:var(--vq-list-gutter);white-space:pre;text-align:start;text-indent:0;font-size:var(--vq-words-size);font-weight:var(--vq-text-weight,400);content:var(--vq-list-number)}
${EDITOR} [data-vq-list-shown=bullet]::before{width:var(--vq-list-indent);font-family:var(--vq-bullet-font);content:var(--vq-list-bullet)}
${besideHeadings.join('\n')}
${EDITOR} blockquote[data-vq-list-shown]::before{inset-inline-end:calc(100% + var(--vq-quote-rule))}
${EDITOR} [data-vq-kept]{opacity:.6}
[${AS_DRAWN}]>${EDITOR} [data-vq-kept=comment]{display:none}
${ALIGNED} [data-vq-list-shown]{margin-inline-start:calc((var(--vq-list-depth) - var(--vq-list-numbered-inside)) * var(--vq-list-indent) + var(--vq-list-numbered-inside) * var(--vq-list-gutter))}
${ALIGNED} p[data-vq-list-shown]::before{position:static;width:auto;margin-inline-end:.5em}
${EDITOR} [data-vq-placeholder]{position:relative}
${EDITOR} [data-vq-placeholder]::before{position:absolute;inset-inline-start:0;opacity:.38;pointer-events:none;white-space:pre;content:attr(data-vq-placeholder)}
${EDITOR} .is-empty[data-vq-field]::before{opacity:.38;content:attr(data-info-title)}
${EDITOR} .vq-found-words{font-variation-settings:inherit}
${EDITOR}:not(.ProseMirror-focused) .vq-found-words{background:var(--color-words)}
${EDITOR} .ProseMirror-selectednode{outline:1px solid var(--color-here);outline-offset:1px}
${EDITOR} .selectedCell{box-shadow:inset 0 0 0 100vmax var(--color-words)}
${EDITOR}.ProseMirror-hideselection *{caret-color:transparent}
${EDITOR}.ProseMirror-hideselection ::selection{background:none}
.vq-table-editor{position:relative}
.vq-table-editor .vq-table-cell-content{min-height:var(--vq-row-height,0)}
`;

/** Lengths in characters count from the text's own letters, also where a heading is larger. */
function registerLengths(): void {
  for (const name of ['--vq-words-size', '--vq-list-gutter']) {
    try {
      CSS.registerProperty({ name, syntax: '<length>', inherits: true, initialValue: '0px' });
    } catch {
      // An editor before this one has done it.
    }
  }
}

let sheet: CSSStyleSheet | undefined;
const users = new WeakMap<Document | ShadowRoot, number>();

/** Runs something that looks for places in the words as the slide draws them. */
export function asDrawn(words: Element | null, look: () => void): void {
  words?.toggleAttribute(AS_DRAWN, true);
  look();
  words?.toggleAttribute(AS_DRAWN, false);
}

/** Answers how to take the styles away again. */
export function useEditorStyles(element: Element): () => void {
  const root = element.getRootNode();
  if (!(root instanceof Document || root instanceof ShadowRoot)) return () => undefined; // nobody sees it
  if (!sheet) {
    registerLengths();
    sheet = new CSSStyleSheet();
    sheet.replaceSync(STYLES);
  }
  const styles = sheet;
  const count = users.get(root) ?? 0;
  if (count === 0) root.adoptedStyleSheets = [...root.adoptedStyleSheets, styles];
  users.set(root, count + 1);
  return () => {
    const left = (users.get(root) ?? 1) - 1;
    users.set(root, left);
    if (left === 0) root.adoptedStyleSheets = root.adoptedStyleSheets.filter((each) => each !== styles);
  };
}
