/**
 * Layout files that a crash left on their way to another theme. They still are the author's work, so they are told
 * until somebody moves them back or deletes them.
 */
import type { Dirent } from 'node:fs';
import { join } from 'node:path';
import { isThemeKey, PRESENTATION_TRANSACTION_DIRECTORY, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { unlessMissing } from '../files/missing-files.ts';
import { listedEntries } from './folder.ts';

/** Inside a transaction: one folder for each theme whose files are on their way. */
const THEME_STAGING_FOLDER = 'themes';

export interface InterruptedLayoutMove {
  /** Where the file was. */
  readonly sourcePath: string;
  /** The folder that holds it now. */
  readonly transaction: string;
  readonly message: AuthorMessage;
}

export async function interruptedLayoutMoves(presentationRoot: string): Promise<InterruptedLayoutMove[]> {
  const transactions = join(presentationRoot, PRESENTATION_TRANSACTION_DIRECTORY);
  const moves: InterruptedLayoutMove[] = [];
  for (const id of await folders(transactions, isLowercaseCanonicalUuid)) {
    const transaction = join(transactions, id);
    const staging = join(transaction, THEME_STAGING_FOLDER);
    for (const themeKey of await folders(staging, isThemeKey)) {
      const files = (await entriesOf(join(staging, themeKey))).filter(
        (entry) => entry.isFile() && entry.name.endsWith('.json'),
      );
      for (const { name } of files) {
        const sourcePath = join(presentationRoot, THEMES_FOLDER, themeKey, name);
        const message: AuthorMessage = {
          code: 'theme.move-interrupted',
          values: { source: sourcePath, transaction },
        };
        moves.push({ sourcePath, transaction, message });
      }
    }
  }
  return moves;
}

async function folders(folder: string, counts: (name: string) => boolean): Promise<string[]> {
  return (await entriesOf(folder)).filter((entry) => entry.isDirectory() && counts(entry.name)).map(({ name }) => name);
}

async function entriesOf(folder: string): Promise<Dirent[]> {
  return (await unlessMissing(() => listedEntries(folder))) ?? [];
}
