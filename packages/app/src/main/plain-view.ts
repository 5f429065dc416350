/**
 * A window that only shows a presentation: from its folder to slides on the screen, and again whenever something in the
 * folder changes. What can't be read leaves the slides that were there, with a sentence below them.
 */
import { randomUUID } from 'node:crypto';
import { cp, realpath, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { Issue } from '@velmora/core/issues/issue';
import { authorMessageOf, englishAuthorMessage, fileRefusal } from '@velmora/core/messages/author-message';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { joinCompositeRender, JoinStaleError, type RenderableJoin } from '@velmora/core/render/join';
import { RenderMemo } from '@velmora/core/render/render-memo';
import { drawnDeck } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import { foldRepeatedThemeWarnings } from '@velmora/core/scene/checks/deck-warnings';
import type { Channels, HiddenPages, Page, PageSource, Serving } from '@velmora/shell/desktop-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import { resolveStateDirectory, stateFolder } from '@velmora/storage/files/state-folder';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { createPresentationStore } from '@velmora/storage/store/store';
import { themeWorkspaceRevision } from '@velmora/storage/themes/workspace-revision';
import {
  plainViewContract,
  type PlainDeck,
  type PlainIssue,
  type PlainSlides,
} from '../shared/contracts/plain-view.ts';
import { FolderWatcher } from './documents/folder-watcher.ts';
import { editorFileAddressing } from './output/file-addresses.ts';
import { bindContract } from './requests/bind-contract.ts';
import { measuredJoin } from './runtime/text-sizes/measure-join.ts';
import { MeasuredTextSizes } from './runtime/text-sizes/measured-sizes.ts';
import { MeasuringPage } from './runtime/text-sizes/measuring-page.ts';
import { HeldFolders } from './serving/held-folders.ts';

/**
 * The long-lived services of the application; `PlainViews` derives from them what its windows have
 * in common.
 */
export interface PlainViewServices {
  readonly channels: Channels;
  readonly serving: Serving;
  readonly hiddenPages: HiddenPages;
  readonly bundledFontsRoot: string;
}

/** What the windows share. */
interface ViewServices {
  readonly bundledFontsRoot: string;
  /**
   * Each view holds its folder here under its own `fileKey`, and releases it when it closes.
   */
  readonly files: HeldFolders;
  readonly measuring: MeasuringPage;
}

/** All windows of this kind. */
export class PlainViews {
  readonly #serving: Serving;
  readonly #services: ViewServices;
  /**
   * Keyed weakly by page, so an entry doesn't keep a page alive. A page without a view gets a deck
   * with no slides and no issues.
   */
  readonly #shownIn = new WeakMap<Page, PlainView>();

  constructor({ channels, serving, hiddenPages, bundledFontsRoot }: PlainViewServices) {
    this.#serving = serving;
    this.#services = { bundledFontsRoot, files: new HeldFolders(serving), measuring: new MeasuringPage(hiddenPages) };
    bindContract(channels, plainViewContract, {
      plainDeck: { handle: (page) => this.#shownIn.get(page)?.deck() ?? { issues: [] } },
    });
  }

  /** A page that shows the presentation, in one window. The folder is watched until the window closes. */
  pageOf(folder: string): PageSource {
    // One view for each call, not for each page load: a page that is loaded anew from this source
    // meets the same view, with its key, its watcher and the slides already drawn.
    const view = new PlainView(folder, this.#services);
    void view.deck(); // is read while the window opens
    return {
      file: 'plain-view.html',
      answers: (page) => {
        // This stands outside the check below, so the grant is made for each answer, also for a
        // page that is known already.
        this.#serving.grant(page, 'vq-file', view.fileKey);
        // The check keeps a second `gone` listener off the same page. Only the reason `closed`
        // ends the view; after any other the folder stays held and watched.
        if (!this.#shownIn.has(page)) {
          // A page that crashed is loaded anew, here or in another window.
          page.on('gone', (reason) => void (reason === 'closed' && view.close()));
          this.#shownIn.set(page, view);
        }
        view.showIn(page);
        return {};
      },
    };
  }
}

/** Files may change while they are read. After so many tries the author is told. */
const MOST_TRIES = 5;

/**
 * One folder in one window. `#deck` holds the latest drawing as a promise: `deck()` starts the
 * first, and `#follow` replaces it after changes. Memo, reads, text sizes and the last join
 * outlive a single drawing, so that the next one can build on them.
 */
class PlainView {
  readonly fileKey = randomUUID();
  readonly #folder: string;
  readonly #services: ViewServices;
  readonly #store = createPresentationStore();
  readonly #memo = new RenderMemo();
  readonly #reads = renderFiles.newReads();
  readonly #sizes = new MeasuredTextSizes();
  /**
   * Fields are initialised in the order they are written, so `fileKey` has to be declared above
   * this line.
   */
  readonly #addressing = editorFileAddressing(this.fileKey);
  readonly #release: () => void;
  /** Where the files are read: the folder itself, but for examples. */
  #root: string;
  #page: Page | undefined;
  #watcher: FolderWatcher | undefined;
  #deck: Promise<PlainDeck> | undefined;
  /**
   * The last join that could be rendered. Its dependencies and its theme go into the next reading.
   */
  #join: RenderableJoin | undefined;
  #slides: PlainSlides | undefined;
  #hasChanged = false;
  #isFollowing = false;

  constructor(folder: string, services: ViewServices) {
    this.#folder = folder;
    this.#root = folder;
    this.#services = services;
    // Given as a function because `#root` changes when an example is copied. A plain value would
    // stay at the folder the view was created with.
    this.#release = services.files.hold(this.fileKey, () => this.#root);
  }

  showIn(page: Page): void {
    this.#page = page;
    // Once there is a watcher, a further call only changes the page that gets the updates.
    if (!this.#watcher) void this.#watch();
  }

  /** The presentation as it was read last. */
  deck(): Promise<PlainDeck> {
    // The promise itself is kept, so the drawing begun in `pageOf` and the request of the page
    // share one reading.
    return (this.#deck ??= this.#draw());
  }

  async close(): Promise<void> {
    // Without a page the loop in `#follow` starts no further drawing.
    this.#page = undefined;
    this.#release();
    await this.#watcher?.close();
  }

  async #watch(): Promise<void> {
    const tell = (error: unknown) => void process.stderr.write(`[plain view] ${String(error)}\n`);
    // The author's folder is watched, not `#root`: for an example `#root` is a copy, which is made
    // anew from that folder with each reading.
    this.#watcher = new FolderWatcher({
      root: await realpath(this.#folder).catch(() => this.#folder),
      onBatch: ({ pair, dependencies }) => (pair || dependencies.length > 0 ? this.#follow() : undefined),
      onError: tell,
      onDeliveryError: tell,
    });
    await this.#watcher.prepare();
  }

  /** Draws what changed. Changes that come meanwhile are drawn together afterwards. */
  async #follow(): Promise<void> {
    // Set before the check below, so that a loop already running sees the change and goes round
    // once more.
    this.#hasChanged = true;
    if (this.#isFollowing) return;
    this.#isFollowing = true;
    // The first drawing may still be under way. Two at once would share the memo, and for an
    // example would delete and fill the same copy.
    await this.deck();
    while (this.#hasChanged && this.#page) {
      // Cleared before the drawing, not after it, or a change that comes meanwhile would be
      // forgotten. Three batches during one drawing lead to one more drawing, not three.
      this.#hasChanged = false;
      this.#deck = this.#draw();
      this.#page.send(plainViewContract.plainDeckChanged.channel, await this.#deck);
    }
    this.#isFollowing = false;
  }

  /**
   * Stale files are read again while `tries` is 1 to 4; the fifth stale attempt is told. Any other
   * error is told at once. Either way the caller gets a deck with an issue instead of a rejection.
   */
  async #draw(tries = 1): Promise<PlainDeck> {
    try {
      const issues = await this.#read();
      return this.#deckWith(issues.map(shownIssue));
    } catch (error) {
      const isStale = error instanceof JoinStaleError;
      if (isStale && tries < MOST_TRIES) return this.#draw(tries + 1);
      // For files that kept changing, the cause may carry a message for the author, which is
      // preferred. Everything else is worded as a refusal that names the folder.
      const message = (isStale && authorMessageOf(error.cause)) || fileRefusal(basename(this.#folder), error);
      return this.#deckWith([{ sentence: englishAuthorMessage(message) }]);
    }
  }

  #deckWith(issues: readonly PlainIssue[]): PlainDeck {
    // `#slides` is from the last drawing that succeeded. Before there is one, the key is left out.
    return { ...(this.#slides && { slides: this.#slides }), issues };
  }

  /** Reads the presentation and draws its slides, if it can be drawn. */
  async #read(): Promise<readonly Issue[]> {
    // Has to come first, since it may change the `#root` that the next line reads.
    await this.#copyExample();
    const { jsonPath, markdownPath, json, markdown, token } = await this.#store.read(this.#root);
    const root = dirname(jsonPath);
    const texts = { jsonText: json.text, markdownText: markdown.text };
    const pair = readCompositePresentation({ root, jsonPath, markdownPath, ...texts });
    const join = await joinCompositeRender(pair, token, renderFiles, {
      theme: await this.#unchangedTheme(root, pair.record?.theme),
      previousDependencies: this.#join?.dependencies,
      reads: this.#reads,
      bundledFontsRoot: this.#services.bundledFontsRoot,
      measuredTextSizes: this.#sizes.snapshot,
      memo: this.#memo,
    });
    // When the join can't be rendered, `#join` and `#slides` keep their former values, and the
    // issues are still returned below.
    if (join.status === 'renderable') {
      const { measuring: page } = this.#services;
      this.#join = await measuredJoin(join, {
        page,
        sizes: this.#sizes,
        addressing: this.#addressing,
        files: renderFiles,
      });
      this.#slides = await this.#drawn(this.#join);
    }
    return foldRepeatedThemeWarnings(join.readiness.issues, pair.record?.slides ?? []);
  }

  /** The theme of the last drawing. While it is the very same, only slides that changed are built anew. */
  async #unchangedTheme(root: string, themeKey: string | undefined) {
    const theme = this.#join?.assembly.theme;
    // The keys are compared first, which spares working out the revision when another theme was
    // chosen. If both are undefined, as before the first join with no theme named, the code goes
    // on, hence the `?.` below; the result is undefined all the same.
    if (theme?.selected.themeKey !== themeKey) return undefined;
    const revision = await themeWorkspaceRevision(join(root, THEMES_FOLDER));
    return revision === theme?.selected.workspaceRevision ? theme : undefined;
  }

  async #drawn(join: RenderableJoin): Promise<PlainSlides> {
    const deck = drawnDeck(join, this.#addressing, renderFiles);
    // Font faces are kept out of the css because the fonts travel separately, in `fonts`.
    const { css, sections } = await renderSlideSections(deck, {
      surface: 'static',
      state: 'authored',
      includeSkipped: true,
      includeFontFaces: false,
      memo: this.#memo,
      addressing: 'plain-view',
    });
    return {
      ...join.selectedMaster.master.size,
      fonts: await deck.resources.pageFonts(),
      css,
      sections: sections.map(({ slideId, html }) => ({ slideId, html })),
    };
  }

  /** The examples that ship lie beside their themes instead of holding them, so a whole copy is shown. */
  async #copyExample(): Promise<void> {
    const name = basename(this.#folder);
    const collection = dirname(dirname(this.#folder));
    const theme = join(collection, THEMES_FOLDER, name);
    // With `/x/examples/demo` the collection is `/x`, and the theme is sought as `demo` in the
    // themes folder of `/x`. The path is compared first, so other folders need no look at the
    // disk. An example with a themes folder of its own is shown in place.
    const isExample =
      this.#folder === join(collection, 'examples', name) &&
      !(await pathExists(join(this.#folder, THEMES_FOLDER))) &&
      (await pathExists(join(theme, MASTER_FILE)));
    if (!isExample) return;
    this.#root = join(stateFolder(resolveStateDirectory(), 'examples'), name);
    // The old copy goes first, since copying over it would leave files that the example no longer
    // has.
    await rm(this.#root, { recursive: true, force: true });
    await cp(this.#folder, this.#root, { recursive: true });
    // The theme gets its place inside the copy under the example's own name, where a presentation
    // holds its themes.
    await cp(theme, join(this.#root, THEMES_FOLDER, name), { recursive: true });
  }
}

function shownIssue({ message, location }: Issue): PlainIssue {
  const { file, line } = location ?? {};
  return { sentence: message, ...(line !== undefined && { place: `${file}:${line}` }) };
}
