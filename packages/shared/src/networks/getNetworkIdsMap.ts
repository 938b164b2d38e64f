/*
 * Builds a lookup from shortcode to network id on the first call and returns that same shared
 * object on later ones.
 */
import { getPresetNetworks, type presetNetworksMap } from './presetNetworks'

let networkIds: Record<string, string> | undefined

/** Preset networks' ids by shortcode. */
export function getNetworkIdsMap(): Record<keyof typeof presetNetworksMap, string>
export function getNetworkIdsMap(): Record<string, string> {
  networkIds ??= Object.fromEntries(getPresetNetworks().map(({ shortcode, id }) => [shortcode, id]))
  return networkIds
}
