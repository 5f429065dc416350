/*
 * Draws the gallery of controls once the page is set up, with noHost as its host.
 */
import { createRoot } from 'react-dom/client';
import { noHost } from './kit/page/page-host.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { ControlsGallery } from './windows/controls-gallery/gallery.tsx';

const root = createRoot(document.getElementById('root')!);
void setUpPage(noHost, () => root.render(<ControlsGallery />));
