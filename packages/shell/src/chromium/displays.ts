/**
 * The displays of the computer as a window's page sees them. Each is known by the browser's own object for it, which stays
 * the same when displays change their places.
 */
import type { DisplayView } from '../desktop-shell.ts';
import type { ChromiumPage } from './page.ts';

/** The name of the world, and of the binding that tells of changes. */
const WORLD = 'velmoraDisplays';

/** Ends with the document that the page shows now. */
export async function followDisplays(page: ChromiumPage, changed: (view: DisplayView) => void): Promise<DisplayView> {
  const { session } = page;
  session.on('Runtime.bindingCalled', ({ name, payload }) => {
    if (name === WORLD) changed(JSON.parse(payload) as DisplayView);
  });
  await session.send('Runtime.addBinding', { name: WORLD, executionContextName: WORLD });
  return seenDisplays(page, WORLD);
}

/** @param binding hears of changes */
export async function seenDisplays({ session, target }: ChromiumPage, binding?: string): Promise<DisplayView> {
  const { executionContextId } = await session.send('Page.createIsolatedWorld', { frameId: target, worldName: WORLD });
  const { result, exceptionDetails } = await session.send('Runtime.evaluate', {
    expression: `(${watchDisplays})(${JSON.stringify(binding ?? null)})`,
    contextId: executionContextId,
    awaitPromise: true,
    returnByValue: true,
    userGesture: true,
  });
  if (exceptionDetails) throw new Error(`The displays can't be told: ${exceptionDetails.exception?.description}`);
  return result.value as DisplayView;
}

interface ScreenDetailed extends EventTarget {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
  readonly availLeft: number;
  readonly availTop: number;
  readonly availWidth: number;
  readonly availHeight: number;
  readonly devicePixelRatio: number;
}

interface ScreenDetails extends EventTarget {
  readonly screens: readonly ScreenDetailed[];
  readonly currentScreen: ScreenDetailed;
}

/** Runs in the page. */
async function watchDisplays(binding: string | null): Promise<DisplayView> {
  const page = globalThis as unknown as { getScreenDetails(): Promise<ScreenDetails> };
  const tell = binding === null ? undefined : (globalThis as never as Record<string, (view: string) => void>)[binding];
  const details = await page.getScreenDetails();
  const ids = new Map<ScreenDetailed, number>();
  const look = (): DisplayView => {
    for (const screen of details.screens) {
      if (ids.has(screen)) continue;
      ids.set(screen, ids.size + 1);
      if (tell) screen.addEventListener('change', told);
    }
    return {
      displays: details.screens.map((screen) => {
        const { left: x, top: y, width, height } = screen;
        return {
          id: ids.get(screen)!,
          bounds: { x, y, width, height },
          workArea: {
            x: screen.availLeft,
            y: screen.availTop,
            width: screen.availWidth,
            height: screen.availHeight,
          },
          pixelRatio: screen.devicePixelRatio,
        };
      }),
      current: ids.get(details.currentScreen) ?? 1,
    };
  };
  function told(): void {
    tell?.(JSON.stringify(look()));
  }
  if (tell) {
    details.addEventListener('screenschange', told);
    details.addEventListener('currentscreenchange', told);
  }
  return look();
}
