/** Failures as programs are told of them: by a small set of codes, and in English wherever there is a choice. */
import { englishAuthorMessage, isAuthorError } from '@velmora/core/messages/author-message';
import { errorMessage, isDriveFull, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import {
  AgentError,
  PresentationRuntimeError,
  ProviderError,
  RequestRefusedError,
  WindowRuntimeError,
} from '@velmora/core/messages/request-errors';
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import type { WireError } from '@velmora/core/automation/envelope';
import { JoinStaleError } from '@velmora/core/render/join';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { StaticExportRefusedError } from '../output/export-document.ts';

/**
 * The first matching branch wins, so the order is part of the behaviour: a known error class keeps
 * its own code, and only what no branch recognizes is reported as unexpected before it goes out as
 * 'internal'.
 */
export function wireError(thrown: unknown): WireError {
  // The details are spread last, so a detail called code or message would replace the one set by
  // wire.
  if (thrown instanceof AgentError) return { ...wire(thrown.code, thrown), ...thrown.details };
  if (thrown instanceof RequestRefusedError) return wire(thrown.code, thrown);
  if (thrown instanceof ProviderError) return wire(thrown.code, thrown);
  // Codes without an entry in the table pass unchanged: 'stalled' goes out as 'unavailable', while
  // a code the table doesn't list stays as it is.
  if (thrown instanceof PresentationRuntimeError) return wire(RUNTIME_CODES[thrown.code] ?? thrown.code, thrown);
  if (thrown instanceof WindowRuntimeError) {
    return wire(thrown.code === 'unknown-session' ? 'unknown-target' : 'internal', thrown);
  }
  // A stale join is judged by the error that caused it, but only in the next two checks; the later
  // ones look at the thrown error itself.
  const cause = thrown instanceof JoinStaleError && thrown.cause instanceof Error ? thrown.cause : thrown;
  if (isRetryableRead(cause)) return wire('unavailable', cause);
  if (cause instanceof ThemeDiscoveryError) return wire('refused', cause);
  if (thrown instanceof StaticExportRefusedError) {
    return { ...wire('validation-failed', thrown), issues: thrown.issues.map(agentIssue) };
  }
  if (isAuthorError(thrown)) return wire('refused', thrown);
  // The message is built from a fixed author code, so the text of the caught error doesn't reach
  // the program.
  if (isDriveFull(thrown)) return { code: 'unavailable', message: englishAuthorMessage({ code: 'folder.drive-full' }) };
  reportUnexpectedError(thrown);
  return wire('internal', thrown);
}

const wire = (code: string, thrown: unknown): WireError => ({ code, message: withoutValueMarks(errorMessage(thrown)) });

/** What a presentation says otherwise: that its checks refuse an edit is a refusal of the request. */
const RUNTIME_CODES: Readonly<Record<string, string>> = { stalled: 'unavailable', 'validation-failed': 'refused' };
