/*
 * Takes the verified result of an update from the shared atom, renames its three final versions to
 * the keys of the version list, and draws nothing while there is no result.
 */
import { useFirmwareUpdateResultVerifyAtom } from '@background/states/atoms'
import { FirmwareVersionList } from '../parts/FirmwareVersionList'

/** What the device itself says to run after an update. */
export function ReportedVersions() {
  const [reported] = useFirmwareUpdateResultVerifyAtom()
  if (!reported) return null
  const { finalFirmwareVersion, finalBootloaderVersion, finalBleVersion } = reported
  return (
    <FirmwareVersionList
      versions={{ firmware: finalFirmwareVersion, bootloader: finalBootloaderVersion, ble: finalBleVersion }}
    />
  )
}
