import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Haptics, ImpactFeedbackStyle } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { PARSE_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraErrorScanQrCodeCancel } from '@shared/errors'
import { EModalRoutes, EScanQrCodeModalPages, type ScanQrCodeCallback } from '@shared/routes'
import type { QRCodeResult } from '@shared/types/qrCode'
import { useParseQRCode, type ParseQRCodeOptions } from './useParseQRCode'

type ScanOptions = Omit<ParseQRCodeOptions, 'popNavigation' | 'defaultHandler'> & {
  /** Says how the device shows its code. */
  showUlvoTutorial?: boolean
}

/** Lets the user scan a code. Rejects with `KelvraErrorScanQrCodeCancel` when the page is closed without one. */
export function useScanQrCode() {
  const navigation = useAppNavigation()
  const { parse } = useParseQRCode()
  const start = useCallback(
    ({ showUlvoTutorial = false, qrWalletScene = false, ...options }: ScanOptions) =>
      new Promise<QRCodeResult>((resolve, reject) => {
        void backgroundApiProxy.serviceScanQRCode.resetAnimationData()
        let isClosed = false
        let lastProgress = 0
        let message: QRCodeResult | undefined
        const callback: ScanQrCodeCallback = async ({ value, popNavigation }) => {
          if (!value) {
            isClosed = true
            if (message) resolve(message)
            else reject(new KelvraErrorScanQrCodeCancel())
            return {}
          }
          const result = await parse(value, {
            ...options,
            qrWalletScene,
            popNavigation,
            // Some codes take long to look up. By then the user may be paying somebody else.
            isWanted: () => !isClosed,
          })
          // What else the camera sees beside the device.
          if (qrWalletScene && result.type !== EQRCodeHandlerType.ANIMATION_CODE) {
            return { progress: lastProgress }
          }
          if (result.type !== EQRCodeHandlerType.ANIMATION_CODE) {
            resolve(result)
            return {}
          }
          const { fullData, progress } = result.data
          lastProgress = progress
          // What follows closes pages of its own, so this one has to be gone before.
          if (fullData) message = result
          Haptics.impact(ImpactFeedbackStyle.Light)
          return { progress }
        }
        navigation.pushModal(EModalRoutes.ScanQrCodeModal, {
          screen: EScanQrCodeModalPages.ScanQrCodeStack,
          params: { callback, qrWalletScene, showUlvoTutorial },
        })
      }),
    [navigation, parse],
  )
  return { start, PARSE_HANDLER_NAMES }
}
