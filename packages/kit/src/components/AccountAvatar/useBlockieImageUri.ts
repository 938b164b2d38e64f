import { drawBlockie } from './drawBlockie'

/** Prefixed addresses have their picture with and without the colon. */
const toBlockieId = (text = '') => text.replaceAll(':', '')

/** Empty for an empty id. Drawing a picture takes less time than reading it from a file would. */
export function useBlockieImageUri(id?: string): string {
  const blockieId = toBlockieId(id)
  return blockieId && drawBlockie(blockieId)
}
