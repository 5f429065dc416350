/**
 * What the nodes of one slide are built with. The same facts give the same context: whoever keeps what was built
 * compares it by identity.
 */
import { Memo } from '../../base/caches/carried.ts';
import { masterDefaultScale } from '../../themes/slide-sizes.ts';
import type { SchemeColors, ThemeMaster } from '../../themes/records.ts';
import { schemeColorRoles, selectedScheme } from '../../themes/schemes.ts';
import {
  deckFieldValues,
  presentationFieldTable,
  presentationLocale,
  type FieldPresentation,
  type PresentationFieldTable,
} from '../../words/fields/field-table.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import type { SceneContext } from '../types.ts';

/** What slides show of their presentation. */
export interface DeckContext {
  readonly fields: PresentationFieldTable;
}

const decks = new Memo<PresentationFieldTable, DeckContext>();

export function deckContext(presentation: FieldPresentation): DeckContext {
  return decks.get(presentationFieldTable(presentation), (fields) => ({ fields }));
}

export interface SlideContext {
  readonly scheme: SchemeColors;
  readonly context: SceneContext;
}

const contexts = new Memo<ResolvedSlide, SlideContext | undefined>();

/** Nothing for a slide whose scheme the master doesn't have. */
export function slideContext(
  { fields }: DeckContext,
  slide: ResolvedSlide,
  master: ThemeMaster,
): SlideContext | undefined {
  const reads = [fields.shared, fields.numbers.get(slide.id), presentationLocale(fields), master] as const;
  return contexts.get<typeof reads>(slide, () => newContext(fields, slide, master), ...reads);
}

function newContext(
  fields: PresentationFieldTable,
  slide: ResolvedSlide,
  master: ThemeMaster,
): SlideContext | undefined {
  const { textStyles, size, unitScale } = master;
  const scheme = selectedScheme(master, slide.scheme);
  if (!scheme) return undefined;
  const context: SceneContext = {
    slideId: slide.id,
    fields: deckFieldValues(fields, slide),
    locale: presentationLocale(fields),
    colorRoles: schemeColorRoles(scheme),
    ...(textStyles && { textStyles }),
    size,
    defaultScale: masterDefaultScale(master),
    ...(unitScale !== undefined && { unitScale }),
    motionParagraphs: textsInParagraphs(slide),
    ...(slide.textNeeds && { textNeeds: slide.textNeeds }),
    ...(slide.letterModels && { letterModels: slide.letterModels }),
    ...(slide.textModels && { textModels: slide.textModels }),
  };
  return { scheme, context };
}

/** Texts whose paragraphs come in one by one, at cues or each after the other. */
function textsInParagraphs({ steps, objects }: ResolvedSlide): string[] {
  const cued = steps.flatMap(({ cues = [] }) =>
    cues.flatMap(({ cue }) => (cue.type === 'paragraph' ? [cue.object] : [])),
  );
  const delivered = objects.flatMap((object) => {
    return 'enter' in object && object.enter?.delivery === 'by-paragraph' ? [object.id] : [];
  });
  return [...new Set([...cued, ...delivered])];
}
