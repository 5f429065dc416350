/**
 * Runs in every page before its own scripts. It keeps the browser's habits away: further windows, closing without a
 * question, and keys that would open tabs or leave the page. The keys themselves still reach the page.
 */
export const firstScript = `(${keepThePage})();(${keepBrowserKeysAway})(globalThis, false);(${holdEarlyKeys})();`;

function keepThePage(): void {
  const page = globalThis as unknown as FirstPage;
  page.open = () => null;
  // Links, forms and scripts lead nowhere: leaving would ask like closing does. What the host loads isn't told here.
  page.navigation.addEventListener('navigate', (event) => {
    if (!event.destination.sameDocument) event.preventDefault();
  });
  // The host is told and decides: a window closes only when the host closes it.
  page.addEventListener('beforeunload', (event) => event.preventDefault());
  // Files and links that nothing takes would open in a further window. Words may get a link.
  for (const type of ['dragover', 'drop']) {
    page.addEventListener(type, (event) => {
      const { types } = event.dataTransfer;
      const [target] = event.composedPath();
      const isWords = target?.isContentEditable || /^(input|textarea)$/.test(target?.localName ?? '');
      const opens = types.includes('Files') || (types.includes('text/uri-list') && !isWords);
      if (event.defaultPrevented || !opens) return;
      event.preventDefault();
      event.dataTransfer.dropEffect = 'none';
    });
  }
}

/**
 * Also for documents that no address stands behind, since scripts for new pages don't run there.
 *
 * @param first whether the keys are taken from the browser before anybody hears of them, or after
 */
export function keepBrowserKeysAway(page: FirstPage, first: boolean): void {
  const keys = /^(f[1-9]|f1[0-2]|browser.*)$/;
  const withCommand = /^([defghjklnoprstuw0-9+=_-]|tab|pageup|pagedown)$/; // not those that edit a field
  const withCommandAndShift = /^[bcijmnt]$/;
  const withAlt = /^(arrowleft|arrowright|home|[def])$/;
  const noEntry = /^(button|checkbox|color|file|radio|range|submit)$/;
  /** Outside a field everything on the page would be marked, and stay so. */
  const marksPage = (event: FirstEvent): boolean => {
    const [target] = event.composedPath();
    const isField = target?.localName === 'input' && !noEntry.test(target.type ?? '');
    return !isField && target?.localName !== 'textarea' && !target?.isContentEditable;
  };
  page.addEventListener(
    'keydown',
    (event) => {
      const key = event.key.toLowerCase();
      const command = event.ctrlKey || event.metaKey;
      const browserKey =
        keys.test(key) ||
        (command && withCommand.test(key)) ||
        (command && key === 'a' && marksPage(event)) ||
        (command && event.shiftKey && withCommandAndShift.test(key)) ||
        (event.altKey && !command && withAlt.test(key));
      if (browserKey) event.preventDefault();
    },
    { capture: first },
  );
  page.addEventListener(
    'wheel',
    (event) => {
      if (event.ctrlKey) event.preventDefault(); // the browser's own zoom never changes
    },
    { passive: false },
  );
}

/** Keys that are pressed before the page's own scripts run. Those that want them ask before the page has loaded. */
function holdEarlyKeys(): void {
  const page = globalThis as unknown as FirstPage;
  const early: FirstEvent[] = [];
  page.addEventListener('keydown', (event) => page.velmoraEarlyKeys && early.push(event));
  page.velmoraEarlyKeys = () => {
    page.velmoraEarlyKeys = undefined;
    return early;
  };
  page.addEventListener('load', () => page.velmoraEarlyKeys?.());
}

interface FirstPage {
  open: unknown;
  velmoraEarlyKeys?: (() => readonly FirstEvent[]) | undefined;
  readonly navigation: {
    addEventListener(name: 'navigate', listener: (event: NavigateEvent) => void): void;
  };
  addEventListener(name: string, listener: (event: FirstEvent) => void, options?: FirstOptions): void;
}

interface NavigateEvent {
  readonly destination: { readonly sameDocument: boolean };
  preventDefault(): void;
}

interface FirstOptions {
  readonly capture?: boolean;
  readonly passive?: boolean;
}

interface FirstEvent {
  readonly key: string;
  readonly ctrlKey: boolean;
  readonly metaKey: boolean;
  readonly altKey: boolean;
  readonly shiftKey: boolean;
  readonly defaultPrevented: boolean;
  readonly dataTransfer: { readonly types: readonly string[]; dropEffect: string };
  composedPath(): readonly {
    readonly isContentEditable?: boolean;
    readonly localName?: string;
    readonly type?: string;
  }[];
  preventDefault(): void;
}
