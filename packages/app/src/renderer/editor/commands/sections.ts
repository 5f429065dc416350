/** What authors do with sections: selecting one with its slides, making, naming, ordering and removing them. */
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { windowSession, runtimeNow } from '../state/editor-page.ts';
import { editorUi } from '../state/editor-ui-store.ts';
import { typeSectionName } from '../state/open-sections.ts';
import { applySelection } from '../state/selection.ts';
import { titleOf } from '../state/shown-objects.ts';
import type { CommandRequest } from './command-request.ts';

export type Sectioned = Pick<ResolvedPresentation, 'slides' | 'sections'>;

export function slidesOfSection({ slides, sections = [] }: Sectioned, sectionId: string): readonly ResolvedSlide[] {
  const first = sections[0]?.id;
  return slides.filter(({ section = first }) => section === sectionId);
}

/** The section that is selected as a whole, if it is still there. */
export function selectedSection(presentation: Sectioned): SectionRecord | undefined {
  const { selectedSectionId } = editorUi();
  return presentation.sections?.find(({ id }) => id === selectedSectionId);
}

/** Selects all slides of the section and shows the first. Of an empty one nothing is shown. */
export function selectSection(sectionId: string): void {
  const presentation = runtimeNow().snapshot?.document.presentation;
  if (!presentation) return;
  const selectedSlideIds = slidesOfSection(presentation, sectionId).map(({ id }) => id);
  const activeSlideId = selectedSlideIds[0] ?? null;
  void applySelection({ activeSlideId, selectedSlideIds, objectIds: [], primaryObjectId: null }, sectionId);
}

/** The slides from the active one on become a section of their own, whose name can be typed at once. */
export async function addSection({ holds }: Pick<CommandRequest, 'holds'>): Promise<void> {
  let sectionId = '';
  let unnamed: SectionRecord | undefined;
  const result = await windowSession().submitEdit(
    ({ document }) => {
      const { slides, sections = [] } = document.presentation;
      const { activeSlideId } = document.selection;
      const active = slides.find(({ id }) => id === activeSlideId);
      unnamed = active && unnamedSectionAt(active.id, document.presentation, titleOf(active));
      if (unnamed) return null;
      sectionId = mintId('section', new Set(sections.map(({ id }) => id)));
      return sectionFrom(activeSlideId, sectionId, document.presentation, slides[0] && titleOf(slides[0]));
    },
    undefined,
    undefined,
    { expected: holds },
  );
  if (unnamed) typeSectionName(unnamed.id);
  else if (result?.status === 'applied') typeSectionName(sectionId);
}

/**
 * The section that begins at the slide and has only the name that it got by itself. Another one there would leave it
 * without slides.
 */
export function unnamedSectionAt(
  slideId: string,
  {
    slides,
    sections = [],
  }: { readonly slides: readonly Pick<ResolvedSlide, 'id' | 'section'>[] } & Pick<Sectioned, 'sections'>,
  title: string,
): SectionRecord | undefined {
  const place = slides.findIndex(({ id }) => id === slideId);
  const sectionOf = (index: number) => slides[index] && (slides[index].section ?? sections[0]?.id);
  if (sectionOf(place) === sectionOf(place - 1)) return undefined;
  const begun = sections.find(({ id }) => id === sectionOf(place));
  return begun && (begun.name === text.app.untitledSection || begun.name === title) ? begun : undefined;
}

/**
 * No slide may be outside of all sections, so those before the first one get a section, too. Nobody is asked for its name,
 * and some themes show it on each slide.
 *
 * @param before what that section is called
 */
export function sectionFrom(
  beforeSlideId: string | null,
  sectionId: string,
  { slides, sections = [] }: { readonly slides: readonly { readonly id: string }[] } & Pick<Sectioned, 'sections'>,
  before?: string,
): OperationRecord {
  const section = { type: 'insertSection', beforeSlideId, name: text.app.untitledSection } as const;
  const leavesSlides = sections.length === 0 && beforeSlideId !== null && beforeSlideId !== slides[0]?.id;
  const added = { ...section, sectionId };
  if (!leavesSlides) return added;
  return { type: 'batch', operations: [{ ...section, beforeSlideId: null, name: before || section.name }, added] };
}

export const renameSection = (sectionId: string, name: string): Promise<unknown> =>
  submit({ type: 'renameSection', sectionId, name });

/** Its slides stay and join the section before. */
export const removeSection = (sectionId: string): Promise<unknown> =>
  submit({ type: 'deleteSection', sectionId, withSlides: false });

export const removeAllSections = (): Promise<unknown> => submit({ type: 'deleteAllSections' });

/** @param beforeSectionId null for the end */
export function placeSection(sectionId: string, beforeSectionId: string | null): Promise<unknown> {
  return windowSession().submitEdit(({ document }) => {
    const before = document.presentation.sections?.map(({ id }) => id) ?? [];
    if (!before.includes(sectionId) || beforeSectionId === sectionId) return null;
    const others = before.filter((id) => id !== sectionId);
    const place = beforeSectionId === null ? others.length : others.indexOf(beforeSectionId);
    const order = others.toSpliced(place < 0 ? others.length : place, 0, sectionId);
    return order.every((id, index) => id === before[index]) ? null : { type: 'reorderSections', order };
  });
}

/** The section changes places with its neighbour. Null when there is none. */
export function movedSection({ sections = [] }: Sectioned, sectionId: string, toward: -1 | 1): OperationRecord | null {
  const ids = sections.map(({ id }) => id);
  const place = ids.indexOf(sectionId);
  const neighbour = ids[place + toward];
  if (place < 0 || neighbour === undefined) return null;
  return { type: 'reorderSections', order: ids.with(place, neighbour).with(place + toward, sectionId) };
}

function submit(operation: OperationRecord): Promise<unknown> {
  return windowSession().submitEdit(operation);
}
