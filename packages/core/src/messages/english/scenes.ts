/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { type AnyMessage, quotedId } from '../any-message.ts';
import {
  englishChoice,
  englishList,
  englishMeasure,
  englishNumber,
  fixedObject,
  type Numbers,
  type Place,
  placeWords,
  type Sentences,
  SHOW_STOP_SENTENCE,
  tableSubject,
  type TableSubject,
  type Texts,
} from './words.ts';

/**
 * Turns the name and values of each scene, layout, link and repeater message into finished
 * English. Each entry is a function of the message's values. Where a value is itself a message,
 * the entry also takes `word`, which words that `reason` so it can be set inside the outer
 * sentence. The entries share no state and don't call one another; lists, numbers, places and
 * table names go through the helpers of words.ts, so their form stays the same across messages.
 * `satisfies Sentences` checks the table but keeps its exact keys and parameter types. The word
 * maps declared below it are read only when an entry runs, after the module has loaded.
 */
export const sceneMessages = {
  'scene.model-file': ({ id }: Texts<'id'>) => `Model ${id} has no model file.`,
  'scene.audio-file': ({ id }: Texts<'id'>) => `Audio object ${id} has no audio file.`,
  'scene.web-video-url': ({ id }: Texts<'id'>) => `Web video ${id} has no URL.`,
  'scene.missing-text': ({ id, type }: Texts<'id' | 'type'>) => {
    // Only "table" and "shape" have their own words. Any other type, even one added later, reads
    // as "Text object", so a new kind of object with text needs its own case here.
    const object = type === 'table' ? 'Table' : type === 'shape' ? 'Shape' : 'Text object';
    return `${object} ${id} has no text.`;
  },
  'scene.text-style-undeclared': ({ style }: Texts<'style'>) => `The master has no text style "${style}".`,
  'scene.field-unknown': ({ name }: Texts<'name'>) => `Field "${name}" doesn’t exist and is shown as written.`,
  'scene.field-unresolved': ({ name }: Texts<'name'>) => `Field "${name}" has no value and is shown as written.`,
  'scene.markdown-table': ({ id }: Texts<'id'>) =>
    `In ${id}, VelMora shows a Markdown table as plain text. Move the rows into a table.`,
  'scene.markdown-task-list': ({ id }: Texts<'id'>) =>
    `In ${id}, VelMora shows a task-list box such as "[ ]" as plain text. Delete each box.`,
  'scene.markdown-math': ({ id }: Texts<'id'>) =>
    `In ${id}, VelMora shows math between $ signs as plain text. Delete the $ signs and move the math into a LaTeX formula.`,
  'scene.extra-table-lengths': ({ count, tracks }: { count: number; tracks: 'columns' | 'rows' }) =>
    tracks === 'columns'
      ? `The table has ${count} ${count === 1 ? 'column' : 'columns'}. The extra column widths are ignored.`
      : `The table has ${count} ${count === 1 ? 'row' : 'rows'}. The extra minimum row heights are ignored.`,
  'scene.color-needs-svg': ({ id }: Texts<'id'>) => `Image ${id} isn’t an SVG drawing. Its color doesn’t apply.`,
  'scene.role-undeclared': ({ role }: Texts<'role'>) => `The scheme has no color role "${role}".`,
  'scene.literal-color-role': ({ value, role }: Texts<'value' | 'role'>) =>
    `"${value}" is the scheme’s "${role}" color. Use "${role}" if the color should change with the theme.`,
  'scene.literal-own-text-size': ({ style, size }: { style: string; size: number }) =>
    `Text style "${style}" already sets the text’s font size to ${size}. Remove "font-size" so the size changes with the theme.`,
  'scene.3d-parent': ({ id, parent, kind }: Texts<'id' | 'parent'> & { kind: Place }) =>
    `${id} can’t move with ${parent}. Only a model or a light ${placeWords(kind)} can be another object’s parent.`,
  'scene.3d-parent-cycle': ({ id, parent }: Texts<'id' | 'parent'>) =>
    `${id} and its parent ${parent} form a loop. ${id} moves on its own.`,
  'scene.aim-cycle': ({ id, target }: Texts<'id' | 'target'>) =>
    `Model ${id} can’t aim at ${target}. ${target} moves with it.`,
  'scene.aim-target': ({ id, target, kind }: Texts<'id' | 'target'> & { kind: Place }) =>
    `Model ${id} can aim only at a model, a light, or the camera ${placeWords(kind)}, not at ${target}.`,
  'scene.aim-node': ({ id, node }: Texts<'id' | 'node'>) =>
    `Model ${id} has no node “${node}”. The Aim set to that node has no effect.`,
  'scene.aim-target-node': ({ target, node, id }: Texts<'target' | 'node' | 'id'>) =>
    `${target} has no node “${node}”. Model ${id} aims at ${target} as a whole.`,
  'scene.position-target': ({ target, kind }: Texts<'target'> & { kind: Place }) =>
    `The camera can follow only a model or a light ${placeWords(kind)}, not ${target}.`,
  'scene.position-target-node': ({ target, node }: Texts<'target' | 'node'>) =>
    `${target} has no node “${node}”. The camera follows ${target} as a whole.`,
  'scene.parent-node': ({ parent, node, id }: Texts<'parent' | 'node' | 'id'>) =>
    `${parent} has no node “${node}”. ${id} moves with ${parent} as a whole.`,
  'scene.override-uninherited': ({ id, kind }: Texts<'id'> & { kind: Place }) =>
    `${id} isn’t an inherited object ${placeWords(kind)}. Its override is kept but ignored.`,
  'scene.removal-kept': ({ id, kept }: Texts<'id' | 'kept'>) =>
    `${id} is the master’s ${fixedObject(kept)} and can’t be removed. Its override is kept but ignored.`,
  'scene.override-glb': ({ id }: Texts<'id'>) => `The file override for ${id} is ignored because it isn’t a GLB.`,
  'scene.override-audio': ({ id }: Texts<'id'>) =>
    `The file override for ${id} is ignored because it isn’t supported audio.`,
  'scene.override-media': ({ id }: Texts<'id'>) =>
    `The file override for ${id} is ignored because it isn’t a supported image or video.`,
  'scene.override-not-media': ({ id }: Texts<'id'>) => `${id} isn’t a media object. Its file override is ignored.`,
  'scene.override-fill-type': ({ id }: Texts<'id'>) =>
    `${id} isn’t an image, video, chart, or table placeholder. Its type override is ignored.`,
  'scene.override-web-video': ({ id }: Texts<'id'>) =>
    `The "url" override for ${id} is ignored because it isn’t a supported web video.`,
  'scene.override-not-web-video': ({ id }: Texts<'id'>) => `${id} isn’t a web video. Its "url" override is ignored.`,
  'scene.override-with-url': ({ key, id }: Texts<'key' | 'id'>) =>
    `"${key}" on web video ${id} is ignored. Override it together with "url".`,
  'scene.override-property': ({ key, type, id }: Texts<'key' | 'type' | 'id'>) =>
    `"${key}" is ignored because ${type} ${id} has no such key.`,
  'scene.override-invalid': ({ key, id, reason }: { key: string; id: string; reason: AnyMessage }, word) =>
    `"${key}" on ${id} is invalid and ignored. ${word(reason)}`,
  'scene.retype-failed': (
    { id, type, reason }: { id: string; type: keyof typeof RETYPE_TARGET_WORDS; reason: AnyMessage },
    word,
  ) => `${id} couldn’t become ${RETYPE_TARGET_WORDS[type]}. ${word(reason)}`,
  'scene.in-object': ({ id, reason }: { id: string; reason: AnyMessage }, word) => `Object ${id}: ${word(reason)}`,
  'scene.table-cell-limit': ({
    rows,
    columns,
    shownRows,
    shownColumns,
    maximum,
    ...table
  }: TableSubject & Numbers<'rows' | 'columns' | 'shownRows' | 'shownColumns' | 'maximum'>) => {
    // The count is that of the whole table, not of the part that shows: 300 rows by 40 columns
    // counts as 12000 cells, whatever `shownRows` and `shownColumns` are.
    const cells = `${englishNumber(rows * columns)} cells, but it can have at most ${englishNumber(maximum)}`;
    // A single row drops its number: 1 gives "first row" and 25 gives "first 25 rows". The phrase
    // has no verb because its two uses below need different ones.
    const firstRows = shownRows === 1 ? 'first row' : `first ${englishNumber(shownRows)} rows`;
    // Columns are named only when some of them are cut. With 40 columns, 26 shown and 1 row, the
    // subject is the columns, so the verb stays "show": "Only the first 26 columns of its first
    // row show." With all columns shown, the subject is the rows, and the verb follows
    // `shownRows`: "Only its first row shows."
    const shown =
      shownColumns < columns
        ? `Only the first ${englishNumber(shownColumns)} columns of its ${firstRows} show.`
        : `Only its ${firstRows} ${shownRows === 1 ? 'shows' : 'show'}.`;
    // `table` holds what is left of the values once the five numbers are taken out, so its `type`
    // still tells a chart from a table. Any type but "chart" gets the table's advice.
    const advice =
      table.type === 'chart'
        ? 'Remove rows or columns to show the whole chart.'
        : 'Delete rows or columns to show the whole table.';
    // The rest object goes to `tableSubject` without the numbers, which this entry words itself. A
    // number added to the message must be destructured above too, or it ends up in the subject.
    return `${tableSubject(table)} has ${cells}. ${shown} ${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }: ChartSubject & Numbers<'series' | 'shownSeries'>) =>
    `${tableSubject({ ...chart, type: 'chart' })} shows only the first ${englishNumber(shownSeries)} of ${englishNumber(series)} series because they cross zero in too many places. Remove columns to show the whole chart.`,
  'scene.chart-cell-no-value': ({
    words,
    row,
    column,
    others,
    example,
    ...chart
  }: ChartSubject & { words: string; example?: string } & Numbers<'row' | 'column' | 'others'>) => {
    // `ChartSubject` has no `type`, so "chart" is put back here for `tableSubject`. It comes after
    // the spread so that it wins over a `type` that slipped in with the values. Row and column are
    // printed as passed, with no offset added, so the caller must count them the way a reader
    // does.
    const cell = `${tableSubject({ ...chart, type: 'chart' })} can’t use "${words}" in row ${row}, column ${column} as a number.`;
    // The leading space belongs to the text, since the return below joins it straight onto the
    // first sentence. For 0 others this still builds a plural sentence, which the return then
    // leaves out.
    const alike =
      others === 1
        ? ' One other cell has the same problem.'
        : ` ${englishNumber(others)} other cells have the same problem.`;
    // An example, when there is one, shows the reader the form to copy. Without it, or with an
    // empty one, the advice states the general rule for numbers in the Markdown instead.
    const advice = example
      ? `Retype the number like ${example}.`
      : 'In the Markdown, write numbers with a period for decimals and nothing between the thousands, as in 1500.3.';
    // With `others` at 0, the text is the cell's sentence and the advice, one space apart. With 3,
    // " 3 other cells have the same problem." comes between them.
    return `${cell}${others > 0 ? alike : ''} ${advice}`;
  },
  'scene.chart-cell-scale': ({
    words,
    row,
    column,
    other,
    ...chart
  }: ChartSubject & Texts<'words' | 'other'> & Numbers<'row' | 'column'>) =>
    `${tableSubject({ ...chart, type: 'chart' })} draws "${words}" in row ${row}, column ${column} to the same scale as "${other}". Write all numbers the same way and in the same unit.`,
  'scene.chart-without-numbers': (chart: ChartSubject) =>
    `${tableSubject({ ...chart, type: 'chart' })} has no numbers. Write them into its data.`,
  'scene.chart-cell-loss': ({
    words,
    row,
    column,
    ...chart
  }: ChartSubject & Texts<'words'> & Numbers<'row' | 'column'>) =>
    `${tableSubject({ ...chart, type: 'chart' })} has no slice for "${words}" in row ${row}, column ${column}, because a slice can’t show a loss. Choose another type of chart to show it.`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }: EffectSize) => {
    // `effect` is a plain string, and only "blur" is told apart. Any other value is worded as a
    // shadow, both here and in the advice at the end.
    const isBlur = effect === 'blur';
    // A missing or empty `id` counts as the background image, whatever `place` says. That keeps
    // "undefined" out of the sentence, but a caller that means an object has to pass its id.
    const thing = `${isBlur ? 'the blur' : 'the shadow size'} of ${place === 'background' || !id ? 'the background image' : `object ${id}`}`;
    // The set size and the drawn size both go through `englishMeasure`, so the reader can compare
    // two figures written in the same form.
    const shown = englishMeasure(value);
    // Both forms run on into "drawn at" in the return. "Has an initial value of" needs its own
    // "is" there, while "is set to" already supplies one, so only the first ends in "but is". The
    // step is named only when `place` is "step" and a step was passed; a step that comes with
    // another place is ignored.
    const setting =
      place === 'start'
        ? `has an initial value of ${shown} but is`
        : `is set to ${shown}${place === 'step' && step ? ` in step ${step}` : ''} but`;
    // A blur on object logo in step zoom reads "the blur of object logo is set to … in step zoom
    // but drawn at …", with the set size first and `maximum` second. The closing advice repeats
    // the word for the effect, so it must follow the same `isBlur` as the start.
    return `At this slide size, ${thing} ${setting} drawn at ${englishMeasure(maximum)}. Make the ${isBlur ? 'blur' : 'shadow'} smaller or the slide larger.`;
  },
  'scene.not-on-slide': ({ id }: Texts<'id'>) => `${id} isn’t an object on this slide.`,
  'scene.object-count-limit': ({ limit }: { limit: number }) =>
    `A slide has room for ${limit} objects from repeaters and charts. This change would need more.`,
  'scene.object-count-left-out': ({ id, limit }: { id: string; limit: number }) =>
    `Object ${id} makes no copies because a slide has room for only ${limit} objects from repeaters and charts. Make fewer copies on this slide.`,
  'scene.own-collision': ({ id }: Texts<'id'>) =>
    `The slide’s object "${id}" isn’t drawn because an inherited object has the same id.`,
  'scene.text-mask': ({ id }: Texts<'id'>) =>
    `Shape ${id} can’t be a mask because it has text. A mask is a path or a shape without text.`,
  'scene.root-mask': ({ id }: Texts<'id'>) =>
    `${id} clips nothing because it isn’t in a group. A mask clips the objects after it in its group.`,
  'scene.text-block-missing': ({ id, slide }: Texts<'id' | 'slide'>) =>
    `The .md file has no words for ${id} on slide ${slide}. The object shows no words.`,
  'scene.text-block-theme': ({ id, slide }: Texts<'id' | 'slide'>) =>
    `Text block ${id} on slide ${slide} names an object that shows the theme’s own words. Edit them in the layout or master.`,
  'scene.text-block-unbound': ({
    id,
    slide,
    placeholders,
  }: Texts<'id' | 'slide'> & { placeholders: readonly string[] }) => {
    // This part holds whatever the layout offers, so it is built first and can stand as the whole
    // message.
    const ignored = `Text block "${id}" names no text object on slide ${slide}. The block is kept but ignored.`;
    // Without placeholders there is nothing to suggest. Going on would end the text with a plural
    // "placeholders are" and an empty list.
    if (placeholders.length === 0) return ignored;
    // The noun and verb follow the length of the list: one name gives "placeholder is", two or
    // more give "placeholders are".
    return `${ignored} The layout’s ${placeholders.length === 1 ? 'placeholder is' : 'placeholders are'} ${englishList(placeholders)}.`;
  },
  'scene.text-in-default-box': ({
    id,
    layout,
    placeholders,
  }: Texts<'id' | 'layout'> & { placeholders: readonly string[] }) => {
    // The sentence calls the listed placeholders empty without checking, so the caller must leave
    // out those that already have words. If none is left, the advice turns to making a new text
    // object, because there is no place to move the words to.
    const advice =
      placeholders.length > 0
        ? `Move them under the empty placeholder ${englishChoice(placeholders)}.`
        : 'Move them under a new id and add a text object with that id to the slide’s velc part.';
    // The same `id` appears twice on purpose: it is the heading the words stand under and also the
    // placeholder name that the layout lacks.
    return `The words under "${id}" show in the master’s default text box because layout "${layout}" has no text placeholder "${id}". ${advice}`;
  },
  'scene.group-order': () => 'A group’s objects were moved together in the back-to-front order.',
  'scene.group-root': ({ id, reason, depth }: { id: string; reason: string; depth: number }) => {
    // `reason` is typed as any string, so the compiler won't catch a new or misspelled one; it
    // falls through to "has an invalid parent". `depth` is the limit on nesting, not the object's
    // own depth, and is used only in the first case.
    const because =
      reason === 'depth'
        ? `is inside more than ${depth} groups`
        : reason === 'cycle'
          ? 'is in groups that contain one another'
          : 'has an invalid parent';
    // Each phrase above begins with its verb so that it can follow "Object" and the id directly.
    return `Object ${id} ${because}. VelMora places it outside every group.`;
  },
  'scene.order-unknown': ({ id, kind }: Texts<'id'> & { kind: Place }) =>
    `"${id}" in "objects" is ignored because it isn’t an object ${placeWords(kind)}.`,
  'scene.line-plane': ({ id, target, tilted }: Texts<'id' | 'target'> & { tilted: 'target' | 'line' | 'both' }) => {
    // The keys match the values `tilted` can have, so adding a value to that type without a phrase
    // here fails type checking at the lookup below. In the `line` phrase, "it" refers back to the
    // line that opens the sentence, so the phrase can't be used on its own.
    const because = {
      target: `${target} tilts with its group and the line doesn’t`,
      line: `it tilts with its group and ${target} doesn’t`,
      both: `the line and ${target} tilt with different groups`,
    };
    // With `tilted` as "target", line l1 and target box, this reads "Line l1 isn’t drawn because
    // box tilts with its group and the line doesn’t."
    return `Line ${id} isn’t drawn because ${because[tilted]}.`;
  },
  'scene.line-target': ({ id, target, kind }: Texts<'id' | 'target'> & { kind: Place }) =>
    `Line ${id} isn’t drawn because it can’t attach to ${target} ${placeWords(kind)}.`,
  'scene.link-inactive': ({ reason }: { reason: AnyMessage }, word) => `${word(reason)} The link is kept but inactive.`,
  'scene.link-slide-unknown': ({ slide }: Texts<'slide'>) =>
    `Slide "${slide}" isn’t in this presentation. The link is kept but inactive.`,
  'scene.text-motion': ({ id, property }: Texts<'id' | 'property'>) =>
    `Object ${id} has no text. Only a text object or a shape with text can have "${property}".`,
  'scene.path-delivery': ({ id }: Texts<'id'>) =>
    `Text ${id} runs as one line on a path. Its “Delivery” can’t be “By paragraph”.`,
  'scene.path-extrusion': ({ id }: Texts<'id'>) =>
    `VelMora can’t build text ${id} in 3D because the text is on a path.`,
  'scene.picture-out-of-date': ({ id }: Texts<'id'>) =>
    `The picture of image ${id} is out of date. Render it in VelMora.`,
  'scene.picture-not-rendered': ({ id }: Texts<'id'>) => `Image ${id} has code but no picture. Render it in VelMora.`,
  'scene.picture-code-prompt-key': ({ id, key }: Texts<'id' | 'key'>) =>
    `Image ${id} can’t use "${key}" because it is made from code.`,
  'scene.picture-fingerprint-alone': ({ id }: Texts<'id'>) =>
    `Image ${id} can’t use "built-from" because it has no code.`,
  'scene.picture-code-backslash': ({ id, commands }: { id: string; commands: readonly string[] }) => {
    // Singular or plural follows the number of commands passed, the same count that picks "was" or
    // "were" below, so the two halves of the sentence agree.
    const characters = commands.length === 1 ? 'a control character' : 'control characters';
    // Each command is quoted before the list is joined, so that the quotes enclose single commands
    // and not the whole list.
    const meant = `${englishList(commands.map(quotedId))} ${commands.length === 1 ? 'was' : 'were'} meant`;
    // In this template, the two backslashes before `${` stand for one literal backslash, and the
    // value is still filled in. A first command of \frac, passed with its own backslash, is
    // therefore shown with two, which is the form the advice asks for. Commands must come with
    // their backslash, and there must be at least one, or the example would read "undefined".
    return `The code of image ${id} has ${characters} where ${meant} because one backslash before b, f, n, r, or t makes a control character in JSON. Write each backslash in the code twice, as in "\\${commands[0]}".`;
  },
  'scene.loops-misaligned': ({ ids }: { ids: readonly string[] }) =>
    `${SHOW_STOP_SENTENCE} The loops of ${englishList(ids)} don’t line up. Change one step’s “Loop start”.`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }: { ids: readonly string[]; others?: readonly string[] }) => {
    // The list is used twice in the result, as what the camera follows and as what to change, so
    // it is built once and both mentions match.
    const followed = englishList(ids);
    // This decides "Its" or "Their" in both branches below. It counts the followed models only;
    // `others` has its own singular and plural.
    const isOne = ids.length === 1;
    // An omitted `others` defaults to an empty list, so both mean that the length of the Action is
    // itself the trouble. With names in it, the trouble is a mismatch between loops. Two ids and
    // one other give "Their Actions don’t line up with the loop of …".
    const actions =
      others.length === 0
        ? `${isOne ? 'Its Action has a length' : 'Their Actions have lengths'} the show can’t loop.`
        : `${isOne ? 'Its Action doesn’t' : 'Their Actions don’t'} line up with the ${others.length === 1 ? 'loop' : 'loops'} of ${englishList(others)}.`;
    // The sentences run from effect to cause to remedy: the show stops, what the camera follows,
    // why that can’t loop, what to change.
    return `${SHOW_STOP_SENTENCE} The camera follows ${followed}. ${actions} Change the “Clip scale” of ${followed}.`;
  },
  'scene.travel-in-loop': ({ ids }: { ids: readonly string[] }) => {
    // One id takes "plays an Action" and "the model"; any other count takes the plural. The phrase
    // starts with its verb because the list of ids comes right before it.
    const action =
      ids.length === 1
        ? 'plays an Action whose speed follows how far the model travels'
        : 'play Actions whose speed follows how far each model travels';
    // The ids are listed in two ways. As the subject, `englishList` names them together, since all
    // of them play such an Action. At the end, `englishChoice` offers them as alternatives, since
    // a step matters as soon as its loop moves one of them.
    return `${SHOW_STOP_SENTENCE} ${englishList(ids)} ${action}. Clear the “Loop start” of each step whose loop moves ${englishChoice(ids)}.`;
  },
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE} The camera’s spring is too slow to settle. Shorten the spring’s “Response”.`,
  'layout.slide-gone': () => 'The slide is no longer in the presentation.',
  'layout.own-background': () =>
    'A slide with its own background can’t become a layout. A layout uses the theme’s background.',
  'layout.contrast': ({ id, ratio, required }: { id: string; ratio: number; required: number }) =>
    `Text in ${id} has ${ratio}:1 contrast and needs ${required}:1.`,
  'layout.enlarged': ({ id, scale, poster }: { id: string; scale: number; poster?: boolean }) =>
    `${poster ? 'The poster of' : 'Image'} ${id} is shown at ${scale}× its resolution.`,
  'layout.alt-text': ({ id, type }: Texts<'id' | 'type'>) =>
    `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? '3D model'} ${id} needs alt text.`,
  'layout.values-without-room': ({ id }: Texts<'id'>) =>
    `Some values in ${id} have no room. Make the chart larger or its text smaller.`,
  'layout.rows-without-room': ({ id }: Texts<'id'>) =>
    `${id} has too many rows and covers text below it. Delete rows or divide the table between two slides.`,
  'layout.right-to-left-path': ({ id }: Texts<'id'>) =>
    `On a view link, Safari and every browser on iPhone and iPad show the right-to-left letters in ${id} out of order because the text follows a path.`,
  'layout.text-direction': ({ id, direction }: Texts<'id'> & { direction: 'rtl' | 'ltr' }) =>
    direction === 'rtl'
      ? `Text in ${id} is written right to left, but its "text-direction" is "ltr". Set it to "rtl".`
      : `Text in ${id} is written left to right, but its "text-direction" is "rtl". Set it to "ltr".`,
  'link.destination': () => 'A link needs a destination without spaces or control characters.',
  'link.slide-id': () => 'A slide link needs a slide’s id, such as "intro".',
  'link.webpage': () => 'A webpage link needs a full URL that starts with http:// or https://.',
  'link.contact': () => 'An email or phone link needs a destination.',
  'link.protocol': () => 'Supported destinations are http, https, mailto, tel, and slide.',
  'link.scheme': () =>
    'A link needs "slide:" and a slide’s id, such as "slide:intro", or a full URL, such as "https://example.com".',
  'link.url': () => 'The link destination isn’t a valid URL.',
  'repeater.shape-text': ({ id }: Texts<'id'>) => `A repeater can’t copy shape ${id} because it has text.`,
  'repeater.type': ({ type, id }: Texts<'type' | 'id'>) =>
    `A repeater can’t copy ${type} ${id}. It copies only paths, shapes, icons, images, groups, and charts.`,
  'repeater.line-outside': ({ id, target }: Texts<'id' | 'target'>) =>
    `${id} is attached to ${target} outside the group. A line in a repeated group can be attached only to objects inside it.`,
  'repeater.member': ({ id, type }: Texts<'id' | 'type'>) => {
    // A shape is turned down for its text, not its type, so it gets its own wording. Both forms
    // stop at the subject of the next sentence, "A repeated group" or "It", which the return
    // completes. A video named clip gives "A repeated group can’t contain video clip. It can
    // contain only …".
    const problem =
      type === 'shape' ? `Shape ${id} has text. A repeated group` : `A repeated group can’t contain ${type} ${id}. It`;
    // This list has lines, which the one in `repeater.type` leaves out: a line can be repeated as
    // part of a group but not by itself. Keep that difference when changing either list.
    return `${problem} can contain only paths, shapes without text, icons, images, lines, groups, and charts.`;
  },
} satisfies Sentences;

/**
 * The values of `scene.effect-size-limit`. `value` is the size as set and `maximum` the size it is
 * drawn at instead, both for the present slide size, which is why the message also suggests a
 * larger slide.
 */
export interface EffectSize extends Numbers<'value' | 'maximum'> {
  /**
   * Compared only with "blur"; every other string is worded as a shadow.
   */
  readonly effect: string;
  /**
   * Chooses the wording. "start" speaks of an initial value, the others of a set one, and only
   * "step" can name a step. "background" also makes the message ignore `id`.
   */
  readonly place: 'object' | 'background' | 'start' | 'step';
  /**
   * Left out for the background image. If it is missing with another place, the message still
   * speaks of the background image.
   */
  readonly id?: string;
  /**
   * Read only when `place` is "step". Without it, the message leaves out the words "in step" and
   * keeps the rest.
   */
  readonly step?: string;
}

/**
 * The chart messages take a table's subject without its `type`, so a caller needn’t pass one. Each
 * entry adds `type: 'chart'` itself before it calls `tableSubject`.
 */
type ChartSubject = Omit<TableSubject, 'type'>;

/**
 * The keys are also the type of `type` in `scene.retype-failed`, so adding a target here is enough
 * for that message to accept it. Each value has its article, since it directly follows "couldn’t
 * become".
 */
const RETYPE_TARGET_WORDS = { image: 'an image', video: 'a video', chart: 'a chart', table: 'a table' };

/**
 * Read by `layout.alt-text`, which calls any type not listed here "3D model". A new type that
 * needs alt text must be added, or its message names the wrong kind of object. The words are
 * capitalized because they open the sentence.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: 'Image',
  video: 'Video',
  icon: 'Icon',
  chart: 'Chart',
};
