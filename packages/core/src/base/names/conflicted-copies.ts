/**
 * How cloud drives call the second copy of a file that two computers wrote at once. What stands between the file's name
 * and its ending says so to people.
 */
export const CONFLICT_MARKS = {
  /** "slides (Ada's conflicted copy 2026-12-30).md", in the language of the computer. Several other drives do the same. */
  dropbox: /^ \(.*(?:[ck]onfli|конфл|競合|冲突|衝突|충돌).*\)$/i,
  /** "presentation-DESKTOP-4F2K.velc": the computer's name. */
  onedrive: /^-[A-Z0-9][A-Z0-9-]{1,14}$/,
} as const;
