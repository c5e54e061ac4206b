import { defineModule } from '../core/module';
import { figureSheets } from './figure/sheets';
import { ChatNewConfig } from './text/ChatNewConfig';

/** Tables that texts on all screens are made with. */
export default defineModule({
  configs: { ChatNewConfig },
  sweep: () => figureSheets.sweep(),
  ownPictures: name => figureSheets.owns(name),
});
