/** A new shared document, built from the two files as the store read them. */
import { inSlices, type Resumable } from '@velmora/core/base/resumable';
import { refusedPlaces } from '@velmora/core/presentation/file/keep-json-spelling';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PairSnapshot } from '@velmora/storage/store/types';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument, writeInHost } from '../../shared/document/crdt.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation, readSharedSlide } from '../../shared/document/read-presentation.ts';
import { lineageOf } from '../collaboration/document-copies.ts';
import { inKnownSections, lacksHalvesOnly, withoutUnknownHalves } from './half-pairs.ts';
import { blockingIssues, openRefusal, pairFileProblem } from './open-refusals.ts';
import { PairReader } from './pair-reader.ts';
import type { AcceptedPair } from './pair-state.ts';
import type { HostTheme, ThemeResolver } from './theme-workspace.ts';

export interface PairBuild {
  readonly handles: SharedDocumentHandles;
  readonly reading: CompositeReading;
  /** Knows what was read. */
  readonly reader: PairReader;
  readonly theme: HostTheme;
  readonly accepted: AcceptedPair;
  /** Slides that aren't shown yet, since somebody else has the rest of them. */
  readonly awaited: readonly string[];
  /** Of a document that is built for a room; see `lineageOf`. */
  readonly lineage?: Uint8Array;
}

/**
 * Refuses files that give no presentation at all.
 *
 * @param isShared others may have the presentation open: the document forgets nothing
 * @param awaitsHalves whether somebody else has the rest of slides that stand in one of the files only
 */
export async function buildFromPair(
  snapshot: PairSnapshot,
  root: string,
  resolveTheme: ThemeResolver,
  isShared = false,
  awaitsHalves: (presentationId: string) => Promise<boolean> = async () => false,
): Promise<PairBuild> {
  const { jsonPath, markdownPath, json, markdown, token } = snapshot;
  const texts = { jsonText: json.text, markdownText: markdown.text };
  const reader = new PairReader();
  const read = await reader.read(root, { jsonPath, markdownPath, ...texts });
  if (!read.record) throw openRefusal(root, pairFileProblem(read)!);
  const areAwaited = lacksHalvesOnly(read) && blockingIssues(read).length > 0 && (await awaitsHalves(read.record.id));
  const { reading, awaited } = areAwaited ? withoutUnknownHalves(read, () => false) : { reading: read, awaited: [] };
  if (!reading.record) throw openRefusal(root, pairFileProblem(reading)!);
  const record = { ...reading.record, slides: inKnownSections(reading.record, reading.record.slides) };
  const theme = await resolveTheme(root, record.theme);

  const handles = sharedDocumentHandles(newSharedDocument(!isShared));
  writeInHost(handles.doc);
  const base = { json: json.sha256, markdown: markdown.sha256 };
  await inSlices(buildSharedDocument(handles, { record }, { theme: theme.theme, base }));
  await inSlices(slidesRead(handles, record));
  return {
    handles,
    reading,
    reader,
    theme,
    awaited,
    ...(isShared && { lineage: lineageOf(handles.doc) }),
    accepted: {
      disk: { ...texts, token },
      record: readSharedPresentation(handles),
      read: record.slides,
      refused: [...refusedPlaces(reading.issues), ...awaited.map((id) => ['slides', id])],
    },
  };
}

/** The document keeps the record of each slide, so that all of them together are there at once afterwards. */
function* slidesRead(handles: SharedDocumentHandles, { slides }: PresentationRecord): Resumable<void> {
  for (const { id } of slides) {
    readSharedSlide(handles, id);
    yield;
  }
}
