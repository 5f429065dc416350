/** Which cloud drive holds the presentation's folder. Each save asks that, so the answer stays until the folder moves. */
import type { CopyingService } from '../collaboration/cloud-drives/conflict-names.ts';

export type ServiceOf = (folder: string) => Promise<CopyingService | null>;

/** Whether a cloud drive copies the presentation: what others change comes file by file, and without a word. */
export async function isInCloudDrive({ copyingService, folder }: FolderInUse): Promise<boolean> {
  return (await copyingService(folder.root)) !== null;
}

interface FolderInUse {
  readonly copyingService: ServiceOf;
  readonly folder: { readonly root: string };
}

export function rememberedService(ask: ServiceOf = async () => null): ServiceOf {
  let last: { readonly folder: string; readonly service: Promise<CopyingService | null> } | undefined;
  return (folder) => {
    if (last?.folder !== folder) last = { folder, service: ask(folder).catch(() => null) };
    return last.service;
  };
}
