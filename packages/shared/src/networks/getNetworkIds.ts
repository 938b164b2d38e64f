import { getNetworkIdsMap } from './getNetworkIdsMap'

/** The shortcodes of the preset networks. */
export function getNetworkIds(): string[] {
  return Object.keys(getNetworkIdsMap())
}
