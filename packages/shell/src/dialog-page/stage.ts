/**
 * Where questions are drawn: a document of its own in the browser's top layer, over the whole page. It stands in a
 * closed shadow root, so the page neither reaches it nor hears of the keys and clicks that it gets.
 */
import { keepBrowserKeysAway } from '../chromium/first-script.ts';
import type { QuestionFont } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { styles } from './styles.ts';

/** What one question draws in. It covers the window. */
export interface Stage {
  readonly element: HTMLElement;
  /** The author went to another window. */
  onLeave(listener: () => void): void;
  close(): void;
}

export interface StageOptions {
  readonly language: string;
  /** A menu leaves the page as it is: what has the focus there doesn't hear that it lost it. */
  readonly quiet?: boolean;
}

const LAYER_STYLE = `
  :host { all: initial !important; }
  dialog { all: initial; position: fixed; inset: 0; width: 100vw; height: 100vh; color-scheme: light dark; }
  dialog:not([open], :popover-open) { display: none; }
  dialog::backdrop { display: none; }
  iframe { display: block; width: 100%; height: 100%; border: 0; color-scheme: light dark; }
`;

/** Put before this script by the host. */
declare global {
  var velmoraDialogFonts: readonly QuestionFont[];
}

interface Frame {
  readonly host: HTMLElement;
  readonly layer: HTMLDialogElement;
  readonly window: Window;
}

/** The open ones, the uppermost last. */
const open: { readonly frame: Frame; readonly modal: boolean }[] = [];

/** A document takes longer to make than a menu may take to open, so one stands ready. */
let ready: Frame | undefined;

export function prepareStage(): void {
  ready ??= makeFrame();
}

export function openStage({ language, quiet = false }: StageOptions): Stage {
  const frame = ready?.host.isConnected ? ready : makeFrame();
  const { host, layer, window: inner } = frame;
  ready = undefined;
  // Beside a modal dialog everything is dead, a menu too.
  const modal = !quiet || open.some((other) => other.modal) || document.querySelector(':modal') !== null;
  const below = open.at(-1)?.frame.window ?? window;
  const before = focusedElement(below.document);
  const entry = { frame, modal };
  inner.document.documentElement.lang = language;
  const stage = element('div', { class: 'stage', lang: language, dir: 'ltr' });
  const closing = new AbortController();
  const move = quiet ? withoutFocusEvents : (work: () => void) => work();
  inner.document.body.append(stage);
  move(() => {
    if (modal) layer.showModal();
    else layer.showPopover();
    inner.focus();
  });
  open.push(entry);
  return {
    element: stage,
    onLeave: (listener) => inner.addEventListener('blur', listener, { signal: closing.signal }),
    close: () => {
      closing.abort();
      stage.remove();
      open.splice(open.indexOf(entry), 1);
      move(() => {
        if (modal) layer.close();
        else layer.hidePopover();
        below.focus();
        before?.focus({ preventScroll: true });
      });
      if (ready) host.remove();
      else ready = frame;
    },
  };
}

function makeFrame(): Frame {
  const host = element('velmora-questions' as 'div');
  const root = host.attachShadow({ mode: 'closed' });
  const frame = element('iframe');
  const layer = element('dialog', { popover: 'manual' }, frame);
  layer.addEventListener('cancel', (event) => event.preventDefault()); // Escape belongs to the question
  root.adoptedStyleSheets = [styleSheet(globalThis, LAYER_STYLE)];
  root.append(layer);
  document.documentElement.append(host);
  const inner = frame.contentWindow!;
  inner.document.adoptedStyleSheets = [styleSheet(inner as unknown as typeof globalThis, styles)];
  keepBrowserKeysAway(inner, true);
  addFonts(inner as unknown as typeof globalThis);
  return { host, layer, window: inner };
}

/**
 * Others stand in when they can't be had. The empty page that takes the place of a crashed one
 * has no address that could lead to them.
 */
function addFonts(to: typeof globalThis): void {
  for (const [index, { family, address, weight, unicodeRange, display }] of globalThis.velmoraDialogFonts.entries()) {
    if (!URL.canParse(address, location.href)) continue;
    const source = `url(${JSON.stringify(new URL(address, location.href).href)})`;
    const font = new to.FontFace(family, source, { weight, unicodeRange, display });
    to.document.fonts.add(font);
    if (index === 0) font.load().catch(() => undefined); // every question needs it
  }
}

function styleSheet(of: typeof globalThis, text: string): CSSStyleSheet {
  const sheet = new of.CSSStyleSheet();
  sheet.replaceSync(text);
  return sheet;
}

/** What has the focus, also inside the page's own components. */
function focusedElement({ activeElement, body }: Document): HTMLElement | undefined {
  let focused = activeElement;
  while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
  return focused && focused !== body ? (focused as HTMLElement) : undefined;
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
