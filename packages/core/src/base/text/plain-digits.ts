/**
 * The digits of other scripts as those that programs read. Input methods write １２, and Arabic and Hindi keyboards have
 * digits of their own.
 */

/** Each script has its ten digits in a row of sixteen places, from the first or from the seventh on. */
export function plainDigits(text: string): string {
  return text.replace(/[\uff01-\uff5e]|(?=[\u0660-\uffff])\p{Nd}/gu, (character) => {
    const code = character.charCodeAt(0);
    if (code > 0xff00) return String.fromCharCode(code - 0xfee0); // a full-width sign of ASCII
    const row = code & ~15;
    return String(code - row - (/\p{Nd}/u.test(String.fromCharCode(row)) ? 0 : 6));
  });
}
