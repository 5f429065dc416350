/**
 * The one editing session of the page, and the host behind it. The start module puts them here before anything of the
 * editor runs; stores, commands and panes read them here.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { useState } from 'react';
import { useStore } from 'zustand';
import type { agentChatContract } from '../../../shared/contracts/agent-chat.ts';
import type { codePicturesContract } from '../../../shared/contracts/code-pictures.ts';
import type { slidePicturesContract } from '../../../shared/contracts/slide-pictures.ts';
import type { commentIdentityContract } from '../../../shared/contracts/comment-identity.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { computerFontsContract } from '../../../shared/contracts/computer-fonts.ts';
import type { copiesContract } from '../../../shared/contracts/copies.ts';
import type { exportsContract } from '../../../shared/contracts/exports.ts';
import type { layoutsContract } from '../../../shared/contracts/layouts.ts';
import type { imageGenerationContract } from '../../../shared/contracts/image-generation.ts';
import type { imageEditorContract } from '../../../shared/contracts/image-editor.ts';
import type { mediaContract } from '../../../shared/contracts/media.ts';
import type { mediaLibraryContract } from '../../../shared/contracts/media-library.ts';
import type { modelSheetContract } from '../../../shared/contracts/model-sheet.ts';
import type { newPresentationsContract } from '../../../shared/contracts/new-presentations.ts';
import type { presentationFolderContract } from '../../../shared/contracts/presentation-folder.ts';
import type { pageHostContract } from '../../../shared/contracts/page-host.ts';
import type { presentingContract } from '../../../shared/contracts/presenting.ts';
import type { presentationsContract } from '../../../shared/contracts/presentations.ts';
import type { themeEditingContract } from '../../../shared/contracts/theme-editing.ts';
import type { themesContract } from '../../../shared/contracts/themes.ts';
import type { versionsContract } from '../../../shared/contracts/versions.ts';
import type { writingToolsContract } from '../../../shared/contracts/writing-tools.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import type { SessionPort } from '../../session/session-port.ts';
import type { WindowSession } from '../../session/window-session.ts';
import type { PublishingBridge } from './view-link.ts';

/** How it opens and makes other presentations. */
export type PresentationsBridge = BridgeOf<
  typeof presentationsContract & typeof newPresentationsContract & typeof presentationFolderContract
>;

/** How files and copies come into the presentation. */
export type MediaBridge = BridgeOf<
  typeof mediaContract & typeof mediaLibraryContract & typeof imageEditorContract & typeof copiesContract
>;

/** What its layouts look like. */
export type LayoutsBridge = BridgeOf<typeof layoutsContract>;

/** What it was before. */
export type VersionsBridge = BridgeOf<typeof versionsContract>;

/** How it leaves the application. */
export type ExportsBridge = BridgeOf<typeof exportsContract>;

/** How it is shown to an audience. */
export type PresentingBridge = BridgeOf<typeof presentingContract>;

/** Its themes, and those that it could have. */
export type ThemesBridge = BridgeOf<
  typeof themesContract & typeof themeEditingContract & typeof computerFontsContract & typeof newPresentationsContract
>;

/** Who makes pictures for it. */
export type ImagesBridge = BridgeOf<typeof imageGenerationContract>;

/** Who makes 3D models for it. */
export type ModelsBridge = BridgeOf<typeof modelSheetContract>;

/** Who changes it at its author's wish. */
export type AgentBridge = BridgeOf<typeof agentChatContract>;

/** Who revises its words. */
export type WritingBridge = BridgeOf<typeof writingToolsContract>;

/** Who draws its formulas and diagrams. */
export type CodePicturesBridge = BridgeOf<typeof codePicturesContract>;

/** Who paints its slides in small. */
export type SlidePicturesBridge = BridgeOf<typeof slidePicturesContract>;

/** Who writes comments here. */
export type CommentsBridge = BridgeOf<typeof commentIdentityContract>;

/** All that the editor's page asks of the host. */
export type EditorBridge = BridgeOf<typeof pageHostContract> &
  SessionPort &
  PresentationsBridge &
  MediaBridge &
  LayoutsBridge &
  VersionsBridge &
  ExportsBridge &
  PublishingBridge &
  PresentingBridge &
  ThemesBridge &
  ImagesBridge &
  ModelsBridge &
  AgentBridge &
  WritingBridge &
  CodePicturesBridge &
  SlidePicturesBridge &
  CommentsBridge;

export interface EditorPage {
  readonly session: WindowSession;
  readonly bridge: EditorBridge;
}

let page: EditorPage | undefined;

/** @returns what takes it away again, for tests */
export function installEditorPageServices(installed: EditorPage): () => void {
  page = installed;
  return () => {
    if (page === installed) page = undefined;
  };
}

export const windowSession = (): WindowSession => installedPage().session;
export const editorBridge = (): EditorBridge => installedPage().bridge;

export const presentationsBridge = (): PresentationsBridge => editorBridge();
export const mediaBridge = (): MediaBridge => editorBridge();
export const layoutsBridge = (): LayoutsBridge => editorBridge();
export const versionsBridge = (): VersionsBridge => editorBridge();
export const exportsBridge = (): ExportsBridge => editorBridge();
export const publishingBridge = (): PublishingBridge => editorBridge();
export const presentingBridge = (): PresentingBridge => editorBridge();
export const themesBridge = (): ThemesBridge => editorBridge();
export const imagesBridge = (): ImagesBridge => editorBridge();
export const modelsBridge = (): ModelsBridge => editorBridge();
export const agentBridge = (): AgentBridge => editorBridge();
export const writingBridge = (): WritingBridge => editorBridge();
export const codePicturesBridge = (): CodePicturesBridge => editorBridge();
export const slidePicturesBridge = (): SlidePicturesBridge => editorBridge();
export const commentsBridge = (): CommentsBridge => editorBridge();

/** What the window shows now. */
export const runtimeNow = (): RuntimeState => windowSession().runtime.getState();

/** Something read from the presentation and its state: a primitive, or an object that stays the same one. */
export function useRuntime<Answer>(read: (state: RuntimeState) => Answer): Answer {
  return useStore(windowSession().runtime, read);
}

/** Anything read from it. Answers that are equal stay the same one, whatever else changes. */
export function useRuntimeData<Answer>(read: (state: RuntimeState) => Answer): Answer {
  const [kept] = useState(() => keepingEqual<Answer>());
  return useRuntime((state) => kept(read(state)));
}

function keepingEqual<Answer>(): (answer: Answer) => Answer {
  let last: { readonly answer: Answer } | undefined;
  return (answer) => {
    if (!last || !sameData(last.answer, answer)) last = { answer };
    return last.answer;
  };
}

function installedPage(): EditorPage {
  if (!page) throw new Error('The editor isn’t set up yet');
  return page;
}
