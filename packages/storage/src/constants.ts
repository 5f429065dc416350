/**
 * Names and limits that several modules must agree on. Files on authors' disks were written with them: changing one
 * means reading both.
 */

/** Begins the name of every file and folder that is still being written; listings pass over hidden names. */
export const STAGED_NAME_PREFIX = '.vq-';

// ——— The journal of a save and its workspace

export const JOURNAL_TYPE = 'save-journal';
export const JOURNAL_FILE = 'save.json';
/** Stands before a journal's transaction id when nobody can tell any more what the journal is about. */
export const JOURNAL_ASIDE_PREFIX = 'aside-';
/** Stands before the transaction's id in the name of its folder. */
export const TRANSACTION_FOLDER_PREFIX = 'save-';
/** The empty file in a transaction's folder, and the name that it gets when the save is to be undone. */
export const STAGING_MARKER = 'staging';
export const DISCARDED_MARKER = 'discarded';
/** Names of what a transaction keeps of each member: `presentation.new`, `slides.old`, `theme-0.new`. */
export const JSON_ARTIFACT = 'presentation';
export const MARKDOWN_ARTIFACT = 'slides';
export const THEME_ARTIFACT_PREFIX = 'theme-';

/** The unit in which a disk that lost its power holds either old or new bytes. */
export const TORN_WRITE_BLOCK = 4096;

// ——— Fonts

/** The largest font file of a theme, in bytes. */
export const THEME_FONT_FILE_BYTES = 32 * 2 ** 20;
/** What the fonts of one drawing may take together as data URLs, in bytes. */
export const FONT_ROOM_BYTES = 128 * 2 ** 20;
