/** Nothing to show is an empty text. */
export const formatBadgeNumber = (count: number | undefined): string => {
  if (!count || count < 0) return ''
  return count > 99 ? '99+' : String(count)
}
