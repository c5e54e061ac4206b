import { event } from './EventMgr';

export class LoginEvent {
  /** The connection was lost, or could not be opened in time. */
  static readonly DO_SOCKET_CLOSE = event('DO_SOCKET_CLOSE');
  /** The player returns to the start screen. */
  static readonly RESTART_SOCKET_CLOSE = event('RESTART_SOCKET_CLOSE');
  /** All modules have loaded their data, after a login or a silent reconnect. */
  static readonly LOGIN_END = event('LOGIN_EVENT_LOGIN_END');
}
