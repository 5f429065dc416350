/**
 * The example presentation of a theme, made from the slides of its drawing: the two files of a presentation, and the
 * pictures that they need.
 */
import { slug } from '@velmora/core/base/text/slugs';
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SectionRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { presentationJsonText, writePresentationJson } from '@velmora/core/presentation/file/write-json-member';
import { markdownOfPieces, writeMarkdownPages } from '@velmora/core/presentation/file/write-markdown-member';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { isPicture, type DrawnContent, type DrawnPicture, type DrawnSlide, type ThemeDesign } from './design.ts';
import { EXAMPLE_MOTIONS } from './example-motions.ts';
import { stableUuid } from './theme-files.ts';
import { chartWords, columnWidths, paragraphs, tableWords } from './words.ts';

type Source = Readonly<Record<string, unknown>>;

export interface ExampleFiles {
  readonly texts: ReadonlyMap<string, string>;
  /** By path. */
  readonly pictures: ReadonlyMap<string, DrawnPicture>;
}

/**
 * The slides are told twice: as JSON with layouts, overrides and motions, and as a record that
 * serves only to write the Markdown. `readCompositePresentation` joins the two, and both files are
 * then written from the record it gives back. `pictures` is filled on the way, while `overridesOf`
 * runs for each slide.
 */
export function exampleFiles(key: string, design: ThemeDesign): ExampleFiles {
  const pictures = new Map<string, DrawnPicture>();
  const ids = new Set<string>();
  const drawn = design.example.map((slide) => {
    // The first slide of a layout takes its bare name and later ones count from 2: three slides of
    // `chart` become `chart`, `chart-2` and `chart-3`.
    let id = slide.layout;
    for (let number = 2; ids.has(id); number++) id = `${slide.layout}-${number}`;
    ids.add(id);
    return { id, slide, overrides: overridesOf(id, slide, design, pictures) };
  });
  // Looked up by slide id, not by layout, so an entry for `chart` moves only the first chart
  // slide. A theme without an entry has no motions.
  const motions = EXAMPLE_MOTIONS[key] ?? {};
  const json = JSON.stringify({
    velmora: FORMAT_VERSION,
    type: 'presentation',
    id: stableUuid(`example ${key}`),
    theme: key,
    slides: Object.fromEntries(
      drawn.map(({ id, slide: { layout, scheme }, overrides }) => [
        id,
        { layout, scheme, ...(Object.keys(overrides).length > 0 && { overrides }), ...motions[id] },
      ]),
    ),
  });
  const { sections, sectionOf } = sectionsOf(design);
  const slides = drawn.map(({ id, slide }, index): SlideRecord => ({
    id,
    layout: slide.layout,
    skipped: false,
    objects: {},
    text: Object.fromEntries(Object.entries(slide.words).flatMap(([name, content]) => wordsOf(name, content))),
    ...(slide.notes && { notes: slide.notes }),
    ...(sections.length > 0 && { section: sections[sectionOf[index]!]!.id }),
  }));
  const words: PresentationRecord = {
    format: FORMAT_VERSION,
    type: 'presentation',
    id: stableUuid(`example ${key}`),
    theme: key,
    slides,
    ...(sections.length > 0 && { sections }),
  };
  const { record, issues } = readCompositePresentation({
    root: key,
    jsonText: json,
    markdownText: markdownOfPieces(writeMarkdownPages(words)),
  });
  // Any issue at all stops the theme, even where a record came back, so no example is written that
  // its own reader complains about.
  if (!record || issues.length > 0) throw new Error(`${key}: ${issues.map(({ message }) => message).join('\n')}`);
  return {
    texts: new Map([
      ['presentation.velc', presentationJsonText(drained(writePresentationJson(record)))],
      ['slides.md', markdownOfPieces(writeMarkdownPages(record))],
    ]),
    pictures,
  };
}

/**
 * Gives a list of pairs so that a picture can add none: its file and description go into the
 * overrides instead.
 */
function wordsOf(name: string, content: DrawnContent): [string, string][] {
  if (typeof content === 'string') return [[name, paragraphs(content)]];
  if (isPicture(content)) return [];
  return [[name, 'table' in content ? tableWords(content) : chartWords(content)]];
}

/** What a slide says about its placeholders besides their words. */
function overridesOf(
  slideId: string,
  { layout, words }: DrawnSlide,
  design: ThemeDesign,
  pictures: Map<string, DrawnPicture>,
): Record<string, Source> {
  // A lone picture is named after its slide. With more, the placeholder's name is added:
  // `image-left` on the slide `photos` gives `media/photos-left.png`.
  const count = Object.values(words).filter(isPicture).length;
  const entries = Object.entries(words).flatMap(([name, content]): [string, Source][] => {
    if (typeof content === 'string') return [];
    if (isPicture(content)) {
      const own = count > 1 ? `${slideId}-${name.replace(/^image-/, '')}` : slideId;
      // A painted scene is named after itself, so slides that show the same scene share one file
      // and one entry in `pictures`.
      const file = `media/${content.drawn ? `${content.drawn}.jpg` : `${own}.png`}`;
      pictures.set(file, content);
      return [[name, { file, alt: content.picture }]];
    }
    if ('table' in content) {
      // The shares of the columns are measured against the width of the placeholder's frame, so
      // the name of the words must be the id of a placeholder in the layout.
      const placeholder = design.layouts[layout]!.placeholders.find(({ id }) => id === name);
      return [[name, { 'column-widths': columnWidths(content, placeholder!.frame[2]) }]];
    }
    const { chart, categories, series, highlight } = content;
    // With a rest of `['ink', 0.6]` the quiet colour is `ink`; with `['ink', 0.5]` it is
    // `separator`, since 0.5 isn't above the limit.
    const rest = design.chart?.rest ?? 'separator';
    // Charts have whole colours only: a role that shows almost whole stands for itself, one that hardly does for a line.
    const quiet = typeof rest === 'string' ? rest : rest[1] > 0.5 ? rest[0] : 'separator';
    const isSingle = series.length === 1 && chart !== 'donut';
    // `highlight` counts from 0, and 0 is a real choice, hence the test against undefined. A
    // highlight of 1 among three categories gives quiet, accent, quiet.
    return [
      [
        name,
        {
          ...(chart !== 'column' && { 'chart-type': chart }),
          ...(isSingle && { legend: 'none' }),
          ...(highlight !== undefined && {
            'category-colors': categories.map((_, index) => (index === highlight ? 'accent' : quiet)),
          }),
          alt: chartDescription(
            words,
            series.map((each) => each.name),
          ),
        },
      ],
    ];
  });
  return Object.fromEntries(entries);
}

/** The title tells what the chart shows, and its source what was counted. */
function chartDescription({ title, source }: DrawnSlide['words'], names: readonly string[]): string {
  // A title or source that is missing or isn't plain text is passed over. Line breaks become
  // spaces, so a title of two lines reads as one sentence before the names of the series.
  const told = [title, source].filter((text): text is string => typeof text === 'string');
  return [...told, names.join(', ')].map((text) => text.replace(/\s+/g, ' ')).join('. ');
}

/** A slide of the layout `section` begins one. Otherwise there is a single one where slides show its name. */
function sectionsOf({ example, fields = {} }: ThemeDesign): {
  readonly sections: readonly SectionRecord[];
  /** By the place of the slide. */
  readonly sectionOf: readonly number[];
} {
  const names: string[] = [];
  const sectionOf = example.map(({ layout, words }, index) => {
    // The first slide begins a section whatever its layout, so the index returned below is never
    // -1. The layouts `title`, `text`, `section`, `text` give 0, 0, 1, 1.
    const begins = layout === 'section' || index === 0;
    if (begins) names.push(index === 0 && fields['section-name'] ? fields['section-name'] : String(words.title));
    return names.length - 1;
  });
  // A single section is kept only if the drawing has a `section-name` field. Otherwise the list is
  // empty, and callers must check its length before they use `sectionOf`.
  const isShown = names.length > 1 || fields['section-name'] !== undefined;
  const sections = names.map((name) => ({ id: slug(name), name: name.replace(/\s+/g, ' ') }));
  return { sections: isShown ? sections : [], sectionOf };
}
