import { defineModule } from '../core/module';
import { figureSheets } from './figure/sheets';
import { ChatNewConfig } from './text/ChatNewConfig';

/** Tables for texts that all screens use, and the rules that free the pictures of figures. */
export default defineModule({
  configs: { ChatNewConfig },
  sweep: () => figureSheets.sweep(),
  ownPictures: name => figureSheets.owns(name),
});
