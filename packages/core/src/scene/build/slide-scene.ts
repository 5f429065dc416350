/**
 * The scene of a slide, in two steps. It is built without the values of fields, which depend on the whole presentation,
 * and then bound to them.
 */
import type { ActionLengths, AnimationMoment } from '../../animation/records.ts';
import { dataKey, NO_NAMES } from '../../base/data/plain-data.ts';
import { renderFileReference } from '../../base/names/resource-keys.ts';
import { drained } from '../../base/resumable.ts';
import { issueMessage } from '../../messages/author-message.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { DEFAULT_UNIT_SCALE } from '../../objects/geometry/space-matrices.ts';
import { fillCss } from '../../objects/paint/fills.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import { deckFieldValues } from '../../words/fields/field-table.ts';
import { shadeFields, shownColor, shownFill, type ColorFrame } from '../nodes/colors-and-fills.ts';
import { imageAdjustments, wholeCrop } from '../nodes/media.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import { masterObject, shownBackground } from '../slide-facts.ts';
import type {
  FieldBinding,
  SceneBackground,
  SceneBackgroundImage,
  SceneContext,
  SceneDrawing,
  SceneIssue,
  SlideScene,
} from '../types.ts';
import type { SceneNodes } from './build-frame.ts';
import { buildSceneNodes } from './build-nodes.ts';
import { clipIssues } from './cue-checks.ts';
import { bindNodeFields } from './field-binding.ts';
import { type KeptNodes, sameObjects, takeContext } from './node-memo.ts';
import { slideContext, type DeckContext } from './slide-context.ts';
import { slideAtMoment, slideAtRest } from './slide-objects.ts';

type Bindings = ReadonlyMap<string, FieldBinding>;

/**
 * Has no scene, so `status` must be checked before anything else is read; binding passes it on
 * unchanged.
 */
export interface RefusedSlideScene {
  readonly status: 'refused';
  readonly issues: readonly SceneIssue[];
}

/** A scene whose words still wait for the values of their fields. */
export interface UnboundSlideScene {
  readonly status: 'ready';
  readonly issues: readonly SceneIssue[];
  /**
   * What binding needs to find the fields in the nodes. It stays outside the scene, which
   * therefore never carries it.
   */
  readonly bindings: Bindings;
  /**
   * Present only when other objects are painted than those of the scene. Its nodes are a separate
   * list, so they need bindings of their own.
   */
  readonly painted?: SceneDrawing & { readonly bindings: Bindings };
  readonly context: SceneContext;
  readonly scene: SlideScene;
}

export interface BoundSlideScene {
  readonly status: 'ready';
  readonly issues: readonly SceneIssue[];
  readonly scene: SlideScene;
}

/** What a slide at rest keeps between builds, for its objects and for those that are painted in their place. */
export type SceneMemo = Readonly<Record<'objects' | 'painted', KeptNodes>>;

export interface SlideSceneOptions {
  /** At rest when absent. */
  readonly moment?: AnimationMoment;
  /**
   * Read only together with a moment; a slide at rest is built without it.
   */
  readonly actions?: ActionLengths;
  /** Of the slide's models, by the key of their file. */
  readonly rigs?: SceneContext['rigs'];
  readonly memo?: SceneMemo | undefined;
}

/**
 * Prepares the context, picks the objects for rest or for a moment, makes their nodes, and then
 * adds the background and the facts of the slide. Field values are not read for the nodes here, so
 * a change in them needs only `bindSlideScene` again, with this result.
 */
export function buildSlideScene(
  deck: DeckContext,
  slide: ResolvedSlide,
  master: ThemeMaster,
  { moment, rigs, actions, memo }: SlideSceneOptions = {},
): UnboundSlideScene | RefusedSlideScene {
  const prepared = slideContext(deck, slide, master);
  // A scheme that cannot be found is the one reason to refuse here; other problems become issues
  // beside a scene.
  if (!prepared) return { status: 'refused', issues: [schemeMissing(slide)] };
  // A copy, so the prepared context itself stays without the rigs of this call.
  const context = rigs ? { ...prepared.context, rigs } : prepared.context;
  const { objects, painted, springs } = moment
    ? slideAtMoment(slide, moment, context, actions)
    : slideAtRest(slide, context);
  const nodesOf = (list: typeof objects, kept: KeptNodes | undefined) => {
    if (!kept) return drained(buildSceneNodes(list, context, { springs }));
    // The store must know the context before objects are matched and nodes looked up, because a
    // node depends on its context as much as on its object.
    takeContext(kept.resolution, context);
    return drained(buildSceneNodes(sameObjects(list, kept), context, { springs, memo: kept.resolution }));
  };
  const built = nodesOf(objects, memo?.objects);
  // The same list, compared by identity, means that nothing is painted differently. The second
  // build is then skipped and the scene gets no `painted`.
  const paintedNodes = painted === objects ? undefined : nodesOf(painted, memo?.painted);

  // A new array, because the background and the transition below still add to it through `colors`.
  // `toldOnce` may therefore run only after both, in the returned record.
  const issues = [...built.issues, ...(moment ? [] : clipIssues(slide, built.nodes, rigs))];
  const colors: ColorFrame = { issues, context };
  const background = slideBackground(slide, colors);
  if (slide.transition?.type === 'fade-through-color' && slide.transition.color) {
    shownColor(slide.transition.color, colors, { property: 'transition.color' }); // only to tell a missing role
  }
  // Keeps the order of the slide's objects. When none stands on the master, the scene has no such
  // key rather than an empty list.
  const masterPlaced = slide.objects.map(({ id }) => id).filter((id) => masterObject(slide, id));
  const { camera, lights, world } = built;
  return {
    status: 'ready',
    issues: toldOnce(issues),
    bindings: built.bindings,
    ...(paintedNodes && { painted: { ...drawing(paintedNodes), bindings: paintedNodes.bindings } }),
    context,
    scene: {
      width: context.size.width,
      height: context.size.height,
      unitScale: master.unitScale ?? DEFAULT_UNIT_SCALE,
      defaultScale: context.defaultScale,
      schemeName: slide.scheme,
      scheme: prepared.scheme,
      colorRoles: context.colorRoles,
      fonts: master.fonts,
      locale: context.locale,
      skipped: slide.skipped,
      background,
      ...drawing(built),
      ...(masterPlaced.length > 0 && { masterPlaced }),
      camera,
      lights,
      world,
    },
  };
}

/**
 * Fills field values into the nodes of a built scene and returns a new scene; the unbound one is
 * left as it was and can be bound again with other values. `slide` should be the record that the
 * scene was built from, since the values and the slide id come from it.
 */
export function bindSlideScene(
  unbound: UnboundSlideScene | RefusedSlideScene,
  deck: DeckContext,
  slide: ResolvedSlide,
): BoundSlideScene | RefusedSlideScene {
  if (unbound.status === 'refused') return unbound;
  const { scene, painted } = unbound;
  const values = deckFieldValues(deck.fields, slide);
  // The spread passes on the issues and bindings of the build, and the result holds the old issues
  // together with those of the fields. They are filtered again because binding can add repeats.
  const { nodes, issues } = bindNodeFields({ ...unbound, nodes: scene.nodes }, values, slide.id);
  if (!painted) return { status: 'ready', issues: toldOnce(issues), scene: { ...scene, nodes } };
  // The bindings are taken out here so that the bound scene carries only the drawing.
  const { bindings, ...rest } = painted;
  // Its problems are those of the scene itself, told once.
  const bound = bindNodeFields({ nodes: painted.nodes, issues: [], bindings }, values, slide.id);
  return {
    status: 'ready',
    issues: toldOnce(issues),
    scene: { ...scene, nodes, painted: { ...rest, nodes: bound.nodes } },
  };
}

/**
 * Leaves `ghosts` out when there are none, but always gives `poses`, empty if the build made none,
 * so readers need not check for it.
 */
function drawing({ nodes, ghosts, poses = NO_NAMES }: SceneNodes): SceneDrawing {
  return { nodes, ...(ghosts && { ghosts }), poses };
}

function schemeMissing({ id, scheme }: ResolvedSlide): SceneIssue {
  return {
    severity: 'error',
    code: 'unknown-scheme',
    disposition: 'refuse-slide',
    slideId: id,
    ...issueMessage({ code: 'theme.scheme-missing', values: { scheme } }),
  };
}

/**
 * Without what is said twice of a property, and what a copy repeats of its original: a repeater of two hundred reports a
 * problem once.
 */
function toldOnce(issues: readonly SceneIssue[]): SceneIssue[] {
  // Filters in order, so the first of several equal issues is the one that stays.
  const told = new Set<string>();
  return issues.filter(({ code, property, objectId, details, recordAt, authorMessage }) => {
    // A copy counts under the id of its original, which gives all copies of one object the same
    // key.
    const original = details?.original ?? objectId;
    // The id among the message values would tell copies apart, so it is left out of the
    // comparison. All other values still count: two different colours at one property are two
    // problems.
    const { id: _, ...values } = (authorMessage as { values?: Record<string, unknown> }).values ?? {};
    const said = [code, authorMessage?.code, original, recordAt, values];
    const keys = [dataKey([...said, property]), dataKey(said)] as const;
    // An issue of an original is compared with its property, one of a copy without it. Say `a` has
    // the same problem at `fill` and at `stroke`: both are told, as their first keys differ. A
    // copy of `a` with that problem is dropped at either property, because the second key is
    // already there.
    const isNew = !told.has(keys[details?.original === undefined ? 0 : 1]);
    // Both keys are kept whichever was asked for, so a later copy finds what its original said.
    for (const key of keys) told.add(key);
    return isNew;
  });
}

// The background

function slideBackground(slide: ResolvedSlide, colors: ColorFrame): SceneBackground {
  const { fill, image } = shownBackground(slide) ?? {};
  const { size } = colors.context;
  const shown = fill && shownFill(fill, colors, { property: 'background.fill' });
  // Without a fill, or with one that cannot be shown, the background has an empty style and not a
  // missing one. The size of the slide is the box that the fill is laid out in.
  return {
    fill: shown ? fillCss(shown, { box: size }) : {},
    ...(typeof image?.file === 'string' && { image: backgroundImage(image, image.file, slide, colors) }),
  };
}

function backgroundImage(
  image: NonNullable<NonNullable<ResolvedSlide['background']>['image']>,
  file: string,
  { background }: ResolvedSlide,
  colors: ColorFrame,
): SceneBackgroundImage {
  const { crop, opacity, grayscale } = image;
  // A slide with a background of its own names files of the presentation. Without one, the image
  // shown comes from the theme, and its path must be looked up there. An opacity of 0 is kept,
  // since only a missing one takes the default.
  return {
    target: renderFileReference(background ? 'presentation' : 'theme', file),
    crop: wholeCrop(crop),
    opacity: opacity ?? (descriptorDefault('image', 'opacity') as number),
    ...shadeFields(image, colors, { property: 'background.image.drop-shadow' }),
    ...imageAdjustments(image),
    ...(grayscale && { grayscale }),
  };
}
