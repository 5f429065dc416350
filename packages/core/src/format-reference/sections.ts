/** Documents as agents read them: by headings, one section at a time, so that nobody needs the whole text at once. */
import { lazily } from '../base/caches/carried.ts';
import type { ReferenceDoc, ReferenceRequest } from '../automation/methods/reference.ts';
import { RequestRefusedError } from '../messages/request-errors.ts';
import { markdownFenceReader } from '../words/markdown/fence-scanner.ts';
import { formatReference } from './document.ts';

export interface Section {
  readonly heading: string;
  /** 1 is the title of the document. */
  readonly level: number;
  /** Its own Markdown, up to the next heading. */
  readonly text: string;
}

const HEADING = /^ {0,3}(#{1,6})[ \t]+(.*?)[ \t]*$/;
const ANCHOR = /<a id="[^"]*"><\/a>/g;

export function referenceSections(markdown: string): Section[] {
  const fences = markdownFenceReader();
  const sections: { heading: string; level: number; lines: string[] }[] = [];
  for (const line of markdown.split('\n')) {
    const read = line.replace(/\r$/, '');
    const isCode = fences.line(read);
    const [, marks, words] = (!isCode && HEADING.exec(read)) || [];
    if (marks !== undefined && words !== undefined) {
      sections.push({ heading: words.replaceAll(ANCHOR, '').trim(), level: marks.length, lines: [] });
    }
    sections.at(-1)?.lines.push(line);
  }
  return sections.map(({ lines, ...section }) => ({ ...section, text: lines.join('\n').trimEnd() }));
}

/** The texts of the guides, as far as they ship. */
export type GuideTexts = Readonly<Partial<Record<Exclude<ReferenceDoc, 'format'>, string>>>;

export type ReferenceAnswer =
  | { readonly doc: ReferenceDoc; readonly headings: readonly Pick<Section, 'heading' | 'level'>[] }
  | ({ readonly doc: ReferenceDoc } & Pick<Section, 'heading' | 'text'>);

const NAMES: Readonly<Record<ReferenceDoc, string>> = {
  format: 'format reference',
  motion: 'motion guide',
  '3d': '3D guide',
  meshy: 'Meshy guide',
};

const formatSections = lazily(() => referenceSections(formatReference()));

/** Nothing when the guide doesn't ship. */
export function referenceDocument(
  { doc = 'format', heading }: ReferenceRequest,
  guides: GuideTexts,
): ReferenceAnswer | undefined {
  const guide = doc === 'format' ? undefined : guides[doc];
  if (doc !== 'format' && guide === undefined) return undefined;
  const sections = guide === undefined ? formatSections() : referenceSections(guide);
  if (heading === undefined) return { doc, headings: sections.map(({ text: _text, ...named }) => named) };
  const section = sections.find((each) => each.heading === heading);
  if (section) return { doc, heading, text: section.text };
  const message = `The ${NAMES[doc]} has no heading "${heading}". Without a heading, reference lists them.`;
  throw new RequestRefusedError(message);
}
