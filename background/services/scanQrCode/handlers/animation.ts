import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { createUrDecoder } from '@shared/ur/createUrDecoder'
import { urToJson, writeUr } from '@shared/ur/Ur'
import type { QRCodeHandler } from '../QRCodeHandler'

const begin = () => ({ decoder: createUrDecoder(), texts: new Set<string>() })

/** One for all: only one scan runs at a time. */
let scan = begin()

/** The next code belongs to another message. */
export function resetAnimationQrcodeScan(): void {
  scan = begin()
}

/** A part of a message that one code is too small for. */
export const animation: QRCodeHandler = async (text) => {
  if (!/^ur:/i.test(text)) return null
  const { decoder, texts } = scan
  // A camera sees each code many times.
  if (!texts.has(text)) decoder.receive(text)
  texts.add(text)
  const { partCount, lastIndexes, progress, isComplete, ur } = decoder.getReception()
  if (isComplete && !ur) return null
  return {
    type: EQRCodeHandlerType.ANIMATION_CODE,
    data: {
      partSize: partCount,
      partIndexes: lastIndexes,
      progress,
      parts: ur ? [...texts] : [],
      ...(ur && { fullUr: urToJson({ ur }), fullData: writeUr(ur) }),
    },
  }
}
