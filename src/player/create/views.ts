import { defineModule } from '../../core/module';
import { AvatarCreateView } from './AvatarCreateView';

/** Nothing opens this screen, because the server creates the role at the first login. So it has no id. */
export default defineModule({ classes: { AvatarCreateView } });
