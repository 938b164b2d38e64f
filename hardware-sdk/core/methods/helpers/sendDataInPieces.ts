import { hexHelpers } from '@shared/helpers/hexHelpers'
import { TypedError } from '../../definitions/HardwareError'

const FIRST_PIECE = 1024

export type FirstPiece = { data_length: number; data_initial_chunk: string }

/**
 * For data of any length: the device gets the first piece with its question, and asks for the others in sizes of its
 * own. The answer is what it says after the last one.
 */
export async function sendDataInPieces<Answer extends { data_length?: number }>({
  data,
  start,
  goOn,
}: {
  /** Hex. */
  data: string
  start: (first: FirstPiece) => Promise<{ message: Answer }>
  goOn: (data_chunk: string) => Promise<{ message: Answer }>
}): Promise<Answer> {
  const digits = hexHelpers.stripHexPrefix(data)
  const whole = digits.length % 2 === 1 ? `0${digits}` : digits
  let sent = FIRST_PIECE * 2
  let { message } = await start({ data_length: whole.length / 2, data_initial_chunk: whole.slice(0, sent) })
  while (message.data_length) {
    const end = sent + message.data_length * 2
    if (sent >= whole.length) throw TypedError('Runtime', 'The device asks for more data than there is')
    ;({ message } = await goOn(whole.slice(sent, end)))
    sent = end
  }
  return message
}
