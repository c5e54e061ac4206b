import { settings } from './_rows';

export const sound_init = settings({
  // Music of the city.
  hangMusic: 'Bgm_n1.mp3',
  battleMusic: 'Bgm_Battle1.mp3',
  clickMusic: 'Ui_Click1.mp3',
  victoryMusic: 'Event_Battle_Win.mp3',
  failedMusic: 'Event_Battle_Lose.mp3',
});
