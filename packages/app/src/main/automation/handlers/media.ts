/** Media that programs bring into a presentation or its theme, from this computer or as bytes. */
import { rm, stat, writeFile } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import type { ImportedMedia, ImportMediaRequest } from '@velmora/core/automation/methods/media';
import { portableNameFrom } from '@velmora/core/base/names/file-names';
import { presentationMediaTypeForPath, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { DocumentHost } from '../../documents/document-host.ts';
import { type FileReceiver, importFile, importModelBytes, type ImportTools } from '../../media/imports.ts';
import { isModelSource, type ModelImports } from '../../media/model-imports.ts';
import type { VideoStills } from '../../media/movie-stills/video-stills.ts';
import { videoSize } from '../../media/video-size.ts';
import type { ScratchFolders } from '../../run-folders.ts';
import { bringFiles } from '../../themes/editing/bring-files.ts';
import type { MethodHandlers } from '../dispatcher.ts';

export interface MediaMethodServices extends Pick<ImportTools, 'hiddenPages'> {
  readonly models: Pick<ModelImports, 'importFile' | 'importBytes' | 'report'>;
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
  readonly stills?: Pick<VideoStills, 'get'>;
}

/** Where files go, and what they are called there. */
interface Destination {
  /**
   * Takes the import first and names the file. That name is only provisional until `settle` has
   * turned it into the final one.
   */
  readonly receiver: FileReceiver;
  /** Gives the file's path in the folder that keeps it, and that folder. */
  readonly settle: (file: string) => Promise<{ readonly file: string; readonly root: string }>;
}

export function agentMediaMethods(services: MediaMethodServices): Pick<MethodHandlers, 'media.import'> {
  return {
    'media.import': async (request, { runtime, signal }) => {
      // Comes before the scratch folder is made, so a refused request leaves nothing to clear
      // away.
      await refuseUnusable(request);
      const { host } = runtime.session;
      // A path without a `fileScope` is on disk already and goes to the presentation, so it needs
      // no scratch folder. Bytes have to be written somewhere first, and a theme's files are
      // prepared there.
      const isDirect = 'path' in request && request.fileScope === undefined;
      if (isDirect) return imported(services, presentationFolder(host), request.path, signal);
      const scratch = await services.scratch.temporary('import-');
      try {
        const source = 'path' in request ? request.path : await writtenInto(scratch, request);
        const destination = request.fileScope === 'theme' ? themeFolder(host, scratch) : presentationFolder(host);
        // The `await` matters: returning the bare promise would let `finally` delete the scratch
        // folder while the import still reads from it.
        return await imported(services, destination, source, signal);
      } finally {
        await rm(scratch, { recursive: true, force: true });
      }
    },
  };
}

async function refuseUnusable(request: ImportMediaRequest): Promise<void> {
  const name = 'path' in request ? basename(request.path) : request.name;
  // Judged by the name alone, before the disk is touched.
  if (!isModelSource(name) && !presentationMediaTypeForPath(name)) {
    const words = `${name} isn’t an image, video, audio file, or 3D model that VelMora imports.`;
    throw new AgentError('refused', words);
  }
  if (!('path' in request)) {
    // A .gltf can refer to buffers and pictures in separate files, which bytes alone can't bring
    // along. By path they can be found beside it.
    if (!/\.gltf$/i.test(name)) return;
    const words = 'A .gltf needs the files beside it. Import it by its path. Bytes can only be a .glb';
    throw new AgentError('refused', words);
  }
  // A failing `stat` counts as no file, whatever the reason, and so does a folder.
  const isFile = await stat(request.path).then(
    (found) => found.isFile(),
    () => false,
  );
  if (!isFile) throw new AgentError('refused', `No file at ${request.path}`);
}

async function writtenInto(folder: string, { name, data }: Extract<ImportMediaRequest, { name: string }>) {
  const extension = extname(name);
  // Cuts by length because the extension may be empty: `slice(0, -0)` would then lose the whole
  // name. "..Photo?.jpg" splits into "..Photo?" and ".jpg", and only the stem is made portable.
  const stem = name.slice(0, name.length - extension.length);
  const path = join(folder, portableNameFrom(stem, { extension, fallback: 'media' }));
  // 'wx' fails rather than overwrite an existing file, and the mode lets only the owner read or
  // write it.
  await writeFile(path, Buffer.from(data, 'base64'), { flag: 'wx', mode: 0o600 });
  return path;
}

async function imported(
  { models, hiddenPages, stills }: MediaMethodServices,
  { receiver, settle }: Destination,
  source: string,
  signal: AbortSignal | undefined,
): Promise<ImportedMedia> {
  if (isModelSource(source)) {
    const { glb, changes } = await models.importFile(source);
    const report = await models.report(glb);
    // The receiver hasn't been handed anything yet, so an import cancelled by now adds no file to
    // the presentation or theme.
    signal?.throwIfAborted();
    // The source's extension is dropped since the bytes are a .glb by now: "Tree.gltf" is passed
    // on as "Tree".
    const { file } = await importModelBytes(receiver, basename(source, extname(source)), glb);
    return { type: 'model', file: (await settle(file)).file, changes, report };
  }
  const { type, size, reducedFrom, ...came } = await importFile(receiver, source, { hiddenPages });
  const { file, root } = await settle(came.file);
  // `size` and `reducedFrom` are left out when there is nothing to tell, rather than answered as
  // undefined.
  if (type === 'image') return { type, file, ...(size && { size }), ...(reducedFrom && { reducedFrom }) };
  if (type === 'video') {
    // Runs after `settle`, because the video is read at its final place. With no `stills` service,
    // or no size found, the import still succeeds and carries a warning instead.
    const seen = stills && (await videoSize(join(root, file), stills));
    return { type, file, ...(seen ? { size: seen } : { warnings: [text.notices.videoFrameUnread] }) };
  }
  return { type: 'audio', file };
}

function presentationFolder(host: DocumentHost): Destination {
  // The host's own folder is the final one, so the name stands as the receiver gave it.
  return { receiver: host, settle: async (file) => ({ file, root: host.folder.root }) };
}

/** Files are made fit for slides in a folder of their own. Only what came of it goes into the theme. */
function themeFolder(host: DocumentHost, scratch: string): Destination {
  // Takes the place of the lane's two queueing methods and runs the work at once. The scratch
  // folder belongs to this one import, so nothing there has to wait for a turn.
  const atOnce = async <Result>(_: unknown, work: () => Promise<Result> | Result) => work();
  return {
    receiver: {
      folder: { root: scratch },
      lane: { enqueue: atOnce, enqueueAccepted: atOnce },
      fileTurn: () => ({ isDelivered: host.fileTurn().isDelivered }),
    },
    // Only this step touches the theme, so only this step queues in the presentation's lane. The
    // theme's key is read inside the job and is therefore that of the theme in use when its turn
    // comes, not when the import began.
    settle: (file) =>
      host.lane.enqueue('external', async () => {
        const root = join(host.folder.root, THEMES_FOLDER, host.theme.current.theme.master.themeKey);
        const folders = { root: scratch, themeRoot: root, copies: host.themeCopies };
        // The file goes through `rename` twice: in the callback, to tell `bringFiles` what to
        // bring, and on the result, to learn what it is called in the theme.
        return { file: (await bringFiles((rename) => rename(file), folders)).rename(file), root };
      }),
  };
}
