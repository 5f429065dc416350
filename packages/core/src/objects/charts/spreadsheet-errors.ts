/** What spreadsheets write in place of a number that they can't work out: `#DIV/0!`, `#N/A` and `Err:502`. */
const ERROR = /^(?:#[¡¿]?\p{Lu}[\p{Lu}/_]*0?[!?]?|Err\s?:\s?[0-9]{3})$/u;

export function isSpreadsheetError(words: string): boolean {
  return ERROR.test(words);
}
