import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { applicationContract } from '../shared/contracts/application.ts';
import { StartWindow } from './windows/start-window.tsx';

const application = new PageConnection().bridge(applicationContract);
const root = createRoot(document.getElementById('root')!);
void application.applicationFacts().then((facts) => root.render(<StartWindow {...facts} />));
