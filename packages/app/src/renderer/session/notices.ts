/** What the window tells its author in one line: the result of something that failed, or why something can't be done. */
import { createStore } from 'zustand/vanilla';

export type NoticeDuration = 'transient' | 'persistent';

export interface Notice {
  readonly message: string;
  /** It holds as long as its reason, and can't be dismissed. */
  readonly warning: boolean;
  readonly failure: boolean;
  readonly action?: NoticeAction | undefined;
  /** It stays until it was read, and can wait for that. */
  readonly canWait: boolean;
  /** On the clock of the page. */
  readonly raised: number;
}

/** What can be done about it. Whoever does it has read the notice. */
export interface NoticeAction {
  readonly label: string;
  readonly info: string;
  readonly run: () => Promise<unknown>;
}

export interface Refusal {
  readonly message: string;
  readonly raised: number;
}

export interface NoticeState {
  readonly notice: Notice | null;
  /** Why an edit was refused. */
  readonly refusal: Refusal | null;
}

/** Long enough to look up, find the line and read it. */
const TRANSIENT_MS = 6000;

export const noticeState = createStore<NoticeState>(() => ({ notice: null, refusal: null }));

export interface NoticeKind {
  readonly warning?: boolean;
  readonly failure?: boolean;
  readonly action?: NoticeAction;
  readonly canWait?: boolean;
}

/** Takes the place of the notice that is shown. Null takes that away. */
export function showNotice(
  message: string | null,
  duration: NoticeDuration = 'transient',
  { warning = false, failure = false, action, canWait = false }: NoticeKind = {},
): void {
  const notice = message === null ? null : { message, warning, failure, action, canWait, raised: performance.now() };
  noticeState.setState({ notice });
  if (duration === 'transient') fadeNotice(notice);
}

/** From now on it leaves by itself, if it is still shown. */
export function fadeNotice(notice: Notice | null): void {
  if (notice) leaveLater(() => noticeState.getState().notice === notice && showNotice(null));
}

/** The notice no longer holds. Another one that is shown by now stays. */
export function withdrawNotice(message: string): void {
  if (noticeState.getState().notice?.message === message) showNotice(null);
}

export function showRefusal(message: string): void {
  const refusal = { message, raised: performance.now() };
  noticeState.setState({ refusal });
  leaveLater(() => noticeState.getState().refusal === refusal && dismissRefusal());
}

export function dismissRefusal(): void {
  noticeState.setState({ refusal: null });
}

function leaveLater(leave: () => unknown): void {
  setTimeout(leave, TRANSIENT_MS);
}
