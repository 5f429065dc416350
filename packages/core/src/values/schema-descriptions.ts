/**
 * The words of published schemas. What a field is for and what its value looks like are written in different places;
 * here they become one description that doesn't say anything twice.
 */
import { quotedId } from '../messages/any-message.ts';
import { AUTHOR_MESSAGES } from '../messages/english/author-messages.ts';
import { englishChoice } from '../messages/english/words.ts';
import { description, type DescribeCode } from '../messages/expected-value.ts';
import { formatAuthorMessage } from '../messages/format-message.ts';
import { unitFollowsNumber, type ValueFormat } from './formats.ts';

export function describedAs(describe: DescribeCode): string {
  return formatAuthorMessage(AUTHOR_MESSAGES, description(describe));
}

/** The text of a field together with what its value's format says; `own` is the description that this has in schemas. */
export function fieldDescription(text: string, format: ValueFormat, own: string | undefined): string {
  const choices = choicesOf(format);
  // Words alone are listed by the schema itself, and records by their keys.
  if (!choices?.forms.some((form) => form !== A_RECORD)) return mergedDescription(text, format, own);

  const { words, forms } = choices;
  const [only, ...others] = [...words.map(quotedId), ...forms];
  if (only !== undefined && others.length === 0 && format.kind !== 'list') return withForm(text, only);
  const paths = forms.filter(isFilePath);
  const shown = [...words.map(quotedId), ...forms.map((form) => (isFilePath(form) ? 'a file path' : form))];
  const choice = `${format.kind === 'list' ? 'Each entry is' : 'It is'} ${englishChoice([...new Set(shown)])}.`;
  return [text, choice, ...paths.map(pathSentence)].join(' ');
}

const A_RECORD = 'a record';

/** What a value can be: one of some words, or a text or record of a form. */
interface Choices {
  readonly words: readonly string[];
  readonly forms: readonly string[];
}

function choicesOf(format: ValueFormat): Choices | undefined {
  if (format.kind === 'list') return choicesOf(format.item);
  if (format.kind !== 'any-of') return format.kind === 'words' || format.kind === 'text' ? choiceOf(format) : undefined;
  const choices = alternativesOf(format).map(choiceOf);
  if (choices.includes(undefined)) return undefined;
  return {
    words: [...new Set(choices.flatMap((each) => each?.words ?? []))],
    forms: [...new Set(choices.flatMap((each) => each?.forms ?? []))],
  };
}

function alternativesOf(format: ValueFormat): readonly ValueFormat[] {
  return format.kind === 'any-of' ? format.of.flatMap(alternativesOf) : [format];
}

function choiceOf(format: ValueFormat): Choices | undefined {
  if (format.kind === 'record' || format.kind === 'one-of') return { words: [], forms: [A_RECORD] };
  if ((format.kind === 'text' || format.kind === 'words') && format.describe) {
    return { words: [], forms: [describedAs(format.describe)] };
  }
  return format.kind === 'words' ? { words: format.words, forms: [] } : undefined;
}

function mergedDescription(text: string, format: ValueFormat, own: string | undefined): string {
  if (!own || text.includes(own)) return text;
  if (own.includes(text)) return own;
  if (format.kind === 'number') return unitFollowsNumber(own) ? text : `${text} It is in ${own}.`;
  if (format.kind === 'text' || format.kind === 'words') return withForm(text, own);
  return [text, ...sentencesOf(own).filter((sentence) => !text.includes(sentence))].join(' ');
}

/** Adds what a text looks like, to the first sentence if it leads there. */
function withForm(text: string, form: string): string {
  if (text.includes(form)) return text;
  const [first = '', ...rest] = sentencesOf(text);
  const joined = continuedSentence(first.replace(/\.$/, ''), form);
  if (joined !== undefined) return [`${joined}.`, ...rest].join(' ');
  return /[<>]/.test(form) ? `${text} It is written as \`${form}\`.` : `${text} It is ${form}.`;
}

/** "The id of the slide" and `an id, such as "title-card"` make one sentence; most others don't. */
function continuedSentence(sentence: string, form: string): string | undefined {
  const cut = /, such as | in /.exec(form)?.index ?? form.length;
  const [head, tail] = [form.slice(0, cut), form.slice(cut)];
  if (endsWith(sentence, form)) return sentence;
  if (endsWith(sentence, head)) return sentence + tail;
  const named = /(?:^the (id|name) of )|(?:\b(id|name)$)/.exec(head);
  const isNamed = named !== null && sentence.startsWith(`The ${named[1] ?? named[2]} of `);
  if (isNamed && (tail === '' || tail.startsWith(', such as '))) return sentence + tail;
  return isFilePath(form) && /\bpath\b/i.test(sentence) ? `${sentence}, ${form}` : undefined;
}

function endsWith(sentence: string, words: string): boolean {
  return sentence === words || sentence.endsWith(` ${words}`);
}

function sentencesOf(text: string): string[] {
  return text.split(/(?<=[.!?])\s+(?=\p{Lu})/u);
}

/** Path data is no path to a file. */
function isFilePath(form: string): boolean {
  return /\bfile path\b|\bpath to\b|’s path\b/.test(form);
}

function pathSentence(form: string): string {
  return `A file path is ${form.replace(/^a file path (?:that is )?/, '')}.`;
}
