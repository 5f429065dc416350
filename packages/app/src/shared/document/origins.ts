/**
 * Who changes the shared document. Every transaction carries one of these as its origin, or the id of the editing
 * session whose edit it is; the history, autosave, publishing and the pages' copies each decide by it.
 */
export const ORIGINS = {
  /** The document is filled from the presentation's files. */
  build: 'build',
  /** Another program changed the files, and the author may undo that. */
  outside: 'outside',
  /** The theme's files changed, and slides follow them. */
  themeWatcher: 'theme-watcher',
  /** Slides follow an edit of their theme, and its step takes that back. */
  themeFollowing: 'theme-following',
  /** A page of a theme is edited. */
  themeEdit: 'theme-edit',
  /** The presentation moves onto another slide size. */
  slideSize: 'slide-size',
  /** The pair of files was written, and the document notes which save that was. */
  pairWriter: 'pair-writer',
  /** Somebody else in the room made the change. */
  room: 'room',
  /** Somebody who edits it as well, and isn't in the room now, saved the files. */
  colleague: 'colleague',
  /** People in the room ask each other for something; no content changes. */
  roomMark: 'room-mark',
  /** Files are claimed for the presentation. */
  claim: 'claim',
  /** The presentation is new here and has a new id. */
  newId: 'new-id',
  /** The host takes over what a page typed into its copy. */
  historyMirror: 'history-mirror',
  /** In a page: an incoming change after which the selection stays as it is. */
  quiet: 'quiet',
  /** In a page: an incoming change that may rewrite the word before the caret. */
  rewriting: 'rewriting',
} as const;

/** Undo takes back nothing that other people did. */
export const isOfPeople = (origin: unknown): boolean => origin === ORIGINS.room || origin === ORIGINS.colleague;

/** What these change isn't in the presentation's files, or only says which save they are of. */
export const MARKING_ORIGINS: ReadonlySet<unknown> = new Set([
  ORIGINS.pairWriter,
  ORIGINS.roomMark,
  ORIGINS.claim,
  ORIGINS.newId,
]);

/** In the `meta` of a transaction: it is taken back at once, and is no step of the history. */
export const TAKEN_BACK = 'taken-back';
