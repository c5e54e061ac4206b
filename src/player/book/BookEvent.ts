export const BookEvent = {
  BOOK_STRENGTHEN: 'BOOK_STRENGTHEN',
} as const;
