/** An open presentation of one or more slides, for tests of operations. */
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { drained } from '@velmora/core/base/resumable';
import { theme } from '@velmora/core/scene/made-slides';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { encodeDocument, newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import type { OperationContext } from './operation-run.ts';
import { runOperation } from './run-operation.ts';

/**
 * Stands in the JSON and in the Markdown alike, which are read together as one presentation.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

/** @param words by slide and block */
export function openPresentation(
  slides: Readonly<Record<string, object>>,
  words: Readonly<Record<string, Readonly<Record<string, string>>>> = {},
  given: Partial<OperationContext> = {},
) {
  // The spread comes last, so a slide that names a layout of its own keeps it.
  const sources = Object.fromEntries(Object.entries(slides).map(([id, slide]) => [id, { layout: 'plain', ...slide }]));
  const jsonText = JSON.stringify({ velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides: sources });
  const pages = Object.keys(slides).map((id) => {
    // For example, words of { one: { note: 'A' } } give the page of slide one a marker for note
    // with A below it. A slide without words still gets its page.
    const blocks = Object.entries(words[id] ?? {}).map(([name, text]) => `<!-- text: ${name} -->\n\n${text}\n`);
    return [`<!-- slide: ${id} -->`, '', ...blocks].join('\n');
  });
  const markdownText = `---\nvelmora: "1.0"\nid: ${ID}\n---\n\n${pages.join('\n')}`;
  const reading = readCompositePresentation({ root: '/deck', jsonText, markdownText });
  // Mistakes in the slides or words of a test show up here, and not later as a puzzling result of
  // an operation.
  if (reading.issues.length > 0) throw new Error(reading.issues.map(({ message }) => message).join('\n'));

  // What a test gives wins over the defaults. The document is built with the theme of this context
  // too, so operations and document agree on it.
  const context: OperationContext = { origin: 'session', theme, ...given };
  const handles = sharedDocumentHandles(newSharedDocument());
  drained(buildSharedDocument(handles, reading as never, { theme: context.theme }));
  const read = () => readSharedPresentation(handles);
  return {
    handles,
    context,
    read,
    // Reads the document anew on each call, so a slide that was taken earlier doesn't show later
    // edits.
    slide: (id: string) => read().slides.find((slide) => slide.id === id)!,
    run: (operation: OperationRecord) => runOperation(handles, operation, context),
    // The whole document in encoded form, for checking that a refused operation wrote nothing.
    bytes: () => encodeDocument(handles.doc),
  };
}
