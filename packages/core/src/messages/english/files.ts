/**
 * Reading and writing the files of a presentation.
 */
import type { AnyMessage } from '../any-message.ts';
import {
  capitalize,
  englishList,
  englishNumber,
  quotedKeyList,
  type Sentences,
  textBlockWords,
  type Texts,
  thisComputer,
  wordsChoice,
} from './words.ts';

/**
 * Turns each "file." message key and its values into the English text shown for it, as strings
 * built on demand. Most entries only fill a template, while a few choose words by a key, a count
 * or whether a location was given. Entries that take a second argument, word, use it to render a
 * nested message, so a reason can sit inside a field, a file or a list of reasons. The word tables
 * and spanRule come after the object, which works because the functions read them only when
 * called, once the module has loaded. The satisfies check holds the object to Sentences without
 * widening the entries' own types.
 */
export const fileMessages = {
  'file.read-only': ({ file }: Texts<'file'>) => `${file} is read-only. Make it writable, then try again.`,
  'file.changed-while-copied': ({ file }: Texts<'file'>) => `“${file}” changed while it was being copied. Try again.`,
  'file.file-location': ({ file }: Texts<'file'>) =>
    `"${file}" must be a file in the presentation’s media or generated folder.`,
  'file.type': () => '"type" must be "presentation".',
  'file.slide-map': () => '"slides" must be a record with each slide under its id.',
  'file.slide-id': ({ id }: Texts<'id'>) => `To identify a slide, "${id}" must be an id, such as "title-card".`,
  'file.layout-key': ({ at }: Texts<'at'>) => `"${at}.layout" must be a layout key.`,
  'file.comments-object': () => '"comments" must be a record.',
  'file.steps-array': ({ at }: Texts<'at'>) => `"${at}" must be a list of steps.`,
  'file.object-id': ({ id }: Texts<'id'>) => `To identify an object, "${id}" must be an id, such as "title-card".`,
  'file.override-type': ({ at }: Texts<'at'>) =>
    `"${at}" changes an inherited object and can’t give it a type. Put new objects under "objects".`,
  'file.override-fill': ({ at }: Texts<'at'>) =>
    `"${at}" can’t have both "file" and "type". Remove "type" to show the file, or "file" to show a chart or a table.`,
  'file.override-fill-type': ({ at }: Texts<'at'>) =>
    `In "${at}", "type" must be "chart" or "table". To show an image or a video, remove "type" and use "file".`,
  'file.objects-array': ({ at }: Texts<'at'>) => `"${at}" must be a list of objects in back-to-front order.`,
  'file.uninherited-order-id': ({ at, id }: Texts<'at' | 'id'>) =>
    `"${at}" names "${id}", but no object is inherited here.`,
  'file.object-entry': ({ at }: Texts<'at'>) => `"${at}" must be an object’s record or an inherited object’s id.`,
  'file.object-repeated': ({ id, at }: Texts<'id' | 'at'>) => `Object "${id}" appears more than once in "${at}".`,
  'file.object-owned-and-overridden': ({ id }: Texts<'id'>) =>
    `Object "${id}" appears under both "overrides" and "objects".`,
  'file.inherited-change': () => 'Changes to an inherited object go under "overrides".',
  'file.own-camera': () =>
    'A slide can’t have "type": "camera". Under the slide’s "overrides", change the master’s camera.',
  'file.own-world': () =>
    'A slide can’t have "type": "world". Under the slide’s "overrides", change the master’s World.',
  'file.generation-in-theme': ({ id }: Texts<'id'>) =>
    `Object ${id} records how its image was made. A theme can have only the finished image.`,
  'file.text-model-in-theme': ({ id }: Texts<'id'>) =>
    `Object ${id} has a 3D model of its text. Only text on a slide can have one.`,
  'file.placeholder-boolean': ({ at }: Texts<'at'>) => `"${at}.placeholder" must be true or false.`,
  'file.placeholder-layout': ({ at }: Texts<'at'>) => `"${at}.placeholder-layout" must be a layout key.`,
  'file.theme-path': ({ at }: Texts<'at'>) =>
    `"${at}" must be a file path that is in the theme’s folder, isn’t hidden, isn’t manifest.json, and isn’t in the previews or example folder.`,
  'file.master-placeholder': ({ id }: Texts<'id'>) =>
    `Object ${id} is a placeholder. Only a layout can have placeholders.`,
  'file.placeholder-type': ({ id }: Texts<'id'>) =>
    `Object ${id} is a placeholder. Its type must be text, image, video, chart, or table.`,
  'file.placeholder-single-file': ({ at }: Texts<'at'>) =>
    `"${at}.file" is a placeholder’s sample. It must be one file.`,
  'file.id-mismatch': () => 'The "id" value in the .md file’s frontmatter differs from the one in the .velc file.',
  'file.slide-marker-repeated': ({ id }: Texts<'id'>) => `The .md file has more than one marker for slide "${id}".`,
  'file.slide-missing': ({ id }: Texts<'id'>) =>
    `The .md file has a marker for slide "${id}", but that slide isn’t in the .velc file.`,
  'file.slide-marker-missing': ({ id }: Texts<'id'>) =>
    `The .velc file has slide "${id}", but the .md file has no marker for it.`,
  'file.notes-repeated': ({ id }: Texts<'id'>) => `The .md file has more than one notes block for slide "${id}".`,
  'file.text-block-repeated': ({ object, slide }: Texts<'object' | 'slide'>) =>
    `The .md file has more than one <!-- text: ${object} --> block for slide "${slide}".`,
  'file.paragraph-id-repeated': ({ name, id }: Texts<'name' | 'id'>) =>
    `A paragraph in text block "${name}" repeats the id "${id}" of an earlier one. It is read as a new paragraph.`,
  'file.paragraph-id-misspelled': ({ comment, name }: Texts<'comment' | 'name'>) =>
    `"${comment}" in text block "${name}" is read as a note, not a paragraph id. A paragraph id goes at the end of the paragraph’s last line, as in <!-- id: k3x9a2 -->. An id starts with a lowercase letter, then has lowercase letters and digits with single hyphens between them.`,
  'file.paragraph-id-later': ({ id, name }: Texts<'id' | 'name'>) =>
    `The id "${id}" in text block "${name}" is on a later paragraph of a list item. No step can name it there. A list item’s id goes at the end of its first paragraph.`,
  'file.span-key-unknown': ({ block, name, key }: Texts<'block' | 'name' | 'key'>) =>
    `A span in ${textBlockWords(block, name)} has "${key}". VelMora ignores that key because a span can have only "color", "font-weight", and "font-style".`,
  'file.span-value-invalid': ({ block, name, key, value }: Texts<'block' | 'name' | 'key' | 'value'>) =>
    `A span in ${textBlockWords(block, name)} has "${key}" set to "${value}". VelMora ignores that value because ${spanRule(key)}`,
  'file.span-key-repeated': ({ block, name, key }: Texts<'block' | 'name' | 'key'>) =>
    `A span in ${textBlockWords(block, name)} has "${key}" more than once. VelMora ignores each one after the first.`,
  'file.media-type': ({ at, type, file }: Texts<'at' | 'type' | 'file'>) =>
    `"${at}" must be a supported ${type} file, not "${file}".`,
  'file.media-file': ({ file }: Texts<'file'>) => `File "${file}" isn’t an image, a video, an audio file, or a GLB.`,
  'file.media-required': ({ type }: Texts<'type'>) => `Object type ${type} needs a file.`,
  'file.key-drawn-without': ({ key, object }: Texts<'key' | 'object'>) => {
    // The key alone picks the sentence, and with it both the object's type and what is drawn in
    // its place, so a key has to stand for one type of object here. With key "icon" and object
    // "star", the result is: Icon "star" shows no glyph because it has no "icon". The object's own
    // type isn't passed in, so nothing here can check that the two agree.
    if (key === 'icon') return `Icon "${object}" shows no glyph because it has no "icon".`;
    // "file" is worded for a video, so this entry suits only a video without a file. An image sent
    // here with the same key would be called a video. The entry file.media-required is the one
    // that takes the type as a value and says a file is needed, while this one tells what the
    // viewer sees without it.
    if (key === 'file') return `Video "${object}" shows an empty picture because it has no "file".`;
    // Whatever is neither "icon" nor "file" lands here, and the sentence names "shape-type" itself
    // instead of inserting the key. A further key therefore needs its own branch above this line.
    // Without one, its object would be described as a rectangle, and the compiler wouldn't point
    // it out, since the last return accepts every remaining value.
    return `Shape "${object}" is a rectangle because it has no "shape-type".`;
  },
  'file.model-file-required': () => 'A model needs a GLB file.',
  'file.model-file-type': ({ file }: Texts<'file'>) => `A model’s file must be a GLB, not "${file}".`,
  'file.web-video-url': ({ at }: Texts<'at'>) => `"${at}" must be a YouTube or Vimeo video URL.`,
  'file.object-type': () =>
    'Object type must be one of "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor", or "world".',
  'file.camera-elsewhere': ({ id }: Texts<'id'>) => `A camera’s id must be "camera", not "${id}".`,
  'file.camera-id-taken': ({ type }: Texts<'type'>) =>
    `Only the camera can have the id "camera", not an object of type ${type}.`,
  'file.world-elsewhere': ({ id }: Texts<'id'>) => `The World’s id must be "world", not "${id}".`,
  'file.world-id-taken': ({ type }: Texts<'type'>) =>
    `Only the World can have the id "world", not an object of type ${type}.`,
  'file.parent-id': () => '"parent" must be an object’s id.',
  'file.3d-position': () => 'A model, a light, or a shadow catcher needs "position": { x, y, z }.',
  'file.floor-parent': () => 'A floor can’t have a parent.',
  'file.floor-position': ({ at }: Texts<'at'>) => `"${at}": a floor moves only up and down, along "y".`,
  'file.light-key': ({ at, key, type }: { at?: string; key: string; type: string }) =>
    at ? `"${at}.${key}" isn’t a key for ${type} lights.` : `"${key}" isn’t a key for ${type} lights.`,
  'file.shape-key': ({ at, key, kind }: { at?: string; key: string; kind: string }) =>
    at ? `"${at}.${key}" isn’t a key for ${kind} shapes.` : `"${key}" isn’t a key for ${kind} shapes.`,
  'file.object-key': ({ at, key, type }: { at?: string; key: string; type: string }) =>
    at ? `"${at}.${key}" isn’t a key for ${type} objects.` : `"${key}" isn’t a key for ${type} objects.`,
  'file.frame-height-auto-size': ({ at }: Texts<'at'>) =>
    `"${at}" can’t have a height. "auto-size" grows the box’s height to fit the text unless the box has a "text-path".`,
  'file.frame-width-auto-size': ({ at }: Texts<'at'>) =>
    `"${at}" can’t have a width. "auto-size" grows the box’s width to fit the text unless the box has a "text-path" or a "column-count" of 2 or more.`,
  'file.frame-height-table': ({ at }: Texts<'at'>) => `"${at}" can’t have a height. A table’s rows set its height.`,
  'file.frame-width-table': ({ at }: Texts<'at'>) => `"${at}" can’t have a width. A table’s columns set its width.`,
  'file.light-intensity': ({ at, type }: { at?: string; type: string }) => {
    // The sentence is built in lowercase first because it can follow a location and a colon. Only
    // "area" takes "an": the type "area" gives 'an area light needs "intensity" in watts.', and
    // every other type gets "a". The test compares the whole word and doesn't look at the first
    // letter, so another light type that begins with a vowel sound has to be added to it.
    const light = `${type === 'area' ? 'an' : 'a'} ${type} light needs "intensity" in watts.`;
    // With a location, the lowercase sentence follows it, as in "key-light": an area light needs
    // "intensity" in watts. Without one, the same words open the message, so they go through
    // capitalize to begin with "An" or "A". The test is for truthiness, so an empty location
    // counts as none and no empty pair of quotes is printed.
    return at ? `"${at}": ${light}` : capitalize(light);
  },
  'file.3d-parent': () => '"parent" must be the id of a model or a light.',
  'file.parent-node-without-parent': () => '"parent-node" needs "parent". It names a node of the parent.',
  'file.boolean': ({ at }: Texts<'at'>) => `"${at}" must be true or false.`,
  'file.frontmatter-missing': () => 'The .md file must begin with YAML frontmatter.',
  'file.frontmatter-unclosed': () => 'The .md file’s frontmatter has no closing --- line.',
  'file.frontmatter-too-long': ({ limit }: { limit: number }) =>
    `The .md file’s frontmatter can be at most ${englishNumber(limit)} characters long.`,
  'file.frontmatter-fence-spaces': () =>
    'The .md file’s frontmatter has a --- line that ends in spaces or tabs. Remove them.',
  'file.frontmatter-carriage-returns': () =>
    'The .md file’s frontmatter has a line that ends in a carriage return alone. Save the file with LF or CRLF line endings.',
  'file.section-heading': ({ id }: Texts<'id'>) =>
    `Section "${id}" needs one heading line under its marker, such as # Name.`,
  'file.section-heading-comment': ({ id, line }: Texts<'id' | 'line'>) =>
    `Section "${id}" has a comment in its heading line. Remove it from "${line}".`,
  'file.section-repeated': ({ id }: Texts<'id'>) => `Section "${id}" appears more than once.`,
  'file.marker-outside-slide': () =>
    'A text or notes marker isn’t under a slide marker. Move it under the slide it belongs to.',
  'file.slide-outside-section': ({ id }: Texts<'id'>) =>
    `Slide "${id}" comes before the first section. Once there are sections, every slide must be in one.`,
  'file.frontmatter-one-line': ({ key }: Texts<'key'>) => `"${key}" in the .md file’s frontmatter must be on one line.`,
  'file.frontmatter-twice': ({ key }: Texts<'key'>) => `"${key}" appears more than once in the .md file’s frontmatter.`,
  'file.frontmatter-escape': ({ key }: Texts<'key'>) =>
    `"${key}" in the .md file’s frontmatter has an invalid YAML escape sequence.`,
  'file.frontmatter-form': ({ key }: Texts<'key'>) =>
    `"${key}" in the .md file’s frontmatter must be written as "${key}: value".`,
  'file.frontmatter-plain': ({ key, quoted }: Texts<'key' | 'quoted'>) =>
    `"${key}" needs its value in quotes, as in ${quoted}.`,
  'file.format-version': ({ at, readable }: Texts<'at' | 'readable'>) =>
    `"${at}" must be a version in quotes, such as "${readable}".`,
  'file.newer-minor-content': ({ kind }: Texts<'kind'>) =>
    `This ${kind} uses features from a newer VelMora. They’re kept as they are.`,
  'file.rounded-number': () =>
    'Some numbers in this presentation have more than six decimal places. VelMora rounds them to six.',
  'file.respelled-markdown': ({ written, rewritten }: Texts<'written' | 'rewritten'>) =>
    `VelMora writes ${JSON.stringify(written)} as ${JSON.stringify(rewritten)} in the part it returns. Copy the next edit’s "old" from the part. If a punctuation mark should show as itself, put a backslash before it.`,
  'file.respelled-chart-number': ({ written, rewritten }: Texts<'written' | 'rewritten'>) =>
    `VelMora writes ${JSON.stringify(written)} as ${JSON.stringify(rewritten)} in the part it returns. Copy the next edit’s "old" from the part. In a chart’s numbers, a comma groups the digits. A period marks decimals.`,
  'file.issue-count-limit': ({ count }: { count: number }) =>
    `VelMora leaves out ${englishNumber(count)} more ${count === 1 ? 'issue' : 'issues'}.`,
  'file.uuid': ({ at }: Texts<'at'>) => `"${at}" must be a lowercase UUID.`,
  'file.theme-key': ({ at }: Texts<'at'>) =>
    `"${at}" must be a theme key, such as "basic". A theme’s key is its folder’s name in the presentation’s themes folder.`,
  'file.scheme-name': ({ at }: Texts<'at'>) => `"${at}" must be a scheme name.`,
  'file.file-path': ({ at }: Texts<'at'>) => `"${at}" must be a file path in the presentation’s or the theme’s folder.`,
  'file.marker-id': ({ marker, id }: Texts<'marker' | 'id'>) =>
    `In a ${marker} marker, "${id}" must be an id, such as "title-card".`,
  'file.marker-line-break': ({ marker }: Texts<'marker'>) => `The ${marker} marker must end with a line break.`,
  'file.marker-unsupported': ({ line }: Texts<'line'>) =>
    `VelMora can’t read "${line}" because a marker in the .md file needs no closing marker. Delete the closing marker.`,
  'file.marker-invalid': ({ line }: Texts<'line'>) =>
    `VelMora can’t read "${line}" because a marker has a line of its own and is written in lowercase in one of the forms <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro -->, or <!-- notes -->. Correct the marker.`,
  'file.code-block-unclosed': () =>
    'Every marker after this line is part of the code because the code block that starts here isn’t closed. Close it before the next marker.',
  'file.block-too-long': ({ limit }: { limit: number }) =>
    `The block that starts here can be at most ${englishNumber(limit)} characters long.`,
  'file.merge-conflict': () =>
    'A merge conflict starts here. Keep the lines you want and delete the <<<<<<<, =======, and >>>>>>> lines.',
  'file.words-before-slide': () =>
    'Text before the first slide marker isn’t part of any slide. Move it under a slide’s text or notes marker.',
  'file.words-outside-slide': () =>
    'Text outside a slide block isn’t part of any slide. Move it under a slide’s text or notes marker.',
  'file.text-outside-blocks': ({ id }: Texts<'id'>) => `Slide "${id}" has text outside its text and notes markers.`,
  'file.record-keys': ({
    at,
    unknown,
    missing,
  }: {
    /**
     * Names the record the keys belong to and is printed in quotes as the subject of the sentence.
     * It is required here, unlike in file.light-key or file.object-key, which have a second
     * wording for when no location is given. Both clauses below start with a verb and can't stand
     * without this subject.
     */
    at: string;
    /**
     * Keys that are in the record but not allowed there. The list may be empty, which drops its
     * clause, and its length also decides between "key" and "keys". It is readonly, so a caller
     * can pass a constant list, and this entry only reads it.
     */
    unknown: readonly string[];
    /**
     * Keys that the record should have but lacks. An empty list drops this clause in the same way.
     * The two lists are separate so that one message can report both problems of a record, and
     * whoever edits the file can correct them together.
     */
    missing: readonly string[];
  }) => {
    // Holds zero, one or two clauses, since each spread adds its clause only when its list has
    // names. The unknown keys come first, so they lead the sentence when both kinds occur. For
    // unknown ["colour"] and missing ["id", "type"], the array has two clauses: the first says
    // "has unknown key" because the length is 1, and the second says "is missing" followed by both
    // names. That second wording fits one name or several, so it needs no plural test.
    const problems = [
      ...(unknown.length > 0 ? [`has unknown ${unknown.length === 1 ? 'key' : 'keys'} ${quotedKeyList(unknown)}`] : []),
      ...(missing.length > 0 ? [`is missing ${quotedKeyList(missing)}`] : []),
    ];
    // Joins the clauses under one subject, so a record "card" with both problems reads: "card" has
    // unknown key …, then "and", then is missing …. A single clause is used as it is, because join
    // adds "and" only between two. At least one list must have a name in it: with both empty there
    // is no clause to join, and the message would be just the quoted location and a period.
    return `"${at}" ${problems.join(' and ')}.`;
  },
  'file.in-field': ({ at, reason }: { at?: string; reason: AnyMessage }, word) =>
    `${at ? `"${at}": ` : ''}${word(reason)}`,
  'file.in-file': ({ file, reason }: { file: string; reason: AnyMessage }, word) => `${file}: ${word(reason)}`,
  'file.newer-format': ({ kind, declared, readable }: Texts<'kind' | 'declared' | 'readable'>) =>
    `This ${kind} uses format "${declared}". This version of VelMora reads format ${readable}. Update VelMora to open it.`,
  'file.incomplete': ({ file }: Texts<'file'>) => `Couldn’t read ${file} because it’s empty or incomplete.`,
  'file.waiting-icloud': ({ file }: Texts<'file'>) => `Waiting for iCloud to download ${file}…`,
  'file.not-downloaded': ({ file }: Texts<'file'>) => `${file} isn’t downloaded. Try again once it is.`,
  'file.read-failed': ({ file }: Texts<'file'>) => `Couldn’t read ${file}.`,
  'file.not-utf8': ({ file }: Texts<'file'>) => `${file} isn’t UTF-8 text. Save it as UTF-8.`,
  'file.pair-read-failed': ({ file }: Texts<'file'>) => `Couldn’t read ${file} or its .md file.`,
  'file.pair-unreadable': () => 'Couldn’t read the presentation’s files.',
  'file.pair-changed': () => 'The presentation’s files changed during the check. Check them again.',
  'file.presentation-missing': ({ folder }: Texts<'folder'>) => `Waiting for presentation.velc in “${folder}”…`,
  'file.pair-file-missing': ({ folder, file }: Texts<'folder' | 'file'>) => `“${folder}” has no “${file}”.`,
  'file.presentation-renamed': ({ file, name }: Texts<'file' | 'name'>) => `Rename “${file}” to “${name}”.`,
  'file.duplicates': ({ files, name }: { files: readonly string[]; name: string }) =>
    `The folder has ${englishList(files.map((file) => `“${file}”`))}. Keep one and name it “${name}”.`,
  'file.saved-version': ({ presentation }: Texts<'presentation'>) =>
    `VelMora opens saved versions only from their presentation. Open “${presentation}” and choose a version in Version history.`,
  'file.nested-presentation': ({ presentation, outer }: Texts<'presentation' | 'outer'>) =>
    `VelMora can’t open “${presentation}” while it is inside “${outer}”. Move the “${presentation}” folder out of “${outer}”, then open it.`,
  'file.folder-missing': ({ folder }: Texts<'folder'>) => `“${folder}” can’t be found.`,
  'file.inside-presentation': ({ presentation }: Texts<'presentation'>) =>
    `VelMora can’t create a presentation inside “${presentation}”. Choose a folder outside it.`,
  'file.name-too-long': ({ name }: Texts<'name'>) => `“${name}” is too long for a folder’s name. Choose a shorter one.`,
  'file.location-not-folder': ({ location }: Texts<'location'>) =>
    `The presentation’s location isn’t a folder: ${location}`,
  'file.exists-in': ({ name, folder }: Texts<'name' | 'folder'>) =>
    `A file or folder named “${name}” already exists in ${folder}.`,
  'file.unsupported-drive': ({ format }: Texts<'format'>) =>
    `VelMora can’t create presentations on ${format} drives. Choose a folder on ${thisComputer()}.`,
  'file.unavailable': (
    { state, kind, path, reason }: Texts<'state' | 'path'> & { kind: FileKind; reason?: AnyMessage },
    word,
  ) =>
    `${FILE_KIND_WORDS[kind]} “${path}” ${state === 'missing' ? 'is missing' : 'can’t be read'}.${reason ? ` ${word(reason)}` : ''}`,
  'file.linked': ({ path }: Texts<'path'>) =>
    `VelMora can’t read “${path}” because it’s a link. Replace the link with a copy of the original.`,
  'file.spelled-otherwise': ({ kind, path, listed }: Texts<'path' | 'listed'> & { kind: FileKind }) =>
    `${FILE_KIND_WORDS[kind]} “${path}” is named “${listed}” on disk. It’s missing on systems that tell capitals and accents apart. Make the two names match.`,
  'file.model-too-large': ({ model }: Texts<'model'>) => `3D model “${model}” is too large to show.`,
  'file.model-extension': ({ model, extension }: Texts<'model' | 'extension'>) =>
    `3D model “${model}” can’t be shown because it uses the glTF extension ${extension}. Export the model without it.`,
  'file.model-version': ({ model }: Texts<'model'>) => `3D model “${model}” isn’t a glTF 2 file. Export it as glTF 2.`,
  'file.fill-spelling': ({ at }: Texts<'at'>) =>
    `"${at}" must be a color, "none", or a gradient whose stops name their colors.`,
  'file.property-required': ({ at }: Texts<'at'>) => `"${at}" is required.`,
  'file.property-unknown': ({ at }: Texts<'at'>) => `"${at}" isn’t an object key.`,
  'file.motion-seed': ({ at }: Texts<'at'>) => `"${at}.seed" applies only when "${at}.order" is "random".`,
  'file.motion-delivery': ({ at }: Texts<'at'>) =>
    `"${at}.delivery" applies only when "${at}.based-on" is "paragraph".`,
  'file.transition-delay': ({ at }: Texts<'at'>) => `"${at}.delay" applies only when "${at}.start" is "automatically".`,
  'file.motion-delivered': ({ at, key }: Texts<'at' | 'key'>) =>
    `"${at}.${key}" doesn’t apply when "${at}.delivery" is "by-paragraph".`,
  'file.background-record': ({ at }: Texts<'at'>) => `"${at}" must be a background record.`,
  'file.background-key': ({ at }: Texts<'at'>) => `"${at}" isn’t a background key.`,
  'file.background-null': ({ at, key }: Texts<'at' | 'key'>) => `"${at}.${key}" can’t be null.`,
  'file.background-image': ({ at }: Texts<'at'>) =>
    `"${at}.image.file" must be a file in the presentation’s media or generated folder.`,
  'file.background-generation-in-theme': ({ at }: Texts<'at'>) =>
    `"${at}" records how the background image was made. A theme can have only the finished image.`,
  'file.background-type': ({ at, file }: Texts<'at' | 'file'>) =>
    `"${at}" must be a supported image file, not "${file}".`,
  'file.soundtrack-type': ({ at, file }: Texts<'at' | 'file'>) =>
    `"${at}" must be a supported audio file, not "${file}".`,
  'file.light-type': ({ at, words }: { at: string; words: readonly string[] }) =>
    `"${at}.light-type" must be ${wordsChoice(words)}.`,
  'file.rotation-mode': ({ at }: Texts<'at'>) => `"${at}.rotation-mode" must be "quaternion" or left out.`,
  'file.transition-key': ({ at, key }: { at: string; key: keyof typeof TRANSITION_KEY_WORDS }) =>
    `"${at}.${key}" is only available for ${TRANSITION_KEY_WORDS[key]}.`,
  'file.constraint-list': ({ at }: Texts<'at'>) => `"${at}" must be a list of constraints.`,
  'file.constraint-repeated': ({ at, id }: Texts<'at' | 'id'>) =>
    `"${at}": "${id}" is already another constraint’s id.`,
  'file.spelled': ({ at, spelling }: Texts<'at' | 'spelling'>) => `"${at}" must be spelled "${spelling}".`,
  'file.parameter-spelled': ({ at, parameter, spelling }: Texts<'at' | 'parameter' | 'spelling'>) =>
    `"${at}": "${parameter}" must be spelled "${spelling}".`,
  'file.curve-name': ({ at, name }: Texts<'at' | 'name'>) =>
    `"${at}": "${name}" must name an object and a parameter, such as "card.opacity".`,
  'file.repeat-loop': ({ at }: Texts<'at'>) =>
    `"${at}" can’t be "ping-pong". This loop plays only forward. Use "repeat".`,
  'file.trim-end': ({ at }: Texts<'at'>) => `"${at}.end" must be after its start.`,
  'file.object-name-text': () => 'Object name must be text or null.',
  'file.stable-id': ({ at }: Texts<'at'>) => `"${at}" must be an id, such as "title-card".`,
  'file.line-bend': ({ limit }: { limit: number }) => `"bend" must be a number within ±${limit}.`,
  'file.quaternion': ({ at }: Texts<'at'>) => `"${at}" in quaternion mode must be { w, x, y, z }.`,
  'file.quaternion-zero': ({ at }: Texts<'at'>) =>
    `"${at}" can’t have "w", "x", "y", and "z" all at 0. For no rotation, set "w" to 1.`,
  'file.euler-w': ({ at }: Texts<'at'>) =>
    `"${at}.w" is only for quaternion mode. Remove it, or set "rotation-mode" to "quaternion".`,
  'file.reasons': ({ reasons }: { reasons: readonly AnyMessage[] }, word) => reasons.map(word).join(' '),
  'file.array': ({ at }: Texts<'at'>) => `"${at}" must be a list.`,
  'file.collaborator-value': ({ key }: Texts<'key'>) =>
    `A collaborator set "${key}" to a value VelMora can’t read. The value isn’t saved.`,
} satisfies Sentences;

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: 'a transition that plays',
  interpolation: 'carry-over and scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal, and wipe',
  color: 'fade-through-color',
};

/**
 * Opening words for messages about a file the presentation uses. file.unavailable and
 * file.spelled-otherwise put them first and the quoted path right after, so each entry starts with
 * a capital and must read well before a name. That is why "poster-frame" ends in "of": with the
 * path clip.mp4 it gives: The poster frame of “clip.mp4” is missing. The words must also be
 * singular, because both messages go on with "is". The property names are the values callers pass
 * as kind, so renaming one changes what they must send.
 */
const FILE_KIND_WORDS = {
  image: 'Image',
  video: 'Video',
  audio: 'Audio',
  poster: 'Poster',
  'poster-frame': 'The poster frame of',
  font: 'Font',
  model: '3D model',
};

/**
 * Derived from the table, so the kinds and their words can't drift apart. Adding a property above
 * makes its name a valid kind at once, and removing one turns each typed use of that kind into a
 * compile error. A lookup with a FileKind therefore always finds words, and the two messages that
 * use it need no fallback.
 */
type FileKind = keyof typeof FILE_KIND_WORDS;

/**
 * Supplies the end of file.span-value-invalid, whose text stops after "VelMora ignores that value
 * because". Each return must therefore continue that sentence, starting with the quoted key and
 * closing with its own period. The function picks words by key and doesn't look at the value, so
 * the check that refused the value has to happen before the message is made. It expects one of the
 * three keys that file.span-key-unknown lists, but its parameter is a plain string, so the
 * compiler doesn't hold callers to that.
 */
function spanRule(key: string): string {
  // For a "color" set to "#12", the finished message says that the span has "color" set to "#12"
  // and that VelMora ignores that value because "color" must be a color role or a hex color. The
  // key appears twice on purpose: once with the refused value, and once as the subject of the
  // rule.
  if (key === 'color') return '"color" must be a color role or a hex color.';
  // The rule as worded allows nine values: 100, 200 and so on up to 900. By it, 450 is refused for
  // not being a multiple of 100, and 950 or 1000 for lying above the range. These limits are only
  // text here, so they have to be changed by hand if the accepted weights ever change.
  if (key === 'font-weight') return '"font-weight" must be a multiple of 100 from 100 to 900.';
  // Reached by "font-style" and by any key the two tests above don't name. The second sentence is
  // there because someone who writes "italic" as the style needs to know where italics go instead:
  // in the Markdown itself, between asterisks. A fourth span key would need a branch before this
  // line, or its message would give the rule for "font-style", and it would also have to join the
  // list of keys in file.span-key-unknown.
  return '"font-style" must be "normal". Italic words go between asterisks.';
}
