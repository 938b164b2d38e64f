import { formatDate } from '@shared/helpers/formatDate'

/** One section for each of the user's days, in the order in which they first appear. */
export function formatSections<Item extends { createdAt: string }>(records: readonly Item[]) {
  const days = new Map<string, Item[]>()
  for (const record of records) {
    const day = formatDate(record.createdAt, { hideTimeForever: true })
    const known = days.get(day)
    if (known) known.push(record)
    else days.set(day, [record])
  }
  return [...days].map(([title, data]) => ({ title, data }))
}
