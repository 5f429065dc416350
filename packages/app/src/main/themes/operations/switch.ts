/**
 * Another theme for the whole presentation, as one step. Every slide keeps its words, its pictures and its layout: one
 * that the new theme lacks is copied into it, and a theme of the application is copied into the presentation first. Only
 * where the old theme is lost, and its layouts with it, do slides get others.
 */
import { mkdir } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { layoutCounterpart } from '@velmora/core/edits/landing/layout-counterpart';
import type { RescaleRequest } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { humanizeThemeKey, orderThemeLayouts } from '@velmora/core/themes/names';
import type { LayoutRecord, SlideSize, ThemeMaster } from '@velmora/core/themes/records';
import { copyThemeFor } from '@velmora/storage/new-presentations/theme-copy';
import { readTheme } from '@velmora/storage/themes/folder';
import type { DocumentHost } from '../../documents/document-host.ts';
import { replaceLostLayouts } from '../../edits/relayout/relayout-slides.ts';
import type { FileEdit } from '../../runtime/editing-session/file-steps.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import type { ThemeSource } from '../catalogue.ts';
import { addLayouts, layoutArrival } from './layout-arrivals.ts';
import { transferredLayouts } from './layout-transfers.ts';
import { isSameSize } from './slide-size.ts';
import {
  type FoundTheme,
  foundTheme,
  freeThemeKey,
  presentationThemes,
  readMasterFile,
  type ThemeGallery,
} from './theme-files.ts';
import { type HeldEntry, ThemeStep, type ThemeStepPlan, turnedTexts } from './theme-step.ts';

type CatalogTheme = Pick<ThemeSource, 'themeRoot' | 'table'>;

/** A theme of the presentation by its key, or one that authors are offered. */
export type WantedTheme = { readonly themeKey: string } | CatalogTheme;

export type ThemeSwitch =
  | { readonly status: 'applied'; readonly themeKey: string; readonly step?: string }
  | { readonly status: 'unchanged'; readonly themeKey: string }
  /** The slides have another size there, and nobody has said how they are to fit. */
  | { readonly status: 'unanswered'; readonly from: SlideSize; readonly to: SlideSize };

/**
 * Finds or copies the wanted theme, settles the size, gathers the layouts that the slides need,
 * and only then lets `ThemeStep` put things in place. The callback can return only a step or
 * nothing, so the answer and the fit leave it through the two variables below.
 */
export async function changePresentationTheme(
  session: EditingSession,
  choice: WantedTheme,
  policy?: RescaleRequest['policy'],
  { isOutside = false }: Pick<FileEdit, 'isOutside'> = {},
): Promise<ThemeSwitch> {
  const { host } = session;
  let answer: ThemeSwitch | undefined;
  let fitted: RescaleRequest | undefined;
  const made = await session.changeThemeFiles(async () => {
    const gallery = await presentationThemes(host.folder.root);
    const current = host.core.document.theme;
    // Undefined when an offered theme isn't in the presentation yet. It then equals no current key
    // and goes on to be copied.
    const themeKey = 'themeKey' in choice ? choice.themeKey : await installedKey(gallery, choice.themeRoot);
    if (themeKey === current) {
      answer = { status: 'unchanged', themeKey };
      return undefined;
    }
    const target =
      themeKey === undefined
        ? await adoptedTheme(host, choice as CatalogTheme)
        : installedTheme(foundTheme(gallery, themeKey));
    const { resolved } = host.theme;
    const [from, to] = [resolved.master.size, target.master.size];
    // A current theme that was refused gives no size to start from, so the switch isn't treated as
    // a rescaling, whatever the sizes say.
    const isRescaled = !resolved.refusal && !isSameSize(from, to);
    // Asked before `ThemeStep.begin`, so neither the theme in use nor the slides have changed when
    // the question goes out.
    if (isRescaled && policy === undefined) {
      answer = { status: 'unanswered', from, to };
      return undefined;
    }

    // Set only when the sizes differ: a policy that comes with equal sizes is neither put into the
    // operation nor noted.
    if (isRescaled) fitted = { from, to, policy: policy! };
    const { plan, layoutKeys } = await withMissingLayouts(host, gallery, target, policy);
    // Has to come before `prepare`, which looks the theme up by its key. It stands outside the
    // `try` because a failing `begin` takes back what it had placed.
    const step = await ThemeStep.begin(host, plan);
    try {
      const { theme } = await host.theme.prepare(target.themeKey);
      if (theme.refusal) throw new AuthorError(theme.refusal);
      answer = { status: 'applied', themeKey: target.themeKey };
      return {
        name: text.historySteps.changeTheme,
        isOutside,
        files: step,
        // A theme that was gone may have come back under its key.
        operation:
          target.themeKey === current
            ? null
            : { type: 'setTheme', theme: target.themeKey, ...(fitted && { rescale: fitted }) },
        write: () => replaceLostLayouts(host.handles, { before: resolved, after: theme, origin: session.id }),
        landing: { master: theme.master, theme, layoutKeys },
      };
    } catch (error) {
      // The step is in place but won't reach the history, so it is taken back here. `finish` does
      // most of it: it restores the texts and moves away what arrived.
      await step.turn('undo');
      await step.finish('undo');
      throw error;
    }
  });
  if (fitted) await host.slideFits.note(fitted.from, fitted.to, policy!);
  return answer!.status === 'applied' && made !== undefined ? { ...answer!, step: made } : answer!;
}

// Where the slides go

interface SwitchTarget {
  readonly themeKey: string;
  readonly name: string;
  readonly master: ThemeMaster;
  /** Where its files are now. */
  readonly folder: string;
  /** By key; nothing for a layout that can't be read. */
  readonly layouts: ReadonlyMap<string, LayoutRecord | undefined>;
  /** The theme isn't in its place yet. */
  readonly held?: HeldEntry;
}

/**
 * Layouts that can't be read keep their key with an undefined value. `withMissingLayouts` needs to
 * tell them from keys that are free.
 */
function installedTheme({ themeKey, name, master, themeRoot, layouts }: FoundTheme): SwitchTarget {
  const byKey = new Map(layouts.map(({ key, layout }) => [key, layout]));
  return { themeKey, name, master, folder: themeRoot, layouts: byKey };
}

/** A theme that the presentation has already is used as its author left it. */
async function installedKey({ themes }: ThemeGallery, themeRoot: string): Promise<string | undefined> {
  const { id } = await readTheme(themeRoot);
  // Compared by the id and not by the folder's name, since a copy gets another key when its name
  // was taken.
  return themes.find((theme) => theme.id === id)?.themeKey;
}

async function adoptedTheme(host: DocumentHost, theme: CatalogTheme): Promise<SwitchTarget> {
  const { root } = host.folder;
  const themeKey = await freeThemeKey(root, basename(theme.themeRoot));
  // The copy is built in a held folder and not under its key. Missing layouts can still be added
  // there, and `ThemeStep` then moves the complete folder into place at once.
  const held = await host.heldThemes.room(themeKey);
  const folder = join(root, held);
  await mkdir(folder, { mode: 0o755 });
  await copyThemeFor(host.core.document.locale, theme, folder);
  const { name, layouts } = await readTheme(folder);
  const { master } = await readMasterFile({ path: join(folder, MASTER_FILE), themeRoot: folder });
  return {
    themeKey,
    name,
    master,
    folder,
    layouts: new Map(layouts.map(({ key, source }) => [key, parseThemeLayout(source, key)])),
    held: { path: `${THEMES_FOLDER}/${themeKey}`, held },
  };
}

// What comes along

interface Luggage {
  readonly plan: ThemeStepPlan;
  /** Layouts that go by another key in the new theme. */
  readonly layoutKeys: ReadonlyMap<string, string>;
}

/**
 * Ends in one of three ways: the old theme is lost and nothing is carried over, the new theme has
 * all that the slides use, or the missing layouts are copied. `layoutKeys` names the slides'
 * layouts that go by another key.
 */
async function withMissingLayouts(
  host: DocumentHost,
  gallery: ThemeGallery,
  target: SwitchTarget,
  policy: RescaleRequest['policy'],
): Promise<Luggage> {
  const plan = { theme: target.name, conflict: text.presentationRuntime.theme.workspaceChanged, textsFirst: true };
  const arriving = target.held ? [target.held] : [];
  const layoutKeys = new Map<string, string>();
  const { theme } = host.core.document;
  // Lost means that the master is absent or can't be read. Past this check `foundTheme` can't
  // throw for the old theme.
  const isLost = !gallery.masters.has(theme) || gallery.masters.get(theme) instanceof ThemeDiscoveryError;
  if (isLost) return { plan: { ...plan, arriving }, layoutKeys }; // its slides get layouts of the new theme
  const source = foundTheme(gallery, theme);
  const inSource = new Map(source.layouts.map((layout) => [layout.key, layout]));
  const missing: string[] = [];
  for (const key of new Set(host.core.document.slides.map(({ layout }) => layout))) {
    const layout = inSource.get(key)?.layout;
    // A readable layout is matched by `layoutCounterpart`, an unreadable one only by its own key.
    // If 'title' finds its counterpart under 'cover', `layoutKeys` gets 'title' to 'cover'; if it
    // finds 'title', no entry is needed.
    const there = layout ? layoutCounterpart(layout, target.layouts) : target.layouts.get(key);
    if (!there) missing.push(key);
    else if (there.key !== key) layoutKeys.set(key, there.key);
  }
  if (missing.length === 0) return { plan: { ...plan, arriving }, layoutKeys };

  // `has` with an undefined value means a file that is there but can't be read, unlike a key that
  // the theme lacks.
  const isUnread = (key: string) => target.layouts.has(key) && target.layouts.get(key) === undefined;
  // A layout can't come along when its source is unreadable, or when an unreadable file holds its
  // key in the new theme. One such layout stops the whole switch, before anything is put in place.
  const refused = missing.filter((key) => !inSource.get(key)?.layout || isUnread(key));
  if (refused.length > 0) {
    const names = refused.map((key) => inSource.get(key)?.name ?? humanizeThemeKey(key));
    throw new AuthorError(text.presentationRuntime.theme.missingLayouts(target.name, names));
  }
  // Arranged by the old theme's own layout order, not by the order in which slides happen to use
  // them.
  const inOrder = orderThemeLayouts(
    missing.map((key) => ({ key })),
    source.master.layoutOrder,
  );
  const keys = inOrder.map(({ key }) => key);
  const { folder, master } = target;
  const place = { folder, master, layouts: [...target.layouts.values()].flatMap((layout) => layout ?? []) };
  const transfer = await transferredLayouts(source, keys, place, { policy });
  // Pairs by position: the layout at an index is the one asked for at that index in `keys`,
  // perhaps under a new key.
  for (const [index, { key }] of transfer.layouts.entries()) layoutKeys.set(keys[index]!, key);
  // A theme that still waits for its place takes the layouts into its folder, and they arrive and
  // leave with it. In an installed theme they are separate entries, along with changes to its
  // texts, so an undo leaves the rest of the theme alone.
  if (target.held) {
    await addLayouts(target.folder, source.themeRoot, transfer);
    return { plan: { ...plan, arriving }, layoutKeys };
  }
  const { arriving: files, changes } = await layoutArrival(host, target.themeKey, source.themeRoot, transfer);
  return { plan: { ...plan, arriving: files, texts: turnedTexts(changes) }, layoutKeys };
}
