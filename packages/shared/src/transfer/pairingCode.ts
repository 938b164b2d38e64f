import { TRANSFER_PAIRING_CODE_LENGTH, TRANSFER_ROOM_ID_LENGTH } from '@shared/constants/vudad'
import { TRANSFER_CODE_LETTERS } from '@shared/endpoints/transferRooms'
import { TransferInvalidCodeError } from '@shared/errors'

const groupLength = 5
const roomPattern = /^[0-9A-Z]{5}-[0-9A-Z]{5}$/
const codePattern = /^[0-9A-Z]{5}(?:-[0-9A-Z]{5}){9}$/

export const isRoomId = (text: string): boolean => roomPattern.test(text)

/** The room, and forty random letters that only this device and whoever reads its screen know. */
export function createPairingCode({ roomId }: { roomId: string }): string {
  const { length: letterCount } = TRANSFER_CODE_LETTERS
  const secretLength = TRANSFER_PAIRING_CODE_LENGTH - TRANSFER_ROOM_ID_LENGTH
  const letters = [...crypto.getRandomValues(new Uint8Array(secretLength))]
  // 256 is a multiple of 32, so no letter is likelier than another.
  const secret = letters.map((byte, index) =>
    index % (groupLength + 1) === 0 ? '-' : TRANSFER_CODE_LETTERS[byte % letterCount],
  )
  return roomId + secret.join('')
}

/** As the user typed or pasted it, with or without what stands between the groups. */
export function readPairingCode(text: string): { pairingCode: string; roomId: string } {
  const groups = text
    .toUpperCase()
    .replaceAll(/[\s-]/g, '')
    .match(/.{1,5}/g)
  const pairingCode = groups?.join('-') ?? ''
  if (!codePattern.test(pairingCode)) throw new TransferInvalidCodeError()
  return { pairingCode, roomId: pairingCode.slice(0, TRANSFER_ROOM_ID_LENGTH) }
}
