/*
 * Looks up the system, Bluetooth and bootloader versions that a caller names among the known
 * builds of a model, and gives the checksum and commit of each. An unknown model gives an empty
 * list.
 */
import { describeBuild } from '@simulated-device/firmware/describeBuild'
import { isModelName, models } from '@simulated-device/firmware/models'
import type { Call } from '../Service'

const parts = [
  { type: 'system', part: 'firmware' },
  { type: 'bluetooth', part: 'ble' },
  { type: 'bootloader', part: 'boot' },
] as const

/** The builds of the simulated devices, of those versions that were asked for. */
export const fetchFirmwareDetail: Call<'fetchFirmwareDetail'> = async ({ input }) => {
  const model = String(input.deviceType)
  if (!isModelName(model)) return { firmwares: [] }
  const builds = Object.values(models[model].builds)
  const isBitcoinOnly = input.firmwareType === 'btconly'
  return {
    firmwares: parts.flatMap(({ type, part }) => {
      // Each part is looked up by itself, so the three versions may stem from different builds.
      // One that is missing or unknown is left out, without failing the others.
      const version = builds.find((build) => build[part] === input[type])?.[part]
      if (!version) return []
      const { hash: checksum, buildId: commitId } = describeBuild(model, part, version, isBitcoinOnly)
      return [{ type, version, checksum, commitId }]
    }),
  }
}
