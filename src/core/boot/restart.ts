import { LoginUtil } from '../../start/LoginUtil';
import { App } from '../App';
import { LoginEvent } from '../LoginEvent';
import { closeLoading } from '../views/loadingOverlay';

/** Leaves the game for the start screen. */
export function restartLogin(channelRelogin = false): void {
  closeLoading();
  App.Socket.close();
  App.EventMgr.event(LoginEvent.RESTART_SOCKET_CLOSE);
  App.SceneMgr.leave();
  // A lost connection pauses the timers. Now they run out, otherwise the next player would see a level-up, for example.
  App.TimerManager.setDoTimerPause(false);
  LoginUtil.removeLoginUI();
  void LoginUtil.LoginMain?.restart(channelRelogin);
  App.SoundManager.stopBgMusic();
  App.SoundManager.stopFightMusic();
  // At its end, the jingle of a fight would start the city's music.
  App.SoundManager.stopResultEffect();
}
