export class LoginEvent {
  /** The connection is lost, or did not come about in time. */
  static readonly DO_SOCKET_CLOSE = 'DO_SOCKET_CLOSE';
  /** The player goes back to the start screen. */
  static readonly RESTART_SOCKET_CLOSE = 'RESTART_SOCKET_CLOSE';
  /** Every module has its data. */
  static readonly LOGIN_END = 'LOGIN_EVENT_LOGIN_END';
}
