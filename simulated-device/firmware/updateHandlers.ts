/*
 * Takes files from the app piece by piece and installs them as firmware. EmmcFileWrite builds each
 * file up in firmware.files, and FirmwareUpdateEmmc then runs every image of a folder through
 * install(), removes them and restarts the device. The state isn't changed in place: install()
 * returns a new one, which restart() is given at the end.
 */
import { concatBytes } from '@noble/hashes/utils.js'
import { isWholeImage, readFirmwareImage } from '@hardware-sdk/protocol/firmwareImage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import { DeviceFailure } from './DeviceSide'
import { createDeviceId, emptyDevice, type DeviceState } from './DeviceState'
import type { Firmware, FirmwareHandlers } from './Firmware'
import { succeed } from './sessionHandlers'

/**
 * The slash after the path keeps 'a/bc' out of the folder 'a/b'.
 */
const listFolder = ({ files }: Firmware, path = '') =>
  [...files.keys()].filter((name) => name.startsWith(`${path}/`))

/** What the device has after the update; nothing changes where the image isn't its own. */
function install(state: DeviceState, image: Uint8Array | undefined): DeviceState {
  if (!image || !isWholeImage(image)) throw new DeviceFailure('Failure_DataError', 'The image is damaged')
  const { model, part, version, isBitcoinOnly = false } = readFirmwareImage(image).description
  if (model !== state.model || part === 'resource') {
    throw new DeviceFailure('Failure_DataError', 'The image is of another model')
  }
  const versions = { ...state.versions, [part]: version }
  // Only a firmware image can change the type. A ble image without the flag counts as false, yet
  // leaves a Bitcoin-only device its wallet.
  const isOtherType = part === 'firmware' && isBitcoinOnly !== state.isBitcoinOnly
  return {
    ...state,
    versions,
    // Firmware of another type can't read the wallet.
    ...(isOtherType && { ...emptyDevice, deviceId: createDeviceId(), isBitcoinOnly }),
  }
}

export const updateHandlers: FirmwareHandlers = {
  EmmcDirMake: async () => succeed('The folder is there'),
  EmmcDirRemove: async ({ path }, firmware) => {
    for (const name of listFolder(firmware, path)) firmware.files.delete(name)
    return succeed('The folder is gone')
  },
  EmmcFileWrite: async ({ file = {}, append, ui_percentage }, { files, writingMs, showProgress }) => {
    const { path = '', len, offset = 0, data = '' } = file
    const before = (append && files.get(path)) || new Uint8Array()
    if (before.length < offset) throw new DeviceFailure('Failure_DataError', 'A piece of the file is missing')
    const taken = bytesHelpers.hexToBytes(data)
    // What lies after the offset gives way to the piece. With 10 bytes there, 4 more at offset 6
    // make 10 again, so a piece sent twice isn't doubled.
    files.set(path, concatBytes(before.subarray(0, offset), taken))
    showProgress(ui_percentage)
    await wait(writingMs)
    return { type: 'EmmcFile', message: { path, len, offset, processed_byte: taken.length } }
  },
  FirmwareUpdateEmmc: async ({ path, reboot_on_success }, firmware) => {
    const { state, files } = firmware
    const images = listFolder(firmware, path)
    if (images.length === 0) throw new DeviceFailure('Failure_DataError', 'There is nothing to install')
    // Each image is installed on the outcome of the one before. If one is refused, the throw comes
    // before any file is deleted or the device restarts.
    const updated = images.reduce((current, name) => install(current, files.get(name)), state)
    for (const name of images) files.delete(name)
    firmware.restart({
      ...(state.keepsFirmware ? state : updated),
      isInBootloader: !reboot_on_success,
    })
    return succeed('Restarting into the new firmware')
  },
}
