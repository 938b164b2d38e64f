import { generateUUID } from './generateUUID'

/** Gives ids to the rows of one list that have none; no two lists share an id. */
export function generateLocalIndexedIdFunc(): (index: number) => string {
  const list = generateUUID()
  return (index) => `${list}-${index}`
}
