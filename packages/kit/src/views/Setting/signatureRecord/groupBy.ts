/*
 * Splits records into sections by their formatted date. A Map keeps insertion order, so sections
 * stand in the order of their first records and nothing is sorted here.
 */
import { formatDate } from '@shared/helpers/formatDate'

export type SignatureSection<Item> = { title: string; data: Item[] }

/** By day, in the order of the records. */
export function groupBy<Item extends { createdAt: number }>(records: readonly Item[]) {
  const sections = new Map<string, SignatureSection<Item>>()
  for (const record of records) {
    // With the time left out, records of the same day get equal titles and so share a section.
    const title = formatDate(record.createdAt, { hideTimeForever: true })
    const section = sections.get(title)
    if (section) section.data.push(record)
    else sections.set(title, { title, data: [record] })
  }
  return [...sections.values()]
}
