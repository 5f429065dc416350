/**
 * What a text shows of its effects while its words are open. Shadows, blurs and gradients are painted by filters, and a
 * filter takes in all that stands in its element: caret and selection would blur with the letters. So a copy of the
 * object lies right beneath it and paints everything, and of the object itself only caret and selection are seen.
 *
 * The copy stands in the same styles, so its letters stand where the caret finds them.
 */
import { TEXT_EDITING_SURFACE_CLASS } from '@velmora/core/markup/vocabulary';
import { EDITED_WORDS_ATTRIBUTE, editedWordsIn, isEditedWords } from '../../../slide-surface/scene-dom/edited-words.ts';
import { NodeTwins } from './node-twins.ts';

/** On the object whose copy paints for it. */
const PAINTED_BENEATH = 'data-vq-painted-beneath';
const TWIN = 'data-vq-effect-twin';

/** By these the page finds the object itself. */
const OWN_ATTRIBUTES = new Set([
  'id',
  'inert',
  'aria-hidden',
  'contenteditable',
  'spellcheck',
  'data-vq-object',
  'data-vq-original',
  'data-vq-text-editor',
  EDITED_WORDS_ATTRIBUTE,
  PAINTED_BENEATH,
]);

const OBJECT = `[${PAINTED_BENEATH}]`;
const UNSEEN = [
  'filter:none',
  'background:none',
  'border-color:transparent',
  'outline-color:transparent',
  'box-shadow:none',
  'text-decoration-color:transparent',
  '-webkit-text-fill-color:transparent',
  '-webkit-text-stroke-color:transparent',
]
  .map((declaration) => `${declaration}!important`)
  .join(';');

/** Browsers break lines otherwise where words can be edited. */
const STYLES = `
${OBJECT},${OBJECT} *,${OBJECT} *::before,${OBJECT} *::after{${UNSEEN}}
${OBJECT}{mix-blend-mode:normal!important}
${OBJECT} :is(svg,img){opacity:0!important}
[${TWIN}] .${TEXT_EDITING_SURFACE_CLASS}{-webkit-line-break:after-white-space}
`;

export class TextEffectTwins {
  readonly #objectNow: () => HTMLElement | undefined;
  readonly #root: ShadowRoot;
  readonly #styles = new CSSStyleSheet();
  readonly #observer = new MutationObserver((changes) => this.#follow(changes));
  #object: HTMLElement | undefined;
  #twins: NodeTwins | undefined;

  /** @param object its element now: another look can bring another one */
  constructor(root: ShadowRoot, object: () => HTMLElement | undefined) {
    this.#root = root;
    this.#objectNow = object;
    this.#styles.replaceSync(STYLES);
    root.adoptedStyleSheets = [...root.adoptedStyleSheets, this.#styles];
    this.#follow([]);
  }

  end(): void {
    this.#remove();
    this.#observer.disconnect();
    this.#root.adoptedStyleSheets = this.#root.adoptedStyleSheets.filter((each) => each !== this.#styles);
  }

  #follow(changes: readonly MutationRecord[]): void {
    const object = this.#objectNow();
    if (object !== this.#object) {
      this.#remove();
      this.#observer.disconnect();
      this.#object = object;
      if (!object?.parentNode) return;
      this.#observer.observe(object, { subtree: true, childList: true, characterData: true, attributes: true });
      this.#observer.observe(object.parentNode, { childList: true }); // others can come between the two
    }
    if (!object) return;
    if (!isFiltered(object)) this.#remove();
    else if (this.#twins) this.#twins.follow(changes);
    else {
      this.#twins = new NodeTwins(object, OWN_ATTRIBUTES);
      const { twin } = this.#twins;
      twin.setAttribute(TWIN, '');
      twin.setAttribute('aria-hidden', 'true');
      twin.inert = true;
      object.setAttribute(PAINTED_BENEATH, '');
    }
    const twin = this.#twins?.twin;
    if (twin && object.previousSibling !== twin) object.before(twin);
    this.#observer.takeRecords(); // what was changed here
  }

  #remove(): void {
    this.#twins?.twin.remove();
    this.#twins = undefined;
    this.#object?.removeAttribute(PAINTED_BENEATH);
  }
}

/** Whether a filter paints the open words, be it with all of their object. */
function isFiltered(object: HTMLElement): boolean {
  let element = isEditedWords(object) ? object : editedWordsIn(object);
  for (; element; element = element === object ? null : element.parentElement) {
    const { filter } = element.style;
    if (filter && filter !== 'none') return true;
  }
  return false;
}
