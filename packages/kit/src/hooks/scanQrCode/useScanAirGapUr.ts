/*
 * Opens the scanner for animated codes alone and hands back the complete UR they add up to. It
 * rejects with the cancel error of `start` when the page is closed early.
 */
import { useCallback } from 'react'
import { PARSE_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import type { AnimatedCode } from '@shared/types/qrCode'
import { useScanQrCode } from './useScanQrCode'

export type ScannedUr = NonNullable<AnimatedCode['fullUr']>

/** Scans what an air-gap device shows. */
export function useScanAirGapUr(): (options?: { showUlvoTutorial?: boolean }) => Promise<ScannedUr> {
  const { start } = useScanQrCode()
  return useCallback(
    async (options) => {
      const { type, data } = await start({
        ...options,
        handlers: PARSE_HANDLER_NAMES.animation,
        qrWalletScene: true,
      })
      // `fullUr` may be missing even from an animated result, hence both checks.
      if (type === EQRCodeHandlerType.ANIMATION_CODE && data.fullUr) return data.fullUr
      throw new KelvraErrorAirGapInvalidQrCode({ autoToast: true })
    },
    [start],
  )
}
