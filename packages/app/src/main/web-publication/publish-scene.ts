/**
 * A slide's scene as viewers get it: with the objects that anybody ever sees and those that these depend on, and without
 * what the author called them or wrote beside them. The player draws from it just as a show does, so it looks the same.
 */
import type {
  AnimationCurve,
  AnimationKeyframe,
  Cue,
  InitialValue,
  PlayedCurve,
} from '@velmora/core/animation/records';
import type { ShowStep } from '@velmora/core/animation/show-animation';
import { modelFile } from '@velmora/core/animation/space/placing-records';
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import { presentationTargetOrder } from '@velmora/core/animation/targets';
import { text } from '@velmora/core/interface/text/current-text';
import { namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import {
  keyForOtherFile,
  preparedResourceKey,
  preparedWebVideoPosterKey,
  renderFileReference,
  type ResourceScope,
} from '@velmora/core/base/names/resource-keys';
import { type ModelRig, posable, type RigAction } from '@velmora/core/media/models/model-rig';
import { constraintStrengthParameter } from '@velmora/core/objects/catalogue/animation-parameters';
import { HierarchyShape } from '@velmora/core/objects/hierarchy';
import { hasPresentationWords } from '@velmora/core/objects/object-words';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import { pictureCodeDescription, unsetPictureColor } from '@velmora/core/objects/paint/code-pictures';
import type { AnimationScene, SceneAnimation, SceneLinks } from '@velmora/core/render/animation-scene';
import type { PreparedResource } from '@velmora/core/render/prepared-resources';
import { shownObjectsPredicate } from '@velmora/core/scene/advice/shown-objects';
import { holdsLink } from '@velmora/core/scene/nodes/text-model';
import { renameObjectReferences } from '@velmora/core/scene/references';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { Names, type PublishedNames } from './published-names.ts';
import { publishedWords, type WordNames } from './published-words.ts';

/** Gives the address in the publication of a file that the scene shows. */
export type AddressOf = (address: string) => Promise<string>;

/** @param moving the clicks, counted from 1, that play a film of the 3D layer */
export async function publishScene(
  scene: AnimationScene,
  slideId: string,
  names: PublishedNames,
  addressOf: AddressOf,
  moving: ReadonlySet<number> = new Set(),
): Promise<AnimationScene> {
  // Paragraph names come from one source for words and cues, so that a cue finds its paragraph
  // under the new name. The names of text styles are shared in the same way by objects, animated
  // values and the context.
  const paragraphs = new Names('w');
  const wordNames: WordNames = { link: names.link, paragraph: (id) => paragraphs.of(id) };
  const styles = new Names('t');
  const files = new FileAliases(scene);
  const { kept, unseen } = keptObjects(scene);

  const objects = scene.objects.flatMap((object): SlideObject[] => {
    if (!kept.has(object.id)) return [];
    const shown = unseen.has(object.id)
      ? placeOf(object)
      : publishedObject(object, scene, { wordNames, styles, files });
    return [withPublishedNames(shown, names)];
  });
  // An object that is kept only for its place keeps only the curves that move it. A curve for
  // "translation" stays, for instance, while one for "opacity" is dropped.
  const isKept = ({ target: { objectId, parameter } }: Pick<AnimationCurve, 'target'>) =>
    kept.has(objectId) && (!unseen.has(objectId) || PLACING.has(parameter.split('.')[0]!));
  const animation = publishedAnimation(scene.animation, {
    isKept,
    // A cue for an object that is there only for its place is dropped, as the empty shape has
    // nothing to play.
    isCued: (id) => kept.has(id) && !unseen.has(id),
    moving,
    object: names.object,
    constraint: names.constraint,
    paragraph: wordNames.paragraph,
    style: (name) => styles.of(name),
  });

  // These four are taken out to be rewritten or checked, and the rest of the scene passes
  // unchanged. The one scheme later fills both the light and the dark entry, so either choice
  // gives the same colors.
  const { background, masterPlaced, scheme, lights, ...standing } = scene.scene;
  const { image } = background;
  const { textNeeds, textStyles, motionParagraphs, colorRoles, locale, size, defaultScale, unitScale } = scene.context;
  const { textModels = [], letterModels = {} } = scene.context;
  const isPublished = (id: string) => kept.has(id) && !unseen.has(id);
  const letters = Object.entries(letterModels).filter(([id]) => isPublished(id));
  const needs = Object.entries(textNeeds ?? {}).filter(([id]) => isPublished(id));
  const rigs = letterRigs(scene, isPublished, files);
  const placed = masterPlaced?.filter(isPublished).map(names.object);
  // The order of the entries matters: files.records has to run after the background and the letter
  // models have asked for their aliases, since only files that have an alias by then get a record.
  // Moving resources further up would lose their pictures and models.
  return {
    objects,
    animation,
    scene: {
      ...standing,
      scheme,
      schemeName: scheme.appearance,
      background: image ? { ...background, image: { ...image, target: files.target(image.target) } } : background,
      lights: lights.map((light) => ({ ...light, id: names.object(light.id) })),
      ...(placed && placed.length > 0 && { masterPlaced: placed }),
    },
    schemes: { light: scheme, dark: scheme },
    context: {
      slideId,
      fields: {},
      locale,
      colorRoles,
      ...(textStyles && {
        textStyles: namedRecord(Object.entries(textStyles).map(([name, style]) => [styles.of(name), style])),
      }),
      size,
      defaultScale,
      ...(unitScale !== undefined && { unitScale }),
      motionParagraphs: motionParagraphs.filter(isPublished).map(names.object),
      ...(textModels.length > 0 && { textModels: textModels.filter(isPublished).map(names.object) }),
      ...(letters.length > 0 && {
        letterModels: namedRecord(letters.map(([id, path]) => [names.object(id), files.letters(path)])),
      }),
      ...(rigs.length > 0 && { rigs: namedRecord(rigs) }),
      ...(needs.length > 0 && { textNeeds: namedRecord(needs.map(([id, need]) => [names.object(id), need])) }),
    },
    resources: { records: await files.records(addressOf), fonts: [], fontIssues: [], icons: scene.resources.icons },
    actions: NO_ACTIONS,
    links: publishedLinks(scene, names),
  };
}

function publishedLinks({ links }: AnimationScene, names: PublishedNames): SceneLinks {
  const slideIds = (links.slideIds ?? []).flatMap((id) => names.slide(id) ?? []);
  // The label takes its number from the published id, so "s2" becomes 2. This needs ids of one
  // letter followed by the slide's number.
  const labels = slideIds.map((id) => [`slide:${id}`, text.webPlayer.goToSlide(Number(id.slice(1)))] as const);
  return { linkTitles: true, ...(slideIds.length > 0 && { slideIds, linkLabels: namedRecord(labels) }) };
}

// Which objects

interface KeptObjects {
  /**
   * Includes the unseen ones, so whoever wants what really shows has to check both sets.
   */
  readonly kept: ReadonlySet<string>;
  /** They are only there because something that shows stands by them. */
  readonly unseen: ReadonlySet<string>;
}

/**
 * Starts from the objects that show at some time and adds what they refer to, and the children of
 * groups, until nothing new turns up. If a line that shows ends at a hidden box, the box is added
 * and marked as unseen.
 */
function keptObjects({ objects, animation }: AnimationScene): KeptObjects {
  const { initial, steps } = animation;
  const shows = shownObjectsPredicate({ objects, steps, ...(initial && { initial }) });
  const byId = new Map(objects.map((object) => [object.id, object]));
  const tree = new HierarchyShape(objects);
  const kept = new Set(objects.filter(({ id }) => shows(id)).map(({ id }) => id));
  const unseen = new Set<string>();
  for (const id of kept) {
    const object = byId.get(id)!;
    const needed = [...referencesOf(object), ...(object.type === 'group' ? tree.childIds(id) : [])];
    for (const other of needed) {
      // Skips ids that are already kept, so an object that shows can't become unseen because
      // another one refers to it. An id without an object is skipped too, which is why the lookup
      // at the top of the loop can't fail.
      const found = kept.has(other) ? undefined : byId.get(other);
      if (!found) continue;
      kept.add(other); // and what it needs comes later in this very loop
      // Objects of the presentation's space aren't marked as unseen. They are published in full
      // and not as an empty shape, which couldn't stand in for them.
      if (!isPresentationSpaceObject(found)) unseen.add(other);
    }
  }
  return { kept, unseen };
}

/**
 * Uses the renaming to find references: note writes down each id it is handed and gives it back
 * unchanged, and the renamed object is thrown away. Links aren't noted, so a link keeps nothing in
 * the scene.
 */
function referencesOf(object: SlideObject): string[] {
  const found: string[] = [];
  const note = (id: string) => (found.push(id), id);
  renameObjectReferences(object, note, (link) => link);
  return found;
}

/** What can be said of the place of an object that nobody sees. */
const PLACING: ReadonlySet<string> = new Set(['frame', 'rotation', 'scale', 'anchorPoint', 'translation']);

/** An empty object that stands where the other one does. */
function placeOf(object: SlideObject): SlideObject {
  const { id, type } = object;
  // The cast only serves the types. A field that the object doesn't have is undefined here and is
  // left out below.
  const { parent, parentInverse, rotation, anchorPoint, frame, scale } = object as Extract<
    SlideObject,
    { type: 'shape' }
  >;
  const common = {
    id,
    visible: false,
    ...(parent !== undefined && { parent }),
    ...(parentInverse && { parentInverse }),
  };
  // A line has its place in its two ends and no frame, so it has to stay a line.
  if (type === 'line') return { ...common, type, start: object.start, end: object.end };
  const turned = { ...(rotation !== undefined && { rotation }), ...(anchorPoint && { anchorPoint }) };
  if (type === 'group') return { ...common, ...turned, type };
  // Whatever else the object was, it becomes a plain rectangle with the same frame, so not even
  // its type is told.
  return { ...common, ...turned, type: 'shape', shapeType: 'rectangle', frame, ...(scale && { scale }) } as SlideObject;
}

// What they say

interface ObjectNames {
  readonly wordNames: WordNames;
  readonly styles: Names;
  readonly files: FileAliases;
}

function publishedObject(given: SlideObject, { context }: AnimationScene, { wordNames, styles, files }: ObjectNames) {
  // The name and the file map are dropped for good. The scopes go because the aliases made below
  // belong to the presentation's folder, whatever folder the file came from. The words return only
  // after they are rewritten.
  const { name: _name, scope, posterScope, fileMap: _files, text: words, ...rest } = given;
  const object = { ...rest } as Record<string, unknown> & Pick<SlideObject, 'id' | 'type'>;
  // Deletes from a shallow copy, so the scene that was handed in keeps its fields.
  for (const key of AUTHORS_OWN) delete object[key];
  if (given.type === 'image') {
    const alt = given.decorative ? undefined : (given.alt ?? pictureCodeDescription(given));
    // The fallbacks for description and color are worked out from the given object, which still
    // has the fields just deleted from the copy.
    const color = given.color ?? unsetPictureColor(given);
    Object.assign(object, alt !== undefined && { alt }, color !== undefined && { color });
  }
  if (typeof object.textStyle === 'string') object.textStyle = styles.of(object.textStyle);
  if (words !== undefined) {
    // Fields are filled in here, so "{{footer}}" becomes the footer's own words. That is why the
    // published context can do with an empty set of fields.
    object.text = hasPresentationWords(given) ? publishedWords(given, context.fields, wordNames) : words;
  }
  if (given.file !== undefined) object.file = files.alias(scope, given.file);
  if (given.type === 'text' && given.model?.type === 'file') {
    object.model = { type: 'file', file: files.alias('presentation', given.model.file) };
  }
  // The poster of a video has a scope of its own, while the poster of a web video below shares the
  // scope of the object.
  if (given.type === 'video' && given.poster !== undefined) object.poster = files.alias(posterScope, given.poster);
  if (given.webVideo) {
    const { poster, ...video } = given.webVideo;
    object.webVideo = { ...video, ...(poster !== undefined && { poster: files.alias(scope, poster) }) };
    // A web video that isn't decorative and has no description gets a general one, so that it
    // isn't left without a name.
    if (!object.decorative && !object.alt) object.alt = text.webPlayer.webVideo;
  }
  return object as unknown as SlideObject;
}

/** What helps with making the slide, and doesn't show. */
const AUTHORS_OWN = [
  'locked',
  'prompt',
  'imageStyle',
  'restyle',
  'restyledFrom',
  'source',
  'builtFrom',
] as const satisfies readonly (keyof Extract<SlideObject, { type: 'image' }>)[];

function withPublishedNames(object: SlideObject, names: PublishedNames): SlideObject {
  const { link, ...rest } = object as SlideObject & { readonly link?: string };
  // A link that has no target in the publication gives undefined, and the object then loses its
  // link. With slides "one" and "two" published, "slide:two" leads to "slide:s2".
  const target = link === undefined ? undefined : names.link(link);
  const renamed = renameObjectReferences({ ...rest, id: names.object(object.id) }, names.object, (each) => each);
  // Constraints have ids of their own, which curves name in their parameter. They have to be
  // renamed by the same function as in publishedTarget.
  const { constraints } = renamed as { readonly constraints?: readonly { readonly id: string }[] };
  return {
    ...renamed,
    ...(constraints && { constraints: constraints.map((each) => ({ ...each, id: names.constraint(each.id) })) }),
    ...(target !== undefined && { link: target }),
  } as SlideObject;
}

/** How the letters of 3D texts with links move: where they have left, nobody presses them. No other model is told of. */
function letterRigs(
  { objects, animation, context }: AnimationScene,
  isPublished: (id: string) => boolean,
  files: FileAliases,
): readonly (readonly [key: string, rig: ModelRig])[] {
  const clips = animation.steps.flatMap(({ cues = [] }) => cues.flatMap(({ cue }) => (cue.type === 'clip' ? cue : [])));
  return objects.flatMap((object) => {
    if (object.type !== 'text' || object.model?.type !== 'file' || !isPublished(object.id)) return [];
    const played = new Set(clips.flatMap(({ object: id, action }) => (id === object.id ? action : [])));
    // The rig is looked up by the author's file, as the context still has it under that key.
    const rig = ownEntry(context.rigs, preparedResourceKey(modelFile(object)!, 'model'));
    // Without a clip that plays, a rig that can be posed and a link in the text or on it, the
    // movement makes no difference to what can be pressed, so no rig is sent.
    if (played.size === 0 || !posable(rig) || !holdsLink(object, object.text ?? '')) return [];
    // The rig has to be filed under the alias that publishedObject gave the model, because it is
    // looked up by the file that the object names.
    const alias = renderFileReference('presentation', files.alias('presentation', object.model.file));
    return [[preparedResourceKey(alias, 'model'), publishedRig(rig, played)]];
  });
}

function publishedRig(rig: ModelRig, played: ReadonlySet<string>): ModelRig {
  // Keeps only the clips that are played on this text. Their names stay as they are, since
  // publishedCue passes on the action unchanged and has to find it here.
  const actions = Object.entries(rig.actions).filter(([name]) => played.has(name));
  const listed = actions.map(([name, action]): [string, RigAction] => {
    const channels = action.channels.map((track) => {
      // Tracks may be typed arrays, which JSON would turn into objects with numbered keys. Plain
      // arrays come through whole.
      return { ...track, input: Array.from(track.input), output: Array.from(track.output) };
    });
    return [name, { ...action, channels }];
  });
  // Each node is called by its index, so a list of "Word" and "Dot" becomes "0" and "1". The list
  // keeps its length and order, so that channels still point to the right node.
  return { ...rig, names: rig.names.map((_, node) => String(node)), actions: namedRecord(listed) };
}

// How they move

interface AnimationNames {
  readonly isKept: (curve: Pick<AnimationCurve, 'target'>) => boolean;
  readonly isCued: (objectId: string) => boolean;
  readonly moving: ReadonlySet<number>;
  readonly object: (id: string) => string;
  readonly constraint: (id: string) => string;
  readonly paragraph: (id: string) => string;
  readonly style: (name: string) => string;
}

function publishedAnimation(animation: SceneAnimation, names: AnimationNames): SceneAnimation {
  const { autoStart, initial = [], steps } = animation;
  const values = initial.filter(names.isKept).map(({ target, value }): InitialValue => {
    return { target: publishedTarget(target, names), value: publishedValue(target, value, names) };
  });
  // The values are sorted after the renaming, because the order goes by their targets, whose ids
  // have just changed. Steps are numbered by their place among all the steps, before any is
  // dropped.
  return {
    ...(autoStart && { autoStart }),
    ...(values.length > 0 && { initial: values.sort(presentationTargetOrder) }),
    steps: (steps as readonly ShowStep[]).flatMap((step, place) => publishedStep(step, place + 1, names) ?? []),
  };
}

/** Nothing for a click that only moved what nobody sees. */
function publishedStep(step: ShowStep, number: number, names: AnimationNames): ShowStep | undefined {
  const { minDuration, repeatCount, loopStart, loopMember, curves, cues = [] } = step;
  // Members and keyframes are named anew in each step, so their names are unique within a step and
  // not across the slide. The step's loopMember and its curves share this one source and so still
  // match.
  const members = new Names('m');
  let count = 0;
  // Padding to eight digits keeps the ids in the order of their making when they are compared as
  // text: k00000009 comes before k00000010.
  const nextId = () => `k${String((count += 1)).padStart(8, '0')}`;
  const given = new Map<string, string>();
  // The axes of a point are known to belong together by the ids of their keyframes.
  const idOf = (keyframe: string, member = '') => {
    // The same keyframe id in two curves of the same member gives one new id, while under another
    // member it gives a different one. If "first" occurs for x and for y without a member, both
    // get k00000001, and "first" in member "a" gets k00000002.
    const key = `${member} ${keyframe}`;
    if (!given.has(key)) given.set(key, nextId());
    return given.get(key)!;
  };
  // Curves are renamed before cues, and both draw from one counter, so a cue can't get the id of a
  // keyframe.
  const shownCurves = curves.filter(names.isKept).map((curve) => publishedCurve(curve, names, members, idOf));
  const shownCues = cues
    .filter(({ cue }) => names.isCued(cue.object))
    .map(({ time, cue }) => ({ id: nextId(), time, cue: publishedCue(cue, names) }));
  // Looks at what the step held before anything was left out. A click that was empty from the
  // start stays, as does one that plays a film, while one that lost all its curves and cues goes.
  const isKept = names.moving.has(number) || curves.length + cues.length === 0;
  if (!isKept && shownCurves.length + shownCues.length === 0) return undefined;
  return {
    id: `p${number}`,
    minDuration,
    ...(repeatCount !== undefined && { repeatCount }),
    ...(loopStart !== undefined && { loopStart }),
    ...(loopMember !== undefined && { loopMember: members.of(loopMember) }),
    curves: shownCurves.sort(presentationTargetOrder),
    ...(shownCues.length > 0 && { cues: shownCues }),
  };
}

function publishedCurve(
  curve: PlayedCurve,
  names: AnimationNames,
  members: Names,
  idOf: (keyframe: string, member?: string) => string,
): PlayedCurve {
  const { target, keyframes, loop, member, from, until, playedLoop, point } = curve;
  // Asks with the same member as the keyframes below, so that the loop still points to one of
  // them. Being asked first, it takes the lower number if the keyframe is new.
  const loopKeyframe = loop && idOf(loop.loopKeyframe, member);
  return {
    target: publishedTarget(target, names),
    keyframes: keyframes.map((keyframe): AnimationKeyframe => {
      // An interrupted keyframe holds a second value, which may name a text style just as the
      // first one may.
      const { value, interrupted } = keyframe;
      return {
        ...keyframe,
        id: idOf(keyframe.id, member),
        value: publishedValue(target, value, names),
        ...(interrupted && {
          interrupted: { ...interrupted, value: publishedValue(target, interrupted.value, names) },
        }),
      };
    }),
    ...(loopKeyframe !== undefined && { loop: { ...loop!, loopKeyframe } }),
    ...(member !== undefined && { member: members.of(member) }),
    ...(from !== undefined && { from }),
    ...(until !== undefined && { until }),
    ...(playedLoop && { playedLoop }),
    ...(point !== undefined && { point }),
  };
}

function publishedTarget({ objectId, parameter }: AnimationCurve['target'], { object, constraint }: AnimationNames) {
  // For "constraints.trail", held is "trail", which is replaced by its published name. For other
  // parameters the pattern finds nothing, and the parameter passes unchanged.
  const [, held] = /^constraints\.(.+)$/.exec(parameter) ?? [];
  return {
    objectId: object(objectId),
    parameter: held === undefined ? parameter : constraintStrengthParameter(constraint(held)),
  };
}

function publishedValue<Value>(
  { parameter }: AnimationCurve['target'],
  value: Value,
  { style }: AnimationNames,
): Value {
  // Only the values of textStyle are names that the author gave. Numbers, points and the like pass
  // as they are.
  return parameter === 'textStyle' && typeof value === 'string' ? (style(value) as Value) : value;
}

/**
 * Paragraph cues also name a paragraph, which needs the same new name as in the published words.
 * Other cues only name their object.
 */
function publishedCue(cue: Cue, { object, paragraph }: AnimationNames): Cue {
  if (cue.type !== 'paragraph') return { ...cue, object: object(cue.object) };
  return { ...cue, object: object(cue.object), paragraph: paragraph(cue.paragraph) };
}

// Their files

/** Gives each file a name that tells nothing but its kind, and the scene's records under the keys that these names make. */
class FileAliases {
  readonly #scene: AnimationScene;
  readonly #names = new Names('files/r');
  /**
   * Holds the records under their published keys. It fills as aliases are asked for, so a file
   * that nobody asks for is never published.
   */
  readonly #records = new Map<string, PreparedResource>();

  constructor(scene: AnimationScene) {
    this.#scene = scene;
    // Pictures of the web's videos are found by the address of the video, which viewers are told.
    for (const { webVideo } of scene.objects) {
      // The key stays the same here, since it is made from the url, which is published unchanged.
      const key = webVideo && preparedWebVideoPosterKey(webVideo.url);
      const record = key && ownEntry(scene.resources.records, key);
      if (record) this.#records.set(key, record);
    }
  }

  /** The path that stands for the file in the presentation's folder. */
  alias(scope: ResourceScope = 'presentation', path: string): string {
    return this.#alias(scope, path, 'presentation');
  }

  /** The same for the model of a text's letters, which the application has made. */
  letters(path: string): string {
    return this.#alias('cache', path, 'cache');
  }

  #alias(scope: ResourceScope, path: string, place: 'presentation' | 'cache'): string {
    // The ending is kept because it tells the kind of file: "media/word.glb" gives ".glb". A path
    // without a short ending gives an alias without one.
    const [ending = ''] = /\.[a-z0-9]{1,5}$/i.exec(path) ?? [];
    // The scope is part of the key, so files with the same path in two folders get two names.
    const alias = `${this.#names.of(`${scope}:${path}`)}${ending}`;
    const [own, published] = [renderFileReference(scope, path), renderFileReference(place, alias)];
    // One file may have several records, such as a picture and a model, so all keys are tried. A
    // key that belongs to another file gives undefined and is passed over. Asking again for the
    // same file only writes the same entries again.
    for (const [key, record] of Object.entries(this.#scene.resources.records)) {
      const other = keyForOtherFile(key, own, published);
      if (other !== undefined) this.#records.set(other, record);
    }
    return alias;
  }

  target({ scope, path }: { readonly scope: ResourceScope; readonly path: string }) {
    return renderFileReference('presentation', this.alias(scope, path));
  }

  async records(addressOf: AddressOf): Promise<Readonly<Record<string, PreparedResource>>> {
    // Picks the fields to publish one by one, so whatever else a record holds stays behind. The
    // addresses are asked for all at once, and if one of them fails, the publishing of the scene
    // fails with it.
    const records = Array.from(this.#records, async ([key, { status, image, url, unplayable }]) => {
      const picture = image && { image: { ...image, url: await addressOf(image.url) } };
      // Films show the models. Their texts still have to know that they're there.
      const model = url !== undefined && { url: '' };
      return [key, { status, ...picture, ...model, ...(unplayable && { unplayable }) }] as const;
    });
    return namedRecord(await Promise.all(records));
  }
}
