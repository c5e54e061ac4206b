import { resources, type SoundChannel, sounds, UIEvent } from '../engine';
import { App } from './App';
import { BaseClass } from './base';
import { GameData } from './GameData';

type Tune = 'hangMusic' | 'battleMusic' | 'clickMusic' | 'victoryMusic' | 'failedMusic';

/** Settings go from 0 to 10. */
const FULL = 10;

/** Two tracks of music, three jingles and the sounds of skills, at the volumes that the player has set. */
export class SoundManager extends BaseClass {
  protected isBack = false;
  private effectVolume = 1;
  private musicVolume = 1;
  private music: SoundChannel | null = null;
  private musicName: Tune | null = null;
  private result: SoundChannel | null = null;
  /** Whether a battle is being shown; the battle module says so. */
  isFightting = (): boolean => false;

  playBgMusic(): void {
    this.playMusic('hangMusic');
  }

  playFightMusic(): void {
    this.playMusic('battleMusic');
  }

  private playMusic(name: Tune): void {
    if (this.isBack || !this.ready) return;
    this.stopMusic();
    this.stopResultEffect();
    this.musicName = name;
    this.music = this.start(name, true);
  }

  playClickEffect(): void {
    this.start('clickMusic');
  }

  playResultMusic(result: number): void {
    this.stopMusic();
    this.stopResultEffect();
    this.result = this.start(result === 1 ? 'victoryMusic' : 'failedMusic');
    this.result?.once(UIEvent.COMPLETE, () => {
      if (!this.isFightting()) this.playBgMusic();
    });
  }

  playSkillSound(fileName: string): void {
    if (this.isBack || !this.ready) return;
    this.updateMusicSetting();
    sounds.play(this.address(`assets/battle/music/${fileName}`, fileName), { volume: this.effectVolume });
  }

  /** Whether sounds can be had yet. */
  protected get ready(): boolean {
    return true;
  }

  /** By address; or by name where the sounds were loaded beforehand. */
  protected address(path: string, _file: string): string {
    return `${GameData.gameCfg?.resURL ?? ''}resource/${path}`;
  }

  private start(name: Tune, loop = false): SoundChannel | null {
    const file = GameData.config['sound_init']?.[name]?.value;
    if (!file || !this.ready) return null;
    this.updateMusicSetting();
    return sounds.play(this.address(`sounds/${file}`, file), {
      loop,
      volume: loop ? this.musicVolume : this.effectVolume,
    });
  }

  private stopMusic(name = this.musicName): void {
    if (name !== this.musicName) return;
    this.music?.stop();
    this.music = null;
    this.musicName = null;
  }

  stopBgMusic(): void {
    this.stopMusic('hangMusic');
  }

  stopFightMusic(): void {
    this.stopMusic('battleMusic');
  }

  stopResultEffect(): void {
    this.result?.stop();
    this.result = null;
  }

  updateMusicSetting(): void {
    const settings: number[] | undefined = App.UserData.look('avatar')?.avatarInfo?.stt;
    if (!settings) return;
    this.effectVolume = (settings[1] ?? FULL) / FULL;
    this.musicVolume = (settings[2] ?? FULL) / FULL;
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
    if (this.isFightting()) this.playFightMusic();
    else this.playBgMusic();
  }
}

const FIRST_SOUNDS = [
  'Bgm_n1_mp3',
  'Bgm_Battle1_mp3',
  'Ui_Click1_mp3',
  'Event_Battle_Win_mp3',
  'Event_Battle_Lose_mp3',
];

/** Browsers on iOS play only what was fetched after the player's first tap. */
export class IosSoundManager extends SoundManager {
  private soundsLoaded = false;
  private loading = false;

  protected override get ready(): boolean {
    return this.soundsLoaded;
  }

  protected override address(_path: string, file: string): string {
    return file.replace('.', '_');
  }

  /** Called on every tap until it answers true: the sounds are there and the music plays. */
  async unlock(): Promise<boolean> {
    if (this.soundsLoaded) {
      this.resume();
      return true;
    }
    if (this.loading) return false;
    this.loading = true;
    try {
      for (const name of FIRST_SOUNDS) {
        await resources.load(name);
        console.log(name, 'ok');
      }
      this.soundsLoaded = true;
    } catch (error) {
      console.warn('sound loaded error!', error);
    } finally {
      this.loading = false;
    }
    return false;
  }
}

/** The mini-game runtimes play through audio contexts of their own, which their host file provides. */
export class WxSoundManager extends SoundManager {}
