// packages/core/src/base/data/plain-data.ts
/** Whether the value can hold members by name: an object that is neither null nor a list. */
function isRecord(value) {
	return typeof value === "object" && value !== null && !Array.isArray(value);
}
/** Whether the value is a record of plain data, and not bytes, a date, a map or an instance of some class. */
function isPlainRecord(value) {
	if (!isRecord(value)) return false;
	const prototype = Object.getPrototypeOf(value);
	return prototype === null || Object.getPrototypeOf(prototype) === null;
}
/** A record that holds the entries given and nothing else; a later entry of the same key wins. */
function namedRecord(entries = []) {
	const record = Object.create(null);
	for (const [key, value] of entries) record[key] = value;
	return record;
}
Object.freeze(namedRecord());
/** The record's own value under the key: never a member of its prototype. */
function ownEntry(record, key) {
	return record !== void 0 && Object.hasOwn(record, key) ? record[key] : void 0;
}
/**
* Deep equality of plain data. The order of keys doesn't matter, and NaN equals NaN. Anything else, such as a map or
* bytes, equals only itself.
*/
function sameData(a, b) {
	if (Object.is(a, b) || a === b) return true;
	if (Array.isArray(a) || Array.isArray(b)) {
		if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
		return a.every((item, index) => sameData(item, b[index]));
	}
	if (!isPlainRecord(a) || !isPlainRecord(b)) return false;
	const keys = Object.keys(a);
	if (keys.length !== Object.keys(b).length) return false;
	return keys.every((key) => Object.hasOwn(b, key) && sameData(a[key], b[key]));
}
// packages/core/src/messages/caught-errors.ts
/**
* What can be said about a caught value, whoever threw it, and where errors go that nobody expected.
*/
let sink = (error) => console.error(error);
const reported = /* @__PURE__ */ new WeakSet();
/** Hands a fault of the program to the log. Several readers may catch the same error; it is told once. */
function reportUnexpectedError(error) {
	if (typeof error === "object" && error !== null) {
		if (reported.has(error)) return;
		reported.add(error);
	}
	sink(error);
}
// packages/core/src/messages/any-message.ts
function quotedId(id) {
	return `"${id}"`;
}
// packages/core/src/base/locales/counted-words.ts
function countingWords(language, { fractionDigits = 3, zeroIsSeveral = false } = {}) {
	let numbers;
	let rules;
	const groupedNumber = (value) => {
		numbers ??= new Intl.NumberFormat(language, { maximumFractionDigits: fractionDigits });
		return numbers.format(value);
	};
	const pluralWord = (count, one, several) => {
		rules ??= new Intl.PluralRules(language);
		return rules.select(count) === "one" && !(zeroIsSeveral && count === 0) ? one : several;
	};
	return {
		groupedNumber,
		pluralWord,
		counted: (count, one, several) => `${groupedNumber(count)} ${pluralWord(count, one, several)}`
	};
}
// packages/core/src/base/locales/list-words.ts
function listWords(items, locale, kind = "conjunction") {
	const words = items.map(String);
	const shown = words.filter((word) => word !== "");
	const parts = listFormat(locale, kind).formatToParts(words.map((word) => word.replace(MARKS, "") || word)).map((part) => part.type === "element" ? {
		...part,
		value: shown.shift() ?? part.value
	} : part);
	if (!/^zh(?:-|$)/i.test(locale)) return parts.map((part) => part.value).join("");
	return parts.map(({ type, value }, index) => {
		if (type === "element") return value;
		const before = /^\p{Script=Han}/u.test(value) && spacedFromChinese(parts[index - 1]?.value ?? "", "end");
		const after = /\p{Script=Han}$/u.test(value) && spacedFromChinese(parts[index + 1]?.value ?? "", "start");
		return `${before ? " " : ""}${value}${after ? " " : ""}`;
	}).join("");
}
/** Whether Chinese text beside this edge of the text is set off by a space, as it is from Latin words and numbers. */
function spacedFromChinese(text, side) {
	const characters = text.replace(/\p{Cf}/gu, "").match(/\P{M}\p{M}*/gu) ?? [];
	if (side === "end") characters.reverse();
	const first = characters.find((character) => !PASSED_OVER.test(character));
	const edge = first === void 0 || /^\s/.test(first) ? characters[0] : first;
	return edge !== void 0 && (EMOJI.test(edge) || !WIDE.test(edge));
}
/** Quotation marks, no-break spaces and the invisible marks around values. */
const MARKS = /[\p{Pi}\p{Pf}"'„‚「」『』《》〈〉\u00A0\u202F\u2066-\u2069]/gu;
/** Characters as wide as a Chinese one, which stand beside it without a space. */
const WIDE = /^[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}\p{Script=Bopomofo}\u3000-\u303F\u30FB\u30FC\uFE30-\uFE6B\uFF01-\uFF60\uFFE0-\uFFE6]/u;
const PASSED_OVER = new RegExp(`^(?!")(?!${WIDE.source.slice(1)})\\p{P}`, "u");
const EMOJI = /\p{Emoji_Presentation}|\uFE0F/u;
const formats = /* @__PURE__ */ new Map();
function listFormat(locale, type) {
	const key = `${type} ${locale}`;
	let format = formats.get(key);
	if (!format) formats.set(key, format = new Intl.ListFormat(locale, {
		type,
		style: "long"
	}));
	return format;
}
// packages/core/src/base/locales/sentence-numbers.ts
/**
* Numbers as sentences and readouts write them: without grouping, with the decimal sign of the language.
*/
/** A number inside a sentence: all its digits, and never an exponent. */
function sentenceNumber(value, language) {
	return decimalText(value, language);
}
/** The number rounded to the digits given, without zeros at its end. */
function decimalText(value, language, digits) {
	return withDecimalSign(plainText(roundedNumber(value, digits)), language);
}
function withDecimalSign(text, language) {
	return text.includes(".") ? text.replace(".", decimalSign(language)) : text;
}
function roundedNumber(value, digits) {
	return (digits === void 0 ? value : Number(value.toFixed(digits))) + 0;
}
function plainText(value) {
	const text = String(value);
	return text.includes("e") ? kept(plainFormats, "en", {}).format(value) : text;
}
function decimalSign(language) {
	let sign = decimalSigns.get(language);
	if (sign === void 0) {
		const parts = new Intl.NumberFormat(language).formatToParts(1.5);
		decimalSigns.set(language, sign = parts.find((part) => part.type === "decimal")?.value ?? ".");
	}
	return sign;
}
const decimalSigns = /* @__PURE__ */ new Map();
const plainFormats = /* @__PURE__ */ new Map();
/** Making a format costs thirty times as much as using it. */
function kept(formats, language, options) {
	let format = formats.get(language);
	if (!format) {
		format = new Intl.NumberFormat(language, {
			...options,
			useGrouping: false,
			maximumFractionDigits: 20
		});
		formats.set(language, format);
	}
	return format;
}
// packages/core/src/messages/interface-platform.ts
function interfacePlatform() {
	const { process, navigator } = globalThis;
	const name = process?.platform ?? navigator?.platform ?? "";
	return name === "darwin" || name.startsWith("Mac") ? "macos" : "other";
}
// packages/core/src/messages/english/words.ts
/**
* Phrases, lists and numbers that several English sentences share.
*/
const SHOW_STOP_SENTENCE = "In a show, the slide’s 3D objects stop moving until the next click.";
function englishList(words) {
	return listWords(words, "en-US");
}
function englishChoice(words) {
	return listWords(words, "en-US", "disjunction");
}
/** Values to choose from: "a" or "b", and from three on: one of "a", "b", or "c". */
function wordsChoice(words) {
	return englishExpectedValues.oneOf(words.map(quotedId));
}
function quotedKeyList(texts) {
	return texts.map((text) => JSON.stringify(text)).join(", ");
}
function capitalize(text) {
	return text.replace(/^\p{Ll}/u, (letter) => letter.toUpperCase());
}
/** A count as English groups it: 62,700. */
const { groupedNumber: englishNumber } = countingWords("en-US", { fractionDigits: 6 });
/** A measure or a bound: 1000, not 1,000. */
function englishMeasure(value) {
	return sentenceNumber(value, "en");
}
function placeWords(place) {
	return place === "master" ? "on the master" : `on this ${place}`;
}
function textBlockWords(block, name) {
	return block === "notes" ? `the notes block for slide "${name}"` : `text block "${name}"`;
}
function tableSubject({ type, name, slide }) {
	const isChart = type === "chart";
	return (name ? `${isChart ? "Chart" : "Table"} “${name}”` : `A ${isChart ? "chart" : "table"}`) + onSlide(slide);
}
function rescaledSubject(values) {
	const object = scaledNumberObject(values);
	return `${values.key}${object ? ` of object ${object}` : ""}${onSlide(values.slide)}`;
}
/** The object whose number was scaled: as the rename callback names it, or by the name the message gives. */
function scaledNumberObject({ id, object }) {
	return id || (object ? quotedId(object) : void 0);
}
function onSlide(slide) {
	return slide ? ` on slide ${slide}` : "";
}
/** What a refused value must be. */
const englishExpectedValues = {
	language: "en",
	anyNumber: "a number",
	wholeNumber: "a whole number",
	wholeNumberIn: (range) => `a whole number ${range}`,
	orMore: (least) => `${least} or more`,
	orLess: (most) => `${most} or less`,
	fromTo: (least, most) => `${least}–${most}`,
	atLeast: (least) => `at least ${least}`,
	moreThan: (least) => `more than ${least}`,
	atMost: (most) => `at most ${most}`,
	lessThan: (most) => `less than ${most}`,
	bothEnds: (lower, upper) => `${lower} and ${upper}`,
	trueOrFalse: "true or false",
	text: "text",
	record: "a record",
	list: "a list",
	listOf: (range, minimum, maximum) => `a list of ${range} ${minimum === 1 && maximum === 1 ? "entry" : "entries"}`,
	oneOf: (values) => `${values.length > 2 ? "one of " : ""}${englishChoice(values)}`,
	anyOf: (alternatives) => alternatives.join(", or ")
};
/** The camera or the World, of which a slide has just one. */
function fixedObject(type) {
	return type === "camera" ? "camera" : "World";
}
function thisComputer() {
	return interfacePlatform() === "macos" ? "this Mac" : "this PC";
}
// packages/core/src/messages/english/animation.ts
/**
* Animation steps, their keyframes and their cues.
*/
const animationMessages = {
	"animation.path-contour": ({ at }) => `"${at}" must be one contour from the move’s start to its end.`,
	"animation.path-open": ({ at }) => `"${at}" must be an open contour of at least one segment.`,
	"animation.path-ends": ({ at }) => `"${at}" must run from the move’s start at 0 0 to its end at 1 0.`,
	"animation.object-unknown": ({ id }) => `The animation names ${id}, but its slide has no such object.`,
	"animation.parameter": ({ at, parameter }) => `"${at}": "${parameter}" isn’t an animation parameter.`,
	"animation.parameter-type": ({ parameter, type, id }) => `Parameter "${parameter}" can’t be animated on ${type} ${id}.`,
	"animation.setting-needed": ({ id, key, required = [] }) => `To play this animation, add "${key}"${required.length > 0 ? ` with its ${englishList(required.map(quotedId))}` : ""} to ${id}.`,
	"animation.point-start": ({ at, parameter }) => `"${at}": "${parameter}" can’t have an initial value. Set one for each of its parts.`,
	"animation.rotation-whole": ({ at }) => `For a model, a light, a shadow catcher, or the camera, "${at}" must be a quaternion { w, x, y, z } when its "rotation-mode" is "quaternion". When one of these has no "rotation-mode", write each axis on its own as "rotation.x", "rotation.y", and "rotation.z". For any other object, "${at}" must be a number in degrees.`,
	"animation.rotation-number": ({ at }) => `"${at}" must be a number in degrees.`,
	"animation.keyframe-start": ({ at }) => `"${at}": "begin" must be before "time".`,
	"animation.interrupted-time": ({ at }) => `"${at}": "interrupted.time" must be at or after "time".`,
	"animation.path-keyframe": ({ at }) => `"${at}": "motion-path" goes only on a "frame.position", "translation", or "position" keyframe.`,
	"animation.exponential-scale-keyframe": ({ at }) => `"${at}": "exponential-scale" goes only on a "scale", "scale.x", "scale.y", "scale.z", or "crop.scale" keyframe.`,
	"animation.target-repeated": ({ at }) => `"${at}" lists the same object and parameter more than once.`,
	"animation.id-repeated": ({ at, id }) => `"${at}": "${id}" is the id of more than one keyframe or cue in the step.`,
	"animation.curve-keyframes": ({ at }) => `"${at}" needs at least one keyframe.`,
	"animation.paragraph-id": ({ at }) => `"${at}" must be a paragraph id, such as "k3x9a2".`,
	"animation.paths-clash": ({ keyframe, id }) => `The "translation" path into keyframe "${keyframe}" and a "frame.position" path both turn ${id} to face along them. Only the "frame.position" path turns it.`,
	"animation.curves-clash": ({ step, point, axis }) => `Step ${step} animates "${point}" and its part "${axis}". Only "${point}" plays.`,
	"animation.effect-keys": ({ step, id, curve }) => `Step ${step} has an effect on ${id} and keyframes for "${curve}". Only the effect plays.`,
	"animation.effect-unseen": ({ id, step }) => `The effect on ${id} in step ${step} plays nothing because a mask uses only its outline. Remove the effect.`,
	"animation.keyframes-same-time": ({ keyframe, next, name, step, time }) => `Keyframes "${keyframe}" and "${next}" of "${name}" in step ${step} are both at ${time} s. Only "${next}" plays.`,
	"animation.repeat-shares-click": ({ step }) => `Step ${step} plays once. A step with a "repeat-count" repeats only when it plays alone on its click.`,
	"animation.exit-joins-entrance": ({ id, step }) => `${id} can’t start its exit with its entrance. Set the "start" of step ${step} to "after-previous".`,
	"animation.keyed-before-entrance": ({ step, id }) => `Because step ${step} brings ${id} in with an effect, no initial value, keyframe, or paragraph cue before that step can show or hide ${id} or set a parameter whose initial value comes from the effect. To change how ${id} enters, replace the effect with initial values and keyframes that play as it does.`,
	"animation.repeat-count-limit": ({ step, plays, limit }) => `Step ${step} plays ${plays === 1 ? "once" : `${englishNumber(plays)} times`}. A step lasts at most ${englishNumber(limit)} seconds.`,
	"animation.loop-start-past-end": ({ step, loopStart }) => `Step ${step} can’t loop from ${loopStart} s. Start the loop earlier, or give the step a "min-duration" past ${loopStart} s.`,
	"animation.loop-empty": ({ step, name }) => `The loop of "${name}" in step ${step} repeats nothing, because it begins at the last keyframe. Set "loop-keyframe" to an earlier one.`,
	"cue.not-text": ({ id }) => `${id} isn’t a text box or a shape.`,
	"cue.no-text": ({ id }) => `${id} has no text.`,
	"cue.paragraph": ({ id, paragraph }) => `${id} has no paragraph with the id "${paragraph}".`,
	"cue.media-type": ({ id }) => `${id} isn’t an audio object, a video, or a web video.`,
	"cue.not-model": ({ id }) => `${id} isn’t a model or a 3D text.`,
	"cue.text-stride": ({ id }) => `${id} is a 3D text. Only a model’s clip can have a "stride". Remove the "stride".`,
	"cue.link-letters-away": ({ action, id }) => `“${action}” ends with the letters of ${id} out of place. Clicking the letters there doesn’t open the link. Choose an Action that ends with the letters in place.`,
	"cue.unknown-action": ({ action, id }) => `The “${action}” clip plays nothing because the model file of ${id} has no such Action. Choose another Action for the clip.`,
	"cue.extrusion-action": ({ action, id }) => `The “${action}” clip plays nothing because the letters VelMora builds for ${id} have no Actions. Delete the clip.`
};
// packages/core/src/messages/english/descriptions.ts
/**
* Kinds of text. Each phrase completes a sentence after "must be".
*/
const descriptionMessages = {
	"describe.color": () => "a color role or a hex color",
	"describe.hex-color": () => "a hex color, such as \"#E85D3F\"",
	"describe.opaque-color": () => "a color role or a hex color without alpha, such as \"#000000\"",
	"describe.calendar-date": () => "a valid calendar date in YYYY-MM-DD form, such as \"2026-03-14\"",
	"describe.locale": () => "a language tag, such as \"sv\" or \"sv-SE\"",
	"describe.utc-time": () => "a UTC timestamp to the millisecond, such as \"2026-10-17T19:30:00.000Z\"",
	"describe.relative-file-path": () => "a file path in the presentation’s folder",
	"describe.prompt": () => "text without NUL characters",
	"describe.image-style": () => "text that isn’t blank and has no NUL character",
	"describe.image-style-or-none": () => "text that isn’t blank and has no NUL character, or \"none\"",
	"describe.image-style-not-none": () => "text that isn’t blank, has no NUL character, and isn’t \"none\" with or without white space around it",
	"describe.one-line": () => "one line with no control characters or line breaks",
	"describe.path-data": () => "SVG path data",
	"describe.text-model-fingerprint": () => "velmora/text-model/<rule>:sha256:<hex>",
	"describe.picture-fingerprint": () => "velmora/<type>/<rule>:sha256:<hex>",
	"describe.text-style-name": () => "a text style name",
	"describe.model-node-name": () => "the name of one of the model’s nodes",
	"describe.stable-id": () => "an id, such as \"title-card\"",
	"describe.object-id": () => "an object’s id",
	"describe.sha256": () => "64 lowercase hexadecimal digits",
	"describe.format-version": () => "a format version in quotes, such as \"1.0\"",
	"describe.theme-key": () => "a theme key, such as \"basic\"",
	"describe.theme-file-path": () => "a file path that is in the theme’s folder, isn’t hidden, isn’t manifest.json, and isn’t in the previews or example folder",
	"describe.presentation-audio-file": () => "an audio file in the presentation’s media or generated folder",
	"describe.object-parameter": () => "an object’s id, a dot, and a parameter, such as \"card.opacity\"",
	"describe.constraint-id": () => "an id, such as \"look\"",
	"describe.guide-id": () => "an id, such as \"guide-a1b2\"",
	"describe.presentation-image": () => "an image in the presentation’s media or generated folder",
	"describe.scheme-name": () => "a scheme name",
	"describe.scheme-color": () => "a hex color, such as \"#E85D3F\", or a brand color, such as \"{brand.colors.coral}\"",
	"describe.brand-color-name": () => "a brand color’s name, such as \"coral\"",
	"describe.step-id": () => "an id, such as \"show-chart\"",
	"describe.keyframe-id": () => "a keyframe’s id, such as \"card-settles\"",
	"describe.glb": () => "a GLB’s path relative to the presentation’s folder",
	"describe.supported-image": () => "the path to a supported image file in the presentation’s media or generated folder, such as \"media/photo.png\"",
	"describe.theme-supported-image": () => "the path to a supported image file in the theme’s folder but not in the previews or example folder",
	"describe.icon-name": () => "a bundled Lucide icon’s name",
	"describe.nonblank-line": () => "one line that isn’t blank and has no control characters or line breaks",
	"describe.comment-author-id": () => "\"local:\" followed by a lowercase UUID, \"dropbox:\" followed by a Dropbox account id that starts with \"dbid:\", or \"microsoft:\" followed by a Microsoft account id that is a lowercase UUID or 16 lowercase hexadecimal digits",
	"describe.nonblank-text": () => "text that isn’t blank and has no NUL character",
	"describe.well-formed-text": () => "text with no unpaired surrogate such as \\ud800"
};
// packages/core/src/messages/english/edits.ts
const editMessages = {
	"edit.object-locked": ({ id }) => `Object ${id} is locked.`,
	"edit.object-beside-kept-words": ({ id, slide, group, words }) => group ? `Object ${id} can’t be changed on slide ${slide} because it’s in group ${group}, and the slide’s own text from an earlier layout has the group’s id in the file. That text shows as object ${words}. Change object ${id} in the layout or master.` : `Object ${id} can’t be changed on slide ${slide} because the slide’s own text from an earlier layout has the same id in the file. That text shows as object ${words}. Change object ${id} in the layout or master.`,
	"edit.group-locked": ({ id }) => `Group ${id} is locked.`,
	"edit.slide-refused": ({ slide, reason }, word) => `Slide ${slide} can’t be edited. ${word(reason)}`,
	"edit.inherited-words": ({ id, slide }) => `Object ${id} on slide ${slide} shows the theme’s own words. Edit them in the layout or master.`,
	"edit.layout-words": ({ id, layout }) => `Object ${id} on a "${layout}" slide shows the theme’s own words. Edit them in the layout or master.`,
	"edit.text-not-owned": ({ id, slide }) => `Text ${id} can’t be replaced because no text object on slide ${slide} shows it.`,
	"edit.text-changed": () => "Text changed since the match was found. Find it again.",
	"edit.words-changed": () => "The presentation changed. Try again.",
	"edit.fixed-object-flags": ({ type }) => `The ${fixedObject(type)} can’t be hidden or locked.`,
	"edit.own-object": ({ id }) => `Object ${id} is the slide’s own and has no layout to reset to.`,
	"edit.mixed-parenting": () => "VelMora can’t change any object’s group or parent in a move that mixes models, lights, shadow catchers, or the camera with other objects. Move the models, lights, shadow catchers, and the camera in one move and the other objects in another.",
	"edit.inherited-dissolve": ({ id }) => `Group ${id} can’t be ungrouped because it comes from the layout or master.`,
	"edit.animated-ungroup": ({ id }) => `Group ${id} has animation. Remove its animation before ungrouping.`,
	"edit.styled-ungroup": ({ id, looks }) => `Group ${id} can’t be ungrouped while it has ${englishChoice(looks.map((look) => GROUP_LOOK_WORDS[look]))}.`,
	"edit.remove-fixed": ({ type }) => type === "camera" ? "A slide always has its camera. Reset it to the layout to undo its changes." : "A slide always has its World. Set its intensity to 0 to turn it off.",
	"edit.all-locked": ({ action, ids }) => `${ids.length === 1 ? "Object" : "Objects"} ${englishList(ids)} ${ids.length === 1 ? "is" : "are"} locked and can’t be ${action === "delete" ? "deleted" : "duplicated"}.`,
	"edit.copy-fixed": ({ type }) => `The ${fixedObject(type)} can’t be copied. A slide has only one.`,
	"edit.copy-too-far": ({ action }) => `VelMora can’t ${action === "paste" ? "paste" : "duplicate"} that far from the slide.`,
	"edit.reorder-locked": () => "Locked objects can’t change order relative to one another.",
	"edit.newer-slides": ({ ids }) => `This version of VelMora can’t copy ${ids.length === 1 ? "slide" : "slides"} ${englishList(ids)}. Update VelMora, then try again.`,
	"edit.newer-objects": ({ action, ids }) => `This version of VelMora can’t ${action} ${ids.length === 1 ? "object" : "objects"} ${englishList(ids)}. Update VelMora, then try again.`,
	"edit.unread-objects-inherited": ({ change, ids }) => {
		const isOne = ids.length === 1;
		const objects = `${isOne ? "object" : "objects"} ${englishList(ids)}`;
		const mend = `Correct ${isOne ? "it" : "them"} in presentation.velc, then try again.`;
		return change === "promotion" ? `VelMora can’t add ${objects} to the layout because another slide that uses it has ${isOne ? "an object" : "objects"} of the same id that can’t be read. ${mend}` : `VelMora can’t change the ${change} because ${objects} can’t be read and the new ${change} has the same ${isOne ? "id" : "ids"}. ${mend}`;
	},
	"edit.newer-objects-inherited": ({ change, ids }) => {
		const isOne = ids.length === 1;
		const objects = `${isOne ? "object" : "objects"} ${englishList(ids)}`;
		if (change === "promotion") return `This version of VelMora can’t add ${objects} to the layout because ${isOne ? "an object on another slide that uses the layout has the same id and is from a newer VelMora" : "objects on other slides that use the layout have the same ids and are from a newer VelMora"}. Update VelMora, then try again.`;
		return `This version of VelMora can’t change the ${change} because ${isOne ? `${objects} is from a newer VelMora and the new ${change} has an object with the same id` : `${objects} are from a newer VelMora and the new ${change} has objects with the same ids`}. Update VelMora, then try again.`;
	},
	"edit.import-overlap": ({ slides, sections, comments, settings, frontmatter }) => {
		const others = [
			...sections ? ["the sections"] : [],
			...comments ? ["the comments"] : [],
			...settings ? ["the presentation settings"] : [],
			...frontmatter ? ["the frontmatter"] : []
		];
		const changed = others.length > 0 ? englishList([...slides.map((slide) => `slide ${slide}`), ...others]) : `${slides.length === 1 ? "slide" : "slides"} ${englishList(slides)}`;
		const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
		return `${capitalize(changed)} ${isOne ? "was" : "were"} changed in the folder as well as in the shared presentation. VelMora reads the folder again once the shared presentation’s changes reach it.`;
	},
	"edit.no-text": ({ id, slide }) => `Object ${id} on slide ${slide} has no text.`,
	"edit.placeholder-filled": ({ id, slide }) => `Placeholder ${id} on slide ${slide} has an image or a video. Remove the image or video, then fill the placeholder with a chart or a table.`,
	"edit.world-position": () => "The World lights from everywhere and has no position.",
	"edit.no-axis-scale": ({ id }) => `Object ${id} can’t be scaled along its axes.`,
	"edit.no-scale": ({ id }) => `Object ${id} can’t be scaled.`,
	"edit.web-video-rotation": () => "A web video can’t be rotated.",
	"edit.not-web-video": ({ id }) => `Object ${id} isn’t a web video.`,
	"edit.not-media": ({ id }) => `Object ${id} isn’t an image, a video, or an audio object.`,
	"edit.audio-replacement": () => "Audio can only be replaced with an audio file. An image or a video can’t be replaced with audio.",
	"edit.relink-type": () => "A file can only be relinked to a file of the same type.",
	"edit.id-taken": ({ at, id }) => `"${at}": "${id}" is already taken.`,
	"edit.slide-exists": ({ slide }) => `Slide "${slide}" already exists.`,
	"edit.rescale-limit": ({ value, maximum, ...subject }) => `${rescaledSubject(subject)} would become ${englishMeasure(value)}, but it can’t be more than ${englishMeasure(maximum)}.`,
	"edit.rescale-overflow": (subject) => `${rescaledSubject(subject)} would become too large.`,
	"edit.group-scale-animated": ({ group, id }) => `Group ${group} can’t be scaled because object ${id} changes its text style or resets a size in its animation. Hold Shift and drag a corner to resize the group without scaling.`,
	"edit.rescale-minimum": ({ value, minimum, ...subject }) => `${rescaledSubject(subject)} would become ${englishMeasure(value)}, but it can’t be less than ${englishMeasure(minimum)}.`,
	"edit.keyframe-clash": ({ curve, time }) => `Two keyframes of "${curve}" would land at ${time} s. Move them apart.`,
	"edit.other-presentation": ({ file, shared }) => `The files belong to another presentation. Its id is "${file}", not "${shared}".`,
	"edit.group-depth": ({ maximum }) => `A group can’t be more than ${maximum} levels deep.`,
	"edit.group-two": () => "Grouping needs at least two objects.",
	"edit.group-siblings": () => "Grouping needs objects in the same group or in no group.",
	"edit.group-parent-cycle": () => "A group can’t contain itself.",
	"edit.group-membership": ({ maximum }) => `A group can’t be more than ${maximum} levels deep or contain itself.`,
	"edit.root-only": ({ type }) => `${ROOT_ONLY_TYPE_WORDS[type]} can’t belong to a group.`,
	"edit.not-group": ({ id }) => `Object ${id} isn’t a group.`,
	"edit.not-table": ({ id }) => `Object ${id} isn’t a table.`,
	"edit.table-track-index": ({ axis, at, last }) => `${axis === "row" ? "Row" : "Column"} index ${at} is out of range. Use an index from 0 to ${last}.`,
	"edit.table-last-track": ({ axis }) => `A table needs at least one ${axis}.`,
	"edit.empty-group": () => "An empty group can’t be moved, resized, or rotated.",
	"edit.proportional-group": () => "This group can only be resized proportionally.",
	"edit.insert-fixed": ({ at, type }) => {
		const object = fixedObject(type);
		return `"${at}" can’t be a ${object}. The master has the one ${object}. A slide changes it under "overrides".`;
	},
	"edit.replace-field": () => "A replacement can’t include a field.",
	"edit.unclosed-fence": () => "VelMora can’t make this change because the text would leave a code block open.",
	"edit.text-too-long": ({ limit }) => `VelMora can’t make this change. The Markdown of an object’s text or a slide’s presenter notes can be at most ${englishNumber(limit)} characters long.`,
	"parent.not-spatial": ({ id }) => `${id} can’t move with a 3D object because it isn’t a model, a light, a shadow catcher, or the camera.`,
	"parent.invalid-target": ({ id }) => `${id} isn’t a model or a light to move with.`,
	"parent.nodes-need-model": () => "Only a model has nodes to move with.",
	"parent.cycle": ({ id, parent }) => `${id} can’t move with ${parent} because ${parent} moves with it.`,
	"parent.aim": ({ id, parent, model }) => {
		return `${id} can’t move with ${parent} because ${model} aims at ${id} or at an object that moves with it.${model === parent ? "" : ` ${parent} moves with ${model}.`} Remove the Aim from ${model}, or choose another parent.`;
	},
	"parent.no-size": ({ parent }) => `Nothing can move with ${parent} here because it has no size. Try again where it has its size.`,
	"parent.too-small": ({ id, parent }) => `${id} can’t move into ${parent} because ${parent} is too small here. Try again where ${parent} is larger.`,
	"parent.past-range": () => "VelMora can’t make this change. To keep everything in place, it would have to save a size or a position no object can have.",
	"parent.too-large": ({ id, parent }) => `${id} can’t move out of ${parent} because ${parent} is too large here. Try again where ${parent} is smaller.`,
	"parent.rig-unreadable": ({ id }) => `VelMora can’t read the nodes in the model file of ${id}.`,
	"parent.node-missing": ({ id, node }) => `${id} has no node “${node}”.`,
	"parent.model-arriving": ({ id }) => `The model file of ${id} is still downloading. Try again once it’s downloaded.`,
	"slides.anchor-section": () => "The neighboring slide must be in the destination section.",
	"slides.first-section": () => "The first section can’t be removed on its own. Remove it with its slides, or use “Remove all sections”.",
	"slides.into-section": () => "Once a presentation has sections, every slide must be in one.",
	"comment.invalid-text": ({ id, reply }) => {
		const kind = reply ? "reply" : "comment";
		return `${id ? `${capitalize(kind)} "${id}"` : `A ${kind}`} can’t be blank or contain control characters except line breaks and tabs.`;
	},
	"comment.reopen-to-reply": () => "Reopen this thread to reply.",
	"comment.thread-deleted": () => "This thread was deleted.",
	"comment.reply-deleted": () => "This reply was deleted."
};
/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
	audio: "Audio objects",
	"web-video": "Web videos",
	model: "Models",
	light: "Lights",
	"shadow-catcher": "Shadow catchers",
	floor: "Floors",
	world: "The World",
	text: "3D text"
};
/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
	opacity: "an opacity below 100%",
	blur: "a blur",
	"blend-mode": "a blend mode other than “Pass through”",
	wipe: "a wipe below 100%",
	tilt: "a tilt",
	repeater: "a repeater"
};
// packages/core/src/messages/english/files.ts
const fileMessages = {
	"file.read-only": ({ file }) => `${file} is read-only. Make it writable, then try again.`,
	"file.changed-while-copied": ({ file }) => `“${file}” changed while it was being copied. Try again.`,
	"file.file-location": ({ file }) => `"${file}" must be a file in the presentation’s media or generated folder.`,
	"file.type": () => "\"type\" must be \"presentation\".",
	"file.slide-map": () => "\"slides\" must be a record with each slide under its id.",
	"file.slide-id": ({ id }) => `To identify a slide, "${id}" must be an id, such as "title-card".`,
	"file.layout-key": ({ at }) => `"${at}.layout" must be a layout key.`,
	"file.comments-object": () => "\"comments\" must be a record.",
	"file.steps-array": ({ at }) => `"${at}" must be a list of steps.`,
	"file.object-id": ({ id }) => `To identify an object, "${id}" must be an id, such as "title-card".`,
	"file.override-type": ({ at }) => `"${at}" changes an inherited object and can’t give it a type. Put new objects under "objects".`,
	"file.override-fill": ({ at }) => `"${at}" can’t have both "file" and "type". Remove "type" to show the file, or "file" to show a chart or a table.`,
	"file.override-fill-type": ({ at }) => `In "${at}", "type" must be "chart" or "table". To show an image or a video, remove "type" and use "file".`,
	"file.objects-array": ({ at }) => `"${at}" must be a list of objects in back-to-front order.`,
	"file.uninherited-order-id": ({ at, id }) => `"${at}" names "${id}", but no object is inherited here.`,
	"file.object-entry": ({ at }) => `"${at}" must be an object’s record or an inherited object’s id.`,
	"file.object-repeated": ({ id, at }) => `Object "${id}" appears more than once in "${at}".`,
	"file.object-owned-and-overridden": ({ id }) => `Object "${id}" appears under both "overrides" and "objects".`,
	"file.inherited-change": () => "Changes to an inherited object go under \"overrides\".",
	"file.own-camera": () => "A slide can’t have \"type\": \"camera\". Under the slide’s \"overrides\", change the master’s camera.",
	"file.own-world": () => "A slide can’t have \"type\": \"world\". Under the slide’s \"overrides\", change the master’s World.",
	"file.generation-in-theme": ({ id }) => `Object ${id} records how its image was made. A theme can have only the finished image.`,
	"file.text-model-in-theme": ({ id }) => `Object ${id} has a 3D model of its text. Only text on a slide can have one.`,
	"file.placeholder-boolean": ({ at }) => `"${at}.placeholder" must be true or false.`,
	"file.placeholder-layout": ({ at }) => `"${at}.placeholder-layout" must be a layout key.`,
	"file.theme-path": ({ at }) => `"${at}" must be a file path that is in the theme’s folder, isn’t hidden, isn’t manifest.json, and isn’t in the previews or example folder.`,
	"file.master-placeholder": ({ id }) => `Object ${id} is a placeholder. Only a layout can have placeholders.`,
	"file.placeholder-type": ({ id }) => `Object ${id} is a placeholder. Its type must be text, image, video, chart, or table.`,
	"file.placeholder-single-file": ({ at }) => `"${at}.file" is a placeholder’s sample. It must be one file.`,
	"file.id-mismatch": () => "The \"id\" value in the .md file’s frontmatter differs from the one in the .velc file.",
	"file.slide-marker-repeated": ({ id }) => `The .md file has more than one marker for slide "${id}".`,
	"file.slide-missing": ({ id }) => `The .md file has a marker for slide "${id}", but that slide isn’t in the .velc file.`,
	"file.slide-marker-missing": ({ id }) => `The .velc file has slide "${id}", but the .md file has no marker for it.`,
	"file.notes-repeated": ({ id }) => `The .md file has more than one notes block for slide "${id}".`,
	"file.text-block-repeated": ({ object, slide }) => `The .md file has more than one <!-- text: ${object} --> block for slide "${slide}".`,
	"file.paragraph-id-repeated": ({ name, id }) => `A paragraph in text block "${name}" repeats the id "${id}" of an earlier one. It is read as a new paragraph.`,
	"file.paragraph-id-misspelled": ({ comment, name }) => `"${comment}" in text block "${name}" is read as a note, not a paragraph id. A paragraph id goes at the end of the paragraph’s last line, as in <!-- id: k3x9a2 -->. An id starts with a lowercase letter, then has lowercase letters and digits with single hyphens between them.`,
	"file.paragraph-id-later": ({ id, name }) => `The id "${id}" in text block "${name}" is on a later paragraph of a list item. No step can name it there. A list item’s id goes at the end of its first paragraph.`,
	"file.span-key-unknown": ({ block, name, key }) => `A span in ${textBlockWords(block, name)} has "${key}". VelMora ignores that key because a span can have only "color", "font-weight", and "font-style".`,
	"file.span-value-invalid": ({ block, name, key, value }) => `A span in ${textBlockWords(block, name)} has "${key}" set to "${value}". VelMora ignores that value because ${spanRule(key)}`,
	"file.span-key-repeated": ({ block, name, key }) => `A span in ${textBlockWords(block, name)} has "${key}" more than once. VelMora ignores each one after the first.`,
	"file.media-type": ({ at, type, file }) => `"${at}" must be a supported ${type} file, not "${file}".`,
	"file.media-file": ({ file }) => `File "${file}" isn’t an image, a video, an audio file, or a GLB.`,
	"file.media-required": ({ type }) => `Object type ${type} needs a file.`,
	"file.key-drawn-without": ({ key, object }) => {
		if (key === "icon") return `Icon "${object}" shows no glyph because it has no "icon".`;
		if (key === "file") return `Video "${object}" shows an empty picture because it has no "file".`;
		return `Shape "${object}" is a rectangle because it has no "shape-type".`;
	},
	"file.model-file-required": () => "A model needs a GLB file.",
	"file.model-file-type": ({ file }) => `A model’s file must be a GLB, not "${file}".`,
	"file.web-video-url": ({ at }) => `"${at}" must be a YouTube or Vimeo video URL.`,
	"file.object-type": () => "Object type must be one of \"text\", \"table\", \"image\", \"video\", \"audio\", \"web-video\", \"shape\", \"path\", \"icon\", \"line\", \"group\", \"chart\", \"camera\", \"model\", \"light\", \"shadow-catcher\", \"floor\", or \"world\".",
	"file.camera-elsewhere": ({ id }) => `A camera’s id must be "camera", not "${id}".`,
	"file.camera-id-taken": ({ type }) => `Only the camera can have the id "camera", not an object of type ${type}.`,
	"file.world-elsewhere": ({ id }) => `The World’s id must be "world", not "${id}".`,
	"file.world-id-taken": ({ type }) => `Only the World can have the id "world", not an object of type ${type}.`,
	"file.parent-id": () => "\"parent\" must be an object’s id.",
	"file.3d-position": () => "A model, a light, or a shadow catcher needs \"position\": { x, y, z }.",
	"file.floor-parent": () => "A floor can’t have a parent.",
	"file.floor-position": ({ at }) => `"${at}": a floor moves only up and down, along "y".`,
	"file.light-key": ({ at, key, type }) => at ? `"${at}.${key}" isn’t a key for ${type} lights.` : `"${key}" isn’t a key for ${type} lights.`,
	"file.shape-key": ({ at, key, kind }) => at ? `"${at}.${key}" isn’t a key for ${kind} shapes.` : `"${key}" isn’t a key for ${kind} shapes.`,
	"file.object-key": ({ at, key, type }) => at ? `"${at}.${key}" isn’t a key for ${type} objects.` : `"${key}" isn’t a key for ${type} objects.`,
	"file.frame-height-auto-size": ({ at }) => `"${at}" can’t have a height. "auto-size" grows the box’s height to fit the text unless the box has a "text-path".`,
	"file.frame-width-auto-size": ({ at }) => `"${at}" can’t have a width. "auto-size" grows the box’s width to fit the text unless the box has a "text-path" or a "column-count" of 2 or more.`,
	"file.frame-height-table": ({ at }) => `"${at}" can’t have a height. A table’s rows set its height.`,
	"file.frame-width-table": ({ at }) => `"${at}" can’t have a width. A table’s columns set its width.`,
	"file.light-intensity": ({ at, type }) => {
		const light = `${type === "area" ? "an" : "a"} ${type} light needs "intensity" in watts.`;
		return at ? `"${at}": ${light}` : capitalize(light);
	},
	"file.3d-parent": () => "\"parent\" must be the id of a model or a light.",
	"file.parent-node-without-parent": () => "\"parent-node\" needs \"parent\". It names a node of the parent.",
	"file.boolean": ({ at }) => `"${at}" must be true or false.`,
	"file.frontmatter-missing": () => "The .md file must begin with YAML frontmatter.",
	"file.frontmatter-unclosed": () => "The .md file’s frontmatter has no closing --- line.",
	"file.frontmatter-too-long": ({ limit }) => `The .md file’s frontmatter can be at most ${englishNumber(limit)} characters long.`,
	"file.frontmatter-fence-spaces": () => "The .md file’s frontmatter has a --- line that ends in spaces or tabs. Remove them.",
	"file.frontmatter-carriage-returns": () => "The .md file’s frontmatter has a line that ends in a carriage return alone. Save the file with LF or CRLF line endings.",
	"file.section-heading": ({ id }) => `Section "${id}" needs one heading line under its marker, such as # Name.`,
	"file.section-heading-comment": ({ id, line }) => `Section "${id}" has a comment in its heading line. Remove it from "${line}".`,
	"file.section-repeated": ({ id }) => `Section "${id}" appears more than once.`,
	"file.marker-outside-slide": () => "A text or notes marker isn’t under a slide marker. Move it under the slide it belongs to.",
	"file.slide-outside-section": ({ id }) => `Slide "${id}" comes before the first section. Once there are sections, every slide must be in one.`,
	"file.frontmatter-one-line": ({ key }) => `"${key}" in the .md file’s frontmatter must be on one line.`,
	"file.frontmatter-twice": ({ key }) => `"${key}" appears more than once in the .md file’s frontmatter.`,
	"file.frontmatter-escape": ({ key }) => `"${key}" in the .md file’s frontmatter has an invalid YAML escape sequence.`,
	"file.frontmatter-form": ({ key }) => `"${key}" in the .md file’s frontmatter must be written as "${key}: value".`,
	"file.frontmatter-plain": ({ key, quoted }) => `"${key}" needs its value in quotes, as in ${quoted}.`,
	"file.format-version": ({ at, readable }) => `"${at}" must be a version in quotes, such as "${readable}".`,
	"file.newer-minor-content": ({ kind }) => `This ${kind} uses features from a newer VelMora. They’re kept as they are.`,
	"file.rounded-number": () => "Some numbers in this presentation have more than six decimal places. VelMora rounds them to six.",
	"file.respelled-markdown": ({ written, rewritten }) => `VelMora writes ${JSON.stringify(written)} as ${JSON.stringify(rewritten)} in the part it returns. Copy the next edit’s "old" from the part. If a punctuation mark should show as itself, put a backslash before it.`,
	"file.respelled-chart-number": ({ written, rewritten }) => `VelMora writes ${JSON.stringify(written)} as ${JSON.stringify(rewritten)} in the part it returns. Copy the next edit’s "old" from the part. In a chart’s numbers, a comma groups the digits. A period marks decimals.`,
	"file.issue-count-limit": ({ count }) => `VelMora leaves out ${englishNumber(count)} more ${count === 1 ? "issue" : "issues"}.`,
	"file.uuid": ({ at }) => `"${at}" must be a lowercase UUID.`,
	"file.theme-key": ({ at }) => `"${at}" must be a theme key, such as "basic". A theme’s key is its folder’s name in the presentation’s themes folder.`,
	"file.scheme-name": ({ at }) => `"${at}" must be a scheme name.`,
	"file.file-path": ({ at }) => `"${at}" must be a file path in the presentation’s or the theme’s folder.`,
	"file.marker-id": ({ marker, id }) => `In a ${marker} marker, "${id}" must be an id, such as "title-card".`,
	"file.marker-line-break": ({ marker }) => `The ${marker} marker must end with a line break.`,
	"file.marker-unsupported": ({ line }) => `VelMora can’t read "${line}" because a marker in the .md file needs no closing marker. Delete the closing marker.`,
	"file.marker-invalid": ({ line }) => `VelMora can’t read "${line}" because a marker has a line of its own and is written in lowercase in one of the forms <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro -->, or <!-- notes -->. Correct the marker.`,
	"file.code-block-unclosed": () => "Every marker after this line is part of the code because the code block that starts here isn’t closed. Close it before the next marker.",
	"file.block-too-long": ({ limit }) => `The block that starts here can be at most ${englishNumber(limit)} characters long.`,
	"file.merge-conflict": () => "A merge conflict starts here. Keep the lines you want and delete the <<<<<<<, =======, and >>>>>>> lines.",
	"file.words-before-slide": () => "Text before the first slide marker isn’t part of any slide. Move it under a slide’s text or notes marker.",
	"file.words-outside-slide": () => "Text outside a slide block isn’t part of any slide. Move it under a slide’s text or notes marker.",
	"file.text-outside-blocks": ({ id }) => `Slide "${id}" has text outside its text and notes markers.`,
	"file.record-keys": ({ at, unknown, missing }) => {
		return `"${at}" ${[...unknown.length > 0 ? [`has unknown ${unknown.length === 1 ? "key" : "keys"} ${quotedKeyList(unknown)}`] : [], ...missing.length > 0 ? [`is missing ${quotedKeyList(missing)}`] : []].join(" and ")}.`;
	},
	"file.in-field": ({ at, reason }, word) => `${at ? `"${at}": ` : ""}${word(reason)}`,
	"file.in-file": ({ file, reason }, word) => `${file}: ${word(reason)}`,
	"file.newer-format": ({ kind, declared, readable }) => `This ${kind} uses format "${declared}". This version of VelMora reads format ${readable}. Update VelMora to open it.`,
	"file.incomplete": ({ file }) => `Couldn’t read ${file} because it’s empty or incomplete.`,
	"file.waiting-icloud": ({ file }) => `Waiting for iCloud to download ${file}…`,
	"file.not-downloaded": ({ file }) => `${file} isn’t downloaded. Try again once it is.`,
	"file.read-failed": ({ file }) => `Couldn’t read ${file}.`,
	"file.not-utf8": ({ file }) => `${file} isn’t UTF-8 text. Save it as UTF-8.`,
	"file.pair-read-failed": ({ file }) => `Couldn’t read ${file} or its .md file.`,
	"file.pair-unreadable": () => "Couldn’t read the presentation’s files.",
	"file.pair-changed": () => "The presentation’s files changed during the check. Check them again.",
	"file.presentation-missing": ({ folder }) => `Waiting for presentation.velc in “${folder}”…`,
	"file.pair-file-missing": ({ folder, file }) => `“${folder}” has no “${file}”.`,
	"file.presentation-renamed": ({ file, name }) => `Rename “${file}” to “${name}”.`,
	"file.duplicates": ({ files, name }) => `The folder has ${englishList(files.map((file) => `“${file}”`))}. Keep one and name it “${name}”.`,
	"file.saved-version": ({ presentation }) => `VelMora opens saved versions only from their presentation. Open “${presentation}” and choose a version in Version history.`,
	"file.nested-presentation": ({ presentation, outer }) => `VelMora can’t open “${presentation}” while it is inside “${outer}”. Move the “${presentation}” folder out of “${outer}”, then open it.`,
	"file.folder-missing": ({ folder }) => `“${folder}” can’t be found.`,
	"file.inside-presentation": ({ presentation }) => `VelMora can’t create a presentation inside “${presentation}”. Choose a folder outside it.`,
	"file.name-too-long": ({ name }) => `“${name}” is too long for a folder’s name. Choose a shorter one.`,
	"file.location-not-folder": ({ location }) => `The presentation’s location isn’t a folder: ${location}`,
	"file.exists-in": ({ name, folder }) => `A file or folder named “${name}” already exists in ${folder}.`,
	"file.unsupported-drive": ({ format }) => `VelMora can’t create presentations on ${format} drives. Choose a folder on ${thisComputer()}.`,
	"file.unavailable": ({ state, kind, path, reason }, word) => `${FILE_KIND_WORDS[kind]} “${path}” ${state === "missing" ? "is missing" : "can’t be read"}.${reason ? ` ${word(reason)}` : ""}`,
	"file.linked": ({ path }) => `VelMora can’t read “${path}” because it’s a link. Replace the link with a copy of the original.`,
	"file.spelled-otherwise": ({ kind, path, listed }) => `${FILE_KIND_WORDS[kind]} “${path}” is named “${listed}” on disk. It’s missing on systems that tell capitals and accents apart. Make the two names match.`,
	"file.model-too-large": ({ model }) => `3D model “${model}” is too large to show.`,
	"file.model-extension": ({ model, extension }) => `3D model “${model}” can’t be shown because it uses the glTF extension ${extension}. Export the model without it.`,
	"file.model-version": ({ model }) => `3D model “${model}” isn’t a glTF 2 file. Export it as glTF 2.`,
	"file.fill-spelling": ({ at }) => `"${at}" must be a color, "none", or a gradient whose stops name their colors.`,
	"file.property-required": ({ at }) => `"${at}" is required.`,
	"file.property-unknown": ({ at }) => `"${at}" isn’t an object key.`,
	"file.motion-seed": ({ at }) => `"${at}.seed" applies only when "${at}.order" is "random".`,
	"file.motion-delivery": ({ at }) => `"${at}.delivery" applies only when "${at}.based-on" is "paragraph".`,
	"file.transition-delay": ({ at }) => `"${at}.delay" applies only when "${at}.start" is "automatically".`,
	"file.motion-delivered": ({ at, key }) => `"${at}.${key}" doesn’t apply when "${at}.delivery" is "by-paragraph".`,
	"file.background-record": ({ at }) => `"${at}" must be a background record.`,
	"file.background-key": ({ at }) => `"${at}" isn’t a background key.`,
	"file.background-null": ({ at, key }) => `"${at}.${key}" can’t be null.`,
	"file.background-image": ({ at }) => `"${at}.image.file" must be a file in the presentation’s media or generated folder.`,
	"file.background-generation-in-theme": ({ at }) => `"${at}" records how the background image was made. A theme can have only the finished image.`,
	"file.background-type": ({ at, file }) => `"${at}" must be a supported image file, not "${file}".`,
	"file.soundtrack-type": ({ at, file }) => `"${at}" must be a supported audio file, not "${file}".`,
	"file.light-type": ({ at, words }) => `"${at}.light-type" must be ${wordsChoice(words)}.`,
	"file.rotation-mode": ({ at }) => `"${at}.rotation-mode" must be "quaternion" or left out.`,
	"file.transition-key": ({ at, key }) => `"${at}.${key}" is only available for ${TRANSITION_KEY_WORDS[key]}.`,
	"file.constraint-list": ({ at }) => `"${at}" must be a list of constraints.`,
	"file.constraint-repeated": ({ at, id }) => `"${at}": "${id}" is already another constraint’s id.`,
	"file.spelled": ({ at, spelling }) => `"${at}" must be spelled "${spelling}".`,
	"file.parameter-spelled": ({ at, parameter, spelling }) => `"${at}": "${parameter}" must be spelled "${spelling}".`,
	"file.curve-name": ({ at, name }) => `"${at}": "${name}" must name an object and a parameter, such as "card.opacity".`,
	"file.repeat-loop": ({ at }) => `"${at}" can’t be "ping-pong". This loop plays only forward. Use "repeat".`,
	"file.trim-end": ({ at }) => `"${at}.end" must be after its start.`,
	"file.object-name-text": () => "Object name must be text or null.",
	"file.stable-id": ({ at }) => `"${at}" must be an id, such as "title-card".`,
	"file.line-bend": ({ limit }) => `"bend" must be a number within ±${limit}.`,
	"file.quaternion": ({ at }) => `"${at}" in quaternion mode must be { w, x, y, z }.`,
	"file.quaternion-zero": ({ at }) => `"${at}" can’t have "w", "x", "y", and "z" all at 0. For no rotation, set "w" to 1.`,
	"file.euler-w": ({ at }) => `"${at}.w" is only for quaternion mode. Remove it, or set "rotation-mode" to "quaternion".`,
	"file.reasons": ({ reasons }, word) => reasons.map(word).join(" "),
	"file.array": ({ at }) => `"${at}" must be a list.`,
	"file.collaborator-value": ({ key }) => `A collaborator set "${key}" to a value VelMora can’t read. The value isn’t saved.`
};
/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
	duration: "a transition that plays",
	interpolation: "carry-over and scroll",
	match: "carry-over",
	direction: "push, scroll, move-in, reveal, and wipe",
	color: "fade-through-color"
};
const FILE_KIND_WORDS = {
	image: "Image",
	video: "Video",
	audio: "Audio",
	poster: "Poster",
	"poster-frame": "The poster frame of",
	font: "Font",
	model: "3D model"
};
function spanRule(key) {
	if (key === "color") return "\"color\" must be a color role or a hex color.";
	if (key === "font-weight") return "\"font-weight\" must be a multiple of 100 from 100 to 900.";
	return "\"font-style\" must be \"normal\". Italic words go between asterisks.";
}
// packages/core/src/messages/english/scenes.ts
/**
* What a slide can’t draw as its files say, advice about its layout, links and repeaters.
*/
const sceneMessages = {
	"scene.model-file": ({ id }) => `Model ${id} has no model file.`,
	"scene.audio-file": ({ id }) => `Audio object ${id} has no audio file.`,
	"scene.web-video-url": ({ id }) => `Web video ${id} has no URL.`,
	"scene.missing-text": ({ id, type }) => {
		return `${type === "table" ? "Table" : type === "shape" ? "Shape" : "Text object"} ${id} has no text.`;
	},
	"scene.text-style-undeclared": ({ style }) => `The master has no text style "${style}".`,
	"scene.field-unknown": ({ name }) => `Field "${name}" doesn’t exist and is shown as written.`,
	"scene.field-unresolved": ({ name }) => `Field "${name}" has no value and is shown as written.`,
	"scene.markdown-table": ({ id }) => `In ${id}, VelMora shows a Markdown table as plain text. Move the rows into a table.`,
	"scene.markdown-task-list": ({ id }) => `In ${id}, VelMora shows a task-list box such as "[ ]" as plain text. Delete each box.`,
	"scene.markdown-math": ({ id }) => `In ${id}, VelMora shows math between $ signs as plain text. Delete the $ signs and move the math into a LaTeX formula.`,
	"scene.extra-table-lengths": ({ count, tracks }) => tracks === "columns" ? `The table has ${count} ${count === 1 ? "column" : "columns"}. The extra column widths are ignored.` : `The table has ${count} ${count === 1 ? "row" : "rows"}. The extra minimum row heights are ignored.`,
	"scene.color-needs-svg": ({ id }) => `Image ${id} isn’t an SVG drawing. Its color doesn’t apply.`,
	"scene.role-undeclared": ({ role }) => `The scheme has no color role "${role}".`,
	"scene.literal-color-role": ({ value, role }) => `"${value}" is the scheme’s "${role}" color. Use "${role}" if the color should change with the theme.`,
	"scene.literal-own-text-size": ({ style, size }) => `Text style "${style}" already sets the text’s font size to ${size}. Remove "font-size" so the size changes with the theme.`,
	"scene.3d-parent": ({ id, parent, kind }) => `${id} can’t move with ${parent}. Only a model or a light ${placeWords(kind)} can be another object’s parent.`,
	"scene.3d-parent-cycle": ({ id, parent }) => `${id} and its parent ${parent} form a loop. ${id} moves on its own.`,
	"scene.aim-cycle": ({ id, target }) => `Model ${id} can’t aim at ${target}. ${target} moves with it.`,
	"scene.aim-target": ({ id, target, kind }) => `Model ${id} can aim only at a model, a light, or the camera ${placeWords(kind)}, not at ${target}.`,
	"scene.aim-node": ({ id, node }) => `Model ${id} has no node “${node}”. The Aim set to that node has no effect.`,
	"scene.aim-target-node": ({ target, node, id }) => `${target} has no node “${node}”. Model ${id} aims at ${target} as a whole.`,
	"scene.position-target": ({ target, kind }) => `The camera can follow only a model or a light ${placeWords(kind)}, not ${target}.`,
	"scene.position-target-node": ({ target, node }) => `${target} has no node “${node}”. The camera follows ${target} as a whole.`,
	"scene.parent-node": ({ parent, node, id }) => `${parent} has no node “${node}”. ${id} moves with ${parent} as a whole.`,
	"scene.override-uninherited": ({ id, kind }) => `${id} isn’t an inherited object ${placeWords(kind)}. Its override is kept but ignored.`,
	"scene.removal-kept": ({ id, kept }) => `${id} is the master’s ${fixedObject(kept)} and can’t be removed. Its override is kept but ignored.`,
	"scene.override-glb": ({ id }) => `The file override for ${id} is ignored because it isn’t a GLB.`,
	"scene.override-audio": ({ id }) => `The file override for ${id} is ignored because it isn’t supported audio.`,
	"scene.override-media": ({ id }) => `The file override for ${id} is ignored because it isn’t a supported image or video.`,
	"scene.override-not-media": ({ id }) => `${id} isn’t a media object. Its file override is ignored.`,
	"scene.override-fill-type": ({ id }) => `${id} isn’t an image, video, chart, or table placeholder. Its type override is ignored.`,
	"scene.override-web-video": ({ id }) => `The "url" override for ${id} is ignored because it isn’t a supported web video.`,
	"scene.override-not-web-video": ({ id }) => `${id} isn’t a web video. Its "url" override is ignored.`,
	"scene.override-with-url": ({ key, id }) => `"${key}" on web video ${id} is ignored. Override it together with "url".`,
	"scene.override-property": ({ key, type, id }) => `"${key}" is ignored because ${type} ${id} has no such key.`,
	"scene.override-invalid": ({ key, id, reason }, word) => `"${key}" on ${id} is invalid and ignored. ${word(reason)}`,
	"scene.retype-failed": ({ id, type, reason }, word) => `${id} couldn’t become ${RETYPE_TARGET_WORDS[type]}. ${word(reason)}`,
	"scene.in-object": ({ id, reason }, word) => `Object ${id}: ${word(reason)}`,
	"scene.table-cell-limit": ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
		const cells = `${englishNumber(rows * columns)} cells, but it can have at most ${englishNumber(maximum)}`;
		const firstRows = shownRows === 1 ? "first row" : `first ${englishNumber(shownRows)} rows`;
		const shown = shownColumns < columns ? `Only the first ${englishNumber(shownColumns)} columns of its ${firstRows} show.` : `Only its ${firstRows} ${shownRows === 1 ? "shows" : "show"}.`;
		const advice = table.type === "chart" ? "Remove rows or columns to show the whole chart." : "Delete rows or columns to show the whole table.";
		return `${tableSubject(table)} has ${cells}. ${shown} ${advice}`;
	},
	"scene.area-point-limit": ({ series, shownSeries, ...chart }) => `${tableSubject({
		...chart,
		type: "chart"
	})} shows only the first ${englishNumber(shownSeries)} of ${englishNumber(series)} series because they cross zero in too many places. Remove columns to show the whole chart.`,
	"scene.chart-cell-no-value": ({ words, row, column, others, example, ...chart }) => {
		const cell = `${tableSubject({
			...chart,
			type: "chart"
		})} can’t use "${words}" in row ${row}, column ${column} as a number.`;
		const alike = others === 1 ? " One other cell has the same problem." : ` ${englishNumber(others)} other cells have the same problem.`;
		const advice = example ? `Retype the number like ${example}.` : "In the Markdown, write numbers with a period for decimals and nothing between the thousands, as in 1500.3.";
		return `${cell}${others > 0 ? alike : ""} ${advice}`;
	},
	"scene.chart-cell-scale": ({ words, row, column, other, ...chart }) => `${tableSubject({
		...chart,
		type: "chart"
	})} draws "${words}" in row ${row}, column ${column} to the same scale as "${other}". Write all numbers the same way and in the same unit.`,
	"scene.chart-cell-loss": ({ words, row, column, ...chart }) => `${tableSubject({
		...chart,
		type: "chart"
	})} has no slice for "${words}" in row ${row}, column ${column}, because a slice can’t show a loss. Choose another type of chart to show it.`,
	"scene.effect-size-limit": ({ place, id, step, effect, value, maximum }) => {
		const isBlur = effect === "blur";
		const thing = `${isBlur ? "the blur" : "the shadow size"} of ${place === "background" || !id ? "the background image" : `object ${id}`}`;
		const shown = englishMeasure(value);
		return `At this slide size, ${thing} ${place === "start" ? `has an initial value of ${shown} but is` : `is set to ${shown}${place === "step" && step ? ` in step ${step}` : ""} but`} drawn at ${englishMeasure(maximum)}. Make the ${isBlur ? "blur" : "shadow"} smaller or the slide larger.`;
	},
	"scene.not-on-slide": ({ id }) => `${id} isn’t an object on this slide.`,
	"scene.object-count-limit": ({ limit }) => `A slide has room for ${limit} objects from repeaters and charts. This change would need more.`,
	"scene.object-count-left-out": ({ id, limit }) => `Object ${id} makes no copies because a slide has room for only ${limit} objects from repeaters and charts. Make fewer copies on this slide.`,
	"scene.own-collision": ({ id }) => `The slide’s object "${id}" isn’t drawn because an inherited object has the same id.`,
	"scene.text-mask": ({ id }) => `Shape ${id} can’t be a mask because it has text. A mask is a path or a shape without text.`,
	"scene.root-mask": ({ id }) => `${id} clips nothing because it isn’t in a group. A mask clips the objects after it in its group.`,
	"scene.text-block-missing": ({ id, slide }) => `The .md file has no words for ${id} on slide ${slide}. The object shows no words.`,
	"scene.text-block-theme": ({ id, slide }) => `Text block ${id} on slide ${slide} names an object that shows the theme’s own words. Edit them in the layout or master.`,
	"scene.text-block-unbound": ({ id, slide, placeholders }) => {
		const ignored = `Text block "${id}" names no text object on slide ${slide}. The block is kept but ignored.`;
		if (placeholders.length === 0) return ignored;
		return `${ignored} The layout’s ${placeholders.length === 1 ? "placeholder is" : "placeholders are"} ${englishList(placeholders)}.`;
	},
	"scene.text-in-default-box": ({ id, layout, placeholders }) => {
		return `The words under "${id}" show in the master’s default text box because layout "${layout}" has no text placeholder "${id}". ${placeholders.length > 0 ? `Move them under the empty placeholder ${englishChoice(placeholders)}.` : "Move them under a new id and add a text object with that id to the slide’s velc part."}`;
	},
	"scene.group-order": () => "A group’s objects were moved together in the back-to-front order.",
	"scene.group-root": ({ id, reason, depth }) => {
		return `Object ${id} ${reason === "depth" ? `is inside more than ${depth} groups` : reason === "cycle" ? "is in groups that contain one another" : "has an invalid parent"}. VelMora places it outside every group.`;
	},
	"scene.order-unknown": ({ id, kind }) => `"${id}" in "objects" is ignored because it isn’t an object ${placeWords(kind)}.`,
	"scene.line-plane": ({ id, target, tilted }) => {
		return `Line ${id} isn’t drawn because ${{
			target: `${target} tilts with its group and the line doesn’t`,
			line: `it tilts with its group and ${target} doesn’t`,
			both: `the line and ${target} tilt with different groups`
		}[tilted]}.`;
	},
	"scene.line-target": ({ id, target, kind }) => `Line ${id} isn’t drawn because it can’t attach to ${target} ${placeWords(kind)}.`,
	"scene.link-inactive": ({ reason }, word) => `${word(reason)} The link is kept but inactive.`,
	"scene.link-slide-unknown": ({ slide }) => `Slide "${slide}" isn’t in this presentation. The link is kept but inactive.`,
	"scene.text-motion": ({ id, property }) => `Object ${id} has no text. Only a text object or a shape with text can have "${property}".`,
	"scene.path-delivery": ({ id }) => `Text ${id} runs as one line on a path. Its “Delivery” can’t be “By paragraph”.`,
	"scene.path-extrusion": ({ id }) => `VelMora can’t build text ${id} in 3D because the text is on a path.`,
	"scene.picture-out-of-date": ({ id }) => `The picture of image ${id} is out of date. Render it in VelMora.`,
	"scene.picture-not-rendered": ({ id }) => `Image ${id} has code but no picture. Render it in VelMora.`,
	"scene.picture-code-prompt-key": ({ id, key }) => `Image ${id} can’t use "${key}" because it is made from code.`,
	"scene.picture-fingerprint-alone": ({ id }) => `Image ${id} can’t use "built-from" because it has no code.`,
	"scene.picture-code-backslash": ({ id, commands }) => {
		return `The code of image ${id} has ${commands.length === 1 ? "a control character" : "control characters"} where ${`${englishList(commands.map(quotedId))} ${commands.length === 1 ? "was" : "were"} meant`} because one backslash before b, f, n, r, or t makes a control character in JSON. Write each backslash in the code twice, as in "\\${commands[0]}".`;
	},
	"scene.loops-misaligned": ({ ids }) => `${SHOW_STOP_SENTENCE} The loops of ${englishList(ids)} don’t line up. Change one step’s “Loop start”.`,
	"scene.loops-misaligned-followed": ({ ids, others = [] }) => {
		const followed = englishList(ids);
		const isOne = ids.length === 1;
		const actions = others.length === 0 ? `${isOne ? "Its Action has a length" : "Their Actions have lengths"} the show can’t loop.` : `${isOne ? "Its Action doesn’t" : "Their Actions don’t"} line up with the ${others.length === 1 ? "loop" : "loops"} of ${englishList(others)}.`;
		return `${SHOW_STOP_SENTENCE} The camera follows ${followed}. ${actions} Change the “Clip scale” of ${followed}.`;
	},
	"scene.travel-in-loop": ({ ids }) => {
		const action = ids.length === 1 ? "plays an Action whose speed follows how far the model travels" : "play Actions whose speed follows how far each model travels";
		return `${SHOW_STOP_SENTENCE} ${englishList(ids)} ${action}. Clear the “Loop start” of each step whose loop moves ${englishChoice(ids)}.`;
	},
	"scene.camera-spring-unsettled": () => `${SHOW_STOP_SENTENCE} The camera’s spring is too slow to settle. Shorten the spring’s “Response” in Base.`,
	"layout.slide-gone": () => "The slide is no longer in the presentation.",
	"layout.own-background": () => "A slide with its own background can’t become a layout. A layout uses the theme’s background.",
	"layout.contrast": ({ id, ratio, required }) => `Text in ${id} has ${ratio}:1 contrast and needs ${required}:1.`,
	"layout.enlarged": ({ id, scale, poster }) => `${poster ? "The poster of" : "Image"} ${id} is shown at ${scale}× its resolution.`,
	"layout.alt-text": ({ id, type }) => `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? "3D model"} ${id} needs alt text.`,
	"layout.values-without-room": ({ id }) => `Some values in ${id} have no room. Make the chart larger or its text smaller.`,
	"layout.rows-without-room": ({ id }) => `${id} has too many rows and covers text below it. Delete rows or divide the table between two slides.`,
	"layout.right-to-left-path": ({ id }) => `On a view link, Safari and every browser on iPhone and iPad show the right-to-left letters in ${id} out of order because the text follows a path.`,
	"layout.text-direction": ({ id, direction }) => direction === "rtl" ? `Text in ${id} is written right to left, but its "text-direction" is "ltr". Set it to "rtl".` : `Text in ${id} is written left to right, but its "text-direction" is "rtl". Set it to "ltr".`,
	"link.destination": () => "A link needs a destination without spaces or control characters.",
	"link.slide-id": () => "A slide link needs a slide’s id, such as \"intro\".",
	"link.webpage": () => "A webpage link needs a full URL that starts with http:// or https://.",
	"link.contact": () => "An email or phone link needs a destination.",
	"link.protocol": () => "Supported destinations are http, https, mailto, tel, and slide.",
	"link.scheme": () => "A link needs \"slide:\" and a slide’s id, such as \"slide:intro\", or a full URL, such as \"https://example.com\".",
	"link.url": () => "The link destination isn’t a valid URL.",
	"repeater.shape-text": ({ id }) => `A repeater can’t copy shape ${id} because it has text.`,
	"repeater.type": ({ type, id }) => `A repeater can’t copy ${type} ${id}. It copies only paths, shapes, icons, images, groups, and charts.`,
	"repeater.line-outside": ({ id, target }) => `${id} is attached to ${target} outside the group. A line in a repeated group can be attached only to objects inside it.`,
	"repeater.member": ({ id, type }) => {
		return `${type === "shape" ? `Shape ${id} has text. A repeated group` : `A repeated group can’t contain ${type} ${id}. It`} can contain only paths, shapes without text, icons, images, lines, groups, and charts.`;
	}
};
const RETYPE_TARGET_WORDS = {
	image: "an image",
	video: "a video",
	chart: "a chart",
	table: "a table"
};
const ALT_TEXT_TYPE_WORDS = {
	image: "Image",
	video: "Video",
	icon: "Icon",
	chart: "Chart"
};
// packages/core/src/messages/english/services.ts
/**
* The command-line tool, coding agents, exports, image generation and publishing.
*/
const serviceMessages = {
	"work.too-much": () => "This takes too long or needs too much memory. Try something smaller or simpler.",
	"format-command.unreadable": () => "The presentation couldn’t be read.",
	"format-command.layout-failed": () => "The slides couldn’t be laid out with their theme.",
	"format-command.changed": () => "The presentation changed while it was being formatted. Format it again.",
	"outside.no-program": ({ name }) => `No application on ${thisComputer()} opened “${name}”. Choose one for it in the system’s settings, then try again.`,
	"agent.endpoint-failed": () => "VelMora couldn’t open its connection for coding agents. Restart VelMora.",
	"output.files-changed": () => "One of the presentation’s files changed while it was being read. Try again.",
	"image-generation.no-prompt": () => "Add a prompt.",
	"image-generation.no-style": () => "Choose a style to restyle the image.",
	"image-generation.no-source": () => "Generate or choose an image first.",
	"image-generation.picture-code": ({ id }) => `VelMora can’t generate or restyle image ${id} because the image is made from code.`,
	"image-generation.no-transparency": ({ model, providers }) => `The image model “${model}” can’t make a transparent background. Choose an image model from ${englishChoice(providers)}. The image model you choose needs a key from its provider.`,
	"image-styles.invalid-file": () => "This isn’t a styles file VelMora reads. Choose a file exported from the style library.",
	"image-styles.empty-file": () => "A styles file needs at least one style.",
	"publication.invalid-request": () => "Invalid publication request.",
	"publication.upload-limit": () => "This presentation is too large to publish. The limit is 4 GB.",
	"publication.page-limit": () => "This presentation is too large to publish. Skip slides or remove animated 3D models, then publish.",
	"publication.file-list-limit": () => "This presentation has too many files to publish.",
	"publication.sign-in": () => "Sign in to VelMora to publish.",
	"publication.sign-in-again": () => "Sign in to VelMora again to publish.",
	"publication.invalid-account": () => "Invalid VelMora account.",
	"publication.verify-email": () => "Verify your VelMora email to publish.",
	"publication.account-verification-unavailable": () => "The account service is unavailable. Try again.",
	"publication.post-required": () => "Use POST for publication requests.",
	"publication.upload-id-used": () => "This upload was already used. Publish again.",
	"publication.upload-unavailable": () => "This upload is no longer available. Publish again.",
	"publication.upload-expired": () => "This upload expired. Publish again.",
	"publication.upload-incomplete": () => "The presentation couldn’t finish uploading. Publish again.",
	"publication.edition-refused": () => "This version of VelMora can’t publish this presentation. Update VelMora, then publish again.",
	"publication.font-unavailable": ({ family }) => `The publishing service doesn’t have the ${family} font yet. Publish again later.`,
	"publication.player-unavailable": () => "The publishing service doesn’t accept presentations from this version of VelMora. Use a released version to publish.",
	"publication.unavailable": () => "The publishing service is unavailable. Try again.",
	"publication.changed": () => "This account’s published presentations changed. Choose “Refresh”, then try again.",
	"publication.invalid-presentation": () => "Invalid presentation identity.",
	"publication.capacity": ({ limit }) => `This account can publish at most ${limit} ${limit === 1 ? "presentation" : "presentations"}. Delete a view link to publish another.`
};
// packages/core/src/messages/english/tables-and-paths.ts
const tableAndPathMessages = {
	"table.expected-one": () => "This block must be exactly one Markdown table.",
	"table.comment-after": () => "An HTML comment can’t follow a table. Move it into a text block, or remove it.",
	"table.expected-gfm": () => "This block isn’t one Markdown table with a header row and a divider row.",
	"table.excess-cells": ({ cells, columns }) => `This row has ${cells} ${cells === 1 ? "cell" : "cells"}. The table has ${columns} ${columns === 1 ? "column" : "columns"}.`,
	"table.too-many-cells": ({ maximum }) => `A table can have at most ${englishNumber(maximum)} cells.`,
	"table.no-cells": () => "A table needs at least one cell.",
	"table.unequal-rows": () => "Every table row must have the same number of cells.",
	"table.invalid-cell": () => "A cell must contain one line of text. Cells can’t be merged.",
	"table.cell-error": ({ row, column, reason }, word) => `Table row ${row}, column ${column}: ${word(reason)}`,
	"table.object-error": ({ row, column, reason, ...table }, word) => `${tableSubject(table)}, row ${row}, column ${column}: ${word(reason)}`,
	"path.geometry": ({ at }) => `"${at}" must be SVG path data whose coordinates from 0 to 1 span the object’s frame.`,
	"path.number": ({ offset }) => `Path data needs a number at character ${offset}.`,
	"path.non-finite": ({ offset }) => `Path data has a number at character ${offset} that’s too large.`,
	"path.arc-flag": ({ offset }) => `Path data needs an arc flag of 0 or 1 at character ${offset}.`,
	"path.too-long": ({ limit }) => `Path data can be at most ${englishNumber(limit)} characters long.`,
	"path.no-move": () => "Path data must start with a move command, M or m.",
	"path.no-command": () => "Path data has a number after a close command, Z or z. Put a command such as M or L before the number.",
	"path.command": ({ command }) => `Path data command "${command}" isn’t supported.`,
	"path.empty": () => "Path data draws nothing.",
	"path.points": ({ limit }) => `A path can have at most ${englishNumber(limit)} points.`
};
// packages/core/src/messages/english/themes.ts
const themeMessages = {
	"theme.invalid-font-role": ({ role }) => `"${role}" isn’t a font role.`,
	"theme.font-source-owned-by-app": ({ family }) => `Only the VelMora app can embed ${family} from ${thisComputer()}.`,
	"theme.font-files-required": ({ family }) => `${family} isn’t a font VelMora includes. Embed its font files in the theme to use it.`,
	"theme.invalid-color-role": ({ role }) => `"${role}" isn’t a color role.`,
	"theme.master-scheme-missing": ({ scheme }) => `This master has no scheme "${scheme}".`,
	"theme.invalid-text-mark": ({ mark }) => `"${mark}" isn’t a text mark.`,
	"theme.invalid-mark-property": ({ property }) => `"${property}" isn’t a key of a mark.`,
	"theme.invalid-text-style-property": ({ property }) => `"${property}" isn’t a text style key.`,
	"theme.unknown-master-setting": ({ type }) => `"${type}" isn’t a master setting.`,
	"theme.unknown-layout-setting": ({ type }) => `"${type}" isn’t a layout setting.`,
	"theme.layout-own-object-missing": ({ id }) => `The layout has no object "${id}" of its own.`,
	"theme.scheme-missing": ({ scheme }) => `The theme has no scheme "${scheme}".`,
	"theme.placeholder-type": () => "Only a text box, an image, a video, a chart, or a table can be made a placeholder.",
	"theme.placeholder-sample-replace": () => "To change a placeholder’s image or video, choose “Replace…”.",
	"theme.not-own-picture": ({ id }) => `The theme has no image or video "${id}" of its own.`,
	"theme.picture-location": () => "Artwork must be an image or video file in the theme’s folder.",
	"theme.layout-scheme-undefined": ({ layout, scheme }) => `Layout "${layout}" uses the scheme "${scheme}". The master has no such scheme.`,
	"theme.install-inside-destination": () => "A theme can’t be added from inside the folder it goes into.",
	"theme.already-installed": ({ name }) => `This presentation already has the theme “${name}”.`,
	"theme.package-mismatch": ({ file }) => `The theme’s files don’t match its package’s “manifest.json”. The first one that doesn’t match is “${file}”.`,
	"theme.example-entry": ({ entry }) => `“${entry}” isn’t part of a theme’s example presentation. The “example” folder can have only the files “presentation.velc” and “slides.md”, and the “media” and “generated” folders.`,
	"theme.example-folder": () => "“example” is a file, not a folder. The “example” folder can have only the files “presentation.velc” and “slides.md”, and the “media” and “generated” folders.",
	"theme.unlisted-folder": ({ folder }) => `“${folder}” has no file that “manifest.json” lists. A theme package can have only “manifest.json”, the files it lists, and the “previews” and “example” folders.`,
	"theme.previews-folder": () => "“previews” is a file, not a folder. The “previews” folder can have only “cover.jpg” and a “slides” folder with “1.jpg”, “2.jpg”, and so on.",
	"theme.invalid-preview": ({ entry }) => `“${entry}” isn’t one of a theme’s preview images. The “previews” folder can have only “cover.jpg” and a “slides” folder with “1.jpg”, “2.jpg”, and so on.`,
	"theme.reserved-name": ({ entry, name }) => `A theme package can’t have “${entry}” because it’s another spelling of “${name}”. Rename it.`,
	"theme.path-too-long": ({ entry }) => `The path of “${entry}” is too long. Use shorter names or fewer folders.`,
	"theme.move-interrupted": ({ source, transaction }) => `An interrupted layout move left ${source} in ${transaction}. Move it back or delete it.`,
	"theme.layout-missing": ({ layout }) => `The theme has no layout "${layout}".`,
	"theme.layout-unread": ({ layout, reason }, word) => `VelMora can’t read layout "${layout}".${reason ? ` ${word(reason)}` : ""}`,
	"theme.layout-scheme-stale": ({ layout, scheme }) => `Layout "${layout}" uses the scheme "${scheme}". The theme has no such scheme. Until it does, the slide shows the “light” scheme.`,
	"theme.scheme-stale": ({ scheme, shown }) => `The theme has no scheme "${scheme}". Until it does, the slide shows the “${shown}” scheme.`,
	"theme.layout-collision": ({ id }) => `Object "${id}" isn’t drawn because a master object has the same id. Under the layout’s "overrides", change the master’s object.`,
	"theme.layout-warning": ({ layout, reason }, word) => `Layout "${layout}": ${word(reason)}`,
	"theme-file.layout-key": ({ file, key }) => `${file}: "${key}" isn’t a layout key.`,
	"theme-file.format-version": ({ file, readable }) => `${file}: "velmora" must be a version in quotes, such as "${readable}".`,
	"theme-file.type": ({ file, type }) => `${file}: "type" must be "${type}".`,
	"theme-file.layout-camera": ({ file }) => `${file}: the master has the camera. A layout changes it under "overrides".`,
	"theme-file.layout-world": ({ file }) => `${file}: the master has the World. A layout changes it under "overrides".`,
	"theme-file.text-map": ({ file }) => `${file}: "text" must map object ids to their words.`,
	"theme-file.text-object": ({ file, id }) => `${file}: "text.${id}" names no text, table, chart, or shape of this file.`,
	"theme-file.text-value": ({ file, id }) => `${file}: "text.${id}" must be words.`,
	"theme-file.layout-order": ({ at }) => `"${at}" must list layout keys with none listed twice.`,
	"theme-file.order-unknown": ({ name, at }) => `"${name}" in "${at}" is ignored because the theme has nothing by that name.`,
	"theme-file.category-unknown": ({ at, category }) => `"${at}" is "${category}". VelMora has no such category and lists the theme under “Other”.`,
	"theme-file.file-scheme-undefined": ({ at, scheme }) => `"${at}" names a file for the scheme "${scheme}". The master has no such scheme.`,
	"theme-file.file-missing": ({ missing, files }) => `“${missing}” is missing from the theme’s folder. It is named in ${englishList(files)}.`,
	"theme-file.id-kept": () => "\"id\" can’t change. Please restore it to its original value.",
	"themes.unstable": ({ path, attempts, reason }, word) => `The themes folder ${path} kept changing during ${attempts} ${attempts === 1 ? "attempt" : "attempts"} to read it.${reason ? ` ${word(reason)}` : ""}`,
	"themes.unread": ({ path, reason }, word) => `Couldn’t read the themes folder ${path}.${reason ? ` ${word(reason)}` : ""}`,
	"themes.unreadable": () => "Couldn’t read the theme.",
	"themes.arriving": () => "Files for this presentation are still on their way. The slides appear once the files are here.",
	"discovery.moves-uninspected": ({ path, reason }, word) => `Couldn’t check ${path} for interrupted layout moves.${reason ? ` ${word(reason)}` : ""}`,
	"discovery.master-missing": ({ folder }) => `${folder}/ has no master.json whose "type" is "master".`,
	"discovery.master-invalid": ({ path, reason }, word) => `The theme’s master ${path} can’t be read.${reason ? ` ${word(reason)}` : ""}`,
	"discovery.format-marker": ({ readable }) => `"velmora" must be a version in quotes, such as "${readable}".`,
	"discovery.master-file": ({ path }) => `${path}: "type" must be "master".`,
	"discovery.layout-file": ({ path }) => `${path}: "type" must be "layout". Only master.json can be "master".`,
	"master.font-unused": ({ at }) => `"${at}" names a font family. No font role uses it.`,
	"master.same-font-family": ({ at, first, second }) => `"${at}": “${first}” and “${second}” count as one font family. List all its files under one of the two names.`,
	"master.font-family": ({ at }) => `"${at}" must be one valid font family name.`,
	"master.font-file": ({ at }) => `"${at}" must name an embedded .eot font file.`,
	"master.hex": ({ at }) => `"${at}" must be a hex color.`,
	"master.scheme-required": ({ scheme }) => `"schemes.${scheme}" is missing. The master’s "schemes" needs the keys "light" and "dark".`,
	"master.scheme-name": ({ scheme }) => `"schemes.${scheme}" has an invalid scheme name.`,
	"master.role-name": ({ at }) => `"${at}" isn’t a valid role name.`,
	"master.none-role": ({ at }) => `"${at}.none": "none" can’t be a color role. It means no paint.`,
	"master.brand-color-undefined": ({ at, name }) => `"${at}": the master has no brand color "${name}".`,
	"master.style-name": ({ name }) => `"text-styles.${name}" has an invalid style name.`,
	"master.color": ({ at }) => `"${at}" must be a color role or hex color.`,
	"master.entry-name": ({ at }) => `"${at}" has an invalid name.`,
	"master.one-line": ({ at }) => `"${at}" must be nonempty text on one line.`,
	"font.cut-short": () => "The font file is incomplete.",
	"font.not-opentype": () => "This isn’t an OpenType font.",
	"font.table-cut-short": ({ table }) => `The font’s ${table} table is incomplete.`,
	"font.collection-cut-short": () => "The font collection is incomplete.",
	"font.no-such-face": () => "The collection has no such face.",
	"font.tables-missing": () => "The font is missing the tables needed to embed it.",
	"font.embedded-cut-short": () => "The embedded font is incomplete.",
	"font.not-embedded": () => "This isn’t an embedded font.",
	"font.compressed": () => "VelMora can’t read compressed embedded fonts.",
	"font.one-face": () => "A font file must have only one face.",
	"font.not-served": () => "This isn’t a font file VelMora includes.",
	"font.system-only": ({ family }) => `${family} is licensed for its maker’s system only.`,
	"font.view-and-print": ({ family }) => `${family} may only be embedded for viewing and printing.`,
	"font.bitmaps-only": ({ family }) => `${family} may only be embedded as bitmaps.`,
	"font.restricted": ({ family }) => `${family} may not be embedded.`,
	"font.embedding-unknown": ({ family }) => `${family} doesn’t say whether it may be embedded.`
};
// packages/core/src/messages/expected-value.ts
/**
* What a refused value should have been: the `expected` value of "format.must-be". Which phrase says what is the same
* in every language; the phrases are each language's own.
*/
function expectedValueWords(expected, phrases, word) {
	switch (expected.kind) {
		case "number": {
			const { minimum = -1e400, maximum = 1e400 } = expected;
			const range = numberRangeWords(minimum, maximum, phrases, expected.exact);
			if (!expected.whole) return range;
			return minimum !== -1e400 || maximum !== 1e400 ? phrases.wholeNumberIn(range, minimum, maximum) : phrases.wholeNumber;
		}
		case "boolean": return phrases.trueOrFalse;
		case "null": return "null";
		case "words": return phrases.oneOf(expected.words.map(quotedId));
		case "text": return expected.describe ? word(description(expected.describe)) : phrases.text;
		case "record": return expected.keys ? `{ ${expected.keys.join(", ")} }` : phrases.record;
		case "list": {
			const { minimum, maximum = 1e400 } = expected;
			if (minimum === 0 && maximum === 1e400) return phrases.list;
			return phrases.listOf(numberRangeWords(minimum, maximum, phrases), minimum, maximum);
		}
		case "any-of": return phrases.anyOf(expected.of.map((each) => expectedValueWords(each, phrases, word)));
	}
}
function numberRangeWords(minimum, maximum, phrases, exact = false) {
	const written = (value) => sentenceNumber(value, phrases.language);
	if (minimum === -1e400 && maximum === 1e400) return phrases.anyNumber;
	if (minimum === maximum) return written(minimum);
	const above = openBound(minimum, "least", exact);
	const below = openBound(maximum, "most", exact);
	if (above === void 0 && below === void 0) {
		if (maximum === 1e400) return phrases.orMore(written(minimum));
		return minimum === -1e400 ? phrases.orLess(written(maximum)) : phrases.fromTo(written(minimum), written(maximum));
	}
	const isAlone = minimum === -1e400 || maximum === 1e400;
	const lower = () => above === void 0 ? phrases.atLeast(written(minimum), isAlone) : phrases.moreThan(written(above), isAlone);
	const upper = () => below === void 0 ? phrases.atMost(written(maximum), isAlone) : phrases.lessThan(written(below), isAlone);
	if (isAlone) return maximum === 1e400 ? lower() : upper();
	return phrases.bothEnds(lower(), upper());
}
/** The message that describes a kind of text. It completes a sentence after "must be". */
function description(describe) {
	return { code: describe };
}
/**
* The number that a range leaves out, where its bound stands for "more than" or "less than". Ranges hold their own
* bounds, so "more than 0" is kept as the nearest number inside it: a millionth off, or the next double in exact ranges.
*/
function openBound(bound, side, exact = false) {
	if (!Number.isFinite(bound)) return void 0;
	const inward = side === "least" ? 1 : -1;
	const excluded = exact ? doubleBeside(bound) : Math.round(bound * 1e6 - inward) / 1e6;
	return (exact ? (bound - excluded) * inward > 0 : Math.round(excluded * 1e6) % 1e3 === 0 && Math.round(bound * 1e6) / 1e6 === bound) ? excluded + 0 : void 0;
}
/** The short number that the double stands right beside, or the double itself. */
function doubleBeside(bound) {
	if (Math.abs(bound) === Number.MIN_VALUE) return 0;
	const short = Number(bound.toPrecision(15));
	return Math.abs(bound - short) <= Math.abs(short) * Number.EPSILON ? short : bound;
}
// packages/core/src/messages/english/author-messages.ts
/**
* Every problem and refusal in English: the words of issues and errors in logs, in `velc` and for coding agents, and
* the measure for all other languages.
*
* Names that people gave and names of controls stand in curly quotes, keys and values of files in straight ones. A
* sentence says what is wrong, then what to do about it.
*/
const AUTHOR_MESSAGES = {
	"internal.unexpected": () => "Something went wrong.",
	"format.must-be": ({ at, expected }, word) => `${at ? `"${at}"` : "The value"} must be ${expectedValueWords(expected, englishExpectedValues, word)}.`,
	"format.style-none": () => "\"none\" can’t be a style. To use no style, don’t set one.",
	"format.unknown-key": ({ key, at }) => at ? `"${key}" isn’t a key VelMora reads in "${at}".` : `"${key}" isn’t a key VelMora reads here.`,
	"format.missing-key": ({ key, at }) => at ? `"${key}" is missing from "${at}".` : `"${key}" is missing.`,
	"format.requires-key": ({ at, key, needs }) => `"${at ? `${at}.` : ""}${key}" needs "${needs}" beside it.`,
	"format.map-key": ({ at, key, describe }, word) => `"${key}"${at ? ` in "${at}"` : ""} must be ${word(description(describe))}.`,
	"format.any-of": ({ reasons }, word) => reasons.map(word).join(" Or "),
	"format.repeated": ({ at, value }) => `"${at}": "${value}" appears more than once.`,
	"json.syntax": ({ file, line, column }) => `${file} isn’t valid JSON${line ? ` at line ${line}, column ${column}` : ""}.`,
	"json.not-finite": ({ file, at }) => at ? `${file}: "${at}" must be a finite number.` : `${file}: the value must be a finite number.`,
	"json.too-deep": ({ file, levels }) => `${file} has values nested more than ${englishNumber(levels)} levels deep.`,
	"json.key-twice": ({ file, at }) => `${file}: "${at}" is written twice.`,
	"json.not-object": ({ file }) => `${file} must be one record.`,
	"json.merge-conflict": ({ file, line }) => `${file} has a merge conflict at line ${line}. Keep the lines you want and delete the <<<<<<<, =======, and >>>>>>> lines.`,
	"field.invalid-name": () => "A field needs a lowercase name.",
	"field.footer-one-line": () => "Footer must be one line with no control characters or line breaks.",
	"field.invalid-date": () => "Date must be a valid calendar date in YYYY-MM-DD form.",
	"field.invalid-locale": () => "The presentation’s language (\"locale\") must be a language tag, such as \"sv\" or \"sv-SE\".",
	"field.locale-required": () => "VelMora can’t remove the presentation’s language (\"locale\") because every presentation has one. Set it to a language tag, such as \"en-US\" or \"sv-SE\".",
	"field.unsupported-locale": ({ locale }) => `VelMora can’t write dates in the presentation’s language, "${locale}". Date fields show the date in US English.`,
	"name.empty": () => "Enter a name.",
	"folder.drive-full": () => "The drive is full. Free up some space, then try again.",
	"folder.read-only": ({ folder }) => `The folder “${folder}” is read-only. Make it writable, then try again.`,
	...descriptionMessages,
	...fileMessages,
	...tableAndPathMessages,
	...sceneMessages,
	...animationMessages,
	...editMessages,
	...serviceMessages,
	...themeMessages
};
// packages/core/src/messages/issue-value-kinds.ts
const ID = { id: "object" };
const STEP = { step: "step" };
const ISSUE_VALUE_KINDS = {
	"file.generation-in-theme": ID,
	"file.text-model-in-theme": ID,
	"file.master-placeholder": ID,
	"file.placeholder-type": ID,
	"scene.model-file": ID,
	"scene.audio-file": ID,
	"scene.web-video-url": ID,
	"scene.missing-text": ID,
	"scene.markdown-table": ID,
	"scene.markdown-task-list": ID,
	"scene.markdown-math": ID,
	"scene.color-needs-svg": ID,
	"scene.3d-parent": {
		id: "object",
		parent: "object"
	},
	"scene.3d-parent-cycle": {
		id: "object",
		parent: "object"
	},
	"scene.aim-cycle": {
		id: "object",
		target: "object"
	},
	"scene.aim-target": {
		id: "object",
		target: "object"
	},
	"scene.aim-node": ID,
	"scene.aim-target-node": {
		id: "object",
		target: "object"
	},
	"scene.position-target": { target: "object" },
	"scene.position-target-node": { target: "object" },
	"scene.parent-node": {
		id: "object",
		parent: "object"
	},
	"scene.override-uninherited": ID,
	"scene.removal-kept": ID,
	"scene.override-glb": ID,
	"scene.override-audio": ID,
	"scene.override-media": ID,
	"scene.override-not-media": ID,
	"scene.override-fill-type": ID,
	"scene.override-web-video": ID,
	"scene.override-not-web-video": ID,
	"scene.override-with-url": ID,
	"scene.override-property": ID,
	"scene.override-invalid": ID,
	"scene.retype-failed": ID,
	"scene.in-object": ID,
	"scene.effect-size-limit": {
		step: "step",
		id: "object"
	},
	"scene.not-on-slide": ID,
	"scene.object-count-left-out": ID,
	"scene.text-mask": ID,
	"scene.root-mask": ID,
	"scene.text-block-missing": {
		id: "object",
		slide: "slide"
	},
	"scene.text-block-theme": {
		id: "object",
		slide: "slide"
	},
	"scene.text-block-unbound": {
		slide: "slide",
		placeholders: "objects"
	},
	"scene.text-in-default-box": { placeholders: "objects" },
	"scene.group-root": ID,
	"scene.line-plane": {
		id: "object",
		target: "object"
	},
	"scene.line-target": {
		id: "object",
		target: "object"
	},
	"scene.text-motion": ID,
	"scene.path-delivery": ID,
	"scene.path-extrusion": ID,
	"scene.picture-out-of-date": ID,
	"scene.picture-not-rendered": ID,
	"scene.picture-code-prompt-key": ID,
	"scene.picture-fingerprint-alone": ID,
	"scene.picture-code-backslash": ID,
	"scene.loops-misaligned": { ids: "objects" },
	"scene.loops-misaligned-followed": {
		ids: "objects",
		others: "objects"
	},
	"scene.travel-in-loop": { ids: "objects" },
	"layout.contrast": ID,
	"layout.enlarged": ID,
	"layout.alt-text": ID,
	"layout.values-without-room": ID,
	"layout.rows-without-room": ID,
	"layout.right-to-left-path": ID,
	"layout.text-direction": ID,
	"repeater.shape-text": ID,
	"repeater.type": ID,
	"repeater.line-outside": {
		id: "object",
		target: "object"
	},
	"repeater.member": ID,
	"animation.object-unknown": ID,
	"animation.parameter-type": ID,
	"animation.setting-needed": ID,
	"animation.paths-clash": ID,
	"animation.curves-clash": STEP,
	"animation.effect-keys": {
		step: "step",
		id: "object"
	},
	"animation.effect-unseen": {
		step: "step",
		id: "object"
	},
	"animation.keyframes-same-time": STEP,
	"animation.repeat-shares-click": STEP,
	"animation.exit-joins-entrance": {
		step: "step",
		id: "object"
	},
	"animation.keyed-before-entrance": {
		step: "step",
		id: "object"
	},
	"animation.repeat-count-limit": STEP,
	"animation.loop-start-past-end": STEP,
	"animation.loop-empty": STEP,
	"cue.not-text": ID,
	"cue.no-text": ID,
	"cue.paragraph": ID,
	"cue.media-type": ID,
	"cue.not-model": ID,
	"cue.text-stride": ID,
	"cue.link-letters-away": ID,
	"cue.unknown-action": ID,
	"cue.extrusion-action": ID,
	"edit.object-locked": ID,
	"edit.object-beside-kept-words": {
		id: "object",
		group: "object",
		words: "object",
		slide: "slide"
	},
	"edit.group-locked": ID,
	"edit.slide-refused": { slide: "slide" },
	"edit.inherited-words": {
		id: "object",
		slide: "slide"
	},
	"edit.layout-words": ID,
	"edit.text-not-owned": {
		id: "object",
		slide: "slide"
	},
	"edit.own-object": ID,
	"edit.inherited-dissolve": ID,
	"edit.animated-ungroup": ID,
	"edit.styled-ungroup": ID,
	"edit.all-locked": { ids: "objects" },
	"edit.newer-slides": { ids: "slides" },
	"edit.newer-objects": { ids: "objects" },
	"edit.newer-objects-inherited": { ids: "objects" },
	"edit.unread-objects-inherited": { ids: "objects" },
	"edit.import-overlap": { slides: "slides" },
	"edit.no-text": {
		id: "object",
		slide: "slide"
	},
	"edit.placeholder-filled": {
		id: "object",
		slide: "slide"
	},
	"edit.no-axis-scale": ID,
	"edit.no-scale": ID,
	"edit.not-web-video": ID,
	"edit.not-media": ID,
	"edit.rescale-limit": {
		id: "object",
		slide: "slide",
		key: "property"
	},
	"edit.rescale-overflow": {
		id: "object",
		slide: "slide",
		key: "property"
	},
	"edit.group-scale-animated": {
		id: "object",
		group: "object"
	},
	"edit.rescale-minimum": {
		id: "object",
		slide: "slide",
		key: "property"
	},
	"edit.not-group": ID,
	"edit.not-table": ID,
	"parent.not-spatial": ID,
	"parent.invalid-target": ID,
	"parent.cycle": {
		id: "object",
		parent: "object"
	},
	"parent.aim": {
		id: "object",
		parent: "object",
		model: "object"
	},
	"parent.no-size": { parent: "object" },
	"parent.too-small": {
		id: "object",
		parent: "object"
	},
	"parent.too-large": {
		id: "object",
		parent: "object"
	},
	"parent.rig-unreadable": ID,
	"parent.node-missing": ID,
	"parent.model-arriving": ID,
	"image-generation.picture-code": ID
};
// packages/core/src/messages/format-message.ts
/**
* From a message to its sentence, in the language of a catalogue.
*
* A catalogue holds one function for each code. It gets the message's values with the ids already replaced by what
* the reader calls the thing, and words the reasons inside them with the same catalogue and the same names.
*/
function formatAuthorMessage(catalogue, message, nameReference = quotedReference) {
	const sentences = catalogue;
	const word = (each) => {
		const sentence = ownEntry(sentences, each.code);
		if (sentence) return sentence(issueValues(each, nameReference) ?? {}, word);
		reportUnexpectedError(/* @__PURE__ */ new Error(`No sentence for the message code "${each.code}"`));
		return word({ code: "internal.unexpected" });
	};
	return word(message);
}
function quotedReference(_kind, id) {
	return quotedId(id);
}
/** The values as a sentence gets them: names in place of ids, and the key path as text. */
function issueValues(message, nameReference) {
	const { values } = message;
	const kinds = valueKinds(message);
	if (!values || !kinds && !Array.isArray(values.at)) return values;
	const prepared = { ...values };
	if (Array.isArray(values.at)) prepared.at = locationText(values.at);
	for (const name in kinds) {
		const kind = kinds[name];
		const one = singular(kind);
		const value = values[name];
		if (typeof value === "string") prepared[name] = nameReference(one, value, message);
		else if (Array.isArray(value) && one !== kind) prepared[name] = value.map((id) => nameReference(one, String(id), message));
	}
	return prepared;
}
/** A key path as sentences show it: `slides.intro.objects[2].fill`. */
function locationText(path) {
	return path.map((step, index) => typeof step === "number" ? `[${step}]` : index > 0 ? `.${step}` : step).join("");
}
function valueKinds(message) {
	return ownEntry(ISSUE_VALUE_KINDS, message.code);
}
function singular(kind) {
	return kind === "objects" ? "object" : kind === "slides" ? "slide" : kind;
}
// packages/core/src/messages/author-message.ts
function englishAuthorMessage(message) {
	return formatAuthorMessage(AUTHOR_MESSAGES, message);
}
/** The two fields by which an issue tells its problem. */
function issueMessage(message) {
	return {
		message: englishAuthorMessage(message),
		authorMessage: message
	};
}
function coded(error, message) {
	return Object.assign(error, issueMessage(message));
}
/** Marks an error as an expected refusal. */
function authored(error, message) {
	error.name = "AuthorError";
	return message ? coded(error, message) : error;
}
// packages/core/src/words/markdown/field-syntax.ts
const FIELD_NAME = "[a-z][a-z0-9-]*";
const NAME = new RegExp(`^${FIELD_NAME}$`);
const FIELD_AT_START = new RegExp(`^\\{\\{(${FIELD_NAME})\\}\\}`);
new RegExp(`\\{\\{(${FIELD_NAME})\\}\\}`, "g");
/** The field that the text begins with. */
function matchPresentationField(text) {
	const [raw, name] = FIELD_AT_START.exec(text) ?? [];
	return raw === void 0 || name === void 0 ? null : {
		raw,
		name
	};
}
function presentationFieldSource(name) {
	if (!NAME.test(name)) throw authored(/* @__PURE__ */ new TypeError(), { code: "field.invalid-name" });
	return `{{${name}}}`;
}
// packages/core/src/words/rich-text/editor-lists.ts
function isCount(value) {
	return Number.isSafeInteger(value) && value >= 0;
}
function flattenListBlocks(blocks, level = 0) {
	const flat = [];
	for (const [index, block] of blocks.entries()) {
		const kind = kindOfList(block);
		if (!kind) {
			flat.push(block.type === "blockquote" ? withContent(block, flattenListBlocks(block.content ?? [])) : block);
			continue;
		}
		const start = kind === "ordered" ? listStart(block) : 1;
		const restarts = start !== 1 || blocks[index - 1]?.type === block.type;
		for (const [number, item] of (block.content ?? []).entries()) {
			const own = {
				list: kind,
				...level > 0 && { listLevel: level }
			};
			const opening = {
				...own,
				...restarts && number === 0 && { listStart: start }
			};
			for (const each of flatItem(item, level, opening, own)) flat.push(each);
		}
	}
	return flat;
}
/** An item begins with words of its own, be they empty: only a block can say that there is an item. */
function flatItem(item, level, opening, own) {
	const flat = [];
	const blocks = item.type === "listItem" ? item.content ?? [] : [item];
	if (!blocks[0] || kindOfList(blocks[0])) flat.push({
		type: "paragraph",
		attrs: opening
	});
	let lists = [];
	const closeLists = () => {
		for (const each of flattenListBlocks(lists, level + 1)) flat.push(each);
		lists = [];
	};
	for (const block of blocks) {
		if (kindOfList(block)) {
			lists.push(block);
			continue;
		}
		closeLists();
		const place = flat.length === 0 ? opening : {
			...own,
			listItem: false
		};
		for (const each of flattenListBlocks([block])) flat.push({
			...each,
			attrs: {
				...each.attrs,
				...place
			}
		});
	}
	closeLists();
	return flat;
}
function withContent(block, content) {
	return {
		...block,
		content
	};
}
function kindOfList({ type }) {
	if (type === "bulletList") return "bullet";
	return type === "orderedList" ? "ordered" : void 0;
}
function listStart({ attrs }) {
	const start = Number(attrs?.start ?? 1);
	return isCount(start) ? start : 1;
}
// packages/core/src/base/text/character-classes.ts
/** The very end of a text. `$` would let a last line break pass in other languages, and here with the flag `m`. */
const PATTERN_END = "(?![\\s\\S])";
// packages/core/src/base/text/stable-ids.ts
/**
* Ids: names that never change, whatever the author calls the thing.
*
* A stable id names a slide, object, comment, step, section or colour role: words of lowercase ASCII letters and
* digits with single hyphens between them, a letter first (`title-card`). People read them in the files and may
* write their own. Presentations and saves are named by UUIDs.
*/
/** The rule as pattern text, to stand inside larger patterns. */
const STABLE_ID_PATTERN = "[a-z](?![a-z0-9-]*--[a-z0-9-])(?:[a-z0-9-]*[a-z0-9])?";
new RegExp(`^${STABLE_ID_PATTERN}${PATTERN_END}`, "u");
new RegExp(`^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}${PATTERN_END}`);
/** No vowels, so that chance writes no words; and no `l`, which reads as 1. */
const LETTERS = "bcdfghjkmnpqrstvwxz";
new RegExp(`(?:^|-)[${LETTERS}][${`${LETTERS}23456789`}]{5}$`);
// packages/core/src/base/colors/colors.ts
const HEX_PATTERN = "#(?:[0-9a-fA-F]{3,4}|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})";
const OPAQUE_HEX_PATTERN = "#(?:[0-9a-fA-F]{3}|[0-9a-fA-F]{6})";
const HEX_COLOR = new RegExp(`^${HEX_PATTERN}${PATTERN_END}`, "u");
/** A role's name or a hex colour. */
const COLOR_TEXT = new RegExp(`^(?:${STABLE_ID_PATTERN}|${HEX_PATTERN})${PATTERN_END}`, "u");
new RegExp(`^(?:${STABLE_ID_PATTERN}|${OPAQUE_HEX_PATTERN})${PATTERN_END}`, "u");
function isHexColor(text) {
	return HEX_COLOR.test(text);
}
function isColorText(text) {
	return COLOR_TEXT.test(text);
}
/** The six or eight digits of a hex colour, in the letter case they were written in. */
function hexColorDigits(text) {
	if (!isHexColor(text)) return void 0;
	const digits = text.slice(1);
	return digits.length < 6 ? digits.replace(/./g, "$&$&") : digits;
}
/** `#` and upper-case digits: eight for a colour that is not opaque, else six. Other texts stay as they are. */
function canonicalHexColor(text) {
	const digits = hexColorDigits(text)?.toUpperCase();
	return digits === void 0 ? text : `#${digits.replace(/^(.{6})FF$/, "$1")}`;
}
function canonicalColor(text) {
	return text.startsWith("#") ? canonicalHexColor(text) : text;
}
// packages/core/src/words/markdown/span-attributes.ts
/**
* What stands in the braces behind a span: `[words]{color=accent font-weight=700}`. Three keys have a meaning; pairs
* with other keys are the author's and are kept.
*/
const SPAN_KEYS = [
	"color",
	"font-weight",
	"font-style"
];
const PAIR = `[a-z][a-z0-9-]*=(?:"[^"\\n]*"|'[^'\\n]*'|[^\\s"'{}]+)`;
const PAIRS = new RegExp(PAIR, "g");
const ATTRIBUTE_TEXT = new RegExp(`^${PAIR}(?: ${PAIR})*$`);
/** Blanks with at most one line feed among them. */
const SPACE$2 = "[ \\t]*(?:\\n[ \\t]*)?";
const ATTRIBUTE_BLOCK = new RegExp(`\\{${SPACE$2}(?:${PAIR}(?:(?:[ \\t]+(?:\\n[ \\t]*)?|\\n[ \\t]*)${PAIR})*${SPACE$2})?\\}`, "y");
function isSpanKey(key) {
	return SPAN_KEYS.includes(key);
}
function readSpanValue(key, written) {
	switch (key) {
		case "color": return isColorText(written) ? canonicalColor(written) : void 0;
		case "font-weight": return /^[1-9]00$/.test(written) ? Number(written) : void 0;
		case "font-style": return written === "normal" ? written : void 0;
	}
}
function spanPairs(text) {
	return Array.from(text.matchAll(PAIRS), ([raw]) => {
		const equals = raw.indexOf("=");
		const value = raw.slice(equals + 1);
		return {
			key: raw.slice(0, equals),
			value: /^["']/.test(value) ? value.slice(1, -1) : value,
			raw
		};
	});
}
/** Whether the text is pairs with single blanks between them and nothing else. */
function isAttributeText(text) {
	return ATTRIBUTE_TEXT.test(text);
}
/** The pairs whose key isn't among these, as an attribute text. */
function withoutSpanKeys(attributes, keys) {
	const kept = spanPairs(attributes).filter((pair) => !keys.has(pair.key));
	return kept.length > 0 ? kept.map((pair) => pair.raw).join(" ") : void 0;
}
/** The end of the attribute block that begins at the offset. */
function attributeBlockEnd(text, offset) {
	if (text[offset] !== "{") return void 0;
	ATTRIBUTE_BLOCK.lastIndex = offset;
	return ATTRIBUTE_BLOCK.test(text) ? ATTRIBUTE_BLOCK.lastIndex : void 0;
}
// packages/core/src/words/rich-text/marks.ts
/**
* Marks: how a run of words looks, and where it leads. Readers and writers of words compare lists of marks, so every
* list has one canonical form: each kind once, in a fixed order, without what can't be applied.
*/
/** The marks without a value, in canonical order. */
const VEL_MORA_MARKS = [
	"superscript",
	"subscript",
	"bold",
	"italic",
	"highlight",
	"strikethrough",
	"code"
];
function isBaselineMark(mark) {
	return mark === "superscript" || mark === "subscript";
}
function isMarkdownLinkMark(mark) {
	return isMarkOf(mark, "link");
}
function isMarkdownColorMark(mark) {
	return isMarkOf(mark, "color") && mark.color !== void 0 && isColorText(mark.color);
}
function isMarkdownWeightMark(mark) {
	return isMarkOf(mark, "weight") && readSpanValue("font-weight", String(mark.weight)) !== void 0;
}
function isMarkdownSlantMark(mark) {
	return isMarkOf(mark, "slant") && mark.slant === "normal";
}
function isMarkdownSpanAttributesMark(mark) {
	if (!isMarkOf(mark, "attributes") || !isAttributeText(mark.attributes)) return false;
	return spanPairs(mark.attributes).every((pair) => !isSpanKey(pair.key));
}
function canonicalMarks(marks) {
	if (marks.length === 0) return [];
	const flags = VEL_MORA_MARKS.filter((flag) => marks.includes(flag) && !(flag === "subscript" && marks.includes("superscript")));
	const color = markOf(marks, "color");
	const weight = markOf(marks, "weight");
	const slant = markOf(marks, "slant");
	const attributes = marks.find(isMarkdownSpanAttributesMark);
	const applied = (mark) => mark && flags.includes("code") ? mark.written && {
		type: mark.type,
		written: mark.written
	} : mark;
	return [
		...flags,
		color && canonicalColorMark(color),
		applied(weight && canonicalWeightMark(weight)),
		applied(slant && canonicalSlantMark(slant)),
		attributes && {
			type: attributes.type,
			attributes: attributes.attributes
		},
		markOf(marks, "link")
	].filter((mark) => Boolean(mark));
}
/** The mark with the value that its spelling gives, where it has one; nothing when it says nothing. */
function canonicalColorMark(mark) {
	const spelled = readSpelling("color", mark.written);
	if (spelled) return {
		type: "color",
		...spelled.value && { color: spelled.value },
		written: spelled.written
	};
	return isMarkdownColorMark(mark) ? {
		type: "color",
		color: mark.color
	} : void 0;
}
function canonicalWeightMark(mark) {
	const spelled = readSpelling("font-weight", mark.written);
	if (spelled) return {
		type: "weight",
		...spelled.value && { weight: spelled.value },
		written: spelled.written
	};
	return isMarkdownWeightMark(mark) ? {
		type: "weight",
		weight: mark.weight
	} : void 0;
}
function canonicalSlantMark(mark) {
	const spelled = readSpelling("font-style", mark.written);
	if (spelled) return {
		type: "slant",
		...spelled.value && { slant: spelled.value },
		written: spelled.written
	};
	return isMarkdownSlantMark(mark) ? {
		type: "slant",
		slant: mark.slant
	} : void 0;
}
function isMarkOf(mark, type) {
	return typeof mark !== "string" && mark.type === type;
}
function markOf(marks, type) {
	return marks.find((mark) => isMarkOf(mark, type));
}
/** What the pairs of a spelling say, when all of them are the key's. The first pair counts. */
function readSpelling(key, written) {
	if (written === void 0 || !isAttributeText(written)) return void 0;
	const pairs = spanPairs(written);
	if (!pairs.every((pair) => pair.key === key)) return void 0;
	return {
		written,
		value: readSpanValue(key, pairs[0]?.value ?? "")
	};
}
// packages/core/src/words/rich-text/editor-marks.ts
/**
* Marks as the editor has them: each is a record with a type and attributes. Code has one weight and one slant, so what
* the author wrote of them travels with the code.
*/
/** The names that the editor gives to marks without a value. */
const FLAG_NAMES = {
	bold: "bold",
	italic: "italic",
	highlight: "highlight",
	strikethrough: "strike",
	superscript: "superscript",
	subscript: "subscript"
};
[...new Map(Object.entries(FLAG_NAMES).map(([flag, name]) => [name, flag])).keys()];
FLAG_NAMES.subscript, FLAG_NAMES.superscript;
function toEditorMarks(marks) {
	const styles = canonicalStyles(marks);
	return marks.flatMap((mark) => {
		if (mark === "code") {
			const attrs = {
				...spelled("weightWritten", styles.weight),
				...spelled("slantWritten", styles.slant)
			};
			return [{
				type: "code",
				...Object.keys(attrs).length > 0 && { attrs }
			}];
		}
		if (typeof mark === "string") return Object.hasOwn(FLAG_NAMES, mark) ? [{ type: FLAG_NAMES[mark] }] : [];
		const { type } = mark;
		if (type === "link") {
			const { href, title } = mark;
			return [{
				type,
				attrs: {
					href,
					...title !== void 0 && { title }
				}
			}];
		}
		if (type === "attributes") return [{
			type: "spanAttributes",
			attrs: { attributes: mark.attributes }
		}];
		if (type !== "color" && marks.includes("code")) return [];
		const style = styles[type];
		if (!style) return [];
		const value = style[type] ?? null;
		return [{
			type,
			attrs: {
				[type]: value,
				...spelled("written", style)
			}
		}];
	});
}
function canonicalStyles(marks) {
	const markOf = (type) => marks.find((mark) => typeof mark !== "string" && mark.type === type);
	const [color, weight, slant] = [
		markOf("color"),
		markOf("weight"),
		markOf("slant")
	];
	return {
		color: color && canonicalColorMark(color),
		weight: weight && canonicalWeightMark(weight),
		slant: slant && canonicalSlantMark(slant)
	};
}
function spelled(key, mark) {
	return mark?.written === void 0 ? {} : { [key]: mark.written };
}
// packages/core/src/base/text/lines.ts
function normalizeNewlines(text) {
	return text.includes("\r") ? text.replace(/\r\n?/g, "\n") : text;
}
function lineFeeds(text) {
	let count = 0;
	for (let at = text.indexOf("\n"); at !== -1; at = text.indexOf("\n", at + 1)) count++;
	return count;
}
/** Whether Markdown takes the line for a blank one: other white space counts as text there. */
function blankMarkdownLine(line) {
	return withoutTrailingBlanks(line) === "";
}
/** The text without the spaces and tabs at its end. */
function withoutTrailingBlanks(text) {
	let end = text.length;
	while (end > 0 && (text[end - 1] === " " || text[end - 1] === "	")) end--;
	return text.slice(0, end);
}
// packages/core/src/base/data/lists.ts
/** The first index from `start` to `end` at which the test fails. It must hold up to there and nowhere after. */
function partitionPoint(start, end, holds) {
	let [low, high] = [start, end];
	while (low < high) {
		const middle = low + Math.floor((high - low) / 2);
		if (holds(middle)) low = middle + 1;
		else high = middle;
	}
	return low;
}
/** Adds the item to the list under the key, which begins with it when there is none. */
function appendTo(lists, key, item) {
	const list = lists.get(key);
	if (list) list.push(item);
	else lists.set(key, [item]);
}
// packages/core/src/words/markdown/bare-links.ts
/**
* Addresses that stand bare in the words and are links all the same: `www.example.com`, `https://…`, `a@example.com`.
*
* A mail address is known by its `@`, so it is looked for from there backwards. Trying each place where one might
* begin would read a long name again and again.
*/
const MAIL = "[A-Za-z0-9._+-]+@[\\w-]+(?:\\.[\\w-]*[a-zA-Z0-9])+(?![\\w-])";
const WEB_SCHEME = "(?:[hH][tT][tT][pP][sS]?|[fF][tT][pP])://";
const ADDRESS = new RegExp(`^(?:(?:${WEB_SCHEME}|www\\.)(?:[a-zA-Z0-9-]+\\.?)+[^\\s<(]*(?:\\([^\\s<]{0,4096})?|mailto:${MAIL}|xmpp:${MAIL}(?:/[A-Za-z0-9@.]+)?)`);
/** Where such a link may begin, as pattern text. */
const BARE_LINK_START = `${WEB_SCHEME}|www\\.|(?<![a-zA-Z0-9])(?:mailto|xmpp):`;
new RegExp(BARE_LINK_START);
/** The address that the text begins with, when its beginning shows that it is one. */
function bareAddress(text) {
	const [match] = ADDRESS.exec(text) ?? [];
	if (match === void 0) return void 0;
	const whole = withoutOpenEscape(match, text);
	return withoutOpenEscape(whole.slice(0, addressEnd(whole)), text);
}
/** Marks, character references and lone parentheses at the end belong to the sentence around the address. */
function addressEnd(address) {
	const openAfterAll = address.indexOf("(", address.lastIndexOf(")") + 1);
	const lastOpen = address.lastIndexOf("(", openAfterAll < 0 ? void 0 : openAfterAll - 1);
	let end = openAfterAll < 0 ? address.length : openAfterAll;
	for (;;) {
		const last = address.charAt(end - 1);
		if (last === ")" ? address.lastIndexOf(")", end - 2) < lastOpen : !/[?!.,:;*_'"~]/.test(last)) return end;
		end--;
		if (last !== ";") continue;
		let name = end;
		while (/[a-zA-Z0-9]/.test(address.charAt(name - 1))) name--;
		if (name < end && address[name - 1] === "&") end = name - 1;
	}
}
/** A backslash at the end of the address may belong to the character after it. */
function withoutOpenEscape(address, text) {
	let start = address.length;
	while (address[start - 1] === "\\") start--;
	return (address.length - start) % 2 === 1 && /^[!-/:-@[-`{-~]/.test(text.charAt(address.length)) ? address.slice(0, -1) : address;
}
const MAIL_HOST = /@[\w-]+(?:\.[\w-]*[a-zA-Z0-9])+(?![\w-])/g;
const MAIL_NAME_CHARACTER = /[A-Za-z0-9._+-]/;
var MailAddresses = class {
	#found;
	constructor(text) {
		this.#found = mailAddresses(text);
	}
	/** The first address, or what is left of it, from the offset on. */
	from(offset) {
		const found = this.#found;
		const next = found[partitionPoint(0, found.length, (index) => found[index].at <= offset)];
		return next && {
			start: Math.max(next.start, offset),
			end: next.end
		};
	}
};
function mailAddresses(text) {
	const found = [];
	if (!text.includes("@")) return found;
	for (const { 0: host, index: at } of text.matchAll(MAIL_HOST)) {
		const end = found.at(-1)?.end ?? 0;
		let start = at;
		while (start > end && MAIL_NAME_CHARACTER.test(text.charAt(start - 1))) start--;
		if (start < at) found.push({
			start,
			at,
			end: at + host.length
		});
	}
	return found;
}
// node_modules/character-entities/index.js
/**
* Map of named character references.
*
* @type {Record<string, string>}
*/
const characterEntities = {
	AElig: "Æ",
	AMP: "&",
	Aacute: "Á",
	Abreve: "Ă",
	Acirc: "Â",
	Acy: "А",
	Afr: "𝔄",
	Agrave: "À",
	Alpha: "Α",
	Amacr: "Ā",
	And: "⩓",
	Aogon: "Ą",
	Aopf: "𝔸",
	ApplyFunction: "⁡",
	Aring: "Å",
	Ascr: "𝒜",
	Assign: "≔",
	Atilde: "Ã",
	Auml: "Ä",
	Backslash: "∖",
	Barv: "⫧",
	Barwed: "⌆",
	Bcy: "Б",
	Because: "∵",
	Bernoullis: "ℬ",
	Beta: "Β",
	Bfr: "𝔅",
	Bopf: "𝔹",
	Breve: "˘",
	Bscr: "ℬ",
	Bumpeq: "≎",
	CHcy: "Ч",
	COPY: "©",
	Cacute: "Ć",
	Cap: "⋒",
	CapitalDifferentialD: "ⅅ",
	Cayleys: "ℭ",
	Ccaron: "Č",
	Ccedil: "Ç",
	Ccirc: "Ĉ",
	Cconint: "∰",
	Cdot: "Ċ",
	Cedilla: "¸",
	CenterDot: "·",
	Cfr: "ℭ",
	Chi: "Χ",
	CircleDot: "⊙",
	CircleMinus: "⊖",
	CirclePlus: "⊕",
	CircleTimes: "⊗",
	ClockwiseContourIntegral: "∲",
	CloseCurlyDoubleQuote: "”",
	CloseCurlyQuote: "’",
	Colon: "∷",
	Colone: "⩴",
	Congruent: "≡",
	Conint: "∯",
	ContourIntegral: "∮",
	Copf: "ℂ",
	Coproduct: "∐",
	CounterClockwiseContourIntegral: "∳",
	Cross: "⨯",
	Cscr: "𝒞",
	Cup: "⋓",
	CupCap: "≍",
	DD: "ⅅ",
	DDotrahd: "⤑",
	DJcy: "Ђ",
	DScy: "Ѕ",
	DZcy: "Џ",
	Dagger: "‡",
	Darr: "↡",
	Dashv: "⫤",
	Dcaron: "Ď",
	Dcy: "Д",
	Del: "∇",
	Delta: "Δ",
	Dfr: "𝔇",
	DiacriticalAcute: "´",
	DiacriticalDot: "˙",
	DiacriticalDoubleAcute: "˝",
	DiacriticalGrave: "`",
	DiacriticalTilde: "˜",
	Diamond: "⋄",
	DifferentialD: "ⅆ",
	Dopf: "𝔻",
	Dot: "¨",
	DotDot: "⃜",
	DotEqual: "≐",
	DoubleContourIntegral: "∯",
	DoubleDot: "¨",
	DoubleDownArrow: "⇓",
	DoubleLeftArrow: "⇐",
	DoubleLeftRightArrow: "⇔",
	DoubleLeftTee: "⫤",
	DoubleLongLeftArrow: "⟸",
	DoubleLongLeftRightArrow: "⟺",
	DoubleLongRightArrow: "⟹",
	DoubleRightArrow: "⇒",
	DoubleRightTee: "⊨",
	DoubleUpArrow: "⇑",
	DoubleUpDownArrow: "⇕",
	DoubleVerticalBar: "∥",
	DownArrow: "↓",
	DownArrowBar: "⤓",
	DownArrowUpArrow: "⇵",
	DownBreve: "̑",
	DownLeftRightVector: "⥐",
	DownLeftTeeVector: "⥞",
	DownLeftVector: "↽",
	DownLeftVectorBar: "⥖",
	DownRightTeeVector: "⥟",
	DownRightVector: "⇁",
	DownRightVectorBar: "⥗",
	DownTee: "⊤",
	DownTeeArrow: "↧",
	Downarrow: "⇓",
	Dscr: "𝒟",
	Dstrok: "Đ",
	ENG: "Ŋ",
	ETH: "Ð",
	Eacute: "É",
	Ecaron: "Ě",
	Ecirc: "Ê",
	Ecy: "Э",
	Edot: "Ė",
	Efr: "𝔈",
	Egrave: "È",
	Element: "∈",
	Emacr: "Ē",
	EmptySmallSquare: "◻",
	EmptyVerySmallSquare: "▫",
	Eogon: "Ę",
	Eopf: "𝔼",
	Epsilon: "Ε",
	Equal: "⩵",
	EqualTilde: "≂",
	Equilibrium: "⇌",
	Escr: "ℰ",
	Esim: "⩳",
	Eta: "Η",
	Euml: "Ë",
	Exists: "∃",
	ExponentialE: "ⅇ",
	Fcy: "Ф",
	Ffr: "𝔉",
	FilledSmallSquare: "◼",
	FilledVerySmallSquare: "▪",
	Fopf: "𝔽",
	ForAll: "∀",
	Fouriertrf: "ℱ",
	Fscr: "ℱ",
	GJcy: "Ѓ",
	GT: ">",
	Gamma: "Γ",
	Gammad: "Ϝ",
	Gbreve: "Ğ",
	Gcedil: "Ģ",
	Gcirc: "Ĝ",
	Gcy: "Г",
	Gdot: "Ġ",
	Gfr: "𝔊",
	Gg: "⋙",
	Gopf: "𝔾",
	GreaterEqual: "≥",
	GreaterEqualLess: "⋛",
	GreaterFullEqual: "≧",
	GreaterGreater: "⪢",
	GreaterLess: "≷",
	GreaterSlantEqual: "⩾",
	GreaterTilde: "≳",
	Gscr: "𝒢",
	Gt: "≫",
	HARDcy: "Ъ",
	Hacek: "ˇ",
	Hat: "^",
	Hcirc: "Ĥ",
	Hfr: "ℌ",
	HilbertSpace: "ℋ",
	Hopf: "ℍ",
	HorizontalLine: "─",
	Hscr: "ℋ",
	Hstrok: "Ħ",
	HumpDownHump: "≎",
	HumpEqual: "≏",
	IEcy: "Е",
	IJlig: "Ĳ",
	IOcy: "Ё",
	Iacute: "Í",
	Icirc: "Î",
	Icy: "И",
	Idot: "İ",
	Ifr: "ℑ",
	Igrave: "Ì",
	Im: "ℑ",
	Imacr: "Ī",
	ImaginaryI: "ⅈ",
	Implies: "⇒",
	Int: "∬",
	Integral: "∫",
	Intersection: "⋂",
	InvisibleComma: "⁣",
	InvisibleTimes: "⁢",
	Iogon: "Į",
	Iopf: "𝕀",
	Iota: "Ι",
	Iscr: "ℐ",
	Itilde: "Ĩ",
	Iukcy: "І",
	Iuml: "Ï",
	Jcirc: "Ĵ",
	Jcy: "Й",
	Jfr: "𝔍",
	Jopf: "𝕁",
	Jscr: "𝒥",
	Jsercy: "Ј",
	Jukcy: "Є",
	KHcy: "Х",
	KJcy: "Ќ",
	Kappa: "Κ",
	Kcedil: "Ķ",
	Kcy: "К",
	Kfr: "𝔎",
	Kopf: "𝕂",
	Kscr: "𝒦",
	LJcy: "Љ",
	LT: "<",
	Lacute: "Ĺ",
	Lambda: "Λ",
	Lang: "⟪",
	Laplacetrf: "ℒ",
	Larr: "↞",
	Lcaron: "Ľ",
	Lcedil: "Ļ",
	Lcy: "Л",
	LeftAngleBracket: "⟨",
	LeftArrow: "←",
	LeftArrowBar: "⇤",
	LeftArrowRightArrow: "⇆",
	LeftCeiling: "⌈",
	LeftDoubleBracket: "⟦",
	LeftDownTeeVector: "⥡",
	LeftDownVector: "⇃",
	LeftDownVectorBar: "⥙",
	LeftFloor: "⌊",
	LeftRightArrow: "↔",
	LeftRightVector: "⥎",
	LeftTee: "⊣",
	LeftTeeArrow: "↤",
	LeftTeeVector: "⥚",
	LeftTriangle: "⊲",
	LeftTriangleBar: "⧏",
	LeftTriangleEqual: "⊴",
	LeftUpDownVector: "⥑",
	LeftUpTeeVector: "⥠",
	LeftUpVector: "↿",
	LeftUpVectorBar: "⥘",
	LeftVector: "↼",
	LeftVectorBar: "⥒",
	Leftarrow: "⇐",
	Leftrightarrow: "⇔",
	LessEqualGreater: "⋚",
	LessFullEqual: "≦",
	LessGreater: "≶",
	LessLess: "⪡",
	LessSlantEqual: "⩽",
	LessTilde: "≲",
	Lfr: "𝔏",
	Ll: "⋘",
	Lleftarrow: "⇚",
	Lmidot: "Ŀ",
	LongLeftArrow: "⟵",
	LongLeftRightArrow: "⟷",
	LongRightArrow: "⟶",
	Longleftarrow: "⟸",
	Longleftrightarrow: "⟺",
	Longrightarrow: "⟹",
	Lopf: "𝕃",
	LowerLeftArrow: "↙",
	LowerRightArrow: "↘",
	Lscr: "ℒ",
	Lsh: "↰",
	Lstrok: "Ł",
	Lt: "≪",
	Map: "⤅",
	Mcy: "М",
	MediumSpace: " ",
	Mellintrf: "ℳ",
	Mfr: "𝔐",
	MinusPlus: "∓",
	Mopf: "𝕄",
	Mscr: "ℳ",
	Mu: "Μ",
	NJcy: "Њ",
	Nacute: "Ń",
	Ncaron: "Ň",
	Ncedil: "Ņ",
	Ncy: "Н",
	NegativeMediumSpace: "​",
	NegativeThickSpace: "​",
	NegativeThinSpace: "​",
	NegativeVeryThinSpace: "​",
	NestedGreaterGreater: "≫",
	NestedLessLess: "≪",
	NewLine: "\n",
	Nfr: "𝔑",
	NoBreak: "⁠",
	NonBreakingSpace: "\xA0",
	Nopf: "ℕ",
	Not: "⫬",
	NotCongruent: "≢",
	NotCupCap: "≭",
	NotDoubleVerticalBar: "∦",
	NotElement: "∉",
	NotEqual: "≠",
	NotEqualTilde: "≂̸",
	NotExists: "∄",
	NotGreater: "≯",
	NotGreaterEqual: "≱",
	NotGreaterFullEqual: "≧̸",
	NotGreaterGreater: "≫̸",
	NotGreaterLess: "≹",
	NotGreaterSlantEqual: "⩾̸",
	NotGreaterTilde: "≵",
	NotHumpDownHump: "≎̸",
	NotHumpEqual: "≏̸",
	NotLeftTriangle: "⋪",
	NotLeftTriangleBar: "⧏̸",
	NotLeftTriangleEqual: "⋬",
	NotLess: "≮",
	NotLessEqual: "≰",
	NotLessGreater: "≸",
	NotLessLess: "≪̸",
	NotLessSlantEqual: "⩽̸",
	NotLessTilde: "≴",
	NotNestedGreaterGreater: "⪢̸",
	NotNestedLessLess: "⪡̸",
	NotPrecedes: "⊀",
	NotPrecedesEqual: "⪯̸",
	NotPrecedesSlantEqual: "⋠",
	NotReverseElement: "∌",
	NotRightTriangle: "⋫",
	NotRightTriangleBar: "⧐̸",
	NotRightTriangleEqual: "⋭",
	NotSquareSubset: "⊏̸",
	NotSquareSubsetEqual: "⋢",
	NotSquareSuperset: "⊐̸",
	NotSquareSupersetEqual: "⋣",
	NotSubset: "⊂⃒",
	NotSubsetEqual: "⊈",
	NotSucceeds: "⊁",
	NotSucceedsEqual: "⪰̸",
	NotSucceedsSlantEqual: "⋡",
	NotSucceedsTilde: "≿̸",
	NotSuperset: "⊃⃒",
	NotSupersetEqual: "⊉",
	NotTilde: "≁",
	NotTildeEqual: "≄",
	NotTildeFullEqual: "≇",
	NotTildeTilde: "≉",
	NotVerticalBar: "∤",
	Nscr: "𝒩",
	Ntilde: "Ñ",
	Nu: "Ν",
	OElig: "Œ",
	Oacute: "Ó",
	Ocirc: "Ô",
	Ocy: "О",
	Odblac: "Ő",
	Ofr: "𝔒",
	Ograve: "Ò",
	Omacr: "Ō",
	Omega: "Ω",
	Omicron: "Ο",
	Oopf: "𝕆",
	OpenCurlyDoubleQuote: "“",
	OpenCurlyQuote: "‘",
	Or: "⩔",
	Oscr: "𝒪",
	Oslash: "Ø",
	Otilde: "Õ",
	Otimes: "⨷",
	Ouml: "Ö",
	OverBar: "‾",
	OverBrace: "⏞",
	OverBracket: "⎴",
	OverParenthesis: "⏜",
	PartialD: "∂",
	Pcy: "П",
	Pfr: "𝔓",
	Phi: "Φ",
	Pi: "Π",
	PlusMinus: "±",
	Poincareplane: "ℌ",
	Popf: "ℙ",
	Pr: "⪻",
	Precedes: "≺",
	PrecedesEqual: "⪯",
	PrecedesSlantEqual: "≼",
	PrecedesTilde: "≾",
	Prime: "″",
	Product: "∏",
	Proportion: "∷",
	Proportional: "∝",
	Pscr: "𝒫",
	Psi: "Ψ",
	QUOT: "\"",
	Qfr: "𝔔",
	Qopf: "ℚ",
	Qscr: "𝒬",
	RBarr: "⤐",
	REG: "®",
	Racute: "Ŕ",
	Rang: "⟫",
	Rarr: "↠",
	Rarrtl: "⤖",
	Rcaron: "Ř",
	Rcedil: "Ŗ",
	Rcy: "Р",
	Re: "ℜ",
	ReverseElement: "∋",
	ReverseEquilibrium: "⇋",
	ReverseUpEquilibrium: "⥯",
	Rfr: "ℜ",
	Rho: "Ρ",
	RightAngleBracket: "⟩",
	RightArrow: "→",
	RightArrowBar: "⇥",
	RightArrowLeftArrow: "⇄",
	RightCeiling: "⌉",
	RightDoubleBracket: "⟧",
	RightDownTeeVector: "⥝",
	RightDownVector: "⇂",
	RightDownVectorBar: "⥕",
	RightFloor: "⌋",
	RightTee: "⊢",
	RightTeeArrow: "↦",
	RightTeeVector: "⥛",
	RightTriangle: "⊳",
	RightTriangleBar: "⧐",
	RightTriangleEqual: "⊵",
	RightUpDownVector: "⥏",
	RightUpTeeVector: "⥜",
	RightUpVector: "↾",
	RightUpVectorBar: "⥔",
	RightVector: "⇀",
	RightVectorBar: "⥓",
	Rightarrow: "⇒",
	Ropf: "ℝ",
	RoundImplies: "⥰",
	Rrightarrow: "⇛",
	Rscr: "ℛ",
	Rsh: "↱",
	RuleDelayed: "⧴",
	SHCHcy: "Щ",
	SHcy: "Ш",
	SOFTcy: "Ь",
	Sacute: "Ś",
	Sc: "⪼",
	Scaron: "Š",
	Scedil: "Ş",
	Scirc: "Ŝ",
	Scy: "С",
	Sfr: "𝔖",
	ShortDownArrow: "↓",
	ShortLeftArrow: "←",
	ShortRightArrow: "→",
	ShortUpArrow: "↑",
	Sigma: "Σ",
	SmallCircle: "∘",
	Sopf: "𝕊",
	Sqrt: "√",
	Square: "□",
	SquareIntersection: "⊓",
	SquareSubset: "⊏",
	SquareSubsetEqual: "⊑",
	SquareSuperset: "⊐",
	SquareSupersetEqual: "⊒",
	SquareUnion: "⊔",
	Sscr: "𝒮",
	Star: "⋆",
	Sub: "⋐",
	Subset: "⋐",
	SubsetEqual: "⊆",
	Succeeds: "≻",
	SucceedsEqual: "⪰",
	SucceedsSlantEqual: "≽",
	SucceedsTilde: "≿",
	SuchThat: "∋",
	Sum: "∑",
	Sup: "⋑",
	Superset: "⊃",
	SupersetEqual: "⊇",
	Supset: "⋑",
	THORN: "Þ",
	TRADE: "™",
	TSHcy: "Ћ",
	TScy: "Ц",
	Tab: "	",
	Tau: "Τ",
	Tcaron: "Ť",
	Tcedil: "Ţ",
	Tcy: "Т",
	Tfr: "𝔗",
	Therefore: "∴",
	Theta: "Θ",
	ThickSpace: "  ",
	ThinSpace: " ",
	Tilde: "∼",
	TildeEqual: "≃",
	TildeFullEqual: "≅",
	TildeTilde: "≈",
	Topf: "𝕋",
	TripleDot: "⃛",
	Tscr: "𝒯",
	Tstrok: "Ŧ",
	Uacute: "Ú",
	Uarr: "↟",
	Uarrocir: "⥉",
	Ubrcy: "Ў",
	Ubreve: "Ŭ",
	Ucirc: "Û",
	Ucy: "У",
	Udblac: "Ű",
	Ufr: "𝔘",
	Ugrave: "Ù",
	Umacr: "Ū",
	UnderBar: "_",
	UnderBrace: "⏟",
	UnderBracket: "⎵",
	UnderParenthesis: "⏝",
	Union: "⋃",
	UnionPlus: "⊎",
	Uogon: "Ų",
	Uopf: "𝕌",
	UpArrow: "↑",
	UpArrowBar: "⤒",
	UpArrowDownArrow: "⇅",
	UpDownArrow: "↕",
	UpEquilibrium: "⥮",
	UpTee: "⊥",
	UpTeeArrow: "↥",
	Uparrow: "⇑",
	Updownarrow: "⇕",
	UpperLeftArrow: "↖",
	UpperRightArrow: "↗",
	Upsi: "ϒ",
	Upsilon: "Υ",
	Uring: "Ů",
	Uscr: "𝒰",
	Utilde: "Ũ",
	Uuml: "Ü",
	VDash: "⊫",
	Vbar: "⫫",
	Vcy: "В",
	Vdash: "⊩",
	Vdashl: "⫦",
	Vee: "⋁",
	Verbar: "‖",
	Vert: "‖",
	VerticalBar: "∣",
	VerticalLine: "|",
	VerticalSeparator: "❘",
	VerticalTilde: "≀",
	VeryThinSpace: " ",
	Vfr: "𝔙",
	Vopf: "𝕍",
	Vscr: "𝒱",
	Vvdash: "⊪",
	Wcirc: "Ŵ",
	Wedge: "⋀",
	Wfr: "𝔚",
	Wopf: "𝕎",
	Wscr: "𝒲",
	Xfr: "𝔛",
	Xi: "Ξ",
	Xopf: "𝕏",
	Xscr: "𝒳",
	YAcy: "Я",
	YIcy: "Ї",
	YUcy: "Ю",
	Yacute: "Ý",
	Ycirc: "Ŷ",
	Ycy: "Ы",
	Yfr: "𝔜",
	Yopf: "𝕐",
	Yscr: "𝒴",
	Yuml: "Ÿ",
	ZHcy: "Ж",
	Zacute: "Ź",
	Zcaron: "Ž",
	Zcy: "З",
	Zdot: "Ż",
	ZeroWidthSpace: "​",
	Zeta: "Ζ",
	Zfr: "ℨ",
	Zopf: "ℤ",
	Zscr: "𝒵",
	aacute: "á",
	abreve: "ă",
	ac: "∾",
	acE: "∾̳",
	acd: "∿",
	acirc: "â",
	acute: "´",
	acy: "а",
	aelig: "æ",
	af: "⁡",
	afr: "𝔞",
	agrave: "à",
	alefsym: "ℵ",
	aleph: "ℵ",
	alpha: "α",
	amacr: "ā",
	amalg: "⨿",
	amp: "&",
	and: "∧",
	andand: "⩕",
	andd: "⩜",
	andslope: "⩘",
	andv: "⩚",
	ang: "∠",
	ange: "⦤",
	angle: "∠",
	angmsd: "∡",
	angmsdaa: "⦨",
	angmsdab: "⦩",
	angmsdac: "⦪",
	angmsdad: "⦫",
	angmsdae: "⦬",
	angmsdaf: "⦭",
	angmsdag: "⦮",
	angmsdah: "⦯",
	angrt: "∟",
	angrtvb: "⊾",
	angrtvbd: "⦝",
	angsph: "∢",
	angst: "Å",
	angzarr: "⍼",
	aogon: "ą",
	aopf: "𝕒",
	ap: "≈",
	apE: "⩰",
	apacir: "⩯",
	ape: "≊",
	apid: "≋",
	apos: "'",
	approx: "≈",
	approxeq: "≊",
	aring: "å",
	ascr: "𝒶",
	ast: "*",
	asymp: "≈",
	asympeq: "≍",
	atilde: "ã",
	auml: "ä",
	awconint: "∳",
	awint: "⨑",
	bNot: "⫭",
	backcong: "≌",
	backepsilon: "϶",
	backprime: "‵",
	backsim: "∽",
	backsimeq: "⋍",
	barvee: "⊽",
	barwed: "⌅",
	barwedge: "⌅",
	bbrk: "⎵",
	bbrktbrk: "⎶",
	bcong: "≌",
	bcy: "б",
	bdquo: "„",
	becaus: "∵",
	because: "∵",
	bemptyv: "⦰",
	bepsi: "϶",
	bernou: "ℬ",
	beta: "β",
	beth: "ℶ",
	between: "≬",
	bfr: "𝔟",
	bigcap: "⋂",
	bigcirc: "◯",
	bigcup: "⋃",
	bigodot: "⨀",
	bigoplus: "⨁",
	bigotimes: "⨂",
	bigsqcup: "⨆",
	bigstar: "★",
	bigtriangledown: "▽",
	bigtriangleup: "△",
	biguplus: "⨄",
	bigvee: "⋁",
	bigwedge: "⋀",
	bkarow: "⤍",
	blacklozenge: "⧫",
	blacksquare: "▪",
	blacktriangle: "▴",
	blacktriangledown: "▾",
	blacktriangleleft: "◂",
	blacktriangleright: "▸",
	blank: "␣",
	blk12: "▒",
	blk14: "░",
	blk34: "▓",
	block: "█",
	bne: "=⃥",
	bnequiv: "≡⃥",
	bnot: "⌐",
	bopf: "𝕓",
	bot: "⊥",
	bottom: "⊥",
	bowtie: "⋈",
	boxDL: "╗",
	boxDR: "╔",
	boxDl: "╖",
	boxDr: "╓",
	boxH: "═",
	boxHD: "╦",
	boxHU: "╩",
	boxHd: "╤",
	boxHu: "╧",
	boxUL: "╝",
	boxUR: "╚",
	boxUl: "╜",
	boxUr: "╙",
	boxV: "║",
	boxVH: "╬",
	boxVL: "╣",
	boxVR: "╠",
	boxVh: "╫",
	boxVl: "╢",
	boxVr: "╟",
	boxbox: "⧉",
	boxdL: "╕",
	boxdR: "╒",
	boxdl: "┐",
	boxdr: "┌",
	boxh: "─",
	boxhD: "╥",
	boxhU: "╨",
	boxhd: "┬",
	boxhu: "┴",
	boxminus: "⊟",
	boxplus: "⊞",
	boxtimes: "⊠",
	boxuL: "╛",
	boxuR: "╘",
	boxul: "┘",
	boxur: "└",
	boxv: "│",
	boxvH: "╪",
	boxvL: "╡",
	boxvR: "╞",
	boxvh: "┼",
	boxvl: "┤",
	boxvr: "├",
	bprime: "‵",
	breve: "˘",
	brvbar: "¦",
	bscr: "𝒷",
	bsemi: "⁏",
	bsim: "∽",
	bsime: "⋍",
	bsol: "\\",
	bsolb: "⧅",
	bsolhsub: "⟈",
	bull: "•",
	bullet: "•",
	bump: "≎",
	bumpE: "⪮",
	bumpe: "≏",
	bumpeq: "≏",
	cacute: "ć",
	cap: "∩",
	capand: "⩄",
	capbrcup: "⩉",
	capcap: "⩋",
	capcup: "⩇",
	capdot: "⩀",
	caps: "∩︀",
	caret: "⁁",
	caron: "ˇ",
	ccaps: "⩍",
	ccaron: "č",
	ccedil: "ç",
	ccirc: "ĉ",
	ccups: "⩌",
	ccupssm: "⩐",
	cdot: "ċ",
	cedil: "¸",
	cemptyv: "⦲",
	cent: "¢",
	centerdot: "·",
	cfr: "𝔠",
	chcy: "ч",
	check: "✓",
	checkmark: "✓",
	chi: "χ",
	cir: "○",
	cirE: "⧃",
	circ: "ˆ",
	circeq: "≗",
	circlearrowleft: "↺",
	circlearrowright: "↻",
	circledR: "®",
	circledS: "Ⓢ",
	circledast: "⊛",
	circledcirc: "⊚",
	circleddash: "⊝",
	cire: "≗",
	cirfnint: "⨐",
	cirmid: "⫯",
	cirscir: "⧂",
	clubs: "♣",
	clubsuit: "♣",
	colon: ":",
	colone: "≔",
	coloneq: "≔",
	comma: ",",
	commat: "@",
	comp: "∁",
	compfn: "∘",
	complement: "∁",
	complexes: "ℂ",
	cong: "≅",
	congdot: "⩭",
	conint: "∮",
	copf: "𝕔",
	coprod: "∐",
	copy: "©",
	copysr: "℗",
	crarr: "↵",
	cross: "✗",
	cscr: "𝒸",
	csub: "⫏",
	csube: "⫑",
	csup: "⫐",
	csupe: "⫒",
	ctdot: "⋯",
	cudarrl: "⤸",
	cudarrr: "⤵",
	cuepr: "⋞",
	cuesc: "⋟",
	cularr: "↶",
	cularrp: "⤽",
	cup: "∪",
	cupbrcap: "⩈",
	cupcap: "⩆",
	cupcup: "⩊",
	cupdot: "⊍",
	cupor: "⩅",
	cups: "∪︀",
	curarr: "↷",
	curarrm: "⤼",
	curlyeqprec: "⋞",
	curlyeqsucc: "⋟",
	curlyvee: "⋎",
	curlywedge: "⋏",
	curren: "¤",
	curvearrowleft: "↶",
	curvearrowright: "↷",
	cuvee: "⋎",
	cuwed: "⋏",
	cwconint: "∲",
	cwint: "∱",
	cylcty: "⌭",
	dArr: "⇓",
	dHar: "⥥",
	dagger: "†",
	daleth: "ℸ",
	darr: "↓",
	dash: "‐",
	dashv: "⊣",
	dbkarow: "⤏",
	dblac: "˝",
	dcaron: "ď",
	dcy: "д",
	dd: "ⅆ",
	ddagger: "‡",
	ddarr: "⇊",
	ddotseq: "⩷",
	deg: "°",
	delta: "δ",
	demptyv: "⦱",
	dfisht: "⥿",
	dfr: "𝔡",
	dharl: "⇃",
	dharr: "⇂",
	diam: "⋄",
	diamond: "⋄",
	diamondsuit: "♦",
	diams: "♦",
	die: "¨",
	digamma: "ϝ",
	disin: "⋲",
	div: "÷",
	divide: "÷",
	divideontimes: "⋇",
	divonx: "⋇",
	djcy: "ђ",
	dlcorn: "⌞",
	dlcrop: "⌍",
	dollar: "$",
	dopf: "𝕕",
	dot: "˙",
	doteq: "≐",
	doteqdot: "≑",
	dotminus: "∸",
	dotplus: "∔",
	dotsquare: "⊡",
	doublebarwedge: "⌆",
	downarrow: "↓",
	downdownarrows: "⇊",
	downharpoonleft: "⇃",
	downharpoonright: "⇂",
	drbkarow: "⤐",
	drcorn: "⌟",
	drcrop: "⌌",
	dscr: "𝒹",
	dscy: "ѕ",
	dsol: "⧶",
	dstrok: "đ",
	dtdot: "⋱",
	dtri: "▿",
	dtrif: "▾",
	duarr: "⇵",
	duhar: "⥯",
	dwangle: "⦦",
	dzcy: "џ",
	dzigrarr: "⟿",
	eDDot: "⩷",
	eDot: "≑",
	eacute: "é",
	easter: "⩮",
	ecaron: "ě",
	ecir: "≖",
	ecirc: "ê",
	ecolon: "≕",
	ecy: "э",
	edot: "ė",
	ee: "ⅇ",
	efDot: "≒",
	efr: "𝔢",
	eg: "⪚",
	egrave: "è",
	egs: "⪖",
	egsdot: "⪘",
	el: "⪙",
	elinters: "⏧",
	ell: "ℓ",
	els: "⪕",
	elsdot: "⪗",
	emacr: "ē",
	empty: "∅",
	emptyset: "∅",
	emptyv: "∅",
	emsp13: " ",
	emsp14: " ",
	emsp: " ",
	eng: "ŋ",
	ensp: " ",
	eogon: "ę",
	eopf: "𝕖",
	epar: "⋕",
	eparsl: "⧣",
	eplus: "⩱",
	epsi: "ε",
	epsilon: "ε",
	epsiv: "ϵ",
	eqcirc: "≖",
	eqcolon: "≕",
	eqsim: "≂",
	eqslantgtr: "⪖",
	eqslantless: "⪕",
	equals: "=",
	equest: "≟",
	equiv: "≡",
	equivDD: "⩸",
	eqvparsl: "⧥",
	erDot: "≓",
	erarr: "⥱",
	escr: "ℯ",
	esdot: "≐",
	esim: "≂",
	eta: "η",
	eth: "ð",
	euml: "ë",
	euro: "€",
	excl: "!",
	exist: "∃",
	expectation: "ℰ",
	exponentiale: "ⅇ",
	fallingdotseq: "≒",
	fcy: "ф",
	female: "♀",
	ffilig: "ﬃ",
	fflig: "ﬀ",
	ffllig: "ﬄ",
	ffr: "𝔣",
	filig: "ﬁ",
	fjlig: "fj",
	flat: "♭",
	fllig: "ﬂ",
	fltns: "▱",
	fnof: "ƒ",
	fopf: "𝕗",
	forall: "∀",
	fork: "⋔",
	forkv: "⫙",
	fpartint: "⨍",
	frac12: "½",
	frac13: "⅓",
	frac14: "¼",
	frac15: "⅕",
	frac16: "⅙",
	frac18: "⅛",
	frac23: "⅔",
	frac25: "⅖",
	frac34: "¾",
	frac35: "⅗",
	frac38: "⅜",
	frac45: "⅘",
	frac56: "⅚",
	frac58: "⅝",
	frac78: "⅞",
	frasl: "⁄",
	frown: "⌢",
	fscr: "𝒻",
	gE: "≧",
	gEl: "⪌",
	gacute: "ǵ",
	gamma: "γ",
	gammad: "ϝ",
	gap: "⪆",
	gbreve: "ğ",
	gcirc: "ĝ",
	gcy: "г",
	gdot: "ġ",
	ge: "≥",
	gel: "⋛",
	geq: "≥",
	geqq: "≧",
	geqslant: "⩾",
	ges: "⩾",
	gescc: "⪩",
	gesdot: "⪀",
	gesdoto: "⪂",
	gesdotol: "⪄",
	gesl: "⋛︀",
	gesles: "⪔",
	gfr: "𝔤",
	gg: "≫",
	ggg: "⋙",
	gimel: "ℷ",
	gjcy: "ѓ",
	gl: "≷",
	glE: "⪒",
	gla: "⪥",
	glj: "⪤",
	gnE: "≩",
	gnap: "⪊",
	gnapprox: "⪊",
	gne: "⪈",
	gneq: "⪈",
	gneqq: "≩",
	gnsim: "⋧",
	gopf: "𝕘",
	grave: "`",
	gscr: "ℊ",
	gsim: "≳",
	gsime: "⪎",
	gsiml: "⪐",
	gt: ">",
	gtcc: "⪧",
	gtcir: "⩺",
	gtdot: "⋗",
	gtlPar: "⦕",
	gtquest: "⩼",
	gtrapprox: "⪆",
	gtrarr: "⥸",
	gtrdot: "⋗",
	gtreqless: "⋛",
	gtreqqless: "⪌",
	gtrless: "≷",
	gtrsim: "≳",
	gvertneqq: "≩︀",
	gvnE: "≩︀",
	hArr: "⇔",
	hairsp: " ",
	half: "½",
	hamilt: "ℋ",
	hardcy: "ъ",
	harr: "↔",
	harrcir: "⥈",
	harrw: "↭",
	hbar: "ℏ",
	hcirc: "ĥ",
	hearts: "♥",
	heartsuit: "♥",
	hellip: "…",
	hercon: "⊹",
	hfr: "𝔥",
	hksearow: "⤥",
	hkswarow: "⤦",
	hoarr: "⇿",
	homtht: "∻",
	hookleftarrow: "↩",
	hookrightarrow: "↪",
	hopf: "𝕙",
	horbar: "―",
	hscr: "𝒽",
	hslash: "ℏ",
	hstrok: "ħ",
	hybull: "⁃",
	hyphen: "‐",
	iacute: "í",
	ic: "⁣",
	icirc: "î",
	icy: "и",
	iecy: "е",
	iexcl: "¡",
	iff: "⇔",
	ifr: "𝔦",
	igrave: "ì",
	ii: "ⅈ",
	iiiint: "⨌",
	iiint: "∭",
	iinfin: "⧜",
	iiota: "℩",
	ijlig: "ĳ",
	imacr: "ī",
	image: "ℑ",
	imagline: "ℐ",
	imagpart: "ℑ",
	imath: "ı",
	imof: "⊷",
	imped: "Ƶ",
	in: "∈",
	incare: "℅",
	infin: "∞",
	infintie: "⧝",
	inodot: "ı",
	int: "∫",
	intcal: "⊺",
	integers: "ℤ",
	intercal: "⊺",
	intlarhk: "⨗",
	intprod: "⨼",
	iocy: "ё",
	iogon: "į",
	iopf: "𝕚",
	iota: "ι",
	iprod: "⨼",
	iquest: "¿",
	iscr: "𝒾",
	isin: "∈",
	isinE: "⋹",
	isindot: "⋵",
	isins: "⋴",
	isinsv: "⋳",
	isinv: "∈",
	it: "⁢",
	itilde: "ĩ",
	iukcy: "і",
	iuml: "ï",
	jcirc: "ĵ",
	jcy: "й",
	jfr: "𝔧",
	jmath: "ȷ",
	jopf: "𝕛",
	jscr: "𝒿",
	jsercy: "ј",
	jukcy: "є",
	kappa: "κ",
	kappav: "ϰ",
	kcedil: "ķ",
	kcy: "к",
	kfr: "𝔨",
	kgreen: "ĸ",
	khcy: "х",
	kjcy: "ќ",
	kopf: "𝕜",
	kscr: "𝓀",
	lAarr: "⇚",
	lArr: "⇐",
	lAtail: "⤛",
	lBarr: "⤎",
	lE: "≦",
	lEg: "⪋",
	lHar: "⥢",
	lacute: "ĺ",
	laemptyv: "⦴",
	lagran: "ℒ",
	lambda: "λ",
	lang: "⟨",
	langd: "⦑",
	langle: "⟨",
	lap: "⪅",
	laquo: "«",
	larr: "←",
	larrb: "⇤",
	larrbfs: "⤟",
	larrfs: "⤝",
	larrhk: "↩",
	larrlp: "↫",
	larrpl: "⤹",
	larrsim: "⥳",
	larrtl: "↢",
	lat: "⪫",
	latail: "⤙",
	late: "⪭",
	lates: "⪭︀",
	lbarr: "⤌",
	lbbrk: "❲",
	lbrace: "{",
	lbrack: "[",
	lbrke: "⦋",
	lbrksld: "⦏",
	lbrkslu: "⦍",
	lcaron: "ľ",
	lcedil: "ļ",
	lceil: "⌈",
	lcub: "{",
	lcy: "л",
	ldca: "⤶",
	ldquo: "“",
	ldquor: "„",
	ldrdhar: "⥧",
	ldrushar: "⥋",
	ldsh: "↲",
	le: "≤",
	leftarrow: "←",
	leftarrowtail: "↢",
	leftharpoondown: "↽",
	leftharpoonup: "↼",
	leftleftarrows: "⇇",
	leftrightarrow: "↔",
	leftrightarrows: "⇆",
	leftrightharpoons: "⇋",
	leftrightsquigarrow: "↭",
	leftthreetimes: "⋋",
	leg: "⋚",
	leq: "≤",
	leqq: "≦",
	leqslant: "⩽",
	les: "⩽",
	lescc: "⪨",
	lesdot: "⩿",
	lesdoto: "⪁",
	lesdotor: "⪃",
	lesg: "⋚︀",
	lesges: "⪓",
	lessapprox: "⪅",
	lessdot: "⋖",
	lesseqgtr: "⋚",
	lesseqqgtr: "⪋",
	lessgtr: "≶",
	lesssim: "≲",
	lfisht: "⥼",
	lfloor: "⌊",
	lfr: "𝔩",
	lg: "≶",
	lgE: "⪑",
	lhard: "↽",
	lharu: "↼",
	lharul: "⥪",
	lhblk: "▄",
	ljcy: "љ",
	ll: "≪",
	llarr: "⇇",
	llcorner: "⌞",
	llhard: "⥫",
	lltri: "◺",
	lmidot: "ŀ",
	lmoust: "⎰",
	lmoustache: "⎰",
	lnE: "≨",
	lnap: "⪉",
	lnapprox: "⪉",
	lne: "⪇",
	lneq: "⪇",
	lneqq: "≨",
	lnsim: "⋦",
	loang: "⟬",
	loarr: "⇽",
	lobrk: "⟦",
	longleftarrow: "⟵",
	longleftrightarrow: "⟷",
	longmapsto: "⟼",
	longrightarrow: "⟶",
	looparrowleft: "↫",
	looparrowright: "↬",
	lopar: "⦅",
	lopf: "𝕝",
	loplus: "⨭",
	lotimes: "⨴",
	lowast: "∗",
	lowbar: "_",
	loz: "◊",
	lozenge: "◊",
	lozf: "⧫",
	lpar: "(",
	lparlt: "⦓",
	lrarr: "⇆",
	lrcorner: "⌟",
	lrhar: "⇋",
	lrhard: "⥭",
	lrm: "‎",
	lrtri: "⊿",
	lsaquo: "‹",
	lscr: "𝓁",
	lsh: "↰",
	lsim: "≲",
	lsime: "⪍",
	lsimg: "⪏",
	lsqb: "[",
	lsquo: "‘",
	lsquor: "‚",
	lstrok: "ł",
	lt: "<",
	ltcc: "⪦",
	ltcir: "⩹",
	ltdot: "⋖",
	lthree: "⋋",
	ltimes: "⋉",
	ltlarr: "⥶",
	ltquest: "⩻",
	ltrPar: "⦖",
	ltri: "◃",
	ltrie: "⊴",
	ltrif: "◂",
	lurdshar: "⥊",
	luruhar: "⥦",
	lvertneqq: "≨︀",
	lvnE: "≨︀",
	mDDot: "∺",
	macr: "¯",
	male: "♂",
	malt: "✠",
	maltese: "✠",
	map: "↦",
	mapsto: "↦",
	mapstodown: "↧",
	mapstoleft: "↤",
	mapstoup: "↥",
	marker: "▮",
	mcomma: "⨩",
	mcy: "м",
	mdash: "—",
	measuredangle: "∡",
	mfr: "𝔪",
	mho: "℧",
	micro: "µ",
	mid: "∣",
	midast: "*",
	midcir: "⫰",
	middot: "·",
	minus: "−",
	minusb: "⊟",
	minusd: "∸",
	minusdu: "⨪",
	mlcp: "⫛",
	mldr: "…",
	mnplus: "∓",
	models: "⊧",
	mopf: "𝕞",
	mp: "∓",
	mscr: "𝓂",
	mstpos: "∾",
	mu: "μ",
	multimap: "⊸",
	mumap: "⊸",
	nGg: "⋙̸",
	nGt: "≫⃒",
	nGtv: "≫̸",
	nLeftarrow: "⇍",
	nLeftrightarrow: "⇎",
	nLl: "⋘̸",
	nLt: "≪⃒",
	nLtv: "≪̸",
	nRightarrow: "⇏",
	nVDash: "⊯",
	nVdash: "⊮",
	nabla: "∇",
	nacute: "ń",
	nang: "∠⃒",
	nap: "≉",
	napE: "⩰̸",
	napid: "≋̸",
	napos: "ŉ",
	napprox: "≉",
	natur: "♮",
	natural: "♮",
	naturals: "ℕ",
	nbsp: "\xA0",
	nbump: "≎̸",
	nbumpe: "≏̸",
	ncap: "⩃",
	ncaron: "ň",
	ncedil: "ņ",
	ncong: "≇",
	ncongdot: "⩭̸",
	ncup: "⩂",
	ncy: "н",
	ndash: "–",
	ne: "≠",
	neArr: "⇗",
	nearhk: "⤤",
	nearr: "↗",
	nearrow: "↗",
	nedot: "≐̸",
	nequiv: "≢",
	nesear: "⤨",
	nesim: "≂̸",
	nexist: "∄",
	nexists: "∄",
	nfr: "𝔫",
	ngE: "≧̸",
	nge: "≱",
	ngeq: "≱",
	ngeqq: "≧̸",
	ngeqslant: "⩾̸",
	nges: "⩾̸",
	ngsim: "≵",
	ngt: "≯",
	ngtr: "≯",
	nhArr: "⇎",
	nharr: "↮",
	nhpar: "⫲",
	ni: "∋",
	nis: "⋼",
	nisd: "⋺",
	niv: "∋",
	njcy: "њ",
	nlArr: "⇍",
	nlE: "≦̸",
	nlarr: "↚",
	nldr: "‥",
	nle: "≰",
	nleftarrow: "↚",
	nleftrightarrow: "↮",
	nleq: "≰",
	nleqq: "≦̸",
	nleqslant: "⩽̸",
	nles: "⩽̸",
	nless: "≮",
	nlsim: "≴",
	nlt: "≮",
	nltri: "⋪",
	nltrie: "⋬",
	nmid: "∤",
	nopf: "𝕟",
	not: "¬",
	notin: "∉",
	notinE: "⋹̸",
	notindot: "⋵̸",
	notinva: "∉",
	notinvb: "⋷",
	notinvc: "⋶",
	notni: "∌",
	notniva: "∌",
	notnivb: "⋾",
	notnivc: "⋽",
	npar: "∦",
	nparallel: "∦",
	nparsl: "⫽⃥",
	npart: "∂̸",
	npolint: "⨔",
	npr: "⊀",
	nprcue: "⋠",
	npre: "⪯̸",
	nprec: "⊀",
	npreceq: "⪯̸",
	nrArr: "⇏",
	nrarr: "↛",
	nrarrc: "⤳̸",
	nrarrw: "↝̸",
	nrightarrow: "↛",
	nrtri: "⋫",
	nrtrie: "⋭",
	nsc: "⊁",
	nsccue: "⋡",
	nsce: "⪰̸",
	nscr: "𝓃",
	nshortmid: "∤",
	nshortparallel: "∦",
	nsim: "≁",
	nsime: "≄",
	nsimeq: "≄",
	nsmid: "∤",
	nspar: "∦",
	nsqsube: "⋢",
	nsqsupe: "⋣",
	nsub: "⊄",
	nsubE: "⫅̸",
	nsube: "⊈",
	nsubset: "⊂⃒",
	nsubseteq: "⊈",
	nsubseteqq: "⫅̸",
	nsucc: "⊁",
	nsucceq: "⪰̸",
	nsup: "⊅",
	nsupE: "⫆̸",
	nsupe: "⊉",
	nsupset: "⊃⃒",
	nsupseteq: "⊉",
	nsupseteqq: "⫆̸",
	ntgl: "≹",
	ntilde: "ñ",
	ntlg: "≸",
	ntriangleleft: "⋪",
	ntrianglelefteq: "⋬",
	ntriangleright: "⋫",
	ntrianglerighteq: "⋭",
	nu: "ν",
	num: "#",
	numero: "№",
	numsp: " ",
	nvDash: "⊭",
	nvHarr: "⤄",
	nvap: "≍⃒",
	nvdash: "⊬",
	nvge: "≥⃒",
	nvgt: ">⃒",
	nvinfin: "⧞",
	nvlArr: "⤂",
	nvle: "≤⃒",
	nvlt: "<⃒",
	nvltrie: "⊴⃒",
	nvrArr: "⤃",
	nvrtrie: "⊵⃒",
	nvsim: "∼⃒",
	nwArr: "⇖",
	nwarhk: "⤣",
	nwarr: "↖",
	nwarrow: "↖",
	nwnear: "⤧",
	oS: "Ⓢ",
	oacute: "ó",
	oast: "⊛",
	ocir: "⊚",
	ocirc: "ô",
	ocy: "о",
	odash: "⊝",
	odblac: "ő",
	odiv: "⨸",
	odot: "⊙",
	odsold: "⦼",
	oelig: "œ",
	ofcir: "⦿",
	ofr: "𝔬",
	ogon: "˛",
	ograve: "ò",
	ogt: "⧁",
	ohbar: "⦵",
	ohm: "Ω",
	oint: "∮",
	olarr: "↺",
	olcir: "⦾",
	olcross: "⦻",
	oline: "‾",
	olt: "⧀",
	omacr: "ō",
	omega: "ω",
	omicron: "ο",
	omid: "⦶",
	ominus: "⊖",
	oopf: "𝕠",
	opar: "⦷",
	operp: "⦹",
	oplus: "⊕",
	or: "∨",
	orarr: "↻",
	ord: "⩝",
	order: "ℴ",
	orderof: "ℴ",
	ordf: "ª",
	ordm: "º",
	origof: "⊶",
	oror: "⩖",
	orslope: "⩗",
	orv: "⩛",
	oscr: "ℴ",
	oslash: "ø",
	osol: "⊘",
	otilde: "õ",
	otimes: "⊗",
	otimesas: "⨶",
	ouml: "ö",
	ovbar: "⌽",
	par: "∥",
	para: "¶",
	parallel: "∥",
	parsim: "⫳",
	parsl: "⫽",
	part: "∂",
	pcy: "п",
	percnt: "%",
	period: ".",
	permil: "‰",
	perp: "⊥",
	pertenk: "‱",
	pfr: "𝔭",
	phi: "φ",
	phiv: "ϕ",
	phmmat: "ℳ",
	phone: "☎",
	pi: "π",
	pitchfork: "⋔",
	piv: "ϖ",
	planck: "ℏ",
	planckh: "ℎ",
	plankv: "ℏ",
	plus: "+",
	plusacir: "⨣",
	plusb: "⊞",
	pluscir: "⨢",
	plusdo: "∔",
	plusdu: "⨥",
	pluse: "⩲",
	plusmn: "±",
	plussim: "⨦",
	plustwo: "⨧",
	pm: "±",
	pointint: "⨕",
	popf: "𝕡",
	pound: "£",
	pr: "≺",
	prE: "⪳",
	prap: "⪷",
	prcue: "≼",
	pre: "⪯",
	prec: "≺",
	precapprox: "⪷",
	preccurlyeq: "≼",
	preceq: "⪯",
	precnapprox: "⪹",
	precneqq: "⪵",
	precnsim: "⋨",
	precsim: "≾",
	prime: "′",
	primes: "ℙ",
	prnE: "⪵",
	prnap: "⪹",
	prnsim: "⋨",
	prod: "∏",
	profalar: "⌮",
	profline: "⌒",
	profsurf: "⌓",
	prop: "∝",
	propto: "∝",
	prsim: "≾",
	prurel: "⊰",
	pscr: "𝓅",
	psi: "ψ",
	puncsp: " ",
	qfr: "𝔮",
	qint: "⨌",
	qopf: "𝕢",
	qprime: "⁗",
	qscr: "𝓆",
	quaternions: "ℍ",
	quatint: "⨖",
	quest: "?",
	questeq: "≟",
	quot: "\"",
	rAarr: "⇛",
	rArr: "⇒",
	rAtail: "⤜",
	rBarr: "⤏",
	rHar: "⥤",
	race: "∽̱",
	racute: "ŕ",
	radic: "√",
	raemptyv: "⦳",
	rang: "⟩",
	rangd: "⦒",
	range: "⦥",
	rangle: "⟩",
	raquo: "»",
	rarr: "→",
	rarrap: "⥵",
	rarrb: "⇥",
	rarrbfs: "⤠",
	rarrc: "⤳",
	rarrfs: "⤞",
	rarrhk: "↪",
	rarrlp: "↬",
	rarrpl: "⥅",
	rarrsim: "⥴",
	rarrtl: "↣",
	rarrw: "↝",
	ratail: "⤚",
	ratio: "∶",
	rationals: "ℚ",
	rbarr: "⤍",
	rbbrk: "❳",
	rbrace: "}",
	rbrack: "]",
	rbrke: "⦌",
	rbrksld: "⦎",
	rbrkslu: "⦐",
	rcaron: "ř",
	rcedil: "ŗ",
	rceil: "⌉",
	rcub: "}",
	rcy: "р",
	rdca: "⤷",
	rdldhar: "⥩",
	rdquo: "”",
	rdquor: "”",
	rdsh: "↳",
	real: "ℜ",
	realine: "ℛ",
	realpart: "ℜ",
	reals: "ℝ",
	rect: "▭",
	reg: "®",
	rfisht: "⥽",
	rfloor: "⌋",
	rfr: "𝔯",
	rhard: "⇁",
	rharu: "⇀",
	rharul: "⥬",
	rho: "ρ",
	rhov: "ϱ",
	rightarrow: "→",
	rightarrowtail: "↣",
	rightharpoondown: "⇁",
	rightharpoonup: "⇀",
	rightleftarrows: "⇄",
	rightleftharpoons: "⇌",
	rightrightarrows: "⇉",
	rightsquigarrow: "↝",
	rightthreetimes: "⋌",
	ring: "˚",
	risingdotseq: "≓",
	rlarr: "⇄",
	rlhar: "⇌",
	rlm: "‏",
	rmoust: "⎱",
	rmoustache: "⎱",
	rnmid: "⫮",
	roang: "⟭",
	roarr: "⇾",
	robrk: "⟧",
	ropar: "⦆",
	ropf: "𝕣",
	roplus: "⨮",
	rotimes: "⨵",
	rpar: ")",
	rpargt: "⦔",
	rppolint: "⨒",
	rrarr: "⇉",
	rsaquo: "›",
	rscr: "𝓇",
	rsh: "↱",
	rsqb: "]",
	rsquo: "’",
	rsquor: "’",
	rthree: "⋌",
	rtimes: "⋊",
	rtri: "▹",
	rtrie: "⊵",
	rtrif: "▸",
	rtriltri: "⧎",
	ruluhar: "⥨",
	rx: "℞",
	sacute: "ś",
	sbquo: "‚",
	sc: "≻",
	scE: "⪴",
	scap: "⪸",
	scaron: "š",
	sccue: "≽",
	sce: "⪰",
	scedil: "ş",
	scirc: "ŝ",
	scnE: "⪶",
	scnap: "⪺",
	scnsim: "⋩",
	scpolint: "⨓",
	scsim: "≿",
	scy: "с",
	sdot: "⋅",
	sdotb: "⊡",
	sdote: "⩦",
	seArr: "⇘",
	searhk: "⤥",
	searr: "↘",
	searrow: "↘",
	sect: "§",
	semi: ";",
	seswar: "⤩",
	setminus: "∖",
	setmn: "∖",
	sext: "✶",
	sfr: "𝔰",
	sfrown: "⌢",
	sharp: "♯",
	shchcy: "щ",
	shcy: "ш",
	shortmid: "∣",
	shortparallel: "∥",
	shy: "­",
	sigma: "σ",
	sigmaf: "ς",
	sigmav: "ς",
	sim: "∼",
	simdot: "⩪",
	sime: "≃",
	simeq: "≃",
	simg: "⪞",
	simgE: "⪠",
	siml: "⪝",
	simlE: "⪟",
	simne: "≆",
	simplus: "⨤",
	simrarr: "⥲",
	slarr: "←",
	smallsetminus: "∖",
	smashp: "⨳",
	smeparsl: "⧤",
	smid: "∣",
	smile: "⌣",
	smt: "⪪",
	smte: "⪬",
	smtes: "⪬︀",
	softcy: "ь",
	sol: "/",
	solb: "⧄",
	solbar: "⌿",
	sopf: "𝕤",
	spades: "♠",
	spadesuit: "♠",
	spar: "∥",
	sqcap: "⊓",
	sqcaps: "⊓︀",
	sqcup: "⊔",
	sqcups: "⊔︀",
	sqsub: "⊏",
	sqsube: "⊑",
	sqsubset: "⊏",
	sqsubseteq: "⊑",
	sqsup: "⊐",
	sqsupe: "⊒",
	sqsupset: "⊐",
	sqsupseteq: "⊒",
	squ: "□",
	square: "□",
	squarf: "▪",
	squf: "▪",
	srarr: "→",
	sscr: "𝓈",
	ssetmn: "∖",
	ssmile: "⌣",
	sstarf: "⋆",
	star: "☆",
	starf: "★",
	straightepsilon: "ϵ",
	straightphi: "ϕ",
	strns: "¯",
	sub: "⊂",
	subE: "⫅",
	subdot: "⪽",
	sube: "⊆",
	subedot: "⫃",
	submult: "⫁",
	subnE: "⫋",
	subne: "⊊",
	subplus: "⪿",
	subrarr: "⥹",
	subset: "⊂",
	subseteq: "⊆",
	subseteqq: "⫅",
	subsetneq: "⊊",
	subsetneqq: "⫋",
	subsim: "⫇",
	subsub: "⫕",
	subsup: "⫓",
	succ: "≻",
	succapprox: "⪸",
	succcurlyeq: "≽",
	succeq: "⪰",
	succnapprox: "⪺",
	succneqq: "⪶",
	succnsim: "⋩",
	succsim: "≿",
	sum: "∑",
	sung: "♪",
	sup1: "¹",
	sup2: "²",
	sup3: "³",
	sup: "⊃",
	supE: "⫆",
	supdot: "⪾",
	supdsub: "⫘",
	supe: "⊇",
	supedot: "⫄",
	suphsol: "⟉",
	suphsub: "⫗",
	suplarr: "⥻",
	supmult: "⫂",
	supnE: "⫌",
	supne: "⊋",
	supplus: "⫀",
	supset: "⊃",
	supseteq: "⊇",
	supseteqq: "⫆",
	supsetneq: "⊋",
	supsetneqq: "⫌",
	supsim: "⫈",
	supsub: "⫔",
	supsup: "⫖",
	swArr: "⇙",
	swarhk: "⤦",
	swarr: "↙",
	swarrow: "↙",
	swnwar: "⤪",
	szlig: "ß",
	target: "⌖",
	tau: "τ",
	tbrk: "⎴",
	tcaron: "ť",
	tcedil: "ţ",
	tcy: "т",
	tdot: "⃛",
	telrec: "⌕",
	tfr: "𝔱",
	there4: "∴",
	therefore: "∴",
	theta: "θ",
	thetasym: "ϑ",
	thetav: "ϑ",
	thickapprox: "≈",
	thicksim: "∼",
	thinsp: " ",
	thkap: "≈",
	thksim: "∼",
	thorn: "þ",
	tilde: "˜",
	times: "×",
	timesb: "⊠",
	timesbar: "⨱",
	timesd: "⨰",
	tint: "∭",
	toea: "⤨",
	top: "⊤",
	topbot: "⌶",
	topcir: "⫱",
	topf: "𝕥",
	topfork: "⫚",
	tosa: "⤩",
	tprime: "‴",
	trade: "™",
	triangle: "▵",
	triangledown: "▿",
	triangleleft: "◃",
	trianglelefteq: "⊴",
	triangleq: "≜",
	triangleright: "▹",
	trianglerighteq: "⊵",
	tridot: "◬",
	trie: "≜",
	triminus: "⨺",
	triplus: "⨹",
	trisb: "⧍",
	tritime: "⨻",
	trpezium: "⏢",
	tscr: "𝓉",
	tscy: "ц",
	tshcy: "ћ",
	tstrok: "ŧ",
	twixt: "≬",
	twoheadleftarrow: "↞",
	twoheadrightarrow: "↠",
	uArr: "⇑",
	uHar: "⥣",
	uacute: "ú",
	uarr: "↑",
	ubrcy: "ў",
	ubreve: "ŭ",
	ucirc: "û",
	ucy: "у",
	udarr: "⇅",
	udblac: "ű",
	udhar: "⥮",
	ufisht: "⥾",
	ufr: "𝔲",
	ugrave: "ù",
	uharl: "↿",
	uharr: "↾",
	uhblk: "▀",
	ulcorn: "⌜",
	ulcorner: "⌜",
	ulcrop: "⌏",
	ultri: "◸",
	umacr: "ū",
	uml: "¨",
	uogon: "ų",
	uopf: "𝕦",
	uparrow: "↑",
	updownarrow: "↕",
	upharpoonleft: "↿",
	upharpoonright: "↾",
	uplus: "⊎",
	upsi: "υ",
	upsih: "ϒ",
	upsilon: "υ",
	upuparrows: "⇈",
	urcorn: "⌝",
	urcorner: "⌝",
	urcrop: "⌎",
	uring: "ů",
	urtri: "◹",
	uscr: "𝓊",
	utdot: "⋰",
	utilde: "ũ",
	utri: "▵",
	utrif: "▴",
	uuarr: "⇈",
	uuml: "ü",
	uwangle: "⦧",
	vArr: "⇕",
	vBar: "⫨",
	vBarv: "⫩",
	vDash: "⊨",
	vangrt: "⦜",
	varepsilon: "ϵ",
	varkappa: "ϰ",
	varnothing: "∅",
	varphi: "ϕ",
	varpi: "ϖ",
	varpropto: "∝",
	varr: "↕",
	varrho: "ϱ",
	varsigma: "ς",
	varsubsetneq: "⊊︀",
	varsubsetneqq: "⫋︀",
	varsupsetneq: "⊋︀",
	varsupsetneqq: "⫌︀",
	vartheta: "ϑ",
	vartriangleleft: "⊲",
	vartriangleright: "⊳",
	vcy: "в",
	vdash: "⊢",
	vee: "∨",
	veebar: "⊻",
	veeeq: "≚",
	vellip: "⋮",
	verbar: "|",
	vert: "|",
	vfr: "𝔳",
	vltri: "⊲",
	vnsub: "⊂⃒",
	vnsup: "⊃⃒",
	vopf: "𝕧",
	vprop: "∝",
	vrtri: "⊳",
	vscr: "𝓋",
	vsubnE: "⫋︀",
	vsubne: "⊊︀",
	vsupnE: "⫌︀",
	vsupne: "⊋︀",
	vzigzag: "⦚",
	wcirc: "ŵ",
	wedbar: "⩟",
	wedge: "∧",
	wedgeq: "≙",
	weierp: "℘",
	wfr: "𝔴",
	wopf: "𝕨",
	wp: "℘",
	wr: "≀",
	wreath: "≀",
	wscr: "𝓌",
	xcap: "⋂",
	xcirc: "◯",
	xcup: "⋃",
	xdtri: "▽",
	xfr: "𝔵",
	xhArr: "⟺",
	xharr: "⟷",
	xi: "ξ",
	xlArr: "⟸",
	xlarr: "⟵",
	xmap: "⟼",
	xnis: "⋻",
	xodot: "⨀",
	xopf: "𝕩",
	xoplus: "⨁",
	xotime: "⨂",
	xrArr: "⟹",
	xrarr: "⟶",
	xscr: "𝓍",
	xsqcup: "⨆",
	xuplus: "⨄",
	xutri: "△",
	xvee: "⋁",
	xwedge: "⋀",
	yacute: "ý",
	yacy: "я",
	ycirc: "ŷ",
	ycy: "ы",
	yen: "¥",
	yfr: "𝔶",
	yicy: "ї",
	yopf: "𝕪",
	yscr: "𝓎",
	yucy: "ю",
	yuml: "ÿ",
	zacute: "ź",
	zcaron: "ž",
	zcy: "з",
	zdot: "ż",
	zeetrf: "ℨ",
	zeta: "ζ",
	zfr: "𝔷",
	zhcy: "ж",
	zigrarr: "⇝",
	zopf: "𝕫",
	zscr: "𝓏",
	zwj: "‍",
	zwnj: "‌"
};
// packages/core/src/words/markdown/character-references.ts
/** Characters written by name or number: `&amp;`, `&#38;` and `&#x26;` are one character each. */
const REFERENCE = /&(?:#(\d{1,7})|#[xX]([\da-fA-F]{1,6})|([a-zA-Z][a-zA-Z\d]*));/;
const EVERY_REFERENCE = new RegExp(REFERENCE, "g");
const REFERENCE_HERE = new RegExp(REFERENCE, "y");
/** The text with every reference replaced by its character. Names that HTML doesn't know are words. */
function decodeCharacterReferences(text) {
	if (!text.includes("&")) return text;
	return text.replace(EVERY_REFERENCE, (raw, decimal, hexadecimal, name) => name === void 0 ? numberedCharacter(decimal, hexadecimal) : ownEntry(characterEntities, name) ?? raw);
}
function startsCharacterReference(text, offset) {
	if (text[offset] !== "&") return false;
	REFERENCE_HERE.lastIndex = offset;
	const name = REFERENCE_HERE.exec(text);
	return name !== null && (name[3] === void 0 || Object.hasOwn(characterEntities, name[3]));
}
function numberedCharacter(decimal, hexadecimal) {
	const codePoint = decimal === void 0 ? Number.parseInt(hexadecimal ?? "", 16) : Number(decimal);
	return codePoint > 0 && codePoint <= 1114111 && (codePoint < 55296 || codePoint > 57343) ? String.fromCodePoint(codePoint) : "�";
}
// packages/core/src/words/markdown/first-lines.ts
/** The first lines of a text, without the line feed behind them. */
function firstLines(text, count) {
	let end = -1;
	for (let line = 0; line < count; line++) {
		end = text.indexOf("\n", end + 1);
		if (end < 0) return text;
	}
	return text.slice(0, end);
}
// packages/core/src/words/markdown/limits.ts
/** The most cells of a table that is read whole, its header included. */
const MAX_TABLE_CELLS = 62700;
/** The columns and rows that are drawn of a table with that many columns. */
function drawnTableExtent(columns) {
	const across = Math.min(columns, MAX_TABLE_CELLS);
	return {
		across,
		down: Math.max(1, Math.floor(MAX_TABLE_CELLS / across))
	};
}
/** The number of cells in the line of a table, which is not lexed for it: a pipe in code counts like any other. */
function tableRowCellCount(line) {
	const row = line.trim();
	let pipes = 0;
	let lastPipe = -1;
	for (let at = 0; at < row.length; at++) if (row[at] === "\\") at++;
	else if (row[at] === "|") {
		pipes++;
		lastPipe = at;
	}
	const outer = (row.startsWith("|") ? 1 : 0) + (row !== "" && lastPipe === row.length - 1 ? 1 : 0);
	return pipes + 1 - outer;
}
/** The text with its tabs written as blanks, up to stops of four columns. */
function expandTabs(text, startColumn = 0) {
	return text.split("	").reduce((written, piece) => written + " ".repeat(4 - (startColumn + written.length & 3)) + piece);
}
// packages/core/src/words/markdown/markdown-line.ts
/**
* One line of Markdown and the tests by which it begins a block or goes on with one. Offsets count in `text`.
*/
/** Blanks, quote marks and list markers before the words of a line. */
const CONTAINER_PREFIX = /^(?:[ \t>]|(?:[-+*]|\d{1,9}[.)])(?=[ \t]))+/;
/** `<br>` in all its spellings. It is words, never a block. */
const LINE_BREAK_TAG = /^<br[ \t]*\/?>/i;
/** The tests of a place in a line look from there on, without cutting the line. */
function here(pattern, flags = "") {
	return new RegExp(pattern, `y${flags}`);
}
const BLOCK_TAGS = "address|article|aside|base|basefont|blockquote|body|caption|center|col|colgroup|dd|details|dialog|dir|div|dl|dt|fieldset|figcaption|figure|footer|form|frame|frameset|h[1-6]|head|header|hr|html|iframe|legend|li|link|main|menu|menuitem|meta|nav|noframes|ol|optgroup|option|p|param|search|section|summary|table|tbody|td|tfoot|th|thead|title|tr|track|ul";
const ATTRIBUTE = ` +[a-z_:][\\w.:-]*(?: *= *(?:"[^"]*"|'[^']*'|[^\\s"'=<>\`]+))?`;
const HEADING = here("#{1,6}(?=[ \\t]|$)");
const FENCE = here("`{3,}|~{3,}");
const ITEM = here("(?:[-+*]|\\d{1,9}[.)])(?= |$)");
const UNDERLINE$1 = here("=+|-+");
const WHITE_SPACE = here("[ \\t]*");
const DECLARATION = here("<![a-z]", "i");
const LONG_TAG = here("<(script|pre|style|textarea)(?=[\\s>]|$)", "i");
const BLOCK_TAG = here(`</?(?:${BLOCK_TAGS})(?: |/?>|$)`, "i");
const LONE_TAG = here(`(?:<(?!(?:script|pre|style|textarea)[^a-z0-9-])[a-z][a-z0-9-]*(?:${ATTRIBUTE})* */?>|</[a-z][a-z0-9-]*\\s*>)[ \\t]*$`, "i");
/** HTML that runs on to a closer, however far away it is. */
const CLOSED_HTML = [
	{
		opener: "<!--",
		closer: "-->"
	},
	{
		opener: "<?",
		closer: "?>"
	},
	{
		opener: "<![CDATA[",
		closer: "]]>"
	},
	{
		opener: "<!",
		closer: ">"
	}
];
function holdsHtmlCloser(text, closer) {
	return text.toLowerCase().includes(closer);
}
var MarkdownLine = class {
	/** The line, with its tabs before the words written as blanks. */
	text;
	/** Where trailing blanks and tabs begin. */
	end;
	#trailingTab;
	#lastBacktick;
	/** The stretch of equal marks at the end of the line that may be a rule: its beginning, and its third mark from the end. */
	#rule;
	constructor(line) {
		this.text = line.includes("	") ? line.replace(CONTAINER_PREFIX, (prefix) => expandTabs(prefix)) : line;
		this.end = withoutTrailingBlanks(this.text).length;
		this.#trailingTab = line.includes("	", withoutTrailingBlanks(line).length);
		this.#lastBacktick = this.text.lastIndexOf("`");
		this.#rule = trailingRule(this.text, this.end);
	}
	blank(at) {
		return at >= this.end;
	}
	/** The number of blanks at the offset, counted up to one more than the limit. */
	spaces(at, limit) {
		let count = 0;
		while (count <= limit && this.text[at + count] === " ") count++;
		return count;
	}
	ruleAt(at) {
		return this.#rule !== void 0 && this.text[at] === this.#rule.mark && at >= this.#rule.from && at <= this.#rule.third;
	}
	headingAt(at) {
		return this.#match(HEADING, at) !== void 0;
	}
	/** The run of a fence that opens here. */
	openerAt(at) {
		const run = this.#match(FENCE, at)?.[0];
		return run?.startsWith("`") && this.#lastBacktick >= at + run.length ? void 0 : run;
	}
	/** Whether the fence that opened with the run closes here. */
	closesAt(at, opener) {
		const start = this.#indented(at, 3);
		const run = start === void 0 ? void 0 : this.#match(FENCE, start)?.[0];
		return start !== void 0 && run !== void 0 && run.startsWith(opener) && this.blank(start + run.length);
	}
	itemAt(at) {
		const text = this.#match(ITEM, at)?.[0];
		return text === void 0 ? void 0 : {
			text,
			spaced: at + text.length < this.text.length
		};
	}
	underlineAt(at) {
		const run = this.#match(UNDERLINE$1, at)?.[0];
		return run !== void 0 && at + run.length === this.end && !this.#trailingTab;
	}
	/** The end of the HTML block that begins here. A tag that stands alone in its line opens one only on request. */
	htmlAt(at, loneTags = false) {
		if (this.text[at] !== "<") return void 0;
		const long = this.#match(LONG_TAG, at)?.[1];
		if (long !== void 0) return `</${long.toLowerCase()}>`;
		const closed = CLOSED_HTML.find(({ opener }) => this.text.startsWith(opener, at));
		if (closed && (closed.opener !== "<!" || this.#match(DECLARATION, at))) return closed.closer;
		return this.#match(BLOCK_TAG, at) || loneTags && this.#match(LONE_TAG, at) ? "blank" : void 0;
	}
	/** Whether a line without a quote mark can't go on with the paragraph of the quote before it. */
	endsQuoteRun(at) {
		const start = this.#indented(at, 3);
		if (start === void 0) return false;
		return this.ruleAt(start) || this.headingAt(start) || this.text[start] === ">" || this.openerAt(start) !== void 0 || this.itemAt(start) !== void 0 || this.htmlAt(start) !== void 0;
	}
	/** Whether a block begins that ends the list item before it. */
	endsItem(at, limit) {
		const start = this.#indented(at, limit);
		if (start === void 0) return false;
		return this.#match(FENCE, start) !== void 0 || this.text[start] === "#" || this.text[start] === ">" || this.ruleAt(start) || this.itemAt(start) !== void 0 || this.htmlAt(start) !== void 0;
	}
	/** Whether the next line of a list item must be indented: only a paragraph goes on without. */
	endsLaziness(at, limit) {
		const space = this.#match(WHITE_SPACE, at)?.[0] ?? "";
		if (space.length >= 4 || space.includes("	")) return true;
		const start = at + space.length;
		if (space.length > limit) return false;
		return this.#match(FENCE, start) !== void 0 || this.text[start] === "#" || this.ruleAt(start);
	}
	/** The offset after the indentation, unless that is deeper than the limit. */
	#indented(at, limit) {
		const indent = this.spaces(at, limit);
		return indent > limit ? void 0 : at + indent;
	}
	#match(pattern, at) {
		pattern.lastIndex = at;
		return pattern.exec(this.text) ?? void 0;
	}
};
function trailingRule(text, end) {
	const mark = text[end - 1];
	if (mark !== "-" && mark !== "_" && mark !== "*") return void 0;
	let from = end;
	let marks = 0;
	let third = -1;
	while (from > 0 && (text[from - 1] === mark || text[from - 1] === " " || text[from - 1] === "	")) {
		from--;
		if (text[from] === mark && ++marks === 3) third = from;
	}
	return {
		mark,
		from,
		third
	};
}
// packages/core/src/words/rich-text/kept-html.ts
/** Whether the Markdown is comments and nothing else: notes that no reader of the slide sees. */
function isOnlyComments(markdown) {
	const text = markdown.trim();
	let at = 0;
	do {
		const [empty] = /^<!---?>/.exec(text.slice(at, at + 6)) ?? [];
		const closer = text.startsWith("<!--", at) ? text.indexOf("-->", at + 4) : -1;
		if (!empty && closer < 0) return false;
		at = empty ? at + empty.length : closer + 3;
		while (/^\s/.test(text.charAt(at))) at++;
	} while (at < text.length);
	return true;
}
// packages/core/src/words/rich-text/link-destinations.ts
/**
* Whether a bare address can be written as words. One that holds syntax would need a backslash, and would end there.
*/
function isPlainAddress(address) {
	return address.length <= 2e3 && !SYNTAX.test(address);
}
const SYNTAX = /[\\`*[\]<>]|==|~~|\{\{|&#?\w*;|(?<![\p{L}\p{N}_])_|_(?![\p{L}\p{N}_])/u;
/**
* Whether nothing but marks of the sentence follows an address in its word. Anything else would seem to belong to it once
* it has a backslash or none.
*/
function endsWord(following) {
	return END_OF_WORD.test(following);
}
const END_OF_WORD = /^[?!.,:;'")]*(?:$|\s|\\?<)/;
// packages/core/src/words/rich-text/record.ts
/**
* Rich text: the words of a text block as a tree of nodes whose leaves are runs with marks. Everything that draws,
* measures, searches, animates or edits words works on this record; Markdown is how it stands in the file.
*/
/** Whether both are words that look alike, so that they could be one node. */
function sameRun(a, b) {
	return a.type === "text" && b.type === "text" && (a.marks === b.marks || sameData(a.marks ?? [], b.marks ?? []));
}
/** Inline nodes without empty words, and with neighbouring words that look alike in one node. */
function mergeMarkdownTextNodes(nodes) {
	const merged = [];
	for (const node of nodes) {
		if (node.type === "text" && !node.text) continue;
		const last = merged.at(-1);
		if (last && sameRun(last, node)) merged[merged.length - 1] = {
			...last,
			text: `${last.text}${node.text}`
		};
		else merged.push(node);
	}
	return merged;
}
function isList(node) {
	return node.type === "bulletList" || node.type === "orderedList";
}
// packages/core/src/words/rich-text/read-inline.ts
/**
* From inline tokens to runs of words with marks. Every reader of words goes through here, so the same Markdown gives
* the same runs in a paragraph, a heading and a table cell.
*/
/** @param marks those of the constructs around the tokens, outermost first */
function readInlineTokens(tokens, marks = [], options = {}) {
	const nodes = [];
	for (const index of tokens.keys()) readInlineToken(nodes, tokens, index, marks, options);
	return mergeMarkdownTextNodes(nodes);
}
/** Adds the nodes of the token at the index. Words that look alike may stand in several nodes. */
function readInlineToken(nodes, tokens, index, marks, options) {
	const token = tokens[index];
	const readWords = (words, inside) => {
		for (const each of words.keys()) readInlineToken(nodes, words, each, inside, options);
	};
	switch (token.type) {
		case "text":
			nodes.push(textNode(decodeCharacterReferences(token.text), marks));
			return;
		case "escape":
			nodes.push(textNode(token.text, marks));
			return;
		case "strong": return readWords(token.tokens, [...marks, "bold"]);
		case "em": return readWords(token.tokens, [...marks, "italic"]);
		case "vq_highlight": return readWords(token.tokens, [...marks, "highlight"]);
		case "vq_strike": return readWords(token.tokens, [...marks, "strikethrough"]);
		case "vq_span": return readWords(token.tokens, spanMarks(token, marks));
		case "vq_baseline": {
			const first = nodes.length;
			readWords(token.tokens, [...marks.filter((mark) => !isBaselineMark(mark)), token.mark]);
			unmarkEdgeSpaces(nodes, first, token.mark);
			return;
		}
		case "vq_field":
			nodes.push({
				type: "field",
				attrs: { name: token.text },
				...marked(marks)
			});
			return;
		case "codespan":
			nodes.push(textNode(token.text, ["code", ...marks.filter((mark) => typeof mark !== "string")]));
			return;
		case "br":
		case "vq_line_break":
			nodes.push({ type: "hardBreak" });
			return;
		case "link": {
			const mark = linkMark(token, options, () => staysAddress(tokens, index));
			if (mark === "kept") nodes.push(opaqueInlineNode(token.raw, marks));
			else if (mark === "words") nodes.push(textNode(token.raw, marks));
			else readWords(token.tokens, [...marks.filter((each) => !isMarkdownLinkMark(each)), mark]);
			return;
		}
		case "html":
			if (options.unsupportedAsText && isOnlyComments(token.raw)) return;
			nodes.push(unmodelled(token.raw, marks, options));
			return;
		case "image":
			nodes.push(unmodelled(token.raw, marks, options));
			return;
		case "checkbox": nodes.push(textNode(token.raw, marks));
	}
}
/** The marks inside a span: what it says holds in place of what the spans around it say. */
function spanMarks({ pairs, values }, marks) {
	const written = (key) => pairs.filter((pair) => pair.key === key);
	const [colors, weights, slants] = [
		written("color"),
		written("font-weight"),
		written("font-style")
	];
	const others = pairs.filter((pair) => !colors.includes(pair) && !weights.includes(pair) && !slants.includes(pair));
	const kept = marks.filter((mark) => {
		if (typeof mark === "string") return true;
		if (mark.type === "color") return colors.length === 0;
		if (mark.type === "weight") return weights.length === 0;
		if (mark.type === "slant") return slants.length === 0;
		return mark.type === "link" || others.length === 0;
	});
	const spelling = (found, value) => found.length > 1 || value === void 0 ? { written: found.map((pair) => pair.raw).join(" ") } : {};
	const { color, "font-weight": weight, "font-style": slant } = values;
	if (colors.length > 0) kept.push({
		type: "color",
		...color && { color },
		...spelling(colors, color)
	});
	if (weights.length > 0) kept.push({
		type: "weight",
		...weight && { weight },
		...spelling(weights, weight)
	});
	if (slants.length > 0) kept.push({
		type: "slant",
		...slant && { slant },
		...spelling(slants, slant)
	});
	if (others.length > 0) {
		const inherited = withoutSpanKeys(marks.find(isMarkdownSpanAttributesMark)?.attributes ?? "", new Set(others.map((pair) => pair.key)));
		const attributes = [...inherited ? [inherited] : [], ...others.map((pair) => pair.raw)].join(" ");
		kept.push({
			type: "attributes",
			attributes
		});
	}
	return kept;
}
/**
* References, addresses in angle brackets and links without words are kept as written; where words are shown they are
* links like others. An address that stands bare in the words is a link only there: else it is words, as long as it can
* be written as such.
*/
function linkMark({ raw, text, href, title }, { unsupportedAsText = false, bareLinks = unsupportedAsText }, standsAlone) {
	const isBare = !/^[[<]/.test(raw);
	const hasAddress = text !== "" && raw.startsWith("[") && raw[text.length + 2] === "(";
	if (isBare && !bareLinks && isPlainAddress(raw) && standsAlone()) return "words";
	if (!isBare && !hasAddress && !unsupportedAsText) return "kept";
	const titled = title ? { title: decodeCharacterReferences(title) } : {};
	return {
		type: "link",
		href: decodeCharacterReferences(href),
		...titled
	};
}
/** Whether the bare address at the index is read as the same when all words around it are written anew. */
function staysAddress(tokens, index) {
	const address = tokens[index].raw;
	const after = tokens[index + 1]?.raw ?? "";
	if (bareAddress(address) === void 0) {
		const before = tokens[index - 1]?.raw ?? "";
		return !/\\[-+._]$/.test(before) && !/^(?:\\[_-]|[\w.-]*_)/.test(after);
	}
	return !(after.startsWith(";") && startsCharacterReference(`${address};`, address.lastIndexOf("&"))) && endsWord(after + (tokens[index + 2]?.raw ?? ""));
}
/** White space at the edges of raised or lowered words isn't raised or lowered. */
function unmarkEdgeSpaces(nodes, first, mark) {
	const split = (index, at, unmark) => {
		const { text = "", marks = [] } = nodes[index];
		const plain = marks.filter((each) => each !== mark);
		const before = textNode(text.slice(0, at), unmark === "before" ? plain : marks);
		const after = textNode(text.slice(at), unmark === "after" ? plain : marks);
		nodes.splice(index, 1, ...[before, after].filter((node) => node.text));
	};
	const last = nodes.length - 1;
	if (last < first) return;
	if (nodes[last]?.type === "text") split(last, (nodes[last].text ?? "").trimEnd().length, "after");
	if (nodes[first]?.type === "text") {
		const text = nodes[first].text ?? "";
		split(first, text.length - text.trimStart().length, "before");
	}
}
/**
* Inline Markdown that the record has no form for, as written. It has those of the marks that can stand around it: code
* can't, and a link can't stand around another one.
*/
function opaqueInlineNode(raw, marks) {
	const isReference = raw.startsWith("[");
	return {
		type: "opaqueInline",
		raw,
		...marked(marks.filter((mark) => mark !== "code" && !(isReference && isMarkdownLinkMark(mark))))
	};
}
function unmodelled(raw, marks, options) {
	return options.unsupportedAsText ? textNode(raw, marks) : opaqueInlineNode(raw, marks);
}
function textNode(text, marks) {
	return {
		type: "text",
		text,
		...marked(marks)
	};
}
/** Nodes without marks have no list of them. */
function marked(marks) {
	const canonical = canonicalMarks(marks);
	return canonical.length > 0 ? { marks: canonical } : {};
}
// packages/core/src/words/rich-text/paragraph-ids.ts
/**
* Paragraph ids. An animation names a paragraph by its id, which stands in the Markdown as a comment behind the words
* and so moves with them:
*
*     The first point <!-- id: k3x9a2 -->
*
* An editor that wraps lines may have put the comment on a line of its own, right below the paragraph.
*/
const ID_COMMENT = new RegExp(`^<!--[ \\t]*id:[ \\t]*(${STABLE_ID_PATTERN})[ \\t]*-->$`);
/** The id that a comment gives, when it is a paragraph id and nothing else. */
function idOfComment(comment) {
	return ID_COMMENT.exec(comment)?.[1];
}
/** The words of the paragraph or heading at the index, and its id. */
function paragraphWords(tokens, index, opensItem, options = {}) {
	const token = tokens[index];
	const before = tokens[index - 1];
	const words = before?.type === "checkbox" ? [before, ...token.tokens] : token.tokens;
	const below = nextLineId(tokens, index);
	const identity = paragraphIdOf(words, options, below, opensItem && token.type !== "heading");
	return {
		words,
		identity,
		takesNext: identity !== void 0 && identity.id === below
	};
}
/**
* The id of a paragraph or a heading. Only what has something in it has an id, but the words of a list item may be
* empty.
*
* @param below the id on the line below, as `nextLineId` gives it
*/
function paragraphIdOf(tokens, options = {}, below, opensItem = false) {
	const last = tokens.findLastIndex((token) => token.type !== "text" || withoutTrailingBlanks(token.raw) !== "");
	const own = commentId(tokens[last]);
	const id = own ?? below;
	if (id === void 0) return void 0;
	const at = own === void 0 ? last + 1 : last;
	const content = readInlineTokens(wordsWithoutId(tokens.slice(0, at), id), [], options);
	return content.length > 0 || opensItem ? {
		id,
		at,
		wrapped: own === void 0,
		content
	} : void 0;
}
/** The id that stands alone on the line below the block at the index. */
function nextLineId(tokens, index) {
	const next = tokens[index + 1];
	if (next?.type !== "html" || tokens[index]?.raw.endsWith("\n\n")) return void 0;
	return idOfComment(next.raw.trim());
}
function commentId(token) {
	return token?.type === "html" ? idOfComment(token.raw) : void 0;
}
/** The words before an id, without the blanks that separate them from it and without copies of the id. */
function wordsWithoutId(tokens, id) {
	const words = [];
	for (const token of tokens) if (commentId(token) === id) trimLastWords(words);
	else words.push(token);
	trimLastWords(words);
	return words;
}
function trimLastWords(words) {
	const last = words.at(-1);
	if (last?.type === "text") words[words.length - 1] = {
		...last,
		text: withoutTrailingBlanks(last.text)
	};
}
// packages/core/src/base/caches/bounded-cache.ts
/**
* A cache that holds values up to a total weight and lets go of those unused for longest. The value set last
* always stays, even one heavier than the whole capacity: somebody is about to use it.
*/
var BoundedCache = class {
	capacity;
	/** The least recently used come first. */
	#entries = /* @__PURE__ */ new Map();
	#weigh;
	#total = 0;
	constructor(capacity, weigh = () => 1) {
		this.capacity = capacity;
		this.#weigh = weigh;
	}
	/** The value kept under the key, or the one that `make` gives, which is kept then. */
	get(key, make) {
		return this.peek(key) ?? this.set(key, make(key));
	}
	/** The value kept, if there is one; it counts as used now. */
	peek(key) {
		const entry = this.#entries.get(key);
		if (!entry) return void 0;
		this.#entries.delete(key);
		this.#entries.set(key, entry);
		return entry.value;
	}
	set(key, value) {
		const weight = this.#weigh(value);
		this.delete(key);
		this.#entries.set(key, {
			value,
			weight
		});
		this.#total += weight;
		for (const oldest of this.#entries.keys()) {
			if (this.#total <= this.capacity || oldest === key) break;
			this.delete(oldest);
		}
		return value;
	}
	delete(key) {
		const entry = this.#entries.get(key);
		if (!entry) return;
		this.#entries.delete(key);
		this.#total -= entry.weight;
	}
};
// node_modules/marked/lib/marked.esm.js
/**
* marked v18.1.1 - a markdown parser
* Copyright (c) 2018-2026, MarkedJS. (MIT License)
* Copyright (c) 2011-2018, Christopher Jeffrey. (MIT License)
* https://github.com/markedjs/marked
*/
/**
* DO NOT EDIT THIS FILE
* The code in this file is generated from files in ./src/
*/
function B() {
	return {
		async: !1,
		breaks: !1,
		extensions: null,
		gfm: !0,
		hooks: null,
		pedantic: !1,
		renderer: null,
		silent: !1,
		tokenizer: null,
		walkTokens: null
	};
}
var y = B();
function V(a) {
	y = a;
}
var M = { exec: () => null };
function D(a) {
	let e = [];
	return (t) => {
		let n = Math.max(0, Math.min(3, t - 1)), i = e[n];
		return i || (i = a(n), e[n] = i), i;
	};
}
function h(a, e = "") {
	let t = typeof a == "string" ? a : a.source, n = {
		replace: (i, r) => {
			let o = typeof r == "string" ? r : r.source;
			return o = o.replace(x.caret, "$1"), t = t.replace(i, o), n;
		},
		getRegex: () => new RegExp(t, e)
	};
	return n;
}
var ze = ((a = "") => {
	try {
		return !!new RegExp("(?<=1)(?<!1)" + a);
	} catch {
		return !1;
	}
})(), x = {
	codeRemoveIndent: /^(?: {0,3}\t| {1,4})/gm,
	outputLinkReplace: /\\([\[\]])/g,
	indentCodeCompensation: /^(\s+)(?:```)/,
	beginningSpace: /^\s+/,
	endingHash: /#$/,
	startingSpaceChar: /^ /,
	endingSpaceChar: / $/,
	endingSpaceTabChar: /[ \t]$/,
	nonSpaceChar: /[^ ]/,
	newLineCharGlobal: /\n/g,
	tabCharGlobal: /\t/g,
	leadingSpaceTab: /^[ \t]+/,
	multipleSpaceGlobal: /\s+/g,
	blankLine: /^[ \t]*$/,
	doubleBlankLine: /\n[ \t]*\n[ \t]*$/,
	blockquoteStart: /^ {0,3}>/,
	blockquoteSetextReplace: /\n {0,3}((?:=+|-+) *)(?=\n|$)/g,
	blockquoteSetextReplace2: /^ {0,3}>[ \t]?/gm,
	listReplaceNesting: /^ {1,4}(?=( {4})*[^ ])/g,
	listIsTask: /^\[[ xX]\] +\S/,
	listReplaceTask: /^\[[ xX]\] +/,
	listTaskCheckbox: /\[[ xX]\]/,
	anyLine: /\n.*\n/,
	hrefBrackets: /^<(.*)>$/,
	tableDelimiter: /[:|]/,
	tableAlignChars: /^\||\| *$/g,
	tableRowBlankLine: /\n[ \t]*$/,
	tableAlignRight: /^ *-+: *$/,
	tableAlignCenter: /^ *:-+: *$/,
	tableAlignLeft: /^ *:-+ *$/,
	startATag: /^<a /i,
	endATag: /^<\/a>/i,
	startPreScriptTag: /^<(pre|code|kbd|script)(\s|>)/i,
	endPreScriptTag: /^<\/(pre|code|kbd|script)(\s|>)/i,
	startAngleBracket: /^</,
	endAngleBracket: />$/,
	pedanticHrefTitle: /^([^'"]*[^\s])\s+(['"])(.*)\2/,
	unicodeAlphaNumeric: /[\p{L}\p{N}]/u,
	numericCharacterReference: /&#(?:(\d{1,7})|[Xx]([A-Fa-f0-9]{1,6}));/,
	numericCharacterReferenceOrAmpersand: /&#(?:(\d{1,7})|[Xx]([A-Fa-f0-9]{1,6}));|&(?!(#\d{1,7}|#[Xx][a-fA-F0-9]{1,6}|\w+);)/g,
	escapeTest: /[&<>"']/,
	escapeReplace: /[&<>"']/g,
	escapeTestNoEncode: /[<>"']|&(?!(#\d{1,7}|#[Xx][a-fA-F0-9]{1,6}|\w+);)/,
	escapeReplaceNoEncode: /[<>"']|&(?!(#\d{1,7}|#[Xx][a-fA-F0-9]{1,6}|\w+);)/g,
	caret: /(^|[^\[])\^/g,
	percentDecode: /%25/g,
	findPipe: /\|/g,
	splitPipe: / \|/,
	slashPipe: /\\\|/g,
	carriageReturn: /\r\n|\r/g,
	spaceLine: /^ +$/gm,
	notSpaceStart: /^\S*/,
	endingNewline: /\n$/,
	listItemRegex: (a) => new RegExp(`^( {0,3}${a})((?:[	 ][^\\n]*)?(?:\\n|$))`),
	nextBulletRegex: D((a) => new RegExp(`^ {0,${a}}(?:[*+-]|\\d{1,9}[.)])((?:[ 	][^\\n]*)?(?:\\n|$))`)),
	hrRegex: D((a) => new RegExp(`^ {0,${a}}((?:-[ 	]*){3,}|(?:_[ 	]*){3,}|(?:\\*[ 	]*){3,})(?:\\n+|$)`)),
	fencesBeginRegex: D((a) => new RegExp(`^ {0,${a}}(?:\`\`\`|~~~)`)),
	headingBeginRegex: D((a) => new RegExp(`^ {0,${a}}#`)),
	htmlBeginRegex: D((a) => new RegExp(`^ {0,${a}}(?:</?(?:${Q})(?: +|$|/?>)|<(?:(?:script|pre|style|textarea)(?:[\\s>]|$)|!--)|<\\?|<![A-Za-z]|<!\\[CDATA\\[)`, "i")),
	blockquoteBeginRegex: D((a) => new RegExp(`^ {0,${a}}>`))
}, Ee = /^(?:[ \t]*(?:\n|$))+/, Me = /^((?: {4}| {0,3}\t)[^\n]+(?:\n(?:[ \t]*(?:\n|$))*)?)+/, Ce = /^ {0,3}(`{3,}(?=[^`\n]*(?:\n|$))|~{3,})([^\n]*)(?:\n|$)(?:|([\s\S]*?)(?:\n|$))(?: {0,3}\1[~`]* *(?=\n|$)|$)/, N = /^ {0,3}((?:-[\t ]*){3,}|(?:_[ \t]*){3,}|(?:\*[ \t]*){3,})(?:\n+|$)/, Ie = /^ {0,3}(#{1,6})(?=\s|$)(.*)(?:\n+|$)/, Y = / {0,3}(?:[*+-]|\d{1,9}[.)])/, fe = /^(?!bull |blockCode|fences|blockquote|heading|html|table)((?:.|\n(?!\s*?\n|bull |fences|blockquote|heading|hr|html|table))+?)\n {0,3}(=+|-+) *(?:\n+|$)/, me = h(fe).replace(/bull/g, Y).replace(/blockCode/g, /(?: {4}| {0,3}\t)/).replace(/fences/g, / {0,3}(?:`{3,}|~{3,})/).replace(/blockquote/g, / {0,3}>/).replace(/heading/g, / {0,3}#{1,6}(?:\s|$)/).replace(/hr/g, / {0,3}(?:(?:-[\t ]*){3,}|(?:_[ \t]*){3,}|(?:\*[ \t]*){3,})(?:\n+|$)/).replace(/html/g, / {0,3}<[^\n>]+>\n/).replace(/\|table/g, "").getRegex(), Be = h(fe).replace(/bull/g, Y).replace(/blockCode/g, /(?: {4}| {0,3}\t)/).replace(/fences/g, / {0,3}(?:`{3,}|~{3,})/).replace(/blockquote/g, / {0,3}>/).replace(/heading/g, / {0,3}#{1,6}(?:\s|$)/).replace(/hr/g, / {0,3}(?:(?:-[\t ]*){3,}|(?:_[ \t]*){3,}|(?:\*[ \t]*){3,})(?:\n+|$)/).replace(/html/g, / {0,3}<[^\n>]+>\n/).replace(/table/g, / {0,3}\|?(?:[:\- ]*\|)+[\:\- ]*\n/).getRegex(), ee = /^([^\n]+(?:\n(?!hr|heading|lheading|blockquote|fences|list|html|table|[ \t]+\n)[^\n]+)*)/, De = /^[^\n]+/, te = /(?!\s*\])(?:\\[\s\S]|[^\[\]\\])+/, qe = h(/^ {0,3}\[(label)\]: *(?:\n[ \t]*)?([^<\s][^\s]*|<.*?>)(?:(?: +(?:\n[ \t]*)?| *\n[ \t]*)(title))? *(?:\n+|$)/).replace("label", te).replace("title", /(?:"(?:\\"?|[^"\\])*"|'[^'\n]*(?:\n[^'\n]+)*\n?'|\([^()]*\))/).getRegex(), Ze = h(/^(bull)([ \t][^\n]*?)?(?:\n|$)/).replace(/bull/g, Y).getRegex(), Q = "address|article|aside|base|basefont|blockquote|body|caption|center|col|colgroup|dd|details|dialog|dir|div|dl|dt|fieldset|figcaption|figure|footer|form|frame|frameset|h[1-6]|head|header|hr|html|iframe|legend|li|link|main|menu|menuitem|meta|nav|noframes|ol|optgroup|option|p|param|search|section|summary|table|tbody|td|tfoot|th|thead|title|tr|track|ul", ne = /<!--(?:-?>|[\s\S]*?(?:-->|$))/, ve = h("^ {0,3}(?:<(script|pre|style|textarea)[\\s>][\\s\\S]*?(?:</\\1>[^\\n]*\\n*|$)|comment[^\\n]*(\\n+|$)|<\\?[\\s\\S]*?(?:\\?>[^\\n]*\\n*|$)|<![A-Z][\\s\\S]*?(?:>[^\\n]*\\n*|$)|<!\\[CDATA\\[[\\s\\S]*?(?:\\]\\]>[^\\n]*\\n*|$)|</?(tag)(?: +|\\n|/?>)[\\s\\S]*?(?:(?:\\n[ 	]*)+\\n|$)|<(?!(?:script|pre|style|textarea)(?![a-z0-9-]))([a-z][a-z0-9-]*)(?:attribute)*? */?>(?=[ \\t]*(?:\\n|$))[\\s\\S]*?(?:(?:\\n[ 	]*)+\\n|$)|</[a-z][a-z0-9-]*\\s*>(?=[ \\t]*(?:\\n|$))[\\s\\S]*?(?:(?:\\n[ 	]*)+\\n|$))", "i").replace("comment", ne).replace("tag", Q).replace("attribute", / +[a-zA-Z:_][\w.:-]*(?: *= *"[^"\n]*"| *= *'[^'\n]*'| *= *[^\s"'=<>`]+)?/).getRegex(), xe = (a) => h(ee).replace("hr", N).replace("heading", " {0,3}#{1,6}(?:\\s|$)").replace("|lheading", "").replace("|table", "").replace("blockquote", " {0,3}>").replace("fences", " {0,3}(?:`{3,}(?=[^`\\n]*(?:\\n|$))|~~~)[^\\n]*(?:\\n|$)").replace("list", a).replace("html", " {0,3}(?:</?(?:tag)(?: +|\\n|/?>)|<(?:(?:script|pre|style|textarea)(?:[\\s>]|$)|!--)|<\\?|<![A-Za-z]|<!\\[CDATA\\[)").replace("tag", Q).getRegex(), He = xe(/ {0,3}(?:[*+-]|1[.)])[ \t]+[^ \t\n]/), Ge = xe(/ {0,3}(?:[*+-]|\d{1,9}[.)])(?:[ \t]|\n|$)/), re = {
	blockquote: h(/^( {0,3}> ?(paragraph|[^\n]*)(?:\n|$))+/).replace("paragraph", Ge).getRegex(),
	code: Me,
	def: qe,
	fences: Ce,
	heading: Ie,
	hr: N,
	html: ve,
	lheading: me,
	list: Ze,
	newline: Ee,
	paragraph: He,
	table: M,
	text: De
}, de = h("^ *([^\\n ].*)\\n {0,3}((?:\\| *)?:?-+:? *(?:\\| *:?-+:? *)*(?:\\| *)?)(?:\\n((?:(?! *\\n|hr|heading|blockquote|code|fences|list|html).*(?:\\n|$))*)\\n*|$)").replace("hr", N).replace("heading", " {0,3}#{1,6}(?:\\s|$)").replace("blockquote", " {0,3}>").replace("code", "(?: {4}| {0,3}	)[^\\n]").replace("fences", " {0,3}(?:`{3,}(?=[^`\\n]*(?:\\n|$))|~~~)[^\\n]*(?:\\n|$)").replace("list", " {0,3}(?:[*+-]|1[.)])[ \\t]").replace("html", " {0,3}(?:</?(?:tag)(?: +|\\n|/?>)|<(?:(?:script|pre|style|textarea)(?:[\\s>]|$)|!--)|<\\?|<![A-Za-z]|<!\\[CDATA\\[)").replace("tag", Q).getRegex(), Qe = {
	...re,
	lheading: Be,
	table: de,
	paragraph: h(ee).replace("hr", N).replace("heading", " {0,3}#{1,6}(?:\\s|$)").replace("|lheading", "").replace("table", de).replace("blockquote", " {0,3}>").replace("fences", " {0,3}(?:`{3,}(?=[^`\\n]*(?:\\n|$))|~~~)[^\\n]*(?:\\n|$)").replace("list", " {0,3}(?:[*+-]|1[.)])[ \\t]+[^ \\t\\n]").replace("html", " {0,3}(?:</?(?:tag)(?: +|\\n|/?>)|<(?:(?:script|pre|style|textarea)(?:[\\s>]|$)|!--)|<\\?|<![A-Za-z]|<!\\[CDATA\\[)").replace("tag", Q).getRegex()
}, je = {
	...re,
	html: h(`^ *(?:comment *(?:\\n|\\s*$)|<(tag)[\\s\\S]+?</\\1> *(?:\\n{2,}|\\s*$)|<tag(?:"[^"]*"|'[^']*'|\\s[^'"/>\\s]*)*?/?> *(?:\\n{2,}|\\s*$))`).replace("comment", ne).replace(/tag/g, "(?!(?:a|em|strong|small|s|cite|q|dfn|abbr|data|time|code|var|samp|kbd|sub|sup|i|b|u|mark|ruby|rt|rp|bdi|bdo|span|br|wbr|ins|del|img)\\b)\\w+(?!:|[^\\w\\s@]*@)\\b").getRegex(),
	def: /^ *\[([^\]]+)\]: *<?([^\s>]+)>?(?: +(["(][^\n]+[")]))? *(?:\n+|$)/,
	heading: /^(#{1,6})(.*)(?:\n+|$)/,
	fences: M,
	lheading: /^(.+?)\n {0,3}(=+|-+) *(?:\n+|$)/,
	paragraph: h(ee).replace("hr", N).replace("heading", ` *#{1,6} *[^
]`).replace("lheading", me).replace("|table", "").replace("blockquote", " {0,3}>").replace("|fences", "").replace("|list", "").replace("|html", "").replace("|tag", "").getRegex()
}, Fe = /^\\([!"#$%&'()*+,\-./:;<=>?@\[\]\\^_`{|}~])/, Ue = /^(`+)([^`]|[^`][\s\S]*?[^`])\1(?!`)/, be = /^( {2,}|\\)\n(?!\s*$)[ \t]*/, Ke = /^(`+|[^`])(?:(?= {2,}\n)|[\s\S]*?(?:(?=[\\<!\[`*_]|\b_|$)|[^ ](?= {2,}\n)))/, S = /[\p{P}\p{S}]/u, q = /[\s\p{P}\p{S}]/u, j = /[^\s\p{P}\p{S}]/u, Xe = h(/^((?![*_])punctSpace)/, "u").replace(/punctSpace/g, q).getRegex(), We = /[\p{Pi}\p{Ps}"']/u, Re = /(?!~)[\p{P}\p{S}]/u, Ve = /(?!~)[\s\p{P}\p{S}]/u, Je = /(?:[^\s\p{P}\p{S}]|~)/u, Ye = h(/link|precode-code|html/, "g").replace("link", /\[(?:[^\[\]`]|(?<a>`+)[^`]+\k<a>(?!`))*?\]\((?:\\[\s\S]|[^\\\(\)]|\((?:\\[\s\S]|[^\\\(\)])*\))*\)/).replace("precode-", ze ? "(?<!`)()" : "(^^|[^`])").replace("code", /(?<b>`+)[^`]+\k<b>(?!`)/).replace("html", /<(?! )[^<>]*?>/).getRegex(), Te = /^(?:\*+(?:((?!\*)punct)|([^\s*]))?)|^_+(?:((?!_)punct)|([^\s_]))?/, et = h(Te, "u").replace(/punct/g, S).getRegex(), tt = h(Te, "u").replace(/punct/g, Re).getRegex(), rt = h(/^(?:\*+(?:((?!\*)(?!openQuote)punct)|([^\s*]))?)|^_+(?:((?!_)(?!openQuote)punct)|([^\s_]))?/, "u").replace(/openQuote/g, We).replace(/punct/g, S).getRegex(), Oe = "^[^_*]*?__[^_*]*?\\*[^_*]*?(?=__)|[^*]+(?=[^*])|(?!\\*)punct(\\*+)(?=[\\s]|$)|notPunctSpace(\\*+)(?!\\*)(?=punctSpace|$)|(?!\\*)punctSpace(\\*+)(?=notPunctSpace)|[\\s](\\*+)(?!\\*)(?=punct)|(?!\\*)punct(\\*+)(?!\\*)(?=punct)|notPunctSpace(\\*+)(?=notPunctSpace)", st = h(Oe, "gu").replace(/notPunctSpace/g, j).replace(/punctSpace/g, q).replace(/punct/g, S).getRegex(), it = h(Oe, "gu").replace(/notPunctSpace/g, Je).replace(/punctSpace/g, Ve).replace(/punct/g, Re).getRegex(), at = h("^[^_*]*?__[^_*]*?\\*[^_*]*?(?=__)|[^*]+(?=[^*])|(?!\\*)punct(\\*+)(?=[\\s]|$)|notPunctSpace(\\*+)(?!\\*)(?=punctSpace|$)|(?!\\*)[\\s](\\*+)(?=notPunctSpace)|[\\s](\\*+)(?!\\*)(?=punct)|(?!\\*)punct(\\*+)(?!\\*)(?=punct)|(?:(?!\\*)punct|notPunctSpace)(\\*+)(?!\\*)(?=notPunctSpace)", "gu").replace(/notPunctSpace/g, j).replace(/punctSpace/g, q).replace(/punct/g, S).getRegex(), lt = h("^[^_*]*?\\*\\*[^_*]*?_[^_*]*?(?=\\*\\*)|[^_]+(?=[^_])|(?!_)punct(_+)(?=[\\s]|$)|notPunctSpace(_+)(?!_)(?=punctSpace|$)|(?!_)punctSpace(_+)(?=notPunctSpace)|[\\s](_+)(?!_)(?=punct)|(?!_)punct(_+)(?!_)(?=punct)", "gu").replace(/notPunctSpace/g, j).replace(/punctSpace/g, q).replace(/punct/g, S).getRegex(), pt = h("^[^_*]*?\\*\\*[^_*]*?_[^_*]*?(?=\\*\\*)|[^_]+(?=[^_])|(?!_)punct(_+)(?=[\\s]|$)|notPunctSpace(_+)(?!_)(?=punctSpace|$)|(?!_)[\\s](_+)(?=notPunctSpace)|[\\s](_+)(?!_)(?=punct)|(?!_)punct(_+)(?!_)(?=punct)|(?:(?!_)punct|notPunctSpace)(_+)(?!_)(?=notPunctSpace)", "gu").replace(/notPunctSpace/g, j).replace(/punctSpace/g, q).replace(/punct/g, S).getRegex(), ct = h(/^~~?(?:((?!~)punct)|[^\s~])/, "u").replace(/punct/g, S).getRegex(), dt = h("^[^~]+(?=[^~])|(?!~)punct(~~?)(?=[\\s]|$)|notPunctSpace(~~?)(?!~)(?=punctSpace|$)|(?!~)punctSpace(~~?)(?=notPunctSpace)|[\\s](~~?)(?!~)(?=punct)|(?!~)punct(~~?)(?!~)(?=punct)|notPunctSpace(~~?)(?=notPunctSpace)", "gu").replace(/notPunctSpace/g, j).replace(/punctSpace/g, q).replace(/punct/g, S).getRegex(), kt = h(/\\(punct)/, "gu").replace(/punct/g, S).getRegex(), gt = h(/(`+)(?:[^`]|[^`][\s\S]*?[^`])\1(?!`)|`+|\\(punct)/, "gu").replace(/punct/g, S).getRegex(), ft = h(/^<(scheme:[^\s\x00-\x1f<>]*|email)>/).replace("scheme", /[a-zA-Z][a-zA-Z0-9+.-]{1,31}/).replace("email", /[a-zA-Z0-9.!#$%&'*+/=?^_`{|}~-]+(@)[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?(?:\.[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?)+(?![-_])/).getRegex(), mt = h(ne).replace("(?:-->|$)", "-->").getRegex(), xt = h("^comment|^</[a-zA-Z][a-zA-Z0-9-]*\\s*>|^<[a-zA-Z][a-zA-Z0-9-]*(?:attribute)*?\\s*/?>|^<\\?[\\s\\S]*?\\?>|^<![a-zA-Z]+\\s[\\s\\S]*?>|^<!\\[CDATA\\[[\\s\\S]*?\\]\\]>").replace("comment", mt).replace("attribute", /\s+[a-zA-Z:_][\w.:-]*(?:\s*=\s*"[^"]*"|\s*=\s*'[^']*'|\s*=\s*[^\s"'=<>`]+)?/).getRegex(), we = /\[(?:\\[\s\S]|[^\[\]\\])*\]/, K = h(/(?:\[(?:brackets|\\[\s\S]|[^\[\]\\])*\]|\\[\s\S]|`+(?!`)[^`]*?`+(?!`)|``+(?=\])|[^\[\]\\`])*?/).replace("brackets", we).getRegex(), bt = h(/^!?\[(label)\]\([ \t\n]*(href)(?:(?:[ \t]+(?:\n[ \t]*)?|\n[ \t]*)(title))?[ \t\n]*\)/).replace("label", K).replace("href", /<(?:\\.|[^\n<>\\])+>|[^ \t\n\x00-\x1f]+|(?=\))/).replace("title", /"(?:\\"?|[^"\\])*"|'(?:\\'?|[^'\\])*'|\((?:\\\)?|[^)\\])*\)/).getRegex(), Rt = h(/^!?\[(label)\]\[(ref)\]/).replace("label", K).replace("ref", te).getRegex(), Tt = h(/^!?\[(ref)\](?:\[\])?/).replace("ref", te).getRegex(), ke = /(?!\s*\])(?:\\[\s\S]|[^\[\]\\]){1,999}/, Ot = h(/(?:[^\[\]\\`]*(?:\[(?:brackets|\\[\s\S]|[^\[\]\\])*\]|\\[\s\S]|`+(?!`)[^`]*?`+(?!`)|``+(?=\]))){0,999}?[^\[\]\\`]*?/).replace("brackets", we).getRegex(), wt = h("reflink|nolink(?!\\()", "g").replace("reflink", h(/^!?\[(label)\]\[(ref)\]/).replace("label", Ot).replace("ref", ke).getRegex()).replace("nolink", h(/^!?\[(ref)\](?:\[\])?/).replace("ref", ke).getRegex()).getRegex(), ge = /[hH][tT][tT][pP][sS]?|[fF][tT][pP]/, yt = h(/(?:mailto:email|xmpp:email(?:\/[A-Za-z0-9@.]+)?)/).replace(/email/g, /[A-Za-z0-9._+-]+@[a-zA-Z0-9-_]+(?:\.[a-zA-Z0-9-_]*[a-zA-Z0-9])+(?![\w-])/).getRegex(), se = {
	_backpedal: M,
	anyPunctuation: kt,
	anyPunctuationOutsideCode: gt,
	autolink: ft,
	blockSkip: Ye,
	br: be,
	code: Ue,
	del: M,
	delLDelim: M,
	delRDelim: M,
	emStrongLDelim: et,
	emStrongRDelimAst: st,
	emStrongRDelimUnd: lt,
	escape: Fe,
	link: bt,
	nolink: Tt,
	punctuation: Xe,
	reflink: Rt,
	reflinkSearch: wt,
	tag: xt,
	text: Ke,
	url: M
}, St = {
	...se,
	emStrongLDelim: rt,
	emStrongRDelimAst: at,
	emStrongRDelimUnd: pt,
	link: h(/^!?\[(label)\]\((.*?)\)/).replace("label", K).getRegex(),
	reflink: h(/^!?\[(label)\]\s*\[([^\]]*)\]/).replace("label", K).getRegex()
}, J = {
	...se,
	emStrongRDelimAst: it,
	emStrongLDelim: tt,
	delLDelim: ct,
	delRDelim: dt,
	url: h(/^emailProtocol|^((?:protocol):\/\/|www\.)(?:[a-zA-Z0-9\-]+\.?)+[^\s<]*|^email/).replace("emailProtocol", yt).replace("protocol", ge).replace("email", /[A-Za-z0-9._+-]+(@)[a-zA-Z0-9-_]+(?:\.[a-zA-Z0-9-_]*[a-zA-Z0-9])+(?![\w-])/).getRegex(),
	_backpedal: /(?:[^?!.,:;*_'"~()&]+|\([^)]*\)|&(?![a-zA-Z0-9]+;$)|[?!.,:;*_'"~)]+(?!$))+/,
	del: /^(~~?)(?=[^\s~])((?:\\[\s\S]|[^\\])*?(?:\\[\s\S]|[^\s~\\]))\1(?=[^~]|$)/,
	text: h(/^(?:[^a-zA-Z0-9](?=emailProtocol)|(`+|~+|[^`~])(?:(?=[`~])|(?= {2,}\n)|(?=[a-zA-Z0-9.!#$%&'*+\/=?_`{\|}~-]+@)|[\s\S]*?(?:(?=[\\<!\[`*~_]|\b_|protocol:\/\/|www\.|$)|[^ ](?= {2,}\n)|[^a-zA-Z0-9](?=emailProtocol)|[^a-zA-Z0-9.!#$%&'*+\/=?_`{\|}~-](?=[a-zA-Z0-9.!#$%&'*+\/=?_`{\|}~-]+@))))/).replace("protocol", ge).replace(/emailProtocol/g, /(?:mailto|xmpp):/).getRegex()
}, _t = {
	...J,
	br: h(be).replace("{2,}", "*").getRegex(),
	text: h(J.text).replace("\\b_", "\\b_| {2,}\\n").replace(/\{2,\}/g, "*").getRegex()
}, F = {
	normal: re,
	gfm: Qe,
	pedantic: je
}, Z = {
	normal: se,
	gfm: J,
	breaks: _t,
	pedantic: St
};
var $t = {
	"&": "&amp;",
	"<": "&lt;",
	">": "&gt;",
	"\"": "&quot;",
	"'": "&#39;"
}, Pe = (a) => $t[a];
function w(a, e) {
	if (e) {
		if (x.escapeTest.test(a)) return a.replace(x.escapeReplace, Pe);
	} else if (x.escapeTestNoEncode.test(a)) return a.replace(x.escapeReplaceNoEncode, Pe);
	return a;
}
function ye(a) {
	return x.numericCharacterReference.test(a) ? a.replace(x.numericCharacterReferenceOrAmpersand, (e, t, n) => {
		if (t === void 0 && n === void 0) return "&amp;";
		let i = t === void 0 ? Number.parseInt(n, 16) : Number.parseInt(t, 10);
		return i === 0 || i > 1114111 || i >= 55296 && i <= 57343 ? "�" : i === 38 ? "&amp;" : String.fromCodePoint(i);
	}) : a;
}
function ie(a) {
	try {
		a = encodeURI(a).replace(x.percentDecode, "%");
	} catch {
		return null;
	}
	return a;
}
function oe(a, e) {
	let n = a.replace(x.findPipe, (r, o, s) => {
		let l = !1, u = o;
		for (; --u >= 0 && s[u] === "\\";) l = !l;
		return l ? "|" : " |";
	}).split(x.splitPipe), i = 0;
	if (n[0].trim() || n.shift(), n.length > 0 && !n.at(-1)?.trim() && n.pop(), e) if (n.length > e) n.splice(e);
	else for (; n.length < e;) n.push("");
	for (; i < n.length; i++) n[i] = n[i].trim().replace(x.slashPipe, "|");
	return n;
}
function A(a, e, t) {
	let n = a.length;
	if (n === 0) return "";
	let i = 0;
	for (; i < n;) {
		let r = a.charAt(n - i - 1);
		if (r === e && !t) i++;
		else if (r !== e && t) i++;
		else break;
	}
	return a.slice(0, n - i);
}
function ae(a) {
	let e = a.split(`
`), t = e.length - 1;
	for (; t >= 0 && x.blankLine.test(e[t]);) t--;
	return e.length - t <= 2 ? a : e.slice(0, t + 1).join(`
`);
}
function v(a) {
	return a.trim().toLowerCase().toUpperCase().toLowerCase();
}
function le(a, e) {
	if (a.indexOf(e[0]) === -1 && a.indexOf(e[1]) === -1) return -1;
	let t = 0;
	for (let n = 0; n < a.length; n++) if (a[n] === "\\") n++;
	else if (a[n] === e[0]) t++;
	else if (a[n] === e[1] && (t--, t < 0)) return n;
	return t > 0 ? -2 : -1;
}
function X(a, e = 0) {
	let t = e, n = "";
	for (let i of a) if (i === "	") {
		let r = 4 - t % 4;
		n += " ".repeat(r), t += r;
	} else n += i, t++;
	return n;
}
function Se(a, e, t, n, i) {
	let r = e.href, o = e.title || null, s = a[1].replace(i.other.outputLinkReplace, "$1"), l = a[0].charAt(0) === "!", u = n.state.inLink, c = n.state.linkEmitted, p = n.state.inRawBlock;
	n.state.inLink = !0, n.state.linkEmitted = !1;
	let d = n.inlineTokens(s), g = n.state.linkEmitted;
	if (n.state.linkEmitted = c, n.state.inLink = u, !l) {
		if (g) {
			n.state.inRawBlock = p;
			return;
		}
		n.state.linkEmitted = !0;
	}
	return {
		type: l ? "image" : "link",
		raw: t,
		href: r,
		title: o,
		text: s,
		tokens: d
	};
}
function Lt(a, e, t) {
	let n = a.match(t.other.indentCodeCompensation);
	if (n === null) return e;
	let i = n[1];
	return e.split(`
`).map((r) => {
		let o = r.match(t.other.beginningSpace);
		if (o === null) return r;
		let [s] = o;
		return r.slice(Math.min(s.length, i.length));
	}).join(`
`);
}
function _e(a, e, t, n) {
	if (!e.includes("<")) return !1;
	for (let i = 0; i < e.length; i++) {
		if (e[i] === "\\") {
			i++;
			continue;
		}
		if (e[i] === "`") {
			let s = n.inline.code.exec(e.slice(i));
			if (s) {
				i += s[0].length - 1;
				continue;
			}
		}
		if (e[i] !== "<") continue;
		let r = a.slice(t + i), o = n.inline.tag.exec(r) || n.inline.autolink.exec(r);
		if (o) {
			if (o[0].length > e.length - i) return !0;
			i += o[0].length - 1;
		}
	}
	return !1;
}
var _ = class {
	options;
	rules;
	lexer;
	constructor(e) {
		this.options = e || y;
	}
	space(e) {
		let t = this.rules.block.newline.exec(e);
		if (t && t[0].length > 0) return {
			type: "space",
			raw: t[0]
		};
	}
	code(e) {
		let t = this.rules.block.code.exec(e);
		if (t) {
			let n = this.options.pedantic ? t[0] : ae(t[0]);
			return {
				type: "code",
				raw: n,
				codeBlockStyle: "indented",
				text: n.replace(this.rules.other.codeRemoveIndent, "")
			};
		}
	}
	fences(e) {
		let t = this.rules.block.fences.exec(e);
		if (t) {
			let n = t[0], i = Lt(n, t[3] || "", this.rules);
			return {
				type: "code",
				raw: n,
				lang: t[2] ? t[2].trim().replace(this.rules.inline.anyPunctuation, "$1") : t[2],
				text: i
			};
		}
	}
	heading(e) {
		let t = this.rules.block.heading.exec(e);
		if (t) {
			let n = t[2].trim();
			if (this.rules.other.endingHash.test(n)) {
				let i = A(n, "#");
				(this.options.pedantic || !i || this.rules.other.endingSpaceTabChar.test(i)) && (n = i.trim());
			}
			return {
				type: "heading",
				raw: A(t[0], `
`),
				depth: t[1].length,
				text: n,
				tokens: this.lexer.inline(n)
			};
		}
	}
	hr(e) {
		let t = this.rules.block.hr.exec(e);
		if (t) return {
			type: "hr",
			raw: A(t[0], `
`)
		};
	}
	blockquote(e) {
		let t = this.rules.block.blockquote.exec(e);
		if (t) {
			let n = A(t[0], `
`).split(`
`), i = "", r = "", o = [];
			for (; n.length > 0;) {
				let s = !1, l = [], u = 0;
				for (; u < n.length; u++) if (this.rules.other.blockquoteStart.test(n[u])) l.push(n[u]), s = !0;
				else if (!s) l.push(n[u]);
				else break;
				n = n.slice(u);
				let c = l.join(`
`), p = c.replace(this.rules.other.blockquoteSetextReplace, `
    $1`).replace(this.rules.other.blockquoteSetextReplace2, "");
				i = i ? `${i}
${c}` : c, r = r ? `${r}
${p}` : p;
				let d = this.lexer.state.top;
				if (this.lexer.state.top = !0, this.lexer.blockTokens(p, o, !0), this.lexer.state.top = d, n.length === 0) break;
				let g = o.at(-1);
				if (g?.type === "code" || g?.type === "heading" || g?.type === "hr" || g?.type === "html") break;
				if (g?.type === "blockquote") {
					let k = g, P = n.join(`
`), R = k.raw + `
` + P.replace(this.rules.other.blockquoteSetextReplace2, ""), m = this.blockquote(R);
					o[o.length - 1] = m;
					let E = R.substring(m.raw.length).replace(/^\n/, ""), b = E ? E.split(`
`).length : 0, H = b ? n.slice(0, -b) : n;
					H.length > 0 && (i = `${i}
${H.join(`
`)}`), r = r.substring(0, r.length - k.text.length) + m.text;
					break;
				} else if (g?.type === "list") {
					let k = g, P = k.raw + `
` + n.join(`
`), R = this.list(P);
					o[o.length - 1] = R, i = i.substring(0, i.length - g.raw.length) + R.raw, r = r.substring(0, r.length - k.raw.length) + R.raw, n = P.substring(o.at(-1).raw.length).split(`
`);
					continue;
				}
			}
			return {
				type: "blockquote",
				raw: i,
				tokens: o,
				text: r
			};
		}
	}
	list(e) {
		let t = this.rules.block.list.exec(e);
		if (t) {
			let n = e, i = () => n.length - e.length, r = t[1].trim(), o = r.length > 1, s = {
				type: "list",
				raw: "",
				ordered: o,
				start: o ? +r.slice(0, -1) : "",
				loose: !1,
				items: []
			};
			r = o ? `\\d{1,9}\\${r.slice(-1)}` : `\\${r}`, this.options.pedantic && (r = o ? r : "[*+-]");
			let l = this.rules.other.listItemRegex(r), u = !1;
			for (; e;) {
				let p = !1, d = "";
				if (!(t = l.exec(e)) || this.rules.block.hr.test(e)) break;
				let g = i();
				e = e.substring(t[0].length);
				let k = t[2].split(`
`, 1)[0], P = t[1].length, R = this.options.pedantic ? X(k, P) : k.replace(this.rules.other.leadingSpaceTab, (W) => X(W, P)), m = e.split(`
`, 1)[0], E = !R.trim(), b = 0;
				if (this.options.pedantic ? (b = 2, d = R.trimStart()) : E ? b = P + 1 : (b = R.search(this.rules.other.nonSpaceChar), b = b > 4 ? 1 : b, d = R.slice(b), b += P), E && this.rules.other.blankLine.test(m) && (e = e.substring(m.length + 1), p = !0), !p) {
					let W = this.rules.other.nextBulletRegex(b), ue = this.rules.other.hrRegex(b), pe = this.rules.other.fencesBeginRegex(b), ce = this.rules.other.headingBeginRegex(b), $e = this.rules.other.htmlBeginRegex(b), Le = this.rules.other.blockquoteBeginRegex(b);
					for (; e;) {
						let he = e.split(`
`, 1)[0], G;
						if (m = he, this.options.pedantic ? (m = m.replace(this.rules.other.listReplaceNesting, "  "), G = m) : G = m.replace(this.rules.other.leadingSpaceTab, (Ae) => X(Ae)), pe.test(m) || ce.test(m) || $e.test(m) || Le.test(m) || W.test(m) || ue.test(m)) break;
						if (G.search(this.rules.other.nonSpaceChar) >= b || !m.trim()) d += `
` + G.slice(b);
						else {
							if (E || R.replace(this.rules.other.tabCharGlobal, "    ").search(this.rules.other.nonSpaceChar) >= 4 || pe.test(R) || ce.test(R) || ue.test(R)) break;
							d += `
` + m;
						}
						E = !m.trim(), e = e.substring(he.length + 1), R = G.slice(b);
					}
				}
				let H = n.slice(g, i());
				s.loose || (u ? s.loose = !0 : this.rules.other.doubleBlankLine.test(H) && (u = !0)), s.items.push({
					type: "list_item",
					raw: H,
					task: !!this.options.gfm && this.rules.other.listIsTask.test(d),
					loose: !1,
					text: d,
					tokens: []
				});
			}
			let c = s.items.at(-1);
			if (c) c.raw = c.raw.trimEnd(), c.text = c.text.trimEnd();
			else return;
			s.raw = n.slice(0, i()).trimEnd();
			for (let p of s.items) if (this.lexer.state.top = !1, p.tokens = this.lexer.blockTokens(p.text, []), !s.loose) {
				let d = p.tokens.filter((k) => k.type === "space");
				s.loose = d.length > 0 && d.some((k) => this.rules.other.anyLine.test(k.raw));
			}
			for (let p of s.items) {
				let d = p.tokens[0];
				if (p.task && (d?.type === "text" || d?.type === "paragraph")) {
					p.text = p.text.replace(this.rules.other.listReplaceTask, ""), d.raw = d.raw.replace(this.rules.other.listReplaceTask, ""), d.text = d.text.replace(this.rules.other.listReplaceTask, "");
					for (let k = this.lexer.inlineQueue.length - 1; k >= 0; k--) if (this.rules.other.listIsTask.test(this.lexer.inlineQueue[k].src)) {
						this.lexer.inlineQueue[k].src = this.lexer.inlineQueue[k].src.replace(this.rules.other.listReplaceTask, "");
						break;
					}
					let g = this.rules.other.listTaskCheckbox.exec(p.raw);
					if (g) {
						let k = {
							type: "checkbox",
							raw: g[0] + " ",
							checked: g[0] !== "[ ]"
						};
						p.checked = k.checked, s.loose ? p.tokens[0] && ["paragraph", "text"].includes(p.tokens[0].type) && "tokens" in p.tokens[0] && p.tokens[0].tokens ? (p.tokens[0].raw = k.raw + p.tokens[0].raw, p.tokens[0].text = k.raw + p.tokens[0].text, p.tokens[0].tokens.unshift(k)) : p.tokens.unshift({
							type: "paragraph",
							raw: k.raw,
							text: k.raw,
							tokens: [k]
						}) : p.tokens.unshift(k);
					}
				} else p.task && (p.task = !1);
			}
			if (s.loose) for (let p of s.items) {
				p.loose = !0;
				for (let d of p.tokens) d.type === "text" && (d.type = "paragraph");
			}
			return s;
		}
	}
	html(e) {
		let t = this.rules.block.html.exec(e);
		if (t) {
			let n = ae(t[0]);
			return {
				type: "html",
				block: !0,
				raw: n,
				pre: t[1] === "pre" || t[1] === "script" || t[1] === "style",
				text: n
			};
		}
	}
	def(e) {
		let t = this.rules.block.def.exec(e);
		if (t) {
			if (!this.rules.other.startAngleBracket.test(t[2]) && le(t[2], "()") !== -1) return;
			let n = v(t[1]).replace(this.rules.other.multipleSpaceGlobal, " "), i = t[2] ? t[2].replace(this.rules.other.hrefBrackets, "$1").replace(this.rules.inline.anyPunctuation, "$1") : "", r = t[3] ? t[3].substring(1, t[3].length - 1).replace(this.rules.inline.anyPunctuation, "$1") : t[3];
			return {
				type: "def",
				tag: n,
				raw: A(t[0], `
`),
				href: i,
				title: r
			};
		}
	}
	table(e) {
		let t = this.rules.block.table.exec(e);
		if (!t || !this.rules.other.tableDelimiter.test(t[2])) return;
		let n = oe(t[1]), i = t[2].replace(this.rules.other.tableAlignChars, "").split("|"), r = t[3]?.trim() ? t[3].replace(this.rules.other.tableRowBlankLine, "").split(`
`) : [], o = {
			type: "table",
			raw: A(t[0], `
`),
			header: [],
			align: [],
			rows: []
		};
		if (n.length === i.length) {
			for (let s of i) this.rules.other.tableAlignRight.test(s) ? o.align.push("right") : this.rules.other.tableAlignCenter.test(s) ? o.align.push("center") : this.rules.other.tableAlignLeft.test(s) ? o.align.push("left") : o.align.push(null);
			for (let s = 0; s < n.length; s++) o.header.push({
				text: n[s],
				tokens: this.lexer.inline(n[s]),
				header: !0,
				align: o.align[s]
			});
			for (let s of r) o.rows.push(oe(s, o.header.length).map((l, u) => ({
				text: l,
				tokens: this.lexer.inline(l),
				header: !1,
				align: o.align[u]
			})));
			return o;
		}
	}
	lheading(e) {
		let t = this.rules.block.lheading.exec(e);
		if (t) {
			let n = t[1].trim();
			return {
				type: "heading",
				raw: A(t[0], `
`),
				depth: t[2].charAt(0) === "=" ? 1 : 2,
				text: n,
				tokens: this.lexer.inline(n)
			};
		}
	}
	paragraph(e) {
		let t = this.rules.block.paragraph.exec(e);
		if (t) {
			let n = t[1].charAt(t[1].length - 1) === `
` ? t[1].slice(0, -1) : t[1];
			return {
				type: "paragraph",
				raw: t[0],
				text: n,
				tokens: this.lexer.inline(n)
			};
		}
	}
	text(e) {
		let t = this.rules.block.text.exec(e);
		if (t) return {
			type: "text",
			raw: t[0],
			text: t[0],
			tokens: this.lexer.inline(t[0])
		};
	}
	escape(e) {
		let t = this.rules.inline.escape.exec(e);
		if (t) return {
			type: "escape",
			raw: t[0],
			text: t[1]
		};
	}
	tag(e) {
		let t = this.rules.inline.tag.exec(e);
		if (t) return !this.lexer.state.inLink && this.rules.other.startATag.test(t[0]) ? this.lexer.state.inLink = !0 : this.lexer.state.inLink && this.rules.other.endATag.test(t[0]) && (this.lexer.state.inLink = !1), !this.lexer.state.inRawBlock && this.rules.other.startPreScriptTag.test(t[0]) ? this.lexer.state.inRawBlock = !0 : this.lexer.state.inRawBlock && this.rules.other.endPreScriptTag.test(t[0]) && (this.lexer.state.inRawBlock = !1), {
			type: "html",
			raw: t[0],
			inLink: this.lexer.state.inLink,
			inRawBlock: this.lexer.state.inRawBlock,
			block: !1,
			text: t[0]
		};
	}
	link(e) {
		if (this.lexer.state.linkParenPossible === !1) return;
		let t = this.rules.inline.link.exec(e);
		if (t) {
			let n = t[0].charAt(0) === "!" ? 2 : 1;
			if (!this.options.pedantic && _e(e, t[1], n, this.rules)) return;
			let i = t[2].trim();
			if (!this.options.pedantic && this.rules.other.startAngleBracket.test(i)) {
				if (!this.rules.other.endAngleBracket.test(i)) return;
				let s = A(i.slice(0, -1), "\\");
				if ((i.length - s.length) % 2 === 0) return;
			} else {
				let s = le(t[2], "()");
				if (s === -2) return;
				if (s > -1) {
					let u = (t[0].indexOf("!") === 0 ? 5 : 4) + t[1].length + s;
					t[2] = t[2].substring(0, s), t[0] = t[0].substring(0, u).trim(), t[3] = "";
				}
			}
			let r = t[2], o = "";
			if (this.options.pedantic) {
				let s = this.rules.other.pedanticHrefTitle.exec(r);
				s && (r = s[1], o = s[3]);
			} else o = t[3] ? t[3].slice(1, -1) : "";
			return r = r.trim(), this.rules.other.startAngleBracket.test(r) && (this.options.pedantic && !this.rules.other.endAngleBracket.test(i) ? r = r.slice(1) : r = r.slice(1, -1)), Se(t, {
				href: r && r.replace(this.rules.inline.anyPunctuation, "$1"),
				title: o && o.replace(this.rules.inline.anyPunctuation, "$1")
			}, t[0], this.lexer, this.rules);
		}
	}
	reflink(e, t) {
		let n;
		if ((n = this.rules.inline.reflink.exec(e)) || (n = this.rules.inline.nolink.exec(e))) {
			let i = n[0].charAt(0) === "!" ? 2 : 1;
			if (!this.options.pedantic && _e(e, n[1], i, this.rules)) return;
			let o = t[v((n[2] || n[1]).replace(this.rules.other.multipleSpaceGlobal, " "))];
			if (!o) {
				let s = n[0].charAt(0);
				return {
					type: "text",
					raw: s,
					text: s
				};
			}
			return Se(n, o, n[0], this.lexer, this.rules);
		}
	}
	emStrong(e, t, n = "") {
		let i = this.rules.inline.emStrongLDelim.exec(e);
		if (!i || !i[1] && !i[2] && !i[3] && !i[4] || i[4] && n.match(this.rules.other.unicodeAlphaNumeric)) return;
		if (!(i[1] || i[3] || "") || !n || this.rules.inline.punctuation.exec(n)) {
			let o = [...i[0]].length - 1, s, l, u = o, c = 0, p = i[0][0], d = n === p, g = p === "*" ? this.rules.inline.emStrongRDelimAst : this.rules.inline.emStrongRDelimUnd;
			for (g.lastIndex = 0, t = t.slice(-1 * e.length + o); (i = g.exec(t)) !== null;) {
				if (s = i[1] || i[2] || i[3] || i[4] || i[5] || i[6], !s) continue;
				if (l = [...s].length, i[3] || i[4]) {
					u += l;
					continue;
				} else if (i[5] || i[6]) {
					if (o % 3 && !((o + l) % 3)) {
						c += l;
						continue;
					}
					if (d) break;
				}
				if (u -= l, u > 0) continue;
				l = Math.min(l, l + u + c);
				let k = [...i[0]][0].length, P = e.slice(0, o + i.index + k + l);
				if (Math.min(o, l) % 2) {
					let m = P.slice(1, -1);
					return {
						type: "em",
						raw: P,
						text: m,
						tokens: this.lexer.inlineTokens(m)
					};
				}
				let R = P.slice(2, -2);
				return {
					type: "strong",
					raw: P,
					text: R,
					tokens: this.lexer.inlineTokens(R)
				};
			}
		}
	}
	codespan(e) {
		let t = this.rules.inline.code.exec(e);
		if (t) {
			let n = t[2].replace(this.rules.other.newLineCharGlobal, " "), i = this.rules.other.nonSpaceChar.test(n), r = this.rules.other.startingSpaceChar.test(n) && this.rules.other.endingSpaceChar.test(n);
			return i && r && (n = n.substring(1, n.length - 1)), {
				type: "codespan",
				raw: t[0],
				text: n
			};
		}
	}
	br(e) {
		let t = this.rules.inline.br.exec(e);
		if (t) return {
			type: "br",
			raw: t[0]
		};
	}
	del(e, t, n = "") {
		let i = this.rules.inline.delLDelim.exec(e);
		if (!i) return;
		if (!(i[1] || "") || !n || this.rules.inline.punctuation.exec(n)) {
			let o = [...i[0]].length - 1, s, l, u = o, c = this.rules.inline.delRDelim;
			for (c.lastIndex = 0, t = t.slice(-1 * e.length + o); (i = c.exec(t)) !== null;) {
				if (s = i[1] || i[2] || i[3] || i[4] || i[5] || i[6], !s || (l = [...s].length, l !== o)) continue;
				if (i[3] || i[4]) {
					u += l;
					continue;
				}
				if (u -= l, u > 0) continue;
				l = Math.min(l, l + u);
				let p = [...i[0]][0].length, d = e.slice(0, o + i.index + p + l), g = d.slice(o, -o);
				return {
					type: "del",
					raw: d,
					text: g,
					tokens: this.lexer.inlineTokens(g)
				};
			}
		}
	}
	autolink(e) {
		let t = this.rules.inline.autolink.exec(e);
		if (t) {
			let n, i;
			return t[2] === "@" ? (n = t[1], i = "mailto:" + n) : (n = t[1], i = n), {
				type: "link",
				raw: t[0],
				text: n,
				href: i,
				autolink: !0,
				tokens: [{
					type: "text",
					raw: n,
					text: n
				}]
			};
		}
	}
	url(e) {
		let t;
		if (t = this.rules.inline.url.exec(e)) {
			let n, i;
			if (t[2] === "@") n = t[0], i = "mailto:" + n;
			else {
				let r;
				do
					r = t[0], t[0] = this.rules.inline._backpedal.exec(t[0])?.[0] ?? "";
				while (r !== t[0]);
				n = t[0], t[1] === "www." ? i = "http://" + t[0] : i = t[0];
			}
			return {
				type: "link",
				raw: t[0],
				text: n,
				href: i,
				autolink: !0,
				tokens: [{
					type: "text",
					raw: n,
					text: n
				}]
			};
		}
	}
	inlineText(e) {
		let t = this.rules.inline.text.exec(e);
		if (t) {
			let n = this.lexer.state.inRawBlock;
			return {
				type: "text",
				raw: t[0],
				text: n ? t[0] : ye(t[0]),
				escaped: n
			};
		}
	}
};
var T = class a {
	tokens;
	options;
	state;
	inlineQueue;
	tokenizer;
	constructor(e) {
		this.tokens = [], this.tokens.links = Object.create(null), this.options = e || y, this.options.tokenizer = this.options.tokenizer || new _(), this.tokenizer = this.options.tokenizer, this.tokenizer.options = this.options, this.tokenizer.lexer = this, this.inlineQueue = [], this.state = {
			inLink: !1,
			inRawBlock: !1,
			linkEmitted: !1,
			linkParenPossible: !0,
			top: !0
		};
		let t = {
			other: x,
			block: F.normal,
			inline: Z.normal
		};
		this.options.pedantic ? (t.block = F.pedantic, t.inline = Z.pedantic) : this.options.gfm && (t.block = F.gfm, this.options.breaks ? t.inline = Z.breaks : t.inline = Z.gfm), this.tokenizer.rules = t;
	}
	static get rules() {
		return {
			block: F,
			inline: Z
		};
	}
	static lex(e, t) {
		return new a(t).lex(e);
	}
	static lexInline(e, t) {
		return new a(t).inlineTokens(e);
	}
	lex(e) {
		e = e.replace(x.carriageReturn, `
`), this.blockTokens(e, this.tokens);
		for (let t = 0; t < this.inlineQueue.length; t++) {
			let n = this.inlineQueue[t];
			this.inlineTokens(n.src, n.tokens);
		}
		return this.inlineQueue = [], this.tokens;
	}
	blockTokens(e, t = [], n = !1) {
		this.tokenizer.lexer = this, this.options.pedantic && (e = e.replace(x.tabCharGlobal, "    ").replace(x.spaceLine, ""));
		let i = 1 / 0;
		for (; e;) {
			if (e.length < i) i = e.length;
			else {
				this.infiniteLoopError(e.charCodeAt(0));
				break;
			}
			let r;
			if (this.options.extensions?.block?.some((s) => (r = s.call({ lexer: this }, e, t)) ? (e = e.substring(r.raw.length), t.push(r), !0) : !1)) continue;
			if (r = this.tokenizer.space(e)) {
				e = e.substring(r.raw.length);
				let s = t.at(-1);
				r.raw.length === 1 && s !== void 0 ? s.raw += `
` : t.push(r);
				continue;
			}
			if (r = this.tokenizer.code(e)) {
				e = e.substring(r.raw.length);
				let s = t.at(-1);
				s?.type === "paragraph" || s?.type === "text" ? (s.raw += (s.raw.endsWith(`
`) ? "" : `
`) + r.raw, s.text += `
` + r.text, this.inlineQueue.at(-1).src = s.text) : t.push(r);
				continue;
			}
			if (r = this.tokenizer.fences(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.heading(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.hr(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.blockquote(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.list(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.html(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.def(e)) {
				e = e.substring(r.raw.length);
				let s = t.at(-1);
				s?.type === "paragraph" || s?.type === "text" ? (s.raw += (s.raw.endsWith(`
`) ? "" : `
`) + r.raw, s.text += `
` + r.raw, this.inlineQueue.at(-1).src = s.text) : this.tokens.links[r.tag] || (this.tokens.links[r.tag] = {
					href: r.href,
					title: r.title
				}, t.push(r));
				continue;
			}
			if (r = this.tokenizer.table(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			if (r = this.tokenizer.lheading(e)) {
				e = e.substring(r.raw.length), t.push(r);
				continue;
			}
			let o = e;
			if (this.options.extensions?.startBlock) {
				let s = 1 / 0, l = e.slice(1), u;
				this.options.extensions.startBlock.forEach((c) => {
					u = c.call({ lexer: this }, l), typeof u == "number" && u >= 0 && (s = Math.min(s, u));
				}), s < 1 / 0 && s >= 0 && (o = e.substring(0, s + 1));
			}
			if (this.state.top && (r = this.tokenizer.paragraph(o))) {
				let s = t.at(-1);
				n && s?.type === "paragraph" ? (s.raw += (s.raw.endsWith(`
`) ? "" : `
`) + r.raw, s.text += `
` + r.text, this.inlineQueue.pop(), this.inlineQueue.at(-1).src = s.text) : t.push(r), n = o.length !== e.length, e = e.substring(r.raw.length);
				continue;
			}
			if (r = this.tokenizer.text(e)) {
				e = e.substring(r.raw.length);
				let s = t.at(-1);
				s?.type === "text" ? (s.raw += (s.raw.endsWith(`
`) ? "" : `
`) + r.raw, s.text += `
` + r.text, this.inlineQueue.pop(), this.inlineQueue.at(-1).src = s.text) : t.push(r);
				continue;
			}
			if (e) {
				this.infiniteLoopError(e.charCodeAt(0));
				break;
			}
		}
		return this.state.top = !0, t;
	}
	inline(e, t = []) {
		return this.inlineQueue.push({
			src: e,
			tokens: t
		}), t;
	}
	linkInText(e) {
		if (!e.includes("[")) return !1;
		let t = this.tokenizer.rules.inline.link;
		for (let n of e.matchAll(this.tokenizer.rules.inline.blockSkip)) if (t.test(n[0]) && e.charAt(n.index - 1) !== "!") return !0;
		for (let n of e.matchAll(this.tokenizer.rules.inline.reflinkSearch)) {
			let i = n[0], r = i.lastIndexOf("[");
			if (!(i.charAt(0) === "!" || !Object.hasOwn(this.tokens.links, v(i.slice(r + 1, -1)))) && !(r > 1 && this.linkInText(i.slice(1, r - 1)))) return !0;
		}
		return !1;
	}
	inlineTokens(e, t = []) {
		this.tokenizer.lexer = this;
		let n = this.state.linkParenPossible;
		this.state.linkParenPossible = n && e.includes(")");
		try {
			return this.#e(e, t);
		} finally {
			this.state.linkParenPossible = n;
		}
	}
	#e(e, t) {
		let n = e;
		if (this.tokens.links && e.includes("[")) {
			let s = this.tokenizer.rules.inline.reflinkSearch, l = (u) => {
				let c = u.lastIndexOf("[");
				if (!Object.hasOwn(this.tokens.links, v(u.slice(c + 1, -1)))) return u;
				if (c > 1 && u.charAt(0) !== "!") {
					let p = u.slice(1, c - 1);
					if (this.linkInText(p)) return "[" + p.replace(s, l) + "][" + "a".repeat(u.length - c - 2) + "]";
				}
				return "[" + "a".repeat(u.length - 2) + "]";
			};
			n = n.replace(s, l);
		}
		n = n.replace(this.tokenizer.rules.inline.anyPunctuationOutsideCode, (s, l, u) => u ? "+".repeat(s.length) : l ? l + s.slice(l.length, -l.length).replace(/`/g, "+") + l : s), n = n.replace(this.tokenizer.rules.inline.blockSkip, (s, l, u) => {
			let c = u ? u.length : 0;
			return s.slice(0, c) + "[" + "a".repeat(s.length - c - 2) + "]";
		}), n = this.options.hooks?.emStrongMask?.call({ lexer: this }, n) ?? n;
		let i = !1, r = "", o = 1 / 0;
		for (; e;) {
			if (e.length < o) o = e.length;
			else {
				this.infiniteLoopError(e.charCodeAt(0));
				break;
			}
			i || (r = ""), i = !1;
			let s;
			if (this.options.extensions?.inline?.some((u) => (s = u.call({ lexer: this }, e, t)) ? (e = e.substring(s.raw.length), t.push(s), !0) : !1)) continue;
			if (s = this.tokenizer.escape(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.tag(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.link(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.reflink(e, this.tokens.links)) {
				e = e.substring(s.raw.length);
				let u = t.at(-1);
				s.type === "text" && u?.type === "text" ? (u.raw += s.raw, u.text += s.text) : t.push(s);
				continue;
			}
			if (s = this.tokenizer.emStrong(e, n, r)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.codespan(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.br(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.del(e, n, r)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (s = this.tokenizer.autolink(e)) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			if (!this.state.inLink && (s = this.tokenizer.url(e))) {
				e = e.substring(s.raw.length), t.push(s);
				continue;
			}
			let l = e;
			if (this.options.extensions?.startInline) {
				let u = 1 / 0, c = e.slice(1), p;
				this.options.extensions.startInline.forEach((d) => {
					p = d.call({ lexer: this }, c), typeof p == "number" && p >= 0 && (u = Math.min(u, p));
				}), u < 1 / 0 && u >= 0 && (l = e.substring(0, u + 1));
			}
			if (s = this.tokenizer.inlineText(l)) {
				e = e.substring(s.raw.length), s.raw.slice(-1) !== "_" && (r = s.raw.slice(-1)), i = !0;
				let u = t.at(-1);
				u?.type === "text" ? (u.raw += s.raw, u.text += s.text) : t.push(s);
				continue;
			}
			if (e) {
				this.infiniteLoopError(e.charCodeAt(0));
				break;
			}
		}
		return t;
	}
	infiniteLoopError(e) {
		let t = "Infinite loop on byte: " + e;
		if (this.options.silent) console.error(t);
		else throw new Error(t);
	}
};
var $ = class {
	options;
	parser;
	constructor(e) {
		this.options = e || y;
	}
	space(e) {
		return "";
	}
	code({ text: e, lang: t, escaped: n }) {
		let i = (t || "").match(x.notSpaceStart)?.[0], r = e ? e.replace(x.endingNewline, "") + `
` : "";
		return i ? "<pre><code class=\"language-" + w(i) + "\">" + (n ? r : w(r, !0)) + `</code></pre>
` : "<pre><code>" + (n ? r : w(r, !0)) + `</code></pre>
`;
	}
	blockquote({ tokens: e }) {
		return `<blockquote>
${this.parser.parse(e)}</blockquote>
`;
	}
	html({ text: e }) {
		return e;
	}
	def(e) {
		return "";
	}
	heading({ tokens: e, depth: t }) {
		return `<h${t}>${this.parser.parseInline(e)}</h${t}>
`;
	}
	hr(e) {
		return `<hr>
`;
	}
	list(e) {
		let t = e.ordered, n = e.start, i = "";
		for (let s = 0; s < e.items.length; s++) {
			let l = e.items[s];
			i += this.listitem(l);
		}
		let r = t ? "ol" : "ul", o = t && n !== 1 ? " start=\"" + n + "\"" : "";
		return "<" + r + o + `>
` + i + "</" + r + `>
`;
	}
	listitem(e) {
		return `<li>${this.parser.parse(e.tokens)}</li>
`;
	}
	checkbox({ checked: e }) {
		return "<input " + (e ? "checked=\"\" " : "") + "disabled=\"\" type=\"checkbox\"> ";
	}
	paragraph({ tokens: e }) {
		return `<p>${this.parser.parseInline(e)}</p>
`;
	}
	table(e) {
		let t = "", n = "";
		for (let r = 0; r < e.header.length; r++) n += this.tablecell(e.header[r]);
		t += this.tablerow({ text: n });
		let i = "";
		for (let r = 0; r < e.rows.length; r++) {
			let o = e.rows[r];
			n = "";
			for (let s = 0; s < o.length; s++) n += this.tablecell(o[s]);
			i += this.tablerow({ text: n });
		}
		return i && (i = `<tbody>${i}</tbody>`), `<table>
<thead>
` + t + `</thead>
` + i + `</table>
`;
	}
	tablerow({ text: e }) {
		return `<tr>
${e}</tr>
`;
	}
	tablecell(e) {
		let t = this.parser.parseInline(e.tokens), n = e.header ? "th" : "td";
		return (e.align ? `<${n} align="${e.align}">` : `<${n}>`) + t + `</${n}>
`;
	}
	strong({ tokens: e }) {
		return `<strong>${this.parser.parseInline(e)}</strong>`;
	}
	em({ tokens: e }) {
		return `<em>${this.parser.parseInline(e)}</em>`;
	}
	codespan({ text: e }) {
		return `<code>${w(e, !0)}</code>`;
	}
	br(e) {
		return "<br>";
	}
	del({ tokens: e }) {
		return `<del>${this.parser.parseInline(e)}</del>`;
	}
	link({ href: e, title: t, text: n, tokens: i, autolink: r }) {
		let o = r ? w(n, !0) : this.parser.parseInline(i), s = ie(e);
		if (s === null) return o;
		e = w(s, r);
		let l = "<a href=\"" + e + "\"";
		return t && (l += " title=\"" + w(t) + "\""), l += ">" + o + "</a>", l;
	}
	image({ href: e, title: t, text: n, tokens: i }) {
		i && (n = this.parser.parseInline(i, this.parser.textRenderer));
		let r = ie(e);
		if (r === null) return w(n);
		e = r;
		let o = `<img src="${w(e)}" alt="${w(n)}"`;
		return t && (o += ` title="${w(t)}"`), o += ">", o;
	}
	text(e) {
		return "tokens" in e && e.tokens ? this.parser.parseInline(e.tokens) : "escaped" in e && e.escaped ? e.text : w(e.text);
	}
};
var z = class {
	strong({ text: e }) {
		return e;
	}
	em({ text: e }) {
		return e;
	}
	codespan({ text: e }) {
		return e;
	}
	del({ text: e }) {
		return e;
	}
	html({ text: e }) {
		return e;
	}
	text({ text: e }) {
		return e;
	}
	link({ text: e }) {
		return "" + e;
	}
	image({ text: e }) {
		return "" + e;
	}
	br() {
		return "";
	}
	checkbox({ raw: e }) {
		return e;
	}
};
var O = class a {
	options;
	renderer;
	textRenderer;
	constructor(e) {
		this.options = e || y, this.options.renderer = this.options.renderer || new $(), this.renderer = this.options.renderer, this.renderer.options = this.options, this.renderer.parser = this, this.textRenderer = new z();
	}
	static parse(e, t) {
		return new a(t).parse(e);
	}
	static parseInline(e, t) {
		return new a(t).parseInline(e);
	}
	parse(e) {
		this.renderer.parser = this;
		let t = "";
		for (let n = 0; n < e.length; n++) {
			let i = e[n];
			if (this.options.extensions?.renderers?.[i.type]) {
				let o = i, s = this.options.extensions.renderers[o.type].call({ parser: this }, o);
				if (s !== !1 || ![
					"space",
					"hr",
					"heading",
					"code",
					"table",
					"blockquote",
					"list",
					"checkbox",
					"html",
					"def",
					"paragraph",
					"text"
				].includes(o.type)) {
					t += s || "";
					continue;
				}
			}
			let r = i;
			switch (r.type) {
				case "space":
					t += this.renderer.space(r);
					break;
				case "hr":
					t += this.renderer.hr(r);
					break;
				case "heading":
					t += this.renderer.heading(r);
					break;
				case "code":
					t += this.renderer.code(r);
					break;
				case "table":
					t += this.renderer.table(r);
					break;
				case "blockquote":
					t += this.renderer.blockquote(r);
					break;
				case "list":
					t += this.renderer.list(r);
					break;
				case "checkbox":
					t += this.renderer.checkbox(r);
					break;
				case "html":
					t += this.renderer.html(r);
					break;
				case "def":
					t += this.renderer.def(r);
					break;
				case "paragraph":
					t += this.renderer.paragraph(r);
					break;
				case "text":
					t += this.renderer.text(r);
					break;
				default: {
					let o = "Token with \"" + r.type + "\" type was not found.";
					if (this.options.silent) return console.error(o), "";
					throw new Error(o);
				}
			}
		}
		return t;
	}
	parseInline(e, t = this.renderer) {
		this.renderer.parser = this;
		let n = "";
		for (let i = 0; i < e.length; i++) {
			let r = e[i];
			if (this.options.extensions?.renderers?.[r.type]) {
				let s = this.options.extensions.renderers[r.type].call({ parser: this }, r);
				if (s !== !1 || ![
					"escape",
					"html",
					"link",
					"image",
					"checkbox",
					"strong",
					"em",
					"codespan",
					"br",
					"del",
					"text"
				].includes(r.type)) {
					n += s || "";
					continue;
				}
			}
			let o = r;
			switch (o.type) {
				case "escape":
					n += t.text(o);
					break;
				case "html":
					n += t.html(o);
					break;
				case "link":
					n += t.link(o);
					break;
				case "image":
					n += t.image(o);
					break;
				case "checkbox":
					n += t.checkbox(o);
					break;
				case "strong":
					n += t.strong(o);
					break;
				case "em":
					n += t.em(o);
					break;
				case "codespan":
					n += t.codespan(o);
					break;
				case "br":
					n += t.br(o);
					break;
				case "del":
					n += t.del(o);
					break;
				case "text":
					n += t.text(o);
					break;
				default: {
					let s = "Token with \"" + o.type + "\" type was not found.";
					if (this.options.silent) return console.error(s), "";
					throw new Error(s);
				}
			}
		}
		return n;
	}
};
var L = class {
	options;
	block;
	constructor(e) {
		this.options = e || y;
	}
	static passThroughHooks = /* @__PURE__ */ new Set([
		"preprocess",
		"postprocess",
		"processAllTokens",
		"emStrongMask"
	]);
	static passThroughHooksRespectAsync = /* @__PURE__ */ new Set([
		"preprocess",
		"postprocess",
		"processAllTokens"
	]);
	preprocess(e) {
		return e;
	}
	postprocess(e) {
		return e;
	}
	processAllTokens(e) {
		return e;
	}
	emStrongMask(e) {
		return e;
	}
	provideLexer(e = this.block) {
		return e ? T.lex : T.lexInline;
	}
	provideParser(e = this.block) {
		return e ? O.parse : O.parseInline;
	}
};
function C(a, e) {
	if (Array.isArray(e)) for (let t = 0; t < e.length; t++) a.push(e[t]);
	else a.push(e);
}
var U = class {
	defaults = B();
	options = this.setOptions;
	parse = this.parseMarkdown(!0);
	parseInline = this.parseMarkdown(!1);
	Parser = O;
	Renderer = $;
	TextRenderer = z;
	Lexer = T;
	Tokenizer = _;
	Hooks = L;
	constructor(...e) {
		this.use(...e);
	}
	walkTokens(e, t) {
		let n = [];
		for (let i of e) switch (C(n, t.call(this, i)), i.type) {
			case "table": {
				let r = i;
				for (let o of r.header) C(n, this.walkTokens(o.tokens, t));
				for (let o of r.rows) for (let s of o) C(n, this.walkTokens(s.tokens, t));
				break;
			}
			case "list": {
				let r = i;
				C(n, this.walkTokens(r.items, t));
				break;
			}
			default: {
				let r = i;
				this.defaults.extensions?.childTokens?.[r.type] ? this.defaults.extensions.childTokens[r.type].forEach((o) => {
					let s = r[o].flat(1 / 0);
					C(n, this.walkTokens(s, t));
				}) : r.tokens && C(n, this.walkTokens(r.tokens, t));
			}
		}
		return n;
	}
	use(...e) {
		let t = this.defaults.extensions || {
			renderers: {},
			childTokens: {}
		};
		return e.forEach((n) => {
			let i = { ...n };
			if (i.async = this.defaults.async || i.async || !1, n.extensions && (n.extensions.forEach((r) => {
				if (!r.name) throw new Error("extension name required");
				if ("renderer" in r) {
					let o = t.renderers[r.name];
					o ? t.renderers[r.name] = function(...s) {
						let l = r.renderer.apply(this, s);
						return l === !1 && (l = o.apply(this, s)), l;
					} : t.renderers[r.name] = r.renderer;
				}
				if ("tokenizer" in r) {
					if (!r.level || r.level !== "block" && r.level !== "inline") throw new Error("extension level must be 'block' or 'inline'");
					let o = t[r.level];
					o ? o.unshift(r.tokenizer) : t[r.level] = [r.tokenizer], r.start && (r.level === "block" ? t.startBlock ? t.startBlock.push(r.start) : t.startBlock = [r.start] : r.level === "inline" && (t.startInline ? t.startInline.push(r.start) : t.startInline = [r.start]));
				}
				"childTokens" in r && r.childTokens && (t.childTokens[r.name] = r.childTokens);
			}), i.extensions = t), n.renderer) {
				let r = this.defaults.renderer || new $(this.defaults);
				for (let o in n.renderer) {
					if (!(o in r)) throw new Error(`renderer '${o}' does not exist`);
					if (["options", "parser"].includes(o)) continue;
					let s = o, l = n.renderer[s], u = r[s];
					r[s] = (...c) => {
						let p = l.apply(r, c);
						return p === !1 && (p = u.apply(r, c)), p || "";
					};
				}
				i.renderer = r;
			}
			if (n.tokenizer) {
				let r = this.defaults.tokenizer || new _(this.defaults);
				for (let o in n.tokenizer) {
					if (!(o in r)) throw new Error(`tokenizer '${o}' does not exist`);
					if ([
						"options",
						"rules",
						"lexer"
					].includes(o)) continue;
					let s = o, l = n.tokenizer[s], u = r[s];
					r[s] = (...c) => {
						let p = l.apply(r, c);
						return p === !1 && (p = u.apply(r, c)), p;
					};
				}
				i.tokenizer = r;
			}
			if (n.hooks) {
				let r = this.defaults.hooks || new L();
				for (let o in n.hooks) {
					if (!(o in r)) throw new Error(`hook '${o}' does not exist`);
					if (["options", "block"].includes(o)) continue;
					let s = o, l = n.hooks[s], u = r[s];
					L.passThroughHooks.has(o) ? r[s] = (c) => {
						if (this.defaults.async && L.passThroughHooksRespectAsync.has(o)) return (async () => {
							let d = await l.call(r, c);
							return u.call(r, d);
						})();
						let p = l.call(r, c);
						return u.call(r, p);
					} : r[s] = (...c) => {
						if (this.defaults.async) return (async () => {
							let d = await l.apply(r, c);
							return d === !1 && (d = await u.apply(r, c)), d;
						})();
						let p = l.apply(r, c);
						return p === !1 && (p = u.apply(r, c)), p;
					};
				}
				i.hooks = r;
			}
			if (n.walkTokens) {
				let r = this.defaults.walkTokens, o = n.walkTokens;
				i.walkTokens = function(s) {
					let l = [];
					return l.push(o.call(this, s)), r && C(l, r.call(this, s)), l;
				};
			}
			this.defaults = {
				...this.defaults,
				...i
			};
		}), this;
	}
	setOptions(e) {
		return this.defaults = {
			...this.defaults,
			...e
		}, this;
	}
	lexer(e, t) {
		return T.lex(e, t ?? this.defaults);
	}
	parser(e, t) {
		return O.parse(e, t ?? this.defaults);
	}
	parseMarkdown(e) {
		return (n, i) => {
			let r = { ...i }, o = {
				...this.defaults,
				...r
			}, s = this.onError(!!o.silent, !!o.async);
			if (this.defaults.async === !0 && r.async === !1) return s(/* @__PURE__ */ new Error("marked(): The async option was set to true by an extension. Remove async: false from the parse options object to return a Promise."));
			if (typeof n > "u" || n === null) return s(/* @__PURE__ */ new Error("marked(): input parameter is undefined or null"));
			if (typeof n != "string") return s(/* @__PURE__ */ new Error("marked(): input parameter is of type " + Object.prototype.toString.call(n) + ", string expected"));
			if (o.hooks && (o.hooks.options = o, o.hooks.block = e), o.async) return (async () => {
				let l = o.hooks ? await o.hooks.preprocess(n) : n, c = await (o.hooks ? await o.hooks.provideLexer(e) : e ? T.lex : T.lexInline)(l, o), p = o.hooks ? await o.hooks.processAllTokens(c) : c;
				o.walkTokens && await Promise.all(this.walkTokens(p, o.walkTokens));
				let g = await (o.hooks ? await o.hooks.provideParser(e) : e ? O.parse : O.parseInline)(p, o);
				return o.hooks ? await o.hooks.postprocess(g) : g;
			})().catch(s);
			try {
				o.hooks && (n = o.hooks.preprocess(n));
				let u = (o.hooks ? o.hooks.provideLexer(e) : e ? T.lex : T.lexInline)(n, o);
				o.hooks && (u = o.hooks.processAllTokens(u)), o.walkTokens && this.walkTokens(u, o.walkTokens);
				let p = (o.hooks ? o.hooks.provideParser(e) : e ? O.parse : O.parseInline)(u, o);
				return o.hooks && (p = o.hooks.postprocess(p)), p;
			} catch (l) {
				return s(l);
			}
		};
	}
	onError(e, t) {
		return (n) => {
			if (n.message += `
Please report this to https://github.com/markedjs/marked.`, e) {
				let i = "<p>An error occurred:</p><pre>" + w(n.message + "", !0) + "</pre>";
				return t ? Promise.resolve(i) : i;
			}
			if (t) return Promise.reject(n);
			throw n;
		};
	}
};
var I = new U();
function f(a, e) {
	return I.parse(a, e);
}
f.options = f.setOptions = function(a) {
	return I.setOptions(a), f.defaults = I.defaults, V(f.defaults), f;
};
f.getDefaults = B;
f.defaults = y;
function At(...a) {
	return I.use(...a), f.defaults = I.defaults, V(f.defaults), f;
}
f.use = At;
f.walkTokens = function(a, e) {
	return I.walkTokens(a, e);
};
f.parseInline = I.parseInline;
f.Parser = O;
f.parser = O.parse;
f.Renderer = $;
f.TextRenderer = z;
f.Lexer = T;
f.lexer = T.lex;
f.Tokenizer = _;
f.Hooks = L;
f.parse = f;
f.options;
f.setOptions;
f.walkTokens;
f.parseInline;
O.parse;
T.lex;
// packages/core/src/words/markdown/fence-scanner.ts
/**
* Tells line by line whether a text is inside a fenced code block, without lexing it. The scanner follows quotes, list
* items, paragraphs, tables, HTML and indented code just as far as they decide where fences open and close. The lexer
* asks it where quotes end.
*/
/**
* The lexer's rule for a whole block. The closing fence has the opening one's character, is at least as long, and
* nothing follows it. Groups: the opening fence, what stands behind it, the code.
*/
const FENCED_CODE = /^ {0,3}(`{3,}(?=[^`\n]*(?:\n|$))|~{3,})([^\n]*)(?:\n|$)(?:|([\s\S]*?)(?:\n|$))(?: {0,3}\1(?:(?<=`)`*|(?<=~)~*)[ \t]*(?=\n|$)|$)/;
/** The lines of the quote that begins the lines: those with a mark, and those that go on with its words. */
function quoteLines(lines) {
	const scanner = new BlockScanner();
	const taken = [];
	let quote;
	for (const line of lines) {
		scanner.read(line);
		quote ??= scanner.outermost;
		if (scanner.outermost !== quote) break;
		taken.push(line);
	}
	return taken;
}
const DELIMITER_ROW = /^\|? *:?-+:? *(?:\| *:?-+:? *)*\|? *$/;
var BlockScanner = class {
	#containers = [];
	#leaf;
	#lineStart = 0;
	get outermost() {
		return this.#containers[0];
	}
	get openFence() {
		return this.#containers.length === 0 && this.#leaf?.kind === "fence" ? this.#leaf.fence : void 0;
	}
	read(text) {
		const line = new MarkdownLine(text);
		const inCode = this.#read(line);
		this.#lineStart += text.length + 1;
		return inCode;
	}
	#read(line) {
		const at = this.#enterContainers(line);
		if (at === void 0) return false;
		const leaf = this.#leaf;
		if (leaf?.kind === "fence") {
			if (!line.closesAt(at, leaf.run)) return true;
			this.#leaf = void 0;
			return false;
		}
		if (leaf?.kind === "html") {
			const ends = leaf.end === "blank" ? line.blank(at) : holdsHtmlCloser(line.text.slice(at), leaf.end);
			if (ends) this.#leaf = void 0;
			if (!ends || leaf.end !== "blank") return false;
		}
		if (leaf?.kind === "code") {
			if (line.blank(at) || line.spaces(at, 3) > 3) return false;
			this.#leaf = void 0;
		}
		this.#openBlocks(line, at);
		return false;
	}
	/**
	* Goes through the markers and indentation of the open quotes and items, and closes those that the line doesn't
	* belong to. Gives the offset after them, or nothing when the line merely goes on with a quote's paragraph.
	*/
	#enterContainers(line) {
		let at = 0;
		let kept = 0;
		let doubtful;
		for (const container of this.#containers) {
			const next = container.kind === "item" ? enterItem(container, line, at) : enterQuote(container, line, at);
			if (next === "ends") break;
			if (next !== "unmarked") {
				at = next;
				if (container.kind === "item") doubtful = void 0;
			} else if (kept < this.#containers.length - 1) doubtful ??= kept;
			else {
				if (this.#leaf?.kind !== "paragraph") break;
				this.#leaf = paragraph(line, at);
				return;
			}
			kept++;
		}
		if (kept < this.#containers.length) {
			this.#containers.length = doubtful ?? kept;
			this.#leaf = void 0;
		}
		return at;
	}
	#openBlocks(line, start) {
		let at = start;
		for (;;) {
			if (line.blank(at)) {
				this.#leaf = void 0;
				return;
			}
			const indent = line.spaces(at, 3);
			const words = at + indent;
			if (indent > 3) {
				this.#leaf = this.#leaf?.kind === "paragraph" ? paragraph(line, words) : { kind: "code" };
				return;
			}
			const content = this.#openQuote(line, words) ?? this.#openLeaf(line, words) ?? this.#openItem(line, at, words);
			if (content === void 0) {
				if (this.#leaf?.kind !== "table") this.#leaf = paragraph(line, words);
				return;
			}
			if (content === "done") return;
			at = content;
		}
	}
	/** Gives the offset of the quote's content. */
	#openQuote(line, mark) {
		if (line.text[mark] !== ">" || this.#containers.length >= 100) return void 0;
		const content = mark + 1 + line.spaces(mark + 1, 0);
		this.#containers.push({
			kind: "quote",
			empty: line.blank(content)
		});
		this.#leaf = void 0;
		return content;
	}
	/** Opens or closes a block that holds no other blocks, if the line decides on one. */
	#openLeaf(line, at) {
		const run = line.openerAt(at);
		if (run !== void 0) {
			this.#leaf = {
				kind: "fence",
				run,
				fence: {
					start: this.#lineStart,
					closer: line.text.slice(0, at) + run
				}
			};
			return "done";
		}
		const rest = line.text.slice(at);
		const html = LINE_BREAK_TAG.test(rest) ? void 0 : line.htmlAt(at, !this.#isHardToInterrupt);
		if (html !== void 0) {
			this.#leaf = html !== "blank" && holdsHtmlCloser(rest, html) ? void 0 : {
				kind: "html",
				end: html
			};
			return "done";
		}
		if (this.#leaf?.kind === "paragraph") {
			if (DELIMITER_ROW.test(rest) && tableRowCellCount(rest) === tableRowCellCount(this.#leaf.header) || line.underlineAt(at)) {
				this.#leaf = line.underlineAt(at) ? void 0 : { kind: "table" };
				return "done";
			}
		}
		if (!line.ruleAt(at) && !line.headingAt(at)) return void 0;
		this.#leaf = void 0;
		return "done";
	}
	/** Gives the offset of the item's content. */
	#openItem(line, at, marker) {
		const item = this.#containers.length < 100 ? line.itemAt(marker) : void 0;
		if (!item) return void 0;
		const after = marker + item.text.length;
		const empty = line.blank(after);
		if (this.#isHardToInterrupt) {
			if (!(this.#leaf?.kind === "table" ? item.spaced : !empty) || !/^(?:[-+*]|1[.)])$/.test(item.text)) return void 0;
		}
		const spaces = line.spaces(after, 4);
		const gap = empty || spaces > 4 ? 1 : spaces;
		const width = after - at + gap;
		const endsLaziness = line.endsLaziness(after, lazyLimit(width));
		this.#containers.push({
			kind: "item",
			width,
			empty,
			hasContent: !empty,
			blank: empty,
			endsLaziness
		});
		this.#leaf = void 0;
		return empty ? "done" : after + gap;
	}
	/** Whether only some blocks can begin here without a blank line before them. */
	get #isHardToInterrupt() {
		return this.#leaf?.kind === "table" || this.#leaf?.kind === "paragraph" && this.#containers.at(-1)?.kind !== "item";
	}
};
/** Gives the offset of the quote's content in the line. */
function enterQuote(quote, line, at) {
	const mark = at + line.spaces(at, 3);
	if (mark - at > 3 || line.text[mark] !== ">") return line.blank(at) || quote.empty || line.endsQuoteRun(at) ? "ends" : "unmarked";
	const content = mark + 1 + line.spaces(mark + 1, 0);
	quote.empty = line.blank(content);
	return content;
}
/** Gives the offset of the item's content in the line. */
function enterItem(item, line, at) {
	if (line.blank(at)) {
		if (item.empty && !item.hasContent) return "ends";
		item.blank = true;
		item.endsLaziness = false;
		return line.text.length;
	}
	const limit = lazyLimit(item.width);
	const isIndented = line.spaces(at, item.width - 1) >= item.width;
	if (line.endsItem(at, limit) || !isIndented && (item.blank || item.endsLaziness)) return "ends";
	item.endsLaziness = line.endsLaziness(at + item.width, limit);
	item.blank = false;
	item.hasContent = true;
	return isIndented ? at + item.width : at;
}
function paragraph(line, at) {
	return {
		kind: "paragraph",
		header: line.text.slice(at).trimStart()
	};
}
/** How far a line may be indented and still begin a block that ends an item of that width. */
function lazyLimit(width) {
	return Math.min(3, Math.max(0, width - 1));
}
// packages/core/src/words/markdown/emphasis.ts
const SPACE$1 = /\s/;
const PUNCTUATION = /[\p{P}\p{S}]/u;
/** The kind of the character at the offset. Read backwards, the second half of a pair stands for the whole pair. */
function characterKind(text, offset, direction) {
	let codePoint = text.codePointAt(offset);
	if (codePoint === void 0 || offset < 0) return "space";
	if (direction < 0 && codePoint >= 56320 && codePoint <= 57343) {
		const pair = text.codePointAt(offset - 1);
		if (pair !== void 0 && pair > 65535) codePoint = pair;
	}
	const character = String.fromCodePoint(codePoint);
	if (SPACE$1.test(character)) return "space";
	return PUNCTUATION.test(character) ? "punct" : "other";
}
const CONTAINERS = /* @__PURE__ */ new Set([
	"vq_highlight",
	"vq_strike",
	"vq_span",
	"vq_baseline"
]);
/**
* Masks a text by its tokens, which were made without emphasis.
*
* @param sealedEnd the end of what begins at an offset of the text and can't be cut: code, a link and the like
*/
function maskForEmphasis(tokens, sealedEnd) {
	let masked = "";
	const containers = [];
	for (const { type, raw } of tokens) {
		const start = masked.length;
		if (type === "text") masked += raw;
		else if (!CONTAINERS.has(type)) masked += withoutDelimiters(raw);
		else {
			containers.push({
				start,
				end: start + raw.length
			});
			let at = 0;
			while (at < raw.length) {
				const sealed = sealedEnd(start + at);
				const end = sealed === void 0 ? at + 1 : Math.min(sealed - start, raw.length);
				const piece = raw.slice(at, end);
				masked += sealed === void 0 ? piece : withoutDelimiters(piece);
				at = end;
			}
		}
	}
	return {
		masked,
		containers
	};
}
/** Punctuation takes their place, so that neighbouring runs open and close as before. */
function withoutDelimiters(raw) {
	return raw.replace(/[*_]/g, "+");
}
/** The runs of a text in which everything that emphasis can't enter is masked. */
function emphasisDelimiters(masked, containers) {
	let address = 0;
	return Array.from(masked.matchAll(/\*+|_+/g), ({ 0: run, index: start }) => {
		while (address < containers.length && (containers[address]?.end ?? 0) <= start) address++;
		const container = containers[address];
		const before = characterKind(masked, start - 1, -1);
		const after = characterKind(masked, start + run.length, 1);
		return {
			start,
			length: run.length,
			char: run.startsWith("*") ? "*" : "_",
			closed: 0,
			opened: 0,
			address: container && container.start < start ? address : -1,
			...flanking(run.startsWith("*"), before, after)
		};
	});
}
function flanking(star, before, after) {
	const left = after !== "space" && (after !== "punct" || before !== "other");
	const right = before !== "space" && (before !== "punct" || after !== "other");
	if (!star) return {
		canOpen: left && (!right || before === "punct"),
		canClose: right && (!left || after === "punct")
	};
	const both = before === "punct" && after === "other" || before === "other" && after === "punct";
	return {
		canOpen: left || both,
		canClose: right || both
	};
}
/** The emphasis that the runs make, by the offset where each opens. */
function matchEmphasisDelimiters(runs) {
	const found = /* @__PURE__ */ new Map();
	const openers = [];
	const cuts = /* @__PURE__ */ new Map();
	const reaches = (opener, closer) => opener.address < 0 || opener.address === closer.address || opener.start >= (cuts.get(opener.address) ?? 1e400);
	const bottoms = /* @__PURE__ */ new Map();
	for (const run of runs) {
		while (run.canClose && remaining(run) > 0) {
			const kind = `${run.char}${run.length % 3}${run.canOpen}`;
			const bottom = bottoms.get(kind) ?? 0;
			const index = openers.findLastIndex((opener) => opener.start < bottom || opens(opener, run) && reaches(opener, run));
			const opener = openers[index];
			if (!opener || opener.start < bottom) {
				bottoms.set(kind, run.start);
				break;
			}
			const width = remaining(opener) >= 2 && remaining(run) >= 2 ? 2 : 1;
			if (run.address >= 0 && run.address !== opener.address && !cuts.has(run.address)) cuts.set(run.address, run.start);
			opener.opened += width;
			run.closed += width;
			found.set(opener.start + opener.length - opener.opened, {
				end: run.start + run.closed,
				strong: width === 2
			});
			openers.length = remaining(opener) > 0 ? index + 1 : index;
		}
		if (run.canOpen && remaining(run) > 0) openers.push(run);
	}
	return found;
}
function opens(opener, closer) {
	if (opener.char !== closer.char || !opener.canOpen) return false;
	return !((closer.canOpen || opener.canClose) && closer.length % 3 !== 0 && (opener.length + closer.length) % 3 === 0);
}
function remaining(run) {
	return run.length - run.closed - run.opened;
}
// packages/core/src/words/markdown/bracket-closer.ts
/**
* Finds the closer that matches an opener, in a text that is asked many times.
*
* Each answer is remembered for every place that the search came through, so all questions about a text together cost
* about one reading of it. The lexer goes through the text once and forgets what lies behind it.
*/
const CHUNK = 512;
const UNKNOWN = 0;
const NO_CLOSER = -1;
const IS_CLOSER = -2;
/** A closer stands there, and the search goes on after it at the offset `AFTER_CLOSER - value`. */
const AFTER_CLOSER = -3;
/** The characters at which some search has to stop and look. */
const STOPS = /[\\`<>[\]!()"'=~]/g;
var BracketCloser = class {
	#text;
	#depth;
	#skip;
	#chunks = [];
	#firstKept = 0;
	/**
	* @param depth 1 where an opener stands, -1 where a closer stands, 0 elsewhere
	* @param skip the offset after what begins there: one more for a plain character
	*/
	constructor(text, depth, skip) {
		this.#text = text;
		this.#depth = depth;
		this.#skip = skip;
	}
	/** The first closer from the offset on that no opener between them matches. */
	close(start) {
		const pending = [];
		const openers = [];
		let at = start;
		for (;;) {
			const known = this.#recall(at);
			if (known === UNKNOWN) {
				const depth = this.#depth(at);
				if (depth < 0) {
					this.#remember(at, IS_CLOSER);
					continue;
				}
				pending.push(at);
				if (depth > 0) openers.push(pending.length);
				at = this.#next(at, depth);
				continue;
			}
			const closer = known === NO_CLOSER ? void 0 : known > 0 ? known - 1 : at;
			const inner = closer === void 0 ? 0 : openers.pop() ?? 0;
			while (pending.length > inner) this.#remember(pending.pop(), closer === void 0 ? NO_CLOSER : closer + 1);
			if (closer === void 0 || inner === 0) return closer;
			at = this.#afterCloser(closer);
		}
	}
	/** Drops what is remembered of the text well before the offset. */
	forget(offset) {
		const chunk = Math.floor(offset / CHUNK);
		for (; this.#firstKept < chunk; this.#firstKept++) this.#chunks[this.#firstKept] = void 0;
	}
	#next(at, depth) {
		const next = this.#skip(at);
		if (depth !== 0 || next !== at + 1) return next;
		STOPS.lastIndex = next;
		return STOPS.test(this.#text) ? STOPS.lastIndex - 1 : this.#text.length;
	}
	#afterCloser(closer) {
		const known = this.#recall(closer);
		if (known <= AFTER_CLOSER) return AFTER_CLOSER - known;
		const next = this.#skip(closer);
		this.#remember(closer, AFTER_CLOSER - next);
		return next;
	}
	#recall(offset) {
		if (offset >= this.#text.length) return NO_CLOSER;
		return this.#chunks[Math.floor(offset / CHUNK)]?.[offset % CHUNK] ?? UNKNOWN;
	}
	#remember(offset, value) {
		const index = Math.floor(offset / CHUNK);
		const chunk = this.#chunks[index] ??= new Int32Array(Math.min(CHUNK, this.#text.length - index * CHUNK));
		chunk[offset % CHUNK] = value;
		this.#firstKept = Math.min(this.#firstKept, index);
	}
};
// packages/core/src/words/markdown/inline-atoms.ts
/**
* The pieces of an inline text that nothing can cut: an escaped character, a code span, an HTML tag, an address in
* angle brackets. Whoever looks for the end of something steps over them whole.
*/
const { tag: TAG, autolink: AUTOLINK } = T.rules.inline.gfm;
var InlineAtoms = class {
	#text;
	/** Where the backtick runs of each length begin. */
	#backtickRuns;
	#lastClosers = /* @__PURE__ */ new Map();
	constructor(text) {
		this.#text = text;
	}
	/** The offset after the atom that begins at the offset; nothing when a plain character stands there. */
	end(at) {
		switch (this.#text[at]) {
			case "\\": return Math.min(at + 2, this.#text.length);
			case "`": return this.codeSpanEnd(at) ?? this.#backticksEnd(at);
			case "<": return this.tagEnd(at) ?? this.addressEnd(at);
			default: return;
		}
	}
	/** The end of the code span that begins with the backticks at the offset. */
	codeSpanEnd(at) {
		const contentStart = this.#backticksEnd(at);
		const length = contentStart - at;
		const runs = this.#runsOfLength(length);
		const closer = runs[partitionPoint(0, runs.length, (index) => runs[index] < contentStart)];
		return closer === void 0 ? void 0 : closer + length;
	}
	/** The end of the HTML tag that begins with the angle bracket at the offset. */
	tagEnd(at) {
		const long = CLOSED_HTML.find(({ opener }) => this.#text.startsWith(opener, at));
		return long && this.#lastIndexOf(long.closer) < at ? void 0 : this.#matchEnd(TAG, at);
	}
	/** The end of the address that begins with the angle bracket at the offset. */
	addressEnd(at) {
		return this.#matchEnd(AUTOLINK, at);
	}
	#matchEnd(pattern, at) {
		const match = pattern.exec(this.#text.slice(at));
		return match ? at + match[0].length : void 0;
	}
	#backticksEnd(at) {
		let end = at;
		while (this.#text[end] === "`") end++;
		return end;
	}
	#runsOfLength(length) {
		if (!this.#backtickRuns) {
			this.#backtickRuns = /* @__PURE__ */ new Map();
			for (const run of this.#text.matchAll(/`+/g)) appendTo(this.#backtickRuns, run[0].length, run.index);
		}
		return this.#backtickRuns.get(length) ?? [];
	}
	/** Without this, a text of openers alone would be searched to its end from each of them. */
	#lastIndexOf(closer) {
		let last = this.#lastClosers.get(closer);
		if (last === void 0) this.#lastClosers.set(closer, last = this.#text.lastIndexOf(closer));
		return last;
	}
};
// packages/core/src/words/markdown/next-match.ts
/**
* The next match of a pattern, for whoever goes through a text and asks again and again: the answer holds for all places
* up to the match.
*/
var NextMatch = class {
	#text;
	#pattern;
	/** From `#from` on the first match begins at `#at`. */
	#from = 0;
	#at = -1;
	/** @param pattern global, and matching the same from wherever it is looked for */
	constructor(text, pattern) {
		this.#text = text;
		this.#pattern = pattern;
	}
	/** Where the first match begins from the offset on; the end of the text when there is none. */
	from(offset) {
		if (offset < this.#from || offset > this.#at) {
			this.#pattern.lastIndex = offset;
			this.#from = offset;
			this.#at = this.#pattern.exec(this.#text)?.index ?? this.#text.length;
		}
		return this.#at;
	}
};
// packages/core/src/words/markdown/inline-stretches.ts
/**
* Finds where the constructs of an inline text end: spans, baselines, highlights, strikes, and the links that they
* step over. One finder serves a text as long as it is lexed.
*/
const BASELINE_TAG = /<(\/?)(su[bp])[ \t]*>/iy;
const SPACE = /\s/;
/** What can't stand in the address of a link, and what can. */
const BLANK = /[\0- ]/g;
const NOT_BLANK = /[^\0- ]/g;
var InlineStretchFinder = class {
	#text;
	#atoms;
	#closers = /* @__PURE__ */ new Map();
	#blanks;
	#words;
	#lastTag;
	constructor(text) {
		this.#text = text;
		this.#atoms = new InlineAtoms(text);
		this.#blanks = new NextMatch(text, BLANK);
		this.#words = new NextMatch(text, NOT_BLANK);
	}
	get atoms() {
		return this.#atoms;
	}
	/** `[words]{color=accent}` */
	span(at) {
		if (this.#text[at] !== "[") return void 0;
		const closer = this.#spanCloser().close(at + 1);
		if (closer === void 0 || closer === at + 1) return void 0;
		const end = attributeBlockEnd(this.#text, closer + 1);
		if (end === void 0) return void 0;
		return {
			...this.#stretch(at, at + 1, closer, end),
			...readAttributes(this.#text.slice(closer + 1, end))
		};
	}
	/** `<sup>words</sup>` */
	baseline(at) {
		const opening = this.#baselineTag(at);
		if (!opening || opening.closing) return void 0;
		const closer = this.#baselineCloser(opening.name).close(opening.end);
		const closing = closer === void 0 ? void 0 : this.#baselineTag(closer);
		if (closer === void 0 || !closing) return void 0;
		const stretch = this.#stretch(at, opening.end, closer, closing.end);
		return stretch.text.trim() ? {
			...stretch,
			mark: opening.name === "sup" ? "superscript" : "subscript"
		} : void 0;
	}
	/** `==words==` and `~~words~~` */
	delimited(at, delimiter) {
		const start = at + delimiter.length;
		if (!this.#text.startsWith(delimiter, at) || start >= this.#text.length || this.#isSpace(start)) return void 0;
		const closer = this.#delimiterCloser(delimiter).close(this.#stretchEnd(start));
		return closer === void 0 ? void 0 : this.#stretch(at, start, closer, closer + delimiter.length);
	}
	/** The bracket that closes the label of a link or an image at the offset: without that none begins there. */
	labelEnd(at) {
		const opener = this.#text[at] === "!" ? at + 1 : at;
		return this.#text[opener] === "[" ? this.#linkCloser().close(opener + 1) : void 0;
	}
	/** The end of the link or the image, with its address in parentheses, that begins at the offset. */
	inlineLinkEnd(at) {
		const closer = this.labelEnd(at);
		if (closer === void 0 || this.#text[closer + 1] !== "(") return void 0;
		const end = this.#destinationEnd(closer + 1);
		return end !== void 0 && this.#holdsAddress(closer + 2, end - 1) ? end : void 0;
	}
	/** The end of what begins at the offset and can't be cut by emphasis: an atom, a link or a span's braces. */
	sealedEnd(at) {
		if (this.#text[at] === "]") return attributeBlockEnd(this.#text, at + 1);
		return this.#atoms.end(at) ?? this.inlineLinkEnd(at);
	}
	/** Drops what was remembered of the text before the offset. */
	forget(offset) {
		for (const closer of this.#closers.values()) closer.forget(offset);
	}
	#stretch(start, wordsStart, wordsEnd, end) {
		return {
			raw: this.#text.slice(start, end),
			text: this.#text.slice(wordsStart, wordsEnd)
		};
	}
	/** What begins at the offset, whole: a baseline, a link, an atom, or one character. */
	#stretchEnd(at) {
		const baseline = this.baseline(at);
		return baseline ? at + baseline.raw.length : this.#linkishEnd(at, true) ?? at + 1;
	}
	/** The end of an atom, or of anything in brackets that is or could be a link. */
	#linkishEnd(at, withShortcuts) {
		const atom = this.#atoms.end(at);
		if (atom !== void 0) return atom;
		const closer = this.labelEnd(at);
		if (closer === void 0) return void 0;
		const after = closer + 1;
		const spanEnd = attributeBlockEnd(this.#text, after);
		if (spanEnd !== void 0) return spanEnd;
		if (this.#text[after] === "(") return this.#destinationEnd(after);
		if (this.#text[after] === "[") {
			const reference = this.#escapedCloser("]").close(after + 1);
			return reference === void 0 ? after : reference + 1;
		}
		return withShortcuts ? after : void 0;
	}
	#destinationEnd(parenthesis) {
		let start = parenthesis + 1;
		while (start < this.#text.length && this.#isSpace(start)) start++;
		const angleEnd = this.#text[start] === "<" ? this.#angleCloser().close(start + 1) : void 0;
		const closer = this.#destinationCloser().close(angleEnd === void 0 ? parenthesis + 1 : angleEnd + 1);
		return closer === void 0 ? void 0 : closer + 1;
	}
	/** Whether the parentheses hold one address, and behind it at most what may be a title. */
	#holdsAddress(start, end) {
		const address = this.#words.from(start);
		const next = this.#words.from(this.#blanks.from(address));
		return this.#text[address] === "<" || next >= end || /["'(]/.test(this.#text.charAt(next));
	}
	#isSpace(at) {
		return SPACE.test(this.#text.charAt(at));
	}
	#baselineTag(at) {
		if (this.#text[at] !== "<") return void 0;
		if (this.#lastTag?.at !== at) {
			BASELINE_TAG.lastIndex = at;
			const [, slash, name] = BASELINE_TAG.exec(this.#text) ?? [];
			const tag = name && {
				name: name.toLowerCase(),
				closing: slash === "/",
				end: BASELINE_TAG.lastIndex
			};
			this.#lastTag = {
				at,
				tag: tag || void 0
			};
		}
		return this.#lastTag.tag;
	}
	#linkCloser() {
		return this.#closer("link", bracketDepth("[", "]"), (at) => {
			if (this.#text[at] === "]") return attributeBlockEnd(this.#text, at + 1) ?? at + 1;
			return this.#atoms.end(at) ?? at + 1;
		});
	}
	#spanCloser() {
		return this.#closer("span", bracketDepth("[", "]"), (at) => {
			if (this.#text[at] !== "]") return this.#atoms.end(at) ?? at + 1;
			const after = at + 1;
			return (this.#text[after] === "(" ? this.#destinationEnd(after) : attributeBlockEnd(this.#text, after)) ?? after;
		});
	}
	#destinationCloser() {
		return this.#closer("destination", bracketDepth("(", ")"), (at) => {
			const character = this.#text[at];
			if (character === "\\") return this.#escapeEnd(at);
			if (character !== "\"" && character !== "'" || at === 0 || !this.#isSpace(at - 1)) return at + 1;
			const quoteEnd = this.#escapedCloser(character).close(at + 1);
			return quoteEnd === void 0 ? at + 1 : quoteEnd + 1;
		});
	}
	#baselineCloser(name) {
		const tagOfName = (at) => {
			const tag = this.#baselineTag(at);
			return tag?.name === name ? tag : void 0;
		};
		return this.#closer(name, () => (at) => {
			const tag = tagOfName(at);
			if (!tag) return 0;
			return tag.closing ? -1 : 1;
		}, (at) => tagOfName(at)?.end ?? this.#linkishEnd(at, false) ?? at + 1);
	}
	#delimiterCloser(delimiter) {
		return this.#closer(delimiter, (text) => (at) => text.startsWith(delimiter, at) && !this.#isSpace(at - 1) ? -1 : 0, (at) => this.#stretchEnd(at));
	}
	#angleCloser() {
		return this.#closer(">", characterDepth(">"), (at) => at + 1);
	}
	#escapedCloser(character) {
		return this.#closer(character, characterDepth(character), (at) => this.#text[at] === "\\" ? this.#escapeEnd(at) : at + 1);
	}
	#escapeEnd(at) {
		return Math.min(at + 2, this.#text.length);
	}
	#closer(name, depth, skip) {
		let closer = this.#closers.get(name);
		if (!closer) this.#closers.set(name, closer = new BracketCloser(this.#text, depth(this.#text), skip));
		return closer;
	}
};
function bracketDepth(opener, closer) {
	return (text) => (at) => {
		if (text[at] === opener) return 1;
		return text[at] === closer ? -1 : 0;
	};
}
function characterDepth(character) {
	return (text) => (at) => text[at] === character ? -1 : 0;
}
/** The pairs of a span's braces: what it applies, and what not and why. The first value of a key counts. */
function readAttributes(block) {
	const pairs = spanPairs(block);
	const values = {};
	const seen = /* @__PURE__ */ new Set();
	const unread = [];
	for (const pair of pairs) {
		const { key } = pair;
		const value = isSpanKey(key) && !seen.has(key) ? readSpanValue(key, pair.value) : void 0;
		if (isSpanKey(key) && value !== void 0) Object.assign(values, { [key]: value });
		else if (seen.has(key)) unread.push({
			...pair,
			why: "repeated"
		});
		else unread.push({
			...pair,
			why: isSpanKey(key) ? "value" : "key"
		});
		seen.add(key);
	}
	return {
		pairs,
		values,
		...unread.length > 0 && { unread }
	};
}
// packages/core/src/words/markdown/inline-text.ts
/** Where plain words end, since something else may begin there. */
const WORDS_END = new RegExp(`[\\\\<[*_\`]|!\\[|==|~~|\\{\\{|(?<! ) {2,}\\n|${BARE_LINK_START}`, "g");
var InlineText = class {
	text;
	/** The lexer's state when it came to this text. */
	startState;
	/** Given for the words of emphasis; for other texts found when it is first needed. */
	emphasis;
	#stretches;
	#mail;
	#ends;
	constructor(text, startState, emphasis) {
		this.text = text;
		this.startState = startState;
		this.emphasis = emphasis;
		this.#ends = new NextMatch(text, WORDS_END);
	}
	get stretches() {
		return this.#stretches ??= new InlineStretchFinder(this.text);
	}
	/** Whether the text is words from beginning to end. */
	get isPlain() {
		return this.#ends.from(0) === this.text.length && !this.text.includes("@");
	}
	/** The first mail address, or what is left of it, from the offset on. */
	mailFrom(offset) {
		return (this.#mail ??= new MailAddresses(this.text)).from(offset);
	}
	/** The end of the words that begin at the offset. They hold at least one character, or a whole run of backticks. */
	wordsEnd(offset) {
		let start = offset + 1;
		if (this.text[offset] === "`") while (this.text[start] === "`") start++;
		return Math.min(this.#ends.from(start), this.mailFrom(start)?.start ?? 1e400);
	}
};
// packages/core/src/base/caches/carried.ts
/**
* Values worked out once for an object that never changes, and gone when the object goes. Nothing is written on
* the object itself, so frozen records take part and a copy starts without its original's values.
*/
/** One value for each object; every instance is a slot of its own. */
var Carried = class extends WeakMap {};
// packages/core/src/words/markdown/source-places.ts
/**
* Where blocks stand in the source. Edits in an outline of the author's Markdown must land on the right characters, so
* the lexer can record, while it reads, where each block begins.
*
* A place counts from the beginning of the text that the block's list was read from: the whole text, the text of a
* list item, or the text of a quote without its markers. Places are kept beside the tokens, not in them.
*/
const places = new Carried();
const sources = new Carried();
var PlaceRecorder = class {
	#frames = [];
	#quotes = [];
	/** Wraps one reading of blocks. `continues` tells that it adds to what the call before it read. */
	readBlocks(source, tokens, continues, read) {
		this.#frames.push({
			source,
			tokens,
			base: this.#beginSource(source, tokens, continues),
			unplaced: tokens.length,
			at: 0
		});
		const result = read();
		this.#placeRead();
		this.#frames.pop();
		return result;
	}
	/** Called before every block, with the text that is left to read. */
	readingBlock(rest) {
		const frame = this.#frames.at(-1);
		if (!frame) return;
		this.#placeRead();
		frame.at = frame.source.length - rest.length;
	}
	placeItems(list) {
		let at = 0;
		for (const item of list.items) {
			places.set(item, at);
			at += item.raw.length;
		}
		this.#readAgain(list, list.raw);
	}
	readQuote(text, read) {
		const frame = {
			depth: this.#frames.length,
			inner: "",
			tokens: void 0,
			joined: false
		};
		this.#quotes.push(frame);
		const quote = read();
		this.#quotes.pop();
		if (!quote) return void 0;
		if (quote.tokens.every((token) => places.has(token))) sources.set(quote.tokens, frame.inner);
		this.#readAgain(quote, firstLines(text, frame.inner.split("\n").length));
		return quote;
	}
	#beginSource(source, tokens, continues) {
		const quote = this.#quotes.at(-1);
		if (!continues || quote?.depth !== this.#frames.length) {
			sources.set(tokens, source);
			return 0;
		}
		if (quote.tokens && !quote.joined) quote.inner += "\n";
		const base = quote.inner.length;
		quote.inner += source;
		quote.tokens = tokens;
		quote.joined = false;
		return base;
	}
	#placeRead() {
		const frame = this.#frames.at(-1);
		if (!frame) return;
		for (const token of frame.tokens.slice(frame.unplaced)) places.set(token, frame.base + frame.at);
		frame.unplaced = frame.tokens.length;
	}
	/** A list or a quote takes the place of its first reading, and the quote's text ends with its new text. */
	#readAgain(token, text) {
		const quote = this.#quotes.at(-1);
		const last = quote?.depth === this.#frames.length ? quote.tokens?.at(-1) : void 0;
		const place = last && places.get(last);
		if (!quote || place === void 0) return;
		quote.inner = quote.inner.slice(0, place) + text;
		quote.joined = true;
		places.set(token, place);
	}
};
// packages/core/src/words/markdown/placed-lexer.ts
/**
* The lexer of the dialect. The base lexer goes through a text from front to back; this one adds what the dialect's
* constructs must know of the rest of it. A lexer serves one text.
*/
/** The base lexer with a bound: words that are nested deeper are plain text. */
var BoundedLexer = class extends T {
	#depth = 0;
	inlineTokens(text, tokens = []) {
		if (this.#depth >= 100) {
			if (text) tokens.push({
				type: "text",
				raw: text,
				text
			});
			return tokens;
		}
		this.#depth++;
		this.lexInline(text, tokens);
		this.#depth--;
		return tokens;
	}
	lexInline(text, tokens) {
		return super.inlineTokens(text, tokens);
	}
};
/** The lines that end the words of a heading that is to be underlined: blank ones, and the underline. */
const HEADING_END = /\n(?:[ \t]*| {0,3}(?:=+|-+) *)(?=\n|$)/g;
const UNDERLINE = /\n *[=-]/y;
var PlacedLexer = class extends BoundedLexer {
	wholeTables;
	#places;
	/** How many lists and quotes are open. */
	#nesting = 0;
	/** Whether the next blocks to be read are those of a list item. */
	#readsItems = false;
	/** The blocks before the one that is being read. */
	#before = [];
	#repeatedDefinitions = 0;
	/** The text whose blocks are being read. */
	#blockText = "";
	#headingEnds = new NextMatch("", HEADING_END);
	#inline = new InlineText("", this.state);
	/** The text that is read without emphasis, to see where emphasis may stand in it. */
	#scouted;
	#handedOn;
	constructor(options, { wholeTables = false, places = false } = {}) {
		super(options);
		this.wholeTables = wholeTables;
		this.#places = places ? new PlaceRecorder() : void 0;
	}
	blockTokens(text, tokens = [], continues = false) {
		const outer = {
			readsItems: this.#readsItems,
			text: this.#blockText,
			headingEnds: this.#headingEnds
		};
		const source = outer.readsItems ? withoutLeadingTabs(text) : text;
		this.#readsItems = false;
		this.#blockText = source;
		this.#headingEnds = new NextMatch(source, HEADING_END);
		const read = () => super.blockTokens(source, tokens, continues);
		if (this.#places) this.#places.readBlocks(source, tokens, continues, read);
		else read();
		this.#readsItems = outer.readsItems;
		this.#blockText = outer.text;
		this.#headingEnds = outer.headingEnds;
		return tokens;
	}
	/** Reads more blocks of a quote, whatever stands around it. */
	continueBlocks(text, tokens) {
		const { top } = this.state;
		this.state.top = true;
		this.blockTokens(text, tokens, true);
		this.state.top = top;
	}
	/** Called before every block, with the text that is left to read. */
	readingBlock(rest, before) {
		this.#before = before;
		this.#places?.readingBlock(rest);
	}
	/** Whether the next words are underlined, if they are such that a heading can have. */
	isUnderlined(rest) {
		UNDERLINE.lastIndex = this.#headingEnds.from(this.#blockText.length - rest.length);
		return UNDERLINE.test(this.#blockText);
	}
	/** Reads a list with its items. Nested too deep it is no list, and its lines are read as other blocks. */
	readList(read) {
		const readsItems = this.#readsItems;
		this.#readsItems = true;
		const list = this.#nested(read);
		this.#readsItems = readsItems;
		if (list) this.#places?.placeItems(list);
		return list;
	}
	readQuote(text, read) {
		const readNested = () => this.#nested(read);
		return this.#places ? this.#places.readQuote(text, readNested) : readNested();
	}
	/**
	* The key under which a definition is kept: its label, or one that no reference finds when the text has defined the
	* label before. A definition right behind a paragraph belongs to the words of that.
	*/
	definitionKey(label) {
		const last = this.#before.at(-1)?.type;
		if (last === "paragraph" || last === "text") return label;
		const { links } = this.tokens;
		if (Object.hasOwn(links, label)) return `${label}\n${++this.#repeatedDefinitions}`;
		Object.defineProperty(links, label, {
			value: void 0,
			writable: true,
			enumerable: true,
			configurable: true
		});
		return label;
	}
	#nested(read) {
		if (this.#nesting >= 100) return void 0;
		this.#nesting++;
		const result = read();
		this.#nesting--;
		return result;
	}
	lexInline(text, tokens) {
		const outer = this.#inline;
		this.#inline = new InlineText(text, { ...this.state }, this.#handedOn);
		this.#handedOn = void 0;
		if (!this.#inline.isPlain) super.lexInline(text, tokens);
		else if (text) tokens.push(wordsToken(text));
		this.#inline = outer;
		return tokens;
	}
	position(rest) {
		return this.#inline.text.length - rest.length;
	}
	stretches() {
		return this.#inline.stretches;
	}
	/** How long the plain words are that the remaining text begins with. */
	wordsLength(rest) {
		const at = this.position(rest);
		return this.#inline.wordsEnd(at) - at;
	}
	/** The length of the bare mail address that the remaining text begins with. */
	mailLength(rest) {
		const at = this.position(rest);
		const mail = this.#inline.mailFrom(at);
		return mail?.start === at ? mail.end - at : void 0;
	}
	/** Lexes the words of the token `raw` with which the remaining text begins. */
	wordsInside(rest, raw, words) {
		if (this.#inline === this.#scouted) return [];
		this.stretches().forget(this.position(rest) + raw.length);
		return this.inlineTokens(words);
	}
	emphasisAt(rest) {
		if (this.#scouted) return void 0;
		const { found, offset } = this.#inline.emphasis ??= {
			found: this.#findEmphasis(),
			offset: 0
		};
		const at = offset + this.position(rest);
		const emphasis = found.get(at);
		return emphasis && {
			length: emphasis.end - at,
			strong: emphasis.strong
		};
	}
	/** Like `wordsInside`, for the words of emphasis: what emphasis they hold has been decided with the text around. */
	emphasisWords(rest, raw, words, delimiterLength) {
		const { emphasis } = this.#inline;
		const offset = this.position(rest) + delimiterLength;
		this.#handedOn = emphasis && {
			found: emphasis.found,
			offset: emphasis.offset + offset
		};
		const tokens = this.wordsInside(rest, raw, words);
		this.#handedOn = void 0;
		return tokens;
	}
	/** Reads the current text once without emphasis, then decides on all of its emphasis at once. */
	#findEmphasis() {
		const { text, startState, stretches } = this.#inline;
		const atMost = matchEmphasisDelimiters(emphasisDelimiters(text.replace(/\\[\\*_]/g, "++"), []));
		if (atMost.size === 0) return atMost;
		const state = this.state;
		this.state = { ...startState };
		this.#scouted = this.#inline;
		const tokens = super.lexInline(text, []);
		this.#scouted = void 0;
		this.state = state;
		const { masked, containers } = maskForEmphasis(tokens, (offset) => stretches.sealedEnd(offset));
		return matchEmphasisDelimiters(emphasisDelimiters(masked, containers));
	}
};
/**
* Character references stay as they are written, for whoever reads the words. Blanks around a line end belong to the
* lines, not to the words.
*/
function wordsToken(raw) {
	return {
		type: "text",
		raw,
		text: raw.includes("\n") ? raw.replace(/(?<![ \t])[ \t]*\n[ \t]*/g, "\n") : raw
	};
}
/** The text of a list item may hold tabs that count from the marker's column; only their width matters. */
function withoutLeadingTabs(text) {
	return text.includes("	") ? text.replace(/^[ \t]*\t[ \t]*/gm, (space) => expandTabs(space)) : text;
}
// packages/core/src/words/markdown/quotes.ts
/**
* The blocks of a quote. Its paragraphs may go on in lines without a quote mark, however deep they stand in it:
*
*     > - words
*     more words
*
* So the lines are read in pieces, each up to where marks end. When the last block then is a list or a quote, it is
* read again with the lines that follow, and takes those that it can.
*/
const MARK = /^ {0,3}>/;
const MARK_AND_BLANK = /^ {0,3}>[ \t]?/;
/** @param text begins with a quote, and may go on behind it */
function readQuote(text, rules) {
	if (!MARK.test(text)) return void 0;
	const lines = quoteLines(linesOf(text));
	const tokens = [];
	const texts = [];
	let next = 0;
	let lineFeed = "";
	while (next < lines.length) {
		const start = next;
		while (next < lines.length && !MARK.test(lines[next])) next++;
		while (next < lines.length && MARK.test(lines[next])) next++;
		const words = lines.slice(start, next).map(withoutMark).join("\n");
		texts.push(start === 0 ? words : `\n${words}`);
		rules.blocks(lineFeed + words, tokens);
		lineFeed = "";
		const last = tokens.at(-1);
		if (next === lines.length || last?.type !== "list" && last?.type !== "blockquote") continue;
		const longer = readLonger(last, lines, next, rules);
		if (!longer) break;
		tokens[tokens.length - 1] = longer.token;
		replaceEnd(texts, last.raw.length, longer.token.raw);
		next += longer.taken;
		if (next < lines.length && !MARK.test(lines[next])) break;
		lineFeed = "\n";
	}
	return {
		count: next,
		text: texts.join(""),
		tokens
	};
}
/** Reads a list or a quote in the quote again with the lines that follow, if it takes any, and tells how many. */
function readLonger({ type, raw }, lines, next, rules) {
	const following = type === "list" ? linesWithoutMark(lines, next) : linesOfInnerQuote(raw, lines, next);
	const text = [raw, ...following].join("\n");
	const token = type === "list" ? rules.list(text) : rules.quote(text);
	const taken = token ? following.length - lineFeeds(text.slice(token.raw.length)) : 0;
	return token && taken > 0 ? {
		token,
		taken
	} : void 0;
}
function* linesOf(text) {
	for (let start = 0; start <= text.length;) {
		const end = text.indexOf("\n", start);
		yield end < 0 ? text.slice(start) : text.slice(start, end);
		start = end < 0 ? text.length + 1 : end + 1;
	}
}
/** The lines that a list in the quote may take: it ends at the next mark in any case. */
function linesWithoutMark(lines, start) {
	let end = start;
	while (end < lines.length && !MARK.test(lines[end])) end++;
	return lines.slice(start, end);
}
/** The lines that a quote in the quote takes, with and without marks. */
function linesOfInnerQuote(raw, lines, start) {
	const known = raw.split("\n");
	function* all() {
		yield* known;
		for (let index = start; index < lines.length; index++) yield withoutMark(lines[index]);
	}
	return quoteLines(all()).slice(known.length);
}
/** Puts other text in the place of the last characters of the joined texts. */
function replaceEnd(texts, length, text) {
	let end = texts.pop() ?? "";
	while (end.length < length && texts.length > 0) end = texts.pop() + end;
	texts.push(end.slice(0, end.length - length) + text);
}
/** A line of the quote's text. One without a mark is words, though it may look like the underline of a heading. */
function withoutMark(line, index = 0) {
	return index > 0 && /^ {0,3}(?:=+|-+) *$/.test(line) ? `    ${line.trimStart()}` : line.replace(MARK_AND_BLANK, "");
}
// packages/core/src/words/markdown/task-boxes.ts
/** Words that begin with a box. */
const TASK_WORDS = /^\[[ xX]\] +\S/;
const BOX = /^\[[ xX]\] +/;
/**
* Takes the boxes out of the words of a list just read. In a tight list the box becomes the item's first block, in a
* loose one the first inline token of the item's first paragraph.
*/
function taskListCheckboxes(list, queue, firstQueued) {
	let queued = firstQueued;
	for (const item of list.items) {
		const words = TASK_WORDS.test(item.text) ? openingWords(item) : void 0;
		if (!words) continue;
		let index = queued;
		while (index < queue.length && queue[index]?.tokens !== words.tokens) index++;
		const entry = queue[index];
		if (!entry) continue;
		queued = index + 1;
		const box = {
			type: "checkbox",
			raw: `${item.text.slice(0, 3)} `,
			checked: item.text[1] !== " "
		};
		const left = list.loose ? box.raw : "";
		entry.src = entry.src.replace(BOX, "");
		words.raw = words.raw.replace(BOX, left);
		words.text = words.text.replace(BOX, left);
		item.text = item.text.replace(BOX, "");
		item.task = true;
		item.checked = box.checked;
		if (list.loose) words.tokens.unshift(box);
		else item.tokens.unshift(box);
	}
	return list;
}
function openingWords(item) {
	const first = item.tokens[0];
	return first?.type === "paragraph" || first?.type === "text" ? first : void 0;
}
// packages/core/src/words/markdown/dialect-tokenizer.ts
/**
* The rules of the dialect where they differ from CommonMark's and GFM's. A method here stands in for the base lexer's
* rule of that name, and most call it.
*/
var DialectTokenizer = class extends _ {
	/** The base rule takes the line end behind indented code for an empty line of it, also where it goes on with words. */
	code(src) {
		const code = super.code(src);
		return code && {
			...code,
			raw: code.raw.replace(BLANK_END, ""),
			text: code.text.replace(BLANK_END, "")
		};
	}
	list(src) {
		const { inlineQueue } = this.lexer;
		const firstQueued = inlineQueue.length;
		const list = this.lexer.readList(() => super.list(src));
		return list && taskListCheckboxes(list, inlineQueue, firstQueued);
	}
	blockquote(src) {
		return this.lexer.readQuote(src, () => this.#quote(src));
	}
	/** Of a table past the budget only the rows that are drawn are lexed. */
	table(src) {
		if (!this.#beginsTable(src)) return void 0;
		if (this.lexer.wholeTables) return super.table(src);
		const { table: rule } = this.rules.block;
		const { down } = drawnTableExtent(tableRowCellCount(firstLines(src, 1)));
		const raw = src.slice(0, tableEnd(src, rule));
		const table = super.table(firstLines(raw, down + 1));
		return table && {
			...table,
			raw
		};
	}
	/** From each line of a list item the base rule would read on to the end of the words. */
	lheading(src) {
		return this.lexer.isUnderlined(src) ? super.lheading(src) : void 0;
	}
	html(src) {
		return LINE_BREAK_TAG.test(src.trimStart()) ? void 0 : super.html(src);
	}
	/** The base rule lets a label or a title run on where the paragraph that begins here would have ended. */
	def(src) {
		let definition = super.def(src);
		if (!definition) return void 0;
		const lineAfter = src.indexOf("\n", definition.raw.length + 1);
		const [match = ""] = this.rules.block.paragraph.exec(lineAfter < 0 ? src : src.slice(0, lineAfter)) ?? [];
		const paragraph = withoutLastLineFeeds(match);
		if (definition.raw.length > paragraph.length) definition = super.def(paragraph);
		return definition && {
			...definition,
			tag: this.lexer.definitionKey(definition.tag)
		};
	}
	/** The base lexer would take the words of a list item line by line, and copy all of them for each. */
	text(src) {
		let end = lineEnd(src, 0);
		while (end < src.length && !this.#mayBeginBlock(src.slice(end + 1))) end = lineEnd(src, end + 1);
		const raw = src.slice(0, end);
		return {
			type: "text",
			raw,
			text: raw,
			tokens: this.lexer.inline(raw)
		};
	}
	tag(src) {
		if (!src.startsWith("<")) return void 0;
		const at = this.lexer.position(src);
		const end = this.lexer.stretches().atoms.tagEnd(at);
		if (end === void 0) return void 0;
		const raw = src.slice(0, end - at);
		const { state } = this.lexer;
		if (/^<a /i.test(raw)) state.inLink = true;
		else if (/^<\/a>/i.test(raw)) state.inLink = false;
		return {
			type: "html",
			raw,
			inLink: state.inLink,
			inRawBlock: false,
			block: false,
			text: raw
		};
	}
	autolink(src) {
		if (!src.startsWith("<")) return void 0;
		const at = this.lexer.position(src);
		const end = this.lexer.stretches().atoms.addressEnd(at);
		if (end === void 0) return void 0;
		const address = src.slice(1, end - at - 1);
		return {
			...bareLink(address, address.includes(":") ? address : `mailto:${address}`),
			raw: `<${address}>`
		};
	}
	link(src) {
		const at = this.lexer.position(src);
		const end = this.lexer.stretches().inlineLinkEnd(at);
		if (end === void 0) return void 0;
		const link = src.slice(0, end - at);
		return this.#closesLabel(src, () => this.rules.inline.link.exec(link)) ? super.link(link) : void 0;
	}
	reflink(src, links) {
		const { reflink, nolink } = this.rules.inline;
		return this.#closesLabel(src, () => reflink.exec(src) ?? nolink.exec(src)) ? super.reflink(src, links) : void 0;
	}
	emStrong(src) {
		const emphasis = /^[*_]/.test(src) ? this.lexer.emphasisAt(src) : void 0;
		if (!emphasis) return void 0;
		const raw = src.slice(0, emphasis.length);
		const width = emphasis.strong ? 2 : 1;
		const text = raw.slice(width, -width);
		const tokens = this.lexer.emphasisWords(src, raw, text, width);
		return {
			type: emphasis.strong ? "strong" : "em",
			raw,
			text,
			tokens
		};
	}
	/** Indentation after a line end belongs to the paragraph, not to the code. */
	codespan(src) {
		if (!src.startsWith("`") || !this.lexer.stretches().atoms.codeSpanEnd(this.lexer.position(src))) return void 0;
		const code = super.codespan(src);
		const unindented = code?.raw.includes("\n") ? super.codespan(code.raw.replace(/\n[ \t]+/g, "\n")) : code;
		return code && unindented && {
			...unindented,
			raw: code.raw
		};
	}
	/** The dialect has a strike of its own. */
	del() {}
	url(src) {
		const address = bareAddress(src);
		if (address) return bareLink(address, address.startsWith("www.") ? `http://${address}` : address);
		const mail = src.slice(0, this.lexer.mailLength(src) ?? 0);
		return mail ? bareLink(mail, `mailto:${mail}`) : void 0;
	}
	inlineText(src) {
		return wordsToken(src.slice(0, this.lexer.wordsLength(src)));
	}
	/** The base lexer's own reading of quotes can swallow the text behind them. */
	#quote(src) {
		const quote = readQuote(src, {
			blocks: (words, before) => this.lexer.continueBlocks(words, before),
			list: (words) => this.list(words),
			quote: (words) => this.blockquote(words)
		});
		return quote && {
			type: "blockquote",
			raw: firstLines(src, quote.count),
			tokens: quote.tokens,
			text: quote.text
		};
	}
	#beginsTable(src) {
		const { inlineQueue } = this.lexer;
		const queued = inlineQueue.length;
		const table = super.table(firstLines(src, 2));
		inlineQueue.length = queued;
		return table !== void 0;
	}
	/** Whether the words before may end here. Indented lines belong to them and are no code. */
	#mayBeginBlock(src) {
		const { newline, fences, heading, hr, blockquote, list, html, def, table } = this.rules.block;
		return [
			newline,
			fences,
			heading,
			hr,
			blockquote,
			list,
			html,
			def
		].some((rule) => rule.test(src)) || table.test(firstLines(src, 2)) || this.lexer.isUnderlined(src);
	}
	/** Whether the label of a link closes where the base rule will close it: that one knows no tags with brackets in them. */
	#closesLabel(src, match) {
		const at = this.lexer.position(src);
		const end = this.lexer.stretches().labelEnd(at);
		if (end === void 0) return false;
		const label = src.slice(src.indexOf("[") + 1, end - at);
		return !label.includes("<") || match()?.[1] === label;
	}
};
const BLANK_END = /\n[ \t]*$/;
const NEVER = /^(?!)/;
/** The base lexer's rules with the dialect's. Those that only serve emphasis and strikes are idle here. */
const DIALECT_RULES = withDialectRules(new T({ gfm: true }).options.tokenizer.rules);
function withDialectRules({ other, block, inline }) {
	return {
		other: {
			...other,
			indentCodeCompensation: /^( +)(?:```|~~~)/,
			listIsTask: NEVER,
			outputLinkReplace: NEVER
		},
		block: {
			...block,
			fences: FENCED_CODE,
			html: new RegExp(block.html.source.replace("[\\s>]", "(?:[\\s>]|$)").replace("(?: +|\\n|", "(?= |\\n|$|"), block.html.flags),
			paragraph: new RegExp(block.paragraph.source.replace("[ \\t]+\\n)", "[ \\t]+(?:\\n|$))").replace(block.table.source.slice(1), `${tableStart(block.table.source)}(?:\\n|$)`))
		},
		inline: {
			...inline,
			reflinkSearch: NEVER,
			tag: NEVER,
			autolink: NEVER,
			anyPunctuationOutsideCode: NEVER,
			blockSkip: NEVER
		}
	};
}
/** The rule of a table up to its rows, without the beginning of the text. */
function tableStart(rule) {
	return rule.slice(1, rule.indexOf("(?:\\n((?:"));
}
function bareLink(raw, href) {
	return {
		type: "link",
		raw,
		text: raw,
		href,
		autolink: true,
		tokens: [{
			type: "text",
			raw,
			text: raw
		}]
	};
}
/**
* The end of the table that the text begins with. The rule goes through the rows in pieces, since it remembers each, and
* there is no room for millions.
*/
function tableEnd(text, rule) {
	const header = "a\n-\n";
	let end = firstLines(text, 2).length;
	while (end < text.length) {
		const rest = text.slice(end + 1);
		const { length } = firstLines(rest, 1e3);
		const [match = ""] = rule.exec(header + rest.slice(0, length + 1)) ?? [];
		const read = withoutLastLineFeeds(match).length - 4;
		if (read > 0) end += 1 + read;
		if (read < length) break;
	}
	return end;
}
function withoutLastLineFeeds(text) {
	let end = text.length;
	while (text[end - 1] === "\n") end--;
	return text.slice(0, end);
}
function lineEnd(text, offset) {
	const end = text.indexOf("\n", offset);
	return end < 0 ? text.length : end;
}
// packages/core/src/words/markdown/dialect.ts
/**
* The Markdown of slide text: GitHub's, with line-break tags, fields, highlights, attributed spans, baselines and
* strikes. Everybody who reads such text reads the tokens that these functions give, so the dialect is told once.
*/
/** The blocks of a text with their words. Every text can be read: what doesn't close is plain words. */
function velMoraTokens(text, { links, ...options } = {}) {
	const lexer = markdownDialect(options);
	if (links) lexer.tokens.links = Object.create(withoutInherited(links));
	return lexer.lex(normalizeNewlines(text));
}
/** The tokens of words that stand in no block, or whose block was read already. */
function inlineTokens(text, links) {
	const lexer = markdownDialect();
	if (links) lexer.tokens.links = withoutInherited(links);
	return lexer.inlineTokens(text);
}
/** Definitions may come as an ordinary record, and `constructor` is a valid label. */
function withoutInherited(links) {
	return Object.getPrototypeOf(links) === Object.prototype ? namedRecord(Object.entries(links)) : links;
}
/** A lexer for one text. */
function markdownDialect(options) {
	const tokenizer = new DialectTokenizer();
	const lexer = new PlacedLexer({
		gfm: true,
		tokenizer,
		extensions: {
			renderers: {},
			childTokens: {},
			block: [beforeBlock],
			inline: [dialectConstruct]
		}
	}, options);
	tokenizer.rules = DIALECT_RULES;
	return lexer;
}
const beforeBlock = function(rest, before) {
	this.lexer.readingBlock(rest, before);
	return rest === " " || rest === "	" ? {
		type: "space",
		raw: rest
	} : void 0;
};
/** The dialect's own constructs, tried wherever words may end. */
const dialectConstruct = function(rest) {
	const lexer = this.lexer;
	const withWords = (type, stretch) => stretch && {
		type,
		...stretch,
		tokens: lexer.wordsInside(rest, stretch.raw, stretch.text)
	};
	switch (rest[0]) {
		case "{": {
			const field = matchPresentationField(rest);
			return field ? {
				type: "vq_field",
				raw: field.raw,
				text: field.name
			} : void 0;
		}
		case "<": {
			const [raw] = LINE_BREAK.exec(rest) ?? [];
			if (raw !== void 0) return {
				type: "vq_line_break",
				raw
			};
			return withWords("vq_baseline", lexer.stretches().baseline(lexer.position(rest)));
		}
		case "=": return withWords("vq_highlight", lexer.stretches().delimited(lexer.position(rest), "=="));
		case "~": return withWords("vq_strike", lexer.stretches().delimited(lexer.position(rest), "~~"));
		case "[": return withWords("vq_span", lexer.stretches().span(lexer.position(rest)));
		default: return;
	}
};
const LINE_BREAK = new RegExp(`${LINE_BREAK_TAG.source}(?:[ \\t]*\\n[ \\t]*)?`, "i");
// packages/core/src/words/rich-text/read-blocks.ts
/**
* From block tokens to the blocks of the rich-text record. What the record has no form for stands in it as the author
* wrote it.
*/
/** @param opensItem the first block is the first one of a list item */
function readRichTextBlocks(tokens, options = {}, opensItem = false) {
	const nodes = [];
	let list;
	let isFirst = opensItem;
	for (let index = 0; index < tokens.length; index++) {
		const token = tokens[index];
		if (token.type === "space" || token.type === "checkbox") continue;
		const pending = list;
		list = void 0;
		switch (token.type) {
			case "list": {
				const marker = listMarker(token);
				const items = token.items.map((item) => listItem(readRichTextBlocks(item.tokens, options, true)));
				const isCut = pending?.marker === marker;
				if (isCut) for (const item of items) pending.items.push(item);
				else nodes.push(listNode(token, items));
				list = isCut ? pending : {
					marker,
					items
				};
				break;
			}
			case "blockquote":
				nodes.push({
					type: "blockquote",
					content: readRichTextBlocks(token.tokens, options)
				});
				break;
			case "paragraph":
			case "text":
			case "heading": {
				const { words, identity, takesNext } = paragraphWords(tokens, index, isFirst, options);
				const content = identity?.content ?? readInlineTokens(words, [], options);
				nodes.push(wordsNode(token, withoutLoneBlank(content, words), identity?.id));
				if (takesNext) index++;
				break;
			}
			default: if (!options.unsupportedAsText || !isUnseen(token)) nodes.push(leafNode(token));
		}
		isFirst = false;
	}
	return nodes;
}
/** Notes, and the addresses of links that stand elsewhere, are for whoever reads the file. */
function isUnseen({ type, raw }) {
	return type === "def" || type === "html" && isOnlyComments(raw);
}
/** The first occurrence of an id keeps it. Changes the nodes. */
function withoutRepeatedIds(nodes, seen = /* @__PURE__ */ new Set()) {
	for (const node of nodes) {
		const id = node.attrs?.id;
		if (typeof id === "string" && seen.has(id)) {
			const { id: _, ...attrs } = node.attrs;
			if (Object.keys(attrs).length > 0) node.attrs = attrs;
			else delete node.attrs;
		} else if (typeof id === "string") seen.add(id);
		if (node.content && (isList(node) || node.type === "listItem" || node.type === "blockquote")) withoutRepeatedIds(node.content, seen);
	}
	return nodes;
}
/** The bullet, or what stands behind the numbers. */
function listMarker(list) {
	return /^\s*\d*(.)/.exec(list.raw)?.[1] ?? "";
}
function listNode(token, items) {
	if (!token.ordered) return {
		type: "bulletList",
		content: items
	};
	return {
		type: "orderedList",
		attrs: { start: Number(token.start) },
		content: items
	};
}
/** An item begins with words of its own, be they empty. */
function listItem(blocks) {
	return {
		type: "listItem",
		content: !blocks[0] || isList(blocks[0]) ? [{
			type: "paragraph",
			content: []
		}, ...blocks] : blocks
	};
}
function wordsNode(token, content, id) {
	if (token.type === "heading") return {
		type: "heading",
		attrs: {
			level: token.depth,
			...id && { id }
		},
		content
	};
	return {
		type: "paragraph",
		...id && { attrs: { id } },
		content: paragraphContent(content)
	};
}
/** The box of a task is words, with a blank behind it only when more words follow. */
function withoutLoneBlank(content, [box]) {
	return box?.type === "checkbox" && content.length === 1 && content[0]?.text === box.raw ? [{
		type: "text",
		text: box.raw.trimEnd()
	}] : content;
}
/** A paragraph of nothing but line breaks is written with one more of them: it would have no line otherwise. */
function paragraphContent(content) {
	return content.every((node) => node.type === "hardBreak") ? content.slice(1) : content;
}
function leafNode(token) {
	switch (token.type) {
		case "code": return {
			type: "codeBlock",
			attrs: { language: token.lang ?? "" },
			text: token.text,
			raw: token.raw
		};
		case "hr": return {
			type: "horizontalRule",
			raw: token.raw
		};
		default: return {
			type: "opaque",
			raw: token.raw
		};
	}
}
// packages/core/src/words/rich-text/table-cells.ts
function tableCell(type, align, words = []) {
	return {
		type,
		...align && { attrs: { align } },
		content: [{
			type: "paragraph",
			content: words
		}]
	};
}
function cellAlignment(cell) {
	const align = cell?.attrs?.align;
	return align === "left" || align === "center" || align === "right" ? align : void 0;
}
/** Why a cell can't stand in a Markdown table: it holds more than one line, or covers its neighbours. */
function tableCellProblem({ type, attrs, content = [] }) {
	const [words, ...more] = content;
	return (type === "tableCell" || type === "tableHeader") && (attrs?.colspan ?? 1) === 1 && (attrs?.rowspan ?? 1) === 1 && words?.type === "paragraph" && more.length === 0 && (words.content ?? []).every((node) => CELL_NODES.has(node.type) && !/[\r\n]/.test(node.text ?? node.raw ?? "")) ? void 0 : "table.invalid-cell";
}
const CELL_NODES = /* @__PURE__ */ new Set([
	"text",
	"field",
	"hardBreak",
	"opaqueInline"
]);
// packages/core/src/words/rich-text/table-lines.ts
/**
* The lines of a Markdown table. Only cells with something in them are taken out: a large table may have millions of
* cells and words in few of them.
*/
/** The lines of a text block that is one table, without blank lines around it. */
function tableLinesOf(markdown) {
	const lines = normalizeNewlines(markdown).split("\n");
	const last = lines.findLastIndex((line) => !blankMarkdownLine(line));
	const above = last < 0 ? 0 : lines.findIndex((line) => !blankMarkdownLine(line));
	return {
		lines: lines.slice(above, last + 1),
		above
	};
}
/** The line, from 1, of a row that counts from 0: the delimiter row stands below the header. */
function lineOfRow(row) {
	return row === 0 ? 1 : row + 2;
}
/** How many of the lines belong to the table that begins with the first two. */
function tableLength(lines) {
	const end = lines.findIndex((line, index) => index >= 2 && endsTable(line));
	return end < 0 ? lines.length : end;
}
const ROW_WITH_OUTER_PIPE = /^ {0,3}\|/;
const SMALLEST_TABLE = "|a|\n|-|\n";
const { table: TABLE } = T.rules.block.gfm;
/** Whether the line is blank or begins a block of another kind. */
function endsTable(line) {
	if (ROW_WITH_OUTER_PIPE.test(line)) return false;
	return blankMarkdownLine(line) || TABLE.exec(SMALLEST_TABLE + line)?.[0] === SMALLEST_TABLE;
}
function filledCells(line) {
	const cells = [];
	let column = line.trimStart().startsWith("|") ? -1 : 0;
	let start = 0;
	let isFilled = false;
	let isEscaped = false;
	for (let at = 0; at <= line.length; at++) {
		const character = line[at];
		if (character === void 0 || character === "|" && !isEscaped) {
			const source = isFilled ? line.slice(start, at) : "";
			if (source.trim()) cells.push({
				column,
				start,
				source
			});
			column++;
			start = at + 1;
			isFilled = false;
		} else if (character !== " ") isFilled = true;
		isEscaped = character === "\\" && !isEscaped;
	}
	return cells;
}
/** The Markdown in a cell, in which a pipe needs no backslash any more. */
function cellMarkdown({ source }) {
	return source.trim().replaceAll("\\|", "|");
}
// packages/core/src/words/rich-text/sparse-table.ts
/**
* Tables as they are read and changed: the header, and of each row below only the cells with something in them. So a
* table of a hundred columns and a hundred thousand rows takes no more than its words do.
*/
/** @param lines those of the table, without blank lines around it */
function readSparseTable(lines, options = {}, known) {
	const { links } = options;
	const [table] = velMoraTokens(lines.slice(0, 2).join("\n"), links && { links });
	if (table?.type !== "table") return { issue: NO_TABLE };
	const columns = table.header.length;
	const issue = issueBelow(lines) ?? excessCells(lines, columns);
	if (issue) return { issue };
	const header = table.header.map(({ align, tokens }) => tableCell("tableHeader", align, readInlineTokens(tokens, [], options)));
	const readRow = (line) => filledCells(line).map((cell) => {
		const words = readInlineTokens(inlineTokens(cellMarkdown(cell), links), [], options);
		return [cell.column, tableCell("tableCell", table.align[cell.column], words)];
	});
	const aligns = table.align.join();
	const before = known?.aligns === aligns ? known.rows : void 0;
	const rows = /* @__PURE__ */ new Map();
	const body = lines.slice(2).map((line) => {
		if (rows.has(line)) return readRow(line);
		const row = before?.get(line) ?? readRow(line);
		rows.set(line, row);
		return row;
	});
	if (known) Object.assign(known, {
		rows,
		aligns
	});
	const invalid = invalidCell([[...header.entries()], ...body]);
	return invalid ? { issue: invalid } : {
		header: {
			type: "tableRow",
			content: header
		},
		body
	};
}
/** The table with all cells of its rows, as far as it is drawn. */
function drawnSparseTable({ header, body }) {
	const cells = header.content ?? [];
	const { across, down } = drawnTableExtent(cells.length);
	const columns = cells.slice(0, across);
	const rows = body.slice(0, down - 1).map((row) => {
		const filled = new Map(row);
		return {
			type: "tableRow",
			content: columns.map((head, column) => filled.get(column) ?? tableCell("tableCell", cellAlignment(head)))
		};
	});
	return {
		type: "table",
		content: [{
			...header,
			content: columns
		}, ...rows]
	};
}
const NO_TABLE = {
	row: 1,
	column: 1,
	reason: { code: "table.expected-gfm" }
};
/** What is wrong when the lines don't end with the table. */
function issueBelow(lines) {
	const length = tableLength(lines);
	if (length === lines.length) return void 0;
	if (!isOnlyComments(lines.slice(length).join("\n"))) return NO_TABLE;
	return {
		row: lines.findIndex((line, index) => index >= length && line.includes("<!--")) + 1,
		column: 1,
		reason: { code: "table.comment-after" }
	};
}
function excessCells(lines, columns) {
	const index = lines.findIndex((line) => tableRowCellCount(line) > columns);
	if (index < 0) return void 0;
	const values = {
		cells: tableRowCellCount(lines[index] ?? ""),
		columns
	};
	return {
		row: index + 1,
		column: columns + 1,
		reason: {
			code: "table.excess-cells",
			values
		}
	};
}
function invalidCell(rows) {
	for (const [index, row] of rows.entries()) for (const [column, cell] of row) {
		const code = tableCellProblem(cell);
		if (code) return {
			row: lineOfRow(index),
			column: column + 1,
			reason: { code }
		};
	}
}
// packages/core/src/words/rich-text/table-issue.ts
/** What is wrong with a table, and in which of its cells. */
/** Thrown where only a sound table is of use. */
var MarkdownTableError = class extends TypeError {
	issue;
	authorMessage;
	/** @param object the object whose words the table is, for a sentence that stands alone */
	constructor(issue, object) {
		const message = object ? {
			code: "table.object-error",
			values: {
				...object,
				...issue
			}
		} : {
			code: "table.cell-error",
			values: { ...issue }
		};
		super(englishAuthorMessage(message));
		this.issue = issue;
		this.authorMessage = message;
	}
};
// packages/core/src/words/rich-text/read-table.ts
/**
* The words of a table object: one Markdown table and nothing else. A table past the budget of cells opens too; of that
* one the first rows are drawn, and the rest waits in its sparse form.
*/
function parseVelMoraTable(markdown, options = {}, known) {
	const source = tableLinesOf(markdown);
	const read = readSparseTable(source.lines, options, known);
	if ("issue" in read) return { issue: {
		...read.issue,
		row: source.above + read.issue.row
	} };
	const table = drawnSparseTable(read);
	return isPastBudget(source) ? {
		table,
		whole: {
			...read,
			...tableSize(source)
		}
	} : { table };
}
/** The table for whoever needs all of it at once. Throws a `MarkdownTableError`. */
function readTableSchemaBlock(markdown, options = {}) {
	const source = tableLinesOf(markdown);
	if (isPastBudget(source)) throw new MarkdownTableError(firstCellPastBudget(source));
	const { table, issue } = parseVelMoraTable(markdown, options);
	if (issue) throw new MarkdownTableError(issue);
	return {
		type: "doc",
		content: [table]
	};
}
function tableSize({ lines }) {
	return {
		rows: lines.length - 1,
		columns: tableRowCellCount(lines[0] ?? "")
	};
}
function isPastBudget(source) {
	const { rows, columns } = tableSize(source);
	return rows * columns > MAX_TABLE_CELLS;
}
function firstCellPastBudget(source) {
	const { columns } = tableSize(source);
	return {
		row: source.above + lineOfRow(Math.floor(MAX_TABLE_CELLS / columns)),
		column: MAX_TABLE_CELLS % columns + 1,
		reason: {
			code: "table.too-many-cells",
			values: { maximum: MAX_TABLE_CELLS }
		}
	};
}
// packages/core/src/words/rich-text/semantic-tree.ts
/** The words of an object as rich text: read anew for whoever changes them, or shared by all who only look. */
/** A fresh tree. Every text can be read, but for a table: what isn't one throws a `MarkdownTableError`. */
function velMoraSemanticTree(markdown, schema = "rich-text", options = {}) {
	if (schema === "table") return readTableSchemaBlock(markdown, options);
	const { links } = options;
	if (schema === "inline") return {
		type: "doc",
		content: [{
			type: "paragraph",
			content: readInlineTokens(inlineTokens(normalizeNewlines(markdown), links), [], options)
		}]
	};
	return {
		type: "doc",
		content: withoutRepeatedIds(readRichTextBlocks(velMoraTokens(markdown, links && { links }), options))
	};
}
/** Weighed by the length of their texts: together they take some tens of megabytes. */
const newCache = () => new BoundedCache(2e6, ({ weight }) => weight);
newCache();
newCache();
// packages/core/src/words/rich-text/editor-document.ts
/** Throws a `MarkdownTableError` for what isn't a table where one is asked for. */
function markdownToEditorDocument(markdown, schema = "rich-text") {
	return toEditorDocument(velMoraSemanticTree(markdown, schema));
}
/** An editor always has a block to type in. */
function toEditorDocument({ content = [] }) {
	const blocks = flattenListBlocks(content.flatMap(toEditorNodes));
	return {
		type: "doc",
		content: blocks.length > 0 ? blocks : [{ type: "paragraph" }]
	};
}
const LINE_FEED = "\n";
/** The node with everything in it. Lists stay as they are. */
function toEditorNodes(node) {
	const { type, attrs, content, text = "", raw = "", marks = [] } = node;
	switch (type) {
		case "text": return textWithBreaks(text, editorMarks(marks));
		case "hardBreak": return [{
			type,
			attrs: { raw: "<br>" }
		}];
		case "field": {
			const name = String(attrs?.name ?? "");
			presentationFieldSource(name);
			return [{
				type,
				attrs: { name },
				...editorMarks(marks)
			}];
		}
		case "opaqueInline": {
			const kept = opaqueInlineNode(raw, marks);
			return [{
				type,
				attrs: { raw: kept.raw },
				...editorMarks(kept.marks ?? [])
			}];
		}
		case "opaque": return [{
			type,
			attrs: { raw }
		}];
		case "codeBlock": return [{
			type,
			attrs: { language: attrs?.language || null },
			...text && { content: [{
				type: "text",
				text
			}] }
		}];
		default: {
			const inside = content?.flatMap(toEditorNodes) ?? [];
			if (type === "blockquote" && inside.length === 0) inside.push({ type: "paragraph" });
			return [{
				type,
				...attrs && { attrs: { ...attrs } },
				...inside.length > 0 && { content: inside }
			}];
		}
	}
}
function textWithBreaks(text, marks) {
	return text.split(LINE_FEED).flatMap((line, index) => [...index > 0 ? [{
		type: "hardBreak",
		attrs: { raw: LINE_FEED },
		...marks
	}] : [], ...line ? [{
		type: "text",
		text: line,
		...marks
	}] : []]);
}
function editorMarks(marks) {
	const converted = toEditorMarks(marks);
	return converted.length > 0 ? { marks: converted } : {};
}
// ../../tmp/type/md.ts
for (const t of [
	"12. a\n14) b",
	"12. a\n14. b",
	"12. a\n\n14) b",
	"12. a\n14) b\n15) c\n20. d"
]) console.log(JSON.stringify(t), JSON.stringify(markdownToEditorDocument(t, "rich-text").content.map((n) => n.attrs)));
export {};
