/** Work of models that costs money: pictures, 3D models, and the styles of pictures. It outlives windows and their last. */
import type { Page } from '@velmora/shell/desktop-shell';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { ImageGenerationSessions } from '../ai/image-generation/sessions.ts';
import { StyleRequests } from '../ai/image-styles/style-requests.ts';
import { ModelSheetRuns } from '../ai/model-service/sheet-runs.ts';
import type { HeldFolders } from '../serving/held-folders.ts';
import type { ImageWork } from '../workers/image-generation-worker/work.ts';
import { TimedWorker, workerScript } from '../workers/timed-worker.ts';
import type { ApplicationParts } from './parts.ts';

type Needed = Pick<
  ApplicationParts,
  | 'application'
  | 'shell'
  | 'stateFolder'
  | 'appSettings'
  | 'models'
  | 'providers'
  | 'presentations'
  | 'questions'
  | 'modelImports'
>;

/**
 * One worker serves both the pictures and their styles, while pictures and 3D models share the
 * same means of placing their results. The returned objects belong to the application and not to a
 * window, so whatever depends on windows or settings is passed as a function and looked up when
 * needed.
 */
export function paidWork(
  { application, shell, appSettings, models, providers, presentations, questions, modelImports, ...parts }: Needed,
  files: HeldFolders,
): Pick<ApplicationParts, 'images' | 'modelRuns' | 'imageStyles'> {
  const { hiddenPages, serving, windows } = shell;
  const worker = new TimedWorker<ImageWork>(workerScript(application.resourcesFolder, 'image-generation-worker'));
  const placing = {
    runtimes: presentations,
    models,
    hiddenPages,
    // Asked for at each use and not kept. There may be no such folder, so the result can be
    // undefined.
    documents: () => application.folder('documents'),
  };
  const images = new ImageGenerationSessions({
    ...placing,
    // Lists the windows open at the moment of the call, so pages opened after this setup are
    // included.
    pages: (): Page[] => windows.all().map(({ page }) => page),
    providers,
    worker,
    // Loads the settings anew each time, so a changed opacity counts without a restart.
    backgroundOpacity: async () => (await appSettings.load()).backgroundImageOpacity,
  });
  const modelRuns = new ModelSheetRuns({ ...placing, host: providers.hosts.meshy, mender: modelImports });
  application.afterwards(() => images.finished());
  application.afterwards(() => modelRuns.finished());
  const imageStyles = new StyleRequests({
    folder: stateFolder(parts.stateFolder, 'image-styles'),
    models,
    hosts: providers.hosts,
    hiddenPages,
    worker,
    questions,
    files,
    serving,
  });
  return { images, modelRuns, imageStyles };
}
