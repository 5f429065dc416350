/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

/**
 * Builds each refusal sentence from the values of its message. The `Pick` over the English keys
 * makes a missing or extra key a type error, so this list and the English one change together.
 * `word` puts a nested message into words, as for the alternatives that "format.any-of" joins with
 * " Ou ". Many values may be absent and their words go with them: without `at`, "format.must-be"
 * opens with "O valor", and "json.syntax" writes the column only when it has a line. With `at`
 * "a", `key` "b" and `needs` "c", "format.requires-key" gives: "a.b" precisa de "c" ao lado.
 */
export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => 'Ocorreu um erro inesperado.',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"` : 'O valor'} deve ser ${expectedValueWords(expected, expectedValues, word)}.`,
  'format.style-none': () => '"none" não pode ser um estilo. Para não usar nenhum estilo, não defina um.',
  'format.unknown-key': ({ key, at }) =>
    at
      ? `"${key}" não é uma chave que o VelMora leia em "${at}".`
      : `"${key}" não é uma chave que o VelMora leia aqui.`,
  'format.missing-key': ({ key, at }) => (at ? `Falta "${key}" em "${at}".` : `Falta "${key}".`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}" precisa de "${needs}" ao lado.`,
  'format.map-key': ({ at, key, describe }, word) =>
    `"${key}"${at ? ` em "${at}"` : ''} deve ser ${word(description(describe))}.`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join(' Ou '),
  'format.repeated': ({ at, value }) => `"${at}": "${value}" aparece mais de uma vez.`,
  'json.syntax': ({ file, line, column }) =>
    `${file} não é um JSON válido${line ? ` na linha ${line}, coluna ${column}` : ''}.`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}: "${at}" deve ser um número finito.` : `${file}: o valor deve ser um número finito.`,
  'json.too-deep': ({ file, levels }) => `${file} tem valores aninhados em mais de ${groupedNumber(levels)} níveis.`,
  'json.key-twice': ({ file, at }) => `${file}: "${at}" está escrito duas vezes.`,
  'json.not-object': ({ file }) => `${file} deve ser um único registro.`,
  'json.merge-conflict': ({ file, line }) =>
    `${file} tem um conflito de mesclagem na linha ${line}. Mantenha as linhas que quiser e remova as linhas <<<<<<<, ======= e >>>>>>>.`,
  'field.invalid-name': () => 'Um campo precisa de um nome em letras minúsculas.',
  'field.footer-one-line': () => 'O rodapé deve ter uma só linha, sem caracteres de controle nem quebras de linha.',
  'field.invalid-date': () => 'A data deve ser uma data válida do calendário no formato YYYY-MM-DD.',
  'field.invalid-locale': () =>
    'O idioma da apresentação ("locale") deve ser um código de idioma, como "sv" ou "sv-SE".',
  'field.locale-required': () =>
    'O VelMora não pode remover o idioma da apresentação ("locale") porque toda apresentação tem um. Defina um código de idioma, como "en-US" ou "sv-SE".',
  'field.unsupported-locale': ({ locale }) =>
    `O VelMora não sabe escrever datas no idioma da apresentação, "${locale}". Os campos de data mostram a data em inglês dos EUA.`,
  'name.empty': () => 'Digite um nome.',
  'folder.drive-full': () => 'A unidade está cheia. Libere espaço e tente novamente.',
  'folder.read-only': ({ folder }) => `A pasta “${folder}” é somente leitura. Permita a gravação e tente novamente.`,
};
