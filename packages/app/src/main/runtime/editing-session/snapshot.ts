/** What windows are told of an edited document, together with the state of the presentation that it belongs to. */
import type { DocumentSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import type { DocumentHost } from '../../documents/document-host.ts';

type OfDocument = 'sessionId' | 'revision' | 'ordinal' | 'history' | 'selection' | 'presentation' | 'issues';

export function snapshotOf(
  { folder, persistence, theme }: DocumentHost,
  document: Pick<DocumentSnapshot, OfDocument>,
): DocumentSnapshot {
  return {
    ...document,
    theme: theme.revision,
    name: folder.name,
    root: folder.root,
    folder: folder.key,
    persistence: persistence.state,
  };
}
