/** Keeps the displays on for as long as the page is seen. The browser lets go whenever it isn't. */
export function keepAwake(): void {
  const ask = (): void => {
    if (document.visibilityState !== 'visible') return;
    navigator.wakeLock.request('screen').catch(() => undefined); // the system saves its battery
  };
  document.addEventListener('visibilitychange', ask);
  ask();
}
