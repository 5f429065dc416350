/** Layouts that come into a theme: as a part of a history step, or into a copy that nobody uses yet. */
import { mkdir, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import { isMasterFile, isThemeJsonPath, layoutFileName } from '@velmora/core/themes/names';
import { copyContainedFile } from '@velmora/storage/files/copies';
import type { ThemeChange } from '@velmora/storage/store/types';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { LayoutTransfer } from './layout-transfers.ts';
import { readMasterFile, rewritten, themePath } from './theme-files.ts';
import type { HeldEntry } from './theme-step.ts';

/** @param sourceRoot the theme from which the layouts come */
export async function layoutArrival(
  host: DocumentHost,
  themeKey: string,
  sourceRoot: string,
  { layouts, files }: LayoutTransfer,
): Promise<{ readonly arriving: readonly HeldEntry[]; readonly changes: readonly ThemeChange[] }> {
  const { root } = host.folder;
  const arriving: HeldEntry[] = [];
  for (const { source, path } of files) {
    const held = await host.heldThemes.room(basename(path));
    await copyContainedFile(source, join(root, held), sourceRoot);
    arriving.push({ path: themePath(themeKey, path), held });
  }
  const made = layouts.map(({ key, text }) => ({
    path: themePath(themeKey, layoutFileName(key)),
    beforeText: null,
    text,
  }));
  const order = await arrivalOrder(join(root, THEMES_FOLDER, themeKey), layouts);
  return { arriving, changes: [...made, ...order] };
}

export async function addLayouts(folder: string, sourceRoot: string, transfer: LayoutTransfer): Promise<void> {
  for (const { source, path } of transfer.files) {
    await mkdir(dirname(join(folder, path)), { recursive: true });
    await copyContainedFile(source, join(folder, path), sourceRoot);
  }
  const [order] = await arrivalOrder(folder, transfer.layouts);
  for (const { key, text } of transfer.layouts) await writeFile(join(folder, layoutFileName(key)), text);
  if (order) await writeFile(join(folder, MASTER_FILE), order.text!);
}

/** New ones stand behind all others. In a theme that had none they keep the order in which they come. */
async function arrivalOrder(themeRoot: string, layouts: LayoutTransfer['layouts']): Promise<readonly ThemeChange[]> {
  const files = (await listThemePayloadFiles(themeRoot)).filter(isThemeJsonPath);
  const isNew = files.every(isMasterFile);
  return orderChange(
    themeRoot,
    (keys) => [...new Set([...keys, ...layouts.map(({ key }) => key)])],
    isNew ? [] : undefined,
  );
}

/**
 * The change of a master whose layouts stand in another order. One that gives them none goes on doing so, unless it is
 * told with which to begin.
 */
export async function orderChange(
  themeRoot: string,
  change: (order: readonly string[]) => readonly string[],
  beginning?: readonly string[],
): Promise<readonly ThemeChange[]> {
  const { record, text: beforeText } = await readMasterFile({ path: join(themeRoot, MASTER_FILE), themeRoot });
  const { layoutOrder = beginning, ...others } = record;
  const order = layoutOrder && change(layoutOrder);
  if (!order || order.length === layoutOrder.length) return [];
  const changed = { ...others, ...(order.length > 0 && { layoutOrder: order }) };
  const text = rewritten(beforeText, (source) => writeThemeMaster(changed, source));
  return [{ path: themePath(basename(themeRoot)), beforeText, text }];
}
