/*
 * Connects the getting-started page to its host over the page bridge and mounts it with React. The
 * rendering is handed to the page setup as a callback, so nothing is drawn until the setup calls
 * it.
 */
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { WindowBoundary } from './kit/page/window-boundary.tsx';
import { GettingStartedPage } from './windows/getting-started/getting-started-page.tsx';

const host = new PageConnection().bridge(pageHostContract);
const root = createRoot(document.getElementById('root')!);
void setUpPage(host, () =>
  root.render(
    <WindowBoundary>
      <GettingStartedPage openSettings={host.openSettings} />
    </WindowBoundary>,
  ),
);
