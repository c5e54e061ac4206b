import {
  Dispatcher,
  host,
  resources,
  SOUND_ERROR,
  SOUND_PRIORITY,
  type SoundContext,
  sounds,
  startTimeout,
  UIEvent,
} from '../../engine';
import { App } from '../App';
import { BaseClass } from '../base';
import { GameData, setting } from '../GameData';
import { ui } from '../ui';
import { BATTLE } from '../views/screens';

/** Settings with the names of sound files. `hangMusic` is the city's music. */
type Tune = 'hangMusic' | 'battleMusic' | 'clickMusic' | 'victoryMusic' | 'failedMusic';

/** A sound that is playing or still loading. It fires `COMPLETE` at its end. */
interface Playing extends Dispatcher {
  volume: number;
  /** Stops the sound. If it is still loading, it will not start. */
  stop(): void;
}

/** Maximum of the volume settings. */
const MAX_VOLUME = 10;

const MUSIC_FOLDER = 'sounds/';
const SKILL_FOLDER = 'assets/battle/music/';

/** Plays music, jingles and the sounds of skills at the volumes that the player has set. */
export class SoundManager extends BaseClass {
  /** Whether the game is in the background. */
  private isBack = false;
  private effectVolume = 1;
  private musicVolume = 1;
  private music: Playing | null = null;
  private musicName: Tune | null = null;
  private jingle: Playing | null = null;

  /** Loads the click, so that even the player's first tap is heard at once. */
  loadClick(): void {
    const file = setting('sound_init', 'clickMusic');
    if (file) sounds.load(this.address(MUSIC_FOLDER, file));
  }

  playBgMusic(): void {
    this.playMusic('hangMusic');
  }

  playFightMusic(): void {
    this.playMusic('battleMusic');
  }

  playClickEffect(): void {
    this.playTune('clickMusic');
  }

  /** Plays the jingle of a victory (1) or a defeat. The music of the city follows. */
  playResultMusic(result: number): void {
    this.stopMusic();
    this.stopResultEffect();
    const jingle = this.playTune(result === 1 ? 'victoryMusic' : 'failedMusic');
    this.jingle = jingle;
    const resumeMusic = () => {
      if (this.jingle === jingle && !ui.fighting()) this.playBgMusic();
    };
    // A jingle that fails to load counts as finished.
    for (const end of [UIEvent.COMPLETE, SOUND_ERROR]) jingle?.once(end, resumeMusic);
  }

  stopBgMusic(): void {
    this.stopMusic('hangMusic');
  }

  stopFightMusic(): void {
    this.stopMusic('battleMusic');
  }

  stopResultEffect(): void {
    this.jingle?.stop();
    this.jingle = null;
  }

  updateMusicSetting(): void {
    const settings = App.UserData.find('avatar')?.avatarInfo?.stt;
    if (!settings) return;
    this.effectVolume = (settings[1] ?? MAX_VOLUME) / MAX_VOLUME;
    this.musicVolume = (settings[2] ?? MAX_VOLUME) / MAX_VOLUME;
  }

  changeMusicVolume(): void {
    this.updateMusicSetting();
    if (this.music) this.music.volume = this.musicVolume;
  }

  pause(): void {
    this.stopMusic();
    this.isBack = true;
  }

  resume(): void {
    this.isBack = false;
    if (ui.fighting()) this.playFightMusic();
    else this.playBgMusic();
  }

  playSkillSound(fileName: string): void {
    if (!this.isBack) this.start(SKILL_FOLDER, fileName);
  }

  private playMusic(name: Tune): void {
    if (this.isBack) return;
    this.stopMusic();
    this.stopResultEffect();
    this.musicName = name;
    this.music = this.playTune(name, true);
  }

  private stopMusic(name = this.musicName): void {
    if (name !== this.musicName) return;
    this.music?.stop();
    this.music = null;
    this.musicName = null;
  }

  private playTune(name: Tune, loop = false): Playing | null {
    const file = setting('sound_init', name);
    return file ? this.start(MUSIC_FOLDER, file, loop) : null;
  }

  private start(folder: string, file: string, loop = false): Playing | null {
    this.updateMusicSetting();
    return this.play(folder, file, loop, loop ? this.musicVolume : this.effectVolume);
  }

  /** Plays a file. Subclasses override it for other hosts. */
  protected play(folder: string, file: string, loop: boolean, volume: number): Playing | null {
    return this.playUrl(this.address(folder, file), loop, volume);
  }

  protected address(folder: string, file: string): string {
    return `${GameData.gameCfg.resURL}resource/${folder}${file}`;
  }

  protected playUrl(name: string, loop: boolean, volume: number): Playing {
    return sounds.play(name, { loop, volume }).once(SOUND_ERROR, () => console.log('sound loaded error!'));
  }
}

const FIRST_SOUNDS = [
  'Bgm_n1_mp3',
  'Bgm_Battle1_mp3',
  'Ui_Click1_mp3',
  'Event_Battle_Win_mp3',
  'Event_Battle_Lose_mp3',
];

/** Sound manager for browsers on iOS, which play only sounds that were loaded after the player's first tap. */
export class IosSoundManager extends SoundManager {
  private soundsLoaded = false;
  private loading = false;

  /** Does nothing, because `unlock` loads the click. */
  override loadClick(): void {}

  protected override play(_folder: string, file: string, loop: boolean, volume: number): Playing | null {
    return this.soundsLoaded ? this.playUrl(file.replace('.mp3', '_mp3'), loop, volume) : null;
  }

  /** The first tap loads the sounds, the next one starts the music. Called on every tap until it returns true. */
  async unlock(): Promise<boolean> {
    if (this.soundsLoaded) {
      this.playCurrentMusic();
      return true;
    }
    if (this.loading) return false;
    this.loading = true;
    try {
      for (const name of FIRST_SOUNDS) {
        await resources.load(name, SOUND_PRIORITY);
        console.log(`${name} ok`);
      }
      this.soundsLoaded = true;
    } catch (error) {
      // The next tap retries.
      console.warn('sound loaded error!', error);
    } finally {
      this.loading = false;
    }
    return false;
  }

  private playCurrentMusic(): void {
    const battle = App.ViewMgr.getOpenView<any>(BATTLE);
    if (!battle) this.playBgMusic();
    else if (ui.fighting()) this.playFightMusic();
    // The report of the fight, `fr`, tells whether the player has won (`w`).
    else this.playResultMusic(battle.fr?.w ? 1 : 0);
  }
}

/** Number of audio contexts that are kept for short sounds. More are created on demand and dropped afterwards. */
const IDLE_CONTEXTS = 10;

/** Sound manager for apps and mini-games. Each music track has its own audio context, and short sounds share a pool. */
export class WxSoundManager extends SoundManager {
  private tracks = new Map<string, SoundContext>();
  private idle = Array.from({ length: IDLE_CONTEXTS }, () => host.createSoundContext());

  protected override play(folder: string, file: string, loop: boolean, volume: number): Playing | null {
    const address = this.address(folder, file);
    // The host loads the file itself, so `resources` cannot add the version to its address.
    const url = resources.version?.getVirtualUrl(address) ?? address;
    const context = (loop ? this.tracks.get(url) : this.idle.pop()) ?? host.createSoundContext();
    // Developers run the channels of mini-games on a web page, which has no such contexts.
    if (!context) return super.play(folder, file, loop, volume);
    if (loop) this.tracks.set(url, context);
    return new ContextSound(context, url, loop, volume, () => {
      if (!loop && this.idle.length < IDLE_CONTEXTS) this.idle.push(context);
    });
  }
}

/** Length of the first pause before music that did not load is tried again. Each further pause is twice as long. */
const FIRST_PAUSE_MS = 2000;

/** One playback in an audio context, from the start until it ends or is stopped. */
class ContextSound extends Dispatcher implements Playing {
  #playing = true;
  #pauseMs = FIRST_PAUSE_MS;

  constructor(
    private readonly context: SoundContext,
    private readonly url: string,
    private readonly loop: boolean,
    volume: number,
    private readonly free: () => void,
  ) {
    super();
    context.onEnded(this.#ended);
    this.#start(volume);
  }

  #start(volume: number): void {
    const { context, url, loop } = this;
    Object.assign(context, { src: url, loop, volume, startTime: 0 });
    context.seek(0);
    context.play();
  }

  get volume(): number {
    return this.context.volume;
  }
  set volume(value: number) {
    this.context.volume = value;
  }

  stop(): void {
    if (!this.#playing) return;
    this.context.pause();
    this.#release();
  }

  #ended = (): void => {
    if (!this.#playing) return;
    if (this.loop) {
      // Music has no end, so its file did not load. It begins after a lost connection.
      startTimeout(this.#pauseMs, () => this.#playing && this.#start(this.volume));
      this.#pauseMs *= 2;
      return;
    }
    this.#release();
    this.emit(UIEvent.COMPLETE);
  };

  #release(): void {
    this.#playing = false;
    this.context.offEnded(this.#ended);
    this.free();
  }
}
