import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { restartPauses } from '@shared/hardware/restartPauses'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import { HardwareError } from '../../definitions/HardwareError'
import { createLog } from '../../log/coreLog'
import type { Device } from '../../session/Device'

/** Over Bluetooth, a longer one would take seconds without a word. */
const pieceSize = 16 * 1024
const maxAttempts = 10
const log = createLog('writeFile')

export type DeviceFile = { path: string; data: Uint8Array }

type Piece = DeviceFile & {
  offset: number
  /** Shown on the device, of all files. */
  percentage: number
}

async function write(device: Device, { path, data, offset, percentage }: Piece): Promise<number> {
  const { message } = await device.commands.typedCall('EmmcFileWrite', 'EmmcFile', {
    file: { path, len: data.length, offset, data: bytesHelpers.bytesToHex(data) },
    overwrite: offset === 0,
    append: offset !== 0,
    ui_percentage: percentage,
  } satisfies MessageOf<'EmmcFileWrite'>)
  const taken = message.processed_byte ?? 0
  if (taken > 0 && taken <= data.length) return taken
  throw new HardwareError(HardwareErrorCode.EmmcFileWriteFirmwareError)
}

/** Tells how much of the piece the device took. */
export async function writeEmmcFileWithRetry(device: Device, piece: Piece): Promise<number> {
  const isInBootloader = device.features?.bootloader_mode
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await write(device, piece)
    } catch (error) {
      log.warn('emmcWrite error:', error instanceof Error ? error.message : String(error))
      if (attempt === maxAttempts) throw new HardwareError(HardwareErrorCode.EmmcFileWriteFirmwareError)
    }
    await wait(restartPauses.beforeReconnect)
    // Fails when the device is gone or the call was cancelled, and ends the transfer with that.
    await device.acquire({ isRestarted: true })
    const { bootloader_mode } = await device.initialize()
    // It was off, and has forgotten what it got.
    if (bootloader_mode !== isInBootloader)
      throw new HardwareError(HardwareErrorCode.EmmcFileWriteFirmwareError)
    await wait(restartPauses.beforeNextAttempt)
  }
}

/** One after the other, with one progress for all. */
export async function writeFiles(
  device: Device,
  files: readonly DeviceFile[],
  onProgress: (percentage: number) => void,
): Promise<void> {
  const totalSize = files.reduce((sum, { data }) => sum + data.length, 0)
  let written = 0
  for (const { path, data } of files) {
    if (!path.startsWith('0:')) throw new Error('filePath must start with 0:')
    for (let offset = 0; offset < data.length;) {
      const piece = data.subarray(offset, offset + pieceSize)
      const percentage = Math.min(99, Math.ceil(((written + piece.length) / totalSize) * 100))
      // What the device left has to be sent again, or the file would be damaged.
      const taken = await writeEmmcFileWithRetry(device, { path, data: piece, offset, percentage })
      offset += taken
      written += taken
      onProgress(percentage)
    }
  }
}
