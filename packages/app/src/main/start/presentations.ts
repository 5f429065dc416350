/** The presentations that windows show: whose their folders are, who follows these, and where others edit them too. */
import { join } from 'node:path';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { pruneWorkspaces } from '@velmora/storage/store/prune-workspaces';
import { createPresentationStore } from '@velmora/storage/store/store';
import { copyingServiceOf } from '../collaboration/cloud-drives/conflict-names.ts';
import { cloudDriveRoots, cloudSyncRootOf } from '../collaboration/cloud-drives/drive-roots.ts';
import { cloudRoomJoiner } from '../collaboration/cloud-drives/room-joiner.ts';
import { NO_ROOM } from '../collaboration/no-room.ts';
import { relayAt } from '../collaboration/relay-room.ts';
import { CollaborationRoom } from '../collaboration/room/collaboration-room.ts';
import type { DocumentHost, OpenOptions } from '../documents/document-host.ts';
import { PresentationFolderClaims } from '../documents/folder-claims.ts';
import { FolderWatcher } from '../documents/folder-watcher.ts';
import { giveOwnPresentationId } from '../documents/own-presentation-id.ts';
import { FolderWatchProbe } from '../documents/watch-probe.ts';
import { moveToTrash } from '../media/trash.ts';
import { keepLostWork } from '../runtime/keep-lost-work.ts';
import { WindowRuntimes, type WindowRuntimesHost } from '../runtime/window-runtimes.ts';
import { becomeOwnPresentation } from '../view-links/own-presentation.ts';
import { folderPlaces } from '../windows/folder-places.ts';
import { workerScript } from '../workers/timed-worker.ts';
import type { Drawing } from './drawing.ts';
import type { ApplicationParts } from './parts.ts';

/**
 * Required takes away any optional mark from the five members picked from the runtimes' host, so a
 * caller that leaves one out fails to compile.
 */
interface Needed
  extends
    Pick<
      ApplicationParts,
      'application' | 'shell' | 'stateFolder' | 'shippedRoot' | 'appSettings' | 'drives' | 'recents' | 'seals'
    >,
    Required<Pick<WindowRuntimesHost, 'letterModels' | 'pageOf' | 'mayOpen' | 'opened' | 'closed'>> {
  readonly drawing: Drawing;
  /** The presentation at the root is one that the author works on. */
  readonly remember: (root: string) => Promise<void>;
}

interface ShownPresentations extends Pick<ApplicationParts, 'presentations'> {
  /** Gives a copied presentation an id of its own, and so a link of its own. */
  readonly becomeOwn: (host: DocumentHost) => Promise<string>;
}

/**
 * Store, folder claims and document options are all built on the same state folder, and the
 * runtimes then open documents with those options. The order matters: the claims need the store to
 * give out ids, and both the pruning and the options need the claims. Nothing is awaited here, so
 * the presentations are returned before pruning and the watch probe have finished.
 */
export function shownPresentations(parts: Needed): ShownPresentations {
  const { application, shell, stateFolder: folder, drawing, recents, remember } = parts;
  const { windows, serving } = shell;
  const store = createPresentationStore(storeFileSystem, { stateDirectory: folder });
  const claims = new PresentationFolderClaims({
    stateDirectory: folder,
    own: (copied) => giveOwnPresentationId(copied, store),
    // The drive roots are looked up on each call and not once at the start, so the answer follows
    // drives that appear or vanish while the application runs.
    driveOf: async (held) => cloudSyncRootOf(held, await cloudDriveRoots()),
  });
  // Runs in the background, so a slow or failed pruning is reported but holds up no window. The
  // claims tell it how the workspaces' identities stand.
  void pruneWorkspaces(folder, (identities) => claims.standings(identities)).catch(reportUnexpectedError);
  const watchProbe = new FolderWatchProbe({
    folder: stateFolder(folder, 'watch-probe'),
    onError: reportUnexpectedError,
  });
  void watchProbe.start().catch(reportUnexpectedError);
  const document: OpenOptions = {
    stateDirectory: folder,
    claims,
    trash: moveToTrash,
    // The handshake comes after the spread, so this one shared probe replaces any handshake in the
    // options. All watchers made here rely on the same probe.
    watcherFactory: (options) => new FolderWatcher({ ...options, handshake: watchProbe }),
    copyingService: async (held) => copyingServiceOf(held, await cloudDriveRoots()),
    // The relay setting is read each time a room is asked for, so a change counts from the next
    // room on. Without a relay the document gets NO_ROOM, and no joiner is made.
    room: async (held) => {
      const relay = relayAt((await parts.appSettings.load()).roomRelay);
      if (relay === undefined) return NO_ROOM;
      return new CollaborationRoom({ joiner: cloudRoomJoiner(parts.drives.providers, relay), folder: held });
    },
    updateTrial: workerScript(application.resourcesFolder, 'update-trial'),
  };
  const presentations = new WindowRuntimes({
    seals: parts.seals,
    serving,
    files: drawing.heldFolders,
    measuring: drawing.measuringPage,
    letterModels: parts.letterModels,
    stills: drawing.stills,
    posters: drawing.posters,
    shownPictures: drawing.shownPictures,
    bundledFontsRoot: join(parts.shippedRoot, 'fonts'),
    document,
    pageOf: parts.pageOf,
    mayOpen: parts.mayOpen,
    opened: parts.opened,
    closed: parts.closed,
    // The page's window may be gone by now, in which case both calls are skipped. The title takes
    // the name, while the root and the state of local changes go to the window separately.
    represent: (page, { name, root, persistence }) => {
      const window = windows.all().find((each) => each.page.id === page);
      window?.setTitle(name);
      window?.represent(root, persistence.localChanges);
    },
    // Both steps start at once and neither waits for the other. If one fails, the other still runs
    // on, but only the first failure is reported.
    relocated: (root) => void Promise.all([remember(root), claims.claim(root)]).catch(reportUnexpectedError),
    // Without a documents folder this throws before anything is copied. The recent list is touched
    // last, so it gains an entry only for work that was really kept, under the identity of the new
    // place.
    keepLostWork: async ({ session }) => {
      const documents = application.folder('documents');
      if (documents === undefined) throw new Error('There is no folder for documents');
      const kept = await keepLostWork(session.host, documents);
      await recents.remember(kept, await folderPlaces.identityOf(kept));
    },
  });
  return {
    presentations,
    // The new id must exist before the folder is claimed. A failed claim is only reported and the
    // id is still returned, since the presentation has it already; a failure to give the id
    // rejects, and no claim is tried.
    becomeOwn: async (host) => {
      const id = await becomeOwnPresentation(host, store);
      await claims.claim(host.folder.root).catch(reportUnexpectedError);
      return id;
    },
  };
}
