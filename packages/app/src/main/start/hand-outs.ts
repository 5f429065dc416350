/** What leaves the house: exported files, themes on the hub, and presentations under a link. */
import { join } from 'node:path';
import { outside } from '@velmora/shell/linux/outside';
import type { ExportServices } from '../exports/export-formats.ts';
import { WindowExports } from '../exports/window-exports.ts';
import { exportDocumentFromFolder } from '../output/staged-document.ts';
import type { ScenePieceCache } from '../scene3d-pieces/piece-cache.ts';
import { hubAccount } from '../themes/hub/account.ts';
import { hubPlace } from '../themes/hub/answers.ts';
import { ThemeHubClient } from '../themes/hub/client.ts';
import { prepareHubPackage } from '../themes/hub/hub-package.ts';
import { ThemePublisher } from '../themes/hub/publish.ts';
import { ViewLinkRuns, type ViewLinkServices } from '../view-links/runs.ts';
import type { ApplicationParts } from './parts.ts';

interface Needed extends Pick<
  ApplicationParts,
  | 'application'
  | 'shippedRoot'
  | 'appSettings'
  | 'credentials'
  | 'account'
  | 'policy'
  | 'presentations'
  | 'questions'
  | 'scratch'
> {
  readonly drawing: ExportServices & { readonly pieces: ScenePieceCache };
  readonly own: ViewLinkServices['own'];
}

/**
 * Exports, theme publishing and view links all work with the same `drawing`, and the last two also
 * with the same policy and hub account.
 */
export function handOuts({
  drawing,
  shippedRoot,
  appSettings,
  policy,
  questions,
  ...parts
}: Needed): Pick<ApplicationParts, 'exports' | 'themePublisher' | 'viewLinks'> {
  // Made once: the publisher takes it whole, and the view links take just its `token`.
  const maker = hubAccount(parts.credentials);
  // The drawing services with the shipped `fonts` folder added. The documents staged for a hub
  // package are made with these.
  const staging = { ...drawing, bundledFontsRoot: join(shippedRoot, 'fonts') };
  return {
    exports: new WindowExports({ ...drawing, questions, reveal: outside.reveal }),
    themePublisher: new ThemePublisher({
      policy,
      account: maker,
      // Makes a client per call, because the hub's address is a setting and may change while the
      // application runs.
      hub: async () => new ThemeHubClient(hubPlace((await appSettings.load()).themeHub)),
      prepare: (session, listing) =>
        prepareHubPackage(session, listing, {
          hidden: drawing,
          scratch: parts.scratch,
          shippedRoot,
          // The package maker names the folder and the choice; the services come from here.
          documentOf: (root, choice) => exportDocumentFromFolder(root, staging, choice),
        }),
    }),
    viewLinks: new ViewLinkRuns({
      ...drawing,
      access: {
        // Read from the `publishing` setting, not from `themeHub`, so themes and view links can go
        // to different places.
        origin: async () => hubPlace((await appSettings.load()).publishing).origin,
        account: () => parts.account.status(),
        token: maker.token,
        // Starts a refresh, where `account` above reports the status, and hands on the caller's
        // signal.
        recheck: (signal) => parts.account.refresh(signal),
      },
      runtimes: parts.presentations,
      questions,
      policy,
      resourcesFolder: parts.application.resourcesFolder,
      own: parts.own,
    }),
  };
}
