import { airGapUrUtils } from '@background/air-gap/airGapUrUtils'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { createUrReceiver } from '@shared/ur/createUrReceiver'
import { writeUr } from '@shared/ur/Ur'
import type { QRCodeHandler } from '../QRCodeHandler'

/** One for all: only one scan runs at a time. */
let receiver = createUrReceiver()

/** The next code belongs to another message. */
export function resetAnimationQrcodeScan(): void {
  receiver = createUrReceiver()
}

/** A part of a message that one code is too small for. */
export const animation: QRCodeHandler = async (text) => {
  if (!/^ur:/i.test(text)) return null
  const received = receiver.receive(text)
  if (!received) return null
  const { partCount, lastIndexes, progress, ur, texts } = received
  return {
    type: EQRCodeHandlerType.ANIMATION_CODE,
    data: {
      partSize: partCount,
      partIndexes: lastIndexes,
      progress,
      parts: ur ? [...texts] : [],
      ...(ur && { fullUr: airGapUrUtils.urToJson({ ur }), fullData: writeUr(ur) }),
    },
  }
}
