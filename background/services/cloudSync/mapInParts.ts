import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { wait } from '@shared/helpers/timingHelpers'

/** A `Promise.all` for thousands of records, between whose parts the page can answer: encrypting them would freeze it. */
export async function mapInParts<Item, Result>(
  items: readonly Item[],
  map: (item: Item) => Promise<Result>,
): Promise<Result[]> {
  const results: Result[] = []
  for (const part of splitIntoChunks({ items, size: 200 })) {
    if (results.length > 0) await wait(0)
    results.push(...(await Promise.all(part.map(map))))
  }
  return results
}
