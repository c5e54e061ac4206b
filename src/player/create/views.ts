import { defineModule } from '../../core/module';
import { AvatarCreateView } from './AvatarCreateView';

/** The screen needs no id, because the server creates the role at the first login. */
export default defineModule({ classes: { AvatarCreateView } });
