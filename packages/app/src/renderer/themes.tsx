/*
 * Starts the page of the themes window: it connects to the host, makes the store from that
 * connection and renders the window once the page is set up. A request for a theme comes from the
 * page's address at the start or as a command later, and both ways end in openAsked.
 */
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { themeHubContract } from '../shared/contracts/theme-hub.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { WindowBoundary } from './kit/page/window-boundary.tsx';
import { createThemesStore } from './windows/themes/themes-store.ts';
import { ThemesWindow } from './windows/themes/themes-window.tsx';

const host = new PageConnection().bridge({ ...pageHostContract, ...themeHubContract });
const store = createThemesStore(host);
const account = {
  signIn: () => void host.openSettings('account'),
  publishTheme: () => void host.themesPublishOpen(),
};

/** A link on a web page leads to one release of a theme. */
function openAsked({ hubThemeId, releaseId = null }: { hubThemeId?: string; releaseId?: string | null }): void {
  if (hubThemeId !== undefined) void store.openPage({ hubThemeId, releaseId });
}

// Requests that carry open or command aren't about a theme's page and are passed over here.
host.onCommand((request) => {
  if (request.open === undefined && request.command === undefined) openAsked(request);
});
void setUpPage(host, () => {
  // An address without hubThemeId opens nothing.
  openAsked(Object.fromEntries(new URLSearchParams(location.search)));
  createRoot(document.getElementById('root')!).render(
    <WindowBoundary>
      <ThemesWindow store={store} {...(host.offersMakerAccount() && { account })} />
    </WindowBoundary>,
  );
});
