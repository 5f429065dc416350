/** Everything that is drawn over the slide, brought up to date whenever something of it changed. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { mustKeepProportions } from '@velmora/core/objects/geometry/group-transforms';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { tellsOfRoom } from '@velmora/core/scene/advice/advice-record';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import type { OverflowingText } from '../../../slide-text/overflow.ts';
import { editedPath } from '../../geometry/edited-path.ts';
import { equalSpacing } from '../../geometry/equal-spacing.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { canHoldTogether } from '../../plans/held-group.ts';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { hasStaleModel } from '../../plans/stale-text-models.ts';
import { awaitsPicture, keepsProportions, keepsProportionsInSteps } from '../../../../shared/plans/proportions.ts';
import { agentObjectsOn, subscribeAgentObjects } from '../../state/agent-chat.ts';
import { editorUi, editorUiStore } from '../../state/editor-ui-store.ts';
import { generatingObjects, subscribeImageGenerations } from '../../state/image-generations.ts';
import { selectionNow } from '../../state/selection.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { viewStore } from '../../state/view-store.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { paintTogether } from '../paint-together.ts';
import type { CropPresses } from '../gestures/crop-editor.ts';
import type { PathPresses } from '../gestures/path-editing.ts';
import { withdrawnFills } from '../pointer/fill-offers.ts';
import { seenBounds, seenPlace, selectionBounds } from '../seen-places.ts';
import { themeGuidesNow } from '../theme-guides.ts';
import { adjustmentMarks } from './adjustments.ts';
import { agentGlowMarks } from './agent-glow.ts';
import { attachmentMarks } from './attachments.ts';
import { createCropOverflow, cropMarks } from './crop.ts';
import { createManySelected } from './many-selected.ts';
import { lightMarks } from './light-icons.ts';
import type { Resizing } from './handles.ts';
import { type Mark, showMarks } from './marks.ts';
import { pathDraftLine, pathDraftMarks } from './path-draft.ts';
import { createPathLines, pathEditLines, pathEditMarks, type PathEditView } from './path-edit.ts';
import { distanceMarks, themeGuideMarks } from './measures.ts';
import {
  awaitedImages,
  dropTargetMarks,
  generatingMarks,
  imageStatusMarks,
  linkButtonMarks,
  playButtonMarks,
  textModelMarks,
} from './object-badges.ts';
import { crowdedObjectMarks, overflowMarks } from './overflow.ts';
import { createPlacementDraft } from './placement.ts';
import { createReadout } from './readout.ts';
import { type HandlePresses, selectionMarks } from './selection.ts';
import { guideMarks, marqueeMarks } from './snapping.ts';
import { createSpaceHandles, type SpaceHandlePress } from './space-handles.ts';
import { type SpaceChrome, spaceLines } from './space-outlines.ts';
import { spacingMarks } from './spacing.ts';
import { createThemeGrid } from './theme-grid.ts';

/** From the back to the front. */
const LAYERS = [
  'theme-guides',
  'selection',
  'agent',
  'lights',
  'badges',
  'adjustments',
  'spacing',
  'crop',
  'path',
  'attachments',
  'guides',
  'marquee',
  'drop-target',
] as const;

/** The buttons that stand on objects. */
export interface BadgePresses {
  /**
   * Called by the badges on pictures that aren't made yet and on texts with a stale model.
   */
  select(objectId: string): void;
  toggleVideo(): void;
  /**
   * Reached from the link button, which `badgeMarks` leaves out while editing isn't possible.
   */
  editLink(objectId: string): void;
  /** Makes room for words that don't fit, or leads to where their author can. */
  mend(text: OverflowingText): void;
}

/**
 * Grouped by the part of the overlays that uses them; `layerMarks` hands most groups on, and
 * `createOverlays` itself passes the handle of `space` to the space handles.
 */
export interface OverlayPresses {
  readonly badges: BadgePresses;
  readonly handles: HandlePresses;
  readonly path: PathPresses;
  readonly crop: CropPresses;
  readonly space: SpacePresses;
}

/**
 * The handle goes to `createSpaceHandles` once at the start, while `light` is passed along anew
 * with the marks at each paint.
 */
export interface SpacePresses {
  readonly handle: SpaceHandlePress;
  light(id: string, event: PointerEvent): void;
}

/**
 * Builds the layers once, then repaints them from the current state whenever a source reports a
 * change. The function it returns ends the painting and the subscriptions, and has to be called
 * when the canvas goes away, or the sources keep calling into it.
 */
export function createOverlays(context: CanvasContext, presses: OverlayPresses): () => void {
  const { elements, session, store, surface, viewport, edits } = context;
  // Elements are appended in the order of these calls, and later siblings lie in front where no
  // style says otherwise. Moving a call below therefore changes what covers what: the path and
  // space lines lie behind the layers of `LAYERS`, the space handles and the placement draft in
  // front of them.
  const layer = (name: string): HTMLElement => {
    const element = document.createElement('div');
    element.className = `materialized-layer is-${name}`;
    elements.overlays.append(element);
    return element;
  };
  const withdrawFills = withdrawnFills(surface.root);
  const showThemeGrid = createThemeGrid(surface.root);
  const showPathLines = createPathLines(layer('path-lines'), 'materialized-path-edit-lines');
  const showPathDraft = createPathLines(layer('path-draft'), 'materialized-path-draft');
  const showSpaceLines = createPathLines(layer('space-lines'), 'materialized-space-outline');
  const showManySelected = createManySelected(layer('selected-lines'));
  const showOverflow = createCropOverflow(elements.card);
  // The names are also the keys of what `layerMarks` returns, so `paint` can match each element
  // with its marks.
  const layers = LAYERS.map((name) => [name, layer(name)] as const);
  const showSpaceHandles = createSpaceHandles(context, layer('space-handles'), presses.space.handle);
  const showPlacement = createPlacementDraft(layer('placement'));
  const showReadout = createReadout(elements.container);

  // Takes no arguments and reads everything afresh, so it doesn't matter which source asked for it
  // or how many changes came before it.
  const paint = (): void => {
    const state = store.getState();
    const { objects } = state;
    const { slideSize, scale } = viewport;
    const { placementTool, pathDrawing } = editorUi();
    // Worked out once per paint and shared by the marks, lines and handles below, so that they
    // agree on what is selected and open.
    const chrome = chromeNow(context);
    const { selected, gesture, openPath, isTheme, themeGuides } = chrome;
    const marks = layerMarks(context, chrome, presses);
    // In the theme the single guides are marks of their own in the `theme-guides` layer, so the
    // grid gets just the repeating ones. On slides that layer is empty and the grid draws them
    // all.
    showThemeGrid(isTheme ? themeGuides.filter(({ repeat }) => repeat) : themeGuides, scale);
    for (const [name, element] of layers) showMarks(element, marks[name]);
    showSpaceLines(spaceLines(context, chrome), slideSize);
    // While a text is being typed, the space handles get an empty selection and the rest of the
    // chrome stays as it is.
    showSpaceHandles(edits.text.now() === null ? chrome : { ...chrome, selected: [] });
    showManySelected({ selected, gesture, placeOf: (id) => seenPlace(context, id) }, slideSize);
    showPathLines(openPath ? pathEditLines(openPath) : null, slideSize);
    showPathDraft(pathDraftLine(state), slideSize);
    showOverflow(state.crop);
    // The same list of pictures that the status badges start from, here including those that are
    // being generated.
    withdrawFills(awaitedImages(objects).map(({ id }) => id));
    showPlacement(state.placement, slideSize);
    showReadout(state.readout);
    elements.viewport.toggleAttribute('data-placing', Boolean(placementTool ?? pathDrawing));
  };

  const { ask, end } = paintTogether(paint);
  // What `paint` reads from a source that isn't subscribed to here shows only when another one
  // asks for a paint. A new dependency of the marks needs its source in this list.
  const ends = [store, session.runtime, session.scopes, zoomStore, editorUiStore, viewStore].map((source) =>
    source.subscribe(ask),
  );
  // These two aren't stores with a `subscribe` method, but they too return a function that ends
  // the subscription, so one loop can end them all.
  ends.push(subscribeImageGenerations(ask), subscribeAgentObjects(ask));
  // The first paint, as nothing may change for a while after the overlays are created.
  ask();
  // Painting is ended before the sources are let go.
  return () => {
    end();
    for (const each of ends) each();
  };
}

/** What the marks go by. */
interface Chrome extends SpaceChrome {
  /** The selected objects as they are seen now. */
  readonly shown: readonly CanvasObject[];
  /** What is open shows handles of its own, and a drawing may run across any object. */
  readonly isBare: boolean;
  /**
   * Undefined when no path is being edited, and also when the edited object no longer yields a
   * path.
   */
  readonly openPath: Pick<PathEditView, 'path' | 'selected'> | undefined;
  readonly isTheme: boolean;
  readonly themeGuides: ReturnType<typeof themeGuidesNow>;
}

/**
 * Gathers from the stores what several layers depend on. `isBare` is decided first, because it
 * empties the selection and the hover that follow.
 */
function chromeNow(context: CanvasContext): Chrome {
  const { session, store, edits } = context;
  const { objects, slideId, crop, hovered, gesture } = store.getState();
  const { pathEdit } = edits;
  // The object may be gone while its path edit is still open; then there is no path, and the edit
  // alone doesn't make the chrome bare.
  const path = pathEdit ? editedPath(objects.get(pathEdit.objectId)) : undefined;
  const isBare = path !== undefined || crop !== null || editorUi().pathDrawing !== false;
  const chosen = selectionNow();
  // The selection belongs to the active slide of the editor, while the canvas store may hold
  // another one. Its ids are taken only when both name the same slide. Further down, ids without
  // an object are dropped, so `shown` can be shorter than `selected`.
  const selected = chosen?.activeSlideId === slideId && !isBare ? chosen.objectIds : [];
  const runtime = session.runtime.getState();
  return {
    selected,
    shown: selected.flatMap((id) => objects.get(id) ?? []),
    hovered: isBare ? null : hovered,
    gesture,
    readOnly: editingUnavailable(runtime),
    isBare,
    openPath: path && { path, selected: pathEdit?.selected ?? null },
    isTheme: isThemeShown(runtime),
    themeGuides: themeGuidesNow(context),
  };
}

/**
 * Keyed by the names in `LAYERS`, so a layer added there doesn't compile until `layerMarks`
 * returns something for it.
 */
type LayerMarks = Readonly<Record<(typeof LAYERS)[number], readonly Mark[]>>;

/**
 * Computes the marks of the layers without touching the document. A layer with nothing to show
 * gets an empty list, not a missing key, which lets `paint` clear what stood there before.
 */
function layerMarks(
  context: CanvasContext,
  chrome: Chrome,
  { badges, handles, path, crop, space }: OverlayPresses,
): LayerMarks {
  const { edits, painter, store, viewport } = context;
  const { slideSize, scale } = viewport;
  const state = store.getState();
  const { objects, gesture } = state;
  const { selected, shown, readOnly, isBare, openPath } = chrome;
  const { objectEditor } = editorUi();
  // The one object that may be adjusted: exactly one is shown, editing is possible and it isn't
  // locked. With two selected, or one locked, it is undefined and `adjustmentMarks` gets no
  // object.
  const only = shown.length === 1 && !readOnly && !objects.hasFlag(shown[0]!.id, 'locked') ? shown[0] : undefined;
  // Equal spacing needs at least two gaps to compare, and so three objects. With two selected
  // there is a single gap and nothing to even out.
  const mayRespace = !gesture && !readOnly && selected.length > 2 && state.nearSelection;
  // During a gesture the guides of snapping have this layer to themselves.
  const measured = gesture ? null : state.measured;
  // Shared by the selection handles and the adjustments, so both go by the same answer on whether
  // a step is being edited.
  const resizing = resizingNow(context, shown);
  return {
    // In the theme they are grasped, on slides they only tell where things belong.
    'theme-guides': chrome.isTheme ? themeGuideMarks(chrome.themeGuides, slideSize) : [],
    selection: selectionMarks({
      ...chrome,
      objects,
      scale,
      resizing,
      editingId: edits.text.now(),
      placeOf: (id) => seenPlace(context, id),
      boundsOf: (ids) => seenBounds(context, ids),
      // Passed as a function, so the check on the group runs only if the selection marks ask for
      // it.
      holdsTogether: () => canHoldTogether(painter.painted?.objects ?? [], selected),
      presses: handles,
    }),
    agent: agentGlowMarks(context, agentObjectsOn(state.slideId)),
    lights: isBare ? [] : lightMarks(context, chrome, space.light),
    badges: gesture || isBare ? [] : badgeMarks(context, badges, readOnly),
    adjustments: adjustmentMarks(only, {
      plan: painter.drawn()?.plan,
      gesture,
      isAnimated: resizing.isAnimated,
      editor: objectEditor?.objectId === only?.id ? (objectEditor?.kind ?? null) : null,
      onPress: handles.adjust,
    }),
    spacing: spacingMarks(mayRespace ? equalSpacing(objects, selected) : null, scale, handles.spacing),
    crop: cropMarks(state.crop, crop),
    path: [
      ...(openPath ? pathEditMarks({ ...openPath, isHeld: gesture !== null, presses: path }) : []),
      ...pathDraftMarks(state),
    ],
    attachments: attachmentMarks({ ...state, objects }),
    guides: [...guideMarks(state.guides, slideSize), ...(measured ? distancesTo(context, measured.object) : [])],
    marquee: marqueeMarks(state.marquee),
    'drop-target': dropTargetMarks(objects, state.dropTarget),
  };
}

/**
 * Called only without a gesture and with nothing open, so the badges themselves needn't check for
 * either.
 */
function badgeMarks(
  context: CanvasContext,
  { select, toggleVideo, editLink, mend }: BadgePresses,
  readOnly: boolean,
): readonly Mark[] {
  const { edits, painter, session, store, viewport } = context;
  const { objects, overflowing, video, linked } = store.getState();
  const { scale } = viewport;
  // The id of the text being typed in, or null. Its overflow mark is held back while the words
  // still change, and no link button shows meanwhile.
  const typed = edits.text.now();
  const mayLink = linked !== null && !readOnly && typed === null && !editorUi().placementTool;
  const slide = activeSlideOf(session.runtime.getState());
  // The runtime may already be on another slide than the one painted. Kept words are looked up
  // only when both match, and the test for `slide` below is still needed: with neither a slide nor
  // a page, undefined equals undefined.
  const isShown = slide?.id === painter.page?.slideId;
  const generating = generatingObjects();
  // A picture in the making has its progress mark instead. If p1 and p2 both wait and p1 is being
  // generated, p1 gets the progress mark and p2 the status badge.
  const awaited = awaitedImages(objects).filter(({ id }) => !generating.has(id));
  return [
    ...generatingMarks(objects, generating),
    ...imageStatusMarks(awaited, select),
    ...textModelMarks(staleTexts(objects, painter.drawn()?.plan), scale, select),
    ...overflowMarks({
      objects,
      overflowing: overflowing.filter(({ id }) => id !== typed && !isMasters(slide, id)),
      scale,
      slideSize: viewport.slideSize,
      readOnly,
      keptWordsIds: isShown && slide ? objectsBesideKeptWords(slide) : new Set(),
      onMend: mend,
    }),
    ...crowdedObjectMarks(crowdedObjects(context), { objects, scale, slideSize: viewport.slideSize }),
    ...playButtonMarks({ objects, video }, scale, toggleVideo),
    ...(mayLink ? linkButtonMarks(context, linked, editLink) : []),
  ];
}

function staleTexts(objects: DrawnObjects, plan: AnimationScene | undefined) {
  // The set keeps an object that occurs several times in the plan from getting two marks with the
  // same key. Without a plan it is empty.
  const stale = new Set(plan?.objects.flatMap((object) => (hasStaleModel(object, plan) ? [object.id] : [])));
  return [...stale].flatMap((id) => {
    // The plan and the canvas are separate sources, so an id from the plan may have no visible
    // text here and is then skipped.
    const object = objects.get(id);
    return object?.type === 'text' && objects.isVisible(id) ? [object] : [];
  });
}

/**
 * Texts to tell, by object id, for `crowdedObjectMarks`. Before there is a render of the surface
 * the map is empty.
 */
function crowdedObjects({ session, painter }: CanvasContext): ReadonlyMap<string, string> {
  const { snapshot, surfaceRender } = session.runtime.getState();
  const issues = surfaceRender?.projection.issues.filter(tellsOfRoom) ?? [];
  const told = issues.flatMap(({ slideId, objectId, authorMessage }): [string, string][] => {
    // Issues name their own slide, so those of slides other than the painted one are sorted out
    // here.
    const isHere = slideId === painter.page?.slideId;
    return isHere && objectId && authorMessage ? [[objectId, messageSentence(authorMessage, snapshot)]] : [];
  });
  // When one object has several issues, the last one stays, as a later entry replaces an earlier
  // one in a map. That gives one mark per object.
  return new Map(told);
}

/** It is told on the master's own page, not on each of its slides. */
const isMasters = (slide: ResolvedSlide | null, objectId: string): boolean =>
  ownEntry(slide?.provenance.objects, objectId)?.level === 'master';

/**
 * Tells the handles how the selection may be resized, judged over all shown objects together.
 */
function resizingNow({ session, store }: CanvasContext, shown: readonly CanvasObject[]): Resizing {
  const { objects, slideId } = store.getState();
  const { editing } = session.scopes.getState();
  const generating = generatingObjects();
  // One waiting picture is enough to make the whole selection count as waiting.
  const isAwaited = shown.some((each) => awaitsPicture(each, objects, generating));
  // The scope being edited must belong to the slide on this canvas; one left on another slide
  // doesn't count.
  const isAnimated = editing.slideId === slideId && editing.scope.kind !== 'base';
  const [only] = shown;
  // Several objects are judged as a group, a single one by its own rule. With nothing selected
  // `only` is undefined and the answer is false.
  const isHeld =
    shown.length > 1
      ? isAwaited || mustKeepProportions(objects.expand(shown.map(({ id }) => id)), 0)
      : only !== undefined && keepsProportions(only, objects, generating);
  // Editing in a step can add to the rule but never loosens it: an object that is free in the base
  // scope becomes proportional in a step if its type requires that there, and one that is held
  // stays held.
  return {
    isAwaited,
    isProportional: isHeld || (isAnimated && shown.some(({ type }) => keepsProportionsInSteps(type))),
    isAnimated,
  };
}

/** From what is selected to the object, or to the sides of the slide. */
function distancesTo(context: CanvasContext, id: string | null): readonly Mark[] {
  // A null id stands for the slide itself, taken as a frame from 0, 0 with the slide's size. If
  // the bounds of the selection or of the object can't be found, `distanceMarks` returns no marks.
  const target = id === null ? { x: 0, y: 0, ...context.viewport.slideSize } : seenBounds(context, [id]);
  return distanceMarks(selectionBounds(context), target);
}
