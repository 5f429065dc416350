/** For tests, run in a page: from now on the host hears of everything that much later, in milliseconds. */
export const slowHost = (delay: number): string => `{
  const { send } = WebSocket.prototype;
  WebSocket.prototype.send = function (data) { setTimeout(() => send.call(this, data), ${delay}); };
}`;
