/**
 * The switches that a browser starts with. The list is fixed: nothing that the application was started with reaches
 * the browser but its language.
 */

export interface BrowserOptions {
  /** The browser's program file. */
  readonly program: string;
  /** The folder of its profile. */
  readonly profile: string;
  /** The locale of dates and controls, and of `navigator.language`. */
  readonly language: string;
  /** Without a window on a screen: hidden pages always, the author's windows in tests and without a display. */
  readonly headless: boolean;
  /** The displays of a headless browser, such as `{1280x800}{1024x768}`. */
  readonly displays?: string;
  /** What pages of this origin may do without being asked; everything else is refused. */
  readonly origin: string;
  readonly permissions: readonly string[];
}

const CONTROLLED_BY_PIPE = '--remote-debugging-pipe';
/** No bar that warns of other switches. */
const NO_WARNINGS = '--test-type';

/**
 * Pages come from the loopback interface by name. The browser would first ask `::1`, where any user of the computer can
 * listen and would be told a page's secret.
 */
const OUR_HOST_ONLY = '--host-resolver-rules=MAP *.localhost 127.0.0.1';

/** Pictures of presentations don't stay behind in the profile. */
const NO_DISK_CACHE = '--disk-cache-size=1';

const QUIET = [
  '--no-first-run',
  '--no-default-browser-check',
  '--no-service-autorun',
  '--no-pings',
  '--noerrdialogs',
  '--disable-sync',
  '--disable-component-update',
  '--disable-component-extensions-with-background-pages',
  '--disable-default-apps',
  '--disable-domain-reliability',
  '--disable-background-networking',
  '--disable-breakpad',
  '--disable-client-side-phishing-detection',
  '--disable-field-trial-config',
  '--disable-infobars',
  '--disable-notifications',
  '--disable-search-engine-choice-screen',
  '--disable-session-crashed-bubble',
  '--hide-crash-restore-bubble',
  '--password-store=basic',
  '--use-mock-keychain',
  NO_WARNINGS,
];

/** No address of a link in the corner, no task manager. Without a screen no window could fill it then. */
const ON_A_SCREEN = ['--force-app-mode'];

const WITHOUT_A_SCREEN = ['--headless=new', '--webrtc-ip-handling-policy=disable_non_proxied_udp'];

const STEADY = [
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--disable-hang-monitor',
  '--disable-ipc-flooding-protection',
  '--autoplay-policy=no-user-gesture-required',
  '--force-color-profile=srgb',
];

/** Else pages are refused WebGL soon after the second crash of the GPU process. */
const WEBGL_AFTER_CRASHES = ['--disable-gpu-process-crash-limit', '--disable-domain-blocking-for-3d-apis'];

/** What Chromium would put beside or over our pages, and what tests of features would change under us. */
const FEATURES_OFF = [
  'CalculateNativeWinOcclusion',
  'DesktopPWAsLinkCapturingWithScopeExtensions',
  'GlobalMediaControls',
  'HttpsUpgrades',
  // A page whose text the host gives counts as one from elsewhere, and could then not reach the host.
  'LocalNetworkAccessChecks',
  'LocalNetworkAccessChecksWebSockets',
  'MediaRouter',
  'OptimizationHints',
  'PreloadTopChromeWebUI',
  'Translate',
  // An address field that never shows would have three pages of its own in every window.
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  'WebUIOmniboxPopup',
];

export function browserSwitches({ profile, language, headless, displays }: BrowserOptions): string[] {
  return [
    CONTROLLED_BY_PIPE,
    OUR_HOST_ONLY,
    NO_DISK_CACHE,
    '--no-startup-window',
    `--user-data-dir=${profile}`,
    `--lang=${language}`,
    `--accept-lang=${language}`,
    '--class=VelMora', // else the desktop counts our windows among those of the author's browser
    ...QUIET,
    ...STEADY,
    `--disable-features=${FEATURES_OFF.join(',')}`,
    '--enable-blink-features=CanvasDrawElement',
    '--enable-unsafe-swiftshader',
    ...WEBGL_AFTER_CRASHES,
    ...(headless ? WITHOUT_A_SCREEN : ON_A_SCREEN),
    ...(headless && displays ? [`--screen-info=${displays}`] : []),
    ...rootSwitches(),
  ];
}

/**
 * A window without tabs and address field comes from starting the program once more with the same profile: that process
 * hands the wish to the running browser and ends. When that browser has just died it becomes one itself, which ends with
 * its control pipe like every other.
 */
export function newWindowSwitches({ profile }: BrowserOptions, address: string): string[] {
  return [
    CONTROLLED_BY_PIPE,
    OUR_HOST_ONLY,
    NO_DISK_CACHE,
    `--user-data-dir=${profile}`,
    `--app=${address}`,
    NO_WARNINGS,
    ...rootSwitches(),
  ];
}

/** Chromium's own sandbox can't be set up by root, as in a container. */
function rootSwitches(): string[] {
  return process.getuid?.() === 0 ? ['--no-sandbox'] : [];
}
