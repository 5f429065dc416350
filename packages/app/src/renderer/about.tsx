/*
 * Shows the about page: connects to the host, asks it for the version and renders the page inside
 * a window boundary.
 */
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { applicationContract } from '../shared/contracts/application.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { WindowBoundary } from './kit/page/window-boundary.tsx';
import { AboutPage } from './windows/about/about-page.tsx';

const host = new PageConnection().bridge({ ...pageHostContract, ...applicationContract });
const root = createRoot(document.getElementById('root')!);
/**
 * Awaited before the page is set up, so `AboutPage` gets the version at its first render.
 */
const { version } = await host.applicationFacts();
void setUpPage(host, () =>
  root.render(
    <WindowBoundary>
      <AboutPage version={version} openNotices={host.openThirdPartyNotices} />
    </WindowBoundary>,
  ),
);
