import { ObtainType } from '../../../recruit/JuXianGeConfig';
import { bookUp, WISHES_VIEW } from './activity';
import {
  BookUpMainView,
  BookUpPreviewItemRenerer,
  BookUpSelectBookView,
  claims,
  resultOptions,
} from './BookUpMainView';

export default bookUp.screens({
  tab: { 46210: { BookUpMainView } },
  popups: { [WISHES_VIEW]: { BookUpSelectBookView } },
  classes: { BookUpPreviewItemRenerer },
  milestoneClaims: [claims],
  draws: { [ObtainType.BookUp]: resultOptions },
});
