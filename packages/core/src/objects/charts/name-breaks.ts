/**
 * Names below a chart whose long words are divided between lines. Otherwise "Rechtsschutzversicherung" takes the room of its
 * neighbours, and their names are missing. No dictionary is asked: a syllable begins with the consonants before its vowel.
 */
import { estimatedWidth, type LabelFace } from '../paint/text-widths.ts';
import { plainMarkdown, type ChartName } from './values.ts';

const LONG_WORD = /\p{L}{8,}/gu;
const CONSONANTS = [
  'sch|[cpt]h|qu|pfl?|[bdgkpt]r|[bcdfghjklmnpqrstvwxzßçñčšžłśźż]',
  '[бвгдкптфх][лр]|[бвгджзклмнпрстфхцчшщћђљњџ]',
  'μπ|ντ|γκ|τσ|τζ|[βγδθκπτφχ][λρ]|[βγδζθκλμνξπρστφχψ]',
].join('|');
const VOWELS = 'aeiouyäöüáéíóúàèâêîôûãõąęåæøœаеёиіїоуыэюяєαεηιουωάέήίόύώ';
const SYLLABLE = new RegExp(String.raw`(?<=\p{L}{3})(${CONSONANTS})(?=[${VOWELS}]\p{L}{2})`, 'giu');

/**
 * The same name when all of its words fit, or when they are formatted.
 *
 * @param most the length of a line, for a font size of 1
 */
export function dividedName(name: ChartName, face: LabelFace, most: number): ChartName {
  if (name.markdown !== plainMarkdown(name.words)) return name;
  const words = name.words.replace(LONG_WORD, (word) => {
    return estimatedWidth(word, face) > most ? linesOfWord(word, face, most).join('-\n') : word;
  });
  return words === name.words ? name : { words, markdown: words.split('\n').map(plainMarkdown).join('\\\n') };
}

function linesOfWord(word: string, face: LabelFace, most: number): readonly string[] {
  const lines: string[] = [];
  for (const syllable of word.replace(SYLLABLE, '\n$1').split('\n')) {
    const line = (lines.at(-1) ?? '') + syllable;
    if (lines.length > 0 && estimatedWidth(`${line}-`, face) <= most) lines[lines.length - 1] = line;
    else lines.push(syllable);
  }
  return lines;
}
