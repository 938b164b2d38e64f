export type HistoryListProps = {
  /** Rows of cards, as phones have them. */
  isMobile: boolean
  /** It stands in tabs, which scroll all their lists. */
  useTabsList: boolean
}
