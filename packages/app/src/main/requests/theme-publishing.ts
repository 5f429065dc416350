/** Windows that offer the theme of their presentation to the hub. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { HubPublishRequest, themePublishingContract } from '../../shared/contracts/theme-publishing.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { ThemePublisher } from '../themes/hub/publish.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireList,
  requireString,
  sessionRequest,
} from './argument-checkers.ts';

export interface ThemePublishingServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly publisher: ThemePublisher;
}

export function themePublishingHandlers({
  runtimes,
  publisher,
}: ThemePublishingServices): HandlersOf<typeof themePublishingContract, Page> {
  return {
    themesPublishInfo: {
      validate: [sessionRequest],
      // The page and the session id together lead to the runtime; the publisher sees only its
      // session and never the page.
      handle: (page, request) => publisher.info(runtimes.sessionOf(page, request).session),
    },
    themesPublish: {
      validate: [publishRequest],
      // The publisher gets the whole checked request besides the session, with the `sessionId`
      // still in it.
      handle: (page, request) => publisher.publish(runtimes.sessionOf(page, request).session, request),
    },
    themesPublicName: {
      validate: [(value) => requireString(value, 'Public author name')],
      // Trimmed after the check, so ' Studio ' is set as 'Studio'.
      handle: (_, name) => publisher.setPublicName(name.trim()),
    },
  };
}

/**
 * All of these are passed as required fields, so a page has to send `hubThemeId` and `retry` too,
 * even when they are null and false.
 */
const KEYS = ['sessionId', 'themeId', 'name', 'category', 'description', 'tags', 'hubThemeId', 'retry'] as const;

/**
 * Builds a new object field by field, and the first field that does not fit ends the request. Only
 * the form of the values is checked here, not whether the theme or the category exists. A null
 * `hubThemeId` is kept as null, while anything else must pass as an id.
 */
function publishRequest(value: unknown): HubPublishRequest {
  const record = requestRecord(value, 'Theme publish request', KEYS);
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    themeId: requireIdText(record.themeId, 'Theme id'),
    name: requireString(record.name, 'Name'),
    category: requireString(record.category, 'Category'),
    description: requireString(record.description, 'Description'),
    tags: requireList(record.tags, 'Tags', (tag) => requireString(tag, 'Tag')),
    hubThemeId: record.hubThemeId === null ? null : requireIdText(record.hubThemeId, 'Hub theme id'),
    retry: requireFlag(record.retry, 'Retry'),
  };
}
