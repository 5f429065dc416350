/** What the running application is made of. `application.ts` makes and joins it; what pages ask is answered out of it. */
import type { Application, Channels, HiddenPages, Questions, Serving, Windows } from '@velmora/shell/desktop-shell';
import type { AccountSession } from '../account/account-session.ts';
import type { AgentChats } from '../agent-chat/chats.ts';
import type { ProviderAccess } from '../ai/chats/start-conversation.ts';
import type { ImageGenerationSessions } from '../ai/image-generation/sessions.ts';
import type { StyleRequests } from '../ai/image-styles/style-requests.ts';
import type { ModelChoiceService } from '../ai/model-choice-service.ts';
import type { ModelSheetRuns } from '../ai/model-service/sheet-runs.ts';
import type { CloudDrives } from '../collaboration/cloud-drives/cloud-drives.ts';
import type { Dispatch } from '../commands/dispatch.ts';
import type { SlidePictures } from '../capture/thumbnails/slide-pictures.ts';
import type { WindowExports } from '../exports/window-exports.ts';
import type { SystemFonts } from '../fonts/computer-fonts.ts';
import type { KeyboardLayoutFollower } from '../keyboard-layout.ts';
import type { Launcher } from '../launcher-install/launcher.ts';
import type { VideoStills } from '../media/movie-stills/video-stills.ts';
import type { ShownPictures } from '../media/shown-pictures.ts';
import type { ModelImports } from '../media/model-imports.ts';
import type { PictureDrawers } from '../media/picture-drawers.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import type { ApplicationMenus } from '../menus/application-menus.ts';
import type { QuitState } from '../quit/quit-state.ts';
import type { RestGate } from '../rest-gate.ts';
import type { RunCache, ScratchFolders } from '../run-folders.ts';
import type { AheadPreparations } from '../runtime/ahead-preparations.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { FilmsAhead } from '../show/films-ahead.ts';
import type { ShowController } from '../show/show-controller.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import type { CredentialStore } from '../stores/credentials.ts';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { RecentPresentations } from '../stores/recent-presentations.ts';
import type { StoredSettings } from '../stores/stored-settings.ts';
import type { HubImageViews } from '../themes/hub/images.ts';
import type { ThemePublisher } from '../themes/hub/publish.ts';
import type { ViewLinkRuns } from '../view-links/runs.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { EditorWindows } from '../windows/editor-windows.ts';
import type { PresentationCopies } from '../windows/open-presentations.ts';
import type { SecondaryWindows } from '../windows/secondary-windows.ts';
import type { WindowSeals } from '../windows/window-seals.ts';

export interface ShellServices {
  readonly windows: Windows;
  readonly channels: Channels;
  readonly questions: Questions;
  readonly serving: Serving;
  readonly hiddenPages: HiddenPages;
}

export interface ApplicationParts {
  readonly application: Application;
  readonly shell: ShellServices;
  /** What the application keeps for itself, between runs. */
  readonly stateFolder: string;
  /** Themes, examples and fonts that came with the application. */
  readonly shippedRoot: string;
  readonly appSettings: AppSettingsStore;
  readonly storedSettings: StoredSettings;
  readonly credentials: CredentialStore;
  readonly policy: OrganizationPolicy;
  /** Which model does which work, and with which key. */
  readonly models: ModelChoiceService;
  /** What clients of models work with. */
  readonly providers: ProviderAccess;
  readonly recents: RecentPresentations;
  readonly drives: CloudDrives;
  /** The author's, with the maker. */
  readonly account: AccountSession;
  /** Pictures of the maker's site and of the theme hub, as pages see them. */
  readonly siteImages: HubImageViews;
  readonly launcher: Launcher;
  readonly questions: AuthorQuestions;
  readonly restGate: RestGate;
  readonly ahead: AheadPreparations;
  readonly quitState: QuitState;
  readonly seals: WindowSeals;
  readonly keyboard: KeyboardLayoutFollower;
  readonly editors: EditorWindows;
  readonly secondary: SecondaryWindows;
  readonly presentations: WindowRuntimes;
  readonly exports: WindowExports;
  readonly viewLinks: ViewLinkRuns;
  readonly themePublisher: ThemePublisher;
  readonly shows: ShowController;
  readonly filmsAhead: FilmsAhead;
  readonly copies: PresentationCopies;
  /** Make 3D models fit for slides. */
  readonly modelImports: ModelImports;
  /** Draw formulas and diagrams. */
  readonly codePictures: PictureDrawers;
  /** Small pictures of what windows show. */
  readonly slidePictures: SlidePictures;
  /** How 3D layers of slides looked, for pages that can't draw them yet. */
  readonly spaceStills: RunCache;
  /** The agent in the editor. */
  readonly agentChats: AgentChats;
  /** Pictures that models make. */
  readonly images: ImageGenerationSessions;
  /** 3D models that Meshy makes. */
  readonly modelRuns: ModelSheetRuns;
  readonly imageStyles: StyleRequests;
  readonly posters: WebVideoPosters;
  readonly stills: VideoStills;
  readonly shownPictures: ShownPictures;
  readonly scratch: ScratchFolders;
  readonly computerFonts: SystemFonts;
  readonly menus: ApplicationMenus;
  readonly dispatch: Dispatch;
  readonly openPresentation: (root: string) => Promise<void>;
  readonly quit: () => void;
}
