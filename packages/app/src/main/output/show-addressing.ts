/**
 * Where the pages of a show find its files. A show begins at once: what is drawn is copied, but films and sounds are large.
 * They stay in the author's folder, which pages reach under a key of its own.
 */
import type { ResourceRecord } from '@velmora/core/render/files';
import type { FileRoot } from './export-document.ts';
import { editorFileAddressing, outputFileAddressing } from './file-addresses.ts';
import type { OutputAddressing } from './staged-document.ts';

export function showAddressing(author: FileRoot): OutputAddressing {
  const originals = editorFileAddressing(author.key);
  const isPlayed = ({ kind }: ResourceRecord) => kind === 'video' || kind === 'audio';
  return {
    name: 'show',
    auxiliaryFileRoots: [author],
    under(fileKey, known) {
      const copies = outputFileAddressing(fileKey, known);
      return { ...copies, fileAddress: (record) => (isPlayed(record) ? originals : copies).fileAddress(record) };
    },
  };
}
