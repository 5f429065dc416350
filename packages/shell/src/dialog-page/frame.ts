/**
 * Where questions are drawn: a document of its own in the browser's top layer, over the whole page. It stands in a
 * closed shadow root, so the page neither reaches it nor hears of the keys and clicks that it gets.
 */
import { element } from './elements.ts';
import { styles } from './styles.ts';

export interface Frame {
  readonly document: Document;
  readonly body: HTMLElement;
  close(): void;
}

export interface FrameOptions {
  readonly language: string;
  /** A menu leaves the page as it is: what has the focus there doesn't hear that it lost it. */
  readonly quiet?: boolean;
}

const LAYER_STYLE = `
  :host { all: initial !important; }
  dialog { all: initial; position: fixed; inset: 0; width: 100vw; height: 100vh; color-scheme: light dark; }
  dialog::backdrop { display: none; }
  iframe { display: block; width: 100%; height: 100%; border: 0; color-scheme: light dark; }
`;

export function openFrame({ language, quiet = false }: FrameOptions): Frame {
  const before = focusedElement();
  const host = element('velmora-questions' as 'div');
  const root = host.attachShadow({ mode: 'closed' });
  root.adoptedStyleSheets = [styleSheet(globalThis, LAYER_STYLE)];
  const frame = element('iframe');
  const layer = element('dialog', { popover: quiet && 'manual' }, frame);
  layer.addEventListener('cancel', (event) => event.preventDefault()); // Escape belongs to the question
  root.append(layer);
  document.documentElement.append(host);
  const move = quiet ? withoutFocusEvents : (work: () => void) => work();
  move(() => (quiet ? layer.showPopover() : layer.showModal()));

  const inner = frame.contentDocument!;
  inner.documentElement.lang = language;
  inner.documentElement.dir = 'ltr';
  inner.adoptedStyleSheets = [styleSheet(frame.contentWindow as unknown as typeof globalThis, styles)];
  move(() => frame.contentWindow!.focus());
  return {
    document: inner,
    body: inner.body,
    close: () =>
      move(() => {
        host.remove();
        before?.focus({ preventScroll: true });
      }),
  };
}

function styleSheet(of: typeof globalThis, text: string): CSSStyleSheet {
  const sheet = new of.CSSStyleSheet();
  sheet.replaceSync(text);
  return sheet;
}

/** What has the focus, also inside the page's own components. */
function focusedElement(): HTMLElement | undefined {
  let focused = document.activeElement;
  while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
  return focused instanceof HTMLElement && focused !== document.body ? focused : undefined;
}

const FOCUS_EVENTS = ['blur', 'focusout', 'focus', 'focusin'];
let movesQuietly = false;

/** Called before the page's own scripts run: who listens first can keep an event from all others. */
export function hideQuietMoves(): void {
  for (const name of FOCUS_EVENTS) {
    addEventListener(name, (event) => movesQuietly && event.stopImmediatePropagation(), true);
  }
}

function withoutFocusEvents(work: () => void): void {
  movesQuietly = true;
  try {
    work();
  } finally {
    movesQuietly = false;
  }
}
