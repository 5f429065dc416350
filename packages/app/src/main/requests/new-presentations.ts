/** Windows that ask for a new presentation. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { NewPresentationRequest, newPresentationsContract } from '../../shared/contracts/new-presentations.ts';
import { newPresentationFromTheme, type NewPresentationServices } from '../themes/catalogue.ts';
import { requestRecord, requireFlag, requireIdText } from './argument-checkers.ts';

/**
 * Neither request names a session, unlike those about an open presentation, so the services and
 * the page are all that the handlers need. The list of themes takes no argument and therefore has
 * no reader.
 */
export function newPresentationHandlers(
  services: NewPresentationServices,
): HandlersOf<typeof newPresentationsContract, Page> {
  return {
    newPresentationThemes: { handle: () => services.catalogue.themesForNewPresentation() },
    newPresentation: {
      validate: [newPresentationRequest],
      handle: (page, request) => newPresentationFromTheme(services, page, request),
    },
  };
}

/**
 * Both fields are required: the page must say outright whether it wants example slides, as no
 * default is filled in here.
 */
function newPresentationRequest(value: unknown): NewPresentationRequest {
  const request = requestRecord(value, 'New presentation', ['catalogKey', 'createExampleSlides']);
  return {
    catalogKey: requireIdText(request.catalogKey, 'Theme'),
    createExampleSlides: requireFlag(request.createExampleSlides, 'Example slides'),
  };
}
