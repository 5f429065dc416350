/** Publishes the theme of an open presentation. What the hub didn't answer can be sent once more, and is then the same. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readTheme } from '@velmora/storage/themes/folder';
import type {
  HubPublishAnswer,
  HubPublishInfo,
  HubPublishRequest,
} from '../../../shared/contracts/theme-publishing.ts';
import type { OrganizationPolicy } from '../../../shared/contracts/settings.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { takeId } from '../own-ids.ts';
import type { HubAccount } from './account.ts';
import type { ThemeHubClient } from './client.ts';
import { filesLeftOut, type HubListing, type HubPackage } from './hub-package.ts';

export interface ThemePublisherServices {
  readonly policy: Pick<OrganizationPolicy, 'publishing'>;
  readonly account: HubAccount;
  readonly hub: () => Promise<Pick<ThemeHubClient, 'mine' | 'page' | 'publish' | 'setPublicName' | 'pageAddress'>>;
  readonly prepare: (session: EditingSession, listing: HubListing) => Promise<HubPackage>;
}

/**
 * Package and listing are kept together, so that a retry sends what was sent before, even if the
 * form or the presentation has changed since.
 */
interface Attempt {
  readonly made: HubPackage;
  readonly listing: Pick<HubPublishRequest, 'description' | 'tags' | 'hubThemeId'>;
}

/**
 * At most one unanswered attempt is remembered for a session, and weakly, so that it goes when the
 * session does. publish() alone sets, reads and clears it.
 */
export class ThemePublisher {
  readonly #services: ThemePublisherServices;
  /** What the hub may or may not have. */
  readonly #unanswered = new WeakMap<EditingSession, Attempt>();

  constructor(services: ThemePublisherServices) {
    this.#services = services;
  }

  async info(session: EditingSession): Promise<HubPublishInfo> {
    const { theme, core } = session.host;
    // Without a folder there is nothing to read or pack, and a refused theme isn't offered either.
    if (theme.resolved.refusal || theme.root === undefined) throw new AuthorError(text.hubThemes.publish.noTheme);
    const { id: themeId, name } = theme.resolved.master;
    // The category is read from the theme's folder at this moment, while id and name come from the
    // theme as the session has resolved it.
    const { category } = await readTheme(theme.root);
    const { slides } = core.document;
    const published = await this.#published(themeId);
    return {
      themeId,
      name,
      category: category ?? null,
      slides: slides.length,
      skipped: slides.filter(({ skipped }) => skipped).length,
      leftOut: filesLeftOut(core.document).length,
      ...published,
    };
  }

  /**
   * Looks for the theme among the account's own by its themeId, then fetches its page under the
   * hub's id, which is a different one. Without a token the hub isn't asked at all.
   */
  async #published(themeId: string): Promise<Pick<HubPublishInfo, 'signedIn' | 'published'>> {
    const { account } = this.#services;
    const token = await account.token();
    if (token === undefined) return { signedIn: false, published: null };
    const hub = await this.#services.hub();
    const mine = await hub.mine(token);
    // No list differs from an empty one: it means that the hub didn't accept the token. The
    // account is told, and the answer below says signedIn false. An empty list gives signedIn true
    // with nothing published.
    if (!mine) await account.refused(token);
    const own = mine?.find((theme) => theme.themeId === themeId);
    if (!own) return { signedIn: mine !== null, published: null };
    const { theme } = await hub.page(own.id, undefined, token);
    const { id: hubThemeId, name, category, description, tags } = theme;
    return { signedIn: true, published: { hubThemeId, name, category, description, tags } };
  }

  async setPublicName(name: string): Promise<void> {
    const { account, hub } = this.#services;
    const token = await account.token();
    // False both without a token and when the hub turns the token down. Both end in the same
    // error, but only a token that was sent is reported to the account.
    const isSaved = token !== undefined && (await (await hub()).setPublicName(name, token));
    if (isSaved) return;
    if (token !== undefined) await account.refused(token);
    throw new AuthorError(text.hubThemes.publish.signedOut);
  }

  async publish(session: EditingSession, request: HubPublishRequest): Promise<HubPublishAnswer> {
    const { policy, account, prepare } = this.#services;
    if (!policy.publishing) throw new AuthorError(text.webPublication.turnedOff);
    const token = await account.token();
    if (token === undefined) return { status: 'signed-out' };

    // Without retry, a waiting attempt is passed over and a new package is made.
    const waiting = request.retry ? this.#unanswered.get(session) : undefined;
    if (request.retry && !waiting) throw new Error('No publish is waiting for an answer');
    // For a retry, description, tags and hubThemeId come from the kept attempt, not from the new
    // request.
    const { made, listing } = waiting ?? { made: await prepare(session, request), listing: request };
    const hub = await this.#services.hub();
    const { description, tags, hubThemeId } = listing;
    const answer = await hub.publish(made.archive, { description, tags }, token, hubThemeId ?? undefined);

    // Any other answer settles the attempt, a refusal as well, so a retry after it finds nothing
    // waiting and throws above.
    if (answer.status === 'unanswered') this.#unanswered.set(session, { made, listing });
    else this.#unanswered.delete(session);
    if (answer.status === 'signed-out') await account.refused(token);
    if (answer.status !== 'published') return answer;
    // The package can carry another id than the presentation's theme had. The theme takes it only
    // after the hub has published, so a failed attempt changes nothing here. By this id
    // #published() finds the theme later.
    if (made.themeId !== request.themeId) {
      await takeId(session, made.themeKey, made.themeId, text.historySteps.publishTheme);
    }
    const { hubThemeId: id } = answer;
    return { status: 'published', hubThemeId: id, page: hub.pageAddress(id), update: hubThemeId !== null };
  }
}
