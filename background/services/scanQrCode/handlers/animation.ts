import { airGapUrUtils } from '@background/air-gap/airGapUrUtils'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { createUrDecoder } from '@shared/ur/createUrDecoder'
import { writeUr } from '@shared/ur/Ur'
import type { QRCodeHandler } from '../QRCodeHandler'

const begin = () => ({ decoder: createUrDecoder(), texts: new Set<string>() })
type Message = ReturnType<typeof begin>

/** One list for all: only one scan runs at a time. */
let messages: Message[] = []

/** The next code belongs to another message. */
export function resetAnimationQrcodeScan(): void {
  messages = []
}

const takes = ({ decoder }: Message, text: string): boolean =>
  decoder.getReception() !== decoder.receive(text)

/**
 * The camera may catch another code first, such as the one that the device showed before. Each message is put together by
 * itself, so that it holds up no other.
 */
function findMessage(text: string): Message {
  // A camera sees each code many times.
  const known = messages.find((message) => message.texts.has(text) || takes(message, text))
  if (known) return known
  const message = begin()
  if (!takes(message, text)) return messages.at(-1) ?? message
  messages.push(message)
  return message
}

/** A part of a message that one code is too small for. */
export const animation: QRCodeHandler = async (text) => {
  if (!/^ur:/i.test(text)) return null
  const message = findMessage(text)
  message.texts.add(text)
  const { partCount, lastIndexes, progress, isComplete, ur } = message.decoder.getReception()
  if (isComplete && !ur) {
    messages = messages.filter((other) => other !== message)
    return null
  }
  return {
    type: EQRCodeHandlerType.ANIMATION_CODE,
    data: {
      partSize: partCount,
      partIndexes: lastIndexes,
      progress,
      parts: ur ? [...message.texts] : [],
      ...(ur && { fullUr: airGapUrUtils.urToJson({ ur }), fullData: writeUr(ur) }),
    },
  }
}
