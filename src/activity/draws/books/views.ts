import { ObtainType } from '../../../recruit/JuXianGeConfig';
import { bookUp, WISHES } from './activity';
import {
  BookUpMainView,
  BookUpPreviewItemRenerer,
  BookUpSelectBookView,
  claims,
  resultOptions,
} from './BookUpMainView';

export default bookUp.screens({
  tab: { 46210: { BookUpMainView } },
  popups: { [WISHES]: { BookUpSelectBookView } },
  classes: { BookUpPreviewItemRenerer },
  milestoneClaims: [claims],
  draws: { [ObtainType.BookUp]: resultOptions },
});
