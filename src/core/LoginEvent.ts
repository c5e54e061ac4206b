import { event } from './EventMgr';

export class LoginEvent {
  /** The connection is lost, or did not come about in time. */
  static readonly DO_SOCKET_CLOSE = event('DO_SOCKET_CLOSE');
  /** The player goes back to the start screen. */
  static readonly RESTART_SOCKET_CLOSE = event('RESTART_SOCKET_CLOSE');
  /** Every module has its data. */
  static readonly LOGIN_END = event('LOGIN_EVENT_LOGIN_END');
}
