// Commands and answers are framed as in ISO/IEC 7816-4.

/** Digits of a backup card's PIN. */
export const CARD_PIN_LENGTH = 6

export enum ECardInstruction {
  /** Answers what the card tells everybody, and begins anew: the PIN has to be given again. */
  Introduce = 0xa4,
  /** Takes the PIN. */
  Unlock = 0x20,
  /** Answers the backup. */
  Read = 0xb0,
  /** Takes the PIN and the backup. Both stand in the place of the old ones once all of it has come. */
  Write = 0xd0,
  /** Takes the new PIN. */
  ChangePin = 0x24,
}

export enum ECardStatus {
  Done = 0x9000,
  /** Its last digit tells how often the PIN may still be wrong. */
  WrongPin = 0x63c0,
  /** The PIN was wrong too often: the backup is gone, and the PIN with it. */
  Erased = 0x6984,
  /** It takes the PIN first. */
  Locked = 0x6982,
  Empty = 0x6a88,
  Refused = 0x6d00,
}

type CardCommand = { instruction: ECardInstruction; data: Uint8Array; isLast: boolean }

const headerLength = 5
/** A card has little room for what comes in: longer commands follow each other in pieces. */
const pieceLength = 16
/** In the first byte, for a piece that isn't the last one. */
const moreFollows = 0x10

const packPiece = ({ instruction, data, isLast }: CardCommand): Uint8Array =>
  Uint8Array.of(isLast ? 0x80 : 0x80 | moreFollows, instruction, 0, 0, data.length, ...data)

/** The pieces of a command, to be sent one after the other. */
export function packCardCommand({
  instruction,
  text = '',
}: {
  instruction: ECardInstruction
  text?: string
}): Uint8Array[] {
  const data = new TextEncoder().encode(text)
  const count = Math.max(1, Math.ceil(data.length / pieceLength))
  return Array.from({ length: count }, (_, at) =>
    packPiece({
      instruction,
      data: data.subarray(at * pieceLength, (at + 1) * pieceLength),
      isLast: at === count - 1,
    }),
  )
}

export const readCardCommand = (bytes: Uint8Array): CardCommand => ({
  instruction: bytes[1],
  data: bytes.subarray(headerLength, headerLength + bytes[4]),
  isLast: (bytes[0] & moreFollows) === 0,
})

type CardAnswer = { status: ECardStatus; data: Uint8Array; triesLeft?: number }

export const packCardAnswer = ({
  status,
  data = new Uint8Array(),
  triesLeft = 0,
}: Partial<CardAnswer> & { status: ECardStatus }): Uint8Array =>
  Uint8Array.of(...data, status >> 8, (status & 0xff) | triesLeft)

export function readCardAnswer(bytes: Uint8Array): CardAnswer {
  const code = (bytes[bytes.length - 2] << 8) | bytes[bytes.length - 1]
  const data = bytes.subarray(0, -2)
  const isWrongPin = (code & 0xfff0) === ECardStatus.WrongPin
  return isWrongPin ? { status: ECardStatus.WrongPin, data, triesLeft: code & 0xf } : { status: code, data }
}

/** What a card tells everybody who holds it to a phone. */
export type CardIntroduction = {
  serialNumber: string
  /** It holds no backup. */
  isNewCard: boolean
  /** How often the PIN may still be wrong in a row. After the last time, the card erases itself. */
  triesLeft: number
}

export const packCardIntroduction = (card: CardIntroduction): Uint8Array =>
  Uint8Array.of(Number(card.isNewCard), card.triesLeft, ...new TextEncoder().encode(card.serialNumber))

export const readCardIntroduction = ([
  isNewCard,
  triesLeft,
  ...serialNumber
]: Uint8Array): CardIntroduction => ({
  isNewCard: isNewCard === 1,
  triesLeft,
  serialNumber: new TextDecoder().decode(Uint8Array.from(serialNumber)),
})
