import { defineModule } from '../../core/module';
import { AvatarCreateView } from './AvatarCreateView';

/** The server makes a role at the first login: nothing opens the screen by an id. */
export default defineModule({ classes: { AvatarCreateView } });
