import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceFailure } from '../firmware/DeviceSide'

const PIECE = 1024
/** Enough for every real transaction, and a bound to what an app can make the device keep. */
const MAX_LENGTH = 1024 * 1024

/** Asks for what the first piece of the data lacks. Gives hex with "0x". */
export async function collectData({
  data_length = 0,
  data_initial_chunk = '',
  askForPiece,
}: {
  data_length?: number
  data_initial_chunk?: string
  askForPiece: (length: number) => Promise<string | undefined>
}): Promise<string> {
  if (data_length > MAX_LENGTH) throw new DeviceFailure('Failure_DataOverload', 'Too much data')
  const pieces = [data_initial_chunk]
  let missing = data_length - data_initial_chunk.length / 2
  while (missing > 0) {
    const length = Math.min(missing, PIECE)
    const piece = (await askForPiece(length)) ?? ''
    if (piece.length !== length * 2) throw new DeviceFailure('Failure_DataError', 'Not the data asked for')
    pieces.push(piece)
    missing -= length
  }
  if (missing < 0) throw new DeviceFailure('Failure_DataError', 'More data than announced')
  return hexHelpers.addHexPrefix(pieces.join(''))
}
