import type { ModuleManifest } from './core/module';
import hero from './hero/module';
import idle from './idle/module';
import artifact from './player/artifact/module';
import bag from './player/bag/module';
import book from './player/book/module';
import player from './player/module';
import ui from './ui/module';

/** Every module of the game. */
export const modules: ModuleManifest[] = [ui, player, bag, artifact, book, hero, idle];
