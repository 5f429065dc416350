/** How other programs work with the application: its endpoint, and what answers the requests that come there. */
import { readReference } from '@velmora/cli/reference';
import { agentCapabilities } from '@velmora/core/automation/capabilities';
import { text } from '@velmora/core/interface/text/current-text';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { ThemeCatalogue } from '../themes/catalogue.ts';
import type { EditorWindows } from '../windows/editor-windows.ts';
import { answerEnvelopeLine } from './answer-line.ts';
import { agentMethodDispatcher, type AnswerRequest } from './dispatcher.ts';
import { type AgentEndpoint, openAgentEndpoint } from './endpoint.ts';
import { agentCommandMethods, type CommandServices } from './handlers/commands.ts';
import { agentExportMethods, type ExportMethodServices } from './handlers/exports.ts';
import { agentFileMethods, type FileMethodServices } from './handlers/files.ts';
import { agentImageMethods, type ImageMethodServices } from './handlers/images.ts';
import { agentMediaMethods, type MediaMethodServices } from './handlers/media.ts';
import { agentMeshyMethods, type MeshyMethodServices } from './handlers/meshy-models.ts';
import { agentModelMethods, type ModelMethodServices } from './handlers/models.ts';
import { agentPresentationMethods, type PresentationMethodServices } from './handlers/presentations.ts';
import { agentSlideMethods, type SlideMeasureServices, type SlideMethodServices } from './handlers/slides.ts';
import { LostAnswers } from './lost-answers.ts';
import { OpeningWaits } from './opening-waits.ts';
import { presentationTargets } from './targets.ts';

/**
 * Gathers what the method handlers need and puts one dispatcher in front of them. The application
 * can call that dispatcher directly through answer, while lines from other programs reach it
 * through the endpoint and answerEnvelopeLine. Both look at the same windows and share the same
 * waits for windows that are opening. An endpoint failure is remembered until some window can show
 * it, which is why windowChanged has to be called whenever a window opens a presentation or
 * closes.
 */
export interface AutomationServices
  extends
    Omit<PresentationMethodServices, 'editors' | 'openings' | 'targets'>,
    Omit<CommandServices, 'catalogue' | 'scratch'>,
    ImageMethodServices,
    MeshyMethodServices,
    ModelMethodServices {
  readonly version: string;
  readonly stateFolder: string;
  readonly shippedRoot: string;
  readonly policy: OrganizationPolicy;
  readonly editors: EditorWindows;
  readonly runtimes: WindowRuntimes;
  /** Whether somebody may see the windows. */
  readonly hasAuthor: () => boolean;
  /** What slides are drawn with beside the windows. */
  readonly drawing: SlideMethodServices & Pick<FileMethodServices, 'measuringPage'>;
  /**
   * Handed on in two ways: as a whole to the model methods, and only its imports to the slide and
   * media methods.
   */
  readonly modelBuilding: ModelMethodServices['modelBuilding'] & {
    readonly imports: MediaMethodServices['models'] & SlideMeasureServices['models'];
  };
  readonly exports: ExportMethodServices['exports'];
  readonly commentIdentity: FileMethodServices['commentIdentity'];
}

/**
 * Constructing it already opens the endpoint. The owner has to pass on window changes and the
 * quitting of the application, or requests that wait for a window aren't told.
 */
export class Automation {
  /** Runs a method as if another program had asked for it. */
  readonly answer: AnswerRequest;
  /**
   * Opened by the constructor and left to the owner; no method here closes it.
   */
  readonly endpoint: AgentEndpoint;
  readonly #services: AutomationServices;
  readonly #openings: OpeningWaits;
  /** The author hasn't heard yet that no program can reach the application. */
  #hasFailed = false;

  constructor(services: AutomationServices) {
    const {
      version,
      stateFolder,
      shippedRoot,
      policy,
      editors,
      runtimes,
      drawing,
      exports,
      commentIdentity,
      codePictures,
      computerFonts,
      images,
      modelBuilding,
      modelRuns,
      isQuitting,
    } = services;
    // Kept for #tellFailure, which needs the runtimes later. It is set before the endpoint opens,
    // so a failure can be told however early it comes.
    this.#services = services;
    // One instance for the presentation methods and this class: the methods wait on it, and
    // windowChanged and quitting end those waits.
    this.#openings = new OpeningWaits({ records: editors.records, presentations: runtimes, isQuitting });
    // Shared by the file and command methods, so both work with one catalogue.
    const catalogue = new ThemeCatalogue(shippedRoot);
    // A function, not a list: windows and the presence of an author may change between two
    // requests, so both are looked up each time.
    const targets = () => presentationTargets(editors, runtimes, services.hasAuthor());
    // The handler groups are spread into one table. If two groups had a method of the same name,
    // the later one would silently win.
    this.answer = agentMethodDispatcher({
      runtimes,
      policy,
      handlers: {
        capabilities: () => agentCapabilities(version),
        reference: (request) => readReference(request, shippedRoot),
        ...agentPresentationMethods({ ...services, openings: this.#openings, targets }),
        ...agentSlideMethods({ ...drawing, models: modelBuilding.imports }),
        ...agentFileMethods({ ...drawing, catalogue, commentIdentity }),
        ...agentCommandMethods({ codePictures, catalogue, computerFonts, scratch: drawing.scratch }),
        ...agentExportMethods({ exports, runtimes }),
        ...agentMediaMethods({ ...drawing, models: modelBuilding.imports }),
        ...agentImageMethods({ images }),
        ...agentModelMethods({ modelBuilding }),
        ...agentMeshyMethods({ modelRuns }),
      },
    });
    // One for all connections, since whoever asks again after losing an answer comes over a new
    // one. Direct calls of answer don't pass through it.
    const lost = new LostAnswers();
    // Comes last, because lines may arrive from here on and need this.answer.
    this.endpoint = openAgentEndpoint({
      stateFolder,
      answerLine: (line, signal) => answerEnvelopeLine({ targets, lost, answer: this.answer }, line, signal),
      // Often there is no window yet when this happens, so the failure is noted first and told now
      // only if it can be.
      failed: () => {
        this.#hasFailed = true;
        this.#tellFailure();
      },
    });
  }

  /** The window opened a presentation, couldn't, or closed. */
  windowChanged(window: number): void {
    this.#openings.changed(window);
    // A presentation may have just appeared in which an earlier failure can be told.
    this.#tellFailure();
  }

  /** Whoever waits for a window is told that the application quits. */
  quitting(): void {
    this.#openings.cancelAll();
  }

  /** In the first window that shows a presentation. */
  #tellFailure(): void {
    // Without a failure the sessions aren't even asked for, and the method ends on the next line.
    const [shown] = this.#hasFailed ? this.#services.runtimes.sessions() : [];
    if (!shown) return;
    // Cleared only once a window was found, so the notice is neither lost while none is open nor
    // repeated with each change.
    this.#hasFailed = false;
    shown.notices.tell(formatAuthorMessage(text.authorMessages, { code: 'agent.endpoint-failed' }));
  }
}
